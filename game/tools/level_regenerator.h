#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/tools/deterministic_random.h"
#include "game/tools/level_key_index.h"
#include "game/tools/word_bank.h"

struct RegeneratedLevel {
    std::string word;      // The wheel's letters, equal ones side by side.
    std::string answers;   // Joined with "|", longest first.
    std::vector<std::string> dataGrid;
};

// Replaces a level by a fresh one of the same shape: as many answers, as long and as popular, from
// letters and with answers that no level nearby has.
class LevelRegenerator {
public:
    static constexpr int MaxAttempts = 300;

    explicit LevelRegenerator(WordBank bank) : bank_(std::move(bank)) {}

    // `wordKeys` and `answerKeys` hold all levels by `WordKey` and `AnswerKey`; they follow the new
    // level. None when there is no such level; `failure` then says why the last attempt failed, in
    // Vietnamese, the level makers' language, and `inEnglish` the same.
    std::optional<RegeneratedLevel> TryGenerate(int levelNumber, int distance,
                                                const std::string& oldWord,
                                                const std::vector<std::string>& oldAnswers,
                                                LevelKeyIndex& wordKeys, LevelKeyIndex& answerKeys,
                                                DeterministicRandom& random,
                                                bool allowDifferentLength, std::string& failure,
                                                std::string* inEnglish = nullptr);

    static std::string WordKey(std::string_view word);
    static std::string AnswerKey(const std::vector<std::string>& answers);
    // The fewest letters that spell each of the answers.
    static std::string BuildWord(const std::vector<std::string>& answers);

private:
    struct Slot {
        int length;
        bool popular;
    };
    struct Request;
    struct Failure {
        std::string text, english;
    };
    struct Draft {
        std::string word;
        std::vector<std::string> answers;
        std::vector<std::string> dataGrid;
    };

    std::optional<Draft> TryWithSlots(const Request& request, const std::vector<Slot>& slots,
                                      int wordLength, int attempts, Failure& failure) const;
    // None when no word is left for a slot.
    std::vector<std::string> PickAnswers(const std::vector<Slot>& slots,
                                         DeterministicRandom& random, Failure& failure) const;

    const WordBank bank_;
};
