/*
 * Keeps the rules of the trivia event: when it may begin and end, which question comes next, what
 * an answer counts for and what a landmark or a spin pays. It has no state of its own; progress is
 * read from and written to CUtils, and payments go to CurrencyController as tickets. CountAnswer
 * adds finished runs to one counter, while ShowRuns moves a second counter, the runs already
 * shown, up to it and passes a landmark on the way. That landmark in turn selects the questions,
 * the length of a run and the time for each question.
 */
#include "game/trivia/mini_game_event.h"

#include <algorithm>
#include <numeric>

#include "engine/core/random.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_quests.h"
#include "game/ui/colors.h"

namespace {

using Kind = VirtualCurrencyNameType;

constexpr int kBreak = 30;   // Levels between two events.
constexpr int kLastLandmarkCoins = 500;

// Four of five spins win something small.
constexpr WheelSector kGifts[] = {
    {.amount = 400, .weight = 5000, .ink = Colors::Ink},
    {.kind = Kind::PICKUP, .amount = 1, .weight = 5000, .ink = Colors::Ink},
    {.kind = Kind::BEE, .amount = 5, .weight = 5000, .ink = Colors::Ink},
    {.kind = Kind::HINT, .amount = 2, .weight = 33340, .ink = Colors::Ink},
    {.amount = 100, .weight = 33330, .ink = Colors::Ink},
    {.kind = Kind::BEE, .amount = 10, .weight = 5000, .ink = Colors::Ink},
    {.amount = 25, .weight = 33330, .ink = Colors::Ink},
    {.kind = Kind::FLASH, .amount = 1, .weight = 5000, .ink = Colors::Ink},
};

// Sums the runs of all landmarks up to this one. With 2, 3 and 4 runs the results are 2, 5 and 9;
// a landmark past the last also gives 9.
int RunsUntil(int landmark) {   // It is passed, from the event's start.
    const auto* runs = Const::PROCESS_MINI_GAMES;
    return std::accumulate(runs, runs + std::min(landmark + 1, DataMiniGame::kLandmarks), 0);
}

template <class T, size_t N>
T OfLandmark(const T (&table)[N]) {
    // Once all landmarks are passed, Landmark() is one past the last, so the clamp keeps to the
    // table's final entry.
    return table[std::clamp(MiniGameEvent::Landmark(), 0, static_cast<int>(N) - 1)];
}

}   // namespace

bool MiniGameEvent::MayBegin() {
    return !HasEventMiniGame() && CheckIfCanStartMiniGame() && DataMiniGame::Current().HasEvent();
}

void MiniGameEvent::Begin() {
    StartMinigameEvent();
    CUtils::ReloadMiniGame();
}

bool MiniGameEvent::HasEventMiniGame() {
    if (!CUtils::IsMiniGameRunning) return false;
    if (GetRemainTimeOfMinigameEvent() > 0) return true;
    // Asking is what ends an event: it is closed, and its level noted, by the first call after the
    // time is over.
    EndMinigameEvent();
    return false;
}

double MiniGameEvent::GetRemainTimeOfMinigameEvent() {
    if (!CUtils::IsMiniGameRunning) return 0;
    return CUtils::TimeWhenMiniGameFinished.SecondsLeft();
}

bool MiniGameEvent::CheckIfCanStartMiniGame() {
    int level = ConfigController::GetLevelCurrent();
    int last = CUtils::LevelWhenMinigameDone;
    // -1 lets an event begin without a break. Otherwise one that ended at level 40 allows the next
    // from level 70.
    bool rested = last == -1 || level - last >= kBreak;
    return level >= Const::LEVEL_OPEN_MINIGAME && rested && !CUtils::IsMiniGameRunning;
}

void MiniGameEvent::StartMinigameEvent() {
    CUtils::IsMiniGameRunning = true;
    CUtils::TimeWhenMiniGameFinished.Begin();
}

void MiniGameEvent::EndMinigameEvent() {
    CUtils::IsMiniGameRunning = false;
    CUtils::LevelWhenMinigameDone = ConfigController::GetLevelCurrent();
}

int MiniGameEvent::Landmark() {
    return std::clamp(CUtils::GetCurrentLandmarkMiniGame(), 0, DataMiniGame::kLandmarks);
}

int MiniGameEvent::QuestionsInRun() {
    return OfLandmark(Const::LEVEL_IN_PROCESS_MINI_GAMES);
}

int MiniGameEvent::SecondsAQuestion() {
    return OfLandmark(Const::TIME_ONE_GAME_MINI_GAMES);
}

int MiniGameEvent::Answered() {
    return CUtils::GetLevelCurrentProcessMiniGame();
}

