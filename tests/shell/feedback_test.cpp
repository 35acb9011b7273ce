/*
 * Drives the feedback form and the star rating through a running game and looks at what leaves it.
 * Each case gets its own device, a fake launcher that records the addresses opened, and settings
 * that decide where a message can go. A dialog is opened, filled in and sent, with time stepped in
 * between so that it can come and go before it is looked at.
 */
#include <gtest/gtest.h>

#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/text_field.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/settings/feedback_dialog.h"
#include "game/shell/settings/rate_dialog.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_quests.h"
#include "tests/fake_launcher.h"
#include "tests/test_game.h"

namespace {

// The base starts the game on the device's folder first; the settings then go in before home
// loads, and half a second lets the scene settle.
struct Home : TestGame {
    Home(const TestDevice& device, std::string_view settings) : TestGame(device.Data()) {
        Files::Write("settings.json", settings);
        Scenes::Load(Const::INDEX_SCENE_HOME);
        Step(0.5f);
    }
    template <class T>
    T* Open() {
        return DialogController::instance->Current<T>();
    }
};

constexpr std::string_view kMail = R"({"supportAddress":"makers@example.com"})";
constexpr std::string_view kStore =
    R"({"supportAddress":"makers@example.com","storePageAndroid":"https://example.com/trelvan"})";
constexpr std::string_view kServer = R"({"feedbackServer":"http://localhost:1/"})";   // None there.

}   // namespace

TEST(Feedback, CountsOnlyWhatHasLeft) {
    struct Case {
        std::string_view settings;
        bool hasMailProgram;
        bool leaves;
    };
    // A mail program that opens, one that doesn't, and a server with nobody listening. Only the
    // first counts the form and shows the done dialog; the others keep the form open with its
    // text.
    for (const Case& c :
         {Case{kMail, true, true}, Case{kMail, false, false}, Case{kServer, true, false}}) {
        SCOPED_TRACE(Join(c.settings, c.hasMailProgram));
        TestDevice device;
        FakeLauncher launcher;
        launcher.opens = c.hasMailProgram;
        Home home(device, c.settings);
        FeedbackDialog::Open();
        home.Step(0.5f);
        auto* form = home.Open<FeedbackDialog>();
        ASSERT_TRUE(form);
        form->describe->Focus();
        Input::Push({.kind = InputEvent::Kind::Text, .text = "More & more\nbees"});
        home.Step(0.1f);
        form->OnTopicChosen(3);
        form->OnSend();
        home.Step(1);
        EXPECT_EQ(Prefs::numOpenedFeedBackForm, c.leaves);
        EXPECT_EQ(DialogController::instance->IsDialogShowing(DialogType::FeedBackRateDoneDialog),
                  c.leaves);
        if (c.leaves) {
            // The typed & becomes %26, so it can't end the body early, and the line break becomes
            // %0D%0A. Only the start is compared.
            EXPECT_TRUE(launcher.opened.back().starts_with(
                "mailto:makers@example.com?subject=Trelvan%3A%20I%20can%27t%20find%20a%20word"
                "&body=My%20problem%20or%20suggestion%3A%0D%0A%0D%0AMore%20%26%20more%0D%0Abees"))
                << launcher.opened.back();
        } else {
            ASSERT_TRUE(home.Open<FeedbackDialog>());
            EXPECT_EQ(home.Open<FeedbackDialog>()->describe->GetText(), "More & more\nbees");
        }
    }
}

TEST(Rating, LeadsToTheStoreOrTheForm) {
    struct Case {
        std::string_view settings;
        int stars;
        bool toStore;
    };
    // Four stars lead to the form although a store is set; five lead to the store, or to the form
    // where no store address is known.
    for (const Case& c : {Case{kStore, 4, false}, Case{kStore, 5, true}, Case{kMail, 5, false}}) {
        SCOPED_TRACE(c.stars);
        TestDevice device;
        FakeLauncher launcher;
        Home home(device, c.settings);
        DialogController::instance->ShowDialog(DialogType::Rate, DialogShow::STACK);
        home.Step(0.5f);
        auto* rating = home.Open<RateDialog>();
        ASSERT_TRUE(rating);
        EXPECT_FALSE(rating->rateButton->Enabled());
        // Stars count from zero here: five stars is StarClick(4).
        rating->StarClick(c.stars - 1);
        rating->Rate();
        home.Step(0.5f);
        EXPECT_EQ(CUtils::IsGameRated(), c.stars == 5);
        // The bool counts as 0 or 1, so one address was opened or none.
        EXPECT_EQ(launcher.opened.size(), c.toStore);
        EXPECT_EQ(home.Open<FeedbackDialog>() != nullptr, !c.toStore);
        EXPECT_EQ(ConfigController::instance.IsFeedBackByRate, !c.toStore);
    }
}
