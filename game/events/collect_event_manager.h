#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

struct GameLevel;

enum class TypeEvent { THURSDAY, WEDNESDAY, TUESDAY, MONDAY };

// The events of the weekdays. None runs yet.
class CollectEventManager {
public:
    static constexpr int LEVEL_START_EVENT_COLLECT = 30;   // As the player reads it.

    static bool IsOnEventCollect(TypeEvent) { return false; }
    static bool CanClaimItemWeekdayEvent(TypeEvent) { return false; }   // On the level played now.
    static int GetTotalItem(TypeEvent) { return 0; }
    static int GetProgressEvent(TypeEvent) { return 0; }
    static void AddItemCollectLeaf(Vec2 /*place*/) {}    // Monday's item was collected there,
    static void AddItemTuesdayEvent(Vec2 /*place*/) {}   // and Tuesday's.
    static void AddKey() {}
    static std::string LetterHightLight() { return {}; }   // Wednesday's letter, lower case.
    static void ResetDataEventCollect() {}                 // A new day.
    static void SetLetterHighLight(const GameLevel&, int /*index*/) {}          // A level begins.
    static void InitLeaf(const std::vector<std::string_view>& /*answers*/) {}   // One gets an item.
    static bool IsOnSpecialEvent() { return false; }
    static bool IsOnEvent() { return false; }   // The keys' gift counts down, or waits.

    static inline int WeekdayEventItemCollectThisLevel = 0;
};
