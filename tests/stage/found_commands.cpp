/*
 * Marks words as found at even distances through the dictionary's text, in which bars part the
 * words.
 */
#include "game/play/dictionary/data_service.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/state/cutils_play.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kFind{
    "find", "N: the player has found so many words, from all over the dictionary",
    [](Stage&, const Stage::Words& words) {
        if (!DictionaryManager::DicDataService())
            throw StageFailure("the dictionary opens with the first scene");
        DataService& data = *DictionaryManager::DicDataService();
        const int language = CUtils::GetIDLanguage();
        const std::string all = DictionaryManager::GetDictionary();
        // 600,000 characters and N = 100 give a step of 6,000.
        const size_t step = all.size() / std::stoul(words.at(1));
        for (size_t at = 0; at < all.size(); at += step) {
            // Goes on to the next bar, so a word is never cut; without one, npos + 1 wraps to 0
            // and ends the loop.
            const size_t begin = all.find('|', at) + 1;
            if (begin == 0) break;
            data.MarkFound(language, all.substr(begin, all.find('|', begin) - begin), 0, 0, 0);
        }
    }};

}   // namespace
