/*
 * Checks who may read, write and take over a save kept under a mail address, on a local and on a
 * remote world. A Phone pairs a database with a saves connection of the same asker; Write, Read,
 * Mailed and Redeem ask through Wait, which lets three frames pass and returns what the callback
 * brought. The phones of a test share its one world, so what one of them writes or proves decides
 * what another is refused. The test that moves the clock runs on the local world alone.
 */
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/store/files.h"
#include "game/online/saves/user_saved_game.h"
#include "game/online/user_model.h"
#include "tests/online/way.h"
#include "tests/test_stage.h"

using platform::CodeAnswer;
using platform::DbAnswer;
using platform::DbFail;

namespace {

constexpr const char* kMail = "ann@example.com";

class SavedGames : public testing::TestWithParam<Way> {
protected:
    // A device, on which a player of that id has begun.
    struct Phone {
        std::unique_ptr<platform::HostedDb> db;
        std::unique_ptr<platform::SavedGames> saves;
    };
    Phone NewPhone(const std::string& player) {
        // The token is made from the id, so two phones with the same id would connect as the same
        // asker.
        const SharedWorld::Asker asker{"release", "token of " + player};
        Phone phone{world.Connect(asker), world.ConnectSaves(asker)};
        const UserModel user{.id = player, .name = "Ann"};
        // Nobody waits for this answer; the Put gets its frames from the next Wait.
        phone.db->Put({"users", player}, user, [](const auto&) {});
        return phone;
    }

    template <class T, class Ask>
    DbAnswer<T> Wait(Ask ask) {
        // Stands as a Timeout until the callback overwrites it, so an ask without an answer in
        // three frames counts as a failure, not as an empty success.
        DbAnswer<T> answer{{}, DbFail::Timeout, ""};
        ask([&](const DbAnswer<T>& given) { answer = given; });
        stage.Frames(3);
        return answer;
    }
    DbFail Write(Phone& phone, const std::string& player, int level, const char* mail = kMail) {
        const UserSavedGame save{.mail = mail, .level_max = level, .user_id = player};
        return Wait<bool>([&](auto done) { phone.saves->Write(mail, save, done); }).fail;
    }
    DbAnswer<Json> Read(Phone& phone, const char* mail = kMail) {
        return Wait<Json>([&](auto done) { phone.saves->Read(mail, done); });
    }
    // The code in the mail, "" when none was sent.
    std::string Mailed(Phone& phone, const char* mail = kMail) {
        const auto sent = Wait<std::string>([&](auto done) { phone.saves->SendCode(mail, done); });
        if (!sent.Ok()) return "";
        const std::string text = Files::Read(sent.value).value_or("");
        // "<title>" is seven characters long and the code the six after it: "<title>204816" gives
        // "204816".
        return text.substr(text.find("<title>") + 7, 6);
    }
    CodeAnswer Redeem(Phone& phone, const std::string& code) {
        return Wait<CodeAnswer>([&](auto done) { phone.saves->Redeem(kMail, code, done); }).value;
    }
    // Calls add up: 299 and then 2 seconds put the clock 301 ahead.
    void Later(double seconds) { Clock::SetNow(Clock::Now().AddSeconds(seconds)); }

    TestStage stage;
    TestWorld world{GetParam()};
    // Must stay below stage and world, since NewPhone connects to world while the fixture is being
    // built.
    Phone old = NewPhone("1");
};

INSTANTIATE_TEST_SUITE_P(, SavedGames, testing::Values(Way::Local, Way::Remote), TestWorld::Name);

// A server goes by its own clock.
class LocalSavedGames : public SavedGames {};
INSTANTIATE_TEST_SUITE_P(, LocalSavedGames, testing::Values(Way::Local), TestWorld::Name);

}   // namespace

TEST_P(SavedGames, MoveToAnotherPhoneWithTheRightCodeOnly) {
    ASSERT_EQ(Write(old, "1", 60), DbFail::None);
    Phone fresh = NewPhone("2");
    EXPECT_EQ(Read(fresh).fail, DbFail::Denied);
    EXPECT_EQ(Write(fresh, "2", 3), DbFail::Denied);
    EXPECT_EQ(Wait<Json>([&](auto done) { fresh.saves->TakeOver(kMail, done); }).fail,
              DbFail::Denied);

    const std::string code = Mailed(fresh);
    ASSERT_EQ(code.size(), 6u);
    EXPECT_EQ(Redeem(old, code), CodeAnswer::Expired);   // Good only for who asked.
    // Takes another guess if the drawn code happens to be 123456, so this try is wrong for
    // certain.
    EXPECT_EQ(Redeem(fresh, code == "123456" ? "123457" : "123456"), CodeAnswer::Wrong);
    EXPECT_EQ(Redeem(fresh, code), CodeAnswer::Right);
    EXPECT_EQ(Redeem(fresh, code), CodeAnswer::Right) << "the first answer got lost";
    EXPECT_EQ(Read(fresh).value["level_max"].Get(0), 60);

    // Both phones go on as one player.
    EXPECT_EQ(Write(fresh, "1", 61), DbFail::Denied);
    // The right code opened the save for reading, but writing as player 1 stays denied until
    // TakeOver.
    EXPECT_TRUE(Wait<Json>([&](auto done) { fresh.saves->TakeOver(kMail, done); }).Ok());
    EXPECT_EQ(Write(fresh, "1", 61), DbFail::None);
    EXPECT_EQ(Write(old, "1", 62), DbFail::None);
    EXPECT_EQ(Read(fresh).value["level_max"].Get(0), 62);
}

