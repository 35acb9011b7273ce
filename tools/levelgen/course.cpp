#include "tools/levelgen/course.h"

#include <algorithm>
#include <iterator>

namespace {

// A stretch of levels that ask for the same. Ten levels make a chapter: within it the answers rise
// and fall like a saw, and the last level is a small feast.
struct Stretch {
    int end;              // The first level behind it.
    const char* wheels;   // Letters on the wheel, one digit for each level of a chapter.
    int fewestAnswers;
    int mostAnswers;
    int shortAnswers;
};

constexpr Stretch kMain[] = {
    {.end = 2, .wheels = "3333333333", .fewestAnswers = 2, .mostAnswers = 2, .shortAnswers = 2},
    {.end = 20, .wheels = "4444444444", .fewestAnswers = 3, .mostAnswers = 4, .shortAnswers = 4},
    {.end = 200, .wheels = "5555555556", .fewestAnswers = 4, .mostAnswers = 6, .shortAnswers = 4},
    {.end = 600, .wheels = "5565565666", .fewestAnswers = 5, .mostAnswers = 7, .shortAnswers = 3},
    {.end = 2000, .wheels = "6666566667", .fewestAnswers = 6, .mostAnswers = 8, .shortAnswers = 3},
    {.end = 1 << 30,
     .wheels = "6676766777",
     .fewestAnswers = 6,
     .mostAnswers = 11,
     .shortAnswers = 3},
};
constexpr Stretch kDaily[] = {
    {.end = 1 << 30,
     .wheels = "6676667667",
     .fewestAnswers = 6,
     .mostAnswers = 9,
     .shortAnswers = 3},
};
constexpr Stretch kPack[] = {
    {.end = 50, .wheels = "4445445455", .fewestAnswers = 3, .mostAnswers = 5, .shortAnswers = 3},
    {.end = 1 << 30,
     .wheels = "5565565666",
     .fewestAnswers = 4,
     .mostAnswers = 9,
     .shortAnswers = 3},
};

// Of ten parts between the fewest and the most answers.
constexpr int kSaw[10] = {0, 2, 4, 1, 3, 6, 2, 5, 7, 10};

// How many of each thousand words are in use at a level; in between it grows evenly.
struct Vocabulary {
    int level;
    int permille;
};
constexpr Vocabulary kVocabulary[] = {{0, 150},   {20, 200},   {200, 350},
                                      {600, 500}, {2000, 750}, {6000, 1000}};

int VocabularyAt(int index) {
    const auto* next =
        std::ranges::find_if(kVocabulary, [&](auto& row) { return row.level > index; });
    if (next == std::end(kVocabulary)) return 1000;
    const auto* last = next - 1;
    return last->permille +
           (next->permille - last->permille) * (index - last->level) / (next->level - last->level);
}

}   // namespace

LevelGoal GoalOf(Course course, int index, int words) {
    const Stretch* stretch = course == Course::Main    ? kMain
                             : course == Course::Daily ? kDaily
                                                       : kPack;
    while (index >= stretch->end)
        ++stretch;
    const int place = index % 10;
    const int range = stretch->mostAnswers - stretch->fewestAnswers;
    return {.wheel = stretch->wheels[place] - '0',
            .answers = stretch->fewestAnswers + (range * kSaw[place] + 5) / 10,
            .shortAnswers = stretch->shortAnswers,
            .rank = words * (course == Course::Main ? VocabularyAt(index) : 800) / 1000};
}
