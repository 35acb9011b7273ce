/*
 * Drives the ad service: loads the three kinds of ads, shows them and turns the service's notices
 * into the signals of `AdsController`. A request passes through `Show`, which puts up a loading
 * overlay and a time limit, and ends in `OnDisplayed` and `OnHidden`, or in `NotShown`. `open_`
 * holds what was asked for and not yet settled, `seen_` what is on the screen, and `purpose_` why
 * an interstitial runs, since one can also stand in for a video. Those three decide which signal
 * the game gets, so they are set before the service is called and cleared before the game is told.
 */
#include "game/monetization/ads/max_ads_controller.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/input/touch.h"
#include "game/analytics/analytics_ads.h"
#include "game/analytics/ga_controller.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/memory_manager.h"
#include "game/analytics/user_detect_controller.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/cutils_ads.h"
#include "game/monetization/ads/promised_videos.h"
#include "game/monetization/ads/videos.h"
#include "game/play/board_base.h"
#include "game/shell/dialog_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_offers.h"
#include "game/ui/screen_fader.h"
#include "game/ui/toast.h"
#include "platform/services.h"

using platform::AdError;
using platform::AdInfo;
using platform::AdUnit;

SCENE_CLASS(MaxAdsController, Component)

namespace {

constexpr Log kLog{"ADS"};
constexpr std::string_view kBannerPlacement = "zla_bn_all";
constexpr std::string_view kInPlaceOfVideo = "zla_is_rwbackup";
constexpr std::string_view kEndLevel5s = "zla_is_rw_endlevel";   // Its requests aren't reported.
constexpr float kUntilShown = 0.1f;   // Seconds; the overlay is seen first.
constexpr float kLongestLoading = 7;
constexpr float kLongestOpening = 5;   // Then the service has forgotten it.
constexpr float kUntilCovered = 1;     // Touches from before may still arrive.

// Each failure to load makes the next attempt wait longer, up to a limit.
struct Retry {
    // Name of the delayed call, by which `LoadNow` and `DestroyBanner` find it.
    std::string_view call;
    float step;
    float longest;
};
// Indexed by the number of the `AdUnit`, so the rows must keep the order of that enum.
constexpr Retry kRetries[] = {
    {"ReloadBanner", 5, 30}, {"ReloadIntertitials", 5, 30}, {"RequestRewardedVideo", 20, 60}};

platform::Ads& Ads() {
    return *platform::services.ads;
}

bool TendsToCrash() {
    return MemoryManager::ActiveRemoteDeviceCrash() && MemoryManager::IsDeviceCash();
}

void SayNoAd() {
    auto& open = DialogController::instance->current;
    // The open dialog may have its own way to say it; if it answers true, no toast follows.
    if (open && open->ShowDontHasVideo()) return;
    if (TendsToCrash()) {
        Toast::ShowMessage(Text::Key("toast_android_outdated"), 2.5f);
    } else {
        Toast::ShowMessage(Text::Key("toast_ad_unavailable"));
    }
}

}   // namespace

// Made on first use and placed in the persistent scene, since its listeners and delayed calls have
// to outlive a change of scene.
MaxAdsController& MaxAdsController::Get() {
    if (!instance) Scenes::Persistent().Add<MaxAdsController>("ads");
    return *instance;
}

void MaxAdsController::OnCreate() {
    ::Service<MaxAdsController>::OnCreate();
    platform::Ads& ads = Ads();
    Listen(ads.onStarted, [this](int consent) { OnStarted(consent); });
    Listen(ads.onLoaded, [this](const AdInfo& ad) { OnLoaded(ad); });
    Listen(ads.onLoadFailed, [this](const AdInfo& ad, const AdError& e) { OnLoadFailed(ad, e); });
    Listen(ads.onDisplayed, [this](const AdInfo& ad) { OnDisplayed(ad); });
    Listen(ads.onDisplayFailed,
           [this](const AdInfo& ad, const AdError& e) { OnDisplayFailed(ad, e); });
    Listen(ads.onRewarded, [this](const AdInfo& ad) {
        // Interstitials that stand in for videos are paid in `OnDisplayed`, so a notice for
        // another unit is ignored here.
        if (ad.unit == AdUnit::Rewarded) OnRewarded(ad);
    });
    Listen(ads.onHidden, [this](const AdInfo& ad) { OnHidden(ad); });
    Listen(ads.onClicked, [this](const AdInfo& ad) { OnClicked(ad); });
    Listen(ads.onPaid, [](const AdInfo& ad) { Analytics::AdImpressionFromMax(ad); });
    Listen(CUtils::onRemoveAds, [this] {
        if (CUtils::IsAdsRemoved()) HideBanner();
    });
}

