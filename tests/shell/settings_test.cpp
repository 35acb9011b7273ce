/*
 * Checks the reminder switch, the copied invitation and the links, each by its effect and by the
 * message shown to the player. Messages are read from the strip at the root of the world, a frame
 * or more after the action.
 */
#include <gtest/gtest.h>

#include "engine/input/clipboard.h"
#include "engine/ui/toggle.h"
#include "game/online/qz_social.h"
#include "game/shell/settings/setting_dialog.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_quests.h"
#include "game/ui/links.h"
#include "game/ui/scene_buttons.h"
#include "tests/fake_launcher.h"
#include "tests/test_stage.h"

namespace {

// Empty when the strip is missing or hidden, so an empty text means that the player is told
// nothing.
std::string Toasted(TestStage& stage) {
    Component* label = stage.TheWorld().Root().Find("strip/label");
    return label && label->Active() ? label->Get<Label>()->ShownText() : "";
}

}   // namespace

TEST(Settings, ReminderSwitchStaysOffWhereNoneAreAllowed) {
    // The permission belongs to the device and not to the stage, so it outlives each pass. It is
    // given back at the end for the tests that follow.
    for (bool allowed : {true, false}) {
        SCOPED_TRACE(allowed);
        platform::LocalNotifications().allowed = allowed;
        TestStage stage;
        Prefs::IsAllowNotification = false;
        auto& row = stage.Open<Toggle>("toggle_row");
        row.Attach<ButtonNotificationToggle>();
        stage.Frames(2);
        row.Press();
        // Without permission the press must not leave the switch on.
        EXPECT_EQ(row.On(), allowed);
        EXPECT_EQ(Prefs::IsAllowNotification, allowed);
        stage.Frames(2);
        EXPECT_EQ(Toasted(stage), allowed ? "" : "Notifications are still off");
    }
    platform::LocalNotifications().allowed = true;
}

TEST(Settings, InvitationIsCopiedAndCounted) {
    TestStage stage;
    Venmora::QZSocial::ShareOneLink();
    stage.Frames(2);
    EXPECT_TRUE(Clipboard::Text().starts_with("Let's play Trelvan together!"));
    EXPECT_EQ(Prefs::numShareTheGameAchivement, 1);
    EXPECT_EQ(Toasted(stage), "Invitation copied. Paste it wherever you like!");
}

TEST(Settings, LinksSayWhenNothingOpensThem) {
    struct Case {
        const char* address;
        bool isThere;   // A browser, a mail program.
        bool opens;
    };
    // A missing browser is noticed only after the launcher was asked. The file address must be
    // refused before that, even though this launcher would have opened it.
    for (const Case& c :
         {Case{"https://example.com/privacy", true, true}, Case{"mailto:a@example.com", true, true},
          Case{"https://example.com/privacy", false, false}, Case{"file:///bin/sh", true, false}}) {
        SCOPED_TRACE(c.address);
        TestStage stage;
        FakeLauncher launcher;
        launcher.opens = c.isThere;
        OpenLink(c.address);
        stage.Frames(4);
        EXPECT_EQ(Toasted(stage).empty(), c.opens);
        EXPECT_EQ(launcher.opened.empty(), std::string_view(c.address).starts_with("file"));
    }
}
