/*
 * Checks the daily scratch ticket: one prize a day, the same one that is shown, also when midnight
 * passes or the clock jumps back, and prizes drawn by fixed chances.
 */
#include "game/monetization/shop/daily_shopping_reward.h"

#include <gtest/gtest.h>

#include <map>

#include "engine/draw/label.h"
#include "game/monetization/shop/scratch.h"
#include "game/state/currency_controller.h"
#include "tests/test_stage.h"

// Past midnight, with the shop open: also yesterday's that still lies there.
TEST(DailyShoppingReward, PaysOneTicketADay) {
    for (bool isLate : {false, true}) {
        SCOPED_TRACE(isLate);
        TestStage stage(DateTime::Of(2026, 12, 22, 23, 59, 30));
        auto& reward = stage.Open<DailyShoppingReward>("daily_shopping_reward");
        // Completes the ticket twice, as only one may pay, waits for the coins to arrive and
        // returns what was gained.
        const auto rub = [&] {
            const int before = CurrencyController::GetBalance();
            reward.scratch->onCompleteScratch();
            reward.scratch->onCompleteScratch();
            stage.Step(5);
            return CurrencyController::GetBalance() - before;
        };
        stage.Frames(2);
        if (isLate) stage.Step(40);
        // Read before rubbing, since a new ticket may replace the text afterwards.
        const std::string shown = reward.goldText->ShownText();
        EXPECT_EQ(Join("x", rub()), shown);
        // Rubbed after midnight, yesterday's ticket pays and today's is still to come; rubbed
        // before, there is none left.
        EXPECT_EQ(reward.ticket->ActiveSelf(), isLate);
        if (!isLate) {
            EXPECT_EQ(rub(), 0);
        }
        stage.Step(30);
        EXPECT_TRUE(reward.ticket->ActiveSelf());
        EXPECT_GE(rub(), 10);
        EXPECT_EQ(rub(), 0);
    }
}

TEST(DailyShoppingReward, LosesOneDayToAClockThatRanAhead) {
    TestStage stage(DateTime::Of(2031, 12, 22, 12));
    EXPECT_GT(DailyShoppingReward::EarnFreeStarShopNewDay(Clock::Now().Date()), 0);
    Clock::SetNow(DateTime::Of(2026, 12, 22, 12));
    stage.Open<DailyShoppingReward>("daily_shopping_reward");
    stage.Frames(2);
    // Opening the shop brings the stored day back to the present. That costs the 22nd, but without
    // it the player would wait until 2031.
    EXPECT_FALSE(DailyShoppingReward::CanEarnStarShopNewDay());
    Clock::SetNow(DateTime::Of(2026, 12, 23, 12));
    EXPECT_TRUE(DailyShoppingReward::CanEarnStarShopNewDay());
}

TEST(DailyShoppingReward, DrawsItsPrizesByTheirChances) {
    TestStage stage;
    std::map<int, int> drawn;
    for (int i = 0; i < 10'000; ++i)
        ++drawn[DailyShoppingReward::SetGoldEarn()];
    EXPECT_EQ(drawn.size(), 4u);
    // 56 percent of 10,000 draws are 5600; the 200 allowed are about four standard deviations
    // there.
    for (const auto& [coins, percent] : {std::pair{10, 56}, {20, 30}, {50, 12}, {100, 2}})
        EXPECT_NEAR(drawn[coins], percent * 100, 200) << coins;
}
