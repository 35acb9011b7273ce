/*
 * Turns the words of a command into checked values, taken from left to right. The position next_
 * only moves forward: Skip and the Take methods step over words, while HasFolder and HasNumber
 * look at the next one and leave it in place. A word that can't be used ends in Refuse, which
 * throws, so a caller gets a value within its range or none at all. Calls must follow the order of
 * the words, with End last to catch what is left over.
 */
#include "tools/levelgen/arguments.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/core/to_text.h"
#include "tools/levelgen/files.h"

namespace {

constexpr int kMostAnswers = 10;
constexpr int kMostLetters = 7;

// [[noreturn]] is what lets TakeFolder end without a return value.
template <class... Parts>
[[noreturn]] void Refuse(const Parts&... parts) {
    throw std::runtime_error(Join(parts...));
}

// Both ends belong to the range. ReadNumber takes the whole text or nothing, so "5x" and an empty
// text are refused as well.
template <class Number>
Number ReadWithin(std::string_view what, std::string_view text, Number least, Number most) {
    const auto number = ReadNumber<Number>(text);
    if (!number || !(*number >= least && *number <= most))   // "nan" is neither.
        Refuse(what, " is a number from ", least, " to ", most, ", and not '", text, "'");
    return *number;
}

// "4" or "3.5-5".
void ReadChange(std::string_view what, std::string_view text, double least, double most,
                double (&ends)[2]) {
    // The search starts at the second character, so that a leading minus stays with its number:
    // "3.5-5" is cut at 3, "-2" isn't cut. The two ends aren't compared, so they may fall, as in
    // 90-60.
    const size_t dash = text.find('-', 1);
    ends[0] = ReadWithin(what, text.substr(0, dash), least, most);
    ends[1] = dash == text.npos ? ends[0] : ReadWithin(what, text.substr(dash + 1), least, most);
}

}   // namespace

bool Arguments::Skip(std::string_view word) {
    if (Next() != word) return false;
    ++next_;
    return true;
}

// The reference points into words_, which is const, so it stays good as long as this object lives.
const std::string& Arguments::Take(std::string_view what) {
    if (next_ == words_.size()) Refuse(what, " is missing");
    return words_[next_++];
}

int Arguments::TakeNumber(std::string_view what, int least, int most) {
    return ReadWithin(what, Take(what), least, most);
}

Arguments::Range Arguments::TakeRange(int levels) {
    // FIRST is the least that LAST may be, so a range is never empty or backwards: after 20 of 300
    // levels, LAST is 20 to 300.
    const int first = TakeNumber("FIRST", 1, levels);
    return {first, TakeNumber("LAST", first, levels)};
}

bool Arguments::HasFolder() const {
    return Next().find('/') != std::string_view::npos;
}

bool Arguments::HasNumber() const {
    // Only the first character counts: "-3" and "7x" pass here, and ReadWithin refuses them later
    // if they don't fit. At the end of the words the answer is false.
    return Next().find_first_of("-0123456789") == 0;
}

const Content& Arguments::TakeFolder() {
    const std::string& folder = Take("FOLDER");
    std::string folders;
    for (const Content& content : kContent) {
        if (content.set.folder == folder) return content;
        // Collected on the way for the refusal, which is reached only after every folder has been
        // compared.
        folders += Join(folders.empty() ? "" : ", ", content.set.folder);
    }
    Refuse("there are no levels '", folder, "', but ", folders);
}

const Content& Arguments::TakeChangeable() {
    const Content& content = TakeFolder();
    if (content.course == Course::Pack) Refuse(content.set.folder, " can only be listed");
    return content;
}

// answers=7 shortest=3 longest=6 average=4-4.5 common=90-60
LevelWish Arguments::TakeWish() {
    LevelWish wish;
    // Without a word the wish keeps the defaults of LevelWish; the ones below count as soon as one
    // wish is given.
    if (next_ == words_.size()) return wish;
    // Defaults are texts too, so they pass the same checks as given values. An empty one depends
    // on other wishes and is worked out below. A wish given twice keeps its later value.
    std::map<std::string, std::string, std::less<>> values{
        {"answers", "6"}, {"shortest", "3"}, {"longest", ""}, {"average", ""}, {"common", "100"}};
    for (; next_ < words_.size(); ++next_) {
        const std::string& word = words_[next_];
        // Without a '=' this is the word's length, by which the check below tells "answers" from
        // "answers=".
        const size_t sign = std::min(word.find('='), word.size());
        const auto value = values.find(std::string_view(word).substr(0, sign));
        if (value == values.end() || sign == word.size())
            Refuse("'", word,
                   "' is no wish: they are answers=, shortest=, longest=, average= and "
                   "common=");
        value->second = word.substr(sign + 1);
    }
    wish.answers = ReadWithin("answers=", values["answers"], 2, kMostAnswers);
    // The order matters: shortest bounds longest, and both bound the average. With shortest=5
    // alone the average becomes clamp(4, 5, longest) = 5.
    wish.shortest = ReadWithin("shortest=", values["shortest"], 3, kMostLetters);
    wish.longest = values["longest"].empty()
                       ? std::max(wish.longest, wish.shortest)
                       : ReadWithin("longest=", values["longest"], wish.shortest, kMostLetters);
    if (values["average"].empty())
        wish.average[0] = wish.average[1] = std::clamp(4, wish.shortest, wish.longest);
    else
        ReadChange("average=", values["average"], wish.shortest, wish.longest, wish.average);
    ReadChange("common=", values["common"], 0, 100, wish.commonShare);
    return wish;
}

std::vector<std::string> Arguments::TakeAll(std::string_view what) {
    std::vector<std::string> all{Take(what)};
    while (next_ < words_.size())
        all.push_back(words_[next_++]);
    return all;
}

void Arguments::End() const {
    if (next_ < words_.size()) Refuse("'", Next(), "' is one word too many");
}
