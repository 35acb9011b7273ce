/*
 * Stores each language's found words in numbered blocks, joined with "|". Blocks are filled in
 * order without gaps, and all but the last are full, on which both adding and counting rely.
 */
#include "game/play/dictionary/found_words.h"

#include <algorithm>
#include <sstream>

#include "engine/store/pref_cipher.h"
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

// Doesn't look for duplicates; the caller makes sure the words are new.
void FoundWords::Add(int idLanguage, const std::vector<std::string>& words) {
    int block = LastBlock(idLanguage);
    std::string text = Prefs::foundWords[idLanguage][block];
    int count = WordsIn(text);
    for (const std::string& word : words) {
        // A full block is closed only when another word comes: 99 words and 3 more make one of 100
        // and one of 2.
        if (count == kWordsPerBlock) {
            Prefs::foundWords[idLanguage][block++] = std::exchange(text, "");
            count = 0;
        }
        if (count++ > 0) text += '|';
        text += word;
    }
    Prefs::foundWords[idLanguage][block] = text;
}

int FoundWords::Count(int idLanguage) {
    const int block = LastBlock(idLanguage);
    // For 250 words the last block is 2 and has 50: 2 * 100 + 50.
    return block * kWordsPerBlock + WordsIn(Prefs::foundWords[idLanguage][block].Get());
}

void FoundWords::ReadAll(int idLanguage, std::function<void(std::vector<std::string>)> done) {
    std::vector<std::string> keys;
    for (int block = 0; block <= LastBlock(idLanguage); ++block)
        keys.push_back(Prefs::foundWords[idLanguage][block].Name());
    PrefCipher::Prepare(std::move(keys), [idLanguage, done = std::move(done)] {
        std::vector<std::string> all;
        // The last block is looked up again, since words may have been added while the blocks were
        // prepared.
        for (int block = 0; block <= LastBlock(idLanguage); ++block) {
            std::istringstream words(Prefs::foundWords[idLanguage][block]);
            for (std::string word; std::getline(words, word, '|');)
                all.push_back(word);
        }
        done(std::move(all));
    });
}
