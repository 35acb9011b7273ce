#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/signal.h"
#include "game/state/currency_kinds.h"

// Keys that more than one place speaks of.
namespace PrefKeys {

inline constexpr std::string_view CURRENCY = "coins";
inline constexpr std::string_view MAX_CURRENCY = "max_coins";
inline constexpr std::string_view BEE = "bee";
inline constexpr std::string_view CURRENT_LEVEL = "current_level";
inline constexpr std::string_view SAVE_VERSION_CODE = "save_version_code";

}   // namespace PrefKeys

// Something given to the player, with all that its credit and its reports need.
struct Grant {
    VirtualCurrencyNameType kind = VirtualCurrencyNameType::COIN;
    int amount = 0;
    VirtualCurrencyFrom from = VirtualCurrencyFrom::NONE;
    VirtualCurrencyValueType valueType = VirtualCurrencyValueType::FREE;
    std::string extension;         // Says more about `from`, such as the event's name.
    bool allowGoldReward = true;   // False: only reported, the balance stays.
    bool coinInLevel = true;       // Counts as earned in the current level.
};

// The wallet: coins and bees, and what is owed to the player. Boosters are `Prefs::numHint` and its
// siblings.
//
// A reward that is credited when its coins land is first owed, in the same frame that uses up its
// source (marks it claimed, takes the words, moves the position). It is paid once, whatever
// happens:
//     int ticket = CurrencyController::Owe({.amount = 25, .from = VirtualCurrencyFrom::QUEST});
//     Prefs::QuestClaimInDay += 1;
//     ... the flight lands:
//     CurrencyController::Settle(ticket);
class CurrencyController {
public:
    static int GetBalance();
    static void SetBalance(int value);
    static void SetDefaultBalance();   // Of a new install, without reports.
    static int GetMaxBalance();        // All coins ever credited.
    static void SetMaxBalance(int value);

    static void CreditBalance(int value, VirtualCurrencyFrom from,
                              VirtualCurrencyValueType valueType, std::string_view extension = "",
                              bool allowGoldReward = true, bool coinInLevel = true);
    static void IncreasedGold(int value);                 // Without reports.
    static bool DebitBalance(ItemName item, int value);   // False: too few coins, nothing is spent.

    // Takes one from stock, the earned that lapse first. False: there is none.
    static bool Use(ItemName item);

    static int GetBee();
    static void SetBee(int value);
    static void SetItems(VirtualCurrencyNameType type, int value, VirtualCurrencyFrom from);

    // Owed grants outlive the scene and the program. `Settle` credits one; a ticket that is unknown
    // or was settled before does nothing. A scene's end and the next start settle what is left.
    static int Owe(const Grant& grant, int instead = 0);   // A ticket; may replace an older one.
    static std::optional<Grant> Owed(int ticket);
    static bool Settle(int ticket);
    static void SettleAll();

    static inline Signal<int> onBallanceIncreased;   // By how much. Counters on the screen follow.
    static inline Signal<> onBalanceReduce;
    static inline Signal<> onBalanceSet;            // After every store of the balance.
    static inline Signal<int, int> onBeesChanged;   // Before, after.
    static inline Signal<> onFlushWanted;           // The session cycle paces the saving.

    // For the analytics services.
    struct Earned {
        Grant grant;
        std::string resourceId;   // For the second service.
    };
    struct Spent {
        ItemName item;
        int coins;
    };
    static inline Signal<Earned> onEarned;
    static inline Signal<Spent> onSpent;     // Coins.
    static inline Signal<ItemName> onUsed;   // One from stock.
};
