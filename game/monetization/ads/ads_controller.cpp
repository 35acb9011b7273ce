/*
 * Decides whether an ad may come, and leaves the showing of it to `MaxAdsController`. The
 * conditions for an interstitial are gathered as bits by `Obstacles`, so that each caller can mask
 * out those that don't matter to it. Pacing rests on stored action times, on the player's level
 * and on a text of periods from the remote settings. The signals declared in the class are raised
 * by the driver, which also calls back into `ShowBanner` when a banner has loaded.
 */
#include "game/monetization/ads/ads_controller.h"

#include <array>
#include <charconv>

#include "game/analytics/analytics_remote.h"
#include "game/monetization/ads/max_ads_controller.h"
#include "game/monetization/ads/remove_ads_dialog.h"
#include "game/monetization/sales/sale_iap_dialog.h"
#include "game/monetization/shop/shop_dialog.h"
#include "game/shell/dialog_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_offers.h"
#include "game/ui/music.h"
#include "game/ui/sound.h"

namespace {

constexpr Log kLog{"ADS"};
constexpr float kBannerHeight = 90;
constexpr int kAfterVideo = 40;   // Seconds without ads.

// Levels from which each next period holds, and the seconds of each.
struct Periods {
    std::array<int, 3> levels{25, 50, 75};
    // One more than there are levels: the last period holds from the last level on.
    std::array<int, 4> seconds{90, 60, 60, 60};
};

// "25-50-75": what can't be read keeps its value, with all that follows.
template <size_t N>
bool ReadNumbers(std::string_view text, std::array<int, N>& out) {
    const char* at = text.data();
    const char* end = at + text.size();
    for (size_t i = 0; i < N; ++i) {
        if (i > 0 && (at == end || *at++ != '-')) return false;
        // On failure `from_chars` leaves the number as it was, which is what keeps the default in
        // place.
        const auto [next, error] = std::from_chars(at, end, out[i]);
        if (error != std::errc()) return false;
        at = next;
    }
    return true;
}

Periods ReadPeriods(std::string_view text) {
    Periods periods;
    // The form is "25-50-75|90-60-60-60". Without a bar the whole text is read as levels and the
    // seconds keep their defaults; if the levels can't be read, the seconds aren't tried.
    const size_t bar = text.find('|');
    if (!ReadNumbers(text.substr(0, bar), periods.levels) || bar == std::string_view::npos ||
        !ReadNumbers(text.substr(bar + 1), periods.seconds)) {
        kLog.Warn("PeriodInterstitial invalid: ", text);
    }
    return periods;
}

// No ad interrupts a purchase.
bool IsSelling() {
    const auto* dialogs = DialogController::instance.Get();
    return dialogs && (dialogs->Current<ShopDialog>() || dialogs->Current<SaleIAPDialog>() ||
                       dialogs->Current<RemoveAdsDialog>());
}

}   // namespace

void AdsController::InitAds() {
    MaxAdsController::Get().Init();
}

// Also called when a banner arrives late, so the conditions are checked at that moment again. A
// refusal takes away a banner that is already there.
bool AdsController::ShowBanner() {
    if (!CUtils::IsAdsRemoved() &&
        ConfigController::GetLevelCurrent() + 1 >= Const::LEVEL_START__SHOW_BANNER)
        return MaxAdsController::Get().ShowBanner();
    HideBanner();
    return false;
}

void AdsController::HideBanner() {
    MaxAdsController::Get().HideBanner();
}

float AdsController::BannerHeight() {
    // Asks the instance and not `Get()`, so that a mere question about the layout doesn't create
    // the driver.
    const auto& driver = MaxAdsController::instance;
    return driver && driver->IsBannerShowing() ? kBannerHeight : 0;
}

bool AdsController::IsIntertitialsLoaded() {
    return MaxAdsController::Get().IsInterstitialAdReady();
}

bool AdsController::IsInterstitialsReady() {
    // An open shop doesn't count here: with `Selling` alone the sum is 8, the mask leaves 0, and
    // the answer is true.
    return (Obstacles() & ~Selling) == 0;
}

int AdsController::Obstacles() {
    // The reasons add up: too early and not loaded give 1 + 16 = 17. Every pacing answer but
    // `Allowed` becomes the same bit.
    return (IsActionAvaiable() == Pacing::Allowed ? 0 : Paced) |
           (CheckUnlockInterstital() ? 0 : LevelTooLow) |
           (CUtils::IsAdsRemoved() ? AdsRemoved : 0) | (IsSelling() ? Selling : 0) |
           (IsIntertitialsLoaded() ? 0 : NotLoaded);
}

bool AdsController::CheckUnlockInterstital() {
    return ConfigController::GetLevelCurrent() >= Analytics::LevelStartShowAds;
}

int AdsController::GetIntertitialPeriod() {
    const Periods periods = ReadPeriods(Analytics::PeriodInterstitial);
    const int level = ConfigController::GetLevelCurrent();
    // The first limit above the level decides. With the defaults, level 24 waits 90 s, while level
    // 25 is no longer below 25 and takes the second period, 60 s.
    for (size_t i = 0; i < periods.levels.size(); ++i)
        if (level < periods.levels[i]) return periods.seconds[i];
    return periods.seconds.back();
}

// Two checks in turn: first the period between interstitials, then the 40 s after a video. Within
// those 40 s an ad is held back only at the level where the video was paid and at the next one.
// The initial -99 lies so far below that it blocks nothing: at level 5 the difference is 104.
AdsController::Pacing AdsController::IsActionAvaiable() {
    if (!CUtils::IsActionAvailable(Const::ACTION_INTERSTITAL, GetIntertitialPeriod(), true))
        return Pacing::TooEarly;
    if (CUtils::IsActionAvailable(Const::ACTION_INTERSTITAL_DELAY, kAfterVideo, true))
        return Pacing::Allowed;
    const int since = ConfigController::GetLevelCurrent() - levelWatchVideoRewardEndGame;
    if (since == 0) return Pacing::VideoJustPaid;
    return since == 1 ? Pacing::VideoPaidBefore : Pacing::Allowed;
}

// Pacing, level and open dialogs aren't checked here; `CUtils::ShowInterstitialAd` does that
// before it calls.
bool AdsController::ShowInterstitial(const std::string& placement) {
    if (CUtils::IsAdsRemoved() || !IsIntertitialsLoaded()) return false;
    kLog.Info("INTERSTITIAL Show placementName: ", placement);
    MaxAdsController::Get().ShowIntertitial(placement);
    const int today = CUtils::GetCountInterShowInDay();
    // A count of -1 is left alone, so it never turns into 0 by counting.
    if (today != -1) CUtils::SetCountInterShowInDay(today + 1);
    return true;
}

bool AdsController::IsVideoRewaredReady() {
    return MaxAdsController::Get().IsVideoRewaredReady();
}

void AdsController::ShowRewardBasedVideo(const std::string& placement, bool isReward5s) {
    kLog.Info("Reward Show: placementName= ", placement, " isReward5s: ", isReward5s);
    MaxAdsController::Get().ShowRewardBaseVideo(placement, isReward5s);
}

bool AdsController::IsAdOpen() {
    const auto& driver = MaxAdsController::instance;
    return driver && driver->IsAdOpen();
}

// The flag is kept by the driver, which calls this with false when an ad is displayed and with
// true when it has closed or failed to come.
void AdsController::OnOffAllSound(bool isOn) {
    bool& isOff = MaxAdsController::Get().isSoundOff;
    if (std::exchange(isOff, !isOn) == isOff) return;   // What it was before is known once.
    Sound::SetMute(!isOn);
    Music::SetMute(!isOn);
}
