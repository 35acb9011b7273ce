/*
 * Walks through the map of the puzzle pack, its guide, figures, daily count and music dialog. The
 * map tests write the reached and the current puzzle first, then load the scene, let time run and
 * read the labels or the scene they ended in; the saved state has to be in place before the load.
 * Puzzles are numbered from 1 here, while the saved levels count from 0, hence the many - 1.
 */
#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/ui/plate.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/toggle.h"
#include "game/play/board_base.h"
#include "game/play/wheel/drawer_base.h"
#include "game/shell/dialog_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_modes.h"
#include "game/ui/music.h"
#include "game/vip/chapter_block_vip_puzzle.h"
#include "game/vip/constellation.h"
#include "game/vip/scroll_view_level_select_vip_puzzle.h"
#include "game/vip/select_level_vip_puzzle_controller.h"
#include "game/vip/starred_guide.h"
#include "game/vip/vip_music_dialog.h"
#include "game/vip/vip_puzzle_controller.h"
#include "tests/ui/finger.h"

namespace {

struct MapStage : TestStage {
    MapStage(int newest, int current) {
        ConfigController::SetLevelMaxReachedVip(newest - 1);
        VipPuzzleController::SetCurrent(Position::At(current - 1));
        Scenes::Load(Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE);
        Step(2);
    }
    SelectLevelVipPuzzleController& Map() { return *SelectLevelVipPuzzleController::instance; }
    // Looks among the points now on show and gives null for others: with Cloud 2 open, 127 has no
    // point until the map has moved on.
    LevelPointVipPuzzle* Point(int number) {
        for (auto* point : Map().GetInChildren<LevelPointVipPuzzle>())
            if (point->Active() && point->level == number - 1) return point;
        return nullptr;
    }
};

}   // namespace

TEST(PackMap, OpensAtThePuzzlePlayedLastAndPlaysAnyThatWasReached) {
    MapStage stage(127, 60);
    EXPECT_EQ(stage.Map().chapterText->label->ShownText(), "Cloud 2");
    EXPECT_EQ(stage.Map().textNameStart->ShownText(), "CASSIOPEIA");
    // The slider counts for the newest puzzle, not for the cloud on show: 126 are solved, 100 of
    // them in the first two clouds, which leaves 26.
    EXPECT_EQ(stage.Map().textProgressSlider->ShownText(), "26/50");
    EXPECT_EQ(stage.Point(127), nullptr);
    TapOn(stage, *stage.Map().levelCurrentButton);
    stage.Step(0.1f);
    EXPECT_FALSE(stage.Map().levelCurrentButton->ActiveSelf());
    EXPECT_EQ(stage.Map().chapterText->label->ShownText(), "Cloud 3");

    // 128 lies beyond the newest puzzle, so touching it leaves the map open, while 125 can be
    // played again without lowering what was reached.
    TapOn(stage, *stage.Point(128));
    stage.Step(1);
    EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE);
    TapOn(stage, *stage.Point(125));
    stage.Step(1);
    EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_MAIN_VIP_PUZZLE);
    EXPECT_EQ(ConfigController::GetLevelCurrentVip(), 124);
    EXPECT_EQ(ConfigController::GetLevelMaxReachedVip(), 126);
}

TEST(PackMap, ItsTitleMakesWayForManyCoins) {
    MapStage stage(1, 1);
    CurrencyController::IncreasedGold(1'234'567);
    stage.Step(1);
    EXPECT_LT(stage.Map().chapterText->WorldArea().Right(), stage.Map().coins->WorldArea().x);
}

TEST(PackMap, IsWhereAMissingPuzzleAndTheVeryLastOneLead) {
    const int last = ConfigController::TotalLevelInGameVipPuzzle;
    // The last puzzle opens, is solved and leads back to the map. The number after it has no
    // puzzle, so loading the scene is enough to come back.
    for (int number : {last, last + 1}) {
        SCOPED_TRACE(number);
        MapStage stage(number, number);
        if (number == last) {
            EXPECT_EQ(stage.Map().textProgressSlider->ShownText(), "49/50");
        }
        const int coins = CurrencyController::GetBalance();
        Prefs::isShowGuildeVipPuzzle = true;
        Scenes::Load(Const::INDEX_SCENE_MAIN_VIP_PUZZLE);
        stage.Step(2);
        if (number == last) {
            // The loop runs over a copy, so it holds even if an answer makes the board change its
            // own list.
            for (const std::string& answer : std::vector(BoardBase::current->Model().answers))
                BoardBase::current->CheckAnswer(answer);
            stage.Step(4);
        }
        EXPECT_EQ(Scenes::Current(), Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE);
        // Solving the last puzzle leaves the reached level and the coins as they were, yet the
        // slider goes from 49/50 to 50/50.
        EXPECT_EQ(ConfigController::GetLevelMaxReachedVip(), number - 1);
        EXPECT_EQ(CurrencyController::GetBalance(), coins);
        if (number == last) {
            EXPECT_EQ(stage.Map().textProgressSlider->ShownText(), "50/50");
        }
    }
}

