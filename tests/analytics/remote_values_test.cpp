/*
 * Feeds hand-written JSON to the remote configuration and checks which values the game then holds.
 * A fixture stores the text as remote_config.json, starts a read and lets frames pass until it is
 * reported as done; the tests then look at the static fields of Analytics and Prefs. Those fields
 * outlive a single test, so the fixture sets the defaults both before and after it.
 */
#include <gtest/gtest.h>

#include "game/analytics/analytics_remote.h"
#include "game/analytics/user_detect_controller.h"
#include "game/state/prefs_reports.h"
#include "platform/services.h"
#include "tests/test_stage.h"

namespace {

using User = UserDetectController;

class RemoteValues : public testing::Test {
public:
    RemoteValues() { Analytics::InitDefaultConfigAds(); }
    // The read without the file comes first and the defaults last, because a finished read leaves
    // some fields away from their defaults: NumWordExtraCollect is 15 after a read and 10 by
    // default.
    ~RemoteValues() override {
        Files::Delete("remote_config.json");
        Read();
        Analytics::InitDefaultConfigAds();
    }

    // An empty text writes nothing, so the read meets whatever file is there. The flag must be
    // false right after the call and true three frames later; values are to be looked at only
    // then.
    void Read(const std::string& sent = "") {
        if (!sent.empty()) Files::Write("remote_config.json", sent);
        Analytics::InitRemoteConfig();
        EXPECT_FALSE(Analytics::InitRemoteConfigDone);
        stage.Frames(3);
        EXPECT_TRUE(Analytics::InitRemoteConfigDone);
    }

    TestStage stage;
};

}   // namespace

TEST_F(RemoteValues, ComeFromTheSetOfThePlayersSegment) {
    struct Case {
        int paying;
        int videos;
        int shopGold;         // From the server,
        int silentShopGold;   // and without one.
        const char* periods;
    };
    // Eleven videos make a watcher where ten don't, and BUY_CONSUME makes a payer even with 12
    // videos. The shopGold of a row also tells which key was taken: 1 plain, 2 "and_w_", 3
    // "and_p_". The level follows it with 21, 22 or 23.
    for (const Case& c : {Case{User::NONE, 10, 1, 25, "all"},
                          {User::NONE, 11, 2, 10, "watchers"},
                          {User::BUY_CANCEL, 12, 2, 10, "watchers"},
                          {User::BUY_CONSUME, 12, 3, 25, "payers"}}) {
        SCOPED_TRACE(Join(c.paying, ' ', c.videos));
        User::payingPredict = c.paying;
        User::TotalViewReward = c.videos;
        Read(R"({"and_rw_shop_gold": 1, "and_w_rw_shop_gold": 2, "and_p_rw_shop_gold": 3,
                 "cf_and_lv_enable_rw": 21, "and_w_lv_enable_rw": 22, "and_p_lv_enable_rw": 23,
                 "and_period_interstital": "all", "and_w_period_interstital": "watchers",
                 "and_p_period_interstital": "payers", "and_promotion": "one|two"})");
        EXPECT_EQ(Analytics::RewardShopGold, c.shopGold);
        EXPECT_EQ(Analytics::LevelEnableReward, 20 + c.shopGold);
        EXPECT_EQ(Analytics::PeriodInterstitial, c.periods);
        EXPECT_EQ(Analytics::PromotionStr, "one|two");
        // A key that isn't sent means its default, not the value of the read before.
        Read("{}");
        EXPECT_EQ(Analytics::RewardShopGold, c.silentShopGold);
        EXPECT_EQ(Analytics::LevelEnableReward, 11);
        EXPECT_EQ(Analytics::PromotionStr, "");
    }
}

TEST_F(RemoteValues, HoldTheirDefaultsWhenTheServerSendsRubbish) {
    EXPECT_EQ(Analytics::NumWordExtraCollect, 10);
    EXPECT_EQ(Analytics::RewardSpinDailyFree, 1);
    struct Case {
        const char* sent;
        int minutes;
        int level;
    };
    // Fractions are cut, so 7.9 gives 7, and 0 or less is raised to 1. The level stops at 50 while
    // 120 minutes are kept. Huge numbers and other types aren't clamped but give the defaults 5
    // and 11.
    for (const Case& c : {Case{"7.9", 7, 7},
                          {"0", 1, 1},
                          {"-3", 1, 1},
                          {"120", 120, 50},
                          {"1e12", 5, 11},
                          {"99999999999999999999999", 5, 11},
                          {"\"7\"", 5, 11},
                          {"null", 5, 11},
                          {"[", 5, 11}}) {   // The whole file is damaged.
        SCOPED_TRACE(c.sent);
        Read(Join(R"({"cf_and_dr_ads_inters_active": )", c.sent,
                  R"(, "cf_and_level_start_show_ads": )", c.sent, "}"));
        EXPECT_EQ(Analytics::PeriodIntertitialsActive, c.minutes);
        EXPECT_EQ(Analytics::LevelStartShowAds, c.level);
        // Neither of these is sent: any read, even of a damaged file, moves them from 10 and 1 to
        // 15 and 3.
        EXPECT_EQ(Analytics::NumWordExtraCollect, 15);
        EXPECT_EQ(Analytics::RewardSpinDailyFree, 3);
    }
    Analytics::InitDefaultConfigAds();   // A new run.
    EXPECT_EQ(Analytics::NumWordExtraCollect, 10);
    EXPECT_EQ(Analytics::PeriodInterstitial, "25-50-75|90-60-60-60");
}

TEST_F(RemoteValues, KeepTheDevicesSwitchesForTheNextStart) {
    const std::string off =
        R"({"and_apply_detect_anr": true, "and_allow_device_os_10_init_ads": false})";
    Http::offline = true;
    Read(off);
    EXPECT_FALSE(Prefs::ApplyDetectAnr);
    EXPECT_TRUE(Prefs::AllowDeviceOs10InitAds);
    Http::offline = false;
    struct Online : platform::Network {
        bool Reachable() const override { return true; }
    } online;
    // Swapped for one read only: `online` is a local, so the old pointer must be back before the
    // test ends.
    auto* before = std::exchange(platform::services.network, &online);
    Read(off);
    platform::services.network = before;
    EXPECT_TRUE(Prefs::ApplyDetectAnr);
    EXPECT_FALSE(Prefs::AllowDeviceOs10InitAds);
    EXPECT_TRUE(Prefs::AllowDeviceRam2GInitAds);
    const std::string log = Analytics::LogRemoteConfig();
    EXPECT_TRUE(log.starts_with("result:\nDR_ADS_INTERS_ACTIVE: 5\nLEVEL_START_SHOW_ADS: 11\n"));
    EXPECT_TRUE(
        log.ends_with("_applyDetectAnr: True\n_allowDeviceOs10InitAds: False\n"
                      "_allowDeviceRam2gInitAds: True\n"))
        << log;
}
