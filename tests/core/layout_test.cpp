#include "engine/core/layout.h"

#include <gtest/gtest.h>

#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "game/ui/toast.h"
#include "tests/packaged_files.h"
#include "tests/test_stage.h"

namespace {

class Bell : public Component {
public:
    Signal<> rung;
    Signal<int> counted;
    int loudness = 1;
    // A layout reaches this as "tone", without the Set, and messages name it that way too.
    void SetTone(const std::string& tone) { tone_ = tone; }
    std::string tone_;
};

class Swing : public Behaviour {
public:
    float swingWidth = 1;
};

// Children are bound by name: one called bell fills the field bell if its class fits, and those
// called windows are gathered in the vector in the order of the file.
class Tower : public Component {
public:
    Ref<Bell> bell;
    Ref<Swing> clapper;
    std::vector<Ref<Component>> windows;
    int rings = 0, sum = 0;
    void OnRung() { ++rings; }
    void OnCounted(int n) { sum += n; }
    // Notes whether the field was already bound when OnCreate ran, which code in OnCreate relies
    // on.
    void OnCreate() override { bellKnownAtCreation = static_cast<bool>(bell); }
    bool bellKnownAtCreation = false;
};

// Adds nothing of its own, so that whatever a Belfry layout can name must come from Tower's
// registration.
class Belfry : public Tower {};

SCENE_CLASS(Bell, Component, rung, counted, loudness, SetTone)
SCENE_CLASS(Swing, Behaviour, swingWidth)
SCENE_CLASS(Tower, Component, bell, clapper, windows, OnRung, OnCounted)
SCENE_CLASS(Belfry, Tower)

// Layouts of a test's own, in place of the game's.
class LayoutFolder {
public:
    // The files go first, since Rescan would otherwise find them again. The messages are thrown
    // away last, or the next test would take them for its own.
    ~LayoutFolder() {
        files_.reset();
        Layouts::Rescan();
        Layouts::TakeMessages();
    }
    void Write(const std::string& name, const std::string& text) {
        files_->Add("game/" + name, text);
        Layouts::Rescan();
    }

private:
    // Optional, so that the destructor can end it before it rescans; a plain member would live
    // until after the destructor's body.
    std::optional<PackagedFiles> files_{std::in_place};
};

}   // namespace

