/*
 * Does the work behind the commands for single levels: it prints a range as a table, lays words
 * out as boards, judges a level, puts one in its place and turns reached levels into shares.
 * LayLevel returns its levels best first, which is the form that PlaceLevel takes as candidates,
 * stopping at the first that the editor accepts. TryLevel judges a level on its own, while
 * PlaceLevel judges it among the other levels of its set.
 */
#include "tools/levelgen/level_commands.h"

#include <algorithm>
#include <iomanip>
#include <iostream>
#include <sstream>
#include <stdexcept>

#include "engine/core/letters.h"
#include "game/play/levels/game_level_loader.h"
#include "game/tools/letter_counts.h"
#include "game/tools/level_regenerator.h"
#include "game/tools/plain_letters.h"
#include "tools/levelgen/board_layout.h"
#include "tools/levelgen/files.h"
#include "tools/levelgen/letter_order.h"
#include "tools/levelgen/level_editor.h"

namespace {

constexpr int kLevelsPerWorld = 150;
constexpr int kLevelsPerChapter = 10;
constexpr int kBoards = 3;
constexpr int kTries = 400;
constexpr size_t kMostShown = 60;

// Wisdom that a player has with this level: each one of a chapter brings one more than before.
int PointsAt(int number) {
    // A level of chapter c, counted from 0, brings c + 10 points, so the full chapters before it
    // sum to 5c² + 95c. Level 12 has chapter 1 and place 1: 5 + 95 + 2 * 11 = 122.
    const int chapter = (number - 1) / kLevelsPerChapter, place = (number - 1) % kLevelsPerChapter;
    return 5 * chapter * chapter + 95 * chapter + (place + 1) * (chapter + 10);
}

// A cell text of one letter is drawn as a dot, a longer one by its first letter. The space after
// each keeps the columns in line.
std::vector<std::string> BoardRows(const std::vector<std::string>& dataGrid) {
    std::vector<std::string> rows;
    for (const std::string& text : dataGrid) {
        std::string& row = rows.emplace_back("   ");
        for (std::string_view cell : SplitLevelText(text))
            row += (Letters::Length(cell) == 1 ? "·" : std::string(Letters::First(cell))) + " ";
    }
    return rows;
}

// Whether each letter of the word is there, as often as it has it.
bool Spells(std::string letters, const std::string& word) {
    for (char letter : word) {
        const size_t found = letters.find(letter);
        if (found == letters.npos) return false;
        // A letter that was used is gone, so a word with two of them needs two. `letters` is a
        // copy, and the caller's text stays whole.
        letters.erase(found, 1);
    }
    return true;
}

// TÊTE as TETE, STRASSE for "Straße". Only German boards have Ä, Ö and Ü.
std::string AsOnBoard(std::string_view word, std::string_view language) {
    std::string letters;
    for (const std::string& letter : Letters::Split(word)) {
        std::string_view rest = letter;
        const bool stays = language == "de" && LetterIndex(Letters::Next(rest)) >= 0;
        letters += stays ? letter : PlainLetter(letter);
    }
    return letters;
}

}   // namespace

void ListLevels(const LevelSet& set, const std::filesystem::path& out, int first, int last,
                bool board) {
    LevelBlocks blocks(set, out);
    std::cout << "level\tworld\tchapter\tplace\tpoints\tletters\tanswers\n";
    for (int number = first; number <= last; ++number) {
        const LevelJsonData& level = blocks.At(number);
        const int index = number - 1;
        // Level 162 has index 161: world 161 / 150 + 1 = 2, chapter 11 / 10 + 1 = 2, place 1 + 1 =
        // 2.
        std::cout << number << '\t' << index / kLevelsPerWorld + 1 << '\t'
                  << index % kLevelsPerWorld / kLevelsPerChapter + 1 << '\t'
                  << index % kLevelsPerChapter + 1 << '\t' << PointsAt(number) << '\t' << level.word
                  << '\t' << level.answers << '\n';
        if (!board) continue;
        for (const std::string& row : BoardRows(level.dataGrid))
            std::cout << row << '\n';
    }
}

