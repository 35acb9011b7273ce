/*
 * Checks who may read, write or take over the save kept for a mail address, and how often one
 * network may try. Of builds a new SaveVault for each question over the same in-memory world, so
 * rights and counts last from one question to the next because the world holds them. Time stands
 * still at now until a test moves it, which is how a limit runs out. Where a refusal could tell
 * whether somebody has a save, the tests compare answers or count how many give something away.
 */
#include "game/online/world/save_vault.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "game/daily/daily_challenge_data.h"
#include "game/garden/garden_record.h"
#include "game/online/saves/user_saved_game.h"

using platform::DbFail;

namespace {

constexpr const char* kMail = "ann@example.com";

class Vault : public testing::Test {
protected:
    SaveVault Of(const std::string& token, const std::string& mail = kMail,
                 const std::string& network = "") {
        return {world, {"release", token, network}, now, mail};
    }
    DbFail Write(const std::string& token, const std::string& player, const char* mail = kMail) {
        return Of(token, mail).Write(UserSavedGame{.mail = mail, .user_id = player}).fail;
    }

    SharedWorld world{OpenSqliteStore(":memory:", SharedWorld::Indexes())};
    DateTime now = DateTime::Of(2026, 12, 22, 10);
};

}   // namespace

TEST_F(Vault, TakesTheSaveOfAPlayerWithoutARecord) {
    EXPECT_EQ(Write("ann's", "1"), DbFail::None);   // Began without a network.
    // The first write has tied player 1 to the token "ann's", so another token can't save as that
    // player, not even under an address of its own.
    EXPECT_EQ(Write("bob's", "1", "bob@example.com"), DbFail::Denied);
}

TEST_F(Vault, GivesTheAddressOfADamagedSaveAway) {
    ASSERT_EQ(Write("ann's", "1"), DbFail::None);
    EXPECT_EQ(Write("bob's", "2"), DbFail::Denied);
    // Gold is a text here, so the record can't be read as a save. It then counts as none, and the
    // write that was denied a moment ago succeeds.
    world.Write("release/user_save_game_v2", SaveVault::ConvertMailToId(kMail),
                *Json::Parse(R"({"mail":"ann@example.com","gold":"many"})"));
    EXPECT_FALSE(Of("bob's").Exists().value);
    EXPECT_EQ(Write("bob's", "2"), DbFail::None);
}

TEST_F(Vault, ForgetsWhatWasCountedWithTheClockAhead) {
    const DateTime today = std::exchange(now, now.AddDays(1000));
    // Uses up the codes at a time 1000 days ahead. Back at today those entries lie in the future;
    // if they still counted, the address would be blocked for years.
    while (Of("ann's").DrawCode().Ok()) {
    }
    now = today;
    EXPECT_TRUE(Of("ann's").DrawCode().Ok());
}

TEST_F(Vault, LetsNoStrangersUseUpAnAddress) {
    const std::string spellings[] = {kMail, "Ann@example.com", "ANN@example.com"};
    // Thirty games on five networks ask every hour for a day, 720 times in all, with the address
    // spelt in three ways. One more game on a fresh network must still get a code.
    for (int hour = 0; hour < 24; ++hour, now = now.AddSeconds(3600))
        for (int game = 0; game < 30; ++game)
            Of(Join("stranger ", game), spellings[game % 3], Join("::", game % 5)).DrawCode();
    EXPECT_TRUE(Of("ann's", kMail, "::ann").DrawCode().Ok());
    // A customer with many networks.
    int drawn = 0;
    // Each request has its own token and its own network, but they share the wider "2::". That has
    // to be counted as well, so that 250 networks get 20 codes at most and bob still gets his.
    for (int i = 0; i < 250; ++i)
        drawn += SaveVault(world, {"release", Join("token ", i), Join("2::", i), "2::"}, now, kMail)
                     .DrawCode()
                     .Ok();
    EXPECT_LE(drawn, 20);
    EXPECT_TRUE(Of("bob's", kMail, "::bob").DrawCode().Ok());
}

