/*
 * Runs one puzzle from loading to the win panel, on top of what `PlayController` does. `OnStart`
 * fixes the position, loads the level and hands it to `Play`; `BeginLevel` and `EndLevel` are
 * coroutines that add the guide at the start and the panel at the end. A level that can't be
 * loaded and the very last puzzle both go straight to `GoBack`.
 */
#include "game/vip/main_vip_puzzle_controller.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/play/levels/game_level_loader.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_progress.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "game/vip/starred_guide.h"
#include "game/vip/vip_puzzle_controller.h"
#include "game/vip/win_vip_puzzle_dialog.h"
#include "game/vip/word_region_vip_puzzle.h"

SCENE_CLASS(MainVipPuzzleController, PlayController, board, dialogWinV2)

namespace {

constexpr Log kLog{"MainVipPuzzle"};
constexpr int kKnowsDailyGifts = 15;   // Main levels reached by then.
constexpr float kBeforePanel = 0.7f;   // Seconds; the petals fall.

// Finds the piece with more than one letter: "a", "th", "e" give "TH". If there were several the
// last would count, and with none the result is empty.
std::string StarredPiece(const GameLevel& level) {
    std::string starred;
    for (std::string_view piece : SplitLevelText(level.word)) {
        if (Letters::Length(piece) > 1) starred = Letters::Upper(piece);
    }
    return starred;
}

}   // namespace

void MainVipPuzzleController::OnCreate() {
    PlayController::OnCreate();
    instance = this;
    // Set after the base's `OnCreate`, so nothing done there can replace them.
    filledCell_ = BackGroundController::FilledCellVip();
    cellEmpty_ = BackGroundController::CellEmptyVip();
}

void MainVipPuzzleController::OnStart() {
    PlayController::OnStart();
    position = VipPuzzleController::Current();
    currentPlayingLevel = position.Index() + 1;
    // Asked before play starts, while the stored progress still stands at this puzzle.
    isLastLevelOld = Prefs::IsLastLevelVip();
    CUtils::SetFirstPlaySceneMain(true);
    // A highest level of 14 is enough, because of the + 1.
    if (ConfigController::GetLevelMaxReached() + 1 >= kKnowsDailyGifts)
        CUtils::SetFirstShowDailyBonus(true);
    OnStartGame();

    const auto level = GameLevelLoader::LoadVip(position.world, position.subWorld, position.level);
    if (!level) {
        kLog.Error("VIP level ", position.world, "-", position.subWorld, "-", position.level,
                   " could not be loaded");
        // Leaves before `Play`, so no puzzle is started without a level.
        return GoBack();
    }
    // Known before `Play` starts the puzzle.
    doubleStr = StarredPiece(*level);
    PiggyBank::CheckOpenFirstPiggyBank();
    levelNameText->SetText(Join(DataMultiLanguage::Get("common_level"), " ", currentPlayingLevel));
    Play(*level, isLastLevelOld);
}

// The very first puzzle tells on the wheel what is special here.
Routine MainVipPuzzleController::BeginLevel() {
    co_await PlayController::BeginLevel();
    co_await Quiet();
    // Looked up after both waits, just before the guide would appear.
    if (Prefs::isShowGuildeVipPuzzle) co_return;
    // Stored before the guide is made, so leaving in the middle of it doesn't bring it back next
    // time.
    Prefs::isShowGuildeVipPuzzle = true;
    guides->Spawn<StarredGuide>("starred_guide").Explain();
}

// The player has moved on when this begins, and all that the puzzle pays is his.
Routine MainVipPuzzleController::EndLevel() {
    co_await Seconds(board->SecondsToEnd());   // The full board is seen once more.
    // No puzzle follows, so there is neither a break nor a panel.
    if (VipPuzzleController::IsVeryLast(position)) {
        co_await HideBoard();
        co_return GoBack();
    }
    // While the board is still there; the panel waits until it has gone.
    co_await Break();
    co_await HideBoard();
    co_await Seconds(kBeforePanel);
    ShowsEnd();
    dialogWinV2->Show();
}

bool MainVipPuzzleController::IsWinPanelOpen() const {
    // Asks the panel itself, so there is no second flag to keep in step.
    return dialogWinV2->ActiveSelf();
}

void MainVipPuzzleController::LeaveWinPanel() {
    dialogWinV2->Leave();
}

void MainVipPuzzleController::GoBack() {
    CUtils::LoadScene(Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE);
}
