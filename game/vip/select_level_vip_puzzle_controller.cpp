/*
 * Runs the map of puzzles: it opens at the level played last, lets light run up the way, and
 * starts the puzzle that is tapped. OnStart reads the stored levels once, fills the progress panel
 * and moves the list. From then on OnFrame drives the opening light, while Follow answers the
 * list's movements with the title and the button back to the newest level.
 */
#include "game/vip/select_level_vip_puzzle_controller.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/input/touch.h"
#include "engine/ui/plate.h"
#include "engine/ui/slider.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/play/play_mode.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/prefs_modes.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/sound.h"
#include "game/vip/constellation.h"
#include "game/vip/scroll_view_level_select_vip_puzzle.h"
#include "game/vip/vip_puzzle_controller.h"

SCENE_CLASS(SelectLevelVipPuzzleController, BaseController, scrollViewLevelSelect,
            levelCurrentButton, home, chapterText, coins, star, textNameStart, textProgressSlider,
            blockSliderSet, OnGoToLevelMaxClick)

namespace {

constexpr float kLeaves = 0.3f;   // Seconds.

// Opening, in levels: how many are in sight below the one played last, and how fast light runs up.
constexpr float kBelow = 9;
constexpr float kSpeed = 22;   // A second.
constexpr float kAll = 26;

}   // namespace

void SelectLevelVipPuzzleController::OnCreate() {
    BaseController::OnCreate();
    instance = this;
}

void SelectLevelVipPuzzleController::OnStart() {
    BaseController::OnStart();
    ConfigController::instance.playMode = PlayMode::VIP_PUZZLE;
    AdsController::HideBanner();
    // Stored numbers may lie outside the packs. levelUnlock has to be clamped first, as it is the
    // upper bound for levelCurrent: with 30 levels, a stored 40 and 35 both become 29.
    const int last = ConfigController::TotalLevelInGameVipPuzzle - 1;
    levelUnlock = std::clamp(ConfigController::GetLevelMaxReachedVip(), 0, last);
    levelCurrent = std::clamp(ConfigController::GetLevelCurrentVip(), 0, levelUnlock);
    InitTextStart();
    ConstellationCover::Prepare();
    scrollViewLevelSelect->changed.Connect(*this, [this](Vec2) { Follow(); });
    scrollViewLevelSelect->OnToCurrentBlock(levelCurrent);
    // Sets title and button at once, whether or not the move above has raised the signal.
    Follow();
    ShowWay(static_cast<float>(levelCurrent) - kBelow);
}

void SelectLevelVipPuzzleController::OnFrame() {
    BaseController::OnFrame();
    if (loadDone_) return;
    // For level 20 the light starts at 11 and ends at 37, after 26 / 22, or about 1.2 seconds.
    const float end = static_cast<float>(levelCurrent) - kBelow + kAll;
    loadDone_ = Touch::Down() || wayShown_ >= end;
    // The largest float lies above every level, so the whole way counts as shown, and the early
    // return keeps it so.
    ShowWay(loadDone_ ? std::numeric_limits<float>::max() : wayShown_ + kSpeed * Clock::Delta());
}

void SelectLevelVipPuzzleController::Arrange() {
    FitIntoTopBar(*chapterText, *home, *coins);
}

void SelectLevelVipPuzzleController::ShowWay(float levels) {
    wayShown_ = levels;
    scrollViewLevelSelect->ShowAll();
}

void SelectLevelVipPuzzleController::InitTextStart() {
    const int constellation = levelUnlock / Constellation::kPuzzles;
    // Solving the very last puzzle leaves levelUnlock where it is, yet Advance still raises the
    // landmark. Where the packs end on a full constellation of, say, 50, the panel would otherwise
    // stay at 49/50.
    const bool isFull = Prefs::landmarkChapterVipPuzzle > constellation;   // None comes after it.
    const int done = isFull ? Constellation::kPuzzles : levelUnlock % Constellation::kPuzzles;
    star->Show(constellation);
    textNameStart->SetText(Constellation::Of(constellation).name);
    textProgressSlider->SetText(Join(done, "/", Constellation::kPuzzles));
    blockSliderSet->SetValue(static_cast<float>(done));
}

void SelectLevelVipPuzzleController::Follow() {
    levelCurrentButton->SetActive(!scrollViewLevelSelect->Sees(levelUnlock));
    const int constellation = scrollViewLevelSelect->LevelInMiddle() / Constellation::kPuzzles;
    // The text is set only when the constellation in the middle changes. As constellation_ starts
    // at -1, the first call writes the title for constellation 0 too.
    if (std::exchange(constellation_, constellation) == constellation) return;
    chapterText->SetText(DataMultiLanguage::Get("vip_map_title", constellation + 1));
}

void SelectLevelVipPuzzleController::OnGoToLevelMaxClick() {
    iOSHapticFeedback::Instance().UseHaptic();
    scrollViewLevelSelect->OnToCurrentBlock(levelUnlock);
}

void SelectLevelVipPuzzleController::OnLevelClick(int level) {
    VipPuzzleController::SetCurrent(Position::At(level));
    Sound::PlayButton();
    iOSHapticFeedback::Instance().UseHaptic();
    // Stops further taps during the fade, so that no second level is chosen before the scene
    // loads.
    mainCanvasGroup->interactable = false;
    FadeTo(*mainCanvasGroup, 0, kLeaves);
    CallLater("Play", kLeaves, [] { CUtils::LoadScene(Const::INDEX_SCENE_MAIN_VIP_PUZZLE); });
}
