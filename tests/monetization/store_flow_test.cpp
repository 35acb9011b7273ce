/*
 * Drives purchases from the touch on an offer to the payment, through kills, late or missing
 * answers, damaged files and new devices. `LocalStore` answers by itself in the manner a test
 * sets, while `PhoneStore` collects the requests until the test answers them. A `TestDevice` holds
 * the files, so a second `TestGame` on the same data is a restart. The last tests compare the
 * offers' prices with their contents. Clock, network and store service are shared by the whole
 * process, so a test that changes the network or the service puts it back.
 */
#include "game/monetization/shop/store_flow.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <fstream>

#include "engine/core/worker.h"
#include "game/analytics/user_detect_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/language_control.h"
#include "game/monetization/membership/vip_offer.h"
#include "game/monetization/shop/item_shop.h"
#include "game/monetization/shop/offers.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_offers.h"
#include "game/ui/toast.h"
#include "platform/services.h"
#include "platform/test_purchase.h"
#include "tests/phone_store.h"
#include "tests/test_game.h"

namespace {

using Answer = platform::LocalStore::Answer;
using Membership = platform::LocalStore::Membership;

// The short step gives the flow time to open the store's panel, which `Agree` then looks for.
void Touch(TestGame& game, PlacementIAP placement) {
    StoreFlow::Buy(placement, {});
    game.Step(0.1f);
}

// Does nothing when no panel is open, so a touch that was refused can't be agreed to by mistake.
// The panels hang below the persistent root, not in the current scene.
void Agree() {
    for (TestPurchase* panel : Scenes::Persistent().GetInChildren<TestPurchase>())
        panel->OnBuy();
}

// Settles first, so that coins which are granted but still on their way are in the balance that
// tests compare.
int Coins() {
    CurrencyController::SettleAll();
    return CurrencyController::GetBalance();
}

// The way of answering outlasts a test, so it is set at both ends, also when an ASSERT returns
// early. Tests declare it first, so it is destroyed after their games.
struct Store {
    Store() { platform::LocalPurchases().SetAnswer(Answer::AtOnce); }
    ~Store() { platform::LocalPurchases().SetAnswer(Answer::AtOnce); }
};

}   // namespace

