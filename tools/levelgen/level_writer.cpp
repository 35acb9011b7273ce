/*
 * Makes the game's data from the word lists: the dictionaries first, then each set of levels in a
 * task of its own. Within a set a LevelPicker draws the levels one after another, and each block
 * of them goes to a further task that lays the boards, puts chosen levels over them, treats the
 * wheels and writes the file. The tasks share the lexicons and the chosen levels and only read
 * them, so both have to be complete before the first task starts.
 */
#include "tools/levelgen/level_writer.h"

#include <algorithm>
#include <future>
#include <map>

#include "game/play/levels/level_data.h"
#include "tools/levelgen/chosen_levels.h"
#include "tools/levelgen/files.h"
#include "tools/levelgen/letter_order.h"
#include "tools/levelgen/level_picker.h"
#include "tools/levelgen/level_sets.h"

namespace {

constexpr int kLevelsPerBlock = 1000;

// With more answers it takes longer to find a good board.
int BoardTries(size_t answers) {
    // That is 70 tries for 5 answers and 220 for 10.
    return 20 + 2 * static_cast<int>(answers * answers);
}

// In upper case, as the level stores them.
std::vector<std::string> Texts(const std::vector<std::string>& words) {
    std::vector<std::string> texts;
    for (const auto& word : words)
        texts.push_back(ToUpperText(word));
    return texts;
}

std::string Join(const std::vector<std::string>& texts, std::string_view separator) {
    std::string joined;
    for (const auto& text : texts) {
        if (!joined.empty()) joined += separator;
        joined += text;
    }
    return joined;
}

void WriteBlock(const std::filesystem::path& folder, int blockId, Course course,
                const RingWords& crude, std::vector<PickedLevel> levels,
                const std::map<int, LevelJsonData>& chosen) {
    LevelBlockData block{.blockId = blockId, .firstIndex = blockId * kLevelsPerBlock};
    BoardLayout layout(kLetterKinds);
    // Seeded with the block's id, so the numbers are the same in each run, whichever block is
    // finished first.
    DeterministicRandom random(blockId);
    Squares lastShape = 0;
    for (PickedLevel& level : levels) {
        // The shape of the board before goes into each call, so the levels have to be taken in
        // order. The answers are still letter indexes here; the texts for the file are made
        // afterwards.
        layout.Improve(level.answers, BoardTries(level.answers.size()), lastShape, random,
                       level.board);
        lastShape = level.board->shape;
        const auto answers = Texts(level.answers);
        block.levels.push_back(
            {.word = Join(Texts(level.pieces), course == Course::Pack ? "|" : ""),
             .answers = Join(answers, "|"),
             .dataGrid = CrosswordRows(answers, level.board->places)});
    }
    for (const auto& [number, level] : chosen) {
        // Chosen levels are numbered from 1 over the whole set, and each block picks out its own.
        // Number 1001 gives place 0 in block 1; in block 0 it gives 1000 and is passed over.
        const int place = number - 1 - block.firstIndex;
        if (place >= 0 && place < static_cast<int>(block.levels.size()))
            block.levels[place] = level;
    }
    // Has to follow the chosen levels, so that their wheels are treated too.
    for (int i = 0; i < static_cast<int>(block.levels.size()); ++i)
        HideCrudeWords(block.levels[i], crude, course, block.firstIndex + i);
    WriteFile(folder / ("block_" + std::to_string(blockId) + ".json"), ToJson(block));
}

// Makes all levels of a set, lays the chosen ones over them, and writes their blocks.
void WriteSet(const Lexicon& lexicon, Course course, const LevelSet& set,
              const ChosenLevels& chosen, const std::filesystem::path& out) {
    const auto folder = out / set.folder;
    // Otherwise blocks of an earlier run would stay behind when a set has become shorter.
    std::filesystem::remove_all(folder);
    LevelPicker picker(lexicon, course);
    std::vector<std::future<void>> blocks;
    for (int first = 0; first < set.levels; first += kLevelsPerBlock) {
        std::vector<PickedLevel> levels;
        // The last block may be smaller: 2500 levels give 1000, 1000 and 500.
        while (static_cast<int>(levels.size()) < std::min(kLevelsPerBlock, set.levels - first)) {
            levels.push_back(picker.Next());
        }
        // The boards take most of the time, and each block has its own random numbers.
        blocks.push_back(std::async(
            std::launch::async, [=, &lexicon, &chosen, &set, levels = std::move(levels)]() mutable {
                WriteBlock(folder, first / kLevelsPerBlock, course, lexicon.Crude(),
                           std::move(levels), chosen.Of(std::string(set.folder)));
            }));
    }
    for (auto& block : blocks)
        block.get();
}

}   // namespace

void WriteAll(const std::filesystem::path& words, const std::filesystem::path& out) {
    const ChosenLevels chosen(words);
    std::map<std::string_view, Lexicon> lexicons;
    for (const Language& language : kLanguages) {
        const Lexicon& lexicon =
            lexicons.try_emplace(language.code, words, language.code).first->second;
        WriteFile(out / "Dictionary" / (std::string("Dictionary_") + language.dictionary + ".txt"),
                  lexicon.DictionaryText(language.dictionaryLetters));
    }
    // Declared after the lexicons and so destroyed before them: if one get throws, the other
    // futures still wait for their tasks while the lexicons exist.
    std::vector<std::future<void>> sets;
    for (const Content& content : kContent) {
        // The reference to content leads to an element of kContent, so it stays good after the
        // loop has moved on.
        sets.push_back(std::async(std::launch::async, [&] {
            WriteSet(lexicons.at(content.language.code), content.course, content.set, chosen, out);
        }));
    }
    for (auto& set : sets)
        set.get();
}
