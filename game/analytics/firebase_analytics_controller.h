#pragma once

#include <string>

#include "game/monetization/placement_iap.h"
#include "game/state/config_controller.h"

// Reports what players do. Nothing is reported yet.
class FirebaseAnalyticsController {
public:
    static void SendEvent(const std::string& /*name*/) {}
    static void SendEventTutorialComplete() {}
    static void LevelEnd(int /*level*/, int /*attempts*/, int /*answers*/, int /*swipes*/) {}
    static void OpenShop(std::string_view /*puzzleName*/, int /*level*/) {}
    static void ViewQuest() {}
    static void CollectToken(int /*total*/) {}   // Of the tournament.
    static void SetUserPropertyIdLanguage() {}
    static void SetUserPropertyHasChangeLanguage() {}
    static void LevelStart(bool /*replay*/) {}
    static void LevelUp(bool /*replay*/) {}
    static void SendStartLevel(int /*level*/) {}   // Of a milestone.
    static void SetOnPlay() {}                     // The time of play counts from now,
    static void SaveDurationPlayLevel() {}         // and until now.
    static void SetUserPropertyMainLevel() {}
    static void SetUserPropertyReplay(bool /*replay*/) {}
    static void ViewItem(PlacementIAP, const std::string& /*salePlacement*/) {}
    static void ViewBlackFridayEvent(const std::string& /*salePlacement*/) {}
    static void ReturnHome(std::string_view /*puzzleName*/, int /*level*/) {}
    static void TournamentEnd() {}
    static void OpenTeam() {}
    static void GameDataError(const std::string& /*key*/) {}

    // "main", "daily" ...: what is played.
    static std::string_view GetCurrentPuzzleName() {
        constexpr std::string_view names[] = {"main", "daily", "trivia", "main", "vip"};
        return names[static_cast<int>(ConfigController::instance.playMode)];
    }

    static inline std::string salePlacement;   // Of the next events of the shop.

    // Values that a server may change.
    static inline int TimeBackHome = 30;   // Minutes away after which a new session starts.
    static inline int PeriodIntertitialsActive = 5;   // Minutes without ads after a pause.
    static inline bool EnableRewardDaily = true;
    static inline int RewardSpinDailyFree = 3;
    static inline int numWordExtraCollect = 10;   // Extra words that fill the jar.
    static inline int RewardInGamePace = 0;       // Seconds between two videos of a kind.
    static inline int RewardSpinPace = 0;
    static inline int RewardShopPace = 0;
};
