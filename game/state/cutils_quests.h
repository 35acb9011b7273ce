#pragma once

#include <map>
#include <vector>

#include "engine/store/pref_ahead.h"
#include "game/state/const.h"

enum class GameID;

enum class QuestEventDaily {
    PassLevel,
    PassLevelDaily,
    PassLevelVip,
    WatchAds,
    FindWords,
    FindExtraWords,
    CollectCalmness,
    CollectKey,
    SpendTime,
    ScratchTicket,
    Purchase,
};

// What a collect event pays.
enum class RewardEventType { BUTTERFLY, BUTTERFLY_GOLD, SAFARI_COLLECTION };

// Achievements, daily quests, weekday and collect events, acorn boosts and the mini-game.
namespace CUtils {

// Achievements whose reward has been claimed.
PREF_GET_SET(bool, GetIsClaimAchivementCompleteFiveTeenLevelInDay,
             SetIsClaimAchivementCompleteFiveTeenLevelInDay,
             "IsClaimAchivementCompleteFiveTeenLevelInDay", false)
PREF_GET_SET(bool, GetIsClaimAchivementDailyActiveUserSevenDay,
             SetIsClaimAchivementDailyActiveUserSevenDay,
             "IsClaimAchivementDailyActiveUserSevenDay", false)
PREF_GET_SET(bool, GetIsClaimAchivementCompleteActionOpenedFeedBack,
             SetIsClaimAchivementCompleteActionOpenedFeedBack,
             "IsClaimAchivementCompleteActionOpenedFeedBack", false)
PREF_GET_SET(bool, GetIsClaimAchievementPurchase, SetIsClaimAchievementPurchase,
             "IsClaimAchievementPurchase", false)
PREF_GET_SET(bool, GetIsClaimAchievementNotification, SetIsClaimAchievementNotification,
             "IsClaimAchievementNotification", false)
PREF_GET_SET(bool, GetIsClaimAchievementAllowTracking, SetIsClaimAchievementAllowTracking,
             "IsClaimAchievementAllowTracking", false)
// For an installed app, PromoApp1 to PromoApp12: "IsClaimAchievementInstallPromoApp1".
bool GetIsClaimAchievementInstall(GameID app);
void SetIsClaimAchievementInstall(GameID app, bool claimed);

// Daily quests, by kind: "PassLevelInDay", "IndexPassLevelInWeek", "IndexQuestUnlockPassLevel",
// "ProgressPassLevelInLevel".
int GetProgressItemQuest(QuestEventDaily quest);
void SetProgressItemQuest(QuestEventDaily quest, int progress);
int GetIndexItemQuest(QuestEventDaily quest);   // Step in the kind's list of targets.
void SetIndexItemQuest(QuestEventDaily quest, int index);
int GetIndexQuestUnlock(QuestEventDaily quest);   // -1: not unlocked.
void SetIndexQuestUnlock(QuestEventDaily quest, int index);
int GetProgressQuestInLevel(QuestEventDaily quest);
void SetProgressQuestInLevel(QuestEventDaily quest, int progress);
// Quest numbers, kept as "3-0-7".
std::vector<int> GetDailyQuestItems();
void SetDailyQuestItems(const std::vector<int>& quests);
std::vector<int> GetDailyQuestComplete();
void SetQuestComplete(const std::vector<int>& quests);

// Events.
int GetLevelEventGameNext();
void SetLevelEventGameNext(int level);
PREF_GET_SET(bool, GetIsShowedQuadChapterReward, SetIsShowedQuadChapterReward,
             "Is_Showed_Quad_Chapter_Reward", false)
// One letter for each gift of the Monday event: 0 not yet, 1 ready, 2 opened. Makes `gifts` of them
// when none are stored.
std::string GetStateWeekdayGift(int gifts = 0);
void SetStateWeekdayGift(int index, char state);
std::vector<RewardEventType> GetRewardEventType();
void SetRewardEventType(const std::vector<RewardEventType>& rewards);
PREF_GET_SET(int, GeTimeCountDownEvent, SeTimeCountDownEvent, "timeCountDownEvent",
             -2)   // Seconds.
inline constexpr Pref<DateTime> TimePauseGameCountDown{"TimePauseGameCountDown"};

// Ends of the acorn's boosts; "timeShow" is none.
PREF_GET_SET(std::string, GetDateTimeAcornUsingHint, SetDateTimeAcornUsingHint,
             "DateTimeAcornUsingHint", "timeShow")
PREF_GET_SET(std::string, GetDateTimeAcornUsingPickUp, SetDateTimeAcornUsingPickUp,
             "DateTimeAcornUsingPickUp", "timeShow")
PREF_GET_SET(std::string, GetDateTimeAcornUsingPowUp, SetDateTimeAcornUsingPowUp,
             "DateTimeAcornUsingPowUp", "timeShow")
PREF_SET(std::string, SetDateTimeRequestHintMyTeam, "DateTimeRequestHintMyTeam")

// Mini-game.
inline constexpr Pref<bool> IsMiniGameRunning{"minigame_running", false};
inline constexpr PrefEnd TimeWhenMiniGameFinished{PrefDateText{"minigame_endtime"},
                                                  Const::DAY_MINIGAME * 86'400};
inline constexpr Pref<int> LevelWhenMinigameDone{"level_minigame_done", -1};
PREF_GET_SET(int, GetProcessMiniGame, SetProcessMiniGame, "process_minigame", 0)
PREF_GET_SET(int, GetCurrentProcessMiniGame, SetCurrentProcessMiniGame, "current_process_minigame",
             0)
PREF_GET_SET(int, GetLevelCurrentProcessMiniGame, SetLevelCurrentProcessMiniGame,
             "level_current_process_minigame", 0)
PREF_GET_SET(int, GetCurrentSpinMiniGame, SetCurrentSpinMiniGame, "current_spin_minigame", 0)
PREF_GET_SET(int, GetCurrentLandmarkMiniGame, SetCurrentLandmarkMiniGame,
             "current_landmark_minigame", 0)
PREF_GET_SET(int, GetNumCurrentChangeMiniGame, SetNumCurrentChangeMiniGame,
             "num_current_change_minigame", 3)
void ReloadMiniGame();   // A new event begins. Spins of the gift wheel stay.
// Levels done in each stage; every stage has its list. Kept as "1|2__5".
std::map<int, std::vector<int>> GetLevelDone();
void SetLevelDone(const std::map<int, std::vector<int>>& levels);

}   // namespace CUtils
