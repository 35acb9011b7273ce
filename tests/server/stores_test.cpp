/*
 * Holds the SQLite and the PostgreSQL store to the same behaviour by running each Stores test once
 * with either. Some tests use a store directly, for searching, removing and steps; others go
 * through SharedWorld and SaveVault, whose rules about ids, limits and saved games have to hold on
 * both. AtOnce() lets many games, each with its own connection, start at the same moment to
 * provoke lost changes. Two plain tests stand beside them, for the index rules of teams and for
 * the rights on SQLite's files.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <barrier>
#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/core/clock.h"
#include "game/online/saves/user_saved_game.h"
#include "game/online/user_model.h"
#include "game/online/world/nodes.h"
#include "game/online/world/save_vault.h"
#include "game/online/world/shared_world.h"
#include "server/postgres_store.h"
#include "tests/server/test_database.h"

using platform::DbQuery;

namespace {

// What every store must do.
class Stores : public testing::TestWithParam<const char*> {
protected:
    Stores() {
        if (!IsSqlite()) database_ = TestDatabase::Emptied();
        first_ = Open();   // Else SQLite would make and close its file again and again.
    }
    ~Stores() override {
        // SQLite keeps two more files beside its own while it is open, and first_ is closed only
        // after this body.
        for (const char* ending : {"", "-wal", "-shm"})
            std::filesystem::remove(file_.string() + ending);
    }

    // Another way to the same records. They are this test's own.
    std::unique_ptr<WorldStore> Open() {
        return IsSqlite() ? OpenSqliteStore(file_, SharedWorld::Indexes())
                          : OpenPostgresStore(database_);
    }

    // Runs it that often at once, each with a world of its own, and counts what succeeded.
    int AtOnce(int count, const std::function<bool(SharedWorld&, int)>& ask) {
        std::atomic<int> succeeded = 0;
        // Nobody asks before all threads are connected, so that the slow opening does not spread
        // the questions out.
        std::barrier start(count);
        std::vector<std::jthread> games;
        for (int i = 0; i < count; ++i)
            games.emplace_back([&, i] {
                SharedWorld world(Open());
                world.Read("release/users", "nobody");   // Connects.
                start.arrive_and_wait();
                succeeded += ask(world, i);
            });
        // Joins all threads. Without it the count would be returned before the last of them had
        // added to it.
        games.clear();
        return succeeded;
    }

private:
    bool IsSqlite() const { return GetParam() == std::string_view("SQLite"); }

    // The process id keeps test programs that run side by side out of each other's file.
    const std::filesystem::path file_ =
        std::filesystem::temp_directory_path() / Join("trelvan-world-", getpid());
    std::string database_;
    std::unique_ptr<WorldStore> first_;
};

INSTANTIATE_TEST_SUITE_P(, Stores, testing::Values("SQLite", "PostgreSQL"),
                         [](const auto& info) { return std::string(info.param); });

std::string Keys(const std::optional<std::vector<WorldStore::Row>>& rows) {
    // A failed list must not look like an empty one, which gives "".
    if (!rows) return "failed";
    std::string keys;
    for (const auto& row : *rows)
        keys += row.key + ' ';
    return keys;
}

}   // namespace

TEST_P(Stores, FindByOrderFieldAndText) {
    const auto store = Open();
    const auto put = [&](const char* key, const char* team) {
        EXPECT_TRUE(store->Write("release/teams", key, team));
    };
    put("a", R"({"name":"Émeraude","score":30,"country":"FR"})");
    put("b", R"({"name":"100% _real_","score":9,"country":"DE"})");
    // The capital sorts before "a", as keys are compared by their bytes and not by a language's
    // rules.
    put("B", R"({"name":"ЁЖИК Straße","score":30,"country":"FR"})");
    put("c", R"({"name":"Garden","score":100,"country":"GB"})");
    put("d", R"({"name":"x"})");
    // A team in another folder, with a name that fits, must not turn up in any result.
    EXPECT_TRUE(store->Write("debug/teams", "e", R"({"name":"Garden","score":1})"));
    struct Case {
        DbQuery query;
        const char* keys;
    };
    const auto contains = [](const char* text) { return DbQuery{.contains = {{"name", text}}}; };
    // Without an order the key decides. By score, d comes first as it has none, equal scores
    // follow their keys, and 9 stands before 30 and 100, which it would not as text. The last ones
    // are still given in ascending order, and limits count after filtering. Searching ignores case
    // beyond ASCII too, but ß is not ss, and % and _ stand for themselves. "ardgar" consists of
    // pieces that Garden has, yet in the wrong order, so finding the pieces is not enough.
    const Case cases[] = {
        {{}, "B a b c d "},
        {{.first = 2}, "B a "},
        {{.last = 2}, "c d "},
        {{.orderBy = "score"}, "d b B a c "},
        {{.orderBy = "score", .first = 2}, "d b "},
        {{.orderBy = "score", .last = 3}, "B a c "},
        {{.orderBy = "score", .equals = 30}, "B a "},
        {{.orderBy = "score", .last = 1, .where = {{"country", "FR"}}}, "a "},
        {{.where = {{"score", 9}}}, "b "},
        {{.where = {{"name", "x' OR '1'='1"}}}, ""},
        {contains("émer"), "a "},
        {contains("É"), "a "},
        {contains("ёжик strasse"), ""},
        {contains("ёжиК STRAßE"), "B "},
        {contains("% _"), "b "},
        {contains("%"), "b "},
        {contains("a_d"), ""},
        {contains("\\"), ""},
        {contains("'"), ""},
        {contains("ard"), "c "},
        {contains("ardgar"), ""},
        {contains("gardenia"), ""},
        {contains(""), "B a b c d "},
        {{.last = 1, .contains = {{"name", "A"}}}, "c "},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(ToJson(c.query));
        EXPECT_EQ(Keys(store->List("release/teams", c.query)), c.keys);
    }
}

// It took the database five seconds.
TEST_P(Stores, KnowThatNothingHasAVeryLongName) {
    SharedWorld world(Open());
    std::string name;
    // The pattern has letters from a to s and repeats after 23. The largest square, 44,999 times
    // itself, is 2,024,910,001 and still fits into a 32-bit int.
    for (int i = 0; i < 45'000; ++i)
        name += static_cast<char>('a' + i * i % 23);
    const auto begun = std::chrono::steady_clock::now();
    const auto found = world.List({"release", ""}, {"teams"}, {.contains = {{"name", name}}});
    EXPECT_TRUE(found.Ok() && found.value.empty());
    EXPECT_LT(std::chrono::steady_clock::now() - begun, std::chrono::seconds(1));
}

// Anything else would let one game keep the database busy with all teams.
TEST(Nodes, FindOnlyWhatAnIndexLeadsTo) {
    // A field that is fine by itself may not be so in combination: country goes with the order by
    // score but not by name, and a text search goes with no order by score. A value to equal needs
    // a field to order by.
    const std::pair<DbQuery, bool> queries[] = {
        {{}, true},
        {{.orderBy = "score"}, true},
        {{.orderBy = "description"}, false},
        {{.equals = 3}, false},
        {{.orderBy = "score", .equals = 3}, true},
        {{.where = {{"ownerId", "7"}}}, true},
        {{.where = {{"", "7"}}}, false},
        {{.orderBy = "score", .where = {{"country", "FR"}}}, true},
        {{.orderBy = "name", .where = {{"country", "FR"}}}, false},
        {{.contains = {{"name", "a"}}}, true},
        {{.contains = {{"description", "a"}}}, false},
        {{.orderBy = "score", .contains = {{"name", "a"}}}, false},
    };
    for (const auto& [query, canFind] : queries)
        EXPECT_EQ(FindNode("teams/*")->CanFind(query), canFind) << ToJson(query);
}

TEST(SqliteStore, IsForItsUserOnly) {
    const auto folder = std::filesystem::temp_directory_path() / Join("trelvan-own-", getpid());
    {
        // The folder does not exist yet, so the store has to create it, too.
        const auto store = OpenSqliteStore(folder / "world.db", SharedWorld::Indexes());
        EXPECT_TRUE(store->Write("release/user_save_game_v2", "a", "1"));
        int files = 0;
        for (const auto& file : std::filesystem::directory_iterator(folder)) {
            ++files;
            // The mask 077 covers all rights of the group and of others. The three files are
            // looked at while the store is open, because the two beside the database may go when
            // it closes.
            EXPECT_EQ(file.status().permissions() & std::filesystem::perms(077),
                      std::filesystem::perms::none)
                << file.path();
        }
        EXPECT_EQ(files, 3);
    }
    std::filesystem::remove_all(folder);
}

TEST_P(Stores, KeepTextsAsTheyAre) {
    const auto store = Open();
    // The order of the fields and the escaped zero have to survive. PostgreSQL's jsonb type would
    // rearrange the former and refuse the latter.
    const char* const texts[] = {R"({"b":1,"a":[1.5,null,"É"],"b2":{"z":0,"y":""}})", "7",
                                 R"("a\u0000b")", R"({"user_id":"\u0000"})"};
    for (const char* text : texts) {
        EXPECT_TRUE(store->Write("release/user_save_game_v2", "a", text));
        EXPECT_EQ(store->Read("release/user_save_game_v2", "a"), text);
    }
    const std::string large = Json(std::string(1'900'000, 'x')).Text();
    EXPECT_TRUE(store->Write("release/user_save_game_v2", "a", large));
    EXPECT_EQ(store->Read("release/user_save_game_v2", "a"), large);
    EXPECT_FALSE(store->HasFailed());
}

TEST_P(Stores, RemoveAllThatStandsBelow) {
    const auto store = Open();
    // "x0" begins like "x", and 0 is the character right after the slash, so it lies just beyond
    // the range of what stands below x. It has to stay, like w before it.
    const std::pair<const char*, const char*> records[] = {{"r/log", "x"},     {"r/log/x", "1"},
                                                           {"r/log/x/y", "1"}, {"r/log", "x0"},
                                                           {"r/log/x0", "1"},  {"r/log/w", "1"}};
    for (const auto& [folder, key] : records)
        EXPECT_TRUE(store->Write(folder, key, "1"));
    // Writing an empty text removes the record, and with it r/log/x/1 and r/log/x/y/1.
    EXPECT_TRUE(store->Write("r/log", "x", ""));
    std::string left;
    for (const auto& [folder, key] : records)
        if (!store->Read(folder, key).empty()) left += Join(folder, '/', key, ' ');
    EXPECT_EQ(left, "r/log/x0 r/log/x0/1 r/log/w/1 ");
}

TEST_P(Stores, WriteAllOfAStepOrNothing) {
    const auto store = Open();
    const auto write = [&] {
        // Inside a step its own writes can already be read and listed, before anybody else sees
        // them.
        return store->Write("r", "a", "1") && store->Read("r", "a") == "1" &&
               Keys(store->List("r", {})) == "a " && store->Write("r", "b", "1");
    };
    // Everything was written when the step says no. That undoes it all, but is a decision and not
    // a failure of the store.
    EXPECT_FALSE(store->Atomically([&] { return write() && false; }));
    EXPECT_FALSE(store->HasFailed());
    EXPECT_EQ(Keys(store->List("r", {})), "");
    EXPECT_TRUE(store->Atomically(write));
    EXPECT_EQ(Keys(store->List("r", {})), "a b ");
}

TEST_P(Stores, LoseNoneOfFortyChangesAtOnce) {
    const platform::DbPath total{"tournament_rank_v2", "2026-53", "total_user"};
    // Each game puts only its own group record, and the total follows from that. If two games read
    // the same total and both wrote it plus one, fewer than 40 would be left.
    const auto join = [&](SharedWorld& world, int game) {
        const platform::DbPath group{"tournament_rank_v2", "2026-53", "groups", Join(game)};
        return world.Put({"release", Join("token ", game)}, group, 0).Ok();
    };
    EXPECT_EQ(AtOnce(40, join), 40);
    EXPECT_EQ(SharedWorld(Open()).Get({"release", ""}, total).value, Json(40));
}

TEST_P(Stores, GiveANewIdToOneGameOnly) {
    for (int id = 0; id < 5; ++id) {
        const UserModel user{.id = Join(id), .name = "Ann"};
        std::atomic<int> taken = 0;
        const auto claim = [&](SharedWorld& world, int game) {
            const auto answer =
                world.Put({"release", Join("token ", game)}, {"users", user.id}, user);
            // Counts the refusals apart, as the three losers have to learn that the id is taken,
            // and not that something went wrong.
            taken += answer.fail == platform::DbFail::Taken;
            return answer.Ok();
        };
        EXPECT_EQ(AtOnce(4, claim), 1);
        EXPECT_EQ(taken, 3);
    }
}

TEST_P(Stores, ListNobodyWhomTheMakersBlock) {
    SharedWorld world(Open());
    for (const char* id : {"1", "2", "3"}) {
        const UserModel user{.id = id, .name = "Ann", .score = 10};
        EXPECT_TRUE(world.Put({"release", Join("token ", id)}, {"users", id}, user).Ok());
    }
    world.Write("release", "remote_device_crash", *Json::Parse(R"({"userBlockAll":["3"]})"));
    // The blocked player is left out before the limit counts. Taking the last two first would give
    // 2 and 3, and then only 2.
    for (const DbQuery& query : {DbQuery{.orderBy = "score", .last = 2}, DbQuery{.first = 2}}) {
        std::string keys;
        for (const auto& child : world.List({"release", ""}, {"users"}, query).value)
            keys += child.key;
        EXPECT_EQ(keys, "12");
    }
}

// One game could else be all of the lists.
TEST_P(Stores, GiveOneGameFewPlayers) {
    SharedWorld world(Open());
    const auto begun = [&](int games, const char* network, const char* around) {
        int players = 0;
        for (int i = 0; i < 400; ++i) {
            // With one game every player comes with the same token; with 400 each has a token of
            // its own, and only the network is shared.
            const SharedWorld::Asker asker{"release", Join(network, i % games), network, around};
            const UserModel user{.id = Join(network, i), .name = "Ann"};
            const auto answer = world.Put(asker, {"users", user.id}, user);
            players += answer.Ok();
            EXPECT_NE(answer.fail, platform::DbFail::Taken) << "it would draw another id";
        }
        return players;
    };
    // One game gets 5 players, and one network 60, however many games it has.
    EXPECT_EQ(begun(1, "a", ""), 5);
    EXPECT_EQ(begun(400, "b", ""), 60);
    // Phones of one carrier, each with a network of its own.
    const DateTime now = Clock::UtcNow();
    world.Write("release/@limits/players", "c", std::vector<int64_t>(3800, now.UnixSeconds()));
    // With 3,800 players counted already, 40 more fit in, which makes 3,840 for all networks
    // around. The sum is checked, so it does not matter which call goes first.
    EXPECT_EQ(begun(1, "c1", "c") + begun(400, "c2", "c"), 40);
}

// They may have played for long without a network. But a script could be all of the best.
TEST_P(Stores, TakeFewWhoBeginWithManyPoints) {
    SharedWorld world(Open());
    int taken = 0;
    for (int i = 0; i < 20; ++i) {
        const UserModel user{.id = Join(i), .name = "Ann", .level = 15'000, .score = 10'000'000};
        taken += world.Put({"release", Join(i), "home"}, {"users", user.id}, user).Ok();
    }
    // Ordinary newcomers got 60 places from one network in the test above; those with such a score
    // get 5, though each comes from a game of its own.
    EXPECT_EQ(taken, 5);
}

// The time is the server's own: nobody can be asked to wait for it.
TEST_P(Stores, GuardSavedGames) {
    SharedWorld world(Open());
    const DateTime now = DateTime::Of(2026, 12, 24);
    const SharedWorld::Asker old{"release", "old", "::1"}, fresh{"release", "new", "::2"};
    const auto vault = [&](const SharedWorld::Asker& asker) {
        // A new vault for each call, so whatever it has to remember must be in the records.
        return SaveVault(world, asker, now, "ann@example.com");
    };
    ASSERT_TRUE(world.Put(old, {"users", "1"}, UserModel{.id = "1", .name = "Ann"}).Ok());
    Json save = UserSavedGame{.mail = "ann@example.com", .level_max = 60, .user_id = "1"};
    save["garden_data"] = std::string("a\0b", 3);
    EXPECT_FALSE(vault(fresh).Exists().value);
    EXPECT_TRUE(vault(old).Write(save).Ok());
    EXPECT_TRUE(vault(fresh).Exists().value);
    // Anybody may learn that a save exists, but a game that did not write it has to prove itself
    // before reading.
    EXPECT_EQ(vault(fresh).Read().fail, platform::DbFail::Denied);
    const std::string code = vault(fresh).DrawCode().value;
    // A code belongs to the game that asked for it. Neither this try nor the wrong one after it
    // uses it up.
    EXPECT_EQ(vault(old).Redeem(code).value, platform::CodeAnswer::Expired);
    EXPECT_EQ(vault(fresh).Redeem(code + '0').value, platform::CodeAnswer::Wrong);
    EXPECT_EQ(vault(fresh).Redeem(code).value, platform::CodeAnswer::Right);
    EXPECT_EQ(vault(fresh).TakeOver().value, save);
    // After taking over, the new game may write, and the old one has not lost its access.
    EXPECT_TRUE(vault(fresh).Write(save).Ok());
    EXPECT_TRUE(vault(old).Read().Ok());
}
