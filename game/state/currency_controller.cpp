/*
 * Keeps coins, bees and boosters in stored preferences and tells the rest of the game about each
 * gain and use through signals. A reward that is still on its way to the player is first written
 * down by Owe, which hands out a ticket; Settle later strikes it off and pays it, through
 * CreditBalance for coins and AddBoosters for most other kinds. SettleAll pays whatever is left
 * when a scene unloads. Values are stored before the signals that report a gain, so their
 * listeners read the new state.
 */
#include "game/state/currency_controller.h"

#include "engine/core/enum_names.h"
#include "engine/core/letters.h"
#include "engine/core/scenes.h"
#include "engine/store/json.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_boosters.h"

namespace {

using Kind = VirtualCurrencyNameType;

constexpr Pref<int> kBalance{PrefKeys::CURRENCY, 200};
constexpr Pref<int> kBee{PrefKeys::BEE, 0};

// A grant that is owed, as it is stored.
struct Debt : Grant {
    // Tickets are counted from 1, so 0 marks a debt that has not been given one.
    int ticket = 0;
    JSON_FIELDS(ticket, kind, amount, from, valueType, extension, allowGoldReward, coinInLevel)
};
constexpr Pref<std::string> kDebts{"owed_grants", ""};

// Stored text that can't be parsed gives an empty list, so callers have no error to handle.
std::vector<Debt> Debts() {
    std::string text = kDebts;
    if (text.empty()) return {};
    return FromJson<std::vector<Debt>>(text).value_or(std::vector<Debt>{});
}

// Coins and spins are not added here: Pay handles both itself.
void AddBoosters(Kind kind, int amount) {
    switch (kind) {
        case Kind::HINT:
            Prefs::numHint += amount;
            break;
        case Kind::PICKUP:
            Prefs::numPickUp += amount;
            break;
        case Kind::FLASH:
            // The stock of the FLASH kind goes by the name numPowUp.
            Prefs::numPowUp += amount;
            break;
        case Kind::BEE:
            // Goes through SetBee so that onBeesChanged reports the new count.
            CurrencyController::SetBee(CurrencyController::GetBee() + amount);
            break;
        default:
            break;
    }
}

void CountInLevel(Kind kind, int amount) {
    switch (kind) {
        case Kind::HINT:
            Prefs::HintEarnInLevel += amount;
            break;
        case Kind::PICKUP:
            Prefs::PickupEarnInLevel += amount;
            break;
        case Kind::FLASH:
            Prefs::FlashEarnInLevel += amount;
            break;
        default:
            break;
    }
}

// Events go by their own names.
std::string SourceName(const Grant& grant) {
    return grant.from == VirtualCurrencyFrom::EVENT_COMPLETED
               ? grant.extension
               : Letters::Lower(EnumName(grant.from));
}

// CreditBalance announces coins itself; without the early return onEarned would fire twice for
// them.
void Pay(const Grant& grant) {
    if (grant.kind == Kind::COIN) {
        CurrencyController::CreditBalance(grant.amount, grant.from, grant.valueType,
                                          grant.extension, grant.allowGoldReward,
                                          grant.coinInLevel);
        return;
    }
    AddBoosters(grant.kind, grant.amount);
    if (grant.kind == Kind::SPIN) Prefs::NumLuckySpin += grant.amount;
    if (grant.coinInLevel) CountInLevel(grant.kind, grant.amount);
    CurrencyController::onEarned({grant, SourceName(grant)});
}

}   // namespace

int CurrencyController::GetBalance() {
    return kBalance;
}
void CurrencyController::SetBalance(int value) {
    // Stored first, so that listeners of onBalanceSet already read the new value.
    kBalance = value;
    onBalanceSet();
    onFlushWanted();
}
void CurrencyController::SetDefaultBalance() {
    // Writes the preference directly, so no signal fires, and counts the 200 as earned in the
    // level.
    Prefs::CoinEarnInLevel += 200;
    kBalance = 200;
}

// A running sum of coins gained, not a peak: credits raise it and spending leaves it. From 200, a
// credit of 100 makes 300; after spending 150, another 100 makes 400 while the balance is 250.
int CurrencyController::GetMaxBalance() {
    return CPlayerPrefs::GetInt(PrefKeys::MAX_CURRENCY, GetBalance());
}
void CurrencyController::SetMaxBalance(int value) {
    CPlayerPrefs::SetInt(PrefKeys::MAX_CURRENCY, value);
}

void CurrencyController::CreditBalance(int value, VirtualCurrencyFrom from,
                                       VirtualCurrencyValueType valueType,
                                       std::string_view extension, bool allowGoldReward,
                                       bool coinInLevel) {
    int balance = GetBalance();
    int total = GetMaxBalance();   // Before the balance changes: without a total it is the balance.
    // The lowest balance at which a purchase was made, -1 before the first. Purchases at 120, 300
    // and 40 coins leave 120, 120 and then 40.
    int lowest = CUtils::GetGoldMinBeforeBuyIAP();
    if (from == VirtualCurrencyFrom::PURCHASE && (lowest == -1 || lowest > balance)) {
        CUtils::SetGoldMinBeforeBuyIAP(balance);
    }

    // A grant that isn't allowed adds 0 to balance and totals, yet the signals below still carry
    // the full value.
    int credited = allowGoldReward ? value : 0;
    SetBalance(balance + credited);
    // A negative value lowers the balance only; what was earned before stays counted.
    if (value >= 0) {
        if (coinInLevel) Prefs::CoinEarnInLevel += credited;
        SetMaxBalance(total + credited);
    }

    Grant grant{.kind = Kind::COIN,
                .amount = value,
                .from = from,
                .valueType = valueType,
                .extension = std::string(extension),
                .allowGoldReward = allowGoldReward,
                .coinInLevel = coinInLevel};
    onEarned({grant, SourceName(grant)});
    onBallanceIncreased(value);
}

