/*
 * Checks the rules by which components live: the order of their callbacks, what hiding and
 * destroying do to waiting calls, how signals treat listeners that leave, and where a component
 * lies and is drawn. Tellers write each step into one shared string, which a test clears before
 * the part it examines. Other tests cover the clock, the worker's tasks and the end of the
 * program. Time passes only when a test calls Frames or Step, except where a thread sleeps.
 */
#include "engine/core/world.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "engine/core/scenes.h"
#include "engine/core/timer.h"
#include "engine/core/worker.h"
#include "tests/test_game.h"
#include "tests/test_stage.h"

namespace {

std::string heard;   // What the objects of a test said, in order.

// Says each step of its life.
class Teller : public Component {
public:
    void OnCreate() override { Say("create"); }
    void OnEnable() override { Say("enable"); }
    void OnStart() override { Say("start"); }
    void OnFrame() override { Say("frame"); }
    void OnDisable() override { Say("disable"); }
    void OnDestroy() override { Say("destroy"); }
    // The step is written down before the component hides, so a disable caused by it follows it in
    // the string.
    void Say(const char* what) {
        heard += name + "." + what + " ";
        if (name + "." + what == hidesAt) Hide();
    }
    std::string hidesAt;
};

}   // namespace

TEST(World, TellsEveryStepOfALifeInOrder) {
    TestStage stage;
    heard.clear();
    Teller& outer = stage.Add<Teller>("a");
    Teller& inner = outer.Add<Teller>("b");
    // Under a visible parent, creating and enabling happen within Add; starting waits for the next
    // frame.
    EXPECT_EQ(heard, "a.create a.enable b.create b.enable ");

    heard.clear();
    stage.Frames(1);
    // Both have started before either gets its first frame, so OnFrame can count on its
    // neighbours.
    EXPECT_EQ(heard, "a.start b.start a.frame b.frame ");

    heard.clear();
    outer.Hide();
    stage.Frames(1);
    outer.Show();
    stage.Frames(1);
    // The frame spent hidden leaves no trace, and being shown again brings no second start.
    EXPECT_EQ(heard, "a.disable b.disable a.enable b.enable a.frame b.frame ");

    heard.clear();
    Ref<Teller> ref = inner;
    outer.Destroy();
    // The reference is empty at once, but the farewell callbacks wait for the frame.
    EXPECT_FALSE(ref);
    EXPECT_EQ(heard, "");
    stage.Frames(1);
    EXPECT_EQ(heard, "a.disable a.destroy b.disable b.destroy ");
}

TEST(World, WakesWhatIsHiddenFromTheBeginningWhenItIsFirstShown) {
    TestStage stage;
    Component& holder = stage.Add();
    holder.Hide();
    heard.clear();
    holder.Add<Teller>("a");
    stage.Frames(2);
    EXPECT_EQ(heard, "");
    holder.Show();
    EXPECT_EQ(heard, "a.create a.enable ");
}

TEST(World, LeavesTheRestAsleepWhenAComponentHidesItself) {
    struct Case {
        const char *hidesAt, *heard, *whenShown;
    };
    // The whole tree is created before any of it is enabled. Hiding at a.create therefore stops
    // before b is created, while hiding at a.enable finds b created but not enabled. Showing a
    // again makes up just the steps that were left out.
    for (const Case& c :
         {Case{"a.create", "a.create ", "b.create a.enable b.enable a.start b.start "},
          Case{"a.enable", "a.create b.create a.enable a.disable ",
               "a.enable b.enable a.start b.start "}}) {
        SCOPED_TRACE(c.hidesAt);
        TestStage stage;
        Component& holder = stage.Add();
        holder.Hide();
        Teller& outer = holder.Add<Teller>("a");
        outer.Add<Teller>("b");
        // This works for a.create too, because under a hidden holder nothing has been created yet.
        outer.hidesAt = c.hidesAt;
        heard.clear();
        holder.Show();
        stage.Frames(1);
        EXPECT_EQ(heard, c.heard);
        // Otherwise the second case would hide itself again on being enabled.
        outer.hidesAt.clear();
        heard.clear();
        outer.Show();
        stage.Frames(1);
        EXPECT_EQ(heard, std::string(c.whenShown) + "a.frame b.frame ");
    }
}