// No finger reaches the game below an ad: it has gone, and the service hasn't told.
void MaxAdsController::OnFrame() {
    if (!seen_ || !Touch::Began() || Clock::Time() - seenSince_ < kUntilCovered) return;
    kLog.Warn(seen_->placement, " has closed without a word");
    // Passes a copy, because `OnHidden` clears `seen_` at once and still reads the ad after that.
    OnHidden(AdInfo(*seen_));
}

void MaxAdsController::Init() {
    // The flag is set before the device is checked, so later calls on a device without ads end
    // here too.
    if (std::exchange(isStarted_, true)) return;
    if (Analytics::IsDeviceWithoutAds()) {
        kLog.Info("none on this device");
        return;
    }
    Ads().Start(GameAnalyticsController::GetAfUserId());
}

void MaxAdsController::OnStarted(int consent) {
    constexpr int kRefused = 2;
    kLog.Info("consent: ", consent);
    // Handed over before the first loads. Every answer but 2 counts as consent.
    Ads().SetConsent(consent != kRefused);   // In many countries nobody is asked.
    // With ads removed only the banner is left out: the player can still ask for videos, and an
    // interstitial may have to replace one.
    if (!CUtils::IsAdsRemoved()) Ads().Load(AdUnit::Banner);
    Ads().Load(AdUnit::Rewarded);
    Ads().Load(AdUnit::Interstitial);
}

bool MaxAdsController::ShowBanner() {
    if (!Ads().Ready(AdUnit::Banner)) {   // Shown when it comes.
        // `OnLoaded` goes through `AdsController::ShowBanner`, so nothing has to be remembered
        // here.
        LoadNow(AdUnit::Banner);
        return false;
    }
    Ads().Show(AdUnit::Banner, std::string(kBannerPlacement));
    SetBannerShowing(true);
    return true;
}

void MaxAdsController::HideBanner() {
    Ads().HideBanner();
    SetBannerShowing(false);
}

void MaxAdsController::DestroyBanner() {
    // Without a pending retry `LoadNow` does nothing either, so a later `ShowBanner` doesn't bring
    // the banner back by itself.
    CancelCalls(kRetries[static_cast<int>(AdUnit::Banner)].call);
    Ads().DestroyBanner();
    SetBannerShowing(false);
}

void MaxAdsController::SetBannerShowing(bool showing) {
    // Screens lay themselves out by this signal, so it is sent on a change and not on each
    // repeated call.
    if (std::exchange(isBannerShowing_, showing) != showing) AdsController::onBannerChanged();
}

bool MaxAdsController::IsInterstitialAdReady() const {
    return Ads().Ready(AdUnit::Interstitial);
}
bool MaxAdsController::IsOnLyVideoRewaredReady() const {
    return Ads().Ready(AdUnit::Rewarded);
}
bool MaxAdsController::IsVideoRewaredReady() const {
    return IsOnLyVideoRewaredReady() || IsInterstitialAdReady();
}

void MaxAdsController::ShowIntertitial(const std::string& placement) {
    ShowInterstitial(Purpose::Break, placement);
}

// Takes the best that is there: a video, else an interstitial in its place, else a wait for a
// video to load. A 5 s reward can be had from an interstitial alone and fails at once without one.
// `OnLoaded` calls this again with the kept placement when the wait is rewarded.
void MaxAdsController::ShowRewardBaseVideo(const std::string& placement, bool isReward5s) {
    isWaiting_ = false;
    videoPlacement_ = placement;
    Prefs::CurPlacementNameReward = placement;
    if (isReward5s) {
        if (IsInterstitialAdReady()) return ShowInterstitial(Purpose::Reward5s, placement);
        if (placement != kEndLevel5s)
            Analytics::AppInitiateInterstitial(placement, CUtils::WhyNoAd());
        VideoFailed();
    } else if (IsOnLyVideoRewaredReady()) {
        Show(AdUnit::Rewarded, placement);
    } else if (IsInterstitialAdReady()) {
        // The service gets the placement of the replacement, while `videoPlacement_` keeps the one
        // asked for, under which the reward is reported.
        ShowInterstitial(Purpose::InPlaceOfVideo, std::string(kInPlaceOfVideo));
    } else {
        WaitForVideo();
    }
}

// Ends in one of two ways: `OnLoaded` finds `isWaiting_` set and starts over, or 7 s pass and the
// player is told that there is none.
void MaxAdsController::WaitForVideo() {
    isWaiting_ = true;
    ScreenFader::ShowLoading(*this, false, true);
    CancelCalls("GiveUp");
    CallLater("GiveUp", kLongestLoading, [this] { VideoFailed(); });
    // Cuts short the pause after a failed load, which can last 60 s and would outlive the wait.
    LoadNow(AdUnit::Rewarded);
}

