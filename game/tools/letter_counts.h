#pragma once

#include <array>
#include <cstdint>
#include <string_view>

// The letters of all boards: a to z, then ä, ö and ü. French boards have no accents, and ß is SS.
inline constexpr int kLetterKinds = 29;

// How often each letter occurs in a word.
struct LetterCounts {
    // More than needed, so that a comparison is two vector instructions.
    std::array<uint8_t, 32> of{};

    bool IsBuildableFrom(const LetterCounts& available) const {
        bool fits = true;
        for (size_t i = 0; i < of.size(); ++i)
            fits &= of[i] <= available.of[i];
        return fits;
    }
    bool operator==(const LetterCounts&) const = default;
};

// The letter's place in the list above in either case, or -1.
int LetterIndex(char32_t letter);
std::string_view UpperLetter(int index);
std::string_view LowerLetter(int index);
// Letters outside the list are not counted.
LetterCounts CountLetters(std::string_view text);
