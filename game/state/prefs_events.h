#pragma once

#include "engine/store/pref_ahead.h"
#include "game/state/const.h"

// Weekday, key, daisy and special events, and the Brain Master. Weekdays count from 0, Sunday.
namespace Prefs {

// Weekdays of the events.
inline constexpr Pref<int> IndexDayInWeekShowMondayEvent{
    "IndexDayInWeekShowMondayEvent", Const::INDEX_DAY_INWEEK_START_MONDAY_EVENT};
inline constexpr Pref<int> IndexDayInWeekShowTuesdayEvent{
    "IndexDayInWeekShowTuesdayEvent", Const::INDEX_DAY_INWEEK_START_TUESDAY_EVENT};
inline constexpr Pref<int> IndexDayInWeekShowWednesdayEvent{
    "IndexDayInWeekShowWednesdayEvent", Const::INDEX_DAY_INWEEK_START_WEDNESDAY_EVENT};
inline constexpr Pref<int> IndexDayInWeekShowThursdayEvent{
    "IndexDayInWeekShowThursdayEvent", Const::INDEX_DAY_INWEEK_START_THURSDAY_EVENT};

// A weekday's event. All of it belongs to this day.
inline constexpr Pref<DateTime> WeekdayEventDay{"WeekdayEventDay"};
inline constexpr Pref<int> WeekdayEventStepCollected{"WeekdayEventStepCollected", 0};
inline constexpr Pref<int> WeekdayEventNumCollectedItem{"WeekdayEventNumCollectedItem", 0};
inline constexpr Pref<float> WednesdayCollectNumLastOpen{"WednesdayCollectNumLastOpen", 0};
inline constexpr Pref<bool> WeekdayEventFirstOpen{"WeekdayEventFirstOpen", true};
inline constexpr Pref<bool> WeekdayEventOpen{"WeekdayEventOpen", false};   // Announced.
inline constexpr Pref<bool> WeekdayEventFinished{"WeekdayEventFinished", false};
inline constexpr Pref<bool> FirstCollectRewardWeekday{"FirstCollectRewardWeekday", true};

// Monday's dig board.
inline constexpr Pref<bool> MondayFirstOpen{"MondayFirstOpen", true};
inline constexpr Pref<bool> MondayFirstGuide{"MondayFirstGuide", true};
inline constexpr Pref<int> ItemMondayCollected{"ItemMondayCollected", 0};
inline constexpr Pref<std::string> MondayBlockOpen{"MondayBlockOpen", ""};
inline constexpr Pref<std::string> MondayData{"MondayData", ""};

// Countdown gift of the collect events.
inline constexpr Pref<bool> UnlockGiftCountDown{"UnlockGiftCountDown", false};
inline constexpr Pref<bool> IsShowGuideCountDown{"IsShowGuideCountDown", false};
inline constexpr Pref<bool> FirstCountDownEvent{"FirstCountDownEvent", false};

inline constexpr Pref<int> ContentsOpenGift{"ContentsOpenGift", 0};   // Which of three.

// Keys in board cells. Logs the type of a level's key.
void SetTypeBTFInLevel(const Pref<int>& pref, const int& type);
inline constexpr Pref<int> TypeKeyInCell{"TypeKeyInCell", -1};   // Of the last one: 0, 1, 2, 0 ...
inline constexpr Pref<int> NumKeyRemain{"NumKeyRemain", -1};     // On the board; -1: none placed.
inline constexpr Pref<int> TypeBTFInLevel{"TypeBTFInLevel", 0, SetTypeBTFInLevel};
inline constexpr Pref<int> TypeBTFOpenGift{"TypeBTFOpenGift", 0};
inline constexpr Pref<bool> IsShowBTFInLevel{"IsShowBTFInLevel", false};
inline constexpr Pref<bool> FirstShowIntroBTFEvent{"FirstShowIntroBTFEvent", false};

// Daisies.
inline constexpr Pref<bool> IsShowIntroDaisy{"IsShowIntroDaisy", false};
inline constexpr Pref<int> TotalDaisy{"TotalDaisy", 0};
inline constexpr Pref<int> StepCollectedDaisy{"StepCollectedDaisy", 0};   // Prizes claimed.
inline constexpr Pref<int> CurrentDaisyMilestone{"CurrentDaisyMilestone", 0};

// Special events.
inline constexpr Pref<std::string> IndexSpecialEvent{"IndexSpecialEvent", ""};
inline constexpr Pref<bool> OpenSpecialEvent{"OpenSpecialEvent", false};
inline constexpr Pref<std::string> DayCompletedSpecialEvent{"DayCompletedSpecialEvent", ""};
inline constexpr Pref<int> NumLevelCompletedSpecialEvent{"NumLevelCompletedSpecialEvent", 0};
inline constexpr Pref<int> IndexRewardSpecialEvent{"IndexRewardSpecialEvent", 0};
inline constexpr PrefDateText TimeEndSpecialEvent{"TimeEndSpecialEvent"};   // Of its day.

// Brain Master.
inline constexpr Pref<int> FirstShowBrainMaster{"FirstShowBrainMaster", 0};
inline constexpr Pref<int> CurrentStepBrainMaster{"CurrentStepBrainMaster", 0};
inline constexpr Pref<int> TotalWordsBrainMaster{"TotalWordsBrainMaster", 0};
inline constexpr Pref<int> WordsGetBrainMasterInLevel{"WordsGetBrainMasterInLevel", 0};
inline constexpr Pref<int> BrainMasterLevelRemaining{"BrainMasterLevelRemaining", 2};
// End of the doubling: two steps of the ladder bring 5 and 15 minutes.
inline constexpr PrefEnd TimeBrainX2{Pref<DateTime>{"TimeBrainX2"}, 20 * 60};

// Letter-collect event: level index and letter, "25-e".
inline constexpr Pref<std::string> LetterHightLightInLevel{"LetterHightLightInLevel", ""};

}   // namespace Prefs
