/*
 * Runs tweens on a component and checks where its values stand after a given time and how often
 * the end callback was called. A tween starts when MoveXTo or a similar function is called, and
 * calls such as After, From or Repeat then adjust it; the stage's steps move it on. Later tests
 * cover killing, callbacks that disturb everything, real time, shakes and paths. The last two
 * check the easing and path functions on their own.
 */
#include "engine/anim/tween.h"

#include <gtest/gtest.h>

#include "engine/core/enum_names.h"
#include "tests/test_stage.h"

namespace {

// Every tween here runs on one component that begins at (100, 0), with scale, alpha and colour 1.
struct Probe {
    TestStage stage;
    Component& target = stage.Add("target");
    int ends = 0;

    Probe() { target.position = {100, 0}; }
    std::function<void()> Count() {
        // Holds a pointer to this Probe, so the Probe must stay where it is as long as a tween may
        // call back.
        return [this] { ++ends; };
    }
};

}   // namespace

TEST(Tween, RunsToAndFromAValue) {
    struct Case {
        const char* name;
        std::function<void(Probe&)> start;
        float seconds;
        float x;
        int ends;
    };
    auto slow = [](Probe& p) { return MoveXTo(p.target, 200, 1).With(Ease::Linear); };
    // The slow tween goes evenly from 100 to 200 in one second, so half a second is 150. Repeat
    // counts all runs: with 2, after 1.5 seconds the second is half done and the callback is still
    // to come. After 100.5 seconds of going there and back the value is half way in either
    // direction.
    const Case cases[] = {
        {"half way", [=](Probe& p) { slow(p).Then(p.Count()); }, 0.5f, 150, 0},
        {"to its exact end", [=](Probe& p) { slow(p).Then(p.Count()); }, 1, 200, 1},
        {"called back once", [=](Probe& p) { slow(p).Then(p.Count()); }, 3, 200, 1},
        {"waits for its delay", [=](Probe& p) { slow(p).After(1); }, 0.9f, 100, 0},
        {"reads its start after the delay",
         [=](Probe& p) {
             slow(p).After(1);
             // Brings x to 0 before the first tween begins. That one then goes from 0 to 200 and
             // is at 100 after half its time; with its start read at the call it would be at 150.
             MoveXTo(p.target, 0, 0.5f);
         },
         1.5f, 100, 0},
        {"from a value, at once in spite of the delay", [=](Probe& p) { slow(p).After(1).From(); },
         0, 200, 0},
        {"from a value back", [=](Probe& p) { slow(p).From(); }, 0.5f, 150, 0},
        {"the later one wins",
         [=](Probe& p) {
             slow(p).Then(p.Count());
             // Takes x over from the first tween, whose callback is then never called: `ends` is
             // 1, not 2.
             MoveXTo(p.target, 0, 0.5f).Then(p.Count());
         },
         0.5f, 0, 1},
        {"no time at all", [](Probe& p) { MoveXTo(p.target, 7, 0).Then(p.Count()); }, 0.01f, 7, 1},
        {"runs again", [=](Probe& p) { slow(p).Repeat(2).Then(p.Count()); }, 1.5f, 150, 0},
        {"there and back", [=](Probe& p) { slow(p).Repeat(2, true).Then(p.Count()); }, 2, 100, 1},
        {"for ever", [=](Probe& p) { slow(p).Repeat(-1, true).Then(p.Count()); }, 100.5f, 150, 0},
        {"goes on while hidden",
         [=](Probe& p) {
             slow(p).Then(p.Count());
             p.target.Hide();
         },
         1, 200, 1},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        Probe p;
        c.start(p);
        p.stage.Step(c.seconds);
        EXPECT_NEAR(p.target.position.x, c.x, 0.1f);
        EXPECT_EQ(p.ends, c.ends);
    }
}

TEST(Tween, EndsWhenKilledAndWithWhatItNeeds) {
    struct Case {
        const char* name;
        std::function<void(Probe&)> kill;
        float x;
        int ends;
    };
    // Each act comes at 150, half way. A kill leaves the value there without a callback; with
    // `true` it sets 200 and calls back. Killing only Scale doesn't touch the move, which reaches
    // 200 by itself in the second that follows.
    const Case cases[] = {
        {"stays where it is", [](Probe& p) { KillTweens(p.target); }, 150, 0},
        {"jumps to its end", [](Probe& p) { KillTweens(p.target, Tweened::All, true); }, 200, 1},
        {"by kind, position and all its parts",
         [](Probe& p) { KillTweens(p.target, Tweened::Position); }, 150, 0},
        {"another kind is left alone", [](Probe& p) { KillTweens(p.target, Tweened::Scale, true); },
         200, 1},
        {"paused", [](Probe& p) { PauseTweens(p.target, true); }, 150, 0},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        Probe p;
        MoveXTo(p.target, 200, 1).With(Ease::Linear).Then(p.Count());
        p.stage.Step(0.5f);
        c.kill(p);
        p.stage.Step(1);
        EXPECT_NEAR(p.target.position.x, c.x, 0.1f);
        EXPECT_EQ(p.ends, c.ends);
    }

    Probe p;
    Component& owner = p.stage.Add("owner");
    // When the owner goes, the target still gets its end value, but the callback isn't called, as
    // it may use things that went with the owner. The same holds for the tween on the owner
    // itself.
    MoveXTo(p.target, 200, 0.1f).OwnedBy(owner).Then(p.Count());
    owner.Destroy();
    ScaleTo(owner, 2, 0.1f).Then(p.Count());
    p.stage.Step(0.2f);
    EXPECT_EQ(p.target.position.x, 200);
    EXPECT_EQ(p.ends, 0);
}

