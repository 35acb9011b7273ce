/*
 * Reduces letters to plain small ones through a table from accented letters to their replacement;
 * `PlainText` does this letter by letter, unless the text is plain already.
 */
#include "game/tools/plain_letters.h"

#include <algorithm>

#include "engine/core/letters.h"

std::string PlainLetter(std::string_view letter) {
    struct Kind {
        std::string_view letters;
        std::string_view plain;
    };
    constexpr Kind kKinds[] = {{"àáâäã", "a"}, {"ç", "c"},     {"èéêë", "e"}, {"ìíîï", "i"},
                               {"ñ", "n"},     {"òóôöõ", "o"}, {"ùúûü", "u"}, {"ÿ", "y"},
                               {"ß", "ss"},    {"œ", "oe"},    {"æ", "ae"}};
    std::string low = Letters::Lower(letter);
    // A single byte in UTF-8 is ASCII, which the table doesn't hold.
    if (low.size() == 1) return low;
    for (const Kind& kind : kKinds)
        if (kind.letters.find(low) != std::string_view::npos) return std::string(kind.plain);
    // Letters without an entry stay as they are, only made small.
    return low;
}

std::string PlainText(std::string_view text) {
    // As most words of the lists are.
    if (std::ranges::all_of(text, [](char letter) { return letter >= 'a' && letter <= 'z'; }))
        return std::string(text);
    std::string plain;
    // The result can be longer in letters than the text: "ß" adds two.
    for (const std::string& letter : Letters::Split(text))
        plain += PlainLetter(letter);
    return plain;
}
