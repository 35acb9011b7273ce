#pragma once

#include <optional>
#include <vector>

#include "engine/core/service.h"

enum class QuestEventDaily;

// The daily quests: three kinds at a time, each a ladder of steps that pay coins. The eighth step
// claimed completes the day and brings an hour of free bees. All that a claim changes is stored in
// its own frame; cards and buttons only show it.
class AchievementController : public Service<AchievementController> {
public:
    static constexpr int kStepsADay = 8;

    static inline Signal<> onNumAchievemntUpdate;   // What can be claimed.
    // The quests and the ladder are about to begin anew: who shows them claims what is reached.
    static inline Signal<> onDayEnds;
    static inline Signal<> onNewDay;

    // What the player has done. Only today's kinds count.
    static void UpdateProgressQuestDaily(QuestEventDaily kind, int amount = 1);
    static void UpdateNumAchievement();
    static void StartCountTime();   // Of play, for a quest.
    static void StopCountTime();

    struct Quest {
        int step = 0;     // Of the kind's ladder.
        int target = 0;   // Of the step, as is what follows.
        int progress = 0;
        int seen = 0;   // As the player last saw it.
        int coins = 0;
        bool isUsedUp = false;   // No step is left.
        bool IsDone() const { return !isUsedUp && progress >= target; }
    };
    static std::vector<QuestEventDaily> GetTaskInProgress();
    static Quest Get(QuestEventDaily kind);
    static void Seen(QuestEventDaily kind);   // What it has come to.

    struct Claim {
        int ticket = 0;   // Of the coins.
        bool completesDay = false;
        std::optional<QuestEventDaily> next;   // Takes its place.
    };
    static std::optional<Claim> ClaimStep(QuestEventDaily kind);

    static bool CanClaimDailyQuest();   // A step of today.
    static int NumberItemIsClaim();     // With those that are paid once.
    static int SecondsToNextDay();
    static int SecondsOfFreeBees();

    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    static void InitQuestDaily();        // Today's kinds are known.
    static void ResetAllDailyQuests();   // Another day.
    static void CheckDay();
    static void CheckUnlockTask(QuestEventDaily kind);
    static void StorePlayTime();
    void CountTimePlay();

    static inline int unstoredSeconds_ = 0;   // Of play.
};
