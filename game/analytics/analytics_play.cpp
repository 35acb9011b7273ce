#include "game/analytics/analytics_play.h"

#include "engine/core/clock.h"
#include "game/analytics/analytics_money.h"
#include "game/analytics/analytics_run.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/play/play_mode.h"
#include "game/state/config_controller.h"
#include "game/state/currency_kinds.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_reports.h"

namespace FirebaseAnalyticsController {

namespace {

// What is stored of a mode's level until its end is reported.
struct LevelOfMode {
    PlayMode mode;
    const Pref<int>& seconds;
    const Pref<int>& attempts;
    const Pref<bool>& isStartPushed;
};
constexpr LevelOfMode kLevels[] = {
    {PlayMode::MAIN, Prefs::TimePlayLevelMain, Prefs::AttemptsPlayMain, Prefs::PushStartMain},
    {PlayMode::DAILY, Prefs::TimePlayLevelDaily, Prefs::AttemptsPlayDaily, Prefs::PushStartDaily},
    {PlayMode::VIP_PUZZLE, Prefs::TimePlayLevelVip, Prefs::AttemptsPlayVipPuzzle,
     Prefs::PushStartVipPuzzle},
};

const LevelOfMode* CurrentLevel() {
    const auto found =
        std::ranges::find(kLevels, ConfigController::instance.playMode, &LevelOfMode::mode);
    return found == std::end(kLevels) ? nullptr : found;
}

struct Item {
    std::string name;
    VirtualCurrencyNameType kind;
    const Pref<int>& earnedInLevel;
};
const Item kItems[] = {
    {"coin", VirtualCurrencyNameType::COIN, Prefs::CoinEarnInLevel},
    {"hint", VirtualCurrencyNameType::HINT, Prefs::HintEarnInLevel},
    {"pickup", VirtualCurrencyNameType::PICKUP, Prefs::PickupEarnInLevel},
    {"flash", VirtualCurrencyNameType::FLASH, Prefs::FlashEarnInLevel},
};

void AddOwned(platform::Params& params) {
    for (const Item& item : kItems)
        params.emplace_back(item.name, Owned(item.kind));
}

void AddUsedAndEarned(platform::Params& params) {
    for (const Item& item : kItems) {
        params.emplace_back(item.name + "_used", Prefs::GetCurrencyUsedThisLevel(item.kind));
        Prefs::SetCurrencyUsedThisLevel(item.kind, 0);
    }
    AddOwned(params);
    for (const Item& item : kItems) {
        params.emplace_back(item.name + "_earn", item.earnedInLevel.Get());
        item.earnedInLevel = 0;
    }
}

}   // namespace

void LevelStart() {
    platform::Params params;
    if (GetCurrentPuzzleName() == "main") AddOwned(params);
    SendPlayEvent("level_start", std::move(params));
}

void LevelEnd(int level, int attempts, int answers, int swipes) {
    SaveDurationPlayLevel();
    const LevelOfMode* stored = CurrentLevel();
    // An older level is played again: the time and attempts are those of the newest one.
    if (!std::exchange(analyticsRun.playingSince, std::nullopt) || !stored)
        return LevelEnd(level, attempts);
    platform::Params params{{"puzzle_name", GetCurrentPuzzleName()},
                            {"level_name", level},
                            {"timing", stored->seconds.Get()},
                            {"attempt", attempts},
                            {"puzzle_word", answers},
                            {"swipe", swipes}};
    stored->seconds = 0;
    stored->attempts = 0;
    stored->isStartPushed = false;
    if (stored->mode == PlayMode::MAIN) AddUsedAndEarned(params);
    SendEvent("level_end", std::move(params));
}

void LevelEnd(int level, int attempts) {
    if (ConfigController::instance.playMode == PlayMode::MINIGAME) Prefs::AttemptsPlayTrivia = 0;
    SendEvent(
        "level_end",
        {{"puzzle_name", GetCurrentPuzzleName()}, {"level_name", level}, {"attempt", attempts}});
}

void LevelUp(bool replay) {
    SendEvent("level_up", {{"puzzle_name", GetCurrentPuzzleName()},
                           {"level_name", GetCurrentLevelName() + 1},
                           {"replay", int{replay}}});
}

void SendStartLevel(int level) {
    SendEvent(Join("start_lv_", level));
}

void ReturnHome(int level) {
    SendEvent("return_home", {{"puzzle_name", GetCurrentPuzzleName()}, {"level_name", level}});
}

void SetOnPlay() {
    analyticsRun.playingSince = Clock::Time();
}

void SaveDurationPlayLevel() {
    const LevelOfMode* stored = CurrentLevel();
    if (!analyticsRun.playingSince || !stored) return;
    const int seconds = static_cast<int>(Clock::Time() - *analyticsRun.playingSince);
    *analyticsRun.playingSince += seconds;
    if (seconds > 0) stored->seconds += seconds;
}

void GameDataError(const std::string& key) {
    SendEvent("game_data_error", {{"key_name", key}});
}

void DetectAnr(const std::string& dateTime) {
    SendEvent("detect_anr",
              {{"user_id", GameAnalyticsController::GetAfUserId()}, {"date_time", dateTime}});
}

}   // namespace FirebaseAnalyticsController
