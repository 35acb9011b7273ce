#pragma once

#include <span>
#include <vector>

#include "engine/core/signal.h"
#include "game/state/currency_kinds.h"

// The day's word ladder: ten steps, each so many words of the main levels higher. Claimed one after
// the other as far as the words reach.
class BrainMaster {
public:
    static constexpr int kSteps = 10;

    struct Reward {
        int amount = 0;
        VirtualCurrencyNameType kind = VirtualCurrencyNameType::COIN;
        bool doubles = false;   // The words, for so many minutes.
    };

    static inline Signal<> onChanged;

    static void UpdateWordsGetBrainMaster();   // One more word.
    static int WordsOfLevel();                 // Of the level just won, as they were counted.

    static int Step();
    static int Words();   // Towards the step's target.
    static int CurrentTargetBrainMaster();
    static int GetNumBrainMasterCanClaim(int* remainingWords = nullptr);   // Steps.
    static std::span<const Reward> RewardsOf(int step);
    static std::vector<int> Claim();   // The step's tickets; none when it isn't reached.
    static int SecondsOfDoubling();
    static bool IsShown();   // A finished ladder for a few levels more.
    static void ResetBrainMaster();
};
