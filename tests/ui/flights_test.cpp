/*
 * Checks the icons that fly to a counter when the player gets something: when the reward is paid,
 * when the two callbacks come and what happens if flights overlap, have no icons or lose their
 * scene. MonoUtils starts the flights, CurrencyController and Prefs hold what is owned, and Step
 * moves time on between the checks. The callbacks add words to a string, so one comparison covers
 * both their number and their order. The last test watches the coin counter itself, without a
 * flight.
 */
#include <gtest/gtest.h>

#include "engine/core/enum_names.h"
#include "engine/core/scenes.h"
#include "engine/ui/plate.h"
#include "game/state/prefs_boosters.h"
#include "game/ui/effects/move_acorn_anim.h"
#include "game/ui/mono_utils.h"
#include "tests/test_stage.h"

namespace {

constexpr VirtualCurrencyFrom kQuest = VirtualCurrencyFrom::QUEST;

}   // namespace

TEST(Flights, PayOnceWhenTheLastCoinLandsAndThenCallBack) {
    TestStage stage;
    stage.Open("gold_indicator");
    const int before = CurrencyController::GetBalance();
    std::string calls;
    MonoUtils::MoveGolds({.amount = 500, .from = kQuest}, {.done = [&] { calls += "done "; },
                                                           .credited = [&] { calls += "paid "; }});
    // While coins are on their way the gold indicator is drawn in the effects' layer; it returns
    // to its own after the end.
    EXPECT_EQ(MonoUtils::rightButtonGold->DrawnAt().layer, Layer::UIEffect);
    stage.Step(0.65f);
    // The whole sum comes in one payment, between 0.65 and 0.9 seconds; done follows by 1.5.
    EXPECT_EQ(CurrencyController::GetBalance(), before);
    stage.Step(0.25f);
    EXPECT_EQ(CurrencyController::GetBalance(), before + 500);
    EXPECT_EQ(calls, "paid ");
    stage.Step(0.6f);
    EXPECT_EQ(calls, "paid done ");
    EXPECT_EQ(MonoUtils::rightButtonGold->DrawnAt().layer, Layer::Default);
}

// Whatever it is: paid once, told in that step, done after the last landing.
TEST(Flights, PayEveryKindOfReward) {
    using Kind = VirtualCurrencyNameType;
    struct Case {
        Kind kind;
        int (*owned)();
    };
    for (const Case& c : {Case{Kind::COIN, CurrencyController::GetBalance},
                          Case{Kind::SPIN, [] { return Prefs::NumLuckySpin.Get(); }},
                          Case{Kind::HINT, [] { return Prefs::numHint.Get(); }},
                          Case{Kind::PICKUP, [] { return Prefs::numPickUp.Get(); }},
                          Case{Kind::FLASH, [] { return Prefs::numPowUp.Get(); }},
                          Case{Kind::BEE, CurrencyController::GetBee}}) {
        for (bool scatters : {false, true}) {
            SCOPED_TRACE(std::string(EnumName(c.kind)) + (scatters ? ", scattered" : ""));
            TestStage stage;
            const int before = c.owned();
            std::string calls;
            // Looks at the balance during the call: "early" in the result would mean that the
            // callback came before the payment.
            const auto paid = [&] { calls += c.owned() == before + 7 ? "paid " : "early "; };
            // The reward is booked as owed first, and the ticket stands for that one debt.
            const int ticket =
                CurrencyController::Owe({.kind = c.kind, .amount = 7, .from = kQuest});
            const Flight flight{
                .done = [&] { calls += "done "; }, .credited = paid, .scatters = scatters};
            MonoUtils::MoveReward(ticket, flight);
            // Coins are paid on landing, all other kinds at the call itself, before any time has
            // passed.
            EXPECT_EQ(calls, c.kind == Kind::COIN ? "" : "paid ");
            stage.Step(0.4f);   // Nothing has landed.
            EXPECT_EQ(calls, c.kind == Kind::COIN ? "" : "paid ");
            stage.Step(2);
            EXPECT_EQ(calls, "paid done ");
            // The same ticket again: both callbacks come at once, without a Step, but nothing more
            // is paid.
            MonoUtils::MoveReward(ticket, flight);
            EXPECT_EQ(calls, "paid done paid done ");
            EXPECT_EQ(c.owned(), before + 7);
        }
    }
}

