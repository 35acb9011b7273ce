#pragma once

#include "game/state/level_content.h"
#include "tools/levelgen/course.h"

struct Language {
    const char* code;         // Of the word lists.
    const char* dictionary;   // Of the packaged dictionary.
    int dictionaryLetters;    // As many as a wheel can spell.
};
inline constexpr Language kLanguages[] = {{"en", "EN", 9}, {"fr", "FR", 7}, {"de", "DE", 7}};

// What the levels of a set are made of.
struct Content {
    LevelSet set;
    Course course;
    const Language& language;
};
inline constexpr Content kContent[] = {
    {kMainLevels[0], Course::Main, kLanguages[0]},
    {kMainLevels[1], Course::Main, kLanguages[1]},
    {kMainLevels[2], Course::Main, kLanguages[2]},
    {kDailyLevels[0], Course::Daily, kLanguages[0]},
    {kDailyLevels[1], Course::Daily, kLanguages[1]},
    {kDailyLevels[2], Course::Daily, kLanguages[2]},
    {kPackLevels, Course::Pack, kLanguages[0]},
};
