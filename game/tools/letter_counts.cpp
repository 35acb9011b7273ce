/*
 * Gives each letter of the boards a fixed index, the same in both tables and in
 * `LetterCounts::of`, so that words can be compared by counts instead of by text.
 */
#include "game/tools/letter_counts.h"

#include "engine/core/letters.h"

namespace {

constexpr std::string_view kUpper[kLetterKinds] = {"A", "B", "C", "D", "E", "F", "G", "H", "I", "J",
                                                   "K", "L", "M", "N", "O", "P", "Q", "R", "S", "T",
                                                   "U", "V", "W", "X", "Y", "Z", "Ä", "Ö", "Ü"};
constexpr std::string_view kLower[kLetterKinds] = {"a", "b", "c", "d", "e", "f", "g", "h", "i", "j",
                                                   "k", "l", "m", "n", "o", "p", "q", "r", "s", "t",
                                                   "u", "v", "w", "x", "y", "z", "ä", "ö", "ü"};

}   // namespace

// Other accented letters, and ß, give -1.
int LetterIndex(char32_t letter) {
    if (letter >= U'a' && letter <= U'z') return static_cast<int>(letter - U'a');
    if (letter >= U'A' && letter <= U'Z') return static_cast<int>(letter - U'A');
    switch (letter) {
        case U'ä':
        case U'Ä':
            return 26;
        case U'ö':
        case U'Ö':
            return 27;
        case U'ü':
        case U'Ü':
            return 28;
        default:
            return -1;
    }
}

// The index isn't checked and must be 0 to 28, so callers have to rule out the -1 of `LetterIndex`
// first.
std::string_view UpperLetter(int index) {
    return kUpper[index];
}

std::string_view LowerLetter(int index) {
    return kLower[index];
}

LetterCounts CountLetters(std::string_view text) {
    LetterCounts counts;
    while (!text.empty()) {
        // `Letters::Next` takes the letter off `text`, which ends the loop. Unknown letters are
        // skipped, since -1 is no index.
        if (const int index = LetterIndex(Letters::Next(text)); index >= 0) ++counts.of[index];
    }
    return counts;
}
