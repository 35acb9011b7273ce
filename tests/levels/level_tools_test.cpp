/*
 * Runs the word and layout tools behind level making on small inputs. WordBank turns raw lists
 * into usable words, CrosswordPlacer lays words out as grid rows, and LevelRegenerator uses a bank
 * and two LevelKeyIndex objects to replace a level by one that differs from its neighbours. Random
 * choices come from DeterministicRandom with fixed seeds, so results repeat.
 */
#include <gtest/gtest.h>

#include "game/tools/crossword_placer.h"
#include "game/tools/level_regenerator.h"

namespace {

using Words = std::vector<std::string>;

Words Texts(const std::vector<WordBank::Entry>& entries) {
    Words words;
    for (const auto& entry : entries)
        words.push_back(entry.text);
    return words;
}

}   // namespace

TEST(WordBank, TakesValidWordsOnce) {
    const std::string_view blocked[] = {"# rude|pear\nDamn | heck"};
    const auto bank =
        WordBank::FromTexts("Apple|pear\no'clock|café|x|größe|bär|damn", "apple|plum",
                            "APPLE|Pear|plum|o'clock|café|x|größe\nbär|damn", blocked);
    // Apple stands in both of the first two lists but is filed once, under true, so the same query
    // with false finds nothing. Case is folded, and damn is left out although the blocked text
    // writes it with a capital.
    EXPECT_EQ(Texts(bank.GetWords(true, 5)), Words{"apple"});
    EXPECT_EQ(Texts(bank.GetWords(false, 5)), Words{});
    EXPECT_EQ(Texts(bank.GetWords(false, 4)), Words{"plum"});
    // Letters, not bytes; ß is not a letter of the boards.
    EXPECT_EQ(Texts(bank.GetWords(true, 3)), Words{"bär"});
    EXPECT_EQ(bank.AllWordsSorted(true), (Words{"apple", "bär", "pear"}));
    EXPECT_TRUE(bank.IsBlocked("heck"));
    EXPECT_EQ(bank.BlockedCount(), 4);
    EXPECT_TRUE(WordBank::FromFrozenLists("apple|bär", "plum"));
    EXPECT_FALSE(WordBank::FromFrozenLists("apple|Bär", "plum"));
}

TEST(WordBank, ReadsDocumentsOfUnwantedWords) {
    // The pair bar baz, the note behind the colon and the text in brackets are dropped. So are x
    // and be, which are too short, while the three letters of foo are enough.
    EXPECT_EQ(WordBank::NegativeWordsToLines("= Title\n- foo/bar baz: note\n-- x\n"
                                             "Alpha (old), be, gamma"),
              "foo\nalpha\ngamma\n");
}

TEST(LevelKeyIndex, FindsOtherLevelsNearby) {
    LevelKeyIndex index;
    for (int level : {12, 12, 18})
        index.Add("aet", level);
    // Levels 12 and 18 are 6 apart, so a distance of 5 finds nothing and 6 does; 12 itself doesn't
    // count, though added twice. A distance of 0 means no limit.
    EXPECT_FALSE(index.HasOtherLevelNear("aet", 12, 5));
    EXPECT_TRUE(index.HasOtherLevelNear("aet", 12, 6));
    EXPECT_TRUE(index.HasOtherLevelNear("aet", 12, 0));
    index.Remove("aet", 18);
    EXPECT_FALSE(index.HasOtherLevelNear("aet", 12, 0));
    // Takes away one of the two entries for 12, so level 18 still finds the other.
    index.Remove("aet", 12);
    EXPECT_TRUE(index.HasOtherLevelNear("aet", 18, 0));
}

TEST(CrosswordPlacer, LaysWordsOut) {
    const Words words = {"größte", "rest", "röte", "tor", "ort",  "rot",
                         "öse",    "seg",  "ost",  "tee", "gerte"};
    const auto rows = CrosswordPlacer::TryBuild(words, DeterministicRandom(7));
    ASSERT_TRUE(rows);
    EXPECT_EQ(rows, CrosswordPlacer::TryBuild(words, DeterministicRandom(7)));
    std::string all;
    for (const auto& row : *rows)
        all += row + '\n';
    EXPECT_NE(all.find("ß0"), std::string::npos) << all;
    EXPECT_NE(all.find(",10"), std::string::npos) << all;   // The eleventh answer needs commas.

    // No layout is given for no word, one letter, eleven letters, the same word 21 times, or two
    // words that share no letter to cross at.
    const Words one[] = {{}, {"a"}, {"abcdefghijk"}, Words(21, "ab"), {"ab", "cd"}};
    for (const Words& impossible : one) {
        EXPECT_FALSE(CrosswordPlacer::TryBuild(impossible, DeterministicRandom(1)));
    }
}

TEST(LevelRegenerator, MakesAFreshLevelOfTheSameShape) {
    const std::string_view none[] = {""};
    LevelRegenerator regenerator(
        WordBank::FromTexts("tea|ate|net|ten", "", "tea|ate|net|ten", none));
    LevelKeyIndex words, answers;
    const auto File = [&](int level, const std::string& word, const Words& list) {
        words.Add(LevelRegenerator::WordKey(word), level);
        answers.Add(LevelRegenerator::AnswerKey(list), level);
    };
    File(1, "tea", {"tea", "ate"});
    File(2, "own", {"own", "won"});
    DeterministicRandom random(1);
    std::string failure;
    const auto Generate = [&](int level, int distance, const std::string& word, const Words& old) {
        return regenerator.TryGenerate(level, distance, word, old, words, answers, random, false,
                                       failure);
    };
    // Only the letters e, n and t are left: the neighbour has the others. The bank doesn't know the
    // old answers, so they count as not popular.
    EXPECT_FALSE(Generate(2, 5, "own", {"own", "won"}));
    EXPECT_EQ(failure, "không có từ 3 ký tự (not popular) khớp với từ đầu tiên");
    const auto level = Generate(2, 5, "own", {"tea", "ate"});
    ASSERT_TRUE(level) << failure;
    // Success also refiles level 2 in the index: its key changes from now, the sorted letters of
    // own, to ent. Otherwise later levels would be compared with a word that is gone.
    EXPECT_EQ(LevelRegenerator::WordKey(level->word), "ent");
    EXPECT_TRUE(words.HasOtherLevelNear("ent", 1, 1));
    EXPECT_FALSE(words.HasOtherLevelNear("now", 1, 1));

    EXPECT_FALSE(Generate(2, 5, "own", Words(11, "tea")));
    EXPECT_EQ(failure, "số answer 11 ngoài khoảng 1-10");
    EXPECT_FALSE(Generate(1, 0, "teas", {"tea"}));
    EXPECT_EQ(failure, "word tạo ra có 3 ký tự, level cũ có 4");
    // A letter is taken as often as the answer that needs it most: tee needs two e and eat one, so
    // the word has two and not three.
    EXPECT_EQ(LevelRegenerator::BuildWord({"tee", "eat"}), "teea");
}