int MiniGameEvent::Draw() {
    const auto& data = DataMiniGame::Current();
    const int landmark = std::min(Landmark(), DataMiniGame::kLandmarks - 1);
    auto drawn = CUtils::GetLevelDone();
    std::vector<int>& before = drawn[landmark];
    std::vector<int> left;
    // The numbers of a landmark are one unbroken range: if the last ones are {4, 9, 14}, landmark
    // 1 draws from 5 to 9.
    for (int i = data.First(landmark); i <= data.dataMiniGames[landmark]; ++i)
        if (std::ranges::find(before, i) == before.end()) left.push_back(i);
    if (left.empty()) {   // All have been asked: they begin anew.
        before.clear();
        left.resize(data.dataMiniGames[landmark] - data.First(landmark) + 1);
        std::iota(left.begin(), left.end(), data.First(landmark));
    }
    // Still empty only when the landmark has no questions at all. Nothing is stored then, and the
    // caller gets -1.
    if (left.empty()) return -1;
    const int question = left[Random::Range(0, static_cast<int>(left.size()))];
    // Inserted in its place, so that the list of drawn questions stays in ascending order.
    before.insert(std::ranges::upper_bound(before, question), question);
    CUtils::SetLevelDone(drawn);
    return question;
}

bool MiniGameEvent::CountAnswer() {
    const int answered = Answered() + 1;
    const bool isLast = answered >= QuestionsInRun();
    // The last answer finishes the run and sets the answers back to 0. In a run of five, the fifth
    // makes 4 + 1 >= 5 true.
    if (isLast) CUtils::SetProcessMiniGame(CUtils::GetProcessMiniGame() + 1);
    CUtils::SetLevelCurrentProcessMiniGame(isLast ? 0 : answered);
    return isLast;
}

void MiniGameEvent::LoseRun() {
    CUtils::SetLevelCurrentProcessMiniGame(0);
}

bool MiniGameEvent::MayContinue() {
    return Answered() > 0 && CUtils::GetNumCurrentChangeMiniGame() > 0;
}

void MiniGameEvent::TakeContinue() {
    CUtils::SetNumCurrentChangeMiniGame(CUtils::GetNumCurrentChangeMiniGame() - 1);
}

int MiniGameEvent::ContinuePrice() {
    // The number of continues left picks the price. It counts down, so the table is read from its
    // end: 2, 1 and 0 left take the entries 2, 1 and 0, and 3 is read like 2.
    return Const::STAR_CHANGE_RELOAD[std::clamp(CUtils::GetNumCurrentChangeMiniGame(), 0, 2)];
}

MiniGameEvent::Advance MiniGameEvent::ShowRuns() {
    LoseRun();   // One that was left half-way.
    const int most = RunsUntil(DataMiniGame::kLandmarks - 1);
    Advance advance{.from = std::clamp(CUtils::GetCurrentProcessMiniGame(), 0, most),
                    .to = std::clamp(CUtils::GetProcessMiniGame(), 0, most)};
    if (advance.from == advance.to) return advance;
    // Stored before anything is shown, so that the next call finds both counters equal and passes
    // nothing twice.
    CUtils::SetCurrentProcessMiniGame(advance.to);
    // With the first landmark after 2 runs, 1 finished run only moves the bar, while 2 go on to
    // pass it.
    if (IsComplete() || advance.to < RunsUntil(Landmark())) return advance;
    advance.passes = true;
    CUtils::SetCurrentLandmarkMiniGame(Landmark() + 1);
    // Each landmark passed fills up the continues again.
    CUtils::SetNumCurrentChangeMiniGame(Const::ORIGIN_NUM_CHANGE_MINIGAME);
    // Landmark() has just been raised, so this asks whether the one passed was the last: that one
    // owes coins, the others add a spin.
    if (IsComplete()) {
        advance.ticket = CurrencyController::Owe({.amount = kLastLandmarkCoins,
                                                  .from = VirtualCurrencyFrom::MINIGAME,
                                                  .valueType = VirtualCurrencyValueType::GAME});
    } else {
        CUtils::SetCurrentSpinMiniGame(Spins() + 1);
    }
    return advance;
}

int MiniGameEvent::RunsToNext() {
    return RunsUntil(Landmark()) - CUtils::GetProcessMiniGame();
}

std::span<const WheelSector> MiniGameEvent::Gifts() {
    return kGifts;
}

int MiniGameEvent::Spins() {
    return CUtils::GetCurrentSpinMiniGame();
}

MiniGameEvent::Gift MiniGameEvent::Spin() {
    // The spin is used up before the gift is drawn and owed. Nothing here checks that there is
    // one, so callers must ask Spins() first, as the dialog does.
    CUtils::SetCurrentSpinMiniGame(Spins() - 1);
    // The weights add up to 125000, so a sector of 5000 has a share of 4 in 100.
    const int sector = RollSector(kGifts);
    const WheelSector& gift = kGifts[sector];
    const bool isCoins = gift.kind == Kind::COIN;
    return {sector,
            CurrencyController::Owe({.kind = gift.kind,
                                     .amount = gift.amount,
                                     .from = VirtualCurrencyFrom::TRIVIA,
                                     .valueType = isCoins ? VirtualCurrencyValueType::GAME
                                                          : VirtualCurrencyValueType::FREE})};
}
