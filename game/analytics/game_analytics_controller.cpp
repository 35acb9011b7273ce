/*
 * Starts the reports of a run and keeps the player's id, the install data, the session counts and
 * the time played. Init runs first and sets the mark countedUntil. From then on each pause adds
 * the time since that mark to the stored total, and each resume moves the mark forward and may
 * count a new session, judged by pausedAt.
 */
#include "game/analytics/game_analytics_controller.h"

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "game/analytics/analytics.h"
#include "game/analytics/user_detect_controller.h"
#include "game/online/realtime_db_controller.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_modes.h"
#include "platform/services.h"

SCENE_CLASS(GameAnalyticsController, Component)

namespace {

constexpr Log kLog{"Session"};

constexpr double kNewSession = 300;   // Seconds in the background.

double countedUntil = 0;   // Real time that is in the stored total.
DateTime pausedAt;

void InitTimeAndVersion() {
    const DateTime installed = CUtils::GetDateInstallApp();
    // On a new install no date is stored yet: the local one is set here and the UTC one further
    // down. On later starts the local date is worked out again from UTC, but only if there was
    // one.
    if (installed == DateTime{})
        CUtils::SetDateInstallAppLocal(Clock::Now());
    else if (CUtils::GetDateInstallAppLocal() != DateTime{})   // The player may have travelled.
        CUtils::SetDateInstallAppLocal(Clock::ToLocal(installed));
    // What follows is for new players only. The version stored here is the one first installed,
    // and a later start must neither replace it nor reset the balance.
    if (!ConfigController::instance.isNewUser) return;
    Prefs::ViewBtnWordSpelling = false;
    CUtils::SetNewUserFromV129();
    CUtils::SetDateInstallApp(Clock::UtcNow());
    CUtils::SetVerInstallApp(platform::services.device->AppVersion());
    CurrencyController::SetDefaultBalance();
}

void SendEventRewardCount(int videos) {
    if (CUtils::IsSendEventRewardCount(videos)) return;
    // The flag is set in finalTestMode too, although nothing is sent then, so that count isn't
    // reported later either.
    CUtils::SetSendEventRewardCount(videos, true);
    if (!ConfigController::instance.finalTestMode) Analytics::SendEvent(Join("rw_count_", videos));
}

// What a player of an older version has watched by now.
void SendEventRewardCountForUserOld() {
    if (ConfigController::instance.isNewUser) return;
    // With 3 videos watched this sends rw_count_2 and rw_count_3; with 7 it stops at rw_count_4.
    // Counts already sent are skipped by their flags.
    for (int videos = 2; videos <= std::min<int>(UserDetectController::TotalViewReward, 4);
         ++videos)
        SendEventRewardCount(videos);
}

}   // namespace

void GameAnalyticsController::Init() {
    countedUntil = Clock::RealTime();
    CUtils::SetSesionCountMain(CUtils::GetSesionCountMain() + 1);
    RealtimeDBController::InitRealtimeDB();
    InitTimeAndVersion();
    Analytics::Init();
    UserDetectController::CheckHistoryUser();
    CUtils::SetSessionCount(CUtils::GetSessionCount() + 1);
    platform::services.device->AdvertisingId(
        [](const std::string& id, bool /*tracking*/) { CUtils::SetIDFA(id); });
    UserDetectController::GetCountry();
    SendEventRewardCountForUserOld();
}

std::string GameAnalyticsController::GetAfUserId() {
    std::string id = CUtils::GetAfUserId();
    if (id.empty()) {
        // The second of creation is joined with a random number, so that two players who start in
        // the same second are unlikely to share an id. It is stored at once, and later calls
        // return the same one.
        id = Join(Clock::UtcNow().UnixSeconds(), Random::Range(1000, 9999));
        CUtils::SetAfUserId(id);
    }
    return id;
}

// By the frames that have passed: the device's clock may be changed meanwhile.
void GameAnalyticsController::SaveTotalSessionTime() {
    // The exchange moves the mark to now and returns the old one: with a mark of 100 and a time of
    // 160.7, 60 seconds are added. The mark moves even when the next line returns, so that time
    // isn't added later.
    const int seconds =
        static_cast<int>(Clock::RealTime() - std::exchange(countedUntil, Clock::RealTime()));
    if (seconds <= 0 || !CUtils::GetUserHasTotalSessionTime()) return;
    CUtils::SetTotalSessionTime(CUtils::GetTotalSessionTime() + seconds);
    kLog.Info("played ", seconds, " s, in all ", CUtils::GetTotalSessionTime(), " s");
}

void GameAnalyticsController::CheckSendEventRewardCount() {
    const int videos = UserDetectController::TotalViewReward;
    if (videos >= 2 && videos <= 4) SendEventRewardCount(videos);
}

std::string GameAnalyticsController::GetOneLink() {
    return Const::LINK_GAME_ANDROID();
}

void GameAnalyticsController::OnPause() {
    SaveTotalSessionTime();
    pausedAt = Clock::Now();
}

void GameAnalyticsController::OnResume() {
    // Moving the mark leaves the time in the background out of the total.
    countedUntil = Clock::RealTime();
    // An absence of exactly 300 seconds still belongs to the old session, and in scene 0 no new
    // one is counted.
    if (Scenes::Current() == 0 || Clock::Now().SecondsSince(pausedAt) <= kNewSession) return;
    CUtils::SetSessionCount(CUtils::GetSessionCount() + 1);
    kLog.Info("New session from pause: ", CUtils::GetSessionCount());
}
