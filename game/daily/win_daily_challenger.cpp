/*
 * Turns the butterflies counted in Prefs::butterflyProcess into coins. OnStart books the plain
 * amount as a debt and keeps its ticket; Reward uses that ticket up and lets the coins fly.
 * Claiming, a watched video and closing all go through Reward, and an empty ticket_ keeps a later
 * one from paying again.
 */
#include "game/daily/win_daily_challenger.h"

#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/cutils_ads.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_progress.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(WinDailyChallenger, Dialog, pointMovedoubleStar, butterflies, claimButton,
            claimX2Button, ClaimClick)

void WinDailyChallenger::OnStart() {
    Dialog::OnStart();
    const int caught = Prefs::butterflyProcess;
    goldEarn_ = caught * Const::GOLD_ONE_STAR_DAILY;
    ticket_ = CurrencyController::Owe(Earned(1));
    // Cleared once the debt is booked, so the same butterflies aren't paid twice.
    Prefs::butterflyProcess = 0;
    Prefs::TotalGiftDailyPuzzle += caught;
    ++Prefs::NumWinDailyPuzzle;
    if (ConfigController::instance.cheatDaily) {   // Testers play on.
        ++Prefs::currentLevelDaily;
        CUtils::SetIsPlayedDailyChalleger(false);
    }

    butterflies->SetText(Join(caught));
    claimButton->SetAmount(Join(goldEarn_));
    claimX2Button->SetAmount(Join(2 * goldEarn_));
    Sound::Play(Sound::Others::openBox);
    Listen(AdsController::InterstitialAdsClosed, [this] {
        // Only the ad that ClaimClick opened closes the dialog.
        if (isAdOpen_) Close();
    });
}

Grant WinDailyChallenger::Earned(int times) const {
    return {.amount = times * goldEarn_,
            .from = VirtualCurrencyFrom::DAILY_PUZZLE,
            .valueType = VirtualCurrencyValueType::GAME};
}

std::vector<Grant> WinDailyChallenger::VideoPays(VideoRewardType kind) const {
    if (kind != VideoRewardType::WIN_DAILY_CHALLENGER) return {};
    return {Earned(2)};
}

void WinDailyChallenger::ClaimClick() {
    // The coins land first, then the ad opens. If none is shown the dialog closes right here, else
    // when the ad closes.
    Reward([this] {
        isAdOpen_ = CUtils::ShowInterstitialAd(std::string(CUtils::kEndLevelAd));
        if (!isAdOpen_) Close();
    });
}

bool WinDailyChallenger::VideoRewarded(VideoRewardType) {
    // Without a ticket the coins are already on their way, and the video has nothing left to
    // double.
    if (!ticket_) return false;
    // Earned(2) is the whole sum, not an extra: where the plain amount is 40 it is 80. The open
    // ticket is handed over along with it.
    ticket_ = CurrencyController::Owe(Earned(2), ticket_);
    Reward([this] { Close(); });
    return true;
}

void WinDailyChallenger::Reward(std::function<void()> done) {
    claimButton->interactable = claimX2Button->interactable = false;
    // Emptied before the flight, so the Close that follows it finds nothing to pay.
    const int ticket = std::exchange(ticket_, 0);
    if (!ticket) return;
    // IfAlive drops the callback if the dialog is gone before the coins land.
    MonoUtils::MoveReward(
        ticket, {.from = pointMovedoubleStar->WorldPosition(), .done = IfAlive(std::move(done))});
}

// By whatever way: the plain amount has been theirs from the start.
void WinDailyChallenger::Close() {
    // Closing without a claim still sends the plain amount flying.
    if (IsShowing()) Reward([] {});
    Dialog::Close();
}

void WinDailyChallenger::OnDialogCompleteClosed() {
    if (Scenes::Current() != Const::INDEX_SCENE_HOME) CUtils::LoadScene(Const::INDEX_SCENE_HOME);
}
