/*
 * Introduces the packs with an example piece and two constellations, and leads to the map from its
 * button.
 */
#include "game/vip/vip_puzzle_intro.h"

#include "engine/core/scene_class.h"
#include "game/play/wheel/wheel_letter.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/prefs_modes.h"
#include "game/vip/constellation.h"

SCENE_CLASS(VipPuzzleIntro, Dialog, starred, left, right, OnLetsGo)

namespace {

constexpr std::string_view kPiece = "ST";   // As an example.
constexpr float kPieceSize = 132;
constexpr float kPieceRadius = 80;
constexpr int kLeft = 1, kRight = 7;   // Constellations that many know.

}   // namespace

void VipPuzzleIntro::OnStart() {
    Dialog::OnStart();
    starred->Begin(kPiece, kPieceSize, kPieceRadius);
    left->Show(kLeft);
    right->Show(kRight);
    // Set on opening, so the intro counts as shown however it is left. From now on IsOpen holds
    // whatever the main level, and the daily count may run.
    Prefs::IsShowIntrolVipPuzzle = true;
    // Level 0 is the first puzzle, so this holds only for a player already past it.
    if (ConfigController::GetLevelMaxReachedVip() > 0) Prefs::isShowGuildeVipPuzzle = true;
}

void VipPuzzleIntro::OnLetsGo() {
    Close();
    CUtils::LoadScene(Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE);
}
