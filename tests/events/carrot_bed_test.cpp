/*
 * Digs Monday's carrot beds from end to end, first through CarrotBed alone and then through the
 * taps of MondayDialog. A bed lives on in Prefs between two calls of CarrotBed::Open, so the tests
 * check a dig by opening the bed anew. MondayStage has to stand first, since it sets the clock to
 * a Monday and hands out the shovels that the digs use up.
 */
#include "game/events/monday/carrot_bed.h"

#include <gtest/gtest.h>

#include <set>

#include "game/events/monday/dig_field.h"
#include "game/events/monday/monday_dialog.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_progress.h"
#include "tests/test_stage.h"

namespace {

// Monday 23 November 2026, ten o'clock. The day is begun before the shovels are set, because a new
// day starts its own count of collected items.
struct MondayStage : TestStage {
    explicit MondayStage(int shovels) : TestStage(DateTime::Of(2026, 11, 23, 10)) {
        DonotDestroyOnLoad::Create();
        Prefs::unlockedSubWorld = 4;
        CollectEventManager::BeginDay();
        Prefs::WeekdayEventNumCollectedItem = shovels;
    }
};

}   // namespace

// A whole Monday: five beds with gifts, then two of those without end. After each dig the game
// might have been killed: what is stored then goes on the same way.
TEST(CarrotBed, LeadsFromBunnyToBunny) {
    struct Round {
        int side;
        int points;
        int bees;
    };
    MondayStage stage(1000);
    int shovels = 1000, coins = CurrencyController::GetBalance(), found = 0, pickedBees = 0;
    for (const Round& round :
         {Round{3, 3, 0}, {5, 8, 2}, {7, 12, 3}, {7, 18, 4}, {9, 22, 5}, {9, 10, 5}, {9, 10, 5}}) {
        SCOPED_TRACE(found);
        // Opened before the round's first dig and kept until its end, so that the bees of a
        // half-dug bed can be compared with those it started with.
        const CarrotBed first = CarrotBed::Open();
        EXPECT_EQ(first.Side(), round.side);
        EXPECT_EQ(first.Missing(), round.points);
        EXPECT_EQ(static_cast<int>(first.Bees().size()), round.bees);
        const int step = first.Step();
        int points = 0;
        for (int block = 0;; ++block) {
            CarrotBed bed = CarrotBed::Open();
            ASSERT_EQ(bed.Bees(), first.Bees());
            EXPECT_EQ(bed.Missing(), round.points - points);
            const auto find = bed.Dig(block);
            ASSERT_TRUE(find);
            EXPECT_FALSE(bed.Dig(block));
            --shovels;
            points += find->points;
            pickedBees += find->bee >= 0;
            // Past the gifts a point pays two coins, so each of the last two beds adds 2 * 10 =
            // 20.
            if (step == CarrotBed::kGifts) coins += 2 * find->points;
            if (!find->endsRound) continue;
            EXPECT_EQ(points, round.points);
            EXPECT_EQ(find->gift > 0, step < CarrotBed::kGifts);
            break;
        }
        ++found;
        EXPECT_EQ(CarrotBed::Shovels(), shovels);
        EXPECT_EQ(CarrotBed::Open().Step(), std::min(found, CarrotBed::kGifts));
    }
    // Pays what is still owed, so that the balance holds everything. The finds add 2 + 3 + 4 + 5 +
    // 5 + 5 = 24 bees and the gifts 5 more.
    CurrencyController::SettleAll();
    EXPECT_EQ(CurrencyController::GetBalance(), coins + 25 + 100);
    EXPECT_EQ(CurrencyController::GetBee(), pickedBees + 5);
    EXPECT_EQ(Prefs::numHint, 1);
    EXPECT_EQ(Prefs::numPowUp, 1);
}

TEST(CarrotBed, LaysOutAnewWhatIsDamaged) {
    MondayStage stage(9);
    CarrotBed::Open().Dig(0);
    const std::string whole = Prefs::MondayData;
    // The last two can be read but don't fit a bed of 3 by 3: its squares run from 0 to 8, so 99
    // lies outside, and square 1 can't belong to two things.
    for (const std::string& damaged :
         {std::string(), whole.substr(0, whole.size() / 2), std::string("{}"),
          std::string(R"({"items":[{"id":[0,1]},{"id":[2,99]},{"id":[4,5]}]})"),
          std::string(R"({"items":[{"id":[0,1]},{"id":[1,2]},{"id":[4,5]}]})")}) {
        SCOPED_TRACE(damaged);
        Prefs::MondayData = damaged;
        // Says that the first square is dug. A new layout must drop this mark too, or IsDug(0)
        // would hold.
        Prefs::MondayBlockOpen = "100000000";
        const CarrotBed bed = CarrotBed::Open();
        EXPECT_EQ(bed.Missing(), 3);
        EXPECT_FALSE(bed.IsDug(0));
    }
}

TEST(CarrotBed, DigsOnlyOnMondayAndWithAShovel) {
    MondayStage stage(1);
    CarrotBed bed = CarrotBed::Open();
    EXPECT_TRUE(bed.Dig(4));
    EXPECT_FALSE(bed.Dig(5));
    // Shovels again, so that only the date can refuse the next dig.
    Prefs::WeekdayEventNumCollectedItem = 5;
    Clock::SetVirtual(DateTime::Of(2026, 11, 24, 0, 0, 1));   // Midnight came in between.
    EXPECT_FALSE(bed.Dig(5));
}

TEST(MondayDialog, WalksThroughTheMeadowAllDay) {
    MondayStage stage(1000);
    auto& dialog = stage.Open<MondayDialog>("monday_dialog");
    dialog.Show(false);
    stage.Step(5);
    for (int bed = 0; bed < CarrotBed::kGifts; ++bed) {
        SCOPED_TRACE(bed);
        // Side() is read once, before the taps, since a later Open may already give the next bed.
        // The five beds have 9 + 25 + 49 + 49 + 81 = 213 squares, well within 1000 shovels.
        for (int block = 0, blocks = CarrotBed::Open().Side(); block < blocks * blocks; ++block)
            dialog.field->tapped(block);
        stage.Step(8);
        EXPECT_EQ(CarrotBed::Open().Step(), bed + 1);
        float left = 0, right = 0;
        for (const Component* part : dialog.road->Children()) {
            left = std::min(left, part->WorldArea().x);
            right = std::max(right, part->WorldArea().Right());
        }
        EXPECT_LT(left, -430);   // The widest screen.
        EXPECT_GT(right, 430);
    }
}

TEST(MondayDialog, PaysABedThoughItClosesAtOnce) {
    for (float after : {0.0f, 0.3f, 0.9f, 1.4f}) {   // The last dig, in seconds.
        SCOPED_TRACE(after);
        MondayStage stage(9);
        Prefs::MondayFirstOpen = false;
        const int coins = CurrencyController::GetBalance();
        auto& dialog = stage.Open<MondayDialog>("monday_dialog");
        dialog.Show(false);
        stage.Step(1);
        for (int block = 0; block < 9; ++block)
            dialog.field->tapped(block);
        stage.Step(after);
        dialog.Close();
        stage.Step(2);
        // Read without SettleAll: the dialog itself has to have paid the first gift of 25 coins by
        // now.
        EXPECT_EQ(CurrencyController::GetBalance(), coins + 25);
    }
}
