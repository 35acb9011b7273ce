/*
 * Counts the words found in the main game and trades them for the rewards of a ladder. Words
 * gather in a counter for the level and join the total when the level is won, doubled if a
 * doubling runs. Claim pays for one step out of that total and returns the wallet's tickets. The
 * state lives in preferences, apart from wordsOfLevel, which keeps the last win's number for
 * display.
 */
#include "game/events/ladder/brain_master.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "game/play/play_events.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_events.h"

namespace {

using Kind = VirtualCurrencyNameType;

constexpr int kStays = 2;   // Levels.

struct Step {
    int words;
    BrainMaster::Reward rewards[3];
};
// Each number is the price of its own step, not a running total, since Claim subtracts it. Unused
// rewards keep the amount 0, which RewardsOf takes as the end, so a row can't have a gap.
constexpr Step kLadder[BrainMaster::kSteps] = {
    {2, {{10}}},
    {5, {{1, Kind::BEE}}},
    {10, {{.amount = 5, .doubles = true}}},
    {15, {{2, Kind::BEE}}},
    {20, {{25}}},
    {25, {{1, Kind::HINT}}},
    {35, {{40}}},
    {50, {{.amount = 15, .doubles = true}}},
    {70, {{3, Kind::BEE}}},
    {95, {{100}, {1, Kind::HINT}, {1, Kind::FLASH}}},
};

int wordsOfLevel = 0;

bool IsOpen() {
    return ConfigController::GetLevelMaxReached() + 1 >= Const::LevelShowBrainMaster;
}

// In the frame that saves the word.
[[maybe_unused]] const int kAnswers =
    PlayEvents::onAnswerCompleted.Connect([](const FoundAnswer& found) {
        if (found.mode == PlayMode::MAIN) BrainMaster::UpdateWordsGetBrainMaster();
    });
[[maybe_unused]] const int kExtraWords = PlayEvents::onExtraWord.Connect([](const std::string&) {
    // This signal doesn't carry the mode, unlike that of the answers, so it is read from the
    // controller.
    if (ConfigController::instance.playMode == PlayMode::MAIN)
        BrainMaster::UpdateWordsGetBrainMaster();
});
// All of a level's words count at its end, twice while they are doubled.
[[maybe_unused]] const int kLevels = PlayEvents::onLevelWon.Connect([](PlayMode mode) {
    if (mode != PlayMode::MAIN || !IsOpen()) return;
    // What matters is whether a doubling runs at the win: 12 words become 24, even those found
    // before it began.
    wordsOfLevel =
        Prefs::WordsGetBrainMasterInLevel * (BrainMaster::SecondsOfDoubling() > 0 ? 2 : 1);
    Prefs::WordsGetBrainMasterInLevel = 0;
    Prefs::TotalWordsBrainMaster += wordsOfLevel;
});

}   // namespace

void BrainMaster::UpdateWordsGetBrainMaster() {
    if (IsOpen()) Prefs::WordsGetBrainMasterInLevel += 1;
}

int BrainMaster::WordsOfLevel() {
    return wordsOfLevel;
}

int BrainMaster::Step() {
    // kSteps itself is allowed and means that the ladder is finished.
    return std::clamp(Prefs::CurrentStepBrainMaster.Get(), 0, kSteps);
}

int BrainMaster::Words() {
    return std::max(0, Prefs::TotalWordsBrainMaster.Get());
}

int BrainMaster::CurrentTargetBrainMaster() {
    // A finished ladder goes on showing the price of its last step.
    return kLadder[std::min(Step(), kSteps - 1)].words;
}

// Pays for step after step until the words run out. From the bottom, 8 words pay 2 and 5, and the
// 1 left is 9 short of 10: two steps can be claimed and remainingWords is 9. It stays 0 when the
// words reach to the top.
int BrainMaster::GetNumBrainMasterCanClaim(int* remainingWords) {
    int words = Words(), count = 0;
    if (remainingWords) *remainingWords = 0;
    for (int step = Step(); step < kSteps; ++step, ++count) {
        words -= kLadder[step].words;
        if (words >= 0) continue;
        if (remainingWords) *remainingWords = -words;
        break;
    }
    return count;
}

// The step has to be below kSteps; it isn't checked here.
std::span<const BrainMaster::Reward> BrainMaster::RewardsOf(int step) {
    const auto& rewards = kLadder[step].rewards;
    const auto end = std::ranges::find(rewards, 0, &Reward::amount);
    return {std::begin(rewards), end};
}

std::vector<int> BrainMaster::Claim() {
    const int step = Step();
    // Also catches a finished ladder, whose step would lie outside the table.
    if (GetNumBrainMasterCanClaim() == 0) return {};
    Prefs::TotalWordsBrainMaster -= kLadder[step].words;
    Prefs::CurrentStepBrainMaster = step + 1;
    std::vector<int> tickets;
    for (const Reward& reward : RewardsOf(step)) {
        if (reward.doubles) {
            // A doubling that still runs is extended: with 2 minutes left, 15 more make 17.
            const DateTime from = SecondsOfDoubling() > 0 ? Prefs::TimeBrainX2.Get() : Clock::Now();
            Prefs::TimeBrainX2 = from.AddSeconds(60 * reward.amount);
            // Nothing is owed for a doubling, but a 0 keeps the tickets in step with RewardsOf.
            tickets.push_back(0);
            continue;
        }
        tickets.push_back(CurrencyController::Owe({.kind = reward.kind,
                                                   .amount = reward.amount,
                                                   .from = VirtualCurrencyFrom::BRAIN_MASTER,
                                                   .valueType = VirtualCurrencyValueType::GAME}));
    }
    onChanged();
    return tickets;
}

int BrainMaster::SecondsOfDoubling() {
    return static_cast<int>(Prefs::TimeBrainX2.SecondsLeft());
}

bool BrainMaster::IsShown() {
    // After the last step it stays in view until the count of remaining levels falls below zero.
    return IsOpen() && (Step() < kSteps || Prefs::BrainMasterLevelRemaining >= 0);
}

void BrainMaster::ResetBrainMaster() {
    Prefs::TotalWordsBrainMaster = 0;
    Prefs::CurrentStepBrainMaster = 0;
    Prefs::WordsGetBrainMasterInLevel = 0;
    Prefs::BrainMasterLevelRemaining = kStays;
    Prefs::TimeBrainX2 = DateTime{};
    // Called when everything is reset, so listeners don't see half of the old state.
    onChanged();
}
