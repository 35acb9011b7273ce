/*
 * Checks how raw finger events become one touch phase a frame, and how presses, clicks and drags
 * find their component. Events are queued with Send, or with Tap and Drag, which also run the
 * frames, and take effect when the stage runs a frame. The Touch tests read phase, position and
 * path directly; the Press tests lay Probes over each other and compare the letters these have
 * noted. Taps close in time and place may count as one, so tests that reuse a stage let half a
 * second pass between rounds.
 */
#include <gtest/gtest.h>

#include "tests/ui/finger.h"

namespace {

// Each letter is an event that comes before the next frame: d own, m ove, u p, c ancel; a capital
// comes from a second finger. The result has a letter a frame: B M S E C, or a dot.
std::string Phases(TestStage& stage, std::string_view events, int frames) {
    float x = 0;
    for (char letter : events) {
        int finger = std::isupper(letter) ? 1 : 0;
        switch (std::tolower(letter)) {
            case 'd':
                Send(Kind::Down, {x, 0}, finger);
                break;
            case 'm':
                // Every move goes to a new place, as a point that repeats the last one would not
                // count as a move.
                Send(Kind::Move, {++x, 0}, finger);
                break;
            case 'u':
                Send(Kind::Up, {x, 0}, finger);
                break;
            case 'c':
                Send(Kind::Cancel);
                break;
        }
    }
    std::string phases;
    for (int i = 0; i < frames; ++i) {
        stage.Frames(1);
        // The phase serves as an index, so the letters must stand in the order of TouchPhase, with
        // None as the dot.
        phases += ".BMSEC"[static_cast<int>(Touch::Phase())];
    }
    return phases;
}

// Notes what reaches it.
class Probe : public Component {
public:
    Touches touches = Touches::Clicks;
    std::string heard;
    std::function<void()> onPress;
    std::function<void()> onRelease;

    Touches TakenTouches() const override { return touches; }
    void OnPress(const Pointer&) override {
        // Noted before the handler runs, because a handler may destroy this very probe.
        heard += 'p';
        if (onPress) onPress();
    }
    void OnRelease(const Pointer&) override {
        heard += 'r';
        if (onRelease) onRelease();
    }
    void OnClick(const Pointer&) override { heard += 'c'; }
    void OnDragBegin(const Pointer&) override { heard += 'b'; }
    void OnDrag(const Pointer&) override { heard += 'd'; }
    void OnDragEnd(const Pointer&) override { heard += 'e'; }
};

Probe& AddProbe(Component& parent, Vec2 at, Vec2 size,
                Component::Touches touches = Component::Touches::Clicks) {
    // Added as the last child, the new probe lies above its earlier siblings. It reaches half its
    // size to each side of its position.
    Probe& probe = parent.Add<Probe>();
    probe.position = at;
    probe.size = size;
    probe.touches = touches;
    return probe;
}

}   // namespace

TEST(Touch, HasOnePhaseAFrame) {
    struct Case {
        const char* events;
        const char* phases;
    };
    // All events are queued before the first frame, and the phases are then dealt out one a frame.
    // The moves of "dmmmmu" merge into one M, while its down and up each keep a frame of their
    // own.
    for (const Case& c : {Case{"", "..."}, Case{"du", "BE."},   // A quick tap.
                          Case{"dmmmmu", "BME."},               // A fast swipe.
                          Case{"dudu", "BEBE."}, Case{"d", "BSS"}, Case{"dc", "BC."},
                          Case{"mmu", "..."},        // Nothing is down.
                          Case{"dDMUmu", "BME."},    // A second finger waits
                          Case{"dDuMU", "BEBME."},   // until the first has left.
                          Case{"dDcMU", "BC."}}) {   // The system takes them all.
        SCOPED_TRACE(c.events);
        TestStage stage;
        // The expected text also sets the number of frames, so a dot at its end checks that
        // nothing follows.
        EXPECT_EQ(Phases(stage, c.events, static_cast<int>(std::string_view(c.phases).size())),
                  c.phases);
    }
}