std::vector<LevelJsonData> LayLevel(const Lexicon& lexicon, const std::vector<std::string>& words) {
    if (words.size() < 2) throw std::runtime_error("a level has two words or more");
    // The same words in the same order in three forms: `answers` has one byte a letter for the
    // layout and the spelling test, `texts` goes into the level, `lower` is what BuildWord gets.
    std::vector<std::string> answers, texts, lower;
    for (const std::string& word : words) {
        answers.push_back(ToLetters(AsOnBoard(word, lexicon.Language())));
        texts.push_back(ToUpperText(answers.back()));
        lower.push_back(Letters::Lower(texts.back()));
        // Measured on the form with one byte a letter, so the size is the number of cells that the
        // word takes and not the bytes of its text.
        if (answers.back().size() < 2 || answers.back().size() > CrosswordGrid::kSize)
            throw std::runtime_error(Join("a word has 2 to ", CrosswordGrid::kSize,
                                          " letters, and ", word, " has ", answers.back().size()));
    }
    const std::string wheel = Letters::Upper(LevelRegenerator::BuildWord(lower));
    std::cout << "letters: " << wheel << "\nalso spelled:";
    size_t shown = 0;
    const std::string letters = ToLetters(wheel);
    for (const AnswerWord& word : lexicon.Answers()) {
        if (std::ranges::count(answers, word.letters) || !Spells(letters, word.letters)) continue;
        // Counts on after the limit, so that the dots below can tell that there are more.
        if (++shown <= kMostShown) std::cout << ' ' << ToUpperText(word.letters);
    }
    std::cout << (shown > kMostShown ? " ...\n" : "\n");

    BoardLayout layout(kLetterKinds);
    // The fixed seed makes the same words give the same boards in each run.
    DeterministicRandom random(1);
    std::vector<Board> boards;
    // Find can come back with nothing or with a shape that is there already, so three boards get
    // up to nine attempts. Fewer than three are enough; only none at all is an error.
    for (int i = 0; i < kBoards * 3 && boards.size() < kBoards; ++i) {
        auto board = layout.Find(answers, kTries, random);
        if (board && std::ranges::count(boards, board->shape, &Board::shape) == 0)
            boards.push_back(std::move(*board));
    }
    if (boards.empty()) throw std::runtime_error("these words can't be laid out");
    std::ranges::stable_sort(boards, std::ranges::greater(), &Board::value);
    LevelJsonData level{.word = wheel};
    for (const std::string& text : texts)
        level.answers += (level.answers.empty() ? "" : "|") + text;
    std::vector<LevelJsonData> levels;
    for (const Board& board : boards) {
        // The word and the answers are the same for all boards, so one level is filled again and
        // copied. `texts` has the order of `answers`, for which the places were found.
        level.dataGrid = CrosswordRows(texts, board.places);
        levels.push_back(level);
        std::cout << '\n';
        for (const std::string& row : BoardRows(level.dataGrid))
            std::cout << row << '\n';
    }
    return levels;
}

bool TryLevel(const Lexicon& lexicon, Course course, LevelJsonData level) {
    // `level` is the function's own copy, so the caller never sees the new order of letters. The
    // rules below are fresh and have had no other level added, so this one is judged alone.
    ArrangeLetters(level, lexicon.Crude(), course, 0);
    const auto faults = LevelRules(lexicon, course, 1).FaultsOf(0, level, true);
    for (const std::string& fault : faults)
        std::cerr << "no level can be like this: " << fault << '\n';
    return faults.empty();
}

bool PlaceLevel(const std::filesystem::path& words, const std::filesystem::path& out,
                const Content& content, int number, const std::vector<LevelJsonData>& levels) {
    LevelEditor editor(words, out, content);
    std::vector<std::string> ofTheBest;
    for (const LevelJsonData& level : levels) {
        // A refused level leaves the old one in place, so the next candidate can be tried for the
        // same number.
        const auto faults = editor.Put(number, level);
        if (faults.empty()) {
            editor.Write();
            return true;
        }
        // The best candidate comes first, so its faults are the ones worth showing. Without
        // candidates the function returns false and prints nothing.
        if (ofTheBest.empty()) ofTheBest = faults;
    }
    for (const std::string& fault : ofTheBest)
        std::cerr << content.set.folder << ' ' << number << " stays: " << fault << '\n';
    return false;
}

std::string ReachedCsv(const std::string& reached, int first, int last) {
    std::string numbers = reached;
    // Bars and commas become spaces, so that "3|5,8" is read as three numbers.
    std::ranges::replace_if(
        numbers, [](char c) { return c == '|' || c == ','; }, ' ');
    std::istringstream text(numbers);
    std::vector<int> levels;
    for (std::string word; text >> word;) {
        const auto level = ReadNumber<int>(word);
        if (!level) throw std::runtime_error("'" + word + "' is no level that a player can reach");
        levels.push_back(*level);
    }
    std::ranges::sort(levels);
    std::ostringstream csv;
    csv << "level,share\n" << std::setprecision(6);
    for (int level = first; level <= last; ++level) {
        // The numbers are sorted, so all from here to the end belong to players who came to this
        // level or further. Of 3, 5, 5 and 8, level 5 gets 3 / 4 = 0.75. With no numbers the share
        // is 0, which avoids dividing by zero.
        const auto from = std::ranges::lower_bound(levels, level);
        const double share = levels.empty() ? 0
                                            : static_cast<double>(levels.end() - from) /
                                                  static_cast<double>(levels.size());
        csv << level << ',' << share << '\n';
    }
    return csv.str();
}