TEST_F(Vault, LetsNoStrangerMailToEverybody) {
    int sent = 0;
    // Asks for 100 codes with 34 new tokens and addresses, three for each but the last. The ticks
    // in the names make them new in each round, so what stops the requests is the network's own
    // limit.
    const auto send = [&] {
        for (int i = 0; i < 100; ++i)   // Three for each.
            sent += Of(Join("token ", i / 3, now.ticks),
                       Join("p", i / 3, now.ticks, "@example.com"), "::1")
                        .DrawCode()
                        .Ok();
    };
    send();
    EXPECT_EQ(sent, 30) << "others of that network have some left later";
    for (int hour = 0; hour < 22; ++hour) {
        now = now.AddSeconds(3600);
        send();
    }
    // At 30 an hour, the 23 rounds would give 690. The sum stops at 300, reached after ten rounds,
    // so a longer limit holds besides the hourly one.
    EXPECT_EQ(sent, 300);
    EXPECT_TRUE(Of("ann's", kMail, "::2").DrawCode().Ok());
}

// A mail server that is away would else use up the address.
TEST_F(Vault, CountsNoCodeThatWasNeverMailed) {
    for (int i = 0; i < 100; ++i) {
        // TakeBackCode takes no argument, so it is called on the vault that drew the code. It has
        // to do two things: give the count back, or the 100 rounds would meet a limit, and make
        // the code worthless.
        SaveVault vault = Of("ann's", kMail, "::1");
        const auto code = vault.DrawCode();
        ASSERT_TRUE(code.Ok());
        vault.TakeBackCode();
        EXPECT_EQ(vault.Redeem(code.value).value, platform::CodeAnswer::Expired);
    }
}

// Whoever has no access to an address learns little by reading or writing there.
TEST_F(Vault, TellsNobodyWhoHasASave) {
    int told = 0, stored = 0;
    for (int i = 0; i < 400; ++i) {
        const std::string mail = Join("player", i, "@example.com");
        // Four of five addresses get a save from an owner on a network of their own; every fifth
        // has none.
        if (i % 5)
            Of(Join("owner ", i), mail, Join("::1:", i))
                .Write(UserSavedGame{.mail = mail, .user_id = Join("owner ", i)});
        // Io stands for an answer that tells nothing, so any other result is counted. The token
        // changes after 20 addresses, which shows that new tokens on the same network don't bring
        // new looks.
        told += Of(Join("token ", i / 20), mail, "::1").Read().fail != DbFail::Io;
        const UserSavedGame save{.mail = mail, .user_id = Join(i % 7)};
        stored += Of(Join("token ", i % 7), mail, "::1").Write(save).Ok();
    }
    // Out of 400 reads and 400 writes, at most 50 may tell something.
    EXPECT_LE(told + stored, 50);
    ASSERT_EQ(Write("ann's", "ann"), DbFail::None);
    for (int i = 0; i < 100; ++i)
        EXPECT_TRUE(Of("ann's").Read().Ok()) << "her own address";
}

