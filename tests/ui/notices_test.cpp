/*
 * Checks the messages laid over the game: toasts, banners and the loading cover. Toasts and
 * banners are raised by static calls and wait in a queue, so the checks step the stage past the
 * time of one message to see the next. The loading cover has no queue; it belongs to the component
 * that raised it, and a new call takes over from the one before.
 */
#include <gtest/gtest.h>

#include "engine/core/screen.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/ui/notify_controller.h"
#include "game/ui/screen_fader.h"
#include "game/ui/toast.h"
#include "tests/test_stage.h"
#include "tests/ui/finger.h"

namespace {

// A node that is missing and one that is hidden both give an empty text. A node that is found and
// active must carry a Label.
std::string Shown(TestStage& stage, std::string_view node) {
    Component* found = stage.TheWorld().Root().Find(node);
    return found && found->Active() ? found->Get<Label>()->ShownText() : "";
}

}   // namespace

TEST(Toasts, WaitForOneAnother) {
    TestStage stage;
    Toast::ShowMessage("one", 2);
    Toast::ShowMessage("two", 1);
    auto shown = [&stage] { return Shown(stage, "strip/label"); };
    stage.Step(1.9f);
    EXPECT_EQ(shown(), "one");
    stage.Step(1.2f);   // One second to go.
    EXPECT_EQ(shown(), "two");
    stage.Step(2.1f);
    EXPECT_EQ(shown(), "");
}

TEST(Toasts, AreAsWideAsTheirTextUpToALimit) {
    TestStage stage;
    Toast::ShowMessage("short");
    Component& strip = *stage.TheWorld().Root().Find("strip");
    // A copy, because the same strip is sized anew for the next message.
    const Vec2 small = strip.size;
    EXPECT_LT(small.x, 200);
    // Lets the first toast go, or the second would wait behind it and the strip would keep its
    // size.
    stage.Step(3.1f);
    // Too wide for one line, the text breaks at its space, so the strip also grows in height.
    Toast::ShowMessage(Join(std::string(40, 'W'), ' ', std::string(20, 'W')));
    EXPECT_EQ(strip.size.x, 610);
    EXPECT_GT(strip.size.y, small.y + 20);
}

TEST(Banners, QueueAndLeaveWhenSwipedUp) {
    TestStage stage;
    NotifyController::Show("one", 5);
    NotifyController::Show("two", 1);
    auto shown = [&stage] { return Shown(stage, "messageText"); };
    stage.Step(0.1f);
    NotifyController::HideNotifyByUser();   // Too early: it still slides in.
    stage.Step(0.5f);
    EXPECT_EQ(shown(), "one");
    // Goes 80 sideways and 10 up, which is no swipe up. The later drag goes 10 sideways and 60 up,
    // and well within the banner's five seconds, so it is the swipe that lets the second one in.
    Drag(stage, {{0, 500}, {40, 505}, {80, 510}});
    stage.Step(0.3f);
    EXPECT_EQ(shown(), "one");
    Drag(stage, {{0, 480}, {5, 510}, {10, 540}});
    stage.Step(0.5f);
    EXPECT_EQ(shown(), "two");
    stage.Step(1.5f);
    EXPECT_FALSE(NotifyController::IsShowing());
}

TEST(Banners, StandBelowTheNotch) {
    TestStage stage;
    Screen::Set({1080, 2340}, 0, {0, 160, 0, 60});
    NotifyController::Show("Two lines\nof a message", 1);
    stage.Step(0.5f);
    const auto& message = *stage.TheWorld().Root().Find<Label>("messageText");
    // The middle of the screen is zero, so half its height is the upper edge, and taking off the
    // inset gives the lower edge of the notch.
    EXPECT_LT(message.WorldArea().Top(), Screen::Size().y / 2 - Screen::Insets().top);
    // The screen is static state that outlives the stage, so the tests that follow need a common
    // size here.
    Screen::Set({720, 1280});
}

TEST(Banners, GoAllAtOnceAtAnyMoment) {
    // The moments fall before any time has passed, while the banner slides in, while it stands,
    // and after its one second is over.
    for (float moment : {0.0f, 0.1f, 0.5f, 1.3f}) {
        SCOPED_TRACE(moment);
        TestStage stage;
        NotifyController::Show("one", 1);
        NotifyController::Show("two", 1);
        stage.Step(moment);
        NotifyController::ClearAllNotify();
        stage.Step(0.1f);
        NotifyController::ClearAllNotify();   // While it leaves.
        stage.Step(0.25f);
        EXPECT_FALSE(NotifyController::IsShowing());
        // Shows that the queue still works after two clearings and that "two" was dropped from it,
        // not just put off.
        NotifyController::Show("three", 1);
        stage.Step(0.5f);
        EXPECT_EQ(Shown(stage, "messageText"), "three");
    }
}

TEST(Banners, RunTheirActionOnceAndVanish) {
    TestStage stage;
    int clicks = 0;
    NotifyController::Show({.message = "quest", .textButton = "Go", .onClick = [&] { ++clicks; }});
    stage.Step(0.5f);
    stage.TheWorld().Root().Find("button")->Get<Button>()->Press();
    // The message goes in the same call as the press, while the controller still counts as
    // showing.
    EXPECT_EQ(Shown(stage, "messageText"), "");
    EXPECT_TRUE(NotifyController::IsShowing());
    EXPECT_EQ(clicks, 1);
}

TEST(LoadingCover, HidesByItselfOnlyWithoutText) {
    TestStage stage;
    auto& owner = stage.Add("owner");
    ScreenFader::ShowLoading(owner, true, false, 1);
    auto isShown = [&stage] { return stage.TheWorld().Root().Find("loadingOverlay")->Active(); };
    stage.Step(0.5f);
    ScreenFader::ShowLoading(owner, true, true, 1);   // Takes the place of the first.
    // This is 1.7 seconds after the first call, so the limit of neither call has hidden the cover.
    stage.Step(1.2f);
    EXPECT_TRUE(isShown());
    EXPECT_EQ(ScreenFader::instance->loadingText->ShownText().substr(0, 7), "Loading");
    ScreenFader::HideLoading(owner);
    EXPECT_FALSE(isShown());
    ScreenFader::ShowLoading(owner, true, false, 1);
    stage.Step(1.1f);
    EXPECT_FALSE(isShown());
}

// A link, or a long time away, ends a dialog while its request is still on the way.
TEST(LoadingCover, GoesWithWhoeverRaisedIt) {
    TestStage stage;
    auto& other = stage.Add("other");
    // The plus turns the lambdas into plain function pointers, as the braced list needs elements
    // of one type.
    for (void (*ends)(Component&) :
         {+[](Component& owner) { owner.Destroy(); }, +[](Component& owner) { owner.Hide(); },
          +[](Component& owner) { ScreenFader::HideLoading(owner); }}) {
        auto& owner = stage.Add("owner");
        ScreenFader::ShowLoading(owner, false, false);
        // Someone who did not raise the cover can't take it down.
        ScreenFader::HideLoading(other);
        stage.Step(6);
        EXPECT_TRUE(ScreenFader::instance->loadingOverlay->Active());
        ends(owner);
        // The cover may notice the end of its owner as late as the next frame.
        stage.Frames(1);
        EXPECT_FALSE(ScreenFader::instance->loadingOverlay->Active());
    }
}
