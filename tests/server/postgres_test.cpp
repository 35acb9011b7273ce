/*
 * Tests the PostgreSQL store, and the functions that live in the database, against a real server.
 * The fixture empties the database for each test and keeps a connection of its own, with which a
 * test looks at the tables, breaks other connections or calls the SQL functions, while stores
 * opened on the same database do the work. The first tests are about steps that have to run again
 * after a deadlock, a lost connection or a timeout. The later ones follow the news of changes,
 * limits on size, and the functions that forget players, date chat lines and tidy up saves.
 */
#include "server/postgres.h"

#include <gtest/gtest.h>

#include <barrier>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/core/clock.h"
#include "engine/core/resources.h"
#include "game/online/saves/user_saved_game.h"
#include "game/online/user_model.h"
#include "game/online/world/save_vault.h"
#include "game/teams/team_logwork_model.h"
#include "game/teams/team_model.h"
#include "server/postgres_store.h"
#include "tests/server/test_database.h"

using platform::DbFail;

namespace {

class PostgresWorld : public testing::Test {
protected:
    // Gives the first field of the first row. A failed statement gives "" just as an empty result
    // does, so a test that must know the difference calls own.Run().
    std::string Ask(const std::string& statement) {
        const auto answer = own.Run(statement);
        return answer.Ok() && answer.Rows() ? answer.Text(0, 0) : "";
    }
    // Ends the connections of everybody else.
    void Interrupt() {
        // The 5000 makes the database wait up to five seconds for each connection to end, so that
        // they are gone when this returns. The filter spares this connection and the database's
        // own background processes.
        Ask("SELECT count(pg_terminate_backend(pid, 5000)) FROM pg_stat_activity "
            "WHERE pid <> pg_backend_pid() AND backend_type = 'client backend'");
    }

    // Declared before the connection, which is opened with it.
    const std::string database = TestDatabase::Emptied();
    Postgres own{database};
};

// The news, one after another.
class Heard {
public:
    // The callback can run as soon as news_ exists, and on another thread. That is why news_ is
    // the last member: the lock and the queue are made before it and destroyed after it.
    explicit Heard(const std::string& database)
        : news_(database, [this](const std::string& path) {
              std::lock_guard lock(mutex_);
              changes_.push_back(path);
              comes_.notify_one();
          }) {}

    std::string Next() {
        // An empty text is real news: it comes first on every connection, also after a lost one,
        // and means that changes may have been missed. "nothing" means that 20 seconds passed in
        // silence.
        std::unique_lock lock(mutex_);
        if (!comes_.wait_for(lock, std::chrono::seconds(20), [this] { return !changes_.empty(); }))
            return "nothing";
        std::string change = changes_.front();
        changes_.pop_front();
        return change;
    }

private:
    std::mutex mutex_;
    std::condition_variable comes_;
    std::deque<std::string> changes_;
    PostgresNews news_;
};

}   // namespace

// Each step holds what the other one wants next.
TEST_F(PostgresWorld, RunsAStepAgainThatOthersBlocked) {
    // Both threads read their first record before either asks for its second, so each holds what
    // the other wants. The database ends such a deadlock by making one of them fail.
    std::barrier both(2);
    const auto count = [&](const char* first, const char* second) {
        const auto store = OpenPostgresStore(database);
        bool isFirstRun = true;
        EXPECT_TRUE(store->Atomically([&] {
            const int before = std::atoi(store->Read("r", first).c_str());
            // Only the first run waits here. The repeated one would find nobody else at the
            // barrier and wait forever.
            if (std::exchange(isFirstRun, false)) both.arrive_and_wait();
            const int other = std::atoi(store->Read("r", second).c_str());
            return store->Write("r", first, Join(before + 1)) &&
                   store->Write("r", second, Join(other + 1));
        }));
        EXPECT_FALSE(store->HasFailed());
    };
    { std::jthread one(count, "a", "b"), another(count, "b", "a"); }
    EXPECT_EQ(Ask("SELECT string_agg(value::text, ' ') FROM records"), "2 2");
}

