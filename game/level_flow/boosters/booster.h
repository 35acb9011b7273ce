#pragma once

#include <span>
#include <string_view>

#include "engine/store/pref.h"

enum class ItemName;
enum class VirtualCurrencyNameType;
class BoardBase;

// What a booster costs, and from which of the main levels on it helps in all modes.
struct Booster {
    ItemName item;
    VirtualCurrencyNameType kind;   // The same, as a gift.
    const Pref<int>& owned;
    const Pref<int>& earned;   // For a set time; spent first.
    int price;                 // In coins, when there is none of both.
    int unlockLevel;
    const Pref<bool>& introMark;
    bool introDone;   // The mark's value once it was introduced.
    std::string_view introduction;
    std::string_view closedText;   // How many levels are left until then.

    static const Booster& Of(ItemName item);

    int Stock() const { return owned + earned; }
    bool IsOpen() const { return LevelsLeft() <= 0; }
    int LevelsLeft() const;   // To be solved until then.
    bool IsIntroduced() const { return introMark == introDone; }
    bool CanPay() const;

    // Pays one and shows these squares for it, both in one step: a kill loses neither. Whoever
    // brings their letters calls `Cell::EffectHintShowDone` within so many seconds.
    bool Use(BoardBase& board, std::span<const int> squares, float seconds) const;

private:
    bool Pay() const;
};
