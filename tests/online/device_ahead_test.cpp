/*
 * Checks when a device may overwrite the save on the server, and when it has to leave it alone.
 * OneSave takes the place of the platform's saved games, holds a single save, and can act as
 * unreachable or lose its answer. A test prepares the device through the static controllers, puts
 * something into there, calls CloudSave, and looks at written and there. The same comparison is
 * tried at the start of play, on signing out, after a purchase and after a restore.
 */
#include <gtest/gtest.h>

#include "game/daily/daily_challenge_data.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/saves/cloud_save.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/currency_kinds.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_online.h"
#include "game/ui/notify_controller.h"
#include "platform/services.h"
#include "tests/test_stage.h"

namespace {

using enum platform::DbFail;

// What stands under the player's address, and what takes its place.
class OneSave : public platform::SavedGames {
public:
    // Puts itself in place for the whole process; the destructor brings back the local saves. A
    // test therefore creates it before the first call of CloudSave.
    OneSave() { platform::services.saves = this; }
    ~OneSave() override { platform::services.saves = &platform::LocalSavedGames(); }

    // Without a value and without an error it stands for a player who has no save yet.
    platform::DbAnswer<Json> there;
    // The last save that was sent, even if it didn't arrive. Tests reset it to see whether the
    // next call sends another.
    std::optional<UserSavedGame> written;
    // False means that nothing is read or stored, and both calls report Io.
    bool isReached = true;
    // False means that the save is stored but the device hears of a failure, as when the
    // connection breaks just after the write.
    bool answers = true;

    void Read(const std::string&, platform::DbDone<Json> done) override {
        done(isReached ? there : platform::DbAnswer<Json>{{}, Io});
    }
    void Write(const std::string&, Json save, platform::DbDone<bool> done) override {
        // Read back through From, so a save that From would refuse leaves this empty and the test
        // fails.
        written = UserSavedGame::From(save);
        if (isReached) there = {save};
        done(isReached && answers ? platform::DbAnswer<bool>{true}
                                  : platform::DbAnswer<bool>{false, Io});
    }
    void Exists(const std::string&, platform::DbDone<bool>) override {}
    void SendCode(const std::string&, platform::DbDone<std::string>) override {}
    void Redeem(const std::string&, const std::string&,
                platform::DbDone<platform::CodeAnswer>) override {}
    void TakeOver(const std::string&, platform::DbDone<Json>) override {}
    void Leave(const std::string&) override {}
};

}   // namespace

TEST(CloudSave, IsReplacedByADeviceThatIsAhead) {
    using platform::DbFail;
    struct Case {
        const char* what;
        platform::DbAnswer<Json> there;
        int level;   // Of the save that is written; -1: none.
        bool staysSignedIn = true;
    };
    const auto save = [](int level, int packs) {
        return platform::DbAnswer<Json>{
            UserSavedGame{.level_max = level, .level_max_vip = packs, .user_id = "1"}};
    };
    const Json damaged = *Json::Parse(R"({"user_id":"1","gold":-5})");
    // The device stands at level 50 with 7 packs. At 60 and 3 each side is ahead in something, so
    // a save is written, but with level 60: the better level on the server must not be lost. An
    // unknown state forbids writing, since there might be a better save behind it. Being denied
    // also signs the player out and shows a notice.
    for (const Case& c : {Case{"none yet", {}, 50},
                          {"behind", save(40, 0), 50},
                          {"as far", save(50, 7), -1},
                          {"further in levels, behind in packs", save(60, 3), 60},
                          {"damaged", {damaged}, 50},
                          {"unknown", {{}, DbFail::Io}, -1},
                          {"somebody else's", {{}, DbFail::Denied}, -1, false}}) {
        SCOPED_TRACE(c.what);
        TestStage stage;
        OneSave cloud;
        cloud.there = c.there;
        ConfigController::SetLevelMaxReached(50);
        ConfigController::SetLevelMaxReachedVip(7);
        Prefs::EmailUserLogin = "ann@example.com";
        // Unreadable daily data on the device must not keep the rest from being saved.
        Prefs::DailyChallengeData = "damaged";
        RealtimeDBController::Player().user.id = "1";
        CloudSave::CheckGameDataHasBeenInServer();
        EXPECT_EQ(cloud.written ? cloud.written->level_max : -1, c.level);
        stage.Step(1.5f);
        EXPECT_EQ(!Prefs::EmailUserLogin.Get().empty(), c.staysSignedIn);
        EXPECT_EQ(NotifyController::IsShowing(), !c.staysSignedIn);
    }
}

