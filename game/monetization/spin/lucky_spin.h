#pragma once

#include <optional>
#include <span>

#include "game/ui/prize_wheel.h"

// The rules of the lucky wheel: what a spin takes, what it wins, and what that changes.
class LuckySpin {
public:
    struct Win {
        int sector = 0;
        int ticket = 0;          // Of the wallet, which owes the prize from now on.
        bool improves = false;   // The sector is worth more for the rest of the day.
    };

    static std::span<const WheelSector> Sectors();   // As they are without a win.

    // Takes a spin and draws its prize. None: no spin is left.
    static std::optional<Win> Spin(bool isFromAd);

    // Who has reached the wheel wins its biggest prize on one of the first spins, once.
    static void PromisePrize();

    // The first win of the day makes a sector better, unless it holds a booster.
    static int GetValueBonus(int sector);
    static bool IsBonusUpgrade(int sector);
    static void SetFirstDayClaimDone(int sector);

    // To the stock, at once and without a flight.
    static void AddSpins(int count, VirtualCurrencyFrom from, VirtualCurrencyValueType valueType);
};
