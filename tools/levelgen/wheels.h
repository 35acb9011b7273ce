#pragma once

#include <string>
#include <vector>

#include "tools/levelgen/lexicon.h"

// A set of letters and all that can be spelled with it.
struct Wheel {
    std::vector<std::string> pieces;   // Single letters; in packs one of them has two or more.
    std::vector<int> whole;            // Answers that take all pieces, by rank.
    std::vector<int> answers;          // All answers, by rank.
};

// The letter sets of all words of that many letters.
std::vector<Wheel> FindWheels(const Lexicon& lexicon, int letters);

// Wheels with one piece of two or three letters that all their answers hold.
std::vector<Wheel> FindPackWheels(const Lexicon& lexicon, int pieces);
