/*
 * Checks how daily challenge days are kept as text in the player's store and what the controller
 * works out from them. A stage puts a text into the store and then starts the game, which takes
 * the text over. Days go in through SetDayData and are checked as stored text, as months and as
 * totals.
 */
#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/prefs_modes.h"
#include "tests/test_stage.h"

namespace {

using Form = DailyChallengeData::Form;

// The game as it starts with this text in the player's store.
struct StoreStage : TestStage {
    explicit StoreStage(const std::string& stored = "", int language = 0)
        : TestStage(DateTime::Of(2026, 12, 22, 10)) {
        LanguageControl::instance.SetLanguage(language);
        Prefs::DailyChallengeData = stored;
        // Comes last, because the stored text is taken over during this call, under the language
        // set by then.
        DonotDestroyOnLoad::Create();
    }
    DailyChallengeController& Days() { return *DailyChallengeController::instance; }
    // Completes days of a month with as many butterflies in all.
    void Catch(int butterflies) {
        // Nine a day until the rest is used up: 20 gives days of 9, 9 and 2, and 45 gives five
        // days.
        for (int day = 1; butterflies > 0; ++day, butterflies -= 9) {
            DailyChallengeDayData data(DateTime::Of(2026, 11, day));
            data.SetItemCollected(std::min(butterflies, 9));
            data.SetCompleted();
            Days().SetDayData(data);
        }
    }
};

std::string Stored() {
    return Prefs::DailyChallengeData.Get();
}

}   // namespace

TEST(DailyStore, KeepsItsStoredForms) {
    StoreStage stage;
    DailyChallengeDayData day(DateTime::Of(2026, 12, 5));
    stage.Days().SetDayData(day);
    // The compact form leaves out fields that still have their default, but writes an empty retry
    // list all the same.
    EXPECT_EQ(Stored(),
              R"({"md":{"2026":{"12":{"moy":12,"y":2026,"dd":[{"dr":[],"dom":"2026-12-05"}]}}}})");

    day.SetItemCollected(2);
    day.SetDataLevel("0110");
    day.SetLineGift({0, 4, 2});
    // A date given twice is kept once and the day's own date not at all, so three calls leave one
    // entry.
    day.AddRetry(DateTime::Of(2026, 12, 22));
    day.AddRetry(DateTime::Of(2026, 12, 22));
    day.AddRetry(DateTime::Of(2026, 12, 5));   // Its own.
    stage.Days().SetDayData(day);
    EXPECT_EQ(Stored(),
              R"({"md":{"2026":{"12":{"moy":12,"y":2026,"dd":[{"ic":2,"dl":"0110","lgEn":"0|4|2",)"
              R"("dr":["2026-12-22T00:00:00+01:00"],"dom":"2026-12-05"}]}}}})");
    // The full form writes the defaults too. Read back and written compactly, it must give the
    // stored text again.
    EXPECT_EQ(
        stage.Days().Data().Text(Form::Full),
        R"({"md":{"2026":{"12":{"moy":12,"y":2026,"sc":0,"dd":[{"c":false,"ia":false,"ti":0,)"
        R"("ic":2,"icFr":0,"icGe":0,"dl":"0110","dlFr":"","dlGe":"","lgEn":"0|4|2","lgFr":"","lgGe":"",)"
        R"("dr":["2026-12-22T00:00:00+01:00"],"dom":"2026-12-05"}]}}}})");
    const auto read = DailyChallengeData::Read(stage.Days().Data().Text(Form::Full));
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Text(Form::Compact), Stored());
}

