/*
 * Checks what moves over the board during play: counters that slide in beside it, things that fly
 * to a goal, and the squirrel. Each test opens its parts on a stage, sets them going and steps the
 * time to just before or after a change. Things that remove themselves are watched through a Ref,
 * which turns empty when its component has gone. Landings reach the game through the play host,
 * which exists beside them and is not handed over.
 */
#include <gtest/gtest.h>

#include "engine/ui/plate.h"
#include "game/level_flow/level_items.h"
#include "game/play/board_model.h"
#include "game/play/items/icon_event.h"
#include "game/play/items/object_fly.h"
#include "game/play/items/squirrel.h"
#include "game/play/play_host.h"
#include "game/play/text_preview.h"
#include "game/state/prefs_garden.h"
#include "tests/test_stage.h"

TEST(IconEvent, ComesAndLeavesAndStaysForWhatFollows) {
    for (bool autoHide : {true, false}) {
        SCOPED_TRACE(autoHide);
        TestStage stage;
        auto& counter = stage.Open<IconEvent>("icon_event");
        counter.autoHide = autoHide;
        EXPECT_FALSE(counter.block->Active());   // There may be room beside its place.
        const auto isIn = [&] { return counter.block->position.x == 0; };
        counter.Show();
        stage.Step(0.3f);
        EXPECT_TRUE(isIn());
        stage.Step(1);
        // It is shown again 1.3 seconds after the first time. A second later it is still in; two
        // seconds later it has left if it hides by itself. Without the new start it would already
        // be out at the first of these checks.
        counter.Show();   // Its time begins anew.
        stage.Step(1);
        EXPECT_TRUE(isIn());
        stage.Step(1);
        EXPECT_EQ(isIn(), !autoHide);
        // With autoHide it has left by now, and hiding it once more must do no harm.
        counter.Hide();
        stage.Step(0.3f);
        EXPECT_FALSE(counter.block->Active());
    }
}

TEST(IconEvent, CountsWhatLayOnSquares) {
    TestStage stage;
    auto& items = stage.Open<LevelItems>("level_items");
    // A kind without a counter of its own gives null, so callers must be ready for that.
    EXPECT_EQ(items.ShowItemCounter(TypeCell::MONDAY), nullptr);
    EXPECT_EQ(items.ShowItemCounter(TypeCell::BUTTER_GARDEN),
              items.iconEventLeftButterGarden.Get());
    items.AddItem(TypeCell::BUTTER_GARDEN);
    EXPECT_EQ(Prefs::NumTakeCocoonInLevel, 1);   // At once, however the flight ends.
    stage.Step(1);
    EXPECT_EQ(items.iconEventLeftButterGarden->block->label->ShownText(), "1");
}

// They have one place, as little as there is beside the board.
TEST(IconEvent, TakesTurnsWithOthersAndWithNotices) {
    TestStage stage;
    auto& items = stage.Open<LevelItems>("level_items");
    const IconEvent& cocoons = *items.iconEventLeftButterGarden;
    const IconEvent& butterflies = *items.iconEventLeftButterflyTourmament;
    items.ShowItemCounter(TypeCell::BUTTER_GARDEN);
    stage.Step(0.5f);
    // Nobody hides the cocoons here: showing the butterflies sends them away.
    items.ShowItemCounter(TypeCell::BUTTERFLY_TOURNAMENT);
    stage.Step(0.5f);
    EXPECT_FALSE(cocoons.block->Active());
    EXPECT_TRUE(butterflies.block->Active());
    EXPECT_EQ(butterflies.block->alpha, 1);

    stage.Open<TextPreview>("text_preview").ShowNotify("Found already", false);
    stage.Step(0.5f);
    EXPECT_EQ(butterflies.block->alpha, 0);
}

TEST(ObjectFly, DoesWhatItsKindWantsWhenItLands) {
    // It only has to exist before something lands; the flight finds it without being told.
    struct Host : PlayHost {
        int acorns = 0;
        void AddAcorn(int count) override { acorns += count; }
    };
    struct Case {
        ObjectFlyType kind;
        int acorns;
        bool stays;
    };
    for (const Case& c : {Case{ObjectFlyType::NONE, 0, false}, Case{ObjectFlyType::ACORN, 3, false},
                          Case{ObjectFlyType::GOLD_TO_CELL, 0, false},   // Its square has gone.
                          Case{ObjectFlyType::BEE, 0, true}}) {
        SCOPED_TRACE(static_cast<int>(c.kind));
        TestStage stage;
        Host host;
        // This can still be asked after the component has been removed, unlike a plain reference.
        Ref<Component> thing = stage.Add();
        auto& flight = thing->Attach<ObjectFly>();
        flight.objectFlyType = c.kind;
        // Each kind carries the same three, so the acorns counted show that only the acorn flight
        // hands them to the host.
        flight.Gold = 3;
        // Landing is called directly, without a flight. The half second after it leaves time for
        // the thing to be removed.
        flight.OnMoveComplete();
        stage.Step(0.5f);
        EXPECT_EQ(host.acorns, c.acorns);
        EXPECT_EQ(static_cast<bool>(thing), c.stays);
    }
}

TEST(Squirrel, JumpsAsLongAsItsWayTakes) {
    TestStage stage;
    auto& squirrel = stage.Open<Squirrel>("squirrel");
    Ref<Squirrel> left = squirrel;
    int landed = 0;
    squirrel.SetAnimJump(0.2f, [&] { ++landed; });
    // The time given to the jump is how long it lasts: 0.2 seconds are over after 0.25, and the
    // callback has run once.
    stage.Step(0.25f);
    EXPECT_EQ(landed, 1);
    squirrel.SetAnimBreak(0.5f, [&] { ++landed; });
    stage.Step(0.6f);
    EXPECT_EQ(landed, 2);
    // After the break the squirrel removes itself, so the plain reference must not be used from
    // here on.
    EXPECT_FALSE(left);
}
