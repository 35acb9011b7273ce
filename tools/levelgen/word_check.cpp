/*
 * Reads five word lists of a language and the packaged dictionary into sets, then holds them
 * against each other word by word. What contradicts goes through one local function that counts it
 * and prints it. The count is the result, so 0 means that the lists agree.
 */
#include "tools/levelgen/word_check.h"

#include <algorithm>
#include <iostream>
#include <set>
#include <sstream>

#include "engine/core/letters.h"
#include "engine/core/resources.h"
#include "tools/levelgen/files.h"

namespace {

using Words = std::set<std::string>;

// Faults past this number are still counted, just not printed.
constexpr int kMostShown = 20;

}   // namespace

int CheckWords(const std::filesystem::path& words, const std::string& language,
               std::string_view dictionary, int dictionaryLetters) {
    const auto list = [&](const char* ending) {
        Words read;
        // A line may go on after a tab. Without one, find gives npos and substr keeps the whole
        // line.
        for (const std::string& line : ReadWordList(words / (language + ending + ".txt")))
            read.insert(line.substr(0, line.find('\t')));
        return read;
    };
    const Words answers = list(""), valid = list("_valid"), notAnswers = list("_not_answers"),
                blocked = list("_blocked"), crude = list("_crude");
    Words accepted;
    // A missing dictionary reads as an empty text, so all valid words within the length limit are
    // then reported.
    std::istringstream packaged(
        Resources::Text("Dictionary/Dictionary_" + std::string(dictionary)).value_or(""));
    for (std::string word; std::getline(packaged, word, '|');)
        accepted.insert(word);

    int faults = 0;
    const auto fault = [&](const std::string& word, const char* what) {
        if (++faults <= kMostShown) std::cerr << language << ": " << word << what << '\n';
    };
    for (const std::string& word : valid) {
        if (Letters::Length(word) <= dictionaryLetters && !accepted.contains(word))
            fault(word, " is refused in play");
    }
    // The plural is tried where the word itself passes: with "cat" blocked, "cats" in the valid
    // list is a fault.
    for (const std::string& word : blocked) {
        if (accepted.contains(word) || valid.contains(word))
            fault(word, " is blocked, and accepted in play");
        else if (!word.ends_with('s') && valid.contains(word + 's'))
            fault(word, " is blocked, and its plural accepted");
    }
    // One answer can count as up to three faults.
    for (const std::string& word : answers) {
        if (!valid.contains(word)) fault(word, " is an answer, and refused in play");
        if (notAnswers.contains(word)) fault(word, " is an answer, and kept off the boards");
        if (crude.contains(word)) fault(word, " is an answer that no wheel may show");
    }
    for (const std::string& word : notAnswers)
        if (!valid.contains(word)) fault(word, " is kept off the boards, and refused in play");
    return faults;
}
