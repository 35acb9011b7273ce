/*
 * Checks when a sale counts as running: by its stored end time, by whether ads are already
 * removed, and by the event the server announces. The stage's clock supplies the current time,
 * while the banner's settings are static and must be cleared by hand.
 */
#include "game/monetization/sales/sales.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/store/preference_store.h"
#include "game/monetization/sales/banner_sale.h"
#include "game/shell/dialog_type.h"
#include "game/state/cutils_offers.h"
#include "tests/test_stage.h"

TEST(Sales, RunUntilTheirLastSecond) {
    TestStage stage;
    CUtils::SetTimeOffDoubleGoldSale(Clock::Now().AddSeconds(5));
    EXPECT_TRUE(Sales::CheckTimeShowSale(DialogType::SaleDoubleGold));
    EXPECT_EQ(Sales::TextTimeSaleShort(DialogType::SaleDoubleGold), "0m 5s");
    EXPECT_EQ(Sales::TextTimeSale(DialogType::SaleDoubleGold), "LIMITED TIME: 0mins:5secs");
    // Half a second is left of the five, but the countdown would read zero, so the sale must be
    // over already.
    stage.Step(4.5f);
    EXPECT_FALSE(Sales::CheckTimeShowSale(DialogType::SaleDoubleGold));
    EXPECT_EQ(Sales::TextTimeSaleShort(DialogType::SaleDoubleGold), "");
    for (const char* stored : {"", "rubbish", "2026|99|99|10|0|0"}) {
        CPlayerPrefs::SetString("time_end_special_sale", stored);
        EXPECT_FALSE(Sales::CheckTimeShowSale(DialogType::SaleSpecial)) << stored;
    }

    CUtils::SetTimeEndRemoveAdsSale(DateTime::Of(2026, 12, 23));
    EXPECT_TRUE(Sales::CheckTimeShowSale(DialogType::SaleRemoveAds));
    EXPECT_TRUE(Sales::IsSaleReady(DialogType::SaleRemoveAds));
    // Time is still left, so only the removal of ads can end this sale.
    CUtils::SetRemoveAds(true);
    EXPECT_FALSE(Sales::CheckTimeShowSale(DialogType::SaleRemoveAds));
    EXPECT_FALSE(Sales::IsSaleReady(DialogType::SaleRemoveAds));
}

TEST(Sales, RunAsTheServerAnnounces) {
    struct Case {
        const char* start;
        const char* end;
        bool runs;
    };
    // The stage's clock stands at about ten in the morning. The fourth start has five numbers
    // instead of six and must not count as a time.
    for (const Case& c : {Case{"2026-12-22-09-59-59", "2026-12-23-00-00-00", true},
                          {"2026-12-22-10-1-0", "2026-12-23-0-0-0", false},
                          {"2026-12-20-0-0-0", "2026-12-22-10-0-0", false},
                          {"2026-12-20-0-0", "2026-12-23-0-0-0", false},
                          {"rubbish", "", false}}) {
        TestStage stage;
        BannerSale::config = {.typeEvent = "special", .timeStart = c.start, .timeEnd = c.end};
        EXPECT_FALSE(Sales::IsHasSpecialEvent());   // Its pictures are still to come.
        BannerSale::picturesReady = true;
        EXPECT_EQ(Sales::IsHasSpecialEvent(), c.runs) << c.start;
        // Both are static and would reach the next case.
        BannerSale::config.reset();
        BannerSale::picturesReady = false;
    }
}
