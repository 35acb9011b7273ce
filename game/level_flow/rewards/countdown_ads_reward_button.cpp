/*
 * Runs one endless routine, Offer, that waits for a video, shows the button for a countdown, takes
 * it away and starts over. OnStart launches it, a claimed reward restarts it with a short pause,
 * and a won level ends it. At most one Offer may run, so its id is kept in `offering_` and stopped
 * before another starts. SideOffers asks IsShowing to decide who gets the shared place.
 */
#include "game/level_flow/rewards/countdown_ads_reward_button.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/level_flow/rewards/rewarded_video_dialog.h"
#include "game/level_flow/side_offers.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/time_text.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/rewarded_button.h"
#include "game/play/board_base.h"
#include "game/play/play_events.h"
#include "game/play/play_host.h"
#include "game/shell/prompts.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/prefs_guides.h"
#include "game/ui/feature_button.h"
#include "game/ui/guides/guide_veil.h"

SCENE_CLASS(CountdownAdsRewardButton, Component, button)

namespace {

constexpr int kFromLevel = 18;
constexpr float kFirst = 10;   // Seconds after the level's start.
constexpr float kExplained = 5;
constexpr float kPause = 5;
constexpr float kForFreeSpin = 30;   // Longer.
constexpr int kSeconds = 45;
constexpr int kLastSeconds = 5;
constexpr float kComing = 0.35f;
constexpr float kLeaving = 0.2f;
constexpr float kPulse = 0.25f;

// True just for a player whose highest level reached is 17, so that 18 comes next, and until
// Explain has set the preference.
bool IsNew() {
    return Prompts::areOn && !Prefs::IsShowGuideButtonWatchAds &&
           ConfigController::GetLevelMaxReached() + 1 == kFromLevel;
}

bool CanCome() {
    // A newcomer's button also waits for a quiet board, because the guide is to open with it.
    return RewardedButton::IsOffered(VideoRewardType::IN_GAME) &&
           AdsController::IsVideoRewaredReady() && (!IsNew() || PlayHost::Current().IsQuiet());
}

}   // namespace

bool CountdownAdsRewardButton::IsShowing() const {
    return button->ActiveSelf();
}

void CountdownAdsRewardButton::OnStart() {
    if (ConfigController::GetLevelMaxReached() + 1 < kFromLevel ||
        BoardBase::current->Rules().mode == PlayMode::MINIGAME)
        return;
    offering_ = Run(Offer(IsNew() ? kExplained : kFirst));
    Listen(RewardedVideoDialog::OnClaimAdsReward, [this] {
        // The old routine may be anywhere in its loop, even with the button out. Leave, at the
        // start of the new one, clears that up.
        Stop(offering_);
        offering_ = Run(Offer(kPause));
    });
    Listen(PlayEvents::onLevelWon, [this](PlayMode) {
        Stop(offering_);
        // Stopping Offer leaves the button as it is, so it has to be sent away separately.
        Run(Leave());
    });
}

Routine CountdownAdsRewardButton::Offer(float delay) {
    co_await Leave();   // After its coins have been claimed.
    co_await Seconds(delay);
    for (;;) {
        // The lucky wheel stands in the same place.
        const auto* place = dynamic_cast<SideOffers*>(Parent());
        // Added to the delay already waited: with a free spin the first offer comes after 10 + 30
        // = 40 seconds at the earliest. Under a parent that isn't a SideOffers the cast gives null
        // and nothing is added.
        if (!IsNew() && place && place->HasFreeSpin()) co_await Seconds(kForFreeSpin);
        co_await Until(CanCome);
        button->SetText(TimeText::FormatTimeEndDefaut(kSeconds));
        // Leave has shrunk the button to 0. From() animates towards the present scale, so that
        // must be 1 again first.
        button->scale = {1, 1};
        button->Show();
        ScaleTo(*button, 0, kComing).From().With(Ease::OutBack);
        co_await Seconds(kComing);
        for (int left = kSeconds - 1; left >= 0; --left) {
            // Asked again each second, as the board may have become busy while the button grew.
            // Explain makes IsNew false, so the guide opens once.
            if (IsNew() && PlayHost::Current().IsQuiet()) Explain();
            co_await Seconds(1);
            button->SetText(TimeText::FormatTimeEndDefaut(left));
            // Pulses at 35, 25, 15 and 5 seconds left, then on each second from 4 down to 0.
            if (left < kLastSeconds || left % 10 == 5) Pulse();
        }
        co_await Leave();
        co_await Seconds(kPause);
    }
}

Routine CountdownAdsRewardButton::Leave() {
    // Before the early return, so that the guide goes even if the button is already hidden.
    if (guide_) guide_->Close();
    if (!IsShowing()) co_return;
    // A pulse still running would pull the scale back up against the shrinking.
    KillTweens(*button);
    ScaleTo(*button, 0, kLeaving).With(Ease::InBack);
    co_await Seconds(kLeaving);
    button->Hide();
}

void CountdownAdsRewardButton::Pulse() {
    ScaleTo(*button, 1.1f, kPulse).Repeat(2, true);
}

void CountdownAdsRewardButton::Explain() {
    Prefs::IsShowGuideButtonWatchAds = true;
    guide_ = PlayHost::Current().GuidePlace()->Spawn<GuideVeil>("countdown_guide");
    guide_->AskFor(*button, DataMultiLanguage::Get("messageContentSuggestwatchVideo",
                                                   Const::REWARD_ADS_IN_GAME));
    guide_->Listen(guide_->touchedBeside, [guide = guide_] { guide->Close(); });
}