// Whatever a stranger asks for and is refused: the answer is the same, and so is what they may look
// at later.
TEST_F(Vault, RefusesStrangersAlikeWhetherOrNotSomebodySaved) {
    struct Situation {
        const char* what;
        const char* usedUp = "";   // Of what their network may do.
        size_t times = 0;
        bool mayGrow = true;
        const char* player = "stranger";
    };
    const Situation situations[] = {
        {.what = "another's number", .player = "known"},
        {.what = "no looks left", .usedUp = "addresses", .times = 30},
        {.what = "no first saves left", .usedUp = "saves", .times = 60},
        {.what = "no new players left", .usedUp = "players", .times = 60},
        {.what = "no room on the disk", .mayGrow = false},
        {.what = "no mails left", .usedUp = "mails", .times = 30, .player = "known"},
    };
    using Ask = std::function<DbFail(SaveVault&, UserSavedGame)>;
    const std::pair<const char*, Ask> questions[] = {
        {"save", [](auto& vault, auto save) { return vault.Write(save).fail; }},
        {"save much",
         [](auto& vault, auto save) {
             save.garden_data = std::string(100'000, 'x');
             return vault.Write(save).fail;
         }},
        {"save too much",
         [](auto& vault, auto save) {
             save.garden_data = std::string(500'000, 'x');
             return vault.Write(save).fail;
         }},
        {"save what is damaged",
         [](auto& vault, auto save) {
             save.gold = -1;
             return vault.Write(save).fail;
         }},
        {"save for another address",
         [](auto& vault, auto save) {
             save.mail = "bob@example.com";
             return vault.Write(save).fail;
         }},
        {"ask for a code", [](auto& vault, auto) { return vault.DrawCode().fail; }},
        {"guess", [](auto& vault, auto) { return vault.Redeem("123456").fail; }},
        {"take over", [](auto& vault, auto) { return vault.TakeOver().fail; }},
        {"leave",
         [](auto& vault, auto) {
             vault.Leave();
             return DbFail::None;
         }},
    };
    now = Clock::UtcNow();   // New players are counted by it.
    const std::string id = SaveVault::ConvertMailToId(kMail);
    const UserSavedGame anns{.mail = kMail, .user_id = "ann"};
    const std::tuple<const char*, const char*, Json> saves[] = {
        {"no save", "user_save_game_v2", {}},
        {"a save", "user_save_game_v2", anns},
        {"an old save", "user_save_game", anns},
        {"a damaged save", "user_save_game_v2", *Json::Parse(R"({"mail":"ann@example.com"})")},
    };
    // Each pair of situation and question is played in four new worlds that differ in what is
    // stored for the address. What the stranger hears is joined into one text, and the four texts
    // must be equal.
    for (const Situation& situation : situations)
        for (const auto& [question, ask] : questions) {
            std::string withoutSave;
            for (const auto& [there, table, save] : saves) {
                SharedWorld world(OpenSqliteStore(":memory:", SharedWorld::Indexes()));
                // Ties the player "known" to another token, so the stranger who saves under that
                // number uses somebody else's.
                world.Claims({"release", "known's"}, "known");
                world.Write(Join("release/", table), id, save);
                // One look is left.
                const auto use = [&](std::string_view what, size_t times) {
                    world.Write(Join("release/@limits/", what), "::1",
                                std::vector<int64_t>(times, now.UnixSeconds()));
                };
                use("addresses", 29);
                // For "no looks left" this writes the same list again, now with 30 entries in
                // place of 29, so that the last look is gone too.
                if (situation.times > 0) use(situation.usedUp, situation.times);
                const auto vault = [&](const char* mail) {
                    return SaveVault(world, {"release", "stranger's", "::1", "", situation.mayGrow},
                                     now, mail);
                };
                std::string told;
                const auto tell = [&](DbFail fail) { told += Join(static_cast<int>(fail), ' '); };
                // Asked twice, because the first time may use up the one look that is left and so
                // change the second answer.
                for (int i = 0; i < 2; ++i) {
                    SaveVault asked = vault(kMail);
                    tell(ask(asked, {.mail = kMail, .user_id = situation.player}));
                }
                // An address where nobody has saved shows whether a look is left. If the questions
                // before cost a different number of looks, depending on the save, it would come
                // out here.
                const DbFail look = vault("nobody@example.com").Exists().fail;
                tell(look);
                if (look == DbFail::None) tell(vault(kMail).Read().fail);   // Else it was a look.
                // The first entry of saves is "no save", and its text is what the others are
                // compared with, so it has to stay first.
                if (withoutSave.empty()) withoutSave = told;
                EXPECT_EQ(told, withoutSave) << there << ", " << situation.what << ": " << question;
            }
        }
}

// Who finds no save and begins one hasn't learnt of anybody.
TEST_F(Vault, TakesTheFirstSavesOfAllWhoBeginTogether) {
    int saved = 0;
    for (int i = 0; i < 70; ++i) {
        const std::string token = Join("token ", i), mail = Join("player", i, "@example.com");
        const UserSavedGame save{.mail = mail, .user_id = Join(i)};
        saved +=
            Of(token, mail, "school").Exists().Ok() && Of(token, mail, "school").Write(save).Ok();
    }
    // Seventy begin on one network at the same moment: 60 first saves go through and the last 10
    // are refused.
    EXPECT_EQ(saved, 60);
}

// A customer has many networks. Storing there tells who has a save, too.
TEST_F(Vault, LetsNoCustomerTryEverybodysAddress) {
    int saved = 0;
    // Tries 400 new addresses, ten on each of 40 networks that share the wider "2::". The ticks in
    // the names keep the rounds apart.
    const auto save = [&] {
        for (int i = 0; i < 400; ++i) {
            const std::string mail = Join("p", i, now.ticks, "@example.com"), id = Join(mail, i);
            saved += SaveVault(world, {"release", id, Join("2::", i / 10), "2::"}, now, mail)
                         .Write(UserSavedGame{.mail = mail, .user_id = Join(now.ticks, i)})
                         .Ok();
        }
    };
    save();
    EXPECT_EQ(saved, 120);
    // The call in the loop's step comes after the body, so each round saves at the new hour.
    // Thirteen rounds of 120 would be 1560, but a longer limit ends them at 1200.
    for (int hour = 0; hour < 12; ++hour, save())
        now = now.AddSeconds(3600);
    EXPECT_EQ(saved, 1200);
}

// The game that began it may have lost the answer. Later on, others may have played further.
TEST_F(Vault, AsksBeforeItReplacesWhatOthersMayHavePlayed) {
    EXPECT_FALSE(Of("ann's").Exists().value);
    now = now.AddSeconds(3600);
    ASSERT_EQ(Write("ann's", "1"), DbFail::None);
    // The game's own save, just written, isn't reported, although the first look was an hour
    // before. Drawing a code elsewhere doesn't change that, but redeeming it does, and it stays so
    // after that game has left.
    EXPECT_FALSE(Of("ann's").Exists().value);
    const std::string code = Of("ann's new").DrawCode().value;
    EXPECT_FALSE(Of("ann's").Exists().value);
    ASSERT_EQ(Of("ann's new").Redeem(code).value, platform::CodeAnswer::Right);
    EXPECT_TRUE(Of("ann's").Exists().value);
    Of("ann's new").Leave();
    EXPECT_TRUE(Of("ann's").Exists().value);

    ASSERT_EQ(Write("bob's", "2", "bob@example.com"), DbFail::None);
    EXPECT_FALSE(Of("bob's", "bob@example.com").Exists().value);
    // Nobody else has joined here. Fifteen minutes after the write are enough for the save to be
    // reported to the game that wrote it.
    now = now.AddSeconds(900);
    EXPECT_TRUE(Of("bob's", "bob@example.com").Exists().value);
}

TEST_F(Vault, HoldsAllThatOneCanPlay) {
    UserSavedGame save{.mail = kMail, .user_id = "1"};
    DailyChallengeData days;
    // Fills ten years, 2025 to 2034, with completed days, and below gives each butterfly a name of
    // 100 letters. A save as full as this must fit, while a million letters of garden data must
    // not.
    for (DateTime date = DateTime::Of(2025, 1, 1); date.Year() < 2035; date = date.AddDays(1)) {
        DailyChallengeDayData day(date);
        day.SetItemCollected(6);
        day.SetCompleted();
        days.md[date.Year()][date.Month()].dd.push_back(day);
    }
    save.daily_data = days.Text(DailyChallengeData::Form::Compact);
    DataEventButterGarden gardens = DataEventButterGarden::Read("");
    for (GardenModel& garden : gardens.gardens)
        for (ButterflyModel& kind : garden.butterfliesType)
            kind = {kind.id, std::string(100, 'x'), {100, 100, 100}};
    save.garden_data = gardens.Text();
    EXPECT_TRUE(Of("ann's").Write(save).Ok()) << ToJson(save).size();
    save.garden_data = std::string(1'000'000, 'x');
    EXPECT_FALSE(Of("ann's").Write(save).Ok());
}

// Addresses that differ only by their dots would have one id.
TEST_F(Vault, KeepsTheRightsOfAddressesApart) {
    const char* const near = "a.nn@example.com";
    const std::string code = Of("stranger's", near).DrawCode().value;
    // This code is drawn for the address with the dot and tried below at the one without. Both
    // addresses lead to the same id, so a check by id alone would accept it.
    const std::string another = Of("other's", near).DrawCode().value;
    ASSERT_EQ(Of("stranger's", near).Redeem(code).value, platform::CodeAnswer::Right);
    ASSERT_EQ(Write("ann's", "1"), DbFail::None);
    EXPECT_NE(Of("other's").Redeem(another).value, platform::CodeAnswer::Right);
    for (const char* game : {"stranger's", "other's"}) {
        EXPECT_EQ(Of(game).Read().fail, DbFail::Denied);
        EXPECT_EQ(Of(game).TakeOver().fail, DbFail::Denied);
        EXPECT_EQ(Write(game, "9"), DbFail::Denied);
    }
    // The second address keeps its save when the first one's is removed.
    ASSERT_EQ(Write("stranger's", "9", near), DbFail::None);
    // Empties the record under the id that both addresses share. The save of the address with the
    // dot must still be there, so it can't be kept in that record.
    world.Write("release/user_save_game_v2", SaveVault::ConvertMailToId(kMail), {});
    EXPECT_EQ(Of("stranger's", near).Read().value["user_id"], Json("9"));
}
