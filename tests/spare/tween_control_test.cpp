/*
 * Drives the tween service on a stage whose time is stepped by hand, and checks where a component
 * stands and which callbacks have run. Each test builds its own stage, while the service is one
 * shared instance.
 */
#include "game/spare/tween_control.h"

#include <gtest/gtest.h>

#include "tests/test_stage.h"

TEST(TweenControl, ShowsWhatGrowsFromZeroAtOnce) {
    TestStage stage;
    Component& panel = stage.Add();
    panel.Hide();
    bool done = false;
    TweenControl::GetInstance().ScaleFromZero(
        panel, 0.2f, [&] { done = true; }, EaseType::OutBack, 0.1f);
    EXPECT_TRUE(panel.Active());
    EXPECT_EQ(panel.scale, (Vec2{0, 0}));
    // 0.35 s outlasts the 0.2 and 0.1 given above, taken together, so the panel must have its full
    // size.
    stage.Step(0.35f);
    EXPECT_EQ(panel.scale, (Vec2{1, 1}));
    EXPECT_TRUE(done);
}

TEST(TweenControl, EndsTheTweensOfWhatItHasMoved) {
    struct Case {
        bool known, complete;
        float x, alpha;
        int ends;
    };
    // What the service has never moved is left alone; a fade is the picture's, and goes on.
    for (const Case& c : {Case{true, false, 50, 0, 0}, Case{true, true, 100, 0, 2},
                          Case{false, false, 100, 0, 1}}) {
        SCOPED_TRACE(c.known * 2 + c.complete);
        TestStage stage;
        TweenControl& control = TweenControl::GetInstance();
        Component& icon = stage.Add();
        int ends = 0;
        auto count = [&] { ++ends; };
        MoveXTo(icon, 100, 1).With(Ease::Linear).Then(count);
        if (c.known) control.MoveRect(icon, {100, 0}, 1, count);
        ColorAlphaTo(icon, 0, 1);
        stage.Step(0.5f);
        // Halfway both moves are at about 50. Without completing, the icon stays there and no
        // callback runs; completing puts it at 100 and runs both. An icon unknown to the service
        // keeps its own move, which ends once.
        control.KillTweener(icon, c.complete);
        stage.Step(1);
        EXPECT_NEAR(icon.position.x, c.x, 1);
        EXPECT_EQ(icon.color.a, c.alpha);
        EXPECT_EQ(ends, c.ends);
    }
}

TEST(TweenControl, CallsLaterUnlessKilled) {
    TestStage stage;
    TweenControl& control = TweenControl::GetInstance();
    Component& icon = stage.Add();
    std::string heard;
    auto say = [&](const char* what) { return [&heard, what] { heard += what; }; };
    control.DelayCall(icon, 0.2f, say("a"), say("b"));
    control.KillTweener(icon);
    stage.Step(0.3f);
    EXPECT_EQ(heard, "ab");

    control.DelayCall(icon, 0.2f, say("c"));
    control.KillDelayCall(icon);
    control.KillDelayCall(icon);
    control.DelayCall(icon, 0.2f, say("d"));
    // With true the pending call is heard after all; c, ended without it, must stay silent.
    control.KillDelayCall(icon, true);
    stage.Step(0.3f);
    EXPECT_EQ(heard, "abd");

    Clock::scale = 0;
    // The last argument lets the call come although the scaled clock stands still.
    control.DelayCall(icon, 0.2f, say("e"), nullptr, true);
    stage.Frames(15);
    EXPECT_EQ(heard, "abde");
}
