/*
 * Loads the word lists of one language and answers questions about them. Words are turned by
 * ToLetters into strings with one byte a letter, and ranks, kinship and lookups all work on that
 * form; the dictionary text alone uses the words as they were listed. The constructor numbers the
 * answers by their place in the list, then links those that share a stem, and last translates the
 * hand-made first levels into ranks. After that nothing changes.
 */
#include "tools/levelgen/lexicon.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/letters.h"
#include "tools/levelgen/files.h"

namespace {

// How words of one language change at their end.
struct Grammar {
    std::string_view language;
    std::string_view endings;              // Behind a stem of three letters or more.
    std::string_view shortEndings;         // Behind one of two.
    bool doublesLetters;                   // PLAN, PLANNED.
    std::vector<std::string_view> forms;   // Of one word, where the endings don't tell.
};

const Grammar kGrammars[] = {
    {"en",
     "s es d ed r er ers rs ing ings ly y n en st est th or ors ies ied ful less ness ty ry "
     "ish ion",
     "y ies ied",
     true,
     {"mean meant", "deal dealt", "eight eighth", "born borne", "her hers", "the them they"}},
    {"fr",
     "s x e es ee ees r er ez ent nt a ai as ais ait ant ra rai ras rez ront i ie is ies it ir "
     "u ue us ues t re eur ons ions al aux te ete ment",
     "",
     false,
     {"beau eau eaux beaux", "net nette", "bas basse", "gros grosse", "bon bonne"}},
    {"de",
     "e en er es em n s st t te ten tet test et est end r in ig ung lich los bar isch heit",
     "",
     false,
     {"der den dem des", "wer wen wem", "mir mich", "dir dich"}},
};

// Cuts at single spaces and turns each part into letter indexes, so that an ending can be compared
// with the tail of a word. An empty text gives an empty list.
std::vector<std::string> SplitList(std::string_view text) {
    std::vector<std::string> words;
    while (!text.empty()) {
        const std::string_view word = text.substr(0, text.find(' '));
        words.push_back(ToLetters(word));
        text.remove_prefix(std::min(word.size() + 1, text.size()));
    }
    return words;
}

}   // namespace

// The name of the crude list is built from language_, which works because the class declares
// language_ before crude_.
Lexicon::Lexicon(const std::filesystem::path& folder, std::string_view language)
    : language_(language), crude_(ReadText(folder / (language_ + "_crude.txt"))) {
    const auto List = [&](std::string_view ending) {
        return ReadWordList(folder / (language_ + std::string(ending) + ".txt"));
    };
    validWords_ = List("_valid");
    for (const auto& word : validWords_)
        valid_.insert(ToLetters(word));
    for (const auto& word : List("_blocked"))
        blocked_.insert(ToLetters(word));
    for (const auto& line : List("")) {
        // Whatever follows a tab is ignored. The place in the list gives the rank, and emplace
        // keeps the first, more common rank of a word that is listed twice.
        const std::string word = line.substr(0, line.find('\t'));
        const int rank = static_cast<int>(answers_.size());
        answers_.push_back({.letters = ToLetters(word), .rank = rank});
        ranks_.emplace(answers_.back().letters, rank);
    }
    FindKin();
    ReadFirstLevels(folder / (language_ + "_first.txt"));
}

void Lexicon::ReadFirstLevels(const std::filesystem::path& file) {
    for (const auto& line : ReadWordList(file)) {
        auto& level = firstLevels_.emplace_back();
        for (const auto& word : SplitList(line)) {
            // Needs ranks_ to be complete, so the answers have to be read before this is called.
            const auto found = ranks_.find(word);
            if (found == ranks_.end()) {
                throw std::runtime_error(ToUpperText(word) + " in " + file.string() +
                                         " is no answer");
            }
            level.push_back(found->second);
        }
    }
}

void Lexicon::FindKin() {
    // The result is used without a test, so each language that is loaded needs an entry in
    // kGrammars under its code.
    const Grammar& grammar = *std::ranges::find(kGrammars, language_, &Grammar::language);
    const auto endings = SplitList(grammar.endings);
    const auto shortEndings = SplitList(grammar.shortEndings);
    // Words that become the same stem once an ending is taken off.
    std::unordered_map<std::string, std::vector<int>> byStem;
    for (const auto& word : answers_) {
        const std::string& letters = word.letters;
        // A word is also its own stem. That is how CAT meets CATS, which gets here as CAT and S.
        byStem[letters].push_back(word.rank);
        // Tries each split that leaves a stem of at least two letters. TRY and TRIED meet at TR
        // through the short endings; LOVED and LOVES meet at LOV and again at LOVE.
        for (size_t length = 2; length < letters.size(); ++length) {
            const std::string stem = letters.substr(0, length);
            const std::string ending = letters.substr(length);
            if (!std::ranges::count(length == 2 ? shortEndings : endings, ending)) continue;
            byStem[stem].push_back(word.rank);
            // PLANNED splits into PLANN and ED and is filed under PLAN as well. The limit leaves
            // three letters or more in the shortened stem, so ADD isn't cut to AD.
            if (grammar.doublesLetters && length > 3 && stem[length - 1] == stem[length - 2]) {
                byStem[stem.substr(0, length - 1)].push_back(word.rank);
            }
        }
        for (std::string_view form : grammar.forms) {
            if (std::ranges::count(SplitList(form), letters)) {
                // The text of the whole group serves as the key, so its words meet there without a
                // common stem.
                byStem[std::string(form)].push_back(word.rank);
            }
        }
    }
    for (const auto& [stem, words] : byStem) {
        for (int word : words) {
            // Each word gets the others of its group, so kinship is entered on both sides. A pair
            // that meets at two stems is entered twice, which makes no difference to HasKin.
            auto& kin = answers_[word].kin;
            std::ranges::copy_if(words, std::back_inserter(kin),
                                 [&](int other) { return other != word; });
        }
    }
}

// Takes words as letter indexes. One that is not among the answers has no kin here and is passed
// over.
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
        // Counts letters and not bytes, as these words are kept in their listed form.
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
        // One byte for each letter is what lets FindKin cut words by position.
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
