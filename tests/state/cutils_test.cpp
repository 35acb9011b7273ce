/*
 * Checks the helpers that turn dates, lists and timers into stored text and back. Tests that touch
 * the preferences or the clock make a TestStage first, with a fixed time where the result depends
 * on it. Several compare the stored text itself, so a new form fails even if it reads its own
 * output.
 */
#include "game/state/cutils.h"

#include <gtest/gtest.h>

#include "game/state/cutils_install.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_events.h"
#include "tests/test_stage.h"

namespace {

TEST(CUtils, ReadsStoredDates) {
    DateTime now = DateTime::Of(2026, 12, 18, 9, 5, 7);
    TestStage stage(now);
    EXPECT_EQ(CUtils::ConvertDateTimeToString(now), "2026|12|18|9|5|7");
    EXPECT_EQ(CUtils::ConvertDateToString(now), "2026|12|18");
    struct Case {
        const char* text;
        std::optional<DateTime> time;
    };
    for (const Case& c : {
             // A text that is no date, like timeShow, reads as the present time, but one whose
             // parts are wrong, like a month 13, gives no value.
             Case{"2026|1|5|7|8|9", DateTime::Of(2026, 1, 5, 7, 8, 9)},
             Case{"timeShow", now},
             Case{"", now},
             Case{"2026|13|1|0|0|0", std::nullopt},
             Case{"2026|1||0|0|0", std::nullopt},
         }) {
        EXPECT_EQ(CUtils::ConvertStringToDateTime(c.text), c.time) << c.text;
    }
    EXPECT_EQ(CUtils::ConvertStringToDateTime("timeShow", true), Clock::UtcNow());
    EXPECT_EQ(CUtils::ConvertStringToDate("2026|2|28"), DateTime::Of(2026, 2, 28));
    EXPECT_EQ(CUtils::ConvertStringToDate("2026|2|30"), std::nullopt);

    Prefs::TimeEndSpecialEvent = DateTime::Of(2026, 3, 5);
    EXPECT_EQ(CPlayerPrefs::GetString("TimeEndSpecialEvent"), "05-03-2026 00:00:00");
    EXPECT_EQ(Prefs::TimeEndSpecialEvent.Get(), DateTime::Of(2026, 3, 5));
    CPlayerPrefs::SetString("TimeEndSpecialEvent", "soon");
    EXPECT_EQ(Prefs::TimeEndSpecialEvent.Get(), DateTime{});
}

TEST(CUtils, FindsTheMondayOfAWeek) {
    struct Case {
        int day, monday;
    };
    // 14 December 2026 is a Monday. Despite its name the method looks back: Friday 18 and Sunday
    // 20 give the 14th, with the time of day kept.
    for (const Case& c : {Case{14, 14}, Case{18, 14}, Case{20, 14}, Case{21, 21}}) {
        EXPECT_EQ(CUtils::GetNextMondayTime(DateTime::Of(2026, 12, c.day, 23, 59)),
                  DateTime::Of(2026, 12, c.monday, 23, 59));
    }
}

TEST(CUtils, PacesActions) {
    DateTime now = DateTime::Of(2026, 12, 18, 9);
    TestStage stage(now);
    EXPECT_TRUE(CUtils::IsActionAvailable("show_ads", 40, true));
    EXPECT_FALSE(CPlayerPrefs::HasKey("show_ads_time"));
    // With nothing stored the last argument is the answer. This refusal also starts the count that
    // the rows below measure from.
    EXPECT_FALSE(CUtils::IsActionAvailable("show_ads", 40, false));
    struct Case {
        double later;
        bool available;
    };
    // 39.4 seconds are too few for a pause of 40, and 39.6 are enough. A clock set back by an hour
    // counts as no time passed.
    for (const Case& c : {Case{39.4, false}, Case{39.6, true}, Case{-3600, false}}) {
        Clock::SetNow(now.AddSeconds(c.later));
        EXPECT_EQ(CUtils::IsActionAvailable("show_ads", 40, true), c.available) << c.later;
        EXPECT_NEAR(CUtils::GetActionDeltaTime("show_ads"), std::max(c.later, 0.0), 0.001);
    }
}

TEST(CUtils, KeepsListsAsText) {
    TestStage stage;
    CUtils::SetDailyQuestItems({3, 0, 7});
    EXPECT_EQ(CPlayerPrefs::GetString("DailyQuestItems"), "3-0-7");
    EXPECT_EQ(CUtils::GetDailyQuestItems(), (std::vector{3, 0, 7}));
    EXPECT_TRUE(CUtils::GetDailyQuestComplete().empty());

    CPlayerPrefs::SetString("ListRewardEventType", "0,5,,2");
    EXPECT_EQ(CUtils::GetRewardEventType(),
              (std::vector{RewardEventType::BUTTERFLY, RewardEventType::SAFARI_COLLECTION}));

    using Levels = std::map<int, std::vector<int>>;
    Levels none{{0, {}}, {1, {}}, {2, {}}}, some{{0, {1, 2}}, {1, {}}, {2, {5}}};
    EXPECT_EQ(CUtils::GetLevelDone(), none);
    CUtils::SetLevelDone(some);
    // The empty middle group leaves nothing between its two underscores, which keeps the third
    // group in its place.
    EXPECT_EQ(CPlayerPrefs::GetString("level_donee"), "1|2__5");
    EXPECT_EQ(CUtils::GetLevelDone(), some);

    EXPECT_EQ(CUtils::GetStateWeekdayGift(5), "00000");
    CUtils::SetStateWeekdayGift(1, '2');
    // Place 7 lies outside the five and changes nothing.
    CUtils::SetStateWeekdayGift(7, '1');
    EXPECT_EQ(CUtils::GetStateWeekdayGift(), "02000");
}

TEST(CUtils, RemembersThirtyDays) {
    TestStage stage(DateTime::Of(2026, 12, 18, 9));
    CUtils::HistoryUser history = CUtils::GetHistoryUser();
    ASSERT_EQ(history.statusDays.size(), 30u);
    // Today counts: 12 days from 19 November and 18 in December make 30.
    EXPECT_EQ(history.statusDays.front().dayActive, "11/19/2026");
    EXPECT_EQ(history.statusDays.back().dayActive, "12/18/2026");
    history.statusDays.back().status = 2;
    CUtils::SetHistoryUser(history);
    EXPECT_EQ(CUtils::GetHistoryUser().statusDays.back().status, 2);
}

}   // namespace