// Whatever a callback does to the tweens, the tree or the scene, the rest goes on.
TEST(Tween, CallbacksMayDoAnything) {
    using Act = std::function<void(Probe&)>;
    const std::pair<const char*, Act> cases[] = {
        {"starts many",
         [](Probe& p) {
             for (int i = 0; i < 1000; ++i)
                 MoveYTo(p.target, 5, 0.1f);
         }},
        {"kills all, itself included", [](Probe& p) { KillTweens(p.target, Tweened::All, true); }},
        {"removes its target", [](Probe& p) { p.target.Destroy(); }},
        {"removes everything", [](Probe& p) { p.stage.TheWorld().Root().DestroyChildren(); }},
    };
    for (const auto& [name, act] : cases) {
        SCOPED_TRACE(name);
        Probe p;
        // The bystander runs on the root, which survives every act, even DestroyChildren. It must
        // still reach its end.
        Component& other = p.stage.TheWorld().Root();
        bool otherEnded = false;
        int steps = 0;
        MoveXTo(p.target, 1, 1).Each([&, act = act] {
            // Acts on the first step only; otherwise a thousand tweens would be started on every
            // one.
            if (++steps == 1) act(p);
        });
        MoveXTo(p.target, 2, 0.05f).Then([&, act = act] { act(p); });
        ValueTo(other, 0, 1, 0.5f, nullptr).Then([&] { otherEnded = true; });
        p.stage.Step(1);
        EXPECT_TRUE(otherEnded);
    }
}

// A task or routine that waits as long as a tween runs finds its last value, and what it sets
// stays.
TEST(Tween, LeavesTheLastWordToWhoWaitsForItsEnd) {
    for (const float seconds : {0.05f, 0.25f, 0.3f, 0.7f, 1.1f}) {
        SCOPED_TRACE(seconds);
        Probe p;
        float found = 0;
        MoveXTo(p.target, 200, seconds).Then(p.Count());
        // The task waits exactly as long as the tween runs. It must find 200, so the tween's last
        // value has to come first, and the 50 it sets must not be overwritten in the 0.1 seconds
        // after. The various durations end at different points between frames.
        p.target.After(seconds, [&] { found = std::exchange(p.target.position.x, 50); });
        p.stage.Step(seconds + 0.1f);
        EXPECT_EQ(found, 200);
        EXPECT_EQ(p.target.position.x, 50);
        EXPECT_EQ(p.ends, 1);
    }
}

TEST(Tween, HandsOverValuesFromTheFirstOn) {
    Probe p;
    std::vector<float> values;
    ValueTo(p.target, 10, 20, 0.05f, [&](float v) { values.push_back(v); }).With(Ease::Linear);
    // The first value arrives within the call, before any frame.
    ASSERT_EQ(values, std::vector<float>{10});
    p.stage.Step(1);
    EXPECT_TRUE(std::ranges::is_sorted(values));
    EXPECT_EQ(values.back(), 20);
}

TEST(Tween, RunsInRealTimeWhenAsked) {
    Probe p;
    Clock::scale = 3;
    MoveXTo(p.target, 200, 3).With(Ease::Linear);
    MoveYTo(p.target, 200, 3).With(Ease::Linear).InRealTime();
    // Sixty frames are one real second. At three times the speed that is 3 seconds for x, which
    // arrives, while y has done a third of its way: 66.7.
    p.stage.Frames(60);
    EXPECT_NEAR(p.target.position.x, 200, 0.1f);
    EXPECT_NEAR(p.target.position.y, 200 / 3.0f, 0.1f);
}