TEST(Touch, KeepsEveryPointOfAFastSwipe) {
    TestStage stage;
    // The frame takes up the Down, so the next one can begin with the moves.
    Phases(stage, "d", 1);
    for (float x : {10.f, 20.f, 20.f, 30.f})
        Send(Kind::Move, {x, 5});
    // The Up lies further on than the last move, so its place joins the path as a final point, and
    // the end itself waits for the next frame. The second {20, 5} is dropped.
    Send(Kind::Up, {40, 5});
    stage.Frames(1);
    EXPECT_EQ(Touch::Phase(), TouchPhase::Moved);
    std::vector<Vec2> path(Touch::Path().begin(), Touch::Path().end());
    EXPECT_EQ(path, (std::vector<Vec2>{{10, 5}, {20, 5}, {30, 5}, {40, 5}}));
    stage.Frames(1);
    EXPECT_EQ(Touch::Phase(), TouchPhase::Ended);
    EXPECT_EQ(Touch::Position(), (Vec2{40, 5}));
}

TEST(Press, ReachesWhatLiesOnTop) {
    TestStage stage;
    Component& group = stage.Add();
    Probe& below = AddProbe(group, {}, {100, 100});
    Probe& above = AddProbe(group, {}, {100, 100});

    struct Case {
        const char* name;
        std::function<void()> change;
        const char* below;
        const char* above;
    };
    // Each change starts from the plain state that the end of the loop restores. The last one
    // gives the upper probe another parent, which is not undone, so it has to stay last.
    const Case cases[] = {
        {"later siblings lie above", [] {}, "", "prc"},
        {"an order beats the tree", [&] { below.Raise(Layer::UI, 1); }, "prc", ""},
        {"a hidden one is not there", [&] { above.Hide(); }, "prc", ""},
        {"nor one scaled to nothing",
         [&] {
             above.scale = {0, 0};
         },
         "prc", ""},
        {"touches fall through", [&] { above.takesTouches = false; }, "prc", ""},
        {"a closed one still covers", [&] { above.interactable = false; }, "", ""},
        {"so does a group", [&] { group.interactable = false; }, "", ""},
        {"a mere picture does not", [&] { above.touches = Component::Touches::None; }, "prc", ""},
        {"unless it blocks",
         [&] {
             above.touches = Component::Touches::None;
             above.blocksTouches = true;
         },
         "", "prc"},
        {"what is cut off is not there",
         [&] {
             // The clipping parent spans 60 to 120 across, so the tap at 10 falls outside of it.
             above.SetParent(AddProbe(group, {90, 0}, {60, 60}, Component::Touches::None), true);
             above.Parent()->clips = true;
         },
         "prc", ""},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        c.change();
        Tap(stage, {10, 10});
        // Read and emptied in one go, so that the next case starts with nothing heard.
        EXPECT_EQ(std::exchange(below.heard, ""), c.below);
        EXPECT_EQ(std::exchange(above.heard, ""), c.above);
        below.PutBack();
        above.Show();
        above.scale = {1, 1};
        above.takesTouches = above.interactable = group.interactable = true;
        above.blocksTouches = false;
        above.touches = Component::Touches::Clicks;
        stage.Step(0.5f);   // Or the next tap would end a double one.
    }
}

TEST(Press, IsTakenOverByADrag) {
    using Touches = Component::Touches;
    struct Case {
        Touches outer;
        Vec2 way;
        const char* button;
        const char* list;
    };
    // The press goes to the button and also to a list that takes drags. Once the finger has gone
    // far enough in the list's direction, the button is released without a click and the list
    // hears begin, two drags, end and release. A way of 8 is still a click, one of 30 is not.
    for (const Case& c : {Case{Touches::DragsY, {0, 8}, "prc", "pr"},   // Within a click.
                          Case{Touches::DragsY, {0, 30}, "pr", "pbdder"},
                          Case{Touches::DragsY, {30, 0}, "prc", "pr"},   // Across the list.
                          Case{Touches::DragsX, {30, 0}, "pr", "pbdder"},
                          Case{Touches::Drags, {20, 20}, "pr", "pbdder"},
                          Case{Touches::None, {200, 0}, "pr", ""},   // Beside the button.
                          Case{Touches::Clicks, {0, 0}, "prc", ""}}) {
        SCOPED_TRACE(testing::Message()
                     << static_cast<int>(c.outer) << ' ' << c.way.x << ' ' << c.way.y);
        TestStage stage;
        Probe& list = AddProbe(stage.Add(), {}, {300, 300}, c.outer);
        Probe& button = AddProbe(list, {}, {100, 100});
        // The last point is a little further on, so that it counts as a second move.
        Drag(stage, {{}, c.way, c.way * 1.01f});
        EXPECT_EQ(button.heard, c.button);
        EXPECT_EQ(list.heard, c.list);
    }
}

