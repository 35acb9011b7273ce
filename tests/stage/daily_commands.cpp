/*
 * Writes days into the daily challenge's data as if they had been played, either solved through a
 * span of dates or begun on one. The controller's instance must exist by then.
 */
#include "game/daily/daily_challenge_controller.h"
#include "tests/stage/stage.h"

// Days of the calendar that were played before.

namespace {

DateTime Day(const std::string& text) {
    const auto day = DateTime::Parse(text, "yyyy-MM-dd");
    if (!day) throw StageFailure(text + " is no day, such as 2026-12-22");
    return *day;
}

const StageCommand kSolved{
    "solved", "FROM TO [BUTTERFLIES]: the daily puzzles of these days, with so many each",
    [](Stage&, const Stage::Words& words) {
        // Both ends are included; a FROM after TO writes nothing.
        for (DateTime date = Day(words.at(1)); date <= Day(words.at(2)); date = date.AddDays(1)) {
            DailyChallengeDayData day(date);
            // The command itself is the first word, so fewer than four means that no number was
            // given.
            day.SetItemCollected(words.size() < 4 ? 6 : std::stoi(words[3]));
            day.SetCompleted();
            DailyChallengeController::instance->SetDayData(day);
        }
    }};

const StageCommand kBegun{"begun", "DAY: the daily puzzle of this day",
                          [](Stage&, const Stage::Words& words) {
                              DailyChallengeDayData day(Day(words.at(1)));
                              day.SetDataLevel("0110");
                              DailyChallengeController::instance->SetDayData(day);
                          }};

}   // namespace