TEST(Layouts, BuildWhatAFileSays) {
    LayoutFolder folder;
    // The quoted tone holds a colon and a closing brace, which must end neither the value nor the
    // block.
    folder.Write("small_bell.ui", "Bell { loudness: 2  tone: \"C: high}\" }");
    folder.Write("tower.ui", R"(# A tower.
Tower {
    size: 620 880
    small_bell bell + Swing {   # A copy of another layout, changed.
        at: top 0 60
        loudness: 5
        swingWidth: 1.5
        rung: OnRung; counted: OnCounted
    }
    Bell other { rung: OnCounted 7 }
    Component clapper + Swing { shown: false }
    Component windows { at: bottomRight 10 20 }
    Component windows { fill: 1 2 3 4  color: #FF0000 50%  layer: UI2 3 }
})");
    TestStage stage;
    Tower& tower = stage.Open<Tower>("tower");
    EXPECT_EQ(Layouts::TakeMessages(), std::vector<std::string>{});
    ASSERT_TRUE(tower.bell);
    EXPECT_TRUE(tower.bellKnownAtCreation);
    EXPECT_EQ(tower.bell->loudness, 5);
    EXPECT_EQ(tower.bell->tone_, "C: high}");
    // The tower is 880 high, so its top edge lies 440 above the middle; 60 below that is 380.
    EXPECT_EQ(tower.bell->WorldPosition(), (Vec2{0, 380}));
    EXPECT_EQ(tower.bell->Get<Swing>()->swingWidth, 1.5f);
    ASSERT_TRUE(tower.clapper);
    EXPECT_FALSE(tower.clapper->Active());

    ASSERT_EQ(tower.windows.size(), 2u);
    // Measured inwards from the corner at (310, -440): 10 to the left and 20 up.
    EXPECT_EQ(tower.windows[0]->WorldPosition(), (Vec2{300, -420}));
    // The first and third margins come off the width, 620 - 1 - 3 = 616, the others off the
    // height, 880 - 2 - 4 = 874.
    EXPECT_EQ(tower.windows[1]->Size(), (Vec2{616, 874}));
    EXPECT_EQ(tower.windows[1]->color, (Color{1, 0, 0, 0.5f}));
    EXPECT_EQ(tower.windows[1]->sorting, (Sorting{Layer::UI2, 3}));

    // The sum is 4 from the bell's signal plus the fixed 7 that the other bell hands to OnCounted;
    // rings stays at 1, as just one signal leads to OnRung.
    tower.bell->rung();
    tower.bell->counted(4);
    tower.Find<Bell>("other")->rung();
    EXPECT_EQ(tower.rings, 1);
    EXPECT_EQ(tower.sum, 11);
}

TEST(Layouts, ExtendOthers) {
    LayoutFolder folder;
    folder.Write("tower.ui", R"(Tower {
    size: 10 20
    Component wall {
        Component bell {}
        Component windows { size: 1 1 }
    }
})");
    folder.Write("belfry.ui", R"(Belfry {
    extends: tower
    size: 30 40
    Bell bell { rung: OnRung }
    Component windows { size: 2 2 }
    Component roof {}
})");
    TestStage stage;
    Tower& belfry = stage.Open<Tower>("belfry");
    EXPECT_EQ(Layouts::TakeMessages(), std::vector<std::string>{});
    EXPECT_EQ(belfry.Class().name, "Belfry");
    EXPECT_EQ(belfry.size, (Vec2{30, 40}));
    // The bell and the windows already exist in the base, deeper down, so they are changed where
    // they are and don't become new children of the belfry.
    EXPECT_EQ(belfry.ChildCount(), 2);   // The wall and the roof.
    ASSERT_TRUE(belfry.bell);
    // It keeps its place in the wall although its class has changed from Component to Bell.
    EXPECT_EQ(belfry.bell->Parent(), belfry.Child(0));
    ASSERT_EQ(belfry.windows.size(), 1u);
    EXPECT_EQ(belfry.windows[0]->size, (Vec2{2, 2}));
    belfry.bell->rung();
    EXPECT_EQ(belfry.rings, 1);

    folder.Write("belfry.ui", "Belfry {\n extends: towr\n}");
    stage.Open("belfry");
    EXPECT_EQ(Layouts::TakeMessages(),
              std::vector<std::string>{"game/belfry.ui:2: there is no layout 'towr'"});
}

TEST(Layouts, ReportMistakesWithFileAndLine) {
    struct Case {
        const char* text;
        const char* message;
    };
    const Case cases[] = {
        {"Tower {\n Bell bell { lodness: 2 }\n}",
         "game/a.ui:2: Bell has no 'lodness' (did you mean 'loudness'?)"},
        {"Tower {\n Bell bell {\n  tne: x\n }\n}",
         "game/a.ui:3: Bell has no 'tne' (did you mean 'tone'?)"},
        {"Tower {\n Bel bell\n}",
         "game/a.ui:2: there is no component 'Bel' (did you mean 'Bell'?)"},
        {"Tower {\n Bell bel\n}", "game/a.ui:2: Tower has no 'bel' (did you mean 'bell'?)"},
        {"Tower {\n Bell bell { loudness: loud }\n}", "game/a.ui:2: 'loud' doesn't fit loudness"},
        {"Tower {\n Bell bell { rung: OnRun }\n}",
         "game/a.ui:2: Tower has no 'OnRun' (did you mean 'OnRung'?)"},
        {"Tower {\n tall_bell bell\n}", "game/a.ui:2: there is no layout 'tall_bell'"},
        {"Tower {\n Component bell\n}",
         "game/a.ui:2: Tower wants another class for 'bell' than Component"},
        {"Tower {\n Bell bell {\n", "game/a.ui:3: a closing brace is missing"},
    };
    for (const Case& c : cases) {
        LayoutFolder folder;
        folder.Write("a.ui", c.text);
        TestStage stage;
        stage.Open("a");
        auto messages = Layouts::TakeMessages();
        ASSERT_FALSE(messages.empty()) << c.text;
        // Only the first message is compared, so a mistake may lead to further ones.
        EXPECT_EQ(messages[0], c.message);
    }
}