TEST(Press, ComesUpWhileTheFingerIsBesideIt) {
    TestStage stage;
    Probe& button = AddProbe(stage.Add(), {}, {100, 100});
    // The button reaches 50 to each side. At 80 it is released, at 20 pressed again, and the
    // finger then lifts on it, which makes the click.
    Drag(stage, {{}, {80, 0}, {90, 0}, {20, 0}});
    EXPECT_EQ(button.heard, "prprc");
}

TEST(Press, EndsOnceWhenItsComponentGoes) {
    TestStage stage;
    Component& root = stage.Add();
    for (const char* way : {"hidden", "closed", "covered", "cancelled"}) {
        SCOPED_TRACE(way);
        Probe& button = AddProbe(root, {}, {100, 100});
        Send(Kind::Down);
        stage.Frames(2);
        // The letters tell the ways apart: "hidden" by its first, the others by their second, l, o
        // and a.
        if (way[0] == 'h') button.Hide();
        if (way[1] == 'l') button.interactable = false;
        if (way[1] == 'o') AddProbe(root, {}, {100, 100});
        if (way[1] == 'a') Send(Kind::Cancel);
        stage.Frames(2);
        Send(Kind::Up);
        stage.Frames(2);
        // One release, given when the press was broken off. The Up that follows adds neither a
        // second one nor a click.
        EXPECT_EQ(button.heard, "pr");
        root.DestroyChildren();
        stage.Step(0.5f);
    }
    // Removed by its own handlers: nothing more is heard, and nothing breaks.
    Probe& list = AddProbe(root, {}, {300, 300}, Component::Touches::Drags);
    Probe& first = AddProbe(list, {}, {100, 100});
    first.onPress = [&first] { first.Destroy(); };
    Tap(stage, {});
    Probe& second = AddProbe(list, {}, {100, 100});
    // The drag takes the press from the button, and the release this causes removes the list that
    // is just taking over.
    second.onRelease = [&list] { list.Destroy(); };
    Drag(stage, {{}, {0, 40}, {0, 50}});
    EXPECT_EQ(root.ChildCount(), 0);
}

// The first tap shows a panel, or the one behind the button, or nothing; then comes a second one.
TEST(Press, TakesADoubleTapForOne) {
    enum class Panel { Opens, LiesBehind, LiesBeside };
    struct Case {
        Panel panel;
        float seconds;   // Between the taps.
        Vec2 second;
        const char* button;
        const char* heard;
    };
    // A second tap is dropped if it comes within about half a second, close to the first, and
    // would meet another component than the first did. At 0.4 seconds and 28 units away it is
    // dropped; at 0.5 seconds, or 60 units away, it counts. The same button may be tapped twice at
    // any speed.
    for (const Case& c : {Case{Panel::Opens, 0.05f, {}, "prc", ""},
                          {Panel::Opens, 0.2f, {3, -5}, "prc", ""},
                          {Panel::Opens, 0.4f, {20, 20}, "prc", ""},
                          {Panel::Opens, 0.5f, {}, "prc", "prc"},         // It has been seen.
                          {Panel::Opens, 0.05f, {60, 0}, "prc", "prc"},   // Quick hands go on.
                          {Panel::LiesBehind, 0.2f, {}, "prc", ""},
                          {Panel::LiesBehind, 0.5f, {}, "prc", "prc"},
                          {Panel::LiesBeside, 0.05f, {}, "prcprc", ""},
                          {Panel::LiesBeside, 0.05f, {40, 0}, "prc", "prc"}}) {
        SCOPED_TRACE(testing::Message()
                     << static_cast<int>(c.panel) << ' ' << c.seconds << ' ' << c.second.x);
        TestStage stage;
        // Added first, so it lies below the button until Raise puts it on top.
        Probe& panel = AddProbe(stage.Add(), {}, {200, 200});
        Probe& button = AddProbe(stage.Add(), {}, {60, 60});
        if (c.panel == Panel::Opens) {
            panel.Raise(Layer::UI, 1);
            panel.Hide();
            button.onRelease = [&panel] { panel.Show(); };
        } else if (c.panel == Panel::LiesBehind) {
            button.onRelease = [&button] {
                button.Hide();
                Send(Kind::Cancel);   // As an ad does that is closed.
            };
        }
        Tap(stage, {});
        stage.Step(c.seconds);
        Tap(stage, c.second);
        EXPECT_EQ(button.heard, c.button);
        EXPECT_EQ(panel.heard, c.heard);
    }
}

