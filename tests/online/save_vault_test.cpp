#include "game/online/world/save_vault.h"

#include <gtest/gtest.h>

#include "game/online/saves/user_saved_game.h"

using platform::DbFail;

namespace {

constexpr const char* kMail = "ann@example.com";

class Vault : public testing::Test {
protected:
    SaveVault Of(const std::string& token, const char* mail = kMail) {
        return {world, {"release", token}, now, mail};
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