TEST_P(SavedGames, BeginAgainWhenTheirAnswerGotLost) {
    const auto exists = [&](Phone& phone) {
        return Wait<bool>([&](auto done) { phone.saves->Exists(kMail, done); }).value;
    };
    // In the second round a save is there already, yet the phone that wrote it is still told no,
    // so it can repeat a beginning whose answer it never heard.
    for (int level : {60, 61}) {
        EXPECT_FALSE(exists(old)) << level;
        EXPECT_EQ(Write(old, "1", level), DbFail::None);
    }
    Phone fresh = NewPhone("2");
    EXPECT_TRUE(exists(fresh));
    // After Leave the same phone is told of the save as any other would be.
    old.saves->Leave(kMail);
    stage.Frames(3);
    EXPECT_TRUE(exists(old)) << "has signed out";
}

TEST_P(SavedGames, BelongToWhoProvedTheAddress) {
    Phone stranger = NewPhone("9");
    ASSERT_EQ(Write(stranger, "9", 5), DbFail::None);   // Registered first, but unproved.
    // Proving the address outranks having written first: from here on the stranger can neither
    // read nor write under it.
    ASSERT_EQ(Redeem(old, Mailed(old)), CodeAnswer::Right);
    ASSERT_EQ(Write(old, "1", 60), DbFail::None);
    EXPECT_EQ(Read(stranger).fail, DbFail::Denied);
    EXPECT_EQ(Write(stranger, "9", 70), DbFail::Denied);
    EXPECT_EQ(Read(old).value["level_max"].Get(0), 60);
}

TEST_P(LocalSavedGames, CantBeGuessed) {
    ASSERT_EQ(Write(old, "1", 60), DbFail::None);
    Phone fresh = NewPhone("2");
    std::string code = Mailed(fresh);
    Later(299);
    // After 299 seconds a false code is still Wrong; at 301 even the true one is Expired, so its
    // life ends in between.
    EXPECT_EQ(Redeem(fresh, "000000"), CodeAnswer::Wrong);
    Later(2);
    EXPECT_EQ(Redeem(fresh, code), CodeAnswer::Expired);
    // Four more tries are left for today, whatever the code.
    code = Mailed(fresh);
    // Five tries are one more than are left, so the true code after them is refused although it is
    // new.
    for (int i = 0; i < 5; ++i)
        Redeem(fresh, "000000");
    EXPECT_EQ(Redeem(fresh, code), CodeAnswer::Expired);
    EXPECT_EQ(Mailed(fresh), "") << "it couldn't be redeemed";
    Later(24 * 3600);
    for (int i = 0; i < 3; ++i)
        EXPECT_NE(code = Mailed(fresh), "");
    EXPECT_EQ(Mailed(fresh), "");   // Three codes an hour.
    EXPECT_EQ(Redeem(fresh, code), CodeAnswer::Right);
    Later(3601);
    EXPECT_NE(Mailed(fresh), "");
    // Nor can it find out who plays.
    int answered = 0;
    // Counts by Ok() and not by the value, because no save exists under these addresses and a
    // proper answer is false too.
    for (int i = 0; i < 20; ++i)
        answered += Wait<bool>([&](auto done) {
                        fresh.saves->Exists(Join("player", i, "@example.com"), done);
                    }).Ok();
    EXPECT_EQ(answered, 9);
}

TEST_P(SavedGames, KeepAddressesAndPlayersApart) {
    // Without their dots both addresses read a@bcde, so a key that dropped the dots would make
    // them share one save.
    Phone other = NewPhone("2");
    ASSERT_EQ(Write(old, "1", 60, "a@bc.de"), DbFail::None);
    ASSERT_EQ(Write(other, "2", 7, "a@b.cde"), DbFail::None);   // The same letters.
    EXPECT_EQ(Read(old, "a@bc.de").value["level_max"].Get(0), 60);
    EXPECT_EQ(Read(other, "a@b.cde").value["level_max"].Get(0), 7);
    // A made-up save would hand out another's identity.
    EXPECT_EQ(Write(other, "1", 7, "new@example.com"), DbFail::Denied);
}
