/*
 * Tests the rules of the butterfly gardens and of the wisdom harvested in them, without their
 * screens. A GardenStage sets a virtual clock and a level, then begins the week, which decides the
 * garden whose turn it is. The tests move the clock, collect cocoons, hatch and merge, and compare
 * what the two controllers report. Both keep their state globally, so the steps within a test
 * build on each other.
 */
#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_harvest_controller.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_garden.h"
#include "tests/test_stage.h"

namespace {

using Garden = ButterfliesGardenController;
using Harvest = ButterflyHarvestController;

// The day's midnight, when an event begins. The times below count from here.
const DateTime kFriday = DateTime::Of(2026, 12, 25);

// At that time, on level 31.
struct GardenStage : TestStage {
    explicit GardenStage(DateTime now = kFriday.AddHours(12), int level = 31) : TestStage(now) {
        // The level being played is one above the highest one reached.
        ConfigController::SetLevelMaxReached(level - 1);
        Garden::BeginWeek();
    }
    void At(DateTime now) {
        // The clock goes first, as BeginWeek has to see the new day.
        Clock::SetVirtual(now);
        Garden::BeginWeek();
    }
};

// A garden of -1 is passed on as it is, and the tests use it for the current garden.
void Hatch(int type, int count, int garden = -1) {
    for (int i = 0; i < count; ++i)
        Garden::AddListClaim(type, garden);
}

}   // namespace

TEST(Gardens, TakeTurnsWeekByWeek) {
    GardenStage stage(kFriday.AddDays(-1), 29);
    struct Case {
        int hours;   // Since the first Friday's midnight.
        int garden;
        bool isOpen;
        const char* timeLeft = "";
        int level = 31;
        int cocoons = 100;   // Collected then.
    };
    constexpr int kWeek = 7 * 24;
    // An event runs for 72 hours from Friday's midnight, so 36 hours in, 1d 12h are left; under a
    // day the form changes. At level 29 it stays closed. Turns pass only with weeks that were
    // played: after the missed one comes garden 3. Garden 1 got its full 720 cocoons, so the
    // second round goes from 0 to 2.
    for (const Case& c : {
             Case{-1, 0, false}, Case{12, 0, false, "", 29}, Case{36, 0, true, "1d 12h 0m"},
             Case{71, 0, true, "01:00:00"}, Case{72, 0, false},
             Case{kWeek, 1, true, "3d 0h 0m", 31, 720}, Case{2 * kWeek + 60, 2, true, "12:00:00"},
             Case{4 * kWeek, 3, true, "3d 0h 0m"},   // A week was missed.
             Case{5 * kWeek, 4, true, "3d 0h 0m"}, Case{6 * kWeek, 5, true, "3d 0h 0m"},
             Case{7 * kWeek, 6, true, "3d 0h 0m"}, Case{8 * kWeek, 0, true, "3d 0h 0m"},
             Case{9 * kWeek, 2, true, "3d 0h 0m"},   // The second one is full.
         }) {
        SCOPED_TRACE(c.hours);
        ConfigController::SetLevelMaxReached(c.level - 1);
        stage.At(kFriday.AddHours(c.hours));
        EXPECT_EQ(Garden::IsShowEventButterGarden(), c.isOpen);
        EXPECT_EQ(Garden::GetCurrentGarden(), c.garden);
        EXPECT_EQ(Garden::GetTimeButterGarden(), c.timeLeft);
        if (c.isOpen) Garden::UpdateCocoonCollect(c.cocoons);
    }
    // Garden 0 was open in three cases, at 36 and 71 hours and in week eight, with 100 cocoons
    // each.
    EXPECT_EQ(Garden::GetCocoonCollected(0), 300);
}

TEST(Gardens, BeginAgainAfterAClockThatRanAhead) {
    GardenStage stage(kFriday.AddDays(700));
    Prefs::IsShowIntroButterflyGarden = true;
    stage.At(kFriday);
    EXPECT_TRUE(Garden::IsShowEventButterGarden());
    // False means that the intro is still to come: the new week has cleared the flag set above.
    EXPECT_FALSE(Garden::IsShowIntroButterGarden());
    // The week in the future used up garden 0's turn.
    EXPECT_EQ(Garden::GetCurrentGarden(), 1);
}

