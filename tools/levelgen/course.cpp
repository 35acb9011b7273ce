#include "tools/levelgen/course.h"

#include <algorithm>
#include <iterator>

namespace {

// A stretch of levels that ask for the same. Ten levels make a chapter: within it the answers rise
// and fall like a saw, and the last level is a small feast.
struct Stretch {
    int end;              // The first level behind it.
    const char* wheels;   // Letters on the wheel, one digit for each level of a chapter.
    int longestWheel;
    int fewestAnswers;
    int mostAnswers;
    int shortAnswers;
};

constexpr int kForEver = 1 << 30;

constexpr Stretch kMain[] = {
    {.end = 2,
     .wheels = "3333333333",
     .longestWheel = 3,
     .fewestAnswers = 2,
     .mostAnswers = 2,
     .shortAnswers = 2},
    {.end = 20,
     .wheels = "4444444444",
     .longestWheel = 4,
     .fewestAnswers = 3,
     .mostAnswers = 4,
     .shortAnswers = 4},
    {.end = 200,
     .wheels = "5555555556",
     .longestWheel = 6,
     .fewestAnswers = 4,
     .mostAnswers = 6,
     .shortAnswers = 4},
    {.end = 600,
     .wheels = "5565565666",
     .longestWheel = 6,
     .fewestAnswers = 5,
     .mostAnswers = 7,
     .shortAnswers = 3},
    {.end = 2000,
     .wheels = "6666566667",
     .longestWheel = 7,
     .fewestAnswers = 6,
     .mostAnswers = 8,
     .shortAnswers = 3},
    {.end = kForEver,
     .wheels = "6676766777",
     .longestWheel = 7,
     .fewestAnswers = 6,
     .mostAnswers = 11,
     .shortAnswers = 3},
};
constexpr Stretch kDaily[] = {
    {.end = kForEver,
     .wheels = "6676667667",
     .longestWheel = 7,
     .fewestAnswers = 6,
     .mostAnswers = 9,
     .shortAnswers = 3},
};
constexpr Stretch kPack[] = {
    {.end = 50,
     .wheels = "4445445455",
     .longestWheel = 5,
     .fewestAnswers = 3,
     .mostAnswers = 5,
     .shortAnswers = 3},
    {.end = kForEver,
     .wheels = "5565565666",
     .longestWheel = 6,
     .fewestAnswers = 4,
     .mostAnswers = 8,
     .shortAnswers = 3},
};

// Of ten parts between the fewest and the most answers.
constexpr int kSaw[10] = {0, 2, 4, 1, 3, 6, 2, 5, 7, 10};

// How many words are in use at a level, from the most common on; in between it grows evenly.
struct Vocabulary {
    int level;
    int words;
};
constexpr Vocabulary kVocabulary[] = {{0, 1200},   {20, 1400},   {200, 2200},
                                      {600, 3200}, {2000, 5000}, {6000, 8000}};
constexpr int kDailyVocabulary = 5000;

int WordsAt(int index) {
    const auto* next =
        std::ranges::find_if(kVocabulary, [&](auto& row) { return row.level > index; });
    const auto* last = next - 1;
    if (next == std::end(kVocabulary)) return last->words;
    return last->words +
           (next->words - last->words) * (index - last->level) / (next->level - last->level);
}

}   // namespace

LevelGoal GoalOf(Course course, int index) {
    const Stretch* stretch = course == Course::Main    ? kMain
                             : course == Course::Daily ? kDaily
                                                       : kPack;
    while (index >= stretch->end)
        ++stretch;
    const int place = index % 10;
    const int range = stretch->mostAnswers - stretch->fewestAnswers;
    return {.wheel = stretch->wheels[place] - '0',
            .longestWheel = stretch->longestWheel,
            .answers = stretch->fewestAnswers + (range * kSaw[place] + 5) / 10,
            .shortAnswers = stretch->shortAnswers,
            .rank = course == Course::Main ? WordsAt(index) : kDailyVocabulary};
}
