#pragma once

#include "game/state/kinds.h"

// The daily quests. There are none yet.
class AchievementController {
public:
    static void StartCountTime() {}   // Of play, for a quest.
    static void StopCountTime() {}
    static void UpdateProgressQuestDaily(QuestEventDaily, int /*progress*/ = 1) {}
    static void UpdateNumAchievement() {}
};
