#pragma once

#include "game/analytics/analytics.h"

enum class EventName;
enum class QuestEventDaily;
enum class TYPE_BUTTERFLY;

// Weekday events, butterflies with a key, quests and the spelling game.
namespace FirebaseAnalyticsController {

void GameEventStart(EventName event);
void ViewGameEvent(EventName event);
void UnlockEventPrize(EventName event, int progress);
void ClaimEventPrize(EventName event, int progress);
void UnlockDaisyPrize(int progress);

// Usable: no countdown runs yet.
void CollectCountdownKey(TYPE_BUTTERFLY key, bool usable);
void MissCountdownKey(TYPE_BUTTERFLY key, bool usable);
void UnlockCountdownGift(TYPE_BUTTERFLY key);   // Once for each gift.
void MissCountdownGift(TYPE_BUTTERFLY key);
void ClaimCountdownGift(TYPE_BUTTERFLY key);

void CompleteTask(QuestEventDaily task);
void CompleteQuest(const std::string& quest);   // "dailyQuest", "notification", "feedback" ...
void ViewQuest();

void OpenMinigame(int question, bool usable);
void LevelCompletedMiniGame(int question);

}   // namespace FirebaseAnalyticsController
