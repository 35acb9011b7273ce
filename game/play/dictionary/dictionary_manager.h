#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class DataService;

// Knows all words of the three languages, and which of them the player has found. Words may come in
// any case. `Init` comes first; without it no word is known.
class DictionaryManager {
public:
    static void Init();    // Opens "dictionary.db"; once is enough.
    static void Close();   // Waits until all is written. The program's end does it too.

    // Beside the main thread. `UpdateExtraWord` is for the first run: it fills the tables from the
    // packaged lists, takes over the words found in older versions and calls back when done. It
    // also stores that the first run is over, once no list was missing. `LogDic` is for all later
    // runs.
    static void UpdateExtraWord(std::function<void()> callBack);
    static void LogDic();
    // Fills the tables that aren't full, or have an older version's words. Returns whether every
    // language has its words.
    static bool Fill(DataService& data);

    // In the language of the level being played: `PlayHost::LevelLanguage`.
    static bool CheckContainDictionaryByLanguage(std::string_view word);
    static bool CheckExtraWordByLanguage(std::string_view word);   // Known, and not found yet.
    static void UpdateExtraWordByLanguage(std::string_view word, int world, int subWorld,
                                          int level);
    static void ForgetFound();            // All marks, once the player's own list is gone.
    static std::string GetDictionary();   // The packaged list, words joined with "|".

    static int GetWordPass(int idLanguage);   // How many words are found.
    static int GetNumAllWord(int idLanguage);

    static std::vector<std::string_view> SplitWords(std::string_view list);   // Of a packaged one.
    static DataService* DicDataService();   // For lists of words; none before `Init`.
};
