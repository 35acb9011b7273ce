/*
 * Runs the Black Friday sale against a clock set shortly before midnight or on chosen days. It
 * checks that each deal goes once a day, that an unclaimed gift is still given, and that the sale
 * opens and closes with its week. Sale prepares the player and the open dialog; the deals of the
 * day lie in two Prefs columns, which the tests overwrite to know what is on offer.
 */
#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "game/monetization/sales/black_friday_deals.h"
#include "game/monetization/sales/black_friday_sale_dialog.h"
#include "game/monetization/sales/deal_slip.h"
#include "game/monetization/sales/sales.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_offers.h"
#include "game/state/prefs_progress.h"
#include "tests/test_stage.h"

namespace {

// A player who has come far enough for the sale.
struct Sale : TestStage {
    explicit Sale(DateTime now) : TestStage(now) {
        Add<DialogControllerNew>();
        Prefs::unlockedSubWorld = 2;
        dialog = Open<BlackFridaySaleDialog>("black_friday_sale_dialog");
        dialog->SetShowing(true);
        Step(0.5f);
    }
    // Empty once the dialog is destroyed, so a test that lets the sale end must check it before
    // use.
    Ref<BlackFridaySaleDialog> dialog;
};

}   // namespace

TEST(BlackFriday, SellsEachDealOnceADay) {
    Sale sale(DateTime::Of(2026, 11, 27, 23, 59, 50));
    Prefs::Column1Black = 2;
    // The same number means something else in each column: 9 is a deal here, but in the first
    // column it marks the gift as taken.
    Prefs::Column2Black = 9;   // Five bees for 24 coins.
    CurrencyController::SetBalance(23);
    for (int touch = 0; touch < 2; ++touch) {
        sale.dialog->free->buyButton->click();
        sale.dialog->item->buyButton->click();
    }
    // Of four clicks only the first on the gift counts. The item costs 24, one more than the
    // balance, and the refusal must not use up its deal.
    EXPECT_EQ(CurrencyController::GetBee(), 1);
    EXPECT_TRUE(BlackFridayDeals::CanBuyItem());
    CurrencyController::SetBalance(50);
    for (int touch = 0; touch < 2; ++touch)
        sale.dialog->item->buyButton->click();
    // One bee and five more, for 50 - 24 = 26 coins left: the second click bought nothing.
    EXPECT_EQ(CurrencyController::GetBee(), 6);
    EXPECT_EQ(CurrencyController::GetBalance(), 26);
    EXPECT_FALSE(sale.dialog->item->buyButton->ActiveSelf());
    sale.Step(12);   // Past midnight.
    EXPECT_TRUE(sale.dialog->item->buyButton->ActiveSelf());
    EXPECT_TRUE(sale.dialog->free->buyButton->ActiveSelf());
}

TEST(BlackFriday, ClosesWhenTheWeekIsOver) {
    Sale sale(DateTime::Of(2026, 11, 30, 23, 59, 55));
    EXPECT_TRUE(sale.dialog && sale.dialog->IsShowing());
    sale.Step(7);
    EXPECT_FALSE(sale.dialog && sale.dialog->IsShowing());
}

TEST(BlackFriday, GivesWhatIsFreeAsItsDayEnds) {
    for (int day : {27, 30}) {   // The last one, too.
        SCOPED_TRACE(day);
        Sale sale(DateTime::Of(2026, 11, day, 23, 59, 55));
        Prefs::Column1Black = 2;   // A bee.
        sale.Step(7);
        // Nobody has clicked: the gift is handed out as the day changes. After the 27th a new one
        // follows, after the 30th none.
        EXPECT_EQ(CurrencyController::GetBee(), 1);
        EXPECT_EQ(BlackFridayDeals::CanClaimFree(), day == 27);
    }
}

TEST(BlackFriday, DrawsOneDealADay) {
    TestStage stage;
    Prefs::Column1Black = 9;   // Taken.
    BlackFridayDeals::BeginDay(DateTime::Of(2026, 11, 27));
    EXPECT_TRUE(BlackFridayDeals::CanClaimFree());
    Prefs::Column1Black = 9;
    // Only a later date draws anew. Otherwise setting the clock back and forth would yield a gift
    // each time.
    for (int day : {27, 26}) {   // The clock was set back.
        BlackFridayDeals::BeginDay(DateTime::Of(2026, 11, day));
        EXPECT_FALSE(BlackFridayDeals::CanClaimFree());
    }
    BlackFridayDeals::BeginDay(DateTime::Of(2026, 11, 28));
    EXPECT_TRUE(BlackFridayDeals::CanClaimFree());
}

TEST(BlackFriday, OpensWithItsWeekAndLevel) {
    struct Case {
        int level;   // Its index.
        DateTime now;
        const char* left;
    };
    // Index 7 is the first level with the sale. From ten on the 27th to the end of the 30th it is
    // a moment less than 3 days and 14 hours, and the started hour is cut off.
    for (const Case& c : {Case{6, DateTime::Of(2026, 11, 27, 10), ""},
                          {7, DateTime::Of(2026, 11, 27, 10), "3d 13h"},
                          {7, DateTime::Of(2026, 11, 22, 23), ""}}) {
        TestStage stage(c.now);
        stage.Add<DialogControllerNew>();
        ConfigController::SetLevelMaxReached(c.level);
        EXPECT_EQ(Sales::TextTimeSaleShort(DialogType::BlackFridaySaleDialog), c.left);
    }
}
