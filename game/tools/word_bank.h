#pragma once

#include <array>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/tools/letter_counts.h"

// The words that new levels are made of: popular and other ones, by length. Letters are code
// points.
class WordBank {
public:
    static constexpr int MinLength = 2;
    static constexpr int MaxLength = 10;
    static constexpr std::string_view BuiltInBlocked[] = {"nigra", "porno"};

    struct Entry {
        std::string text;
        LetterCounts counts;
    };

    // Takes lists separated by "|" or line ends. A word must be in the valid list, and in no
    // blocked one; a word of both lists is popular.
    static WordBank FromTexts(std::string_view popularText, std::string_view notPopularText,
                              std::string_view validText,
                              std::span<const std::string_view> blockedTexts);
    // Takes what `AllWordsSorted` gave, joined with "|", as it is. None when a word holds anything
    // but lower-case letters.
    static std::optional<WordBank> FromFrozenLists(std::string_view popularText,
                                                   std::string_view notPopularText);

    // The words of a list, in lower case. Lines that begin with "#" are comments.
    static std::set<std::string> ParseWords(std::string_view text);
    // Turns a document of unwanted words (list items, notes, headings) into one word a line.
    static std::string NegativeWordsToLines(std::string_view text);

    bool IsPopular(const std::string& word) const { return popularWords_.contains(word); }
    const std::vector<Entry>& GetWords(bool popular, int length) const;
    std::vector<std::string> AllWordsSorted(bool popular) const;

    bool IsBlocked(const std::string& word) const { return blocked_.contains(word); }
    int BlockedCount() const { return static_cast<int>(blocked_.size()); }

    static bool IsLowerLetters(std::string_view text);

private:
    using ByLength = std::array<std::vector<Entry>, MaxLength + 1>;

    void Add(std::string_view text, bool popular, std::set<std::string>& seen,
             const std::set<std::string>& valid);
    bool AddFrozen(std::string_view text, bool popular);
    void File(std::string word, int length, bool popular);

    std::set<std::string> blocked_{std::begin(BuiltInBlocked), std::end(BuiltInBlocked)};
    std::array<ByLength, 2> words_;   // Other words, popular words.
    std::set<std::string> popularWords_;
};
