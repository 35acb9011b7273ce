#include "game/play/dictionary/found_words.h"

#include <algorithm>
#include <sstream>

#include "game/state/prefs_progress.h"

namespace {

constexpr int kWordsPerBlock = 100;   // A new word writes its block anew.

// The last one that has words; 0 when none has.
int LastBlock(int idLanguage) {
    int block = 0;
    while (Prefs::foundWords[idLanguage][block + 1].Exists())
        ++block;
    return block;
}

int WordsIn(std::string_view block) {
    return block.empty() ? 0 : 1 + static_cast<int>(std::ranges::count(block, '|'));
}

}   // namespace

void FoundWords::Add(int idLanguage, std::string_view word) {
    int block = LastBlock(idLanguage);
    if (WordsIn(Prefs::foundWords[idLanguage][block].Get()) >= kWordsPerBlock) ++block;
    const auto words = Prefs::foundWords[idLanguage][block];
    const std::string before = words;
    words = before.empty() ? std::string(word) : Join(before, '|', word);
}

int FoundWords::Count(int idLanguage) {
    const int block = LastBlock(idLanguage);
    return block * kWordsPerBlock + WordsIn(Prefs::foundWords[idLanguage][block].Get());
}

std::vector<std::string> FoundWords::All(int idLanguage) {
    std::vector<std::string> all;
    for (int block = 0; block <= LastBlock(idLanguage); ++block) {
        std::istringstream words(Prefs::foundWords[idLanguage][block]);
        for (std::string word; std::getline(words, word, '|');)
            all.push_back(word);
    }
    return all;
}
