/*
 * Masks unwanted words in a chat message with one star for each letter. Word lists are read for
 * every language and cached until the game's language changes. A message is split into letters
 * with a plain copy alongside; words are looked up in the plain copy, and stars go into the
 * original. Words blocked in the game's own language are then masked inside longer words too.
 */
#include "game/teams/chat_filter.h"

#include <algorithm>
#include <set>
#include <unordered_set>
#include <vector>

#include "engine/core/letters.h"
#include "engine/core/resources.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/language_control.h"
#include "game/tools/plain_letters.h"

namespace {

using Words = std::unordered_set<std::string>;

constexpr size_t kShortest = 3;   // What is shorter means many things: "Ho ho ho!"

// Passes on each non-empty line, trimmed and in plain form; a list that can't be loaded counts as
// empty.
template <class OnWord>
void ReadList(int language, std::string_view ending, OnWord onWord) {
    const std::string path = Join("words/", LanguageControl::GetCode(language), ending);
    const std::string list = Resources::Text(path).value_or("");
    for (std::string_view left = list; !left.empty();) {
        const std::string_view line = left.substr(0, left.find('\n'));
        // The last line may lack a newline, so the step past it is capped at what is left.
        left.remove_prefix(std::min(left.size(), line.size() + 1));
        const std::string word = PlainText(Letters::Trimmed(line));
        if (!word.empty()) onWord(word);
    }
}

// What no word may be, and what no wheel may show: unlike around a ring, some of that is harmless
// in a sentence.
Words ReadBlocked(int language) {
    // Order matters: harmless words are taken out of the crude ones only, so a word that is also
    // in the blocked list stays.
    Words words;
    const auto add = [&](const std::string& word) {
        if (word.size() >= kShortest) words.insert(word);
    };
    ReadList(language, "_crude", add);
    ReadList(language, "_harmless", [&](const std::string& word) { words.erase(word); });
    ReadList(language, "_blocked", add);
    return words;
}

struct Blocked {
    Words own;      // In the game's language.
    Words others;   // In another one. "Dick" is German for thick, and "con" is English.
};

Blocked ReadAll(int language) {
    Blocked blocked{.own = ReadBlocked(language)};
    std::vector<Words> byLanguage;
    for (int each = 0; each < DataMultiLanguage::kLanguages; ++each) {
        byLanguage.push_back(ReadBlocked(each));
        blocked.others.insert(byLanguage.back().begin(), byLanguage.back().end());
    }
    // Runs after the union is complete, or a later language could put a word back. An ordinary
    // word is dropped unless its own language blocks it.
    for (int each = 0; each < DataMultiLanguage::kLanguages; ++each) {
        for (std::string_view ordinary : {"_valid", "_harmless"}) {
            ReadList(each, ordinary, [&](const std::string& word) {
                if (!byLanguage[each].contains(word)) blocked.others.erase(word);
            });
        }
    }
    return blocked;
}

const Blocked& Lists() {
    static int loaded = -1;
    static Blocked blocked;
    const int language = LanguageControl::instance.idLanguage;
    // Stores the new language while comparing it with the old, so the lists are read once per
    // change.
    if (std::exchange(loaded, language) != language) blocked = ReadAll(language);
    return blocked;
}

}   // namespace

std::string ChatFilter::FilterBlackList(const std::string& message) {
    std::vector<std::string> letters = Letters::Split(message), plain;
    for (const std::string& letter : letters)
        plain.push_back(PlainLetter(letter));
    // A letter is what upper-casing changes, so digits, spaces and punctuation end a word.
    const auto isLetter = [&](size_t at) {
        return at < plain.size() && Letters::Upper(plain[at]) != plain[at];
    };
    // "Cul-de-sac" is one word.
    const auto isInWord = [&](size_t at) {
        return isLetter(at) || (at > 0 && at < plain.size() && plain[at] == "-" &&
                                isLetter(at - 1) && isLetter(at + 1));
    };

    std::set<std::string> found;
    for (size_t from = 0, to = 0; from < letters.size(); from = ++to) {
        std::string word;
        for (to = from; isInWord(to); ++to)
            word += plain[to];
        // The game's own language comes first, since the other set holds its words too.
        if (Lists().own.contains(word))
            found.insert(word);
        else if (Lists().others.contains(word))
            std::fill(&letters[from], &letters[from] + (to - from), "*");
    }

    // Also where it stands within a longer word.
    for (const std::string& blocked : found)
        for (size_t from = 0; from < letters.size(); ++from) {
            std::string read;
            size_t to = from;
            while (to < letters.size() && read.size() < blocked.size())
                read += plain[to++];
            if (read == blocked) std::fill(&letters[from], &letters[from] + (to - from), "*");
        }
    std::string masked;
    for (const std::string& letter : letters)
        masked += letter;
    return masked;
}