TEST(Waiting, EndsWithItsOwnerAsTheRulesSay) {
    struct Case {
        const char* what;
        std::function<void(Component&, int&)> start;
        bool survivesHiding;
        float seconds;   // Until it has run.
    };
    const Case cases[] = {
        {"delayed call", [](Component& c, int& n) { c.After(0.5f, [&n] { ++n; }); }, false, 0.5f},
        {"frames", [](Component& c, int& n) { c.AfterFrames(5, [&n] { ++n; }); }, false, 0.1f},
        {"named", [](Component& c, int& n) { c.CallLater("x", 0.5f, [&n] { ++n; }); }, true, 0.5f},
        {"routine",
         [](Component& c, int& n) {
             // A coroutine started from a lambda keeps no copy of the lambda's captures, so the
             // counter is passed as an argument, which the coroutine does keep.
             static auto wait = [](int* count) -> Routine {
                 co_await Seconds(0.2f);
                 co_await Frames(2);
                 ++*count;
             };
             c.Run(wait(&n));
         },
         false, 0.3f},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        for (bool hide : {false, true}) {
            TestStage stage;
            Component& owner = stage.Add();
            int count = 0;
            c.start(owner, count);
            EXPECT_EQ(count, 0);
            if (hide) {
                owner.Hide();
                owner.Show();   // What has ended doesn't come back.
            }
            stage.Step(c.seconds + 0.05f);
            // Of the four, the named call alone outlives hiding.
            EXPECT_EQ(count, !hide || c.survivesHiding ? 1 : 0);
        }
        TestStage stage;
        Component& owner = stage.Add();
        int count = 0;
        c.start(owner, count);
        owner.Destroy();
        stage.Step(1);
        // Destroying the owner ends the named call as well.
        EXPECT_EQ(count, 0);
    }
}

TEST(Timer, StopsOnlyTheCallStartedLast) {
    TestStage stage;
    Component& owner = stage.Add();
    int first = 0, second = 0;
    Timer::Schedule(&owner, 0, [&] { ++first; });
    Timer::Schedule(&owner, 0, [&] { ++second; });
    Timer::StopSchedule(&owner);
    // A delay of 0 still means the next frame, never within the call.
    EXPECT_EQ(first, 0);
    stage.Frames(1);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 0);

    // The last one has run: an earlier one goes on.
    Timer::Schedule(&owner, 1, [&] { ++first; });
    Timer::WaitFrame(&owner, 1, [&] { ++second; });
    stage.Frames(2);
    // The last one started, the WaitFrame, has already run. Nothing is stopped, so the one-second
    // call still comes and first reaches 2.
    Timer::StopSchedule(&owner);
    stage.Step(1.1f);
    EXPECT_EQ(first, 2);
    EXPECT_EQ(second, 1);

    int now = 0;
    Timer::Schedule(&owner, 0, [&] { ++first; });
    Timer::WaitFrame(&owner, 0, [&] { ++now; });
    // Unlike Schedule with 0, waiting for no frames calls back at once.
    EXPECT_EQ(now, 1);
    Timer::StopSchedule(&owner);   // The last one is over: nothing to stop.
    stage.Frames(1);
    EXPECT_EQ(first, 3);
}

TEST(World, StandsCallbacksThatRemoveTheirOwnObject) {
    TestStage stage;
    Component& holder = stage.Add();
    for (int i = 0; i < 3; ++i) {
        Component& child = holder.Add();
        // Both callbacks start without delay and destroy the same child, so whichever runs first
        // removes the owner of the other, while the holder's list of children shrinks.
        child.CallEvery("go", 0, 0.1f, [&child] { child.Destroy(); });
        child.After(0, [&child] { child.Destroy(); });
    }
    stage.Frames(3);
    EXPECT_EQ(holder.ChildCount(), 0);
}

TEST(Clock, FollowsTheDeviceIntoAnotherTimeZone) {
    const char* zone = std::getenv("TZ");
    // Copied, because setenv may invalidate what getenv returned.
    const std::string before = zone ? zone : "";
    Clock::Reset();
    for (int hours : {1, 5}) {
        // In POSIX the sign is turned round: HERE-5 is a zone five hours ahead of UTC.
        setenv("TZ", Join("HERE-", hours).c_str(), 1);
        // The two clocks are read one after the other, hence the minute of tolerance.
        EXPECT_NEAR(static_cast<double>(Clock::Now().ticks - Clock::UtcNow().ticks) /
                        DateTime::kTicksPerSecond,
                    hours * 3600, 60);
    }
    // A variable that wasn't set is removed again, which differs from leaving it empty.
    zone ? setenv("TZ", before.c_str(), 1) : unsetenv("TZ");
}

