/*
 * Passes reported events to the analytics service and holds them in a queue until it is open. Init
 * opens it; the callback sets the user's data, marks the run as open and starts a chain of timers
 * that empties the queue one event at a time, while new events already go straight through. Queue
 * and open flag live in analyticsRun, which other reports share and which is replaced as a whole
 * when data is cleared or the program ends. The remaining functions work out from the play mode
 * and the scene which puzzle and level a report belongs to.
 */
#include "game/analytics/analytics.h"

#include "engine/core/letters.h"
#include "engine/core/scenes.h"
#include "engine/core/timer.h"
#include "engine/program.h"
#include "game/analytics/analytics_money.h"
#include "game/analytics/analytics_remote.h"
#include "game/analytics/analytics_run.h"
#include "game/analytics/analytics_user.h"
#include "game/analytics/ga_controller.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/analytics/memory_manager.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/play/play_host.h"
#include "game/play/play_mode.h"
#include "game/shell/base_controller.h"
#include "game/state/clear_all_data_controller.h"
#include "game/state/config_controller.h"
#include "game/state/prefs_reports.h"
#include "platform/services.h"

namespace FirebaseAnalyticsController {

namespace {

constexpr Log kLog{"Event FB"};
constexpr int kLongestText = 100;         // Letters.
constexpr float kAfterOpening = 1;        // Seconds until the service is asked for more,
constexpr float kBetweenWaiting = 0.8f;   // and before each event that has waited.
constexpr int kSessionEndsAfter = 30;     // Minutes away.

void EndRun() {
    analyticsRun = {};
    InitDefaultConfigAds();
}
// The array exists for its initialisers, which connect EndRun to both signals at startup; its
// values are not read.
[[maybe_unused]] const int kEnds[] = {ClearAllDataController::onClearing.Connect(EndRun),
                                      Program::onEnd.Connect(EndRun)};

void Later(float seconds, Timer::Task task) {
    Timer::Schedule(&Scenes::Persistent(), seconds, std::move(task));
}

// Sends one event and schedules itself for the next, so the chain ends by itself once the queue is
// empty or the run is no longer open. The event is taken out of the queue before it is sent.
void SendWaiting() {
    if (!analyticsRun.isOpen || analyticsRun.waiting.empty()) return;
    const AnalyticsRun::Event event = std::move(analyticsRun.waiting.front());
    analyticsRun.waiting.pop_front();
    platform::services.analytics->Event(event.name, event.params);
    Later(kBetweenWaiting, SendWaiting);
}

void FirebaseAnalyticsLogin() {
    if (!Prefs::FirstOpenIsSend) {
        Prefs::FirstOpenIsSend = true;
        SendEvent("first_open_manual_logged");
    }
    platform::services.analytics->Event("login");
}

void InitializeFirebase() {
    SetUserProperties();
    platform::services.analytics->SetUser(GameAnalyticsController::GetAfUserId());
    platform::services.analytics->SetSessionTimeout(kSessionEndsAfter);
    // Has to come before the login: the first-open event goes through SendEvent, which would
    // otherwise queue it behind everything that has waited.
    analyticsRun.isOpen = true;
    FirebaseAnalyticsLogin();
    // With three events waiting, they leave about 1.8, 2.6 and 3.4 seconds after the opening.
    // Events reported meanwhile overtake them.
    Later(kAfterOpening, [] {
        kLog.Info("CheckPushEventPending count = ", analyticsRun.waiting.size());
        Later(kBetweenWaiting, SendWaiting);
    });
    // The starting coins are reported for new users only, to both services.
    if (!ConfigController::instance.isNewUser) return;
    ReportFirstCoins();
    GAController::ReportFirstCoins();
}

}   // namespace

void Init() {
    salePlacement.clear();
    InitDefaultConfigAds();
    platform::services.analytics->SetUser(GameAnalyticsController::GetAfUserId());
    platform::services.analytics->Open(Scenes::Persistent().IfAlive([](bool available) {
        // Without the service isOpen is not set here, so SendEvent goes on queueing and nothing
        // empties the queue.
        if (!available) return kLog.Error("the service can't be opened: all events wait in vain");
        InitializeFirebase();
        Later(kAfterOpening, InitRemoteConfig);
        MemoryManager::FetchDeviceCrash();
    }));
}

void SendEvent(std::string name, platform::Params params) {
    std::string line = name;
    for (const auto& [key, value] : params)
        line += Join(' ', key, '=', value.Text());
    kLog.Info(line, analyticsRun.isOpen ? "" : " (waits for the service)");
    if (analyticsRun.isOpen) {
        platform::services.analytics->Event(name, params);
    } else {
        analyticsRun.waiting.push_back({std::move(name), std::move(params)});
    }
}

void SendPlayEvent(std::string name, platform::Params params) {
    // Put in front of the caller's own parameters, which keep their order behind these two.
    params.insert(params.begin(),
                  {{"puzzle_name", GetCurrentPuzzleName()}, {"level_name", GetCurrentLevelName()}});
    SendEvent(std::move(name), std::move(params));
}

std::string_view GetPuzzleName(PlayMode mode) {
    switch (mode) {
        case PlayMode::DAILY:
            return "daily";
        case PlayMode::MINIGAME:
            return "trivia";
        case PlayMode::VIP_PUZZLE:
            return "vip";
        // Every mode without a case of its own counts as the main game.
        default:
            return "main";
    }
}

std::string_view GetCurrentPuzzleName() {
    return GetPuzzleName(ConfigController::instance.playMode);
}

int GetCurrentLevelName() {
    const PlayMode mode = ConfigController::instance.playMode;
    // Asked before the scene is, so a trivia level comes from the config even while a PlayHost is
    // on screen.
    if (mode == PlayMode::MINIGAME) return ConfigController::GetLevelCurrentTrivia();
    // Once a level is solved, the position has moved on; the scene still shows it.
    if (const auto* scene = dynamic_cast<const PlayHost*>(Scenes::Root()))
        return scene->ReportedLevel();
    if (mode == PlayMode::DAILY)
        return DailyChallengeController::GetDateIndex(DailyChallengeController::IndexDayClick) + 1;
    // Stored positions count from 0 and players from 1: position 4 is reported as level 5.
    return 1 + (mode == PlayMode::VIP_PUZZLE ? ConfigController::GetLevelCurrentVip()
                                             : ConfigController::GetLevelCurrent());
}

bool IsWinPanelOpen() {
    const auto* scene = BaseController::Live();
    // There may be no live controller; that counts as no panel.
    return scene && scene->IsWinPanelOpen() &&
           ConfigController::instance.playMode == PlayMode::MAIN;
}

std::string TruncateForFirebase(std::string_view text) {
    std::string_view rest = text;
    // Steps over whole letters, not bytes, so a letter of several bytes is not cut in two. Of 130
    // plain letters 30 are left in rest, and the first 130 - 30 = 100 are returned; a shorter text
    // comes back whole.
    for (int i = 0; i < kLongestText && !rest.empty(); ++i)
        Letters::Next(rest);
    return std::string(text.substr(0, text.size() - rest.size()));
}

}   // namespace FirebaseAnalyticsController