// They once shared their count, timing and callback.
TEST(Flights, ThatOverlapKeepApart) {
    TestStage stage;
    stage.Open("gold_indicator");
    const int before = CurrencyController::GetBalance();
    // One count for each flight, so that a callback lost to another flight shows as a 0 beside a
    // 2.
    int done[5] = {};
    auto flight = [&done](int which, int icons = 3) {
        return Flight{.done = [&done, which] { ++done[which]; }, .icons = icons};
    };
    MonoUtils::MoveGolds({.amount = 10, .from = kQuest}, flight(0));
    MonoUtils::MoveItems(TypeMaterial::HINT, flight(1, 14));
    stage.Step(0.1f);
    MonoUtils::MoveGolds({.amount = 7, .from = kQuest}, flight(2));
    MonoUtils::MoveGolds(TypeMaterial::SPIN, flight(3));
    MonoUtils::MoveGolds("icons/gift", flight(4));
    // The coins of the first and third flights share the indicator, which may go back to its layer
    // only after the last of them.
    EXPECT_EQ(MonoUtils::rightButtonGold->DrawnAt().layer, Layer::UIEffect);
    stage.Step(4);
    for (int count : done)
        EXPECT_EQ(count, 1);
    // Just the two flights with an amount pay, 10 and 7; the others merely show icons.
    EXPECT_EQ(CurrencyController::GetBalance(), before + 17);
    EXPECT_EQ(MonoUtils::rightButtonGold->DrawnAt().layer, Layer::Default);
}

TEST(Flights, WithNothingToFlyCallBackAtOnce) {
    TestStage stage;
    int done = 0;
    MonoUtils::MoveItems(TypeMaterial::HINT, {.done = [&] { ++done; }, .icons = 0});
    MonoUtils::MoveGolds(TypeMaterial::SPIN, {.done = [&] { ++done; }, .icons = 0});
    MoveAcornAnim::Play({.count = 0, .done = [&] { ++done; }});
    // No Step comes before this: with no icon to wait for, done is called within the call itself.
    EXPECT_EQ(done, 3);
}

TEST(Flights, ArePaidWhenTheirSceneEnds) {
    TestStage stage;
    const int before = CurrencyController::GetBalance();
    bool done = false;
    MonoUtils::MoveGolds({.amount = 30, .from = kQuest}, {.done = [&] { done = true; }});
    stage.Step(0.3f);
    // Loaded at 0.3 seconds, before the coins are paid. The money must still arrive, but done must
    // not be called, since what it refers to may have gone with the scene.
    Scenes::Load("motion_page");
    stage.Step(2);
    EXPECT_EQ(CurrencyController::GetBalance(), before + 30);
    EXPECT_FALSE(done);
}

// Seven icons: a ring with one in each sixth, and one that flies alone.
TEST(Flights, ScatterInRings) {
    TestStage stage;
    auto points = MoveAcornAnim::HoverPoints({100, 0}, 7);
    ASSERT_EQ(points.size(), 7u);
    std::vector<int> sixths;
    for (int i = 0; i < 6; ++i) {
        Vec2 way = points[i] - Vec2{100, 0};
        // The angle counted in sixths runs from -3 to 3; adding 6 and taking the remainder makes
        // it 0 to 5. So -120 degrees gives -2 and then 4, and both 180 and -180 give 3.
        sixths.push_back(static_cast<int>(std::lround(std::atan2(way.y, way.x) / (M_PI / 3)) + 6) %
                         6);
    }
    std::ranges::sort(sixths);
    EXPECT_EQ(sixths, (std::vector{0, 1, 2, 3, 4, 5}));
}

TEST(CoinCounter, CountsUpToWhatIsAddedAndDownAtOnce) {
    TestStage stage;
    auto& counter = stage.Open<Plate>("gold_indicator");
    stage.Frames(2);
    auto shown = [&counter] { return std::stoi(counter.label->ShownText()); };
    EXPECT_EQ(shown(), 200);
    CurrencyController::CreditBalance(1000, kQuest, VirtualCurrencyValueType::FREE);
    // On the way from 200 to 1200: the number shown lags behind the balance, which already has it
    // all.
    stage.Step(0.25f);
    EXPECT_GT(shown(), 500);
    EXPECT_LT(shown(), 1000);
    stage.Step(0.4f);
    EXPECT_EQ(shown(), 1200);
    CurrencyController::DebitBalance(ItemName::HINT, 100);
    // No frame has run since the debit, so a lower number has to be shown at once.
    EXPECT_EQ(shown(), 1100);
}
