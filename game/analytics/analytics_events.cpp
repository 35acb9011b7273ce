/*
 * Turns happenings in weekday events, countdown keys, quests and the mini game into named
 * analytics events. Two local helpers put the event's or the key's name in front of the parameters
 * and hand over to SendPlayEvent, which adds puzzle and level before them. The mini game's reports
 * go to SendEvent directly, as they bring their own puzzle and level.
 */
#include "game/analytics/analytics_events.h"

#include <algorithm>

#include "engine/core/enum_names.h"
#include "engine/core/letters.h"
#include "game/events/weekday/event_kinds.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_quests.h"

namespace FirebaseAnalyticsController {

namespace {

// Indexed by the value of TYPE_BUTTERFLY, so the order must follow that enum.
constexpr std::string_view kKeys[] = {"bronze", "silver", "golden"};

void SendOfEvent(std::string name, EventName event, platform::Params params = {}) {
    // The finished list reads puzzle_name, level_name, game_event_name and then the caller's
    // parameters.
    params.insert(params.begin(), {"game_event_name", Letters::Lower(EnumName(event))});
    SendPlayEvent(std::move(name), std::move(params));
}

void SendOfKey(std::string name, TYPE_BUTTERFLY key, platform::Params params = {}) {
    params.insert(params.begin(), {"key_type", kKeys[static_cast<int>(key)]});
    SendPlayEvent(std::move(name), std::move(params));
}

}   // namespace

void GameEventStart(EventName event) {
    SendOfEvent("game_event_start", event);
}
void ViewGameEvent(EventName event) {
    SendOfEvent("view_game_event", event);
}
void UnlockEventPrize(EventName event, int progress) {
    SendOfEvent("unlock_event_prize", event, {{"progress", progress}});
}
void ClaimEventPrize(EventName event, int progress) {
    SendOfEvent("claim_event_prize", event, {{"progress", progress}});
}
void UnlockDaisyPrize(int progress) {
    // Bypasses SendOfEvent because the name is fixed text, not an EventName. The number goes under
    // "game_event_progress", where the other prizes use "progress".
    SendPlayEvent("unlock_event_prize",
                  {{"game_event_name", "daisy_garden"}, {"game_event_progress", progress}});
}

void CollectCountdownKey(TYPE_BUTTERFLY key, bool usable) {
    // The flag is sent as a number, 1 or 0.
    SendOfKey("collect_countdown_key", key, {{"usability", int{usable}}});
}
void MissCountdownKey(TYPE_BUTTERFLY key, bool usable) {
    SendOfKey("miss_countdown_key", key, {{"usability", int{usable}}});
}
void UnlockCountdownGift(TYPE_BUTTERFLY key) {
    // The stored flag keeps later calls silent for as long as it stays set, whichever key they
    // name.
    if (Prefs::UnlockGiftCountDown) return;
    Prefs::UnlockGiftCountDown = true;
    SendOfKey("unlock_countdown_gift", key);
}
void MissCountdownGift(TYPE_BUTTERFLY key) {
    SendOfKey("miss_countdown_gift", key);
}
void ClaimCountdownGift(TYPE_BUTTERFLY key) {
    SendOfKey("claim_countdown_gift", key);
}

void CompleteTask(QuestEventDaily task) {
    std::string name(EnumName(task));
    // Only the first letter is made small, so a name like "PlayGame" becomes "playGame", unlike
    // event names, which are lowered throughout.
    name.replace(0, 1, Letters::Lower(name.substr(0, 1)));
    // The count is kept within 1 to 9: 0 is reported as 1, and 12 as 9.
    SendPlayEvent(
        "complete_task",
        {{"task_name", name}, {"progress", std::clamp(Prefs::CountUnlockDailyQuest.Get(), 1, 9)}});
}
void CompleteQuest(const std::string& quest) {
    SendPlayEvent("complete_quest", {{"quest_name", quest}});
}
void ViewQuest() {
    SendPlayEvent("view_quest");
}

void OpenMinigame(int question, bool usable) {
    // Named "mini_game" here, while GetPuzzleName calls the MINIGAME mode "trivia"; the two stay
    // apart in the reports.
    SendEvent("open_minigame",
              {{"puzzle_name", "mini_game"}, {"level_name", question}, {"usability", int{usable}}});
}
void LevelCompletedMiniGame(int question) {
    SendEvent("level_end", {{"puzzle_name", "mini_game"}, {"level_name", question}});
}

}   // namespace FirebaseAnalyticsController
