#include "game/daily/daily_challenge_data.h"
#include "tests/bench/bench.h"

namespace {

// It is written in the frame of each found word, and read when the game starts.
void KeepTenYears() {
    DailyChallengeData days;
    for (DateTime date = DateTime::Of(2025, 1, 1); date.Year() < 2035; date = date.AddDays(1)) {
        DailyChallengeDayData day(date);
        day.SetItemCollected(6);
        day.SetCompleted();
        days.md[date.Year()][date.Month()].dd.push_back(day);
    }
    std::string text;
    const double writing =
        Benchmark::Milliseconds([&] { text = days.Text(DailyChallengeData::Form::Compact); }, 10);
    Benchmark::Print("ten years of daily puzzles, written", writing, "ms", 2);
    const double reading = Benchmark::Milliseconds([&] { DailyChallengeData::Read(text); }, 10);
    Benchmark::Print("the same, read", reading, "ms", 10);
}

Benchmark daily{"daily", [] { KeepTenYears(); }};

}   // namespace
