#include "game/online/world/save_vault.h"

#include <gtest/gtest.h>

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
    EXPECT_EQ(Write("bob's", "1", "bob@example.com"), DbFail::Denied);
}

TEST_F(Vault, GivesTheAddressOfADamagedSaveAway) {
    ASSERT_EQ(Write("ann's", "1"), DbFail::None);
    EXPECT_EQ(Write("bob's", "2"), DbFail::Denied);
    world.Write("release/user_save_game_v2", SaveVault::ConvertMailToId(kMail),
                *Json::Parse(R"({"mail":"ann@example.com","gold":"many"})"));
    EXPECT_FALSE(Of("bob's").Exists().value);
    EXPECT_EQ(Write("bob's", "2"), DbFail::None);
}

TEST_F(Vault, ForgetsWhatWasCountedWithTheClockAhead) {
    const DateTime today = std::exchange(now, now.AddDays(1000));
    while (Of("ann's").DrawCode().Ok()) {
    }
    now = today;
    EXPECT_TRUE(Of("ann's").DrawCode().Ok());
}

TEST_F(Vault, LetsNoStrangerUseUpAnAddress) {
    const std::string spellings[] = {kMail, "Ann@example.com", "ANN@example.com"};
    for (int hour = 0; hour < 24; ++hour, now = now.AddSeconds(3600))
        for (int game = 0; game < 30; ++game)
            Of(Join("stranger ", game), spellings[game % 3], "::1").DrawCode();
    EXPECT_TRUE(Of("ann's", kMail, "::2").DrawCode().Ok());
}

TEST_F(Vault, LetsNoStrangerMailToEverybody) {
    int sent = 0;
    for (int i = 0; i < 1000; ++i)
        sent += Of(Join("token ", i), Join("player", i, "@example.com"), "::1").DrawCode().Ok();
    EXPECT_EQ(sent, 300);
    EXPECT_TRUE(Of("ann's", kMail, "::2").DrawCode().Ok());
}

// Addresses that differ only by their dots would have one id.
TEST_F(Vault, KeepsTheRightsOfAddressesApart) {
    const char* const near = "a.nn@example.com";
    const std::string code = Of("stranger's", near).DrawCode().value;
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
    world.Write("release/user_save_game_v2", SaveVault::ConvertMailToId(kMail), {});
    EXPECT_EQ(Of("stranger's", near).Read().value["user_id"], Json("9"));
}
