/*
 * Follows a level from its start to its end and reports attempts, play time, swipes and items to
 * the analytics services. A table ties each mode to its stored counters, and the current play mode
 * picks the row, so the mode must not change between a level's start and its reports. Starting the
 * newest level counts an attempt and starts the clock, pauses move the elapsed seconds into
 * storage, and the end sends the sums and resets them. The counters are stored values, while the
 * clock's start lives only in the state of this run.
 */
#include "game/analytics/analytics_play.h"

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "game/analytics/analytics_money.h"
#include "game/analytics/analytics_run.h"
#include "game/analytics/ga_controller.h"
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
    const Pref<int>& attempts;
    // When false, LevelStart leaves the attempts alone, though LevelEnd still reports and clears
    // them.
    bool countsAttempts = true;
    // Not of trivia, where a level is a run of questions.
    const Pref<int>* seconds = nullptr;
    const Pref<int>* swipes = nullptr;
    const Pref<bool>* isStartTold = nullptr;   // To the second service.
};
constexpr LevelOfMode kLevels[] = {
    {.mode = PlayMode::MAIN,
     .attempts = Prefs::AttemptsPlayMain,
     .seconds = &Prefs::TimePlayLevelMain,
     .swipes = &Prefs::CountSwipeOnLevel,
     .isStartTold = &Prefs::PushStartMain},
    {.mode = PlayMode::DAILY,
     .attempts = Prefs::AttemptsPlayDaily,
     .countsAttempts = false,
     .seconds = &Prefs::TimePlayLevelDaily,
     .swipes = &Prefs::CountSwipeOnLevelDaily,
     .isStartTold = &Prefs::PushStartDaily},
    {.mode = PlayMode::VIP_PUZZLE,
     .attempts = Prefs::AttemptsPlayVipPuzzle,
     .seconds = &Prefs::TimePlayLevelVip,
     .swipes = &Prefs::CountSwipeOnLevelVip,
     .isStartTold = &Prefs::PushStartVipPuzzle},
    {.mode = PlayMode::MINIGAME, .attempts = Prefs::AttemptsPlayTrivia},
};
// CurrentLevel dereferences its search without a check, so a mode without a row would read past
// the table.
static_assert(HasEach(kLevels, &LevelOfMode::mode, {PlayMode::MULTIPLAYER}),   // Nobody plays it.
              "each mode wants its row");

const LevelOfMode& CurrentLevel() {
    return *std::ranges::find(kLevels, ConfigController::instance.playMode, &LevelOfMode::mode);
}

// The name is the stem of three parameters: "coin", "coin_used" and "coin_earn".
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

// Each count is cleared right after it is read, so the next level begins at zero and a second call
// would report zeros.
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

void LevelStart(bool isNewest) {
    platform::Params params;
    if (GetCurrentPuzzleName() == "main") AddOwned(params);
    SendPlayEvent("level_start", std::move(params));
    // Replays of older levels send the event above but leave the counters and the clock of the
    // newest level untouched.
    if (!isNewest) return;
    const LevelOfMode& stored = CurrentLevel();
    if (stored.countsAttempts) ++stored.attempts;
    if (stored.seconds) analyticsRun.playingSince = Clock::Time();
    if (stored.isStartTold) {
        // A further try at the same level still counts as an attempt and restarts the clock, but
        // the second service hears of the start once, until LevelComplete clears the flag. Trivia
        // has no flag and tells it each time.
        if (*stored.isStartTold) return;
        *stored.isStartTold = true;
    }
    GAController::SendEventProgressionStart(GetCurrentPuzzleName(), GetCurrentLevelName());
}

void CountSwipe() {
    // Raises the stored value, not the pointer. Trivia has no swipe counter and is passed over.
    if (const Pref<int>* swipes = CurrentLevel().swipes) ++*swipes;
}

void LevelComplete(int level) {
    if (const Pref<bool>* isStartTold = CurrentLevel().isStartTold) *isStartTold = false;
    GAController::SendEventProgressionComplete(GetCurrentPuzzleName(), level);
}

void LevelEnd(int level, int answers) {
    // Must come first: the exchange below empties the clock, and seconds not yet stored would be
    // lost.
    SaveDurationPlayLevel();
    const LevelOfMode& stored = CurrentLevel();
    // True if the clock was running, which is stopped by the same step. For trivia the test ends
    // early and the clock is not touched.
    const bool isMeasured =
        stored.seconds && std::exchange(analyticsRun.playingSince, std::nullopt);
    platform::Params params{{"puzzle_name", GetCurrentPuzzleName()}, {"level_name", level}};
    if (isMeasured) params.emplace_back("timing", stored.seconds->Get());
    params.emplace_back("attempt", stored.attempts.Get());
    if (isMeasured) {
        params.emplace_back("puzzle_word", answers);
        // Not checked for null: a row with `seconds` must have `swipes` too.
        params.emplace_back("swipe", stored.swipes->Get());
        *stored.seconds = 0;
        if (stored.mode == PlayMode::MAIN) AddUsedAndEarned(params);
    }
    if (isMeasured || !stored.seconds) stored.attempts = 0;   // Else they are the newest level's.
    if (stored.swipes) *stored.swipes = 0;
    SendEvent("level_end", std::move(params));
}

void LevelUp(bool replay) {
    // The level sent is the one the player goes on to, and `replay` goes out as 0 or 1.
    SendEvent("level_up", {{"puzzle_name", GetCurrentPuzzleName()},
                           {"level_name", GetCurrentLevelName() + 1},
                           {"replay", int{replay}}});
}

void SendStartLevel(int level) {
    // The number is part of the event's name: level 20 sends "start_lv_20".
    SendEvent(Join("start_lv_", level));
}

void ReturnHome(int level) {
    SendEvent("return_home", {{"puzzle_name", GetCurrentPuzzleName()}, {"level_name", level}});
}

void SaveDurationPlayLevel() {
    const Pref<int>* stored = CurrentLevel().seconds;
    if (!analyticsRun.playingSince || !stored) return;
    // Only whole seconds are stored, and the clock's start moves by the same amount to keep the
    // fraction. Started at 10.0 and saved at 12.7, it stores 2 and moves to 12.0; a save at 13.4
    // then adds 1. Moving to the present time instead would lose the 0.7.
    const int seconds = static_cast<int>(Clock::Time() - *analyticsRun.playingSince);
    *analyticsRun.playingSince += seconds;
    // A span under a second causes no write, and a clock that went back takes nothing away.
    if (seconds > 0) *stored += seconds;
}

void GameDataError(const std::string& key) {
    SendEvent("game_data_error", {{"key_name", key}});
}

void DetectAnr(const std::string& dateTime) {
    SendEvent("detect_anr",
              {{"user_id", GameAnalyticsController::GetAfUserId()}, {"date_time", dateTime}});
}

}   // namespace FirebaseAnalyticsController
