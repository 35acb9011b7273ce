#include "game/analytics/analytics.h"

#include "engine/core/letters.h"
#include "engine/core/scenes.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/play/play_host.h"
#include "game/state/config_controller.h"

namespace FirebaseAnalyticsController {

namespace {

constexpr Log kLog{"Event FB"};
constexpr int kLongestText = 100;   // Letters.

}   // namespace

void Init() {}

void SendEvent(std::string name, platform::Params params) {
    std::string line = name;
    for (const auto& [key, value] : params)
        line += Join(' ', key, '=', value.Text());
    kLog.Info(line);
}

void SendPlayEvent(std::string name, platform::Params params) {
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
        default:
            return "main";
    }
}

std::string_view GetCurrentPuzzleName() {
    return GetPuzzleName(ConfigController::instance.playMode);
}

int GetCurrentLevelName() {
    const PlayMode mode = ConfigController::instance.playMode;
    if (mode == PlayMode::DAILY)
        return DailyChallengeController::GetDateIndex(DailyChallengeController::IndexDayClick) + 1;
    if (mode == PlayMode::MINIGAME) return ConfigController::GetLevelCurrentTrivia();
    // Once a level is solved, the position has moved on; the scene still shows it.
    if (const auto* scene = dynamic_cast<const PlayHost*>(Scenes::Root()))
        return scene->LevelNumber();
    return 1 + (mode == PlayMode::VIP_PUZZLE ? ConfigController::GetLevelCurrentVip()
                                             : ConfigController::GetLevelCurrent());
}

std::string TruncateForFirebase(std::string_view text) {
    std::string_view rest = text;
    for (int i = 0; i < kLongestText && !rest.empty(); ++i)
        Letters::Next(rest);
    return std::string(text.substr(0, text.size() - rest.size()));
}

}   // namespace FirebaseAnalyticsController