TEST(Worker, EndsItsTasksBeforeTheProgram) {
    static std::atomic<bool> painted = false;
    {
        const TestDevice device;
        const Program program({.data = device.Data(), .window = false});
        Worker::Run([] {
            // Long enough that the task is still busy when the block ends, so the program's
            // destructor has to wait for it.
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            painted = true;
        });
    }
    EXPECT_TRUE(painted);
}

// By ssh, or as another user: else it would run on unseen, and keep the player's folder.
TEST(Program, EndsWhereThereIsNoScreen) {
    const TestDevice device;
    std::map<const char*, std::string> before;
    for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"}) {
        // Only variables that were set are kept, so the loop at the end brings back just those.
        if (const char* value = std::getenv(name)) before[name] = value;
        unsetenv(name);
    }
    {
        const Program program({.data = device.Data(), .rehearses = true});
        EXPECT_TRUE(Program::Quitting());
    }
    for (const auto& [name, value] : before)
        setenv(name, value.c_str(), 1);
}

// As a second service does when it is made.
TEST(World, WakesTheSiblingsOfWhatRemovesItself) {
    struct Leaver : Teller {
        void OnCreate() override {
            Say("leaves");
            Destroy();
        }
    };
    TestStage stage;
    Component& holder = stage.Add();
    holder.Hide();
    holder.Add<Leaver>("a");
    holder.Add<Teller>("b");
    heard.clear();
    holder.Show();
    // Nothing of a's farewell is heard yet, since that waits for a frame, and it is never enabled.
    EXPECT_EQ(heard, "a.leaves b.create b.enable ");
}

TEST(Signal, LetsAListenerEndItselfWhileItRuns) {
    Signal<> signal;
    int id = 0;
    std::string said;
    // Reads its own capture after disconnecting: were the listener freed at once, word would be
    // gone by then. The id is captured by reference because it is known only after Connect
    // returns.
    id = signal.Connect([&signal, &id, &said, word = std::string("kept until the call is over")] {
        signal.Disconnect(id);
        said += word;
    });
    signal();
    signal();
    EXPECT_EQ(said, "kept until the call is over");
}

TEST(Signal, DropsListenersThatHaveGone) {
    TestStage stage;
    Signal<int> signal;
    Component& a = stage.Add();
    Component& b = stage.Add();
    int sum = 0;
    a.Listen(signal, [&](int n) {
        sum += n;
        b.Destroy();   // Heard no more, although it comes next.
    });
    b.Listen(signal, [&](int n) { sum += 100 * n; });
    signal(1);
    signal(2);
    // 1 + 2 from the first listener; had the second heard the first call, it would be 103.
    EXPECT_EQ(sum, 3);
}

TEST(Component, KnowsItsPlaceInTheSameCall) {
    TestStage stage;
    Component& panel = stage.Add();
    panel.size = {400, 200};
    panel.position = {10, 20};
    Component& corner = panel.Add();
    corner.anchor = {0, 1};
    corner.position = {56, -56};
    // The anchor is the panel's top left corner, at (10 - 200, 20 + 100); the position is added to
    // it, giving (-134, 64).
    EXPECT_EQ(corner.WorldPosition(), (Vec2{10 - 200 + 56, 20 + 100 - 56}));
    panel.scale = {0.5f, 0.5f};
    // Halving the panel halves the whole offset from its middle, from (-144, 44) to (-72, 22).
    EXPECT_EQ(corner.WorldPosition(), (Vec2{10 - 72, 20 + 22}));
    corner.SetWorldPosition({0, 0});
    EXPECT_NEAR(corner.WorldPosition().Length(), 0, 1e-4);

    Component& filling = panel.Add();
    filling.fill = Component::Fill::Both;
    filling.margins = {10, 20, 30, 40};
    // Margins come off as 400 - 10 - 30 and 200 - 20 - 40; the panel's scale doesn't enter into
    // Size.
    EXPECT_EQ(filling.Size(), (Vec2{360, 140}));
    panel.rotation = 90;
    EXPECT_TRUE(filling.Covers(filling.WorldPosition()));
}

TEST(Component, IsPutBackExactlyAfterBeingRaised) {
    TestStage stage;
    Component& outer = stage.Add();
    outer.sorting = Sorting{Layer::UI, 3};
    Component& inner = outer.Add();
    inner.Raise(Layer::UI2, 1);
    inner.Raise(Layer::UIEffect, 2);
    EXPECT_EQ(inner.DrawnAt(), (Sorting{Layer::UIEffect, 2}));
    inner.PutBack();
    // One PutBack undoes both raises and returns to what the parent gives, not to the first raise.
    EXPECT_EQ(inner.DrawnAt(), (Sorting{Layer::UI, 3}));
}
