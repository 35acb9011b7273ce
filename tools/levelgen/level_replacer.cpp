#include "tools/levelgen/level_replacer.h"

#include <algorithm>
#include <cmath>
#include <iostream>
#include <random>

#include "engine/core/letters.h"
#include "game/play/levels/game_level_loader.h"
#include "game/tools/level_regenerator.h"
#include "tools/levelgen/chosen_levels.h"
#include "tools/levelgen/files.h"
#include "tools/levelgen/letter_order.h"
#include "tools/levelgen/level_blocks.h"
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
          bank_(ReadBank(words, language)),
          regenerator_(bank_),
          course_(course),
          random_(seed) {}

    void File(int number, const LevelJsonData& level) {
        wordKeys_.Add(LevelRegenerator::WordKey(level.word), number);
        const auto answers = LowerAnswers(level.answers);
        answerKeys_.Add(LevelRegenerator::AnswerKey(answers), number);
        words_.Add(number - 1, answers);
    }

    // Leaves the level as it is when there is no better one. `part` is how far the wish has come,
    // from 0 to 1.
    bool Replace(int number, LevelJsonData& level, const LevelWish& wish, double part,
                 std::string& failure) {
        std::string word = level.word;
        auto answers = LowerAnswers(level.answers);
        words_.Remove(number - 1, answers);
        if (wish.answers > 0) {
            wordKeys_.Remove(LevelRegenerator::WordKey(word), number);
            answerKeys_.Remove(LevelRegenerator::AnswerKey(answers), number);
            answers = Example(wish, part);
            word = answers.empty() ? "" : answers.front();
        }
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
    // Words as long and as common as the wish says: a fresh level is made after them.
    std::vector<std::string> Example(const LevelWish& wish, double part) {
        const double average = std::lerp(wish.average[0], wish.average[1], part);
        const double share = std::lerp(wish.commonShare[0], wish.commonShare[1], part) / 100;
        std::vector<std::string> words;
        double left = average * wish.answers;
        for (int i = 0; i < wish.answers; ++i) {
            const int others = wish.answers - i - 1;
            // The longest first, then whatever keeps the average within reach.
            const double even = left / (others + 1);
            const int length = i == 0 ? wish.longest
                                      : std::clamp(static_cast<int>(std::lround(even)),
                                                   wish.shortest, wish.longest);
            left -= length;
            const bool isCommon = i < std::lround(share * wish.answers);
            const auto& entries = bank_.GetWords(isCommon, length);
            if (entries.empty()) return {};
            words.push_back(entries[random_.Next(static_cast<int>(entries.size()))].text);
        }
        return words;
    }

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
    const WordBank bank_;
    LevelRegenerator regenerator_;
    const Course course_;
    DeterministicRandom random_;
    LevelKeyIndex wordKeys_;
    LevelKeyIndex answerKeys_;
    WordRest words_;
};

}   // namespace

int ReplaceLevels(const std::filesystem::path& words, const std::string& language, Course course,
                  const LevelSet& set, int first, int last, const std::filesystem::path& out,
                  const LevelWish& wish) {
    // Other levels each time: a developer who dislikes the new one asks again.
    Replacer replacer(words, language, course, static_cast<int>(std::random_device()()));
    LevelBlocks blocks(set, out);
    for (int number = 1; number <= set.levels; ++number)
        replacer.File(number, blocks.At(number));
    ChosenLevels chosen(words);
    first = std::max(first, 1);
    last = std::min(last, set.levels);
    int left = 0;
    for (int number = first; number <= last; ++number) {
        LevelJsonData& level = blocks.At(number);
        std::string failure;
        const double part = last > first ? double(number - first) / (last - first) : 0;
        if (replacer.Replace(number, level, wish, part, failure)) {
            chosen.Choose(std::string(set.folder), number, level);
            continue;
        }
        std::cerr << set.folder << ' ' << number << " stays: " << failure << '\n';
        ++left;
    }
    if (first <= last) blocks.Write(first, last);
    chosen.Write();
    return left;
}