void MaxAdsController::ShowInterstitial(Purpose purpose, const std::string& placement) {
    // Must be set before the ad is shown: the handlers for display, failure and closing all branch
    // on it.
    purpose_ = purpose;
    Prefs::AdPlacementRewardBackupForInter = purpose == Purpose::Break ? "" : videoPlacement_;
    if (purpose != Purpose::Reward5s) Analytics::AppInitiateInterstitial(placement, "ad_available");
    Show(AdUnit::Interstitial, placement);
}

void MaxAdsController::Show(AdUnit unit, const std::string& placement) {
    open_ = unit;
    seen_.reset();
    Prefs::AdFomat = static_cast<int>(unit);
    Prefs::AdPlacement = placement;
    Prefs::DateTimeRequestShowAds = Clock::Now();

    ScreenFader::ShowLoading(*this, true, false, kLongestOpening);
    // The wait for a video uses the same name, so its 7 s limit ends here and the 5 s for opening
    // begin.
    CancelCalls("GiveUp");
    CallLater("GiveUp", kLongestOpening, [this] { NotShown(false); });
    // The capture copies the placement, since the caller's string may be gone when the call runs.
    CallLater("Show", kUntilShown, [=] { Ads().Show(unit, placement); });
}

// Neither seen nor paid. A video that can't be shown may be replaced by another ad.
void MaxAdsController::NotShown(bool mayReplace) {
    CancelCalls("GiveUp");
    ScreenFader::HideLoading(*this);
    AdsController::OnOffAllSound(true);
    // Emptied before any signal is sent: a listener may ask for the next ad at once, and its
    // `open_` must not be wiped afterwards. A late notice for the missed ad also finds nothing to
    // settle.
    const auto missed = std::exchange(open_, std::nullopt);
    // The caller was told that an ad comes and waits for the closing, so it gets that signal
    // although nothing was seen.
    if (missed == AdUnit::Interstitial && purpose_ == Purpose::Break)
        return AdsController::InterstitialAdsClosed();
    // Holds after a refusal by the service, but not after the time limit, which passes false.
    if (missed == AdUnit::Rewarded && mayReplace && IsInterstitialAdReady())
        return ShowInterstitial(Purpose::InPlaceOfVideo, std::string(kInPlaceOfVideo));
    VideoFailed();
}

void MaxAdsController::VideoFailed() {
    isWaiting_ = false;
    ScreenFader::HideLoading(*this);
    SayNoAd();
    AdsController::RewardedVideoAdsFailed();
}

void MaxAdsController::LoadNow(AdUnit unit) {
    const auto call = kRetries[static_cast<int>(unit)].call;
    if (!HasCall(call)) return;   // It is on its way, or there is to be none.
    // The delay reached so far is kept, so if this load fails too, the next pause is longer still.
    CancelCalls(call);
    Ads().Load(unit);
}

void MaxAdsController::OnLoaded(const AdInfo& ad) {
    const bool isVideo = ad.unit == AdUnit::Rewarded;
    if (!isVideo) retryDelays_[static_cast<int>(ad.unit)] = 0;
    // Asks the game's rules again, because the level or the removal of ads may have changed during
    // loading.
    if (ad.unit == AdUnit::Banner) AdsController::ShowBanner();
    if (!isVideo) return;
    AdsController::RewardedVideoAdsReady();
    // The player is still looking at the overlay, so the video starts without another click.
    if (isWaiting_) ShowRewardBaseVideo(videoPlacement_, false);
}

void MaxAdsController::OnLoadFailed(const AdInfo& ad, const AdError& error) {
    const Retry& retry = kRetries[static_cast<int>(ad.unit)];
    float& delay = retryDelays_[static_cast<int>(ad.unit)];
    // Banners wait 5, 10, 15 s and so on up to 30; videos 20, 40 and then 60 s each time.
    delay = std::min(delay + retry.step, retry.longest);
    kLog.Info(retry.call, " in ", delay, " s: ", error.message);
    CancelCalls(retry.call);
    CallLater(retry.call, delay, [unit = ad.unit] {
        // Checked when the call runs, as the ads may be removed during the pause.
        if (unit != AdUnit::Banner || !CUtils::IsAdsRemoved()) Ads().Load(unit);
    });
    if (ad.unit == AdUnit::Banner)
        GAController::SendEventBannerAdsFailedShow("", std::string(kBannerPlacement), error);
    if (ad.unit == AdUnit::Interstitial) Analytics::SendEvent("Monetize_no_interstitial");
    if (ad.unit != AdUnit::Rewarded) return;
    Analytics::DetectCanNotShowAds(error, "load");
    AdsController::RewardedVideoAdsNotReady();
}

