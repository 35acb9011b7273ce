/*
 * Loads WordNet's four parts of speech into memory and tells what a word means, by itself or
 * through the word it comes from. The constructor fills the parts, and ReadUses then adds counts
 * to the words it finds there. Find asks each part for the word and for its base forms, and turns
 * to derived words when that gives nothing. All these ways end in Add, which follows stored byte
 * places into the data, lets MeaningOf make the text fit to show and drops entries left without a
 * meaning. Find ranks the rest by use.
 */
#include "tools/meanings/word_net.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace {

// Indexes kParts and parts_, and ReadUses maps WordNet's digits 1 to 4 onto it, so the order is
// fixed.
enum PartIndex : size_t { kNoun, kVerb, kAdjective, kAdverb };

// Ending of the files, and name.
constexpr std::string_view kParts[][2] = {
    {"noun", "noun"}, {"verb", "verb"}, {"adj", "adjective"}, {"adv", "adverb"}};

// How a form ends, and its word.
struct Ending {
    PartIndex part;
    // Cut off the form; the next field is put in its place.
    std::string_view ending;
    std::string_view wordEnding;
};
// All rows that fit are tried, and bases that WordNet doesn't know fall out in Add: "boxes" gives
// "boxe" and "box", and "box" is found.
constexpr Ending kEndings[] = {
    {kNoun, "s", ""},        {kNoun, "ses", "s"},      {kNoun, "xes", "x"},
    {kNoun, "zes", "z"},     {kNoun, "ches", "ch"},    {kNoun, "shes", "sh"},
    {kNoun, "men", "man"},   {kNoun, "ies", "y"},      {kVerb, "s", ""},
    {kVerb, "ies", "y"},     {kVerb, "es", "e"},       {kVerb, "es", ""},
    {kVerb, "ed", "e"},      {kVerb, "ed", ""},        {kVerb, "ing", "e"},
    {kVerb, "ing", ""},      {kAdjective, "er", ""},   {kAdjective, "est", ""},
    {kAdjective, "er", "e"}, {kAdjective, "est", "e"},
};

// Words that are made of others, where the dictionary doesn't have them. % is the other one.
struct Derived {
    std::string_view beginning;
    std::string_view ending;
    std::string_view wordEnding;
    // The part that the base must have. The next field is the part that the derived word gets.
    PartIndex word;
    PartIndex part;
    std::string_view text;
};
// The first row that leads to a known word wins, so the order counts. "Gently" finds no adjective
// "gent" and goes on to "gentle".
constexpr Derived kDerived[] = {
    {"", "ily", "y", kAdjective, kAdverb, "In a way that is “%”"},
    {"", "ly", "", kAdjective, kAdverb, "In a way that is “%”"},
    {"", "ly", "le", kAdjective, kAdverb, "In a way that is “%”"},
    {"", "iness", "y", kAdjective, kNoun, "Being “%”"},
    {"", "ness", "", kAdjective, kNoun, "Being “%”"},
    {"un", "", "", kAdjective, kAdjective, "Not “%”"},
    {"re", "", "", kVerb, kVerb, "To “%” again"},
    {"", "er", "", kVerb, kNoun, "Someone or something that can “%”"},
    {"", "er", "e", kVerb, kNoun, "Someone or something that can “%”"},
    {"", "able", "", kVerb, kAdjective, "That one can “%”"},
    {"", "able", "e", kVerb, kAdjective, "That one can “%”"},
    {"", "ed", "e", kNoun, kAdjective, "Having a “%”"},
};
// Keeps "rely" from being read as "re" with "ly": it has 4 letters, and 2 + 3 are needed.
constexpr size_t kShortestWord = 3;   // That others are made of.

constexpr size_t kMostMeanings = 3;
// Once the best entry has so many uses, Find drops those that have none.
constexpr int kOftenUsed = 100;

// A game for everybody shows no meanings that speak of these. Each begins a word.
constexpr std::string_view kKeptOff[] = {
    "sexual",
    "kill intentionally",
    "intercourse",
    "genital",
    "penis",
    "vagina",
    "masturbat",
    "orgasm",
    "erotic",
    "whore",
    "prostitut",
    "slut",
    "fuck",
    "vulgar",
    "obscen",
    "offensive term",
    "offensive name",
    "offensive and",
    "offensive by",
    "considered offensive",
    "sometimes offensive",
    "disparaging) term",
    "psychosexual",
    "ethnic slur",
    "disparaging term",
    "derogat",
    "Negro",
    "semen",
    "ejaculat",
    "spermato",
    "anus",
    "testicle",
};

