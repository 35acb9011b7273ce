#pragma once

enum class Course { Main, Daily, Pack };

// How hard a level shall be.
struct LevelGoal {
    int wheel;          // Letters, or pieces, on the wheel.
    int longestWheel;   // Where there are too few of these.
    int answers;
    int shortAnswers;   // Most answers of three letters.
    int rank;           // Only words more common than this.
};

// `index` counts from 0.
LevelGoal GoalOf(Course course, int index);
