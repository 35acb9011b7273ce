/*
 * Fits the shared board to the packs: half-played progress is kept for the newest puzzle alone,
 * and a full board moves the player on through VipPuzzleController.
 */
#include "game/vip/word_region_vip_puzzle.h"

#include "engine/core/log.h"
#include "engine/core/scene_class.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_progress.h"
#include "game/vip/vip_puzzle_controller.h"

SCENE_CLASS(WordRegionVipPuzzle, BoardBase)

namespace {

constexpr Log kLog{"WordRegionVipPuzzle"};

}   // namespace

std::string WordRegionVipPuzzle::StoredProgress() {
    return Prefs::IsLastLevelVip() ? CUtils::GetDataVipLevelProgress() : "";
}

void WordRegionVipPuzzle::StoreProgress(const std::string& progress) {
    // There is one slot for progress. A replay must not write to it, or the half-played newest
    // puzzle would be lost.
    if (Prefs::IsLastLevelVip()) CUtils::SetDataVipLevelProgress(progress);
}

void WordRegionVipPuzzle::ClearLevelProgress() {
    if (Prefs::IsLastLevelVip()) CPlayerPrefs::DeleteKey("vip_level_progress");
}

// Words are noted with the main level that the player has reached.
Position WordRegionVipPuzzle::LevelPosition() const {
    return Prefs::CurrentPosition();
}

void WordRegionVipPuzzle::ResetSavedGame() {
    kLog.Error("RESET SAVED GAME!!!!");
    // Cleared before the scene loads again, or the newest puzzle would start from the same saved
    // game.
    ClearLevelProgress();
    CUtils::LoadScene(Const::INDEX_SCENE_MAIN_VIP_PUZZLE);
}

void WordRegionVipPuzzle::OnFull() {
    VipPuzzleController::Advance();
}