// Binary, because the index gives byte offsets into the data, and translated line ends would shift
// them.
std::ifstream Open(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error("can't read " + file.string());
    return stream;
}

// The words of a line that may begin with the licence's two blanks.
std::vector<std::string> SplitLine(const std::string& line) {
    std::vector<std::string> words;
    if (line.starts_with(' ')) return words;
    std::istringstream stream(line);
    for (std::string word; stream >> word;)
        words.push_back(std::move(word));
    return words;
}

// A match counts where no letter stands before it. So "sexual" doesn't match inside
// "psychosexual", which therefore has a row of its own. Case matters.
bool IsKeptOff(std::string_view text) {
    return std::ranges::any_of(kKeptOff, [text](std::string_view beginning) {
        size_t at = text.find(beginning);
        while (at != text.npos && at > 0 && std::isalpha(text[at - 1]))   // "Amusement".
            at = text.find(beginning, at + 1);
        return at != text.npos;
    });
}

// `Quoted' as “quoted”.
std::string WithQuotes(std::string_view text) {
    std::string quoted;
    bool isOpen = false;
    for (size_t i = 0; i < text.size(); ++i) {
        // Tells a closing quote from an apostrophe: the one in "don't" has a letter after it and
        // stays. Digits are no letters, so "1,000" gets no blank.
        const bool endsWord = i + 1 == text.size() || !std::isalpha(text[i + 1]);
        if (text[i] == '`') {
            isOpen = true;
            quoted += "“";
        } else if (text[i] == '\'' && isOpen && endsWord) {
            isOpen = false;
            quoted += "”";
        } else {
            quoted += text[i];
            const bool isSign = text[i] == ',' || text[i] == ';';
            if (isSign && !endsWord) quoted += ' ';   // "Spin,wind" has lost one.
        }
    }
    return quoted;
}

// What is left of a text whose example has been cut off: "(usually expressed as" and "; e.g.," go.
std::string_view WithoutLooseEnd(std::string_view text) {
    constexpr std::string_view kForExample = "e.g.";
    // A bracket that is closed stays. "Move; e.g., " is trimmed to "Move; e.g.", loses "e.g." and
    // is trimmed again to "Move". Of nothing but blanks and signs, nothing is left, as npos + 1 is
    // 0.
    const size_t bracket = text.rfind('(');
    if (bracket != text.npos && text.find(')', bracket) == text.npos)
        text = text.substr(0, bracket);
    text = text.substr(0, text.find_last_not_of(" ;:,") + 1);
    if (!text.ends_with(kForExample)) return text;
    text.remove_suffix(kForExample.size());
    return text.substr(0, text.find_last_not_of(" ;:,") + 1);
}

// The files join some words: "by_mouth".
std::string WithBlanks(std::string text) {
    std::ranges::replace(text, '_', ' ');
    return text;
}

// Of a line such as `00002325 29 v 01 respire 1 ... | breathe; "She respires"`. None for a name,
// since the game's words have none, and for what is kept off.
std::string MeaningOf(std::string_view line, const std::string& word) {
    const size_t bar = line.find('|');
    std::istringstream head{std::string(line.substr(0, bar))};
    std::string skipped;
    int words = 0;
    // The fourth field counts the words, in hexadecimal. Each word is followed by a field that
    // isn't needed.
    head >> skipped >> skipped >> skipped >> std::hex >> words;
    // The index has its words in lower case, while the data keeps capitals: "paris" doesn't equal
    // "Paris", so that line is taken for a name.
    bool isName = true;
    for (std::string spelled; words > 0 && head >> spelled >> skipped; --words) {
        // "lost(a)" stands before its noun only.
        if (spelled.substr(0, spelled.find('(')) == word) isName = false;
    }
    std::string_view text = line.substr(line.find_first_not_of(' ', bar + 1));
    text = text.substr(0, text.find('"'));   // Examples follow.
    text = WithoutLooseEnd(text);
    // Has to come before the first letter is raised, because IsKeptOff compares case.
    if (isName || text.empty() || IsKeptOff(text)) return "";
    std::string meaning = WithBlanks(WithQuotes(text));
    meaning[0] = static_cast<char>(std::toupper(meaning[0]));
    return meaning;
}

