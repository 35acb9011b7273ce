#include "tools/levelgen/lexicon.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "engine/core/letters.h"
#include "tools/levelgen/files.h"

namespace {

struct LanguageEndings {
    std::string_view language;
    std::vector<std::string_view> endings;   // The empty one stands for the bare word.
};

const LanguageEndings kEndings[] = {
    {"en", {"", "s", "es", "d", "ed", "r", "er", "ers", "ing", "ly", "y", "n", "en", "ies", "ied"}},
    {"fr", {"",   "s",   "x",   "e",   "es",  "ee", "ees", "er",  "ez",  "ent",  "nt",  "a",
            "ai", "as",  "ais", "ait", "ant", "ra", "rai", "ras", "rez", "ront", "i",   "ie",
            "is", "ies", "it",  "ir",  "u",   "ue", "us",  "ues", "t",   "eur",  "ons", "ions"}},
    {"de",
     {"", "e", "en", "er", "es", "em", "n", "s", "st", "t", "te", "ten", "tet", "test", "et", "est",
      "end", "r"}},
};

}   // namespace

Lexicon::Lexicon(const std::filesystem::path& folder, std::string_view language) {
    const auto List = [&](std::string_view ending) {
        return ReadWordList(folder / (std::string(language) + std::string(ending) + ".txt"));
    };
    validWords_ = List("_valid");
    for (const auto& word : validWords_)
        valid_.insert(ToLetters(word));
    for (const auto& word : List("_blocked"))
        blocked_.insert(ToLetters(word));
    for (const auto& line : List("")) {
        const std::string word = line.substr(0, line.find('\t'));
        answers_.push_back({.letters = ToLetters(word), .rank = static_cast<int>(answers_.size())});
    }
    FindKin(language);
}

void Lexicon::FindKin(std::string_view language) {
    constexpr size_t kShortestStem = 3;
    std::unordered_set<std::string> endings;
    for (const auto& row : kEndings) {
        if (row.language != language) continue;
        for (auto ending : row.endings)
            endings.insert(ToLetters(ending));
    }
    // Words that become the same stem once an ending is taken off.
    std::unordered_map<std::string, std::vector<int>> byStem;
    for (const auto& word : answers_) {
        for (size_t stem = kShortestStem; stem <= word.letters.size(); ++stem) {
            if (endings.contains(word.letters.substr(stem))) {
                byStem[word.letters.substr(0, stem)].push_back(word.rank);
            }
        }
    }
    for (const auto& [stem, words] : byStem) {
        for (int word : words) {
            auto& kin = answers_[word].kin;
            std::ranges::copy_if(words, std::back_inserter(kin),
                                 [&](int other) { return other != word; });
        }
    }
}

bool Lexicon::HasKin(const std::vector<std::string>& words) const {
    return std::ranges::any_of(answers_, [&](const AnswerWord& word) {
        return std::ranges::count(words, word.letters) &&
               std::ranges::any_of(word.kin, [&](int other) {
                   return std::ranges::count(words, answers_[other].letters) > 0;
               });
    });
}

std::string Lexicon::DictionaryText(int maxLetters) const {
    std::string text;
    for (const auto& word : validWords_) {
        if (Letters::Length(word) > maxLetters) continue;
        if (!text.empty()) text += '|';
        text += word;
    }
    return text;
}

std::string ToLetters(std::string_view text) {
    std::string letters;
    for (std::string_view rest = text; !rest.empty();) {
        const int index = LetterIndex(Letters::Next(rest));
        if (index < 0) throw std::runtime_error("foreign letter in '" + std::string(text) + "'");
        letters += static_cast<char>(index);
    }
    return letters;
}

std::string ToUpperText(std::string_view letters) {
    std::string text;
    for (char letter : letters)
        text += UpperLetter(letter);
    return text;
}
