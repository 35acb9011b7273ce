/*
 * Works out from the main level reached how many questions are unlocked, and from a stored count
 * how many are used up; the difference is what waits. That count is also the index of the next
 * question, so questions come in the order of the table and Answer() alone moves it on, whether
 * right or wrong. The table is read once, on first use.
 */
#include "game/trivia/word_spelling_quiz.h"

#include <algorithm>

#include "engine/core/resources.h"
#include "game/analytics/analytics_events.h"
#include "game/locale/language_control.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_modes.h"
#include "game/trivia/word_spelling_home_dialog.h"

namespace {

constexpr int kFromLevel = 2;   // From 0.
constexpr int kAtFirst = 3;     // Questions that the first level unlocks.
constexpr auto& kFirstLevels = Const::NumLevelsHasEventWordSpelling;
constexpr int kLastFirst = kFirstLevels[2];
constexpr int kEvery = 10;   // Levels, from then on.

int Reached() {
    return ConfigController::GetLevelMaxReached();
}

int Unlocked(int levels) {
    int questions = 0;
    for (int level : kFirstLevels)
        if (levels >= level) questions += level == kFirstLevels[0] ? kAtFirst : 1;
    // 25 levels past the last of the first ones add 25 / 10 = 2 questions.
    if (levels > kLastFirst) questions += (levels - kLastFirst) / kEvery;
    return std::min(questions, Const::TOTAL_WORDSPELLING_LEVELS);
}

// The levels around this number that unlock something.
int LevelBehind(int levels) {
    // At 25 past `kLastFirst` this gives 20 past it, and LevelAhead() gives 30 past it.
    if (levels >= kLastFirst) return levels - (levels - kLastFirst) % kEvery;
    int behind = 0;
    for (int level : kFirstLevels)
        if (levels >= level) behind = level;
    return behind;
}
int LevelAhead(int levels) {
    if (levels >= kLastFirst) return LevelBehind(levels) + kEvery;
    // The first entry above `levels`. The table has to ascend; as `levels` is below `kLastFirst`
    // here, there is such an entry.
    return *std::ranges::upper_bound(kFirstLevels, levels);
}

const std::vector<WordSpellingQuiz::Question>& Questions() {
    static const auto questions = [] {
        std::vector<WordSpellingQuiz::Question> read;
        for (const Resources::Row& row : Resources::Table("MiniGame/quiz_en", 5))
            read.push_back({row[0], {row[1], row[2], row[3]}, row[4] == "2" ? 2 : row[4] == "1"});
        return read;
    }();
    return questions;
}

}   // namespace

bool WordSpellingQuiz::IsOffered(int levelsReached) {
    return !IsComplete() && levelsReached >= kFromLevel &&
           LanguageControl::instance.idLanguage == 0 && Prefs::ViewBtnWordSpelling;
}

int WordSpellingQuiz::Waiting() {
    if (!Prefs::ViewBtnWordSpelling || IsComplete()) return 0;
    // Asking also stores the next level and the count, so this is more than a getter.
    Prefs::NextLevelToPlayWordSpelling = NextLevel();
    // Never below 0, even if more were answered than the level now unlocks.
    const int waiting = std::max(0, Unlocked(Reached()) - Prefs::CurrentWordSpellingLevel);
    Prefs::NumBerPassNotCollectMiniGame = waiting;
    return waiting;
}

int WordSpellingQuiz::NextLevel() {
    return LevelAhead(Reached());
}

float WordSpellingQuiz::Progress() {
    // `to` lies above `from`, so the division holds. At 25 past `kLastFirst` it is (25 - 20) / 10
    // = 0.5.
    const int from = LevelBehind(Reached()), to = NextLevel();
    return static_cast<float>(Reached() - from) / static_cast<float>(to - from);
}

bool WordSpellingQuiz::IsComplete() {
    return Prefs::CurrentWordSpellingLevel >= Const::TOTAL_WORDSPELLING_LEVELS;
}

const WordSpellingQuiz::Question* WordSpellingQuiz::Next() {
    const auto next = static_cast<size_t>(Prefs::CurrentWordSpellingLevel);
    // Also covers a table with fewer rows than the total: past its end there is no question.
    return next < Questions().size() ? &Questions()[next] : nullptr;
}

int WordSpellingQuiz::Answer(bool isRight) {
    // Raised first, so the analytics below get the question's number from 1.
    ++Prefs::CurrentWordSpellingLevel;
    --Prefs::NumBerPassNotCollectMiniGame;
    if (!isRight) return 0;
    Analytics::LevelCompletedMiniGame(Prefs::CurrentWordSpellingLevel);
    return CurrencyController::Owe({.amount = Const::GOLD_REWARD_WORD_SPELLING,
                                    .from = VirtualCurrencyFrom::MINIGAME,
                                    .valueType = VirtualCurrencyValueType::GAME});
}

void WordSpellingQuiz::Open() {
    const bool isReady = Waiting() > 0;
    // The count of answered questions plus 1 is the number of the one to come.
    Analytics::OpenMinigame(Prefs::CurrentWordSpellingLevel + 1, isReady);
    WordSpellingHomeDialog::ShowDialogWordSpelling(
        isReady ? WordSpellingDialogStatus::MAIN : WordSpellingDialogStatus::GUILDE, true);
}