void MaxAdsController::OnDisplayed(const AdInfo& ad) {
    if (ad.unit == AdUnit::Banner)
        return GAController::SendEventBannerAdsShow(ad.network, ad.placement);
    // Once the ad is on the screen, the time limit must not declare it missed.
    if (open_ == ad.unit) CancelCalls("GiveUp");
    seen_ = ad;
    seenSince_ = Clock::Time();
    ScreenFader::HideLoading(*this);
    AdsController::OnOffAllSound(false);
    if (ad.unit == AdUnit::Rewarded) {
        GAController::SendEventRewardedAdsShow(ad.network, videoPlacement_);
        return AdsController::RewardedVideoAdsOpened();
    }
    Prefs::IsShowSuccessFirstInter = true;
    // A break is merely counted and reported. The other two purposes pay here, on display, because
    // no notice of a reward is awaited for an interstitial: a replacement has a signal of its own,
    // and a 5 s reward goes through `OnRewarded` like a video.
    if (purpose_ == Purpose::Break) {
        ++UserDetectController::TotalInterView;
        return GAController::SendEventInterstitialAdsShow(ad.network, ad.placement);
    }
    GAController::SendEventRewardedAdsShow(ad.network, videoPlacement_);
    if (purpose_ == Purpose::InPlaceOfVideo) {
        GAController::SendEventRewardedReceived(ad.network, videoPlacement_);
        return AdsController::RewardedVideoAdsRewardedUserByInterBackUp();
    }
    OnRewarded(ad);
    if (BoardBase::current) BoardBase::current->CountSwipeWrong = 0;
}

void MaxAdsController::OnDisplayFailed(const AdInfo& ad, const AdError& error) {
    if (ad.unit == AdUnit::Banner) return;
    kLog.Warn(ad.placement, " can't be shown: ", error.code, " ", error.message);
    if (ad.unit == AdUnit::Rewarded) {
        Analytics::DetectCanNotShowAds(error, "display");
        GAController::SendEventRewardedAdsFailedShow(ad.network, ad.placement, error);
    } else {
        Analytics::AdShowFail(ad, error);
        GAController::SendEventInterstitialAdsFailedShow(ad.network, ad.placement, error);
    }
    // If the time limit has already settled this ad, `open_` is empty and the game isn't told
    // again; the unit is loaded anew in both cases.
    if (open_ == ad.unit) NotShown(true);
    Ads().Load(ad.unit);
}

void MaxAdsController::OnRewarded(const AdInfo& ad) {
    std::optional<VideoRewardType> earlier;
    // When this finds a kind, that one is reported and counted, and the signal at the end stays
    // silent, so the screen that is open now isn't paid for it. Otherwise the reward belongs to
    // the current request and its `videoRewardType`.
    if (ad.unit == AdUnit::Rewarded)
        earlier = PromisedVideos::instance->RewardEarlier(ad.placement);
    const VideoRewardType kind = earlier.value_or(ConfigController::instance.videoRewardType);
    GAController::SendEventRewardedReceived(
        ad.network, earlier ? std::string(VideoOf(kind).placement) : videoPlacement_);
    CUtils::SetRewardCapping(kind, CUtils::GetRewardCapping(kind) + 1);
    if (!earlier) AdsController::RewardedVideoAdsRewardedUser();
}

void MaxAdsController::OnHidden(const AdInfo& ad) {
    if (ad.unit == AdUnit::Banner) return;
    seen_.reset();
    ScreenFader::HideLoading(*this);
    AdsController::OnOffAllSound(true);
    Ads().Load(ad.unit);
    Analytics::Adclose(ad);
    // Empty if `NotShown` has already sent the closing for this ad, or if `OnFrame` has closed it
    // before the service did; a break then isn't ended twice.
    const bool wasOpen = open_ == ad.unit;
    if (wasOpen) open_.reset();
    // An interstitial that stood in for a video closes as one. It returns before the action time
    // is set, so it doesn't push back the next ad between levels.
    if (ad.unit == AdUnit::Rewarded || purpose_ != Purpose::Break)
        return AdsController::RewardedVideoAdsClosed();
    CUtils::SetActionTime(Const::ACTION_INTERSTITAL);
    GAController::SendEventInterClose(ad.network, ad.placement);
    if (wasOpen) AdsController::InterstitialAdsClosed();
}

// Counted by what was on the screen: a click on an interstitial in place of a video counts for
// interstitials.
void MaxAdsController::OnClicked(const AdInfo& ad) {
    switch (ad.unit) {
        case AdUnit::Banner:
            Analytics::SendEvent("Monetize_banner_click");
            return GAController::SendEventBannerAdClicked(ad.network, ad.placement);
        case AdUnit::Interstitial:
            ++UserDetectController::TotalInterClick;
            return GAController::SendEventInterstitialAdsClicked(ad.network, ad.placement);
        case AdUnit::Rewarded:
            ++UserDetectController::TotalClickAdsReward;
            return GAController::SendEventRewardedAdsClicked(ad.network, ad.placement);
    }
}
