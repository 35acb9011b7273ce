#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/service.h"
#include "game/events/weekday/weekday_event_data.h"

struct GameLevel;

// The events of the weekdays: items, steps, gifts and the time left. It knows no screen: those ask,
// and listen to `onChanged`.
//
// Asking changes nothing. What is stored belongs to one day and reads as nothing on the next one,
// also in the middle of a level; whoever writes begins the new day first.
class CollectEventManager : public Service<CollectEventManager> {
public:
    static constexpr int LEVEL_START_EVENT_COLLECT = 30;   // As the player reads it.

    static inline Signal<> onChanged;    // Items, steps, gifts, or what runs.
    static inline Signal<> onDayBegan;   // Before that.
    // One more item, and where on the screen it was found.
    static inline Signal<TypeEvent, Vec2> onItemFound;

    void OnStart() override;

    // The weekdays' events. One runs until its last gift is taken or the day ends.
    static std::optional<TypeEvent> GetTodayWeekdayEvent();   // Whether it runs or not.
    static bool IsOnEventCollect(TypeEvent type);
    static const WeekdayEventData* Running();      // Null when none is on.
    static int GetTimeRemainEventCollectInDay();   // Seconds.

    static int GetNumItem();                       // Towards the next gift.
    static int GetStep();                          // Gifts taken.
    static int GetTarget(TypeEvent type);          // Items for the next gift; 0 after the last one.
    static int GetTotalItem(TypeEvent type);       // For all gifts.
    static int GetProgressEvent(TypeEvent type);   // Towards all of them, since the morning.
    static bool GetCanClaimWeekdayEvent();         // A gift is full.
    static int GetNumGiftFull(TypeEvent type, int items);   // With so many items.

    static bool CanClaimItemWeekdayEvent(TypeEvent type);   // On the level played now.
    static void AddItem(TypeEvent type, std::optional<Vec2> place = {});   // Where it was found.
    static inline int WeekdayEventItemCollectThisLevel = 0;

    // Takes the full gift: items, step and end of the event move on. Whoever calls owes it in the
    // same frame. None when it isn't full: midnight may have passed.
    static std::optional<Const::Reward> ClaimGift(TypeEvent type);

    // Before anything of the event is written. Yesterday's things go, once for each day; they come
    // back with their day.
    static void BeginDay();
    static void ResetDataEventCollect();   // At once.

    // Lower case; each word with it brings an item. Empty when today's event has none.
    static std::string LetterHightLight();
    static void SetLetterHighLight(const GameLevel& level, int index);   // A level begins.
    static bool CheckAddLetterWord(const std::string& word);             // Lower case.

private:
    void Follow();
};
