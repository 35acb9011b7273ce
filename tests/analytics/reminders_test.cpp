/*
 * Checks the reminders that the game plans when it is paused and takes back when it resumes, in
 * which language they speak, what is counted when they were shown or tapped, and how the system's
 * permission is followed. RemindersStage sets up the game with a fixed date and a fixed list of
 * events. Its Start lets the game begin, and Plan pauses it and reads what was planned. The
 * reminder service outlives each stage, so the stage cleans it at both ends.
 */
#include <gtest/gtest.h>

#include "game/analytics/notification_controler.h"
#include "game/events/weekday/weekday_event_data.h"
#include "game/locale/language_control.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_quests.h"
#include "tests/analytics/fake_phone.h"
#include "tests/test_stage.h"

namespace {

struct RemindersStage : TestStage {
    explicit RemindersStage(DateTime now = DateTime::Of(2026, 12, 22, 10)) : TestStage(now) {
        std::filesystem::create_directories(Files::Data());
        service.CancelAll();   // Of games before.
        DonotDestroyOnLoad::Create();
        Frames(1);
    }
    // The permission and the tapped reminder would otherwise reach the next test, and so would the
    // shortened list of events.
    ~RemindersStage() {
        service.allowed = true;
        service.openedBy.clear();
        WeekdayEventData::All() = events;
    }

    void Start(bool isNewUser = false) {
        ConfigController::instance.isNewUser = isNewUser;
        NotificationControler::Init(isNewUser);
        Frames(2);
    }

    // "1 12-23 06" is a daily gift on that day at six.
    std::vector<std::string> Plan() {
        // Reading the plan means leaving the game: it stays paused until the caller resumes it.
        TheWorld().Pause();
        std::vector<std::string> plan;
        for (const auto& [id, reminder] : service.Planned())
            plan.push_back(Join(reminder.data, ' ', reminder.at.Text("MM-dd HH")));
        return plan;
    }

    platform::LocalReminders& service = platform::LocalNotifications();
    // Those that the plans below know; there may be more by now.
    std::span<const WeekdayEventData> events =
        std::exchange(WeekdayEventData::All(), WeekdayEventData::All().first(4));
};

int Shown(TypeNotify kind) {
    const auto model = *FromJson<NotificationModel>(CUtils::GetDataNotification());
    // Kinds count from 1 and the list from 0. `at` throws if the model lacks the kind.
    return model.typeNotifyModels.at(static_cast<int>(kind) - 1).show;
}

}   // namespace

TEST(Reminders, ArePlannedWhenTheGameLeaves) {
    // In each case: 2, 5 and 7 days after the 21st, at eight.
    const std::vector<std::string> comeBack{"2 12-23 08", "2 12-26 08", "2 12-28 08"};
    struct Case {
        int hour;         // Of Monday, 21 December.
        int installDay;   // Of any month.
        bool gotGift;
        int level;
        std::vector<std::string> others;
    };
    // At 05:30 six o'clock is still ahead, so an open gift is announced for the same day in the
    // first row, and a gift already taken isn't. At 07:30 the next one is tomorrow's. The rows
    // from level 30 on have the events of kinds 4 to 7 as well, and the one with level 61 also
    // kind 8, on three days.
    for (const Case& c :
         {Case{5, 21, false, 29, {"1 12-21 06"}},
          {5, 21, true, 29, {}},
          {5, 20, false, 29, {"1 12-22 06"}},
          {7, 21, true, 29, {"1 12-22 06"}},
          {7, 21, true, 30, {"1 12-22 06", "4 12-21 08", "5 12-22 08", "6 12-23 08", "7 12-24 08"}},
          {7, 20, true, 60, {"1 12-22 06", "4 12-28 08", "5 12-22 08", "6 12-23 08", "7 12-24 08"}},
          {9,
           21,
           true,
           61,
           {"1 12-22 06", "4 12-28 08", "5 12-22 08", "6 12-23 08", "7 12-24 08", "8 12-25 08",
            "8 12-26 08", "8 12-27 08"}}}) {
        SCOPED_TRACE(Join(c.hour, ' ', c.installDay, ' ', c.level));
        RemindersStage stage(DateTime::Of(2026, 12, 21, c.hour, 30));
        CUtils::SetDateInstallAppLocal(DateTime::Of(2026, 3, c.installDay));
        Prefs::isClaimDailyRewardNewDay = c.gotGift;
        ConfigController::SetLevelMaxReached(c.level - 1);
        EXPECT_TRUE(stage.Plan().empty());   // The game has not started yet.
        stage.Start();
        std::vector<std::string> plan = stage.Plan(), expected = c.others;
        // The plan lists the gift first, so the three go behind it, at position 1. Without others
        // they go to position 0.
        expected.insert(expected.begin() + !expected.empty(), comeBack.begin(), comeBack.end());
        EXPECT_EQ(plan, expected);
        // Pausing again without a return must neither lose a reminder nor plan one twice.
        EXPECT_EQ(stage.Plan(), plan);   // Quit while it is away.
        stage.TheWorld().Resume();
        // Nobody is to be reminded of a game that is open.
        EXPECT_TRUE(stage.service.Planned().empty());
    }
}