TEST(Layouts, StandInForDamagedAndMissingFiles) {
    for (const char* damaged : {"", "Toast {\n Component", "\xff\x7f{{"}) {
        LayoutFolder folder;
        folder.Write("ui/toast.ui", damaged);
        TestStage stage;
        // The messages are there before the layout is opened; opening it still gives a Toast.
        EXPECT_FALSE(Layouts::TakeMessages().empty());
        EXPECT_EQ(stage.Open("toast").Class().name, "Toast");
    }
    LayoutFolder folder;
    folder.Write("ui/other.ui", "Component {}");
    TestStage stage;
    EXPECT_EQ(stage.Open("toast").Class().name, "Toast");
}

// One flipped bit often leaves a layout that can be read.
TEST(Layouts, StandInWhereAFileNamesWhatDoesNotExist) {
    // Read before a LayoutFolder puts its own files in place of the game's.
    const std::string whole = ReadFile(Resources::Root() / "game/ui/toast.ui").value();
    // 23 shares no factor with 8, so the flips visit each position within a byte: bit 0 of byte 0,
    // bit 7 of byte 2, bit 6 of byte 5 and so on.
    for (size_t bit = 0; bit < whole.size() * 8; bit += 23) {
        std::string damaged = whole;
        damaged[bit / 8] ^= static_cast<char>(1 << bit % 8);
        LayoutFolder folder;
        folder.Write("ui/toast.ui", damaged);
        TestStage stage;
        auto& toast = stage.Open<Toast>("toast");
        ASSERT_TRUE(toast.strip && toast.label) << damaged;
    }
}

TEST(Scenes, LoadWhenTheFrameEndsAndLeaveNothingBehind) {
    LayoutFolder folder;
    folder.Write("first.ui", "Tower { scene: 1 }");
    folder.Write("second.ui", "Tower { scene: 2 }");
    TestStage stage;
    Scenes::Load(1);
    // Load only notes the request; the scene is built as the frame ends.
    EXPECT_EQ(Scenes::Root(), nullptr);
    stage.Frames(1);
    Ref<Component> first = Scenes::Root();
    EXPECT_EQ(Scenes::Current(), 1);
    // The height is compared with itself: only the width of 640 is fixed.
    EXPECT_EQ(first->Size(), (Vec2{640, first->Size().y}));

    int late = 0;
    first->CallLater("late", 0.1f, [&] { ++late; });
    Component& kept = Scenes::Persistent().Add("kept");
    kept.CallLater("late", 0.1f, [&] { late += 10; });
    first->After(0, [&] {
        Scenes::Load(1);
        Scenes::Load(2);   // The last request counts.
        EXPECT_TRUE(first);
    });
    stage.Frames(1);
    EXPECT_FALSE(first);
    EXPECT_EQ(Scenes::Current(), 2);
    stage.Step(0.2f);
    // The call of the first scene went with it, else this would be 11; the one under Persistent
    // outlived the change.
    EXPECT_EQ(late, 10);
}

// Guards every screen at once: what a layout names exists.
TEST(Layouts, OfTheGameHaveNoMistakes) {
    Layouts::Rescan();
    for (const std::string& name : Layouts::All()) {
        // A stage for each layout, so that none meets what another left behind.
        TestStage stage;
        stage.Open(name);
    }
    for (const std::string& message : Layouts::TakeMessages())
        ADD_FAILURE() << message;
}