TEST_F(PostgresWorld, SurvivesLostConnections) {
    const auto store = OpenPostgresStore(database);
    int runs = 0;
    const auto count = [&] {
        const std::string before = store->Read("r", "a");
        // Cuts the connection in odd runs, between reading and writing. So the first run fails,
        // the second one passes, and the record holds 1 rather than 2.
        if (++runs % 2) Interrupt();
        return store->Write("r", "a", Join(std::atoi(before.c_str()) + 1));
    };
    EXPECT_TRUE(store->Atomically(count));
    EXPECT_EQ(runs, 2);
    // Single reads and writes outside a step have to recover as well.
    Interrupt();
    EXPECT_EQ(store->Read("r", "a"), "1");
    Interrupt();
    EXPECT_TRUE(store->Write("r", "b", "1"));

    // Lost by the very end: it has to be found out whether the step was stored.
    Ask("CREATE FUNCTION fail_once() RETURNS trigger LANGUAGE plpgsql AS $$ BEGIN "
        "IF nextval('fails') = 1 THEN PERFORM pg_terminate_backend(pg_backend_pid()); END IF; "
        "RETURN NULL; END $$");
    // A sequence is not rolled back with its transaction, so the second commit draws 2 and goes
    // through.
    Ask("CREATE SEQUENCE fails");
    // Being deferred, the trigger fires at the commit and not at the write. It ends the connection
    // there, when the step's own code has already succeeded.
    Ask("CREATE CONSTRAINT TRIGGER fail AFTER UPDATE ON records DEFERRABLE INITIALLY DEFERRED "
        "FOR EACH ROW EXECUTE FUNCTION fail_once()");
    // The first run writes 2 and is lost at the commit, the second writes 3. A 2 in the record
    // would mean that a step was taken for stored when it was not.
    runs = 1;
    EXPECT_TRUE(store->Atomically([&] { return ++runs, store->Write("r", "a", Join(runs)); }));
    EXPECT_EQ(store->Read("r", "a"), "3");
    EXPECT_FALSE(store->HasFailed());
    Ask("DROP FUNCTION fail_once CASCADE");
    Ask("DROP SEQUENCE fails");
}

// One that loses its power or its network inside a step would keep that step's locks for hours.
TEST_F(PostgresWorld, WaitsForNoServerThatFellSilent) {
    // In PostgreSQL 0 would switch this timeout off.
    EXPECT_NE(Ask("SHOW idle_in_transaction_session_timeout"), "0");
    const auto silent =
        OpenPostgresStore(database + " options='-c idle_in_transaction_session_timeout=200'");
    const auto other = OpenPostgresStore(database);
    int runs = 0;
    EXPECT_TRUE(silent->Atomically([&] {
        const int before = std::atoi(silent->Read("r", "a").c_str());
        // It waits until the lock is free.
        EXPECT_TRUE(++runs > 1 || other->Write("r", "a", "5"));
        return silent->Write("r", "a", Join(before + 1));
    }));
    EXPECT_EQ(runs, 2) << "it had ended meanwhile";
    EXPECT_FALSE(silent->HasFailed());
    EXPECT_EQ(other->Read("r", "a"), "6");
}

// Else a player without a network would seem to be nobody, and draw another id.
TEST_F(PostgresWorld, TellsAFailureFromNothing) {
    // There is no such socket folder, so every attempt to connect fails.
    SharedWorld world(OpenPostgresStore("host=/nowhere"));
    const SharedWorld::Asker ann{"release", "ann's"};
    EXPECT_EQ(world.Get(ann, {"users", "1"}).fail, DbFail::Io);
    EXPECT_EQ(world.List(ann, {"users"}, {}).fail, DbFail::Io);
    EXPECT_EQ(world.Put(ann, {"users", "1"}, UserModel{.id = "1", .name = "Ann"}).fail, DbFail::Io);
    SaveVault vault(world, ann, DateTime::Of(2026, 12, 24), "ann@example.com");
    EXPECT_EQ(vault.Exists().fail, DbFail::Io);
}

TEST_F(PostgresWorld, TakesNoTextThatWouldBeCutOff) {
    const auto store = OpenPostgresStore(database);
    EXPECT_TRUE(store->Write("r", "ann", "1"));
    // Cut off at the zero byte, this key would be "ann", and the write below would change somebody
    // else's record.
    EXPECT_EQ(store->Read("r", std::string("ann\0y", 5)), "");
    EXPECT_FALSE(store->Write("r", std::string("ann\0y", 5), "2"));
    EXPECT_EQ(store->Read("r", "ann"), "1");
}

