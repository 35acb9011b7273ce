#include "tools/levelgen/level_replacer.h"

#include <algorithm>
#include <iostream>
#include <random>

#include "engine/core/letters.h"
#include "game/play/levels/game_level_loader.h"
#include "game/tools/level_regenerator.h"
#include "tools/levelgen/files.h"
#include "tools/levelgen/letter_order.h"
#include "tools/levelgen/lexicon.h"
#include "tools/levelgen/word_rest.h"

namespace {

constexpr size_t kPopularWords = 3000;
constexpr int kDistance = 300;   // Levels between two equal wheels.
constexpr int kTries = 1000;     // Until a level follows all rules.
constexpr size_t kMostRows = 8;

WordBank ReadBank(const std::filesystem::path& words, const std::string& language) {
    std::string popular;
    std::string others;
    size_t count = 0;
    for (const auto& line : ReadWordList(words / (language + ".txt"))) {
        (count++ < kPopularWords ? popular : others) += line.substr(0, line.find('\t')) + '\n';
    }
    const std::string blocked = ReadText(words / (language + "_blocked.txt"));
    const std::string notAnswers = ReadText(words / (language + "_not_answers.txt"));
    const std::string_view unwanted[] = {blocked, notAnswers};
    return WordBank::FromTexts(popular, others, ReadText(words / (language + "_valid.txt")),
                               unwanted);
}

std::vector<std::string> LowerAnswers(const std::string& answers) {
    std::vector<std::string> words;
    for (std::string_view answer : SplitLevelText(answers))
        words.push_back(Letters::Lower(answer));
    return words;
}

class Replacer {
public:
    Replacer(const std::filesystem::path& words, const std::string& language, Course course,
             int seed)
        : lexicon_(words, language),
          regenerator_(ReadBank(words, language)),
          course_(course),
          random_(seed) {}

    void File(int number, const LevelJsonData& level) {
        wordKeys_.Add(LevelRegenerator::WordKey(level.word), number);
        const auto answers = LowerAnswers(level.answers);
        answerKeys_.Add(LevelRegenerator::AnswerKey(answers), number);
        words_.Add(number - 1, answers);
    }

    // Leaves the level as it is when there is no better one.
    bool Replace(int number, LevelJsonData& level, std::string& failure) {
        std::string word = level.word;
        auto answers = LowerAnswers(level.answers);
        words_.Remove(number - 1, answers);
        for (int i = 0; i < kTries; ++i) {
            auto fresh = regenerator_.TryGenerate(number, kDistance, word, answers, wordKeys_,
                                                  answerKeys_, random_, true, failure);
            if (!fresh) break;
            word = fresh->word;
            answers = LowerAnswers(fresh->answers);
            if (!IsGood(number, *fresh, answers)) continue;
            level = {.word = Letters::Upper(fresh->word),
                     .answers = Letters::Upper(fresh->answers),
                     .dataGrid = std::move(fresh->dataGrid)};
            for (auto& row : level.dataGrid)
                row = Letters::Upper(row);
            words_.Add(number - 1, answers);
            return true;
        }
        wordKeys_.Remove(LevelRegenerator::WordKey(word), number);
        answerKeys_.Remove(LevelRegenerator::AnswerKey(answers), number);
        File(number, level);
        if (failure.empty()) failure = "no level that follows all rules";
        return false;
    }

private:
    // Arranges the wheel's letters on the way.
    bool IsGood(int number, RegeneratedLevel& level, const std::vector<std::string>& answers) {
        if (level.dataGrid.size() > kMostRows ||
            answerKeys_.HasOtherLevelNear(LevelRegenerator::AnswerKey(answers), number, 0) ||
            !words_.FindRepetition(number - 1, answers).empty()) {
            return false;
        }
        std::vector<std::string> words;
        for (const auto& answer : answers)
            words.push_back(ToLetters(answer));
        if (lexicon_.HasKin(words)) return false;
        auto pieces = Letters::Split(level.word);
        if (!HideAnswers(pieces, answers, course_, number - 1, random_)) return false;
        level.word.clear();
        for (const auto& piece : pieces)
            level.word += piece;
        return true;
    }

    const Lexicon lexicon_;
    LevelRegenerator regenerator_;
    const Course course_;
    DeterministicRandom random_;
    LevelKeyIndex wordKeys_;
    LevelKeyIndex answerKeys_;
    WordRest words_;
};

}   // namespace

int ReplaceLevels(const std::filesystem::path& words, const std::string& language, Course course,
                  const LevelSet& set, int first, int last, const std::filesystem::path& out) {
    // Other levels each time: a developer who dislikes the new one asks again.
    Replacer replacer(words, language, course, static_cast<int>(std::random_device()()));
    std::vector<LevelBlockData> blocks;
    const auto BlockFile = [&](int blockId) {
        return out / (GameLevelLoader::BlockPath(set.folder, blockId) + ".json");
    };
    for (int level = 0; level < set.levels; level += GameLevelLoader::LevelsPerBlock) {
        const int blockId = static_cast<int>(blocks.size());
        const auto file = BlockFile(blockId);
        auto block = GameLevelLoader::ParseBlock(ReadText(file), blockId, file.string());
        if (!block) throw std::runtime_error("a broken block");
        int number = block->firstIndex;
        for (const auto& data : block->levels)
            replacer.File(++number, data);
        blocks.push_back(std::move(*block));
    }
    int left = 0;
    for (int number = std::max(first, 1); number <= std::min(last, set.levels); ++number) {
        auto& block = blocks[(number - 1) / GameLevelLoader::LevelsPerBlock];
        std::string failure;
        if (replacer.Replace(number, block.levels[number - 1 - block.firstIndex], failure))
            continue;
        std::cerr << set.folder << ' ' << number << " stays: " << failure << '\n';
        ++left;
    }
    for (const auto& block : blocks) {
        if (block.firstIndex < last &&
            block.firstIndex + GameLevelLoader::LevelsPerBlock >= first) {
            WriteFile(BlockFile(block.blockId), ToJson(block));
        }
    }
    return left;
}
