#pragma once

#include <functional>
#include <string>

#include "game/state/level_numbers.h"

// A second store beside the preferences, for players who install the game again. No platform of
// ours has one: it takes everything and gives nothing back.
class DataBackupIOS {
public:
    static bool HasRestoreData() { return false; }
    static void RestoreData(const std::function<void()>& /*callBack*/) {}   // Never answers.
    static void ClearAllData() {}

    static void SetData(int /*level*/, const std::string& /*dailyData*/, int /*gold*/,
                        int /*removeAds*/, int /*firstExtraWord*/, int /*hint*/, int /*pickUp*/,
                        int /*flash*/) {}
    static void SetLevel(int) {}
    static void SetLevelVip(int) {}
    static void SetGold(int) {}
    static void SetLevelDaily(int) {}
    static void SetRemoveAds(int) {}
    static void SetFirstExtraword(int) {}
    static void SetNewEconomy(int) {}
    static void SetSpin(int) {}
    static void SetHint(int) {}
    static void SetPickUp(int) {}
    static void SetFlash(int) {}
    static void SetScore(int) {}
    static void SetInterView(int) {}
    static void SetRewardView(int) {}
    static void SetSegmentName(const std::string&) {}
    static void SetDailyData(const std::string&) {}

    static int GetLevel() { return 0; }
    static int GetLevelVip() { return 0; }
    static int GetGold() { return 0; }
    static int GetLevelDaily() { return 0; }
    static int GetSpin() { return 0; }
    static int GetHint() { return 0; }
    static int GetPickUp() { return 0; }
    static int GetFlash() { return 0; }
    static int GetScore() { return 0; }
    static int GetInterView() { return 0; }
    static int GetRewardView() { return 0; }
    static int GetFirstExtraword() { return 1; }
    static int GetNewEconomy() { return 1; }
    static std::string GetSegmentName() { return ""; }
    static std::string GetDailyData() { return ""; }

    static Position ConvertLevel(int index) { return Position::At(index); }
    static int ConvertLevel(Position position) { return position.Index(); }

    // Sets the spelling quizzes that a player who has come this far would have had.
    static void ResetWordSpellingProgress(int levelMaxReached);
};