TEST_F(PostgresWorld, TellsNewsInTheirOrder) {
    Heard heard(database);
    // Waits until the connection listens, as earlier changes would not be told.
    EXPECT_EQ(heard.Next(), "");
    const auto store = OpenPostgresStore(database);
    const std::string log = "release/teamLogwork/Abc123";
    // A step that gives up is rolled back and must not be heard of. The first news below is
    // therefore about key 1, not 0.
    EXPECT_FALSE(store->Atomically([&] { return store->Write(log, "0", "1") && false; }));
    EXPECT_TRUE(store->Write("release/users", "1", "{}"));   // Nobody waits for these.
    EXPECT_TRUE(store->Write(log, "1", "1"));
    EXPECT_TRUE(store->Write(log, "1", "2"));
    EXPECT_TRUE(store->Write(log, "1", ""));
    // Three writes make three messages, the removal included. They are not merged, though they
    // name the same record.
    EXPECT_EQ(heard.Next(), log + "/1");
    EXPECT_EQ(heard.Next(), log + "/1");
    EXPECT_EQ(heard.Next(), log + "/1");
    Interrupt();
    // The new connection has to be there before the next write, or that change would be lost.
    EXPECT_EQ(heard.Next(), "");
    EXPECT_TRUE(store->Write(log, "2", "1"));
    EXPECT_EQ(heard.Next(), log + "/2");
}

