#pragma once

// What a fresh level shall be like. Without a number of answers: like the one whose place it takes.
struct LevelWish {
    int answers = 0;
    int shortest = 3;
    int longest = 6;                      // Of an answer that takes all letters.
    double average[2] = {4, 4};           // Letters, at the first and at the last level.
    double commonShare[2] = {100, 100};   // Per cent of common words, likewise.
};
