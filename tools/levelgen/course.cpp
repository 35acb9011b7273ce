#include "tools/levelgen/course.h"

#include <algorithm>
#include <iterator>

namespace {

// A stretch of levels that ask for the same. Ten levels make a chapter: within it the answers rise
// and fall like a saw, and the last level is a small feast.
struct Stretch {
    int end;              // The first level behind it.
    const char* wheels;   // Letters on the wheel, one digit for each level of a chapter.
    int longestWheel;     // Where there are too few of these.
    int fewestAnswers;
    int mostAnswers;
    int shortAnswers;   // Most answers of three letters.
};

constexpr int kForEver = 1 << 30;

// End, wheels, longest wheel, fewest and most answers, short answers.
constexpr Stretch kMain[] = {
    {200, "5665665667", 7, 5, 7, 3},   // They go on from those that are chosen by hand.
    {600, "5665666667", 7, 5, 8, 3},
    {2000, "6666666667", 7, 6, 8, 3},
    {kForEver, "6676766777", 7, 6, 11, 3},   // More than ten answers only here.
};
constexpr Stretch kDaily[] = {{kForEver, "6676667667", 7, 6, 9, 3}};
constexpr Stretch kPack[] = {
    {50, "4445445455", 5, 3, 5, 3},
    {kForEver, "5565565666", 6, 4, 8, 3},
};

// Of ten parts between the fewest and the most answers.
constexpr int kSaw[10] = {0, 2, 4, 1, 3, 6, 2, 5, 7, 10};

// How many words are in use at a level, from the most common on; in between it grows evenly.
struct Vocabulary {
    int level;
    int words;
};
constexpr Vocabulary kVocabulary[] = {
    {0, 1400}, {200, 2200}, {600, 3200}, {2000, 5000}, {6000, 8000}};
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