TEST(DailyStore, TakesOverWhatIsThere) {
    struct Case {
        const char* name;
        std::string before;
        std::string after;
        int language = 0;
    };
    // The board has no 0 left, but the day lacks its completed mark. In language 0 the start
    // completes it and its 2 butterflies move from ic to ti. In language 1 it stays, since dl is
    // not that language's board.
    const std::string unfinished =
        R"({"md":{"2026":{"3":{"moy":3,"y":2026,"dd":[{"ic":2,"dl":"1111","dr":[],"dom":"2026-03-01"}]}}}})";
    // Text that can't be read as a calendar stays untouched. In the others, days without a
    // readable date and month 13 are dropped, a claimed count of 9 is cut to 4, and a completed
    // day loses its ic and dl.
    for (
        const Case& c : {
            Case{"a new player", "", ""},
            Case{"damaged: it may be rescued yet", R"({"md":{"2026":)", R"({"md":{"2026":)"},
            Case{"no calendar", "[1]", "[1]"},
            Case{
                "the form of older versions",
                R"({"MonthDatas":{"2025":{"3":{"StepCollected":1,"DayDatas":[
                     {"IsCompleted":true,"TotalItemCollected":6,"DataLevel":"11","DayOfMonth":"2025-03-04"},
                     {"ItemCollectedGe":3,"DataLevelGe":"010","DayRetry":["2025-03-07T00:00:00Z"],"DayOfMonth":"2025-03-05"},
                     {"IsCompleted":true},{"IsCompleted":true,"DayOfMonth":"5 March"}]},
                     "4":{"StepCollected":0}}}})",
                R"({"md":{"2025":{"3":{"moy":3,"y":2025,"sc":1,"dd":[{"c":true,"ti":6,"dr":[],"dom":"2025-03-04"},)"
                R"({"icGe":3,"dlGe":"010","dr":["2025-03-07T00:00:00Z"],"dom":"2025-03-05"}]},)"
                R"("4":{"moy":4,"y":2025,"dd":[]}}}})"},
            Case{
                "rests of a completed day",
                R"({"md":{"2026":{"3":{"sc":9,"dd":[{"c":true,"ti":3,"ic":5,"dl":"10","dom":"2026-03-01"}]},"13":{"sc":1}}}})",
                R"({"md":{"2026":{"3":{"moy":3,"y":2026,"sc":4,"dd":[{"c":true,"ti":3,"dr":[],"dom":"2026-03-01"}]}}}})"},
            Case{
                "a full board", unfinished,
                R"({"md":{"2026":{"3":{"moy":3,"y":2026,"dd":[{"c":true,"ti":2,"dr":[],"dom":"2026-03-01"}]}}}})"},
            Case{"of another language", unfinished, unfinished, 1},
        }) {
        SCOPED_TRACE(c.name);
        StoreStage stage(c.before, c.language);
        EXPECT_EQ(Stored(), c.after);
    }
}

TEST(DailyStore, CountsTheButterfliesOfTheLanguageInWhichADayIsSolved) {
    StoreStage stage;
    const DateTime date = DateTime::Of(2026, 12, 5);
    DailyChallengeDayData day(date);
    // Only the count of the current language is taken, and only once the day is completed: first
    // 0, then 2, not 5 or 7.
    day.ic = 2;
    day.icFr = 5;
    stage.Days().SetDayData(day);
    EXPECT_EQ(stage.Days().Data().GetTotalItemCollected(), 0);
    day.SetCompleted();
    stage.Days().SetDayData(day);
    EXPECT_EQ(stage.Days().Data().GetTotalItemCollected(), 2);
    EXPECT_EQ(stage.Days().Data().GetTotalLevelCompleted(), 1);
}

TEST(DailyStore, OpensEachGiftOnce) {
    struct Case {
        int butterflies;
        int claimed;
        std::vector<bool> open;
    };
    // Gift 0 opens at 20 butterflies, not at 19. The claimed count shuts the first gifts: with 160
    // and two claimed, 0 and 1 are shut while 2 and 3 are open.
    for (const Case& c : {Case{19, 0, {false, false, false, false}},
                          {20, 0, {true, false, false, false}},
                          {45, 0, {true, true, false, false}},
                          {90, 1, {false, true, true, false}},
                          {160, 2, {false, false, true, true}},
                          {200, 4, {false, false, false, false}}}) {
        SCOPED_TRACE(c.butterflies);
        StoreStage stage;
        stage.Catch(c.butterflies);
        auto month = stage.Days().GetMonthData(2026, 11);
        month.sc = c.claimed;
        stage.Days().SetMonthData(month);
        for (int gift = 0; gift < 4; ++gift)
            EXPECT_EQ(stage.Days().CanClaimGiftDaily(2026, 11, gift), c.open[gift]);
        EXPECT_EQ(stage.Days().CanClaimGiftDaily(2026, 11),
                  std::ranges::find(c.open, true) != c.open.end());
    }
}

TEST(DailyStore, TakesAnotherDevicesDaysWithoutTheirGifts) {
    StoreStage stage;
    stage.Catch(45);
    stage.Days().SetDayData(DailyChallengeDayData(DateTime::Of(2026, 11, 20)));
    // SetData marks the gifts that 45 butterflies reach as claimed, so sc becomes 2. The 20th has
    // no progress and is dropped, which leaves the five caught days.
    stage.Days().SetData();
    EXPECT_FALSE(stage.Days().CanClaimGiftDaily(2026, 11));
    EXPECT_EQ(stage.Days().GetMonthData(2026, 11).sc, 2);
    EXPECT_EQ(stage.Days().GetMonthData(2026, 11).dd.size(), 5u);
}

TEST(DailyStore, CountsDaysFromTheFirstPuzzle) {
    EXPECT_EQ(DailyChallengeController::GetDateIndex(DateTime::Of(2025, 1, 1)), 0);
    EXPECT_EQ(DailyChallengeController::GetDateIndex(DateTime::Of(2025, 2, 1)), 31);
    EXPECT_EQ(DailyChallengeController::GetDateIndex(DateTime::Of(2024, 12, 31)), -1);
}