// Adds coins without onEarned or onBallanceIncreased; only the signals of SetBalance fire.
void CurrencyController::IncreasedGold(int value) {
    int total = GetMaxBalance();
    Prefs::CoinEarnInLevel += value;
    SetMaxBalance(total + value);
    SetBalance(GetBalance() + value);
}

bool CurrencyController::DebitBalance(ItemName item, int value) {
    int balance = GetBalance();
    // A balance equal to the price is enough and ends at 0. On false nothing has changed and no
    // signal was sent.
    if (balance < value) return false;
    // Sent before the balance drops, so listeners still read the old one; onBalanceReduce comes
    // after.
    onSpent({item, value});
    SetBalance(balance - value);
    onBalanceReduce();
    return true;
}

bool CurrencyController::Use(ItemName item) {
    struct Stock {
        ItemName item;
        const Pref<int>& count;
    };
    // Order decides which stock pays: the first row of the item with a count above 0. With 1 in
    // AcornNumHintEarn and 3 in numHint, the first use leaves 0 and 3, the second 0 and 2.
    static constexpr Stock kStocks[] = {
        {ItemName::HINT, Prefs::AcornNumHintEarn},      {ItemName::HINT, Prefs::numHint},
        {ItemName::PICK_UP, Prefs::AcornNumPickUpEarn}, {ItemName::PICK_UP, Prefs::numPickUp},
        {ItemName::FLASH, Prefs::AcornNumPowUpEarn},    {ItemName::FLASH, Prefs::numPowUp},
        {ItemName::SPIN, Prefs::NumLuckySpin},
    };
    if (item == ItemName::BEE) {
        if (GetBee() <= 0) return false;
        SetBee(GetBee() - 1);
    } else {
        const auto stock = std::ranges::find_if(
            kStocks, [item](const Stock& s) { return s.item == item && s.count > 0; });
        if (stock == std::end(kStocks)) return false;
        --stock->count;
    }
    onUsed(item);
    return true;
}

int CurrencyController::GetBee() {
    return kBee;
}
void CurrencyController::SetBee(int value) {
    // Read before the write, since the signal passes both the old and the new count.
    int before = kBee;
    kBee = value;
    onBeesChanged(before, value);
    onFlushWanted();
}

void CurrencyController::SetItems(VirtualCurrencyNameType type, int value,
                                  VirtualCurrencyFrom from) {
    // Leaves the counters of the level alone, unlike Pay with coinInLevel.
    AddBoosters(type, value);
    onEarned(
        {{.kind = type, .amount = value, .from = from, .valueType = VirtualCurrencyValueType::IAP},
         ""});
}

// Records a grant to be paid later, replacing the debt with ticket `instead` if there is one, and
// returns the new ticket.
int CurrencyController::Owe(const Grant& grant, int instead) {
    // A flight ends with its scene; what it carried is paid then.
    [[maybe_unused]] static int listening = Scenes::onUnloading.Connect(SettleAll);
    static int last = 0;
    std::vector<Debt> debts = Debts();
    // Stored debts can come from an earlier run. With tickets 3 and 5 stored, the next is 6, even
    // when 5 is the one replaced, because the highest is taken before the erase.
    for (const Debt& debt : debts)
        last = std::max(last, debt.ticket);
    std::erase_if(debts, [instead](const Debt& debt) { return debt.ticket == instead; });
    debts.push_back({grant, ++last});
    kDebts = ToJson(debts);
    return last;
}

// Looks without paying; nullopt means that the ticket is unknown or already settled.
std::optional<Grant> CurrencyController::Owed(int ticket) {
    const std::vector<Debt> debts = Debts();
    auto debt = std::ranges::find(debts, ticket, &Debt::ticket);
    if (debt == debts.end()) return std::nullopt;
    return *debt;
}

bool CurrencyController::Settle(int ticket) {
    std::vector<Debt> debts = Debts();
    auto debt = std::ranges::find(debts, ticket, &Debt::ticket);
    if (debt == debts.end()) return false;
    // Copied out, because erasing invalidates the iterator.
    Grant grant = *debt;
    debts.erase(debt);
    // Struck off before paying: a listener that settles the same ticket again finds nothing, and
    // one that owes a new grant isn't overwritten by this older list.
    kDebts = debts.empty() ? "" : ToJson(debts);
    Pay(grant);
    return true;
}

void CurrencyController::SettleAll() {
    // Walks a copy, since Settle rewrites the stored list. A ticket settled meanwhile just returns
    // false; a debt added during the loop stays owed.
    for (const Debt& debt : Debts())
        Settle(debt.ticket);
}
