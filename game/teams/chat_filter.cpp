#include "game/teams/chat_filter.h"

#include <algorithm>
#include <set>
#include <vector>

#include "engine/core/letters.h"
#include "engine/core/resources.h"
#include "game/locale/language_control.h"

namespace {

// Without capitals and accents: "Grüße" is "grusse".
std::string Plain(std::string_view letter) {
    struct Kind {
        std::string_view letters;
        std::string_view plain;
    };
    constexpr Kind kKinds[] = {{"àáâäã", "a"}, {"ç", "c"},     {"èéêë", "e"}, {"ìíîï", "i"},
                               {"ñ", "n"},     {"òóôöõ", "o"}, {"ùúûü", "u"}, {"ÿ", "y"},
                               {"ß", "ss"},    {"œ", "oe"},    {"æ", "ae"}};
    std::string low = Letters::Lower(letter);
    if (low.size() == 1) return low;
    for (const Kind& kind : kKinds)
        if (kind.letters.find(low) != std::string_view::npos) return std::string(kind.plain);
    return low;
}

std::string PlainText(std::string_view text) {
    std::string plain;
    for (const std::string& letter : Letters::Split(text))
        plain += Plain(letter);
    return plain;
}

using Words = std::set<std::string>;

Words ReadList(std::string_view language, std::string_view ending) {
    Words words;
    const std::string list = Resources::Text(Join("words/", language, ending)).value_or("");
    for (std::string_view left = list; !left.empty();) {
        const std::string_view line = left.substr(0, left.find('\n'));
        left.remove_prefix(std::min(left.size(), line.size() + 1));
        const std::string word = PlainText(Letters::Trimmed(line));
        if (!word.empty()) words.insert(word);
    }
    return words;
}

// What no word may be, and what no wheel may show: unlike around a ring, some of that is harmless
// in a sentence.
const Words& Blocked() {
    static std::string_view loaded;
    static Words words;
    const std::string_view language =
        LanguageControl::GetCode(LanguageControl::instance.idLanguage);
    if (std::exchange(loaded, language) == language) return words;
    words = ReadList(language, "_crude");
    for (const std::string& harmless : ReadList(language, "_harmless"))
        words.erase(harmless);
    words.merge(ReadList(language, "_blocked"));
    return words;
}

}   // namespace

std::string ChatFilter::FilterBlackList(const std::string& message) {
    std::vector<std::string> letters = Letters::Split(message), plain;
    std::set<std::string> found;
    std::string word;
    for (const std::string& letter : letters) {
        plain.push_back(Plain(letter));
        if (letter != " ") {
            word += plain.back();
            continue;
        }
        if (Blocked().contains(word)) found.insert(word);
        word.clear();
    }
    if (Blocked().contains(word)) found.insert(word);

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