// The wheel reads the raw touch: a tap on it is dropped as well, a word's first letter is not.
TEST(Touch, SeesNoSecondHalfOfADoubleTapUnlessItMovesOn) {
    for (const bool moves : {false, true}) {
        TestStage stage;
        Probe& button = AddProbe(stage.Add(), {}, {100, 100});
        // With the button gone, the second touch would meet something else, which is what makes it
        // suspect.
        button.onRelease = [&button] { button.Destroy(); };
        Tap(stage, {});
        Send(Kind::Down, {5, 0});
        stage.Frames(3);
        // The finger is held down, but no phase tells of it until it is known whether it moves on.
        EXPECT_EQ(Touch::Phase(), TouchPhase::None);
        // 75 units from where it came down make it a touch of its own, which then begins
        // belatedly; 5 units do not.
        Send(Kind::Move, {moves ? 80.f : 10.f, 0});
        std::string phases;
        for (int i = 0; i < 4; ++i) {
            stage.Frames(1);
            phases += ".BMSEC"[static_cast<int>(Touch::Phase())];
            if (i == 0 && moves) {
                EXPECT_EQ(Touch::Position(), (Vec2{5, 0}));   // Where it came down.
            }
            // Sent after the second frame, so that the Began and the Moved have each had theirs.
            if (i == 1) Send(Kind::Up, {moves ? 80.f : 10.f, 0});
        }
        EXPECT_EQ(phases, moves ? "BME." : "....");
    }
}

TEST(Press, GivesSmallButtonsAWiderField) {
    class Small : public Probe {
        Rect TouchArea() const override { return Area().Grown(30); }
    };
    TestStage stage;
    Component& root = stage.Add();
    root.size = {640, 640};
    root.blocksTouches = true;
    Probe& row = AddProbe(root, {}, {200, 60});
    Small& small = root.Add<Small>();
    // The button itself spans 110 to 150, its field 80 to 180. The row ends at 100, so at 90 the
    // two overlap and at 160 there is just the field.
    small.position = {130, 0};
    small.size = {40, 40};
    EXPECT_EQ(Input::TopAt({160, 0}), &small);
    // The small button is the later sibling and would lie above, but the widened part of its field
    // gives way to what another component covers itself.
    EXPECT_EQ(Input::TopAt({90, 0}), &row);   // Another button lies there.
    row.touches = Component::Touches::None;
    EXPECT_EQ(Input::TopAt({90, 0}), &small);
    row.touches = Component::Touches::Clicks;
    small.SetParent(row);
    EXPECT_EQ(Input::TopAt({90, 0}), &small);   // Over its own row it may reach.
}

TEST(Input, SaysWhetherAComponentIsOpenToTouch) {
    TestStage stage;
    Component& root = stage.Add();
    Component& page = root.Add("page");
    Probe& button = AddProbe(page, {}, {100, 60});
    Component& label = button.Add("label");
    Component& cover = root.Add("cover");
    cover.size = {50, 50};

    struct Case {
        const char* whyNot;
        std::function<void()> change;
    };
    // These build on each other: each change undoes the one before it and adds its own obstacle,
    // so their order matters. An empty reason stands for open.
    const Case cases[] = {
        {"", [] {}},
        {"'cover' lies over it", [&] { cover.blocksTouches = true; }},
        {"", [&] { cover.Hide(); }},
        {"it is hidden", [&] { page.Hide(); }},
        {"it is transparent",
         [&] {
             page.Show();
             page.alpha = 0;
         }},
        {"it takes no touches",
         [&] {
             page.alpha = 1;
             page.takesTouches = false;
         }},
        {"it lies outside of the screen",
         [&] {
             page.takesTouches = true;
             page.position = {0, 900};
         }},
        {"it is scrolled out of view",
         [&] {
             page.position = {};
             page.clips = true;
             page.size = {10, 10};
             // The page now shows just 5 units to each side of its middle, while the button begins
             // at 30.
             button.position.x = 80;
         }},
    };
    for (const Case& c : cases) {
        c.change();
        // The label takes no touches of its own, but a touch on it goes to the button around it,
        // so both must give the same answer.
        for (Component* asked : {static_cast<Component*>(&button), &label}) {
            std::string why;
            bool open = Input::IsOpenToTouch(*asked, &why);
            EXPECT_EQ(open, why.empty());
            EXPECT_EQ(why, c.whyNot);
        }
    }
}