TEST(Reminders, SpeakThePlayersLanguage) {
    // For each language two titles, of which either may be chosen. The French one has a no-break
    // space before its exclamation mark, and the comparison is exact.
    const std::string texts[3][2] = {
        {"REWARDS ARE READY 🎉", "🎁A little gift for you!🎁"},
        {"LES RÉCOMPENSES SONT PRÊTES 🎉", "🎁Un petit cadeau pour vous\u00A0!🎁"},
        {"BELOHNUNGEN SIND BEREIT 🎉", "🎁Ein kleines Geschenk für dich!🎁"}};
    for (int language : {0, 1, 2}) {
        RemindersStage stage;
        LanguageControl::instance.idLanguage = language;
        stage.Start();
        stage.TheWorld().Pause();
        std::set<std::string> messages;
        for (const auto& [id, reminder] : stage.service.Planned()) {
            // A key that found no translation would be a single word.
            EXPECT_NE(reminder.title.find(' '), std::string::npos) << "a key: " << reminder.title;
            EXPECT_TRUE(messages.insert(reminder.text).second) << "twice: " << reminder.text;
        }
        const std::string& title = stage.service.Planned().begin()->second.title;
        EXPECT_TRUE(title == texts[language][0] || title == texts[language][1]) << title;
        // The file keeps the title as readable text, with its accents and emoji unescaped.
        EXPECT_NE(Files::Read("reminders.json")->find(title), std::string::npos);
    }
}

TEST(Reminders, CountWhatWasShownAndTapped) {
    RemindersStage stage;
    stage.Start();
    stage.TheWorld().Pause();
    // From the 22nd at ten to the 25th at ten. The reminders to come back are 2, 5 and 7 days
    // after the pause, so only that of the 24th is past.
    Clock::Away(3 * 86'400);   // One of three has come; so has the gift's.
    stage.TheWorld().Resume();
    EXPECT_EQ(Shown(TypeNotify::REMIND_TO_COMEBACK), 1);
    EXPECT_EQ(Shown(TypeNotify::DAILY_REWARD), 1);
    // Away for no time at all: what was counted before must not be counted again.
    stage.TheWorld().Pause();
    stage.TheWorld().Resume();
    EXPECT_EQ(Shown(TypeNotify::REMIND_TO_COMEBACK), 1);

    const TypeNotify newest = stage.events.back().reminder.kind;
    // Only the first is a kind that exists. "8x" must not pass for 8, and the last number doesn't
    // fit into an int of 32 bits.
    for (const std::string& data :
         {Join(newest), std::string(), Join("99"), Join("-1"), Join("8x"), Join("99999999999")}) {
        stage.service.openedBy = data;
        stage.TheWorld().Resume();
    }
    const auto model = *FromJson<NotificationModel>(CUtils::GetDataNotification());
    // `clicks` is compared with a truth value: 1 for the tapped kind, 0 for the others.
    for (const auto& [kind, times, clicks, shown] : model.typeNotifyModels)
        EXPECT_EQ(clicks, kind == newest);

    // Nothing is expected here but that loading and counting get through; the last text has a
    // single entry, without its numbers.
    for (const char* damaged : {"rubbish", "{}", R"({"typeNotifyModels":[{"typeNotify":8}]})"}) {
        CUtils::SetDataNotification(damaged);
        NotificationModel::Load().AddClick(TypeNotify::DAILY_REWARD);
    }
}

TEST(Reminders, OpenTheStorePageForAnUpdateOnce) {
    RemindersStage stage;
    FakePhone phone;
    Files::Write("settings.json", R"({"storePageAndroid": "https://store.example/trelvan"})");
    // Set before the start, as when the tap itself opened the game.
    stage.service.openedBy = Join(TypeNotify::GAME_UPDATE);
    stage.Start();
    stage.TheWorld().Resume();
    // Start and Resume both had the chance to open it, and the list must hold it once.
    EXPECT_EQ(phone.opened, std::vector<std::string>{"https://store.example/trelvan"});
}

TEST(Reminders, FollowTheSystemsPermission) {
    struct Case {
        int api;
        bool isNewUser, isAllowed;
        bool wants;   // Afterwards: only a new player's setting follows the system.
    };
    // API 23 is told "+" though the service refuses, as systems before 24 count as allowed. The
    // fourth row is a player from before: the setting stays on, although the system says no.
    for (const Case& c : {Case{34, true, false, false},
                          {34, true, true, true},
                          {30, true, false, false},
                          {34, false, false, true},
                          {23, true, false, true}}) {
        SCOPED_TRACE(Join(c.api, ' ', c.isNewUser, ' ', c.isAllowed));
        RemindersStage stage;
        FakePhone phone(4096, c.api);
        stage.service.allowed = c.isAllowed;
        std::string told;
        stage.Add<>().Listen(NotificationControler::OnNotificationToggle,
                             [&](bool allowed) { told += allowed ? '+' : '-'; });
        stage.Start(c.isNewUser);
        EXPECT_EQ(told, c.isAllowed || c.api < 24 ? "+" : "-");
        EXPECT_EQ(Prefs::IsAllowNotification, c.wants);
        EXPECT_EQ(Prefs::IsNeedShowNotificationQuest, told == "-");
        // The service has the last word: where it doesn't allow reminders, nothing is planned,
        // whatever the setting says.
        EXPECT_EQ(stage.Plan().empty(), !c.isAllowed);

        // Plan has left the game paused. It returns, goes to the settings, and comes back with the
        // permission given, which must be told even if it was refused before.
        stage.TheWorld().Resume();
        NotificationControler::OpenSettings();
        stage.service.allowed = true;
        stage.TheWorld().Resume();
        EXPECT_EQ(told.back(), '+');
    }
}