// Another player may play on here, and coins don't wait for the next level.
TEST(CloudSave, TakesAlongWhatWasWonUntilSigningOut) {
    const auto of = [](int level, int gold) {
        return platform::DbAnswer<Json>{
            UserSavedGame{.level_max = level, .gold = gold, .user_id = "1"}};
    };
    struct Case {
        const char* what;
        // What the server holds by the time of signing out; empty means the save that this device
        // has posted itself.
        std::optional<platform::DbAnswer<Json>> since;
        bool isSaved;
        bool isAnswered = true;
        bool isOut = true;
        bool canStore = true;
    };
    // An equal level with other coins, as in (50, 900), means that somebody has played on
    // elsewhere, so the 777 coins here must not replace it. A save at level 40 is behind and is
    // replaced. If the server can't be reached or can't store, the player stays signed in, so that
    // nothing is lost.
    for (const Case& c : {Case{"nothing", {}, true},
                          {"nothing, but the answer got lost", {}, true, false},
                          {"a device that is behind", of(40, 900), true},
                          {"one that has only won coins", of(50, 900), false},
                          {"one that is further", of(60, 5), false},
                          {"nothing, but the server is full", {}, true, true, false, false},
                          {"somebody else", {{{}, Denied}}, false},
                          {"no network", {{{}, Io}}, false, true, false}}) {
        SCOPED_TRACE(c.what);
        TestStage stage;
        OneSave save;
        ConfigController::SetLevelMaxReached(50);
        Prefs::EmailUserLogin = "ann@example.com";
        RealtimeDBController::Player().user.id = "1";
        save.answers = c.isAnswered;
        CloudSave::PostUserSaveGame();
        save.answers = c.canStore;
        // The argument of value_or is evaluated in every row, so the post above must have written
        // a save even where since is set.
        save.there = c.since.value_or(platform::DbAnswer<Json>{*save.written});
        CurrencyController::SetBalance(777);
        save.written.reset();
        CloudSave::SignOut();
        EXPECT_EQ(save.written ? save.written->gold : 0, c.isSaved ? 777 : 0);
        EXPECT_EQ(Prefs::EmailUserLogin.Get().empty(), c.isOut);
    }
}

// What can be played again waits for the next level, but not money.
TEST(CloudSave, TakesAlongWhatWasPaidFor) {
    struct Case {
        const char* what;
        void (*elsewhere)(UserSavedGame&) = nullptr;   // What another device has changed since.
        bool isOnline = true;
        bool isAnswered = true;
        int gold = 7800;        // In the saved game, soon after the purchase,
        int goldLater = 7800;   // and at the next start.
    };
    // The save holds 200 coins before the purchase. A changed modify_date alone doesn't count as
    // playing on, but a changed bee does, and then the purchase leaves that save alone. Without a
    // network the coins follow at the next try. With a lost answer they are already stored, and
    // trying again must do no harm.
    for (const Case& c : {Case{"bought"},
                          {"only restored elsewhere", [](auto& s) { s.modify_date = "later"; }},
                          {"played on elsewhere", [](auto& s) { s.bee = 5; }, true, true, 200, 200},
                          {"no network", nullptr, false, true, 200, 7800},
                          {"the answer gets lost", nullptr, true, false}}) {
        SCOPED_TRACE(c.what);
        TestStage stage;
        OneSave save;
        Prefs::EmailUserLogin = "ann@example.com";
        RealtimeDBController::Player().user.id = "1";
        ConfigController::SetLevelMaxReached(50);
        ConfigController::SetLevelMaxReachedVip(3);
        const auto saved = [&] { return *UserSavedGame::From(save.there.value); };
        // Another device is further in packs and days, and stays so.
        DailyChallengeDayData solved(DateTime::Of(2026, 12, 1));
        solved.c = true;
        DailyChallengeData days;
        days.md[2026][12] = {.moy = 12, .y = 2026, .dd = {solved}};
        save.there = {UserSavedGame{.level_max = 40,
                                    .level_max_vip = 20,
                                    .user_id = "1",
                                    .daily_data = days.Text(DailyChallengeData::Form::Compact)}};
        CloudSave::CheckGameDataHasBeenInServer();
        if (c.elsewhere) {
            UserSavedGame changed = saved();
            c.elsewhere(changed);
            save.there = {changed};
        }
        save.isReached = c.isOnline;
        save.answers = c.isAnswered;
        // Starts from 0, so that the 7800 in the save are exactly what was bought.
        CurrencyController::SetBalance(0);
        CurrencyController::Settle(
            CurrencyController::Owe({.amount = 7800, .from = VirtualCurrencyFrom::PURCHASE}));
        stage.Step(5);
        EXPECT_EQ(saved().gold, c.gold);
        save.isReached = save.answers = true;
        CloudSave::SavePurchase();
        EXPECT_EQ(saved().gold, c.goldLater);
        // The device has 3 packs and no solved day of its own. Both better values must survive
        // each write, so a save is merged with what the server holds and doesn't simply replace
        // it.
        EXPECT_EQ(saved().level_max_vip, 20);
        EXPECT_EQ(saved().DaysSolved(), 1);
        // Once the purchase has been dealt with, a further call must send nothing.
        save.written.reset();
        CloudSave::SavePurchase();
        EXPECT_FALSE(save.written) << "once";
    }
}

// The save that follows a restore may get lost: nobody else has written the one before.
TEST(CloudSave, TakesWhatWasRestoredForItsOwn) {
    TestStage stage;
    OneSave save;
    const UserSavedGame restored{
        .mail = "ann@example.com", .level_max = 50, .gold = 2000, .user_id = "1"};
    // Leaves the device with a post of its own that differs from what the server holds next.
    CloudSave::PostUserSaveGame("ann@example.com");   // Then the player went on elsewhere.
    save.there = {restored};
    // The save that follows the restore fails, so the server keeps the restored one. If the device
    // compared only with its last post, it would take that for another device's progress and give
    // up the 2500 coins at signing out.
    save.isReached = false;
    CloudSave::SyncDataFromServer(restored);
    Prefs::EmailUserLogin = "ann@example.com";
    save.isReached = true;
    save.written.reset();
    CurrencyController::SetBalance(2500);
    CloudSave::SignOut();
    ASSERT_TRUE(save.written);
    EXPECT_EQ(save.written->gold, 2500);
}
