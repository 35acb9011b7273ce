#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "game/play/wheel/ring_words.h"
#include "game/tools/letter_counts.h"

// A word that may stand on a board.
struct AnswerWord {
    std::string letters;   // One byte a letter: its `LetterIndex`.
    int rank;              // 0 for the most common word; its place in `Answers`.
    // CAT and CATS, LOVED and LOVES: a player would feel cheated by both on one board.
    std::vector<int> kin;
};

// The words of one language.
class Lexicon {
public:
    // Reads `en.txt` and its companions; throws std::runtime_error for a missing or empty list.
    Lexicon(const std::filesystem::path& folder, std::string_view language);

    const std::string& Language() const { return language_; }             // "en"
    const std::vector<AnswerWord>& Answers() const { return answers_; }   // By rank.
    bool HasKin(const std::vector<std::string>& words) const;             // Among each other.
    // The answers of the first main levels, chosen by hand: every player meets them.
    const std::vector<std::vector<int>>& FirstLevels() const { return firstLevels_; }
    bool IsAnswer(const std::string& letters) const { return ranks_.contains(letters); }
    bool IsValid(const std::string& letters) const { return valid_.contains(letters); }
    bool IsBlocked(const std::string& letters) const { return blocked_.contains(letters); }
    const RingWords& Crude() const { return crude_; }

    // The accepted words of at most that many letters, joined with "|", for the dictionary.
    std::string DictionaryText(int maxLetters) const;

private:
    void FindKin();
    void ReadFirstLevels(const std::filesystem::path& file);

    const std::string language_;
    const RingWords crude_;
    std::vector<AnswerWord> answers_;
    std::unordered_map<std::string, int> ranks_;
    std::vector<std::vector<int>> firstLevels_;
    std::vector<std::string> validWords_;   // As in the list.
    std::unordered_set<std::string> valid_;
    std::unordered_set<std::string> blocked_;
};

std::string ToLetters(std::string_view text);   // Throws std::runtime_error for a foreign letter.
std::string ToUpperText(std::string_view letters);
