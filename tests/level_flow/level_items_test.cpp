/*
 * Checks the rules that decide which extras a level has: bees, the squirrel, counters and the
 * video that pays bees. Most rules are asked directly after the stored level and stocks have been
 * set, without a play scene. The counters need one, as they share their place on the board with a
 * sign.
 */
#include "game/level_flow/level_items.h"

#include <gtest/gtest.h>

#include "game/events/countdown_gift.h"
#include "game/events/weekday/event_kinds.h"
#include "game/play/solved_level.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "tests/level_flow/play_stage.h"

TEST(LevelItems, BeesFlyFromLevelTwentyOnForThoseWhoHaveSome) {
    struct Case {
        int level;
        int bees;
        double freeSeconds;   // Of a quest's unlimited bees.
        bool has;
    };
    // Level 19 has both a stock and free time and still gets no bees. From 20 on either is enough,
    // and free time that ended a minute ago no longer counts.
    for (const Case& c : {Case{19, 5, 60, false},
                          {20, 1, 0, true},
                          {20, 0, 60, true},
                          {20, 0, -60, false},
                          {300, 0, 0, false}}) {
        TestStage stage;
        CurrencyController::SetBee(c.bees);
        Prefs::TimeLimitedFirefly = Clock::Now().AddSeconds(c.freeSeconds);
        EXPECT_EQ(LevelItems::HasBee(c.level), c.has) << c.level << " " << c.bees;
    }
}

TEST(LevelItems, TheSquirrelComesToNewestLevelsOnly) {
    TestStage stage;
    std::string with;
    // Each level is first made the newest one, since the squirrel depends on that too. Gathering
    // the levels in one string shows at a glance which of them differ.
    for (int level = 28; level <= 71; ++level) {
        ConfigController::SetLevelMaxReached(level - 1);
        ConfigController::CheckSetMaxLevel();
        if (LevelItems::HasSquirrel(level)) with += Join(level, " ");
    }
    EXPECT_EQ(with, "31 32 33 40 50 60 70 ");
    // Level 40 is in the list above, but loses its squirrel once it is an older level.
    ConfigController::SetLevelMaxReached(200);
    EXPECT_FALSE(LevelItems::HasSquirrel(40));
}

// The gift of a key stands where the sign against short words does, which goes where the counters
// come.
TEST(LevelItems, TheirCountersTakeThePlaceOfTheSign) {
    PlayStage stage(9);
    CountdownGift::AddEvent(TYPE_BUTTERFLY::ORANGE_BTF);
    const Component& sign = *BoardBase::current->forbiddenContent;
    for (TypeCell badge : {TypeCell::BUTTER_GARDEN, TypeCell::BUTTERFLY_TOURNAMENT}) {
        SCOPED_TRACE(static_cast<int>(badge));
        // Long enough for the counter of the round before to leave, so that the sign has to stand
        // again.
        stage.Step(3);
        EXPECT_TRUE(sign.Active());
        MainController::instance->items->ShowItemCounter(badge);
        stage.Step(0.1f);
        EXPECT_FALSE(sign.Active());
    }
}

TEST(LevelItems, AVideoThatPaysBeesIsOfferedEveryThirdLevel) {
    struct Case {
        int solved;
        int newest;
        int offered;   // Before,
        int next;      // and after.
    };
    // An offer due at 40 moves to 43 when level 40 is solved as the newest. Solving 41 leaves it
    // there, so it isn't pushed on by levels in between.
    for (const Case& c : {Case{40, 40, 40, 43},
                          {41, 41, 43, 43},
                          {36, 36, 36, 36},      // Too early.
                          {40, 50, 40, 40}}) {   // An older level again.
        TestStage stage;
        ConfigController::SetLevelMaxReached(c.newest - 1);
        Prefs::SetCurrentPosition(Position::At(c.solved - 1));
        CUtils::SetLevelVideoRewardBee(c.offered);
        SolvedLevel::Note();
        SolvedLevel::Advance();
        EXPECT_EQ(CUtils::GetLevelVideoRewardBee(), c.next) << c.solved;
    }
}
