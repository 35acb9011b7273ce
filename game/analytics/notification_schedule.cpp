// Which reminders are planned when the game leaves, and for when.

#include <numeric>
#include <span>

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/random.h"
#include "engine/core/texts.h"
#include "game/analytics/notification_controler.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_quests.h"
#include "platform/services.h"

namespace {

constexpr Log kLog{"Notification"};

constexpr int kGiftHour = 6;
constexpr int kMorning = 8;
constexpr int kTournamentLevel = 61;

// Those of the weekdays' events stand with them.
constexpr ReminderTexts kDailyReward{TypeNotify::DAILY_REWARD, "daily_reward_title_", 2,
                                     "daily_reward_title_message_", 5};
constexpr ReminderTexts kComeBack{TypeNotify::REMIND_TO_COMEBACK, "remind_to_conmeback_title_", 3,
                                  "remind_to_conmeback_message_", 4};
constexpr ReminderTexts kTournament{TypeNotify::TOURNAMENT_REMIND, "tournament_remind_title_", 3,
                                    "tournament_remind_message_", 3};

// On this day of each month a reminder may still come today.
bool IsInstallDay() {
    return CUtils::GetDateInstallAppLocal().Day() == Clock::Now().Day();
}

// Gives eight in the morning of the next such day. On a Wednesday (3), Monday (1) is (1 - 3 + 7) %
// 7 = 5 days off; the 7 keeps the remainder from going negative. For today's own weekday the
// result is 0, which stands only before eight and on an install day. Otherwise it becomes a week.
DateTime GetNextDayOfWeek(int dayOfWeek) {   // 0 is Sunday.
    const DateTime now = Clock::Now();
    int days = (dayOfWeek - now.DayOfWeek() + 7) % 7;
    if (days == 0 && (now.Hour() >= kMorning || !IsInstallDay())) days = 7;
    return now.Date().AddDays(days).AddHours(kMorning);
}

}   // namespace

void NotificationControler::PushSchedule() {
    if (!IsAllowNotification()) {
        kLog.Info("reminders are off");
        return;
    }
    const DateTime today = Clock::Now().Date();
    const bool isGiftDue = Clock::Now().Hour() >= kGiftHour;
    // From six on, the reminder goes to tomorrow at six. Before six it is planned only while the
    // flag is unset, for today on an install day and else for tomorrow.
    if (isGiftDue || !Prefs::isClaimDailyRewardNewDay) {
        const bool isToday = !isGiftDue && IsInstallDay();
        Push(kDailyReward, {today.AddDays(isToday ? 0 : 1).AddHours(kGiftHour)});
    }
    const DateTime morning = today.AddHours(kMorning);
    Push(kComeBack, {morning.AddDays(2), morning.AddDays(5), morning.AddDays(7)});

    // Counts the level being played: with 60 reached this is 61, and the tournament's reminders
    // are planned.
    const int level = ConfigController::GetLevelMaxReached() + 1;
    if (level >= CollectEventManager::LEVEL_START_EVENT_COLLECT) {
        for (const WeekdayEventData& event : WeekdayEventData::All())
            Push(event.reminder, {GetNextDayOfWeek(event.day)});
    }
    if (level >= kTournamentLevel) {
        Push(kTournament, {GetNextDayOfWeek(5), GetNextDayOfWeek(6), GetNextDayOfWeek(0)});
    }
    // Push changes the model in memory only, so one Save here covers all kinds.
    model_.Save();
}

// One title for all, and a message of its own for each.
void NotificationControler::Push(const ReminderTexts& texts, const std::vector<DateTime>& times) {
    const TypeNotify kind = texts.kind;
    const std::string title = Texts::Get(Join(texts.title, Random::Range(0, texts.titles)));
    // Shuffled numbers give each time a different message. They are read by the index of the time,
    // so a kind needs at least as many messages as times; the tournament has just enough, three
    // for three.
    std::vector<int> messages(texts.messages);
    std::iota(messages.begin(), messages.end(), 0);
    Random::shared.Shuffle(std::span(messages));

    // What was planned before for this kind goes first, or the player would get both. With true,
    // its shows are taken back as well, since AddShow below counts the new ones.
    CancelNofitication(kind, true);
    for (size_t i = 0; i < times.size(); ++i) {
        const int id = platform::services.notifications->Schedule(
            {.title = title,
             .text = Texts::Get(Join(texts.message, messages[i])),
             .largeIcon = "icon_1",
             .data = Join(kind),
             .at = times[i]});
        sent_[kind].push_back(id);
        model_.AddShow(kind, times[i]);
        kLog.Info(EnumName(kind), " at ", times[i].Text("yyyy-MM-dd HH:mm"));
    }
}

void NotificationControler::CancelNofitication(TypeNotify kind, bool hasSubShow) {
    // Asking for a kind that has nothing planned adds an empty entry, which the erase below
    // removes again.
    for (int id : sent_[kind]) {
        platform::services.notifications->Cancel(id);
        if (hasSubShow) model_.SubShow(kind);
    }
    sent_.erase(kind);
}

// Passes false, so the counts and fire times stay: InitShow can then take off just those still
// ahead, while SubShow would take one off for each id, delivered or not. The loop starts from
// begin() each time because CancelNofitication erases the entry, which also is what ends it.
void NotificationControler::CancelSchedule() {
    while (!sent_.empty())
        CancelNofitication(sent_.begin()->first, false);
    model_.Save();
}
