/*
 * Checks the wallet's accounting: credits, debits, the lowest balance before a purchase, and
 * grants that are owed first and paid later. Owe gives a ticket for a grant; Settle, a scene's
 * unloading or the next start then pays it, but not twice. The wallet and the preferences are
 * static, so each test begins with a TestStage of its own.
 */
#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_quests.h"
#include "tests/test_stage.h"

namespace {

using Wallet = CurrencyController;
using From = VirtualCurrencyFrom;
using Kind = VirtualCurrencyNameType;

TEST(Wallet, CountsWhatComesInAndGoesOut) {
    TestStage stage;
    EXPECT_EQ(Wallet::GetBalance(), 200);
    EXPECT_EQ(Wallet::GetMaxBalance(), 200);

    Wallet::CreditBalance(50, From::END_LEVEL, VirtualCurrencyValueType::FREE);
    EXPECT_EQ(Wallet::GetBalance(), 250);
    EXPECT_EQ(Wallet::GetMaxBalance(), 250);   // The first credit counts once.
    EXPECT_EQ(Prefs::CoinEarnInLevel, 50);

    int shown = 0, spent = 0;
    int increased = Wallet::onBallanceIncreased.Connect([&shown](int by) { shown += by; });
    int reduced = Wallet::onBalanceReduce.Connect([&spent] { ++spent; });
    Wallet::CreditBalance(30, From::QUEST, VirtualCurrencyValueType::FREE, "", false);
    EXPECT_EQ(Wallet::GetBalance(), 250);   // Only reported.
    EXPECT_EQ(shown, 30);

    // One more than there is: the debit is refused whole and the handler isn't called. The exact
    // 250 goes through and leaves 0, while the highest balance stays.
    EXPECT_FALSE(Wallet::DebitBalance(ItemName::HINT, 251));
    EXPECT_EQ(spent, 0);
    EXPECT_TRUE(Wallet::DebitBalance(ItemName::HINT, 250));
    EXPECT_EQ(spent, 1);
    EXPECT_EQ(Wallet::GetBalance(), 0);
    EXPECT_EQ(Wallet::GetMaxBalance(), 250);
    // The handlers hold references to this test's locals, while the signals outlive them.
    Wallet::onBallanceIncreased.Disconnect(increased);
    Wallet::onBalanceReduce.Disconnect(reduced);
}

TEST(Wallet, RemembersTheLowestBalanceBeforeAPurchase) {
    TestStage stage;
    struct Case {
        int balance;
        int lowest;
    };
    // The cases share one stage, so the lowest value carries over: 80, then 300 leaves it, then 5
    // lowers it. It is taken before the 1650 come in.
    for (const Case& c : {Case{80, 80}, Case{300, 80}, Case{5, 5}}) {
        Wallet::SetBalance(c.balance);
        Wallet::CreditBalance(1650, From::PURCHASE, VirtualCurrencyValueType::IAP);
        EXPECT_EQ(CUtils::GetGoldMinBeforeBuyIAP(), c.lowest);
    }
}

TEST(Wallet, PaysEachDebtOnce) {
    TestStage stage;
    struct Case {
        Kind kind;
        std::function<int()> stock;
    };
    const Case cases[] = {
        {Kind::COIN, Wallet::GetBalance},
        {Kind::BEE, Wallet::GetBee},
        {Kind::HINT, [] { return Prefs::numHint.Get(); }},
        {Kind::PICKUP, [] { return Prefs::numPickUp.Get(); }},
        {Kind::FLASH, [] { return Prefs::numPowUp.Get(); }},
        {Kind::SPIN, [] { return Prefs::NumLuckySpin.Get(); }},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(static_cast<int>(c.kind));
        int before = c.stock();
        int landed = Wallet::Owe({.kind = c.kind, .amount = 3, .from = From::QUEST});
        int flying = Wallet::Owe({.kind = c.kind, .amount = 4});
        // Passing the ticket of the 4 replaces that debt by one of 8 and makes the old ticket
        // void. Paid are 3 by Settle and 8 at unloading: 11, not 15.
        int doubled = Wallet::Owe({.kind = c.kind, .amount = 8}, flying);
        EXPECT_EQ(c.stock(), before);
        EXPECT_TRUE(Wallet::Settle(landed));
        EXPECT_FALSE(Wallet::Settle(landed));
        EXPECT_FALSE(Wallet::Settle(flying));
        EXPECT_EQ(c.stock(), before + 3);
        Scenes::onUnloading();   // The flight is cut off.
        EXPECT_EQ(c.stock(), before + 11);
        EXPECT_FALSE(Wallet::Settle(doubled));
        EXPECT_EQ(c.stock(), before + 11);
    }
}

TEST(Wallet, PaysAtTheNextStartWhatAKillLeftOpen) {
    TestStage stage;
    auto start = [] {
        CPlayerPrefs::Open();
        ConfigController::Start();
    };
    start();
    Grant grant{.amount = 40, .from = From::EVENT_COMPLETED, .extension = "a \"b\"; é"};
    Wallet::Owe(grant);
    Prefs::QuestClaimInDay = 1;
    // The debt is still open, so this start pays it: 200 + 40 = 240. The start after it must not
    // pay again.
    start();
    EXPECT_EQ(Prefs::QuestClaimInDay, 1);
    EXPECT_EQ(Wallet::GetBalance(), 240);
    start();
    EXPECT_EQ(Wallet::GetBalance(), 240);
}

}   // namespace