TEST(Gardens, TakeNoCocoonsWhenAllAreFull) {
    GardenStage stage;
    for (int week = 0; week < 7; ++week) {
        stage.At(kFriday.AddDays(7 * week));
        EXPECT_GE(Garden::GetNumMakeCocoon(11), 4);
        // A garden holds 720, so only one more can be made after this. The five that follow fill
        // it and the surplus is dropped.
        Garden::UpdateCocoonCollect(719);
        EXPECT_EQ(Garden::GetNumMakeCocoon(11), 1);
        Garden::UpdateCocoonCollect(5);
    }
    stage.At(kFriday.AddDays(49));
    EXPECT_TRUE(Garden::IsInEventButterGarden());
    EXPECT_FALSE(Garden::IsShowEventButterGarden());
    EXPECT_TRUE(Garden::IsShowIntroButterGarden());   // Nothing new to announce.
    EXPECT_EQ(Garden::GetNumMakeCocoon(11), 0);
    // Full gardens take no cocoons but can still hatch, and one butterfly of each of the nine
    // types earns a prize.
    for (int type = 0; type < 9; ++type)
        Hatch(type, 1);
    EXPECT_NE(Garden::ClaimPrize(), 0);   // Earned is earned.
}

TEST(Gardens, ReadWhatIsSoundOfADamagedRecord) {
    GardenStage stage;
    Prefs::DataEventButterGarden =
        R"({"gardens":[{"id":9,"itemCollection":-3,"cocoonNeedSelect":0,"claimProcess":1,
            "defaultName":["Coral Fare","Sea Sprite"],"butterfliesType":[
            {"name":"Coral Fare","tier":[7,1,0]},{"name":"Ann","tier":[2]},{"tier":[3,3,3,3]}]},
            {"cocoonNeedSelect":99999}]})";
    // The tiers are counts, and a butterfly of tier 0, 1 or 2 stands for 1, 2 or 4 hatched ones. A
    // type has room for four, filled from the highest tier down. So [7,1,0] keeps one of tier 1
    // and two of tier 0, and [3,3,3,3] keeps a single one of tier 2.
    EXPECT_EQ(Garden::GetListButterShowInGarden(0),
              (std::vector<Garden::Butterfly>{{0, 0}, {0, 0}, {0, 1}, {1, 0}, {1, 0}, {2, 2}}));
    EXPECT_EQ(Garden::GetItemCollection(0), 0);
    EXPECT_EQ(Garden::GetName(0, 0), "Coral Flare");
    EXPECT_EQ(Garden::GetName(1, 0), "Ann");
    EXPECT_FALSE(Garden::CheckUnlockGarden(1));
    EXPECT_FALSE(Garden::CheckUnlockGarden(6));
    // The garden itself names the next type with room, until it holds nine types of four. After
    // that it answers -1.
    while (Garden::GetNumWaiting(0) > 0)
        Garden::AddListClaim(Garden::GetTypeMakeButterfly(0), 0);
    EXPECT_EQ(Garden::GetTypeMakeButterfly(0), -1);
    EXPECT_EQ(Garden::GetCurrentClaim(0), 36);
}

TEST(Gardens, GrowByMergingAndPayThreePrizes) {
    GardenStage stage;
    const int coins = CurrencyController::GetBalance();
    for (int type = 0; type < 9; ++type) {
        EXPECT_FALSE(Garden::CanClaimPrize());
        Hatch(type, 4);
    }
    for (int prize : {200, 300, 500}) {
        const int ticket = Garden::ClaimPrize();
        EXPECT_EQ(CurrencyController::Owed(ticket)->amount, prize);
        EXPECT_EQ(Garden::ClaimPrize(), 0);   // Not yet grown.
        // Four of tier 0 take two merges to become two of tier 1, and those take one more to
        // become one of tier 2. Each prize needs the whole garden at the next tier. After the last
        // prize the extra merge must change nothing.
        for (int type = 0; type < 9; ++type)
            for (int i = Garden::CheckMergeButterfly(type) == 0 ? 2 : 1; i > 0; --i)
                Garden::MergeButterflyData(type);
    }
    CurrencyController::SettleAll();
    EXPECT_EQ(CurrencyController::GetBalance(), coins + 1000);
    EXPECT_EQ(Garden::GetListButterShowInGarden().size(), 9);
    // Merging leaves nine butterflies, but the count of hatched ones stays at 36.
    EXPECT_EQ(Garden::GetCurrentClaim(), 36);
}

