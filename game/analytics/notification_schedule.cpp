// Which reminders are planned when the game leaves, and for when.

#include <numeric>
#include <span>

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/random.h"
#include "engine/core/texts.h"
#include "game/analytics/notification_controler.h"
#include "game/events/collect_event_manager.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_quests.h"
#include "platform/services.h"

namespace {

constexpr Log kLog{"Notification"};

constexpr int kGiftHour = 6;
constexpr int kMorning = 8;
constexpr int kTournamentLevel = 61;

// Keys of the texts, less their numbers.
struct ReminderTexts {
    TypeNotify kind;
    std::string_view title;
    int titles;
    std::string_view message;
    int messages;
};
constexpr ReminderTexts kTexts[] = {
    {TypeNotify::DAILY_REWARD, "daily_reward_title_", 2, "daily_reward_title_message_", 5},
    {TypeNotify::REMIND_TO_COMEBACK, "remind_to_conmeback_title_", 3,
     "remind_to_conmeback_message_", 4},
    {TypeNotify::MONDAY_REMIND, "monday_remind_title_", 3, "monday_remind_message_", 3},
    {TypeNotify::TUESDAY_REMIND, "tueday_remind_title_", 3, "tueday_remind_message_", 3},
    {TypeNotify::WEDNESDAY_REMIND, "wednesday_remind_title_", 3, "wednesday_remind_message_", 3},
    {TypeNotify::THURSDAY_REMIND, "thursday_remind_title_", 3, "thursday_remind_message_", 3},
    {TypeNotify::TOURNAMENT_REMIND, "tournament_remind_title_", 3, "tournament_remind_message_", 3},
};

// On this day of each month a reminder may still come today.
bool IsInstallDay() {
    return CUtils::GetDateInstallAppLocal().Day() == Clock::Now().Day();
}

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
    if (isGiftDue || !Prefs::isClaimDailyRewardNewDay) {
        const bool isToday = !isGiftDue && IsInstallDay();
        Push(TypeNotify::DAILY_REWARD, {today.AddDays(isToday ? 0 : 1).AddHours(kGiftHour)});
    }
    const DateTime morning = today.AddHours(kMorning);
    Push(TypeNotify::REMIND_TO_COMEBACK,
         {morning.AddDays(2), morning.AddDays(5), morning.AddDays(7)});

    const int level = ConfigController::GetLevelMaxReached() + 1;
    if (level >= CollectEventManager::LEVEL_START_EVENT_COLLECT) {
        Push(TypeNotify::MONDAY_REMIND, {GetNextDayOfWeek(1)});
        Push(TypeNotify::TUESDAY_REMIND, {GetNextDayOfWeek(2)});
        Push(TypeNotify::WEDNESDAY_REMIND, {GetNextDayOfWeek(3)});
        Push(TypeNotify::THURSDAY_REMIND, {GetNextDayOfWeek(4)});
    }
    if (level >= kTournamentLevel) {
        Push(TypeNotify::TOURNAMENT_REMIND,
             {GetNextDayOfWeek(5), GetNextDayOfWeek(6), GetNextDayOfWeek(0)});
    }
    model_.Save();
}

// One title for all, and a message of its own for each.
void NotificationControler::Push(TypeNotify kind, const std::vector<DateTime>& times) {
    const ReminderTexts& texts = *std::ranges::find(kTexts, kind, &ReminderTexts::kind);
    const std::string title = Texts::Get(Join(texts.title, Random::Range(0, texts.titles)));
    std::vector<int> messages(texts.messages);
    std::iota(messages.begin(), messages.end(), 0);
    Random::shared.Shuffle(std::span(messages));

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
    for (int id : sent_[kind]) {
        platform::services.notifications->Cancel(id);
        if (hasSubShow) model_.SubShow(kind);
    }
    sent_.erase(kind);
}

void NotificationControler::CancelSchedule() {
    while (!sent_.empty())
        CancelNofitication(sent_.begin()->first, false);
    model_.Save();
}