// Touch, agreement, the store's answer, the frame that pays, `Finish`: a kill after any frame.
TEST(StoreFlow, PaysOnceWhereverItIsKilled) {
    Store store;
    // The frames count from the agreement: 0 kills at once, 7 after 7/60 of a second.
    for (int frames = 0; frames < 8; ++frames) {
        SCOPED_TRACE(frames);
        TestDevice device;
        int before = 0;
        {
            TestGame game(device.Data());
            game.Step(0.5f);
            before = Coins();
            Prefs::IsX2BigestSale = true;   // The offer that was touched; soon it is over.
            Touch(game, PlacementIAP::SALE_BIGEST_IN_SHOP);
            // Switched off before the agreement, so the payment has to follow the offer as it was
            // when touched, not as it is now.
            Prefs::IsX2BigestSale = false;
            game.Step(0.1f);
            Agree();
            game.Step(static_cast<float>(frames) / 60);
            // Comes while the game still exists, so what its orderly end might save can't help.
            device.Kill();
        }
        // The first start may still have to pay. The second must add nothing, which is why the
        // amounts below are compared for equality.
        for (int start = 0; start < 2; ++start) {
            TestGame game(device.Data());
            game.Step(0.5f);
            EXPECT_EQ(Coins(), before + 60'000);
            EXPECT_EQ(Prefs::numHint, 100);
            EXPECT_EQ(Prefs::numPickUp, 100);
            EXPECT_EQ(Prefs::numPowUp, 60);
            EXPECT_EQ(CurrencyController::GetBee(), 100);
            EXPECT_EQ(UserDetectController::numberOfInAppPurchases, 1);
        }
    }
}

// The answer comes in another scene; other touches meanwhile buy nothing.
TEST(StoreFlow, SellsOneAtATimeAndWaitsForALateAnswer) {
    Store store;
    TestDevice device;
    TestGame game(device.Data());
    game.Step(0.5f);
    const int before = Coins();
    platform::LocalPurchases().SetAnswer(Answer::Late);
    Touch(game, PlacementIAP::LV1);
    Agree();
    // The first purchase is still unanswered, so this touch must not start another. Otherwise the
    // 1650 coins of LV2 would show up in the balance below.
    Touch(game, PlacementIAP::LV2);
    Agree();
    // The payment must not depend on the scene in which the purchase was begun.
    Scenes::Load(1);
    game.Step(6);
    EXPECT_EQ(Coins(), before + 300);

    platform::LocalPurchases().SetAnswer(Answer::Fails);
    Touch(game, PlacementIAP::LV1);
    Agree();
    game.Step(0.1f);
    // The same sum as before the failed purchase: the failure neither pays nor takes anything.
    EXPECT_EQ(Coins(), before + 300);
}

// A purchase may wait for a parent until tomorrow, and the store's service may die.
TEST(StoreFlow, SellsOnAfterARequestThatIsNeverAnswered) {
    for (const bool leaves : {false, true}) {
        SCOPED_TRACE(leaves);
        PhoneStore phone;
        TestDevice device;
        TestGame game(device.Data());
        // There are two ways to give up waiting: enough time goes by, or the player leaves the
        // game and returns. In the second case a tenth of a second has to do.
        const auto passes = [&](float seconds) {
            if (leaves) {
                game.Run().Pause();
                game.Run().Resume();
            }
            game.Step(leaves ? 0.1f : seconds);
        };
        game.Step(0.5f);
        EXPECT_FALSE(StoreFlow::HasPrice(PlacementIAP::LV1));
        ASSERT_EQ(phone.prices.size(), 1u);
        // The first request for prices is left unanswered, and after these 16 seconds a second one
        // must have gone out.
        passes(16);
        ASSERT_EQ(phone.prices.size(), 2u);
        phone.TellPrices({.priceText = "$1.99"});
        EXPECT_TRUE(StoreFlow::HasPrice(PlacementIAP::LV1));

        const int before = Coins();
        Touch(game, PlacementIAP::LV1);
        Touch(game, PlacementIAP::LV1);   // Twice by mistake: its sheet is about to open.
        // Repeating the touch at once is passed over in silence. Only a touch two seconds later is
        // told, by a toast, that a purchase is still open, and it sends no request either.
        EXPECT_FALSE(Toast::instance);
        game.Step(2);
        Touch(game, PlacementIAP::LV2);
        EXPECT_TRUE(Toast::instance && Toast::instance->IsShowing());
        EXPECT_EQ(phone.buys.size(), 1u);
        // Now the first purchase no longer blocks others, and the touch on LV2 reaches the store
        // as the second request.
        passes(31);
        Touch(game, PlacementIAP::LV2);
        ASSERT_EQ(phone.buys.size(), 2u);
        phone.Sell(1);
        EXPECT_EQ(Coins(), before + 1650);
        // Giving up the wait doesn't give up the purchase: its 300 coins come on top of the 1650,
        // which makes 1950.
        phone.Sell(0);   // The parent agrees after all.
        EXPECT_EQ(Coins(), before + 1950);
        game.Step(0.5f);
        // Both must be reported as finished, also the one whose answer came after the wait had
        // ended.
        EXPECT_EQ(phone.finished.size(), 2u);
        // This request is never answered either. The player hears of it between 14 and 16 seconds
        // later, not earlier.
        StoreFlow::Restore();
        game.Step(14);
        EXPECT_FALSE(Toast::instance->IsShowing());
        game.Step(2);
        EXPECT_TRUE(Toast::instance->IsShowing());
    }
}

TEST(StoreFlow, WritesPricesThatCanBeRead) {
    struct Case {
        const char* store;
        const char* currency;
        // The price in millionths of the currency's unit: 4'990'000 is 4.99.
        int64_t micros;
        const char* shown;
        int language = 0;
    };
    PhoneStore phone;
    TestDevice device;
    TestGame game(device.Data());
    game.Step(0.5f);
    // The first five texts are shown as the store writes them. The others become the currency's
    // code and a number: 49'990'000 gives 49.99, or 49,99 in language 2. A whole amount loses its
    // decimals, as in BDT 550, while KWD 0.099 keeps three.
    for (const Case& c : {Case{"$4.99", "USD", 4'990'000, "$4.99"},
                          {"4,99\u202f€", "EUR", 4'990'000, "4,99\u202f€"},
                          {"₹450.00", "INR", 450'000'000, "₹450.00"},
                          {"1 990 ₸", "KZT", 1'990'000'000, "1 990 ₸"},
                          {"¥600", "JPY", 600'000'000, "¥600"},
                          {"₪49.99", "ILS", 49'990'000, "ILS 49.99"},
                          {"₪49.99", "ILS", 49'990'000, "ILS 49,99", 2},
                          {"49,90 ₾", "GEL", 49'900'000, "GEL 49.90"},
                          {"৳ 550.00", "BDT", 550'000'000, "BDT 550"},
                          {"\u200f٤٩٫٩٩ ج.م.\u200f", "EGP", 49'990'000, "EGP 49.99"},
                          {"\u200f٠٫٠٩٩ د.ك.\u200f", "KWD", 99'000, "KWD 0.099"}}) {
        // Set for each case, because the language 2 of one case would otherwise stay for the next.
        LanguageControl::instance.SetLanguage(c.language);
        game.Step(0.1f);
        phone.TellPrices({.priceText = c.store, .currency = c.currency, .priceMicros = c.micros});
        EXPECT_EQ(StoreFlow::Price(PlacementIAP::PACK3), c.shown);
    }
}

// Nothing is finished that doesn't lie on the device.
TEST(StoreFlow, PaysAgainWhatAFullDiskHasLost) {
    Store store;
    TestDevice device;
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    // Writing beyond the limit raises this signal, which by default ends the process. Ignored, it
    // lets the write fail with an error, as on a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    // Filled while the first game still runs, but needed after that game is gone.
    std::optional<TestDevice> after;
    int before = 0;
    {
        TestGame game(device.Data());
        game.Step(0.5f);
        before = Coins();
        Touch(game, PlacementIAP::LV1);
        // Brings everything up to the touch onto the disk, so that only the payment can be missing
        // from it later.
        CPlayerPrefs::SaveAndWait();
        // Only the soft limit is lowered. The hard one stays, so the process may raise its limit
        // again afterwards.
        const rlimit full{4096, usual.rlim_max};   // Room for the store's book, not for the game's.
        setrlimit(RLIMIT_FSIZE, &full);
        Agree();
        game.Step(0.5f);
        // The running game has paid, but only in memory.
        EXPECT_EQ(Coins(), before + 300);
        CPlayerPrefs::SaveAndWait();   // In vain.
        // Must come before the copy, whose own writing would otherwise run into the limit too.
        setrlimit(RLIMIT_FSIZE, &usual);
        after.emplace(device);   // Killed now: no frame follows that could still write it.
    }
    Worker::RunPosted();   // What the first game finished at its end was for its own device.
    TestGame game(after->Data());
    game.Step(0.5f);
    // The saved balance lacks the 300 coins, so they must come from the purchase that the store
    // still holds as unfinished.
    EXPECT_EQ(Coins(), before + 300);
}

// Each start finds one file of the store's book damaged, and nothing is bought in between.
TEST(StoreFlow, KeepsItsBookThroughDamageAfterDamage) {
    Store store;
    TestDevice device;
    TestGame game(device.Data());
    game.Step(0.5f);
    Touch(game, PlacementIAP::LV1);
    Agree();
    game.Step(0.5f);
    // The damage alternates between the two files. The count survives only if each reading also
    // repairs the damaged file from the intact one: without that, the second round would leave no
    // good file.
    for (const char* file : {"store.db.copy", "store.db", "store.db.copy"}) {
        ASSERT_TRUE(Files::Write(file, "no database"));
        EXPECT_EQ(platform::LocalPurchases().Sold(), 1) << file;
    }
}

TEST(StoreFlow, GivesBackOnANewDeviceWhatLasts) {
    Store store;
    TestDevice old, fresh;
    int before = 0;
    {
        TestGame game(old.Data());
        game.Step(0.5f);
        before = Coins();
        for (PlacementIAP placement : {PlacementIAP::LV1, PlacementIAP::REMOVE_ADS_IN_SHOP}) {
            Touch(game, placement);
            Agree();
            game.Step(0.5f);
        }
        EXPECT_TRUE(CUtils::IsAdsRemoved());
    }
    // One of the two files is enough.
    std::filesystem::create_directories(fresh.Data());
    // Only the store's book moves over. The game's own data stays behind, so what the new device
    // knows of purchases comes from the store.
    std::filesystem::copy(old.Data() / "store.db.copy", fresh.Data());
    std::ofstream(fresh.Data() / "store.db") << "damaged";
    TestGame game(fresh.Data());
    game.Step(0.5f);
    // Nobody has to ask for it: until then, its sale would offer it a second time.
    EXPECT_TRUE(CUtils::IsAdsRemoved());
    // The player owns this already, so the touch must open no panel that could charge for it.
    Touch(game, PlacementIAP::SALE_REMOVE_ADS_IN_DIALOG);
    EXPECT_TRUE(Scenes::Persistent().GetInChildren<TestPurchase>().empty());
    StoreFlow::Restore();
    game.Step(0.5f);
    // The coins of LV1 were paid on the old device and are used up. Restoring brings back only
    // what lasts.
    EXPECT_EQ(Coins(), before);

    // Who buys it again instead gets the same, and the offer learns of it.
    CUtils::SetRemoveAds(false);
    int sold = 0;
    // The handler refers to a local counter, so it has to be disconnected before the test ends.
    const int offer = StoreFlow::onItemPurchased.Connect([&](PlacementIAP) { ++sold; });
    Touch(game, PlacementIAP::REMOVE_ADS_IN_DIALOG);
    Agree();
    game.Step(0.5f);
    EXPECT_TRUE(CUtils::IsAdsRemoved());
    StoreFlow::onItemPurchased.Disconnect(offer);
    EXPECT_EQ(sold, 1);
    EXPECT_EQ(Coins(), before);
}

// Its first owner's device broke before it could pay; the new one has no piggy bank yet. The
// receipt is of an older version.
TEST(StoreFlow, PaysAPiggyBankOnANewDevice) {
    Store store;
    TestDevice device;
    std::filesystem::create_directories(device.Data());
    std::ofstream(device.Data() / "store.json")
        << R"([{"id": "piggy_bank-1", "product": "piggy_bank"}])";
    TestGame game(device.Data());
    game.Step(0.5f);
    // At least, not exactly, since the coins a new game starts with are in the balance too.
    EXPECT_GE(Coins(), 2400);
}

TEST(StoreFlow, KnowsTheMembershipAlsoOffline) {
    Store store;
    TestDevice device;
    TestGame game(device.Data());
    game.Step(0.5f);
    int told = 0;
    CUtils::onRemoveAds.Connect(Scenes::Persistent(), [&] { ++told; });
    Touch(game, PlacementIAP::SUB_BY_WEEK_IN_DIALOG);
    Agree();
    game.Step(0.1f);
    EXPECT_TRUE(StoreFlow::IsVipActive() && CUtils::IsAdsRemoved() && StoreFlow::HasVipReward());
    EXPECT_EQ(told, 1);   // For reports, and whoever shows ads.
    EXPECT_EQ(Prefs::PendingVipSignUpBonus, 1000);
    StoreFlow::TakeVipReward(Clock::Now().Date());
    EXPECT_FALSE(StoreFlow::HasVipReward());

    // Leaving and returning makes the flow ask the store again, and the step leaves time for the
    // answer. With 0 days it only asks anew.
    const auto inDays = [&game](int days) {
        Clock::SetNow(Clock::Now().AddDays(days));
        game.Run().Pause();
        game.Run().Resume();
        game.Step(1.5f);
    };
    // Taken while the clock ran ahead: it costs the day, not all until then.
    Clock::SetNow(Clock::Now().AddDays(400));
    StoreFlow::TakeVipReward(Clock::Now().Date());
    Clock::SetNow(Clock::Now().AddDays(-400));
    game.Step(1.5f);
    EXPECT_FALSE(StoreFlow::HasVipReward());
    inDays(1);
    EXPECT_TRUE(StoreFlow::HasVipReward());
    StoreFlow::TakeVipReward(Clock::Now().Date());
    // Seven days use up the week that was bought, so only a renewal can keep the membership
    // active.
    inDays(7);   // Has renewed itself.
    EXPECT_TRUE(StoreFlow::IsVipActive() && StoreFlow::HasVipReward());
    Http::offline = true;
    inDays(8);   // Perhaps again: that can't be known.
    // Offline the membership is neither active nor expired. Ads return, but nobody is told that it
    // has ended.
    EXPECT_FALSE(StoreFlow::IsVipActive() || StoreFlow::HasVipExpired() || CUtils::IsAdsRemoved());
    Http::offline = false;
    inDays(0);
    EXPECT_TRUE(StoreFlow::IsVipActive());
    // From now on it won't renew itself, but the days already paid for still count: it stays
    // active now and has expired eight days later.
    platform::LocalPurchases().SetMembership(Membership::RunsOut);
    inDays(0);
    EXPECT_TRUE(StoreFlow::IsVipActive());
    EXPECT_FALSE(StoreFlow::HasVipExpired());
    inDays(8);
    EXPECT_TRUE(StoreFlow::HasVipExpired());
    // Wooed back with the day's coins, and only when those can be had.
    EXPECT_TRUE(VipOffer::HasShowVipReSub());
    StoreFlow::TakeVipReward(Clock::Now().Date());
    EXPECT_FALSE(VipOffer::HasShowVipReSub());
}

// Each row that waits for its price asks anew when others get theirs.
TEST(StoreFlow, WritesPricesInTheLanguageThatIsChosen) {
    TestDevice device;
    TestGame game(device.Data());
    game.Step(0.5f);
    // Going back to the first language shows that the price follows each change and doesn't stay
    // as it was first fetched.
    for (const auto& [language, price] : {std::pair{1, "4,99 €"}, std::pair{0, "$4.99"}}) {
        LanguageControl::instance.TYPE = LanguageControl::IdToLanguage(language);
        LanguageControl::instance.ChangeIdLanguage();
        game.Step(0.1f);
        EXPECT_EQ(StoreFlow::Price(PlacementIAP::REMOVE_ADS_IN_DIALOG), price);
    }
}

TEST(StoreFlow, LeavesAStoreAloneThatLacksAProduct) {
    struct SmallStore : platform::LocalStore {
        int asked = 0;
        // Leaves one product out of the request, so the answer comes without it, and counts how
        // often the game asks.
        void Products(std::vector<std::string> ids,
                      std::function<void(std::vector<platform::Product>)> done) override {
            ++asked;
            std::erase(ids, "pack_pro");
            LocalStore::Products(std::move(ids), std::move(done));
        }
    } store;
    // Exchanged before the game starts, so that its first request already goes to this store.
    platform::Purchases* before = std::exchange(platform::services.purchases, &store);
    {
        TestDevice device;
        TestGame game(device.Data());
        DialogController::instance->ShowDialog(DialogType::Shop, DialogShow::STACK);
        game.Step(2);
        EXPECT_EQ(StoreFlow::Price(PlacementIAP::PACK2), "$4.99");
        EXPECT_EQ(StoreFlow::Price(PlacementIAP::PACK3), "");
        // A price that never comes must not make the shop ask again and again.
        EXPECT_LT(store.asked, 4);
    }
    // Has to run while the small store still exists and before the usual one is put back.
    Worker::RunPosted();   // The store still answers what was asked last.
    platform::services.purchases = before;
}

TEST(Offers, ShowOnlyWhatTheyGive) {
    TestDevice device;
    TestGame game(device.Data());
    auto& pack = Scenes::Root()->Spawn<ItemShop>("shop_pack");
    pack.placementIAP = PlacementIAP::PACK1;
    game.Step(0.1f);
    // The pack contains flashes but no bees, and the entry of what it lacks is hidden as a whole,
    // through the text's parent.
    EXPECT_TRUE(pack.flashText->Parent()->ActiveSelf());
    EXPECT_FALSE(pack.beeText->Parent()->ActiveSelf());
}

// A larger pack is the better deal, and sales and bundles cost less than their goods alone.
TEST(Offers, AreWorthTheirPrice) {
    Store store;
    TestDevice device;
    TestGame game(device.Data());
    game.Step(0.5f);
    Prefs::NumberCointPiggyBankEvent = 2400;   // The least that is sold.
    std::map<std::string, double, std::less<>> prices;
    std::vector<std::string> ids;
    for (const Offer& offer : Offer::All())
        ids.emplace_back(offer.product);
    platform::services.purchases->Products(ids, [&](const auto& products) {
        for (const platform::Product& product : products)
            prices[product.id] = static_cast<double>(product.priceMicros) / 1e6;
    });
    // The prices may arrive only with this step, and everything below reads them.
    game.Step(0.1f);
    const auto price = [&](PlacementIAP placement) {
        return prices.at(std::string(Offer::At(placement)->product));
    };
    for (const Offer& offer : Offer::All()) {
        // A product that the store didn't name gets 0 here through the map's `[]`, and so fails
        // with its name in the message.
        EXPECT_GT(prices[std::string(offer.product)], 0) << offer.product;
        const Wording words = offer.Words();
        for (std::string_view key : {words.title, words.more, words.price})
            EXPECT_TRUE(key.empty() || DataMultiLanguage::Find(0, key)) << key;
    }

    using enum PlacementIAP;
    // Both lists must run from the smallest pack to the largest, since each is compared with the
    // one before it.
    constexpr std::array kCoins{LV1, LV2, LV3, LV4, LV5};
    constexpr std::array kBees{BEE_PACK1_IN_SHOP, BEE_PACK2_IN_SHOP, BEE_PACK3_IN_SHOP,
                               BEE_PACK4_IN_SHOP};
    const auto coinPrice = [&](PlacementIAP pack) {
        return price(pack) / Offer::ContentsOf(pack).gold;
    };
    const auto beePrice = [&](PlacementIAP pack) {
        return price(pack) / Offer::ContentsOf(pack).bee;
    };
    for (size_t i = 1; i < kCoins.size(); ++i)
        EXPECT_LT(coinPrice(kCoins[i]), coinPrice(kCoins[i - 1]));
    for (size_t i = 1; i < kBees.size(); ++i)
        EXPECT_LT(beePrice(kBees[i]), beePrice(kBees[i - 1]));

    for (PlacementIAP placement : {PACK1, PACK2, PACK3, PACK4, PACK5, SALE_DOUBLE_IN_SHOP,
                                   SALE_SPECIAL_IN_SHOP, SALE_BIGEST_IN_SHOP, PIGGY_BANK_IN_DIALOG,
                                   SALE_DOUBLE_BLACK_FRIDAY, SALE_BIGGEST_BLACK_FRIDAY}) {
        const Goods goods = Offer::ContentsOf(placement);
        // Turns the goods into coins: 1000 coins, 2 hints and 1 flash count as 1000 + 200 + 300 =
        // 1500. Bees are left out.
        const int coins = goods.gold + 100 * goods.hint + 200 * goods.pickUp + 300 * goods.flash;
        // By the best pack that isn't larger.
        double alone = coins * coinPrice(LV1);
        // The last match is the largest such pack, because the list ascends. Goods worth 1500 lie
        // between the 300 coins of LV1 and the 1650 of LV2, so the rate of LV1 applies.
        for (PlacementIAP pack : kCoins)
            if (Offer::ContentsOf(pack).gold <= coins) alone = coins * coinPrice(pack);
        // Being a little cheaper isn't enough: a bundle must save more than a fifth.
        EXPECT_LT(price(placement), 0.8 * alone) << Offer::At(placement)->product;
    }
}
