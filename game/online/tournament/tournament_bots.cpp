/*
 * Works out a bot's score from its number, the week and the clock alone, so nothing has to be
 * stored. WholeScore deals out the week's final scores with dice that the whole field shares, and
 * ScoreNow spreads one bot's final score over the days with dice of its own. Equal seeds have to
 * give equal draws, so the number and order of draws may not depend on the clock.
 */
#include "game/online/tournament/tournament_bots.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

#include "engine/core/random.h"

namespace {

struct Point {
    int place;
    int score;
};
constexpr Point kUsual[] = {{0, 150}, {1, 125}, {2, 108}, {4, 90}, {9, 65},
                            {19, 42}, {34, 26}, {49, 16}, {69, 8}, {98, 1}};
constexpr float kWeekDiffers = 0.15f;   // The whole field is so much weaker or stronger.

// Bots play in half hours between 7 and 22 o'clock.
constexpr int kFirstHour = 7;
constexpr int kSittings = 30;   // In a day.
constexpr int kLate = 26;       // From 20:00 on.
constexpr int kMostInSitting = 15;
constexpr int kMostLate = 5;      // On the last day, when everybody looks.
constexpr int kGiftChance = 12;   // One in so many brings a gift of three to five.

uint64_t SeedOf(const std::string& week, int bot) {
    uint64_t seed = 0xCBF29CE484222325u;
    for (const char letter : week)
        seed = (seed ^ static_cast<unsigned char>(letter)) * 0x100000001B3u;
    return seed + static_cast<uint64_t>(bot);
}

// The bot's place in this week's field, and how strong that field is.
int WholeScore(int bot, const std::string& week) {
    // kCount is no bot's number, as they run from 0 to 99, so this seed belongs to the whole
    // field: all bots see the same strength and the same shuffle, and no two get the same place.
    Random dice(SeedOf(week, TournamentBots::kCount));
    const float strength = dice.Float(1 - kWeekDiffers, 1 + kWeekDiffers);
    std::array<int, TournamentBots::kCount> places;
    std::iota(places.begin(), places.end(), 0);
    dice.Shuffle(std::span<int>(places));
    const auto usual = static_cast<float>(TournamentBots::UsualScore(places[bot]));
    return std::max(1, static_cast<int>(std::lround(usual * strength)));
}

}   // namespace

int TournamentBots::UsualScore(int place) {
    // Place 3 falls between 2 (108) and 4 (90): way is 0.5 and the result 99. Place 99 lies past
    // the table and takes its last score, 1.
    const Point* next = std::ranges::find_if(kUsual, [place](Point p) { return p.place >= place; });
    if (next == std::end(kUsual)) return kUsual[std::size(kUsual) - 1].score;
    if (next->place == place) return next->score;
    const Point& last = next[-1];
    const float way =
        static_cast<float>(place - last.place) / static_cast<float>(next->place - last.place);
    return static_cast<int>(std::lround(
        std::lerp(static_cast<float>(last.score), static_cast<float>(next->score), way)));
}

int TournamentBots::ScoreNow(int bot, const TournamentWeek& week, DateTime now) {
    constexpr int kDays = TournamentWeek::kDays;
    const int whole = WholeScore(bot, week.id);
    if (now > week.end) return whole;
    Random dice(SeedOf(week.id, bot));

    // Who finds little doesn't play every day.
    std::array<int, kDays * kSittings> sittings;
    std::iota(sittings.begin(), sittings.end(), 0);
    dice.Shuffle(std::span<int>(sittings));
    const int daysOff = whole < 10 ? 2 : whole < 30 ? 1 : 0;
    const int firstOff = dice.Int(0, kDays);
    const auto isFree = [&](int sitting) {
        // Days since the first day off, wrapped round the week; adding kDays keeps the difference
        // from going negative.
        return (sitting / kSittings - firstOff + kDays) % kDays >= daysOff;
    };

    int left = whole, score = 0;
    bool wasLate = false;
    for (const int sitting : sittings) {
        if (left == 0) break;
        const bool isLate = sitting >= (kDays - 1) * kSittings + kLate;
        // The exchange lets the first late sitting of the last day through and stops those after
        // it.
        if (!isFree(sitting) || (isLate && std::exchange(wasLate, true))) continue;
        int here = std::min(left, isLate ? kMostLate : dice.Int(4, kMostInSitting + 1));
        left -= here;
        DateTime time = week.start.AddDays(sitting / kSittings)
                            .AddMinutes(kFirstHour * 60 + sitting % kSittings * 30);
        while (here > 0) {
            // Fifteen finds at under 115 seconds each take less than 1,725 seconds, so a sitting
            // ends within its half hour.
            time = time.AddSeconds(dice.Int(60, 115));
            const bool isGift = dice.Int(0, kGiftChance) == 0;
            const int found = std::min(here, isGift ? dice.Int(3, 6) : 1);
            here -= found;
            // Later finds are drawn too, only not counted: a sitting further on in the shuffled
            // list may lie earlier in the week, and skipping draws would shift its dice.
            if (time <= now) score += found;
        }
    }
    return score;
}
