/*
 * Offers to go on with a run whose question ran out of time, for coins or for a video. Both ways
 * end in Reload, which sets goesOn_ and loads the scene again; closing the dialog instead makes
 * the scene give up the run. goesOn_ keeps these outcomes apart: once it is set, paying, a video's
 * reward and closing have no further effect.
 */
#include "game/trivia/lose_mini_game_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/trivia/mini_game_event.h"
#include "game/trivia/run_bar.h"
#include "game/trivia/trivia_main_controller.h"
#include "game/ui/haptic_feedback.h"

SCENE_CLASS(LoseMiniGameDialog, Dialog, numQuestion, progressSlider, continueGoldTxt,
            rewardedButton, PayToContinue)

namespace {

constexpr float kCloseComes = 1;   // Seconds: nobody shall lose a run by a hasty touch.
constexpr float kCloseGrows = 0.5f;

}   // namespace

void LoseMiniGameDialog::OnStart() {
    Dialog::OnStart();
    const int answered = MiniGameEvent::Answered(), all = MiniGameEvent::QuestionsInRun();
    const int price = MiniGameEvent::ContinuePrice();
    numQuestion->SetText(DataMultiLanguage::Get("loseMiniGame_message0", Join(answered, '/', all)));
    progressSlider->Show(answered, all, false);
    message->SetText(DataMultiLanguage::Get("loseMiniGame_message1", price,
                                            DataMultiLanguage::Get("loseMiniGame_message3")));
    continueGoldTxt->SetAmount(Join(price));
    ScaleTo(*closeButton, 0, kCloseGrows).From().With(Ease::OutBack).After(kCloseComes);
}

void LoseMiniGameDialog::PayToContinue() {
    if (goesOn_) return;
    // The price is debited first, and the scene reloads only if that worked. Otherwise the shop
    // opens over this dialog, which stays for another try.
    if (CurrencyController::DebitBalance(ItemName::OTHER, MiniGameEvent::ContinuePrice()))
        return Reload();
    DialogController::instance->ShowDialog(DialogType::Shop, DialogShow::OVER_CURRENT);
    iOSHapticFeedback::Instance().UseHaptic();
}

bool LoseMiniGameDialog::VideoRewarded(VideoRewardType) {
    if (goesOn_) return false;
    Reload();
    return true;
}

// To who has gone on, or given up, before it came.
std::vector<Grant> LoseMiniGameDialog::VideoPays(VideoRewardType kind) const {
    // The video is worth as many coins as going on would have cost. Other kinds of video get
    // nothing from here.
    if (kind != VideoRewardType::LOSE_MINI_GAME) return {};
    return {{.amount = MiniGameEvent::ContinuePrice()}};
}

void LoseMiniGameDialog::Reload() {
    // Set before the scene reloads, so that a second touch can't pay twice and Close can't give up
    // the run that goes on.
    goesOn_ = true;
    rewardedButton->Hide();
    continueGoldTxt->interactable = false;
    CUtils::ReloadScene();
}

void LoseMiniGameDialog::Close() {
    // The dialog must still be showing, so that a repeated call doesn't give up the run again.
    if (goesOn_ || !IsShowing()) return;
    Dialog::Close();
    if (const auto& scene = TriviaMainController::instance) scene->GiveUp();
}