TEST(Gardens, OpenHabitatsWithTheirButterflies) {
    GardenStage stage;
    struct Case {
        int hatched, level, ofFour;
    };
    // Habitats open at 4, 10, 20 and 32 hatched butterflies. Three give a progress of three
    // quarters, and from four on it stays full here.
    for (const Case& c : {Case{3, 0, 3},
                          {4, 1, 4},
                          {9, 1, 4},
                          {10, 2, 4},
                          {19, 2, 4},
                          {20, 3, 4},
                          {31, 3, 4},
                          {32, 4, 4}}) {
        SCOPED_TRACE(c.hatched);
        while (Garden::GetCurrentClaim() < c.hatched)
            Hatch(Garden::GetTypeMakeButterfly(), 1);
        EXPECT_EQ(Garden::GetMaxIdBg(), c.level);
        EXPECT_FLOAT_EQ(Garden::GetHabitatProgress() * 4, c.ofFour);
    }
    // The last two of these six must not count, as four is the most.
    for (int i = 0; i < 6; ++i)
        Garden::IncrementItemCollection();
    EXPECT_EQ(Garden::GetItemCollection(), 4);
}

TEST(Harvest, BringsWisdomEveryHalfHour) {
    GardenStage stage;
    DonotDestroyOnLoad::Create();
    // Six butterflies in garden 2 bring 30 wisdom in half an hour, five each.
    Hatch(0, 4, 2);
    Hatch(1, 2, 2);
    Harvest::CheckHarvest();   // It begins to grow.
    struct Case {
        int minutes;   // Since the last one.
        int wisdom;
        const char* today = "";
    };
    // Waiting 300 minutes brings no more than 30 do. A garden gives at most 100 a day: after three
    // harvests of 30 only 10 are left, then nothing.
    for (const Case& c : {Case{29, 0}, Case{1, 30, "0|0|30|0|0|0|0"}, Case{30, 30}, Case{300, 30},
                          Case{30, 10, "0|0|100|0|0|0|0"}, Case{30, 0}}) {
        SCOPED_TRACE(c.minutes);
        Clock::SetVirtual(Clock::Now().AddMinutes(c.minutes));
        Harvest::CheckHarvest();
        Harvest::CheckHarvest();
        // The vector holds garden 2 once or is empty, so the second check must not list the garden
        // again.
        EXPECT_EQ(Harvest::gardenCanHarvest, std::vector<int>(c.wisdom > 0, 2));
        const int score = CUtils::GetScoreUser();
        EXPECT_EQ(Harvest::OnHarvestClick(2), c.wisdom);
        EXPECT_EQ(Harvest::OnHarvestClick(2), 0);
        EXPECT_EQ(CUtils::GetScoreUser(), score + c.wisdom);
        if (*c.today) {
            EXPECT_EQ(Prefs::CalmnessCollected.Get(), c.today);
        }
    }
    // The event is over, but harvesting goes on, and a new day has a new limit.
    Clock::SetVirtual(kFriday.AddDays(3).AddHours(1));   // Monday.
    Harvest::ResetButterflyHarvestTimer();
    Harvest::CheckHarvest();
    EXPECT_TRUE(Harvest::CanHarvest(2));

    const DateTime now = Clock::Now();   // A clock that runs ahead for a while holds nothing back.
    Clock::SetVirtual(now.AddDays(700));
    Harvest::OnHarvestClick(2);
    // The last harvest now lies 700 days ahead. The garden must be ready half an hour after the
    // clock is right again, and no sooner.
    for (int minutes : {0, 29, 30}) {
        Clock::SetVirtual(now.AddMinutes(minutes));
        Harvest::CheckHarvest();
        EXPECT_EQ(Harvest::CanHarvest(2), minutes == 30);
    }
}

TEST(Harvest, WaitsForANetworkAndForTheEndOfALevel) {
    GardenStage stage;
    DonotDestroyOnLoad::Create();
    Hatch(0, 1);
    // The last harvest was twelve hours ago, so only the scene of a running level can hold the
    // next one back.
    Prefs::LastButterflyCollect[0] = kFriday.Text("yyyy-MM-dd HH:mm:ss");
    Scenes::Load(Const::INDEX_SCENE_MAIN);
    stage.Frames(2);
    Harvest::CheckHarvest();
    EXPECT_FALSE(Harvest::CanHarvest(0));
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Frames(2);
    Harvest::CheckHarvest();
    Http::offline = true;
    // Offline the click brings nothing, and the harvest stays ready for later.
    EXPECT_EQ(Harvest::OnHarvestClick(0), 0);
    EXPECT_TRUE(Harvest::CanHarvest(0));
}
