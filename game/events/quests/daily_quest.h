#pragma once

#include <span>
#include <string_view>

#include "engine/core/math.h"

enum class QuestEventDaily;

// All that tells one kind of daily quest from the others: a new one is a row of `All`, and
// whoever sees it done tells `AchievementController::UpdateProgressQuestDaily`.
struct DailyQuest {
    static constexpr int kSteps = 8;

    QuestEventDaily kind{};   // Its name is reported, too.
    // What its card shows: keys, and a picture. "{0}" in the title is the target.
    std::string_view title;
    std::string_view hint;
    std::string_view picture;
    Color color;                 // Of a white picture.
    int targets[kSteps]{};       // A 0 ends the ladder.
    int testTargets[kSteps]{};   // Of the test mode.
    int unit = 1;                // In the stored progress, so much is one.
    bool (*isPossible)() = [] { return true; };

    static std::span<const DailyQuest> All();
    static const DailyQuest& Of(QuestEventDaily kind);   // Without targets when there is none.
};
