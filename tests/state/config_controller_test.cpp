/*
 * Checks how the newest level, scores, versions and old progress are handled when the game starts
 * or moves on. Tables of cases run against one TestStage, and what a case stores is still there
 * for the next unless DeleteAll() clears it, so the order of steps within a case matters.
 */
#include <gtest/gtest.h>

#include "game/state/cutils_install.h"
#include "game/state/cutils_play.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_progress.h"
#include "tests/test_stage.h"

namespace {

using Config = ConfigController;

TEST(ConfigController, EndsWithTheContentOfEachLanguage) {
    TestStage stage;
    struct Case {
        int language;
        Position unlocked;
        bool out;
        Position current;
    };
    // Each language has its own last level. Just past it, language 0 stays at the position after
    // it, {666, 10, 0}, while 1 and 2 go back to their last level, language 1 even from {113, 0,
    // 0}.
    for (const Case& c : {
             Case{0, {666, 9, 9}, false, {666, 9, 9}},   // Level 100000.
             Case{0, {666, 10, 0}, true, {666, 10, 0}},
             Case{1, {112, 9, 9}, false, {112, 9, 9}},   // Level 16900.
             Case{1, {112, 10, 0}, true, {112, 9, 9}},
             Case{1, {113, 0, 0}, true, {112, 9, 9}},
             Case{2, {113, 4, 9}, false, {113, 4, 9}},   // Level 17000.
             Case{2, {113, 5, 0}, true, {113, 4, 9}},
         }) {
        SCOPED_TRACE(Join(c.language, ": ", c.unlocked.Index()));
        CPlayerPrefs::DeleteAll();
        CUtils::SetIDLanguage(c.language);
        Config::SetLevelMaxReached(c.unlocked.Index());
        // Asked before CheckSetMaxLevel(), after which the current level is expected to be
        // settled.
        EXPECT_EQ(Config::IsOutOfMainLevel(), c.out);
        Config::CheckSetMaxLevel();
        EXPECT_EQ(Position::At(Config::GetLevelCurrent()), c.current);
    }
}

TEST(ConfigController, ScoresAllLevelsUpToTheNewest) {
    TestStage stage;
    struct Case {
        Position unlocked;
        int score;
    };
    // The first level alone is worth 10, which is also the score expected of a new player further
    // down.
    for (const Case& c : {Case{{0, 0, 0}, 10}, Case{{0, 1, 0}, 111}, Case{{1, 0, 1}, 2600}}) {
        Config::SetLevelMaxReached(c.unlocked.Index());
        EXPECT_EQ(Config::HandleScoreUser(), c.score);
    }
}

TEST(ConfigController, ComparesVersionsAsNumbers) {
    struct Case {
        const char *first, *second;
        int result;
    };
    // 1 and -1 say which version is higher, -2 that they can't be compared. 1.10.0 is above 1.9.4
    // because 10 > 9. An empty text, a missing third part or an x gives -2, unless an earlier part
    // has decided: in 2.x.0 the 2 has. Spaces around a version and a fourth part of 0 change
    // nothing.
    for (const Case& c : {
             Case{"1.9.3", "1.9.4", -1},
             Case{"1.9.4", "1.9.4.0", 0},
             Case{"1.10.0", "1.9.4", 1},
             Case{" 1.9.4 ", "1.9.4", 0},
             Case{"1.9", "1.9.4", -2},
             Case{"1.x.0", "1.9.4", -2},
             Case{"2.x.0", "1.9.4", 1},
             Case{"", "1.9.4", -2},
         }) {
        EXPECT_EQ(Config::CompareVersion(c.first, c.second), c.result) << c.first;
    }
}

TEST(ConfigController, AsksOnlyOldInstallsToConvert) {
    TestStage stage;
    struct Case {
        const char* installed;
        bool due;
    };
    // No stored version counts as old. The line runs between 2.1.6 and 2.1.7; 2.1.10 and 10.0.0
    // would fall on the wrong side of it if they were compared as text.
    for (const Case& c : {Case{"", true}, Case{"2.1.6", true}, Case{"2.1.7", false},
                          Case{"2.1.10", false}, Case{"2.2.0", false}, Case{"10.0.0", false}}) {
        CUtils::SetVerInstallApp(c.installed);
        EXPECT_EQ(CUtils::GetConvertVersion(), c.due) << c.installed;
    }
    // The flag outweighs the version: an empty one was due above and no longer is.
    CUtils::SetVerInstallApp("");
    Prefs::IsConvertNewVersion = true;
    EXPECT_FALSE(CUtils::GetConvertVersion());
}

TEST(ConfigController, KnowsANewPlayerForOneRun) {
    TestStage stage;
    Config::Start();
    EXPECT_TRUE(Config::instance.isNewUser);
    EXPECT_FALSE(CUtils::GetConvertVersion());
    EXPECT_EQ(CUtils::GetScoreUser(), 10);
    // The second start finds what the first has stored, so the player isn't new any more.
    Config::Start();
    EXPECT_FALSE(Config::instance.isNewUser);
}

TEST(ConfigController, ForgetsHowLettersStoodInOldLevels) {
    TestStage stage;
    // Level 5 is the newest, so the start clears the letters of 4 and keeps those of 5. Daily ones
    // are kept apart and stay, even for level 3.
    Prefs::unlockedLevel = 5;
    for (int level : {3, 4, 5})
        Prefs::SetPanWordIndexes(0, 0, level, {1, 0});
    Prefs::SetPanWordIndexesDaily(0, 0, 3, {1, 0});
    ConfigController::Start();
    EXPECT_TRUE(Prefs::GetPanWordIndexes(0, 0, 4).empty());
    EXPECT_FALSE(Prefs::GetPanWordIndexes(0, 0, 5).empty());
    EXPECT_FALSE(Prefs::GetPanWordIndexesDaily(0, 0, 3).empty());
}

TEST(ConfigController, MovesOldPlayersPastTheLevelThatWasTheLast) {
    TestStage stage;
    struct Case {
        const char* installed;
        int reached, after, daily, dailyAfter;
    };
    // An install of 1.9.3 that stands exactly at 15149 moves on by one, and so does 1934 in the
    // daily levels. 15148 and 9 stay, and with 1.9.4 nothing moves.
    for (const Case& c :
         {Case{"1.9.3", 15149, 15150, 1934, 1935}, Case{"1.9.3", 15148, 15148, 9, 9},
          Case{"1.9.4", 15149, 15149, 1934, 1934}}) {
        CPlayerPrefs::DeleteAll();
        CUtils::SetVerInstallApp(c.installed);
        Config::SetLevelMaxReached(c.reached);
        Prefs::currentLevelDaily = c.daily;
        // The second run must change nothing more: 15150 isn't moved on to 15151.
        for (int run = 0; run < 2; ++run) {
            Config::CheckUpdateNewLevel();
            EXPECT_EQ(Config::GetLevelMaxReached(), c.after);
            EXPECT_EQ(Prefs::currentLevelDaily, c.dailyAfter);
        }
    }
}

}   // namespace
