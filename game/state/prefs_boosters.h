#pragma once

#include "engine/store/pref.h"

enum class VirtualCurrencyNameType;

// Boosters, spins, piggy bank, and what the current level earned and spent. Coins and bees are the
// wallet's (`currency_controller.h`).
namespace Prefs {

// Raised after the stock of a booster, of its acorn twin, or of spins has changed.
struct BoosterChange {
    VirtualCurrencyNameType kind;   // HINT, PICKUP, FLASH or SPIN.
    bool acorn;
    int before;
    int after;
};
inline Signal<BoosterChange> onBoosterChanged;

void SetBooster(const Pref<int>& stock, const int& value);

// Boosters owned. An acorn's boosters are spent first and lapse at a set time.
inline constexpr Pref<int> numHint{"numHintHaveInGame", 0, SetBooster};
inline constexpr Pref<int> numPickUp{"numPickUpHaveInGame", 0, SetBooster};
inline constexpr Pref<int> numPowUp{"numPowUpHaveInGame", 0, SetBooster};
inline constexpr Pref<int> AcornNumHintEarn{"AcornNumHintEarn", 0, SetBooster};
inline constexpr Pref<int> AcornNumPickUpEarn{"AcornNumPickUpEarn", 0, SetBooster};
inline constexpr Pref<int> AcornNumPowUpEarn{"AcornNumPowUpEarn", 0, SetBooster};

// Lucky wheel.
inline constexpr Pref<int> NumLuckySpin{"numLuckySpinInGame", 3, SetBooster};
inline constexpr Pref<int> NumSpinSpecial{"NumSpinSpecial", -5};   // Until a sure prize; -5: off.
inline constexpr Pref<int> NumSpinVip{"NumSpinVip", 0};            // Taken today, of 2.
inline constexpr Pref<bool> IsResetSpinVip{"IsResetSpinVip", false};
inline constexpr Pref<int> NumBuyedSpin{"num_buyed_spin", 0};   // Packs bought.
inline constexpr Pref<int> usedSpin{"used_spin", 0};
inline constexpr Pref<std::string> DataWheelSpin{"DataWheelSpin", ""};   // "0-1-0-0-0-0-0-0"

// Piggy bank.
inline constexpr Pref<int> NumberCointPiggyBankEvent{"NumberCointPiggyBankEvent", 0};
inline constexpr Pref<bool> IsDonePiggy{"IsDonePiggy", false};

// Since the bee shop was last offered.
inline constexpr Pref<int> NumBeeUsed{"NumBeeUsed", 0};

// During the current level.
inline constexpr Pref<int> CoinEarnInLevel{"CoinEarnInLevel", 0};
inline constexpr Pref<int> HintEarnInLevel{"HintEarnInLevel", 0};
inline constexpr Pref<int> PickupEarnInLevel{"PickupEarnInLevel", 0};
inline constexpr Pref<int> FlashEarnInLevel{"FlashEarnInLevel", 0};
int GetCurrencyUsedThisLevel(VirtualCurrencyNameType kind);   // "hint_used_main"
void SetCurrencyUsedThisLevel(VirtualCurrencyNameType kind, int value);

}   // namespace Prefs
