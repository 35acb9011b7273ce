/*
 * Checks the word database: how it is filled from packaged lists and how found words survive
 * restarts, new lists, damage and kills. A test adds its lists, starts the manager, and lets
 * frames pass while the filling goes on. Closing and calling Init again plays the part of the next
 * run. Found words are held in the player's store as well as in the database, and several tests
 * change or destroy one of the two to see it follow the other. Languages are numbered 0 for
 * English, 1 for French and 2 for German.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "game/play/dictionary/data_service.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/dictionary/found_words.h"
#include "game/play/found/word_list_controller.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_progress.h"
#include "tests/packaged_files.h"
#include "tests/store/silent_disk.h"
#include "tests/test_stage.h"

namespace {

// The game's start, with small lists.
class Dictionary : public testing::Test {
protected:
    // There is no German list yet, so the first filling stays incomplete unless a test adds one.
    // The spaces and the empty entry in the French text must not count as words.
    Dictionary() {
        files.Add("assets/Dictionary/Dictionary_EN.txt", "act|cat|dog|well\n");
        files.Add("assets/Dictionary/Dictionary_FR.txt", "| chat|pain ");
    }
    // Runs before the members are destroyed, so the database is closed while the stage and its
    // files still exist.
    ~Dictionary() override { DictionaryManager::Close(); }

    void Start() {
        DictionaryManager::Init();
        bool isDone = false;
        DictionaryManager::UpdateExtraWord([&] { isDone = true; });
        // The filling may not finish within the call. It reports back only as frames pass.
        EXPECT_FALSE(isDone);
        stage.Frames(2);
        EXPECT_TRUE(isDone);
    }

    TestStage stage;
    PackagedFiles files;
};

}   // namespace

TEST_F(Dictionary, TriesAMissingListAgainAtTheNextStart) {
    Start();
    EXPECT_EQ(DictionaryManager::GetNumAllWord(0), 4);
    EXPECT_EQ(DictionaryManager::GetNumAllWord(1), 2);
    EXPECT_EQ(DictionaryManager::GetNumAllWord(2), 0);
    // Stays false as long as a list is missing, which is what makes the next start try again.
    EXPECT_FALSE(CUtils::IsFirstInitDictionary());
    DictionaryManager::UpdateExtraWordByLanguage("dog", 0, 0, 0);

    DictionaryManager::Close();
    files.Add("assets/Dictionary/Dictionary_DE.txt", "bär|hund");
    Start();
    // Still 4, not 8: the second start adds the missing list without repeating the others, and the
    // found word is kept.
    EXPECT_EQ(DictionaryManager::GetNumAllWord(0), 4);
    EXPECT_EQ(DictionaryManager::GetNumAllWord(2), 2);
    EXPECT_EQ(DictionaryManager::GetWordPass(0), 1);
    EXPECT_TRUE(CUtils::IsFirstInitDictionary());
}

TEST_F(Dictionary, FillsALostDatabaseAgain) {
    files.Add("assets/Dictionary/Dictionary_DE.txt", "bär|hund");
    Start();
    DictionaryManager::Close();
    // The preferences still say that the lists were filled, so the start has to notice the empty
    // database by itself.
    Files::Delete("dictionary.db");
    DictionaryManager::Init();
    DictionaryManager::LogDic();
    stage.Frames(2);
    EXPECT_TRUE(DictionaryManager::CheckContainDictionaryByLanguage("cat"));
}

TEST_F(Dictionary, TriesAgainWhenAPartOfAListIsMissing) {
    files.Add("assets/Dictionary/Dictionary_DE.txt", "bär|hund");
    // The second column is the number of words a list should have. The English one has 4 of 6, so
    // the filling doesn't count as done until the longer list is there.
    files.Add("assets/Dictionary/Counts.tsv", "Dictionary_EN.txt\t6\t1\nDictionary_FR.txt\t2\t1\n");
    Start();
    EXPECT_FALSE(CUtils::IsFirstInitDictionary());
    files.Add("assets/Dictionary/Dictionary_EN.txt", "act|cat|dog|well|word|worm");
    Start();
    EXPECT_EQ(DictionaryManager::GetNumAllWord(0), 6);
    EXPECT_TRUE(CUtils::IsFirstInitDictionary());
}

// An update of the game brings other lists, perhaps shorter ones.
TEST_F(Dictionary, FollowsANewListAndKeepsTheWordsFound) {
    files.Add("assets/Dictionary/Dictionary_DE.txt", "bär|hund");
    files.Add("assets/Dictionary/Counts.tsv", "Dictionary_EN.txt\t4\t1\n");
    Start();
    DictionaryManager::UpdateExtraWordByLanguage("dog", 0, 0, 0);
    DictionaryManager::Close();

    files.Add("assets/Dictionary/Dictionary_EN.txt", "app|cat");
    // The last column changes along with the list, from 1 to 2.
    files.Add("assets/Dictionary/Counts.tsv", "Dictionary_EN.txt\t2\t2\n");
    const auto check = [&] {
        DictionaryManager::Init();
        DictionaryManager::LogDic();
        stage.Frames(3);
        EXPECT_TRUE(DictionaryManager::CheckExtraWordByLanguage("app"));
        EXPECT_TRUE(DictionaryManager::CheckExtraWordByLanguage("cat"));
        EXPECT_FALSE(DictionaryManager::CheckContainDictionaryByLanguage("act"));
        // The new list has app and cat, and dog stays because it was found, which makes 3. The
        // words act and well were neither found nor listed again, so they go.
        EXPECT_EQ(DictionaryManager::GetNumAllWord(0), 3);
        EXPECT_EQ(DictionaryManager::GetWordPass(0), 1);
        DictionaryManager::Close();
    };
    check();
    Files::Delete("dictionary.db");   // Only the player's store remembers the dog.
    check();
}

// The store has what a killed run has saved; the database is ahead of it, or behind.
TEST_F(Dictionary, FollowsThePlayersStoreAfterAKill) {
    files.Add("assets/Dictionary/Dictionary_DE.txt", "bär|hund");
    Start();
    DictionaryManager::UpdateExtraWordByLanguage("cat", 0, 0, 0);
    DictionaryManager::UpdateExtraWordByLanguage("dog", 0, 0, 0);
    // Lets the two finds reach the database before the store is changed behind its back.
    stage.Frames(1);
    // The store now has cat and act, and well is added next, while the database has cat and dog.
    // The store wins: dog is open again and three words are found.
    Prefs::foundWords[0][0] = "cat|act";
    FoundWords::Add(0, {"well"});
    DictionaryManager::Close();
    DictionaryManager::Init();
    DictionaryManager::LogDic();
    stage.Frames(3);
    EXPECT_FALSE(DictionaryManager::CheckExtraWordByLanguage("act"));
    EXPECT_TRUE(DictionaryManager::CheckExtraWordByLanguage("dog"));
    EXPECT_EQ(DictionaryManager::GetWordPass(0), 3);
}

TEST_F(Dictionary, BeginsAnewWhenAPartCannotBeRead) {
    std::string words = "cat";
    // Makes the database many pages long, so that the damage below hits words and not just the
    // table list.
    for (int i = 0; i < 5000; ++i)
        words += Join("|word", i);
    files.Add("assets/Dictionary/Dictionary_EN.txt", words);
    files.Add("assets/Dictionary/Dictionary_DE.txt", "bär|hund");
    Start();
    for (int i = 0; i < 250; ++i)
        DictionaryManager::UpdateExtraWordByLanguage(Join("word", i), 0, 0, 0);
    DictionaryManager::Close();
    // Only the first page, with the list of tables, stays.
    const auto size = std::filesystem::file_size(Files::PathOf("dictionary.db"));
    // Opening for reading and writing keeps the content, whereas writing alone would empty the
    // file. The bytes from 4096 on are replaced and the size stays the same.
    std::fstream(Files::PathOf("dictionary.db"), std::ios::in | std::ios::out).seekp(4096)
        << std::string(size - 4096, '?');
    DictionaryManager::Init();
    DictionaryManager::LogDic();
    stage.Frames(8);
    EXPECT_TRUE(DictionaryManager::CheckExtraWordByLanguage("cat"));
    EXPECT_FALSE(DictionaryManager::CheckExtraWordByLanguage("word249"));
    // The lists come from the package again and the 250 finds from the player's store.
    EXPECT_EQ(DictionaryManager::GetWordPass(0), 250);
}

TEST_F(Dictionary, KnowsWhichWordsAreFound) {
    files.Add("assets/Dictionary/Dictionary_DE.txt", "bär|hund");
    EXPECT_FALSE(DictionaryManager::CheckContainDictionaryByLanguage("cat"));   // Before `Init`.
    Start();
    EXPECT_TRUE(DictionaryManager::CheckContainDictionaryByLanguage("CAT"));
    // The start of a word is not a word.
    EXPECT_FALSE(DictionaryManager::CheckContainDictionaryByLanguage("c"));
    EXPECT_FALSE(DictionaryManager::CheckContainDictionaryByLanguage("bär"));

    // True means that the word is in the list and not found yet, so it turns false after the find.
    EXPECT_TRUE(DictionaryManager::CheckExtraWordByLanguage("Cat"));
    DictionaryManager::UpdateExtraWordByLanguage("CAT", 2, 3, 4);
    // A second find changes nothing: the place stays at 2, 3, 4, which the check below reads as
    // 234.
    DictionaryManager::UpdateExtraWordByLanguage("cat", 5, 5, 5);
    DictionaryManager::UpdateExtraWordByLanguage("dog", 2, 3, 5);
    // At once, and in the language of the call.
    EXPECT_FALSE(DictionaryManager::CheckExtraWordByLanguage("cat"));
    // The finds above belong to language 0 and must stay there, though the language changes before
    // they are read back. Capitals with marks have to match as well.
    CUtils::SetIDLanguage(2);
    EXPECT_TRUE(DictionaryManager::CheckExtraWordByLanguage("BÄR"));

    DictionaryManager::Close();   // Loses nothing that waits.
    DictionaryManager::Init();
    const auto found = DictionaryManager::DicDataService()->GetListWordPass(0, TypeOrder::DESC);
    ASSERT_EQ(found.size(), 2u);
    EXPECT_EQ(found[0].word, "dog");
    EXPECT_EQ(found[1].word, "cat");
    EXPECT_EQ(found[1].idWorld * 100 + found[1].idSubWorld * 10 + found[1].idLevel, 234);
    EXPECT_EQ(DictionaryManager::GetWordPass(2), 0);
}

TEST_F(Dictionary, ListsFoundWordsByLetterAndThenByMark) {
    files.Add("assets/Dictionary/Dictionary_DE.txt", "zug|busch|bär|bar|ähre");
    Start();
    CUtils::SetIDLanguage(2);
    for (const char* word : {"zug", "busch", "bär", "bar", "ähre"})
        DictionaryManager::UpdateExtraWordByLanguage(word, 0, 0, 0);
    // Reopening makes the list come from what was saved. In plain byte order ähre would follow
    // zug; here ä sorts as a, and the mark only decides between bar and bär.
    DictionaryManager::Close();
    DictionaryManager::Init();
    EXPECT_EQ(WordListController::GetListWordPass(),
              (std::vector<std::string>{"ähre", "bar", "bär", "busch", "zug"}));
}

TEST_F(Dictionary, TakesOverWordsOfOlderVersions) {
    files.Add("assets/Dictionary/Dictionary_DE.txt", "bär|hund");
    // A 1 marks a found word and a 0 an open one. The mark follows the last hyphen: cutting
    // well-known-1 at the first would wrongly find well, and the list would have three words.
    Pref<std::string>{"data_extra_word"} = "cat-1|dog-0|well-known-1";
    Pref<std::string>{"data_extra_word_cache_Germany"} = "Hund-1|";
    CUtils::SetExtraWordProcess(R"({"wordModel":[{"word":"ACT"}]})");
    Prefs::currentLevel = 7;
    Start();
    stage.Frames(1);
    const auto found = DictionaryManager::DicDataService()->GetListWordPass(0, TypeOrder::ASC);
    ASSERT_EQ(found.size(), 2u);
    EXPECT_EQ(found[0].word, "act");
    EXPECT_EQ(found[1].word, "cat");
    // The old form has no place for a find, so the current level is used.
    EXPECT_EQ(found[1].idLevel, 7);
    EXPECT_EQ(DictionaryManager::GetWordPass(2), 1);
    // The old text is cleared once it is taken over.
    EXPECT_EQ(CUtils::GetDataExtraWord(), "");
}

TEST_F(Dictionary, AddsOnlyNewWordsOfATopUp) {
    files.Add("assets/Dictionary/Dictionary_DE.txt", "bär|hund");
    files.Add("assets/Dictionary/Dictionary_DE_ADD.txt", "hund|maus");
    Start();
    stage.Frames(2);
    // hund is there already, so only maus is added to the two words.
    EXPECT_EQ(DictionaryManager::GetNumAllWord(2), 3);
    EXPECT_TRUE(Prefs::IsUpdateDictionaryDE);
    EXPECT_FALSE(Prefs::IsUpdateDictionaryFR);   // Its list is missing.
}

TEST_F(Dictionary, AddsNoWordTwiceWhenItsDiskDoesntAnswer) {
    std::vector<std::string> list;
    for (int i = 0; i < 500; ++i)
        list.push_back(Join("word", i));
    // These views point into the strings of the list, which therefore has to outlive them
    // unchanged.
    const std::vector<std::string_view> words(list.begin(), list.end());
    const auto file = Files::PathOf("words.db");
    EXPECT_EQ(DataService(file).InsertAllDB(0, words), 500);
    bool isAsked = true;
    // Each round lets one read fail, the first, then the second and so on, until a round ends
    // without reaching the chosen read.
    for (int first = 0; isAsked; ++first) {
        {
            const SilentDisk disk("words.db", first, 1);
            DataService(file).InsertAllDB(0, words);
            isAsked = disk.WasAsked();
        }
        // Counted after the block, when the disk answers again. A failed read must not be taken
        // for an empty table, or the 500 words would go in twice.
        ASSERT_EQ(DataService(file).GetCountDictionary(0), 500) << "read " << first;
    }
}
