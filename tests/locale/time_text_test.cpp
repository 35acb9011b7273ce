/*
 * Checks four ways of writing a number of seconds that are left, all against one table, and then
 * one of them again in another language. The rows go down from two days to a single second,
 * because the largest unit that is left decides which units are written.
 */
#include "game/locale/time_text.h"

#include <gtest/gtest.h>

#include "game/locale/language_control.h"
#include "tests/test_stage.h"

TEST(TimeText, SpellsWhatIsLeft) {
    TestStage stage;
    struct Case {
        int seconds;
        const char* longText;
        const char* shortText;
        const char* clock;
        const char* button;
    };
    constexpr int kHour = 3600, kDay = 86'400;
    // 86,400 + 307 seconds are one day, no hours, 5 minutes and 7 seconds. The long text keeps the
    // empty hours but drops the seconds, while the clock counts on past 24 hours.
    for (const Case& c : {
             Case{2 * kDay + 3 * kHour, "LIMITED TIME: 2days:3hrs:0mins", "2d 3h", "51:00:00",
                  "2d 3h"},
             {kDay + kHour + 60, "LIMITED TIME: 1day:1hr:1min", "1d 1h", "25:01:00", "1d 1h"},
             {kDay + 307, "LIMITED TIME: 1day:0hrs:5mins", "1d 0h", "24:05:07", "1d 0h"},
             {kHour + 65, "LIMITED TIME: 1hr:1min:5secs", "1h 1m", "01:01:05", "01:01:05"},
             {3599, "LIMITED TIME: 59mins:59secs", "59m 59s", "59:59", "00:59:59"},
             {1, "LIMITED TIME: 0mins:1sec", "0m 1s", "00:01", "00:00:01"},
         }) {
        EXPECT_EQ(TimeText::FormatTimeEndLong(c.seconds), c.longText);
        EXPECT_EQ(TimeText::FormatTimeEndShort(c.seconds), c.shortText);
        EXPECT_EQ(TimeText::FormatTimeEndDefaut(c.seconds), c.clock);
        // From a day up the button reads like the short text, below that like a clock that keeps
        // its hours even at 00.
        EXPECT_EQ(TimeText::FormatTimeEventButton(c.seconds), c.button);
    }
    LanguageControl::instance.SetLanguage(1);
    EXPECT_EQ(TimeText::FormatTimeEventButton(2 * kDay), "2j 0h");
}
