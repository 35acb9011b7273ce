/*
 * Checks the helpers that change a value, a place or a text over time, and the one that writes a
 * background picture. Motions start with the call and go on as the stage passes frames, 60 to a
 * second; they tell of their end through a callback or by resuming a routine that awaits them. The
 * checks stop shortly before or after a motion's time to see both its course and its end.
 */
#include <gtest/gtest.h>

#include "engine/draw/image.h"
#include "engine/draw/label.h"
#include "engine/store/files.h"
#include "game/ui/mono_utils.h"
#include "tests/test_stage.h"

TEST(Motions, ReportFromTheFirstFrameToTheEndAndThenFinish) {
    TestStage stage;
    std::vector<float> values;
    bool done = false;
    MonoUtils::ValueToByTime([&](float value) { values.push_back(value); }, 0, 100, 1,
                             [&] { done = true; });
    stage.Frames(60);
    // One frame's share of the way is 100 / 60, about 1.67; the value before it is the start.
    EXPECT_NEAR(values[1], 100.0f / 60, 0.1f);
    EXPECT_NEAR(values.back(), 100, 0.001f);
    // The callback may come a little after the last value, so it gets two more frames.
    stage.Frames(2);
    EXPECT_TRUE(done);
}

TEST(Motions, OfWhatHasGoneStillFinish) {
    TestStage stage;
    Component& gone = stage.Add();
    int done = 0;
    auto count = [&] { ++done; };
    // Code that goes on in such a callback would hang if the motion just stopped with its
    // component, so the four of them must still count.
    MonoUtils::ScaleByTime(gone, {2, 2}, 0.2f, count);
    MonoUtils::MoveByPathAndTime(gone, {100, 0}, 0.2f, count);
    MonoUtils::HideCanvasByTime(gone, 0.2f, 1, 0, count);
    MonoUtils::MoveCurve(gone, {100, 0}, 0.2f, count);
    gone.Destroy();
    stage.Step(0.4f);
    EXPECT_EQ(done, 4);
}

TEST(Motions, BendTheirWayAndArrive) {
    TestStage stage;
    Component& legs = stage.Add();
    Component& curve = stage.Add();
    MonoUtils::MoveByPathAndTime(legs, {200, 0}, 1);
    MonoUtils::MoveCurve(curve, {200, 0}, 1);
    stage.Step(0.5f);
    EXPECT_NEAR(legs.WorldPosition().x, 100, 5);
    // Moving towards positive x with y upwards, right of the way is below zero and left is above.
    EXPECT_LT(legs.WorldPosition().y, -45);   // To the right of its way,
    EXPECT_GT(curve.WorldPosition().y, 5);    // and to the left.
    stage.Step(0.6f);
    EXPECT_EQ(legs.WorldPosition(), (Vec2{200, 0}));
    EXPECT_NEAR(Distance(curve.WorldPosition(), {200, 0}), 0, 0.01f);
}

TEST(Motions, LetARoutineWaitForThem) {
    struct Arrow : Component {
        Routine Shoot() {
            // The routine goes on here after the flight, so hit holds the place at that very
            // moment. The two waits take 0.3 and 0.2 seconds: at 0.4 the second is under way, at
            // 0.6 both are over.
            co_await MonoUtils::MoveArcheryByPath(Ref(this), {200, 0}, 0.3f);
            hit = WorldPosition();
            co_await MonoUtils::ValueTo([this](float value) { alpha = value; }, 1, 0, 0.2f);
            hasGone = true;
        }
        Vec2 hit;
        bool hasGone = false;
    };
    TestStage stage;
    auto& arrow = stage.Add<Arrow>();
    arrow.Run(arrow.Shoot());
    stage.Step(0.4f);
    EXPECT_NEAR(Distance(arrow.hit, {200, 0}), 0, 2);   // Its last frame is still to come.
    EXPECT_FALSE(arrow.hasGone);
    stage.Step(0.2f);
    EXPECT_TRUE(arrow.hasGone);
    EXPECT_EQ(arrow.alpha, 0);
}

TEST(Motions, CountATextAfterItsDelay) {
    TestStage stage;
    auto& label = stage.Add<Label>();
    label.SetText("10");
    // Two seconds of delay and half a second of counting end at 2.5, between the checks at 1.9 and
    // 2.6.
    MonoUtils::ChangeText(label, 10, 0, 0.5f, 2);
    stage.Step(1.9f);
    EXPECT_EQ(label.ShownText(), "10");
    stage.Step(0.7f);
    EXPECT_EQ(label.ShownText(), "0");
}

TEST(CustomBackground, IsWrittenOrSaysWhyNot) {
    TestStage stage;
    std::string answers;
    auto answer = [&](bool success, const std::string& message) {
        answers += Join(success, " ", message, "; ");
    };
    MonoUtils::WriteCustomBackground({}, answer);
    // Has to be asked before the second call, which does leave this file.
    EXPECT_FALSE(Files::Exists("BG_Custom.png"));
    MonoUtils::WriteCustomBackground(std::make_shared<Image>(4, 2), answer);
    stage.Frames(3);
    // Success has an empty message, which leaves the space and the semicolon side by side.
    EXPECT_EQ(answers, "false Texture is null; true ; ");
    EXPECT_EQ(Image::Load(Files::PathOf("BG_Custom.png"))->width, 4);
}
