/*
 * Reports the life of an ad, from the request or the tap on a video button to its failure, closing
 * and revenue, and decides whether a device gets ads at all. Most reports first note the puzzle
 * and level in analyticsRun and then go through SendEvent, which may queue them. The revenue
 * report reads that noted place instead of working it out again, so it depends on an earlier
 * report having set it, and it calls the service directly. The switches at the end combine stored
 * settings with what MemoryManager says about the device.
 */
#include "game/analytics/analytics_ads.h"

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/letters.h"
#include "game/analytics/analytics_run.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/analytics/memory_manager.h"
#include "game/analytics/user_detect_controller.h"
#include "game/monetization/ads/max_ads_controller.h"
#include "game/monetization/ads/video_reward_type.h"
#include "game/monetization/ads/videos.h"
#include "game/play/play_mode.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_reports.h"
#include "platform/services.h"

namespace FirebaseAnalyticsController {

namespace {

using platform::AdUnit;

constexpr Log kLog{"Event FB"};
constexpr double kBetweenMissingAds = 300;              // Seconds.
constexpr std::string_view kOf5Seconds = "zla_is_rw";   // Placements of interstitials that pay.

std::string_view FormatOf(const platform::AdInfo& ad) {
    // Indexed by the value of AdUnit, so the names must stand in the order of that enum, with one
    // for each unit that can arrive here.
    constexpr std::string_view kFormats[] = {"banner", "interstitial", "rewarded_video"};
    return kFormats[static_cast<int>(ad.unit)];
}

// Where the player is, which the report of the ad's price repeats.
void NotePlace(int level) {
    analyticsRun.puzzleName = GetCurrentPuzzleName();
    analyticsRun.levelName = level;
}

// An ad comes between two levels: that of the solved one.
int LevelOfInterstitial() {
    switch (ConfigController::instance.playMode) {
        case PlayMode::DAILY:
            // The bool counts as 0 or 1: with 7 daily wins the level is 7 while the WinDaily
            // dialog shows and 8 while it does not.
            return Prefs::NumWinDailyPuzzle +
                   !DialogController::instance->IsDialogShowing(DialogType::WinDaily);
        case PlayMode::MINIGAME:
            // The trivia position has already moved past the solved level, so one is taken off.
            return ConfigController::GetLevelCurrentTrivia() - 1;
        default:
            return GetCurrentLevelName();
    }
}

void SendOfAd(std::string name, const platform::AdInfo& ad, const platform::Params& error = {}) {
    // Must run before the parameters are built, as they read the place from analyticsRun.
    NotePlace(GetCurrentLevelName());
    platform::Params params{{"ad_placement", ad.placement}, {"ad_format", FormatOf(ad)}};
    // Details of an error, if there are any, stand between the format and the source; for a closed
    // ad the list is empty.
    params.insert(params.end(), error.begin(), error.end());
    params.insert(params.end(), {{"ad_source", ad.network},
                                 {"puzzle_name", analyticsRun.puzzleName},
                                 {"level_name", analyticsRun.levelName},
                                 {"ad_unit_name", ad.unitId}});
    SendEvent(std::move(name), std::move(params));
}

std::map<std::string, int> RewardOfVideo(VideoRewardType kind) {
    // The rewards of these two kinds are named by the config and count as one piece each; the
    // others come from their list of grants.
    if (kind == VideoRewardType::LOSE_MINI_GAME)
        return {{ConfigController::GetNameTypeRewardMiniGame(), 1}};
    if (kind == VideoRewardType::CELL_HINT_REWARD)
        return {{ConfigController::GetNameTypeRewardInCell(), 1}};
    std::map<std::string, int> reward;
    // Grants of the same kind are added up under one lower-case name: 50 and 20 of one kind become
    // a single entry of 70.
    for (const Grant& grant : GrantsOfVideo(kind))
        reward[Letters::Lower(EnumName(grant.kind))] += grant.amount;
    return reward;
}

std::string_view Availability(bool ready, bool capped) {
    // The connection matters only when no ad is ready: an ad already loaded is reported as such
    // even offline. After that the cap wins, so a ready but capped ad is "capped", and an unready
    // one offline is "no_internet", capped or not.
    if (!ready && !InternetConnectionManager::IsConnectedToInternet()) return "no_internet";
    return capped ? "capped" : ready ? "ad_available" : "no_ad";
}

}   // namespace

void AppInitiateInterstitial(const std::string& placement, const std::string& availability) {
    // Leaves before NotePlace too, so the place noted last stays as it was.
    if (IsDeviceWithoutAds()) return kLog.Info("no ads on this device: none asked for");
    NotePlace(LevelOfInterstitial());
    SendEvent("app_initiate_interstitial", {{"ad_placement", placement},
                                            {"ad_availability", availability},
                                            {"puzzle_name", analyticsRun.puzzleName},
                                            {"level_name", analyticsRun.levelName}});
}

void PushEventTapReward(VideoRewardType kind, const std::string& placement, bool capped) {
    auto& reward = ConfigController::instance.videoRewardValue;
    // Written through the reference into the shared config, and so replaced on every tap, even
    // when no name is found below and no event is sent.
    reward = RewardOfVideo(kind);
    const auto names = ConfigController::GetNameTypeReward(reward);
    if (names.empty()) return;
    NotePlace(GetCurrentLevelName());
    // Placements that begin with this prefix pay out for an interstitial, so it is that ad whose
    // readiness counts, not the rewarded video's.
    const auto& ads = MaxAdsController::Get();
    const bool ready = placement.starts_with(kOf5Seconds) ? ads.IsInterstitialAdReady()
                                                          : ads.IsOnLyVideoRewaredReady();
    platform::Params params{{"ad_placement", placement}, {"reward_item", names.front()}};
    // A single amount would be ambiguous for a mixed reward, so it is sent only when there is one
    // entry. The item is the first name in either case.
    if (reward.size() == 1) params.emplace_back("reward_value", reward.begin()->second);
    params.insert(params.end(), {{"ad_availability", Availability(ready, capped)},
                                 {"puzzle_name", analyticsRun.puzzleName},
                                 {"level_name", analyticsRun.levelName}});
    SendEvent("tap_rewarded_video", std::move(params));
}

void AdShowFail(const platform::AdInfo& ad, const platform::AdError& error) {
    SendOfAd("ad_show_fail", ad, {{"error_code", error.code}});
}
void Adclose(const platform::AdInfo& ad) {
    SendOfAd("ad_close", ad);
}

// Money can't wait: both events go to the service at once, open or not.
void AdImpressionFromMax(const platform::AdInfo& ad) {
    auto& service = *platform::services.analytics;
    platform::Params exposed{{"ad_source", ad.network},
                             {"ad_unit_name", ad.unitId},
                             {"ad_value", ad.revenueUsd},
                             {"ad_placement", ad.placement},
                             {"ad_format", ad.format}};
    // Without a network the exposure event is left out, but the revenue is still added up and
    // "ad_impression" still sent.
    if (ad.network.empty()) {
        kLog.Warn("an ad of an unknown network");
    } else if (ad.unit == AdUnit::Banner) {
        // Banners get an event of their own, without puzzle and level.
        service.Event("bn_impression", exposed);
    } else {
        exposed.emplace_back("puzzle_name", analyticsRun.puzzleName);
        exposed.emplace_back("level_name", analyticsRun.levelName);
        service.Event("ad_expose", exposed);
    }
    // Only positive revenue enters the user's total; the event below carries the value as it came.
    // Adding it first lets the log line show a total that includes this ad.
    if (ad.revenueUsd > 0) UserDetectController::AddRevAds(ad.revenueUsd);
    service.Event("ad_impression", {{"ad_platform", platform::services.ads->Name()},
                                    {"ad_source", ad.network},
                                    {"ad_unit_name", ad.unitId},
                                    {"ad_format", ad.format},
                                    {"currency", "USD"},
                                    {"value", ad.revenueUsd}});
    kLog.Info("ad_impression ", ad.network, ' ', ad.format, ' ', ad.revenueUsd, " USD, in all ",
              UserDetectController::TotalRevAds());
}

void DetectCanNotShowAds(const platform::AdError& error, const std::string& stage) {
    // A reference, so that setting it below records the time in the run. It is empty until the
    // first report, which therefore passes at once.
    auto& told = analyticsRun.missingAdTold;
    // One limit for all errors and stages: after a report at second 1000, a call at 1299 is
    // dropped and one at 1300 is sent. Dropped calls do not extend the wait.
    if (told && Clock::RealTime() - *told < kBetweenMissingAds) return;
    told = Clock::RealTime();
    SendEvent("detect_can_not_show_ads", {{"user_id", GameAnalyticsController::GetAfUserId()},
                                          {"stage", stage},
                                          {"err_code", error.code},
                                          {"err_name", TruncateForFirebase(error.name)},
                                          {"err_msg", TruncateForFirebase(error.message)},
                                          {"net_code", error.networkCode},
                                          {"net_msg", TruncateForFirebase(error.networkMessage)},
                                          {"load_info", TruncateForFirebase(error.loading)},
                                          {"latency_ms", error.latencyMs}});
}

bool ApplyDetectAnr() {
    // Needs both the switch and at least one counted ANR of this user.
    return Prefs::ApplyDetectAnr && Prefs::AnrCountUser > 0;
}
bool ApplyDeviceOS10() {
    // Here and in the next function the stored permission overrides the check of the device: ads
    // are held back only if the device matches and the permission is off.
    return MemoryManager::IsDeviceOSAndroid10() && !Prefs::AllowDeviceOs10InitAds;
}
bool ApplyDeviceRAM2G() {
    return MemoryManager::IsDeviceRemoteLockInitAds() && !Prefs::AllowDeviceRam2GInitAds;
}
bool IsDeviceWithoutAds() {
    // The crash check needs its remote switch as well as a device on record; each of the other
    // three is enough by itself.
    return (MemoryManager::ActiveRemoteDeviceCrash() && MemoryManager::IsDeviceCash()) ||
           ApplyDetectAnr() || ApplyDeviceOS10() || ApplyDeviceRAM2G();
}

}   // namespace FirebaseAnalyticsController