// Without y, though DoublesItsLastLetter lets it serve as the vowel of "gym".
bool IsVowel(char letter) {
    return std::string_view("aeiou").find(letter) != std::string_view::npos;
}

// "Plan", "sit" and "quit", unlike "rain", "help", "show", "bus" and "visit".
bool DoublesItsLastLetter(std::string_view word) {
    if (word.starts_with("qu")) word.remove_prefix(2);
    // The first vowel must be the last letter but one: "plan" has it at 2 of 4 letters, "rain" at
    // 1. A y in front, as in "yap", is taken for a consonant.
    const size_t vowel = word.find_first_of("aeiouy", word.starts_with('y') ? 1 : 0);
    return vowel + 2 == word.size() && !IsVowel(word.back()) &&
           std::string_view("swxy").find(word.back()) == std::string_view::npos;
}

// Whether the word takes this ending as it stands: PLANES is no form of "plan", nor PLANED.
bool Takes(std::string_view word, std::string_view ending) {
    if (ending == "es") {
        return std::ranges::any_of(std::array{"s", "x", "z", "ch", "sh", "o"},
                                   [word](const char* hiss) { return word.ends_with(hiss); });
    }
    // An ending that begins with a vowel would double the letter, so "plan" takes "s" and not
    // "ed". The ending must not be empty.
    return !IsVowel(ending.front()) || !DoublesItsLastLetter(word);
}

std::string FormText(std::string_view text, std::string_view word) {
    std::string form(text);
    // The text needs its %: without one, find gives npos and replace throws.
    return form.replace(form.find('%'), 1, WithBlanks(std::string(word)));
}

}   // namespace

WordNet::WordNet(const std::filesystem::path& folder) {
    for (size_t i = 0; i < parts_.size(); ++i) {
        Part& part = parts_[i];
        const std::string ending(kParts[i][0]);
        part.name = kParts[i][1];
        std::ostringstream data;
        // Kept whole, since the places in the index are offsets into it.
        data << Open(folder / ("data." + ending)).rdbuf();
        part.data = std::move(data).str();

        std::ifstream index = Open(folder / ("index." + ending));
        for (std::string line; std::getline(index, line);) {
            // Word, part, number of meanings, ..., how many of them were met, their places.
            const auto fields = SplitLine(line);
            if (fields.empty()) continue;
            const size_t meanings = std::stoul(fields[2]);
            Word& word = part.words[fields[0]];
            // The number of fields before these varies, so they are counted from the end. With 18
            // fields and 7 meanings, field 10 is the count and 11 to 17 are the places.
            word.met = std::stoul(fields[fields.size() - meanings - 1]);
            for (size_t field = fields.size() - meanings; field < fields.size(); ++field)
                word.places.push_back(std::stoul(fields[field]));
        }
        std::ifstream irregular = Open(folder / (ending + ".exc"));
        for (std::string line; std::getline(irregular, line);) {
            const auto words = SplitLine(line);
            // A form may have several bases, and all are kept.
            auto& bases = part.irregular[words[0]];
            bases.insert(bases.end(), words.begin() + 1, words.end());
        }
    }
    // Comes last, because it adds to words that the loop has put in.
    ReadUses(folder / "cntlist.rev");
}

void WordNet::ReadUses(const std::filesystem::path& file) {
    std::ifstream lines = Open(file);
    for (std::string line; std::getline(lines, line);) {
        // "go%2:38:00:: 1 190": word, part of speech, number of the meaning, times it was met.
        const size_t percent = line.find('%');
        // "2" gives 1, the verb. "5", WordNet's satellite adjectives, gives 4 and is counted with
        // the adjectives.
        const size_t part = std::string_view("12345").find(line[percent + 1]);
        const auto word = parts_[part == 4 ? kAdjective : part].words.find(line.substr(0, percent));
        if (word == parts_[part == 4 ? kAdjective : part].words.end()) continue;
        // Adds up over the meanings of a word.
        word->second.uses += std::stoi(line.substr(line.rfind(' ')));
    }
}

