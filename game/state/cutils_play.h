#pragma once

#include "engine/store/pref_ahead.h"
#include "game/state/cutils.h"

// Score, half-played levels, first-time guides, language and dictionary.
namespace CUtils {

// Score, and the board of the level being played in each mode. The daily puzzle's board is kept
// with its calendar day.
PREF_GET_SET(int, GetScoreUser, SetScoreUser, "score_User", 0)
PREF_GET_SET(bool, IsInitScoreUserUpdate, SetInitScoreUserUpdate, "init_score_User_update", false)
PREF_GET_SET(int, GetScoreThisLevel, SetScoreThisLevel, "score_this_level", 0)
PREF_GET_SET(std::string, GetDataProcessLevel, SetDataProcessLevel, "level_progress", "")
PREF_GET_SET(std::string, GetExtraWordProcess, SetExtraWordProcess, "extra_word_process", "")
PREF_GET_SET(std::string, GetDataVipLevelProgress, SetDataVipLevelProgress, "vip_level_progress",
             "")
PREF_AHEAD(GetDateTimeSaveNewDay, SetDateTimeSaveNewDay,
           PrefDay{PrefDateText{"DateTimeSaveNewWeek", kTimePattern}, 1})   // Of pack puzzles.
PREF_SET(int, SetPumpkinProgress, "pumpkin_progress")

// First-time guides and intros that have been shown.
PREF_GET_SET(bool, GetIsShowGuideLevelOne, SetIsShowGuideLevelOne, "ShowGuideLevelOne", false)
PREF_GET_SET(bool, IsFirstPlaySceneMain, SetFirstPlaySceneMain, "FirstPlaySceneMain", false)
PREF_GET_SET(bool, GetGuideSuggestVideo, SetGuideSuggestVideo, "guideSuggestVideo", false)
PREF_GET_SET(bool, IsFirstShowDailyBonus, SetFirstShowDailyBonus, "first_DailyBonus", false)
PREF_GET_SET(bool, IsFirstPlayDaily, SetFirstPlayDaily, "first_playDaily", false)
PREF_GET_SET(bool, IsPlayedDailyChalleger, SetIsPlayedDailyChalleger, "played_DailyChalleger",
             false)   // Today.
PREF_MARK(IsShowIntroDailyPuzzle, SetIsShowIntroDailyPuzzle, "show_Intro_DailyChalleger")
PREF_GET_SET(bool, GetIsShowFirstGuildeQuest, SetIsShowFirstGuildeQuest, "IsShowFirstGuildeQuest",
             false)
PREF_GET_SET(bool, IsGameRated, SetRateGame, "rate_game", false)
inline void RateGame() {
    SetRateGame(true);
}

// Language: 0 English, 1 French, 2 German. Kept in the clear.
int GetIDLanguage();
bool IsLanguageChosen();   // Ever: a new player is asked.
void SetIDLanguage(int id);
int GetIdLanguageDevice();
void SetIdLanguageThree(int id);
bool IsOnLanguageThree();

// Dictionary. The extra words are those of older versions, until they have moved to the database.
PREF_MARK(IsFirstInitDictionary, SetFirstInitDictionary, "first_init_dictionary")
PREF_SET(bool, SetTestDictionary, "test_dictionary")
PREF_GET(std::string, GetDataExtraWord, "data_extra_word", "")
PREF_GET(std::string, GetDataExtraWordCache, "data_extra_word_cache", "")
PREF_GET(std::string, GetDataExtraWord_France, "data_extra_word_France", "")
PREF_GET(std::string, GetDataExtraWordCache_France, "data_extra_word_cache_France", "")
PREF_GET(std::string, GetDataExtraWord_Germany, "data_extra_word_Germany", "")
PREF_GET(std::string, GetDataExtraWordCache_Germany, "data_extra_word_cache_Germany", "")
void ClearDataExtra();

}   // namespace CUtils
