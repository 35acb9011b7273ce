/*
 * Shows how far a constellation has been filled after a puzzle is solved, and leads on to the next
 * scene. OnStart takes the finished level's data from the main controller and first draws the
 * state before the solution. For a newest puzzle a routine then lets the bar grow by one and, if a
 * paying mark was reached, sends the coins off; a replay stays as drawn. Nothing is paid or moved
 * on here, as Advance has done that.
 */
#include "game/vip/win_vip_puzzle_dialog.h"

#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/analytics/analytics_play.h"
#include "game/locale/data_multi_language.h"
#include "game/online/realtime_db_controller.h"
#include "game/play/wheel/wheel_letter.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/ui/colors.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"
#include "game/vip/constellation.h"
#include "game/vip/main_vip_puzzle_controller.h"
#include "game/vip/vip_puzzle_controller.h"

SCENE_CLASS(PackMark, Component, shine, level, coin, check, amount)
SCENE_CLASS(WinVipPuzzleDialog, Component, content, card, starred, imgStar, strStar, textProgress,
            sliderVipPuzzle, marks, received, dictionaryButton, continueButton, OnContinueClick,
            OnBackHomeEndLevel, OnDictionaryClick)

namespace {

constexpr float kReached = 1.2f;   // Of a mark's coin.
constexpr float kPieceSize = 132;
constexpr float kPieceRadius = 80;
constexpr float kWithoutMark = 572;   // The card's height.
constexpr float kArrival = 0.35f;     // Seconds until the bar grows,
constexpr float kGrows = 0.32f;
constexpr float kLeaving = 0.3f;
constexpr float kNextScene = 0.55f;

}   // namespace

// Gives a mark its resting look, in soft colours, with a coin until it is passed and a check
// afterwards. Reach builds on this look.
void PackMark::Show(int number, int coins, bool isPassed) {
    level->SetText(Join(number));
    amount->SetText(Join("+", coins));
    level->color = amount->color = Colors::Soft;
    coin->SetActive(!isPassed);
    check->SetActive(isPassed);
}

void PackMark::Reach() {
    level->color = amount->color = Colors::Ink;
    shine->Show();
    FadeTo(*shine, 0, 0.3f).From();
    ScaleTo(*coin, kReached, 0.3f).With(Ease::OutBack);
}

void WinVipPuzzleDialog::OnCreate() {
    instance = this;
}

void WinVipPuzzleDialog::OnEnable() {
    if (MainVipPuzzleController::instance) MainVipPuzzleController::instance->HideUIGamePlay();
}

void WinVipPuzzleDialog::OnStart() {
    auto& level = *MainVipPuzzleController::instance;
    // Has to be known before InitUISliderVipPuzzle, which counts back by it.
    isLastLevel_ = level.isLastLevelOld;
    DialogController::instance->CloseCurrentDialog();
    InitUISliderVipPuzzle();
    if (isLastLevel_) {
        RealtimeDBController::PostLevelMaxProfileToDB();
        RealtimeDBController::CheckGameDataHasBeenInServer();
    }
    starred->Begin(level.doubleStr, kPieceSize, kPieceRadius);
    // Offered only under language id 0, and only if the level has a word to look up.
    dictionaryButton->SetActive(CUtils::GetIDLanguage() == 0 && !level.WordPass().empty());
    MonoUtils::SetIndicatorGold_PlayerUp(*this, true);
    content->Play("show");
    if (isLastLevel_) Run(RunSliderVipPuzzle());
}

// After a replay it shows where the newest puzzle stands.
void WinVipPuzzleDialog::InitUISliderVipPuzzle() {
    // Once Advance has raised the level reached, one is taken off to get the bar's start. With 50
    // to a constellation and 60 reached, this gives 59: the second constellation with 9 done. At
    // 50 reached it keeps the first one in view, with 49 done, instead of an empty second.
    const int solved = ConfigController::GetLevelMaxReachedVip() - (isLastLevel_ ? 1 : 0);
    const int constellation = solved / Constellation::kPuzzles;
    done_ = solved % Constellation::kPuzzles;
    sliderVipPuzzle->SetValue(static_cast<float>(done_));
    textProgress->SetText(Join(done_, "/", Constellation::kPuzzles));
    imgStar->Show(constellation);
    strStar->SetText(Constellation::Of(constellation).name);
    for (int i = 0; i < static_cast<int>(marks.size()); ++i) {
        const int place = Const::CURRENT_LANDMARK_ORIGIN_VIP_PUZZLE[i];
        // Numbers count from 1 and positions from 0: place 10 of the second constellation is
        // number 60 at index 59.
        const int number = constellation * Constellation::kPuzzles + place;
        const int coins = VipPuzzleController::CoinsOf(Position::At(number - 1));
        marks[i]->SetActive(coins > 0);
        // done_ is still the old count, so a mark reached just now shows its coin and not the
        // check.
        marks[i]->Show(number, coins, done_ >= place);
        // With 9 done, a newest puzzle reaches the mark at place 10. A replay never sets mark_, so
        // no coins fly.
        if (isLastLevel_ && done_ + 1 == place) mark_ = i;
    }
    received->SetActive(mark_ >= 0);
    if (mark_ < 0)
        card->size.y = kWithoutMark;
    else
        received->SetText(
            DataMultiLanguage::Get("vip_receive", Const::GOLD_EARN_VIP_PUZZLE[mark_]));
}

Routine WinVipPuzzleDialog::RunSliderVipPuzzle() {
    co_await Seconds(kArrival);
    const auto start = static_cast<float>(done_);
    ValueTo(*sliderVipPuzzle, start, start + 1, kGrows,
            [this](float value) { sliderVipPuzzle->SetValue(value); });
    // The tween runs beside the routine, so its time is waited out here before the text and the
    // mark follow.
    co_await Seconds(kGrows);
    textProgress->SetText(Join(done_ + 1, "/", Constellation::kPuzzles));
    CheckEarnGift();
}

void WinVipPuzzleDialog::CheckEarnGift() {
    if (mark_ < 0) return;
    marks[mark_]->Reach();
    // The flight gets the ticket under which Advance booked the coins, and starts at the mark.
    MonoUtils::MoveGolds(VipPuzzleController::ticket, {.from = marks[mark_]->WorldPosition()});
}

void WinVipPuzzleDialog::OnContinueClick() {
    // Leave switches this off, so a second tap neither reports the level nor loads the scene
    // again.
    if (!interactable) return;
    Sound::PlayButton();
    iOSHapticFeedback::Instance().UseHaptic();
    Analytics::LevelUp(!isLastLevel_);
    Leave();
    MainVipPuzzleController::instance->FadeUI();
    // At 0.55 seconds the load comes after the 0.3 seconds in which the panel fades.
    CallLater("LoadSceneMain", kNextScene,
              [] { CUtils::LoadScene(Const::INDEX_SCENE_MAIN_VIP_PUZZLE); });
}

void WinVipPuzzleDialog::OnBackHomeEndLevel() {
    MainVipPuzzleController::instance->OnBackClick();
}

void WinVipPuzzleDialog::OnDictionaryClick() {
    iOSHapticFeedback::Instance().UseHaptic();
    DialogController::instance->ShowDialog(DialogType::dictionary, DialogShow::REPLACE_CURRENT);
}

void WinVipPuzzleDialog::Leave() {
    interactable = false;
    FadeTo(*this, 0, kLeaving).With(Ease::InOutSine);
    ScaleTo(content->Owner(), 0.94f, kLeaving).With(Ease::InQuad);
}
