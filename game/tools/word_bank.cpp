/*
 * Builds the stock of words that levels draw from, filed by popularity and length together with
 * their letter counts. Raw lists go through `Add`, which filters them against the blocked and
 * valid words; frozen lists go through `AddFrozen`, which checks just length and letters. Both end
 * in `File`. The text formats are all split by `ForEachPiece`, whose empty pieces the callers have
 * to drop.
 */
#include "game/tools/word_bank.h"

#include <algorithm>

#include "engine/core/letters.h"

namespace {

// Calls `take` with each trimmed piece, also with empty ones.
template <class Take>
void ForEachPiece(std::string_view text, std::string_view separators, Take take) {
    // "a|b|" gives "a", "b" and an empty piece. Without a separator left, `end` is `npos` and
    // `substr` takes the whole rest.
    for (;;) {
        const size_t end = text.find_first_of(separators);
        take(Letters::Trimmed(text.substr(0, end)));
        if (end == std::string_view::npos) return;
        text.remove_prefix(end + 1);
    }
}

std::string WithoutBrackets(std::string_view text) {
    std::string rest;
    while (!text.empty()) {
        const size_t open = text.find('(');
        // Searched from the opening bracket on, so a stray ")" before it doesn't count. "ab(cd)ef"
        // becomes "abef", and a bracket that never closes stays in the text with all that follows.
        const size_t close = text.find(')', open == std::string_view::npos ? 0 : open);
        if (open == std::string_view::npos || close == std::string_view::npos) break;
        rest += text.substr(0, open);
        text.remove_prefix(close + 1);
    }
    return rest += text;
}

}   // namespace

WordBank WordBank::FromTexts(std::string_view popularText, std::string_view notPopularText,
                             std::string_view validText,
                             std::span<const std::string_view> blockedTexts) {
    WordBank bank;
    // Must be complete before the calls of `Add`, which look words up in it.
    for (std::string_view text : blockedTexts)
        bank.blocked_.merge(ParseWords(text));
    const auto valid = ParseWords(validText);
    std::set<std::string> seen;
    // The popular list goes first and shares `seen` with the other, so a word in both is filed as
    // popular.
    bank.Add(popularText, true, seen, valid);
    bank.Add(notPopularText, false, seen, valid);
    return bank;
}

// One unsound list is enough to give no bank at all, rather than one with part of the words.
std::optional<WordBank> WordBank::FromFrozenLists(std::string_view popularText,
                                                  std::string_view notPopularText) {
    WordBank bank;
    if (!bank.AddFrozen(popularText, true) || !bank.AddFrozen(notPopularText, false)) {
        return std::nullopt;
    }
    return bank;
}

std::set<std::string> WordBank::ParseWords(std::string_view text) {
    std::set<std::string> words;
    ForEachPiece(text, "\n", [&](std::string_view line) {
        if (line.starts_with('#')) return;
        ForEachPiece(line, "|", [&](std::string_view word) {
            if (!word.empty()) words.insert(Letters::Lower(word));
        });
    });
    return words;
}

std::string WordBank::NegativeWordsToLines(std::string_view text) {
    constexpr int kShortestWord = 3;
    std::string lines;
    ForEachPiece(text, "\n", [&](std::string_view line) {
        const bool isItem = line.starts_with("- ");
        if (line.empty() || line.starts_with('=') || line.starts_with('#') ||
            line.starts_with("--")) {
            return;
        }
        // Keeps what stands between "- " and the colon: "- foo/bar: note" leaves "foo/bar".
        // Without a colon the count is `npos` - 2, still more than any line has, so the rest of
        // the line is kept.
        if (isItem) line = line.substr(2, line.find(':') - 2);
        ForEachPiece(line, isItem ? "/" : ",", [&](std::string_view piece) {
            const std::string word = Letters::Lower(Letters::Trimmed(WithoutBrackets(piece)));
            // Phrases drop out here too, since a space is not one of the letters.
            if (Letters::Length(word) < kShortestWord || !IsLowerLetters(word)) return;
            lines += word;
            lines += '\n';
        });
    });
    return lines;
}

const std::vector<WordBank::Entry>& WordBank::GetWords(bool popular, int length) const {
    // Static, because the method returns a reference that must outlive the call.
    static const std::vector<Entry> kNone;
    return length < MinLength || length > MaxLength ? kNone : words_[popular][length];
}

std::vector<std::string> WordBank::AllWordsSorted(bool popular) const {
    std::vector<std::string> all;
    for (const auto& words : words_[popular]) {
        for (const Entry& entry : words)
            all.push_back(entry.text);
    }
    // The words were gathered length by length. Sorting goes by bytes, so ä, ö and ü come after z.
    std::ranges::sort(all);
    return all;
}

bool WordBank::IsLowerLetters(std::string_view text) {
    while (!text.empty()) {
        // Taken before `Next` shortens `text`. The index alone isn't enough, as "A" and "a" share
        // 0; comparing with the small letter rejects the capital.
        const std::string_view letter = Letters::First(text);
        const int index = LetterIndex(Letters::Next(text));
        if (index < 0 || letter != LowerLetter(index)) return false;
    }
    return true;
}

void WordBank::Add(std::string_view text, bool popular, std::set<std::string>& seen,
                   const std::set<std::string>& valid) {
    ForEachPiece(text, "|\n", [&](std::string_view piece) {
        std::string word = Letters::Lower(piece);
        const int length = Letters::Length(word);
        // `seen.insert` stands last because it changes the set: only a word that passes the other
        // tests is recorded.
        if (length < MinLength || length > MaxLength || blocked_.contains(word) ||
            !valid.contains(word) || !IsLowerLetters(word) || !seen.insert(word).second) {
            return;
        }
        File(std::move(word), length, popular);
    });
}

bool WordBank::AddFrozen(std::string_view text, bool popular) {
    bool isSound = true;
    ForEachPiece(text, "|", [&](std::string_view word) {
        const int length = Letters::Length(word);
        // Pieces of a wrong length, empty ones among them, are skipped without making the list
        // unsound. A letter outside the list does, and from then on nothing more is filed.
        if (length < MinLength || length > MaxLength) return;
        isSound = isSound && IsLowerLetters(word);
        if (isSound) File(std::string(word), length, popular);
    });
    return isSound;
}

// `length` is used as an index unchecked, so callers test its range first. The set's copy and the
// counts are taken before `word` is moved away.
void WordBank::File(std::string word, int length, bool popular) {
    if (popular) popularWords_.insert(word);
    const LetterCounts counts = CountLetters(word);
    words_[popular][length].push_back({std::move(word), counts});
}