TEST(Tween, ShakesEndWhereTheyBegan) {
    Probe p;
    // Three shakes overlap, the later ones starting while the target is already displaced. They
    // must not take that for its place of rest.
    for (float start : {0.0f, 0.1f, 0.15f}) {
        PunchScale(p.target, 0.2f, 0.5f).After(start);
        ShakePosition(p.target, 8, 0.5f).After(start);
    }
    float widest = 0;
    // Twenty frames are a third of a second, so all three are running by then.
    for (int i = 0; i < 20; ++i) {
        p.stage.Frames(1);
        widest = std::max(widest, std::abs(p.target.scale.x - 1));
    }
    EXPECT_GT(widest, 0.1f);
    // Even a kill without `true` returns a shaken position to (100, 0), unlike a move, which stays
    // where it is.
    KillTweens(p.target, Tweened::Position);
    EXPECT_EQ(p.target.position, (Vec2{100, 0}));
    p.stage.Step(1);
    EXPECT_EQ(p.target.scale, (Vec2{1, 1}));
}

TEST(Tween, FollowsAPathAtAnEvenSpeed) {
    Probe p;
    p.target.SetWorldPosition({0, 0});
    const Vec2 corners[] = {{200, 0}, {300, 150}, {400, 0}};
    MoveAlong(p.target, corners, 1).With(Ease::Linear);
    // The first frame isn't measured; with the 59 below it makes up the whole second, so the path
    // must then be at its last corner.
    p.stage.Frames(1);
    float shortest = 1000, longest = 0;
    for (int i = 0; i < 59; ++i) {
        Vec2 before = p.target.WorldPosition();
        p.stage.Frames(1);
        float step = Distance(before, p.target.WorldPosition());
        shortest = std::min(shortest, step);
        longest = std::max(longest, step);
    }
    // The stretches between the corners differ in length (200 and about 180 in a straight line),
    // so equal time for each would not pass.
    EXPECT_LT(longest, shortest * 1.1f);
    EXPECT_NEAR(Distance(p.target.WorldPosition(), corners[2]), 0, 0.01f);
}

TEST(Eased, MeetsBothEndsAndKeepsItsCharacter) {
    // Covers the easings up to OutBounce; one placed after it in the enum would not be tested.
    for (int i = 0; i <= static_cast<int>(Ease::OutBounce); ++i) {
        auto ease = static_cast<Ease>(i);
        SCOPED_TRACE(EnumName(ease));
        EXPECT_EQ(Eased(ease, 0), 0);
        EXPECT_EQ(Eased(ease, 1), 1);
        for (float t = 0.001f; t < 1; t += 0.001f) {   // No jumps, not even at the ends.
            EXPECT_LT(std::abs(Eased(ease, t) - Eased(ease, t - 0.001f)), 0.03f) << t;
        }
    }
    // OutQuad is 1 - 0.5² = 0.75. InBack dips below 0 before it rises, and OutBack is its mirror
    // image: 1 + 0.0877.
    EXPECT_NEAR(Eased(Ease::OutQuad, 0.5f), 0.75f, 1e-5f);
    EXPECT_NEAR(Eased(Ease::InBack, 0.5f), -0.0877f, 1e-4f);
    EXPECT_NEAR(Eased(Ease::OutBack, 0.5f), 1.0877f, 1e-4f);
}

TEST(SmoothPath, SamplesTheCurve) {
    struct Case {
        std::vector<Vec2> points;
        int perPoint;
        size_t count;
        Vec2 first, middle, last;
    };
    // The number of samples is (points + 2) * perPoint: (2 + 2) * 4 = 16 and (3 + 2) * 8 = 40, but
    // none without points. The start isn't among them, the end is: the first of 16 samples over 30
    // lies at 30 / 16 = 1.875. A single point is simply repeated.
    const Case cases[] = {
        {{{0, 0}, {30, 0}}, 4, 16, {1.875f, 0}, {15, 0}, {30, 0}},
        {{{0, 0}, {10, 10}, {20, 0}}, 8, 40, {0.5f, 0.5244f}, {10, 10}, {20, 0}},
        // Closed: it leaves its start in the direction from the last point to the next.
        {{{0, 0}, {10, 10}, {10, -10}, {0, 0}}, 2, 12, {1.328f, 3.203f}, {11.25f, 0}, {0, 0}},
        {{{5, 6}}, 2, 6, {5, 6}, {5, 6}, {5, 6}},
        {{}, 8, 0, {}, {}, {}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.points.size());
        std::vector<Vec2> path = SmoothPath(c.points, c.perPoint);
        ASSERT_EQ(path.size(), c.count);
        // front() and back() need at least one sample.
        if (path.empty()) continue;
        EXPECT_NEAR(Distance(path.front(), c.first), 0, 0.01f) << path[0].x << " " << path[0].y;
        // As the start is left out, sample count / 2 - 1 is the one at exactly half the way:
        // number 8 of 16 gives 15.
        EXPECT_NEAR(Distance(path[c.count / 2 - 1], c.middle), 0, 0.01f);
        EXPECT_NEAR(Distance(path.back(), c.last), 0, 0.01f);
    }
}