// Few of the largest records would else fill the server's memory.
TEST_F(PostgresWorld, SendsWhatAListHasRoomFor) {
    const auto store = OpenPostgresStore(database);
    // Three digits each, so the order of the keys as text is that of the numbers.
    for (int i = 100; i < 200; ++i)
        store->Write("release/teams", Join(i),
                     ToJson(TeamModel{.id = Join(i), .description = std::string(20'000, 'x')}));
    const auto rows = store->List("release/teams", {.last = 100});
    ASSERT_TRUE(rows);
    // All 100 records would be about 2,000,000 characters. The list stops between 21 and 29 of
    // them, roughly 420,000 to 580,000, and drops the ones farthest from the end that was asked
    // for.
    EXPECT_GT(rows->size(), 20u);
    EXPECT_LT(rows->size(), 30u);
    EXPECT_EQ(rows->back().key, "199");
}

// A backup reads for minutes; whoever waited for its end would keep all others waiting, too.
TEST_F(PostgresWorld, IsUpdatedDuringABackup) {
    Postgres backup(database);
    EXPECT_TRUE(backup.Run("BEGIN").Ok());
    // The transaction stays open, so this lock is held during the whole update. It conflicts only
    // with ACCESS EXCLUSIVE, which the script therefore must not need for this table.
    EXPECT_TRUE(backup.Run("LOCK TABLE records IN ACCESS SHARE MODE").Ok());
    std::string rules = ReadFile(Resources::Root() / "server/world.sql").value();
    // "\set" is a command of psql that the database itself does not know. As an SQL comment the
    // line does no harm.
    rules.replace(rules.find("\\set"), 4, "--");
    // Makes a statement that waits for the backup fail after five seconds instead of hanging the
    // test.
    Ask("SET lock_timeout = '5s'");
    const std::unique_ptr<PGresult, decltype(&PQclear)> result(
        PQexec(own.Connection(), rules.c_str()), PQclear);
    EXPECT_EQ(PQresultStatus(result.get()), PGRES_COMMAND_OK) << PQresultErrorMessage(result.get());
}

// Player 17 is forgotten and player 7 stays. One id ends with the other, and so does one week
// begin with another, so a careless comparison of texts would hit the wrong records. The state
// before 17 came is compared with the state at the end.
TEST_F(PostgresWorld, ForgetsAPlayerOnRequest) {
    SharedWorld world(OpenPostgresStore(database));
    const DateTime now = DateTime::Of(2026, 12, 24);
    const auto asker = [](const std::string& player) {
        return SharedWorld::Asker{"release", "token of " + player, "::1"};
    };
    const auto put = [&](const std::string& player, const platform::DbPath& path,
                         const Json& value) {
        const auto answer = world.Put(asker(player), path, value);
        EXPECT_TRUE(answer.Ok()) << path.Text() << ": " << answer.message;
        return answer.value;
    };
    const auto play = [&](const std::string& player) {
        const UserModel user{.id = player, .name = "Ann", .country = "FR"};
        put(player, {"users", player}, user);
        put(player, {"local_users", "FR", player}, user);
        world.Write("release/local_users/ZZ", player, user);   // Once they stayed there.
        Json profile;
        profile["userId"] = player;
        put(player, {"and_users", player}, profile);
        for (const char* week : {"2026-5", "2026-50", "2026-53"}) {
            EXPECT_TRUE(
                world.Add(asker(player), {"tournament_rank_v2", week, "total_user"}, 1).Ok());
            put(player, {"tournament_rank_v2", week, "groups", player}, 0);
            put(player, {"tournament_rank_v2", week, "0", player}, user);
        }
        const std::string mail = player + "@example.com";
        SaveVault vault(world, asker(player), now, mail);
        Json save = UserSavedGame{.mail = mail, .user_id = player};
        save["name"] = std::string("a\0b", 3);
        EXPECT_TRUE(vault.Write(save).Ok());
        if (player == "17")
            world.Write("release/@asked/somebody", SaveVault::ConvertMailToId(mail), 1);
        // Leaves behind all that codes can leave: one that was redeemed, one that is open, and a
        // wrong try.
        EXPECT_EQ(vault.Redeem(vault.DrawCode().value).value, platform::CodeAnswer::Right);
        vault.DrawCode();
        vault.Redeem("0");
    };
    const auto found = [&](const TeamModel& team, const std::string& founder) {
        put(founder, {"teams", team.id}, team);
        for (const char* message : {"1", "2"}) {
            TeamLogworkModel entry{.id = message, .teamId = team.id, .ownerId = founder};
            put(founder, {"teamLogwork", team.id, message}, entry);
        }
    };
    // But for the day's count of their network, which names no player.
    const auto all = [&] {
        return Ask(
            "SELECT string_agg(folder || '/' || key || value::text, E'\\n' ORDER BY folder, key) "
            "FROM records WHERE key NOT IN ('::1', 'Theirs/::1')");
    };

    play("7");
    TeamModel theirs{
        .id = "Theirs", .name = "B", .ownerId = "7", .maxMember = 50, .userIds = {"7"}};
    found(theirs, "7");
    const std::string before = all();
    play("17");
    TeamModel passed{
        .id = "Passed", .name = "A", .ownerId = "17", .maxMember = 50, .userIds = {"17"}};
    found(passed, "17");
    // Once a player could be in several.
    passed.userIds.push_back("7");
    world.Write("release/teams", "Passed", passed);
    TeamModel alone = passed;
    alone.id = "Alone1";
    alone.userIds = {"17"};
    world.Write("release/teams", "Alone1", alone);
    // Alone1 has no other member, so the team and its chat have to vanish. The test never removes
    // them itself, and the last comparison would show them.
    world.Write("release/teamLogwork/Alone1", "1", TeamLogworkModel{.ownerId = "17"});
    // All that this player is in other people's records.
    theirs.joinType = 1;
    put("7", {"teams", "Theirs"}, theirs);
    theirs.userIdRequestJoin = {"17"};
    put("17", {"teams", "Theirs"}, theirs);
    TeamLogworkModel request{.id = "3",
                             .teamId = "Passed",
                             .ownerId = "7",
                             .typeLog = TypeTeamLogWork::REQUEST_HINT,
                             .requestHint = {.numMember = 2}};
    // Reads the stored entry back into request, whose id is used from here on and which is
    // compared with the record later.
    put("7", {"teamLogwork", "Passed", "3"}, request).Read(request);
    request.requestHint.userSupport = {"17"};
    put("17", {"teamLogwork", "Passed", request.id}, request);

    // The three ways to be in a team's record: as its only member, as its owner among others, and
    // as somebody who asked to join.
    EXPECT_EQ(Ask("SELECT string_agg(key, ' ' ORDER BY key) FROM kept_of('17') "
                  "WHERE folder = 'release/teams'"),
              "Alone1 Passed Theirs");
    // Limited to the debug world, the call must leave the release world alone.
    Ask("SELECT forget_player('17', '{debug}')");
    EXPECT_NE(world.Read("release/users", "17"), Json());
    Heard heard(database);
    EXPECT_EQ(heard.Next(), "");
    Ask("SELECT forget_player('17')");
    EXPECT_TRUE(heard.Next().starts_with("release/teamLogwork/Passed/"));

    // The team goes on with the member who is left as its owner.
    passed.userIds = {"7"};
    passed.ownerId = "7";
    EXPECT_EQ(world.Read("release/teams", "Passed"), Json(passed));
    theirs.userIdRequestJoin.clear();
    EXPECT_EQ(world.Read("release/teams", "Theirs"), Json(theirs));
    // The helper's id is blanked and not removed, so the number of those who helped stays the
    // same.
    request.requestHint.userSupport = {""};
    EXPECT_EQ(world.Read("release/teamLogwork/Passed", request.id), Json(request));
    // Nothing else is left of them, and nothing is gone of others.
    theirs.joinType = 0;
    // Takes back what this test itself changed for player 7 after the first picture was taken.
    world.Write("release/teams", "Theirs", theirs);
    world.Write("release/teams", "Passed", {});
    world.Write("release/teamLogwork", "Passed", {});
    for (const char* week : {"2026-5", "2026-50", "2026-53"})
        world.Write(Join("release/tournament_rank_v2/", week), "total_user", 1);
    EXPECT_EQ(all(), before);
}

// There is room for some thousand locks.
TEST_F(PostgresWorld, ForgetsWhoHasBeenEverywhere) {
    // The folder is an SQL expression, so it brings its own quotes and can use the row's number i.
    const auto fill = [&](const char* folder, const Json& value) {
        Ask(Join("INSERT INTO records SELECT ", folder, ", 't' || i, '", value.Text(),
                 "' FROM generate_series(1, 15000) i"));
    };
    fill("'release/teams'",
         TeamModel{.ownerId = "7", .userIds = {"7"}, .userIdRequestJoin = {"17"}});
    fill("'release/teamLogwork/t' || i", TeamLogworkModel{.ownerId = "17"});
    // 15,000 teams with an open request and 15,000 chats with one line each. Afterwards the teams
    // remain, as they are player 7's, and the lines are gone.
    EXPECT_EQ(Ask("SELECT count(*) FROM kept_of('17')"), "30000");
    EXPECT_TRUE(own.Run("SELECT forget_player('17')").Ok());
    EXPECT_EQ(Ask("SELECT count(*) FROM kept_of('17')"), "0");
    EXPECT_EQ(Ask("SELECT count(*) FROM records"), "15000");
}

TEST_F(PostgresWorld, BringsBackLinesFromTheFuture) {
    const auto store = OpenPostgresStore(database);
    Clock::Reset();   // The database has the device's.
    const DateTime now = Clock::UtcNow();
    const auto say = [&](const char* log, DateTime when, const char* message) {
        TeamLogworkModel line{.ownerId = "1", .message = message};
        // The date also determines the line's id, which is its key, so it has to be set before
        // writing.
        line.Date(when);
        store->Write(log, line.id, ToJson(line));
        return ToJson(line);
    };
    const char* ducks = "release/teamLogwork/ducks";
    const std::string old = say(ducks, now.AddDays(-1), "old");
    say(ducks, now.AddDays(366), "ahead");
    say(ducks, now.AddDays(367), "further ahead");
    // Said while the call was on its way: open chats have it already.
    const std::string fresh = say(ducks, now.AddSeconds(300), "fresh");
    say("debug/teamLogwork/geese", now.AddDays(1), "ahead, too");
    Ask("SELECT date_logs()");

    const auto lines = store->List(ducks, {}).value();
    // Lines are sorted by time. The two from the next years now lie at about the present, in their
    // old order, behind yesterday's line and before the one 300 seconds ahead, which was left as
    // it was.
    ASSERT_EQ(lines.size(), 4u);
    EXPECT_EQ(lines[0].value, old);
    EXPECT_EQ(lines[3].value, fresh);
    const char* said[] = {"ahead", "further ahead"};
    for (int i = 0; i < 2; ++i) {
        const DateTime when = TeamLogworkModel::TimeOf(lines[i + 1].key);
        EXPECT_NEAR(when.SecondsSince(now), 0, 60);
        // Rebuilds the line from its new key: the date inside must have moved with the key, and
        // nothing else may differ.
        TeamLogworkModel line{.ownerId = "1", .message = said[i]};
        line.Date(when);
        EXPECT_EQ(Json::Parse(lines[i + 1].value), Json(line));
    }
    EXPECT_LT(store->List("debug/teamLogwork/geese", {}).value()[0].key,
              Join(now.AddDays(1).ticks));
}

TEST_F(PostgresWorld, TidiesOnlyWhatCountsNoMore) {
    SharedWorld world(OpenPostgresStore(database));
    const DateTime now = DateTime::Of(2026, 12, 24);
    const auto ask = [&](const char* token, DateTime when) {
        SaveVault(world, {"release", token, "::1"}, when, "ann@example.com").DrawCode();
    };
    ask("old", now.AddDays(-1));
    ask("young", now.AddSeconds(-299));
    const auto tidy = [&](DateTime when) {
        // The function is told the time, so ages count from the test's own date and not from the
        // database's clock.
        Ask(Join("SELECT tidy_saves(", when.UnixSeconds(), ")"));
        return Ask("SELECT count(*) FROM records");
    };
    ask("old", now.AddSeconds(-300));
    EXPECT_EQ(Ask("SELECT count(*) FROM records"), "12");
    EXPECT_EQ(tidy(now), "9");   // An old code, and what one game had asked yesterday.
    EXPECT_EQ(tidy(now.AddDays(1)), "0");
}