std::vector<Entry> WordNet::Find(const std::string& word) const {
    std::vector<Entry> found;
    for (size_t part = 0; part < parts_.size(); ++part) {
        Add(part, word, {}, found);
        AddForms(part, word, found);
    }
    if (found.empty()) AddDerived(word, found);
    // Stable, so that with equal uses the parts keep their order and a word stays before its
    // forms.
    std::ranges::stable_sort(found, std::ranges::greater(), &Entry::uses);
    if (!found.empty() && found.front().uses >= kOftenUsed)
        std::erase_if(found, [](const Entry& entry) { return entry.uses == 0; });
    return found;
}

void WordNet::Add(size_t part, const std::string& word, WordForm form,
                  std::vector<Entry>& found) const {
    const auto known = parts_[part].words.find(word);
    if (known == parts_[part].words.end()) return;
    const std::string spelled = WithBlanks(word);
    const bool isThere = std::ranges::any_of(found, [&](const Entry& entry) {
        return entry.word == spelled && entry.partOfSpeech == parts_[part].name;
    });
    // The first way to an entry stays, with its form text, and a later one is dropped.
    if (isThere) return;
    // A form ranks by the uses of its base: "went" counts as much as "go".
    Entry entry{.word = spelled,
                .partOfSpeech = parts_[part].name,
                .uses = known->second.uses,
                .form = std::move(form)};
    for (size_t i = 0; i < known->second.places.size(); ++i) {
        // Those that were never met are for words that have no other.
        if (entry.meanings.size() == kMostMeanings) break;
        // With one meaning met, the loop ends at the second place if the first gave a text. If
        // that one was refused, it goes on until there is something to show.
        if (i >= known->second.met && known->second.met > 0 && !entry.meanings.empty()) break;
        // A view, so that the data isn't copied for each meaning.
        std::string_view line = parts_[part].data;
        line = line.substr(known->second.places[i]);
        std::string meaning = MeaningOf(line.substr(0, line.find('\n')), word);
        if (!meaning.empty()) entry.meanings.push_back({std::move(meaning)});
    }
    // A word that has nothing but names leaves no entry, and Find can still try to derive it.
    if (!entry.meanings.empty()) found.push_back(std::move(entry));
}

void WordNet::AddForms(size_t part, const std::string& word, std::vector<Entry>& found) const {
    const auto AddForm = [&](const std::string& base) {
        const std::string_view text = part == kNoun ? "Plural of “%”" : "Form of “%”";
        Add(part, base, {parts_[part].name, FormText(text, base)}, found);
    };
    const auto irregular = parts_[part].irregular.find(word);
    if (irregular != parts_[part].irregular.end()) {
        std::ranges::for_each(irregular->second, AddForm);
        // For an irregular form the list decides, and the endings aren't tried.
        return;
    }
    for (const Ending& ending : kEndings) {
        if (ending.part != part || !word.ends_with(ending.ending)) continue;
        const std::string stem = word.substr(0, word.size() - ending.ending.size());
        // Concerns stems that are used as they stand. Where letters are put back, as in "plan" to
        // "plane", nothing would have been doubled.
        if (ending.wordEnding.empty() && !Takes(stem, ending.ending)) continue;
        AddForm(stem + std::string(ending.wordEnding));
    }
}

void WordNet::AddDerived(const std::string& word, std::vector<Entry>& found) const {
    for (const Derived& derived : kDerived) {
        if (!word.starts_with(derived.beginning) || !word.ends_with(derived.ending)) continue;
        const size_t around = derived.beginning.size() + derived.ending.size();
        if (word.size() < around + kShortestWord) continue;
        const std::string stem = word.substr(derived.beginning.size(), word.size() - around);
        // The rows for "un" and "re" have an empty ending, which must not reach Takes, since that
        // reads its first letter.
        if (derived.wordEnding.empty() && !derived.ending.empty() && !Takes(stem, derived.ending))
            continue;
        const std::string base = stem + std::string(derived.wordEnding);
        Add(derived.word, base, {parts_[derived.part].name, FormText(derived.text, base)}, found);
        // Find calls this with nothing found, so whatever is there now comes from this row.
        if (!found.empty()) return;
    }
}
