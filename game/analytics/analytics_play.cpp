#include "game/analytics/analytics_play.h"

namespace FirebaseAnalyticsController {

void LevelStart() {
    SendPlayEvent("level_start");
}

void LevelEnd(int level, int attempts, int answers, int swipes) {
    SendEvent("level_end", {{"puzzle_name", GetCurrentPuzzleName()},
                            {"level_name", level},
                            {"attempt", attempts},
                            {"puzzle_word", answers},
                            {"swipe", swipes}});
}

void LevelEnd(int level, int attempts) {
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

void SetOnPlay() {}
void SaveDurationPlayLevel() {}

void GameDataError(const std::string& key) {
    SendEvent("game_data_error", {{"key_name", key}});
}

void DetectAnr(const std::string& dateTime) {
    SendEvent("detect_anr", {{"date_time", dateTime}});
}

}   // namespace FirebaseAnalyticsController