TEST(PackGuide, ExplainsTheStarredLettersOnceAndLetsThePlayerDraw) {
    MapStage stage(1, 1);
    Prefs::isShowNoXLettersWord = true;   // Its notice would come first.
    // The second pass loads the same scene with the settings that the first one left, so the guide
    // must have noted that it was shown.
    for (bool first : {true, false}) {
        SCOPED_TRACE(first);
        Scenes::Load(Const::INDEX_SCENE_MAIN_VIP_PUZZLE);
        stage.Step(3);
        const auto guides = Scenes::Root()->GetInChildren<StarredGuide>();
        EXPECT_EQ(guides.size(), first ? 1u : 0u);
        EXPECT_TRUE(DrawerBase::current->IsOpen());
    }
}

TEST(PackSky, HasAFigureOfItsOwnForEachFiftyPuzzles) {
    const auto all = Constellation::All();
    ASSERT_EQ(all.size() * Constellation::kPuzzles,
              static_cast<size_t>(ConfigController::TotalLevelInGameVipPuzzle));
    std::set<std::string> names;
    for (const Constellation& figure : all) {
        SCOPED_TRACE(figure.name);
        EXPECT_TRUE(names.insert(figure.name).second);
        EXPECT_GE(figure.stars.size(), 2u);
        // A connected part of n stars needs at least n - 1 lines, so 7 stars in two parts need 5.
        EXPECT_GE(figure.lines.size() + 2, figure.stars.size());   // In two parts at most.
        for (const auto& [from, to] : figure.lines)
            EXPECT_LT(std::max(from, to), static_cast<int>(figure.stars.size()));
    }
}

// The number is only kept: no puzzle is locked by it.
TEST(PackDay, BringsNewPuzzlesOncePerCalendarDay) {
    TestStage stage(DateTime::Of(2026, 12, 22, 22));
    VipPuzzleController::CheckForNewDayByStartOrPause();
    EXPECT_FALSE(Prefs::NumUnlockedVipPuzzleForWeek.Exists());
    Prefs::IsShowIntrolVipPuzzle = true;
    VipPuzzleController::CheckForNewDayByStartOrPause();
    EXPECT_EQ(Prefs::NumUnlockedVipPuzzleForWeek, 5);
    // Set to 0 by hand, so that a second gift on the same day would show.
    Prefs::NumUnlockedVipPuzzleForWeek = 0;
    VipPuzzleController::CheckForNewDayByStartOrPause();
    EXPECT_EQ(Prefs::NumUnlockedVipPuzzleForWeek, 0);
    // Nine hours later but on a new calendar day, which is enough for one more puzzle.
    Clock::SetNow(DateTime::Of(2026, 12, 23, 7));
    VipPuzzleController::CheckForNewDayByStartOrPause();
    EXPECT_EQ(Prefs::NumUnlockedVipPuzzleForWeek, 1);
}

TEST(PackMusic, PlaysAChosenTrackAtOnceAlsoOutOfSilence) {
    TestStage stage;
    Prefs::IndexMusicItemVipSelected = 2;
    Music::SetEnabled(false, false);
    auto& dialog = stage.Open<VipMusicDialog>("vip_music_dialog");
    stage.Step(1);
    auto& group = *dialog.scrollRect->content->Get<ToggleGroup>();
    // Row 0 is silence and track n stands in row n + 1. With music off the saved track 2 is not
    // marked, and row 5 later saves 4.
    EXPECT_EQ(group.Chosen(), 0);
    const auto choose = [&](int row) {
        // Choose sends no signal by itself, so the listeners are called here.
        group.Choose(row);
        group.changed(row);
    };
    choose(5);
    EXPECT_TRUE(Music::IsEnabled());
    EXPECT_EQ(Prefs::IndexMusicItemVipSelected, 4);
    // Silence leaves the saved track alone, so it is still known when music comes back.
    choose(0);
    EXPECT_TRUE(Music::IsMuted());
    EXPECT_EQ(Prefs::IndexMusicItemVipSelected, 4);
    Music::SetEnabled(true, false);
}
