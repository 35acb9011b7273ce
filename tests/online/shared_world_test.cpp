/*
 * Checks the database that players share: what it refuses, how it lists and orders, how far points
 * may jump, and how changes reach other games. Put, Get and List hand their request to Wait, which
 * lets two frames pass and returns the answer or a Timeout. Guests of one test connect to the same
 * world with tokens of their own, and ann is there from the start. The tests run on a local and on
 * a remote world, except for the last two, which open the local world's file themselves.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "engine/core/clock.h"
#include "game/online/player_client.h"
#include "game/online/world/neighbours.h"
#include "tests/online/guest.h"
#include "tests/online/team_log.h"
#include "tests/online/way.h"
#include "tests/test_stage.h"

using platform::DbAnswer;
using platform::DbChild;
using platform::DbFail;
using platform::DbPath;
using platform::HostedDb;

namespace {

using Lines = std::vector<std::string>;

// Gives a test its own stage and world, and ann as player 1. The members are built in that order,
// and ann needs world.
class OnlineWorld : public testing::TestWithParam<Way> {
protected:
    DbAnswer<Json> Put(HostedDb& db, const DbPath& path, const Json& value) {
        return Wait<Json>([&](auto done) { db.Put(path, value, done); });
    }
    DbAnswer<Json> Get(HostedDb& db, const DbPath& path) {
        return Wait<Json>([&](auto done) { db.Get(path, done); });
    }
    std::vector<std::string> List(HostedDb& db, const DbPath& path,
                                  const platform::DbQuery& query) {
        // Keeps the keys in the order of the answer and drops the failure, so a refused query
        // without children looks the same as one that found nothing.
        std::vector<std::string> keys;
        const auto answer =
            Wait<std::vector<DbChild>>([&](auto done) { db.List(path, query, done); });
        for (const DbChild& child : answer.value)
            keys.push_back(child.key);
        return keys;
    }

    TestStage stage;
    TestWorld world{GetParam()};
    Guest ann{world, "1", "ann's"};

private:
    template <class T>
    DbAnswer<T> Wait(const std::function<void(platform::DbDone<T>)>& ask) {
        // Optional, to tell "no answer yet" from an answer with an empty value.
        std::optional<DbAnswer<T>> answer;
        ask([&](const DbAnswer<T>& given) { answer = given; });
        // An answer may come in a later frame but not from within the call, or games would be
        // called back in the middle of asking.
        EXPECT_FALSE(answer);
        stage.Frames(2);
        return answer.value_or(DbAnswer<T>{{}, DbFail::Timeout});
    }
};

// Starts from a user that the rules accept and changes one thing, so a refusal can be put down to
// that change.
UserModel Changed(const std::function<void(UserModel&)>& change) {
    UserModel user{.id = "1", .name = "Ann", .country = "FR"};
    change(user);
    return user;
}

INSTANTIATE_TEST_SUITE_P(, OnlineWorld, testing::Values(Way::Local, Way::Remote), TestWorld::Name);

// For tests that reach into the world's own file, which a remote world doesn't offer them.
class LocalOnlineWorld : public OnlineWorld {};
INSTANTIATE_TEST_SUITE_P(, LocalOnlineWorld, testing::Values(Way::Local), TestWorld::Name);

}   // namespace

TEST_P(OnlineWorld, RefusesWhatBreaksItsRules) {
    Guest bob{world, "2", "bob's"};
    // Has to come first: bob's tries below are refused as Taken because ann holds this record.
    ASSERT_TRUE(Put(*ann.db, {"users", "1"}, ann.store.user).Ok());
    struct Case {
        const char* what;
        HostedDb& db;
        DbPath path;
        Json value;
        DbFail fail;
    };
    // A valid user plus a field that the model doesn't have. The record must be refused as a
    // whole, not stored without the field.
    Json withMore = UserModel{.id = "1", .name = "Ann"};
    withMore["coins"] = 7;
    // The failures follow a pattern: Taken for what belongs to another player, BadPath for a path
    // that names no whole record, Denied for a value or place that the rules forbid. An empty Json
    // as the value asks for a removal.
    const Case cases[] = {
        {"another's record", *bob.db, {"users", "1"}, ann.store.user, DbFail::Taken},
        {"its removal", *bob.db, {"users", "1"}, {}, DbFail::Taken},
        {"its copy", *bob.db, {"local_users", "FR", "1"}, ann.store.user, DbFail::Taken},
        {"another's profile", *bob.db, {"and_users", "1"}, Json(), DbFail::Taken},
        {"no node", *ann.db, {"secrets", "1"}, 1, DbFail::BadPath},
        {"the rules' own", *ann.db, {"@players", "1", "x"}, 1, DbFail::BadPath},
        {"one's place", *ann.db, {"@members", "1"}, "Owls01", DbFail::Denied},
        {"a part", *ann.db, {"users", "1", "name"}, "Eve", DbFail::BadPath},
        {"upwards", *ann.db, {"users", ".."}, ann.store.user, DbFail::BadPath},
        {"a slash", *ann.db, {"users/1"}, ann.store.user, DbFail::BadPath},
        {"the makers' list", *ann.db, {"remote_device_crash"}, 1, DbFail::Denied},
        {"no record", *ann.db, {"users", "1"}, 5, DbFail::Denied},
        {"a field more", *ann.db, {"users", "1"}, withMore, DbFail::Denied},
        {"another id",
         *ann.db,
         {"users", "1"},
         Changed([](auto& u) { u.id = "2"; }),
         DbFail::Denied},
        {"no name", *ann.db, {"users", "1"}, Changed([](auto& u) { u.name = ""; }), DbFail::Denied},
        {"a long name",
         *ann.db,
         {"users", "1"},
         Changed([](auto& u) { u.name = "Ann of the many, many names"; }),
         DbFail::Denied},
        {"a line break",
         *ann.db,
         {"users", "1"},
         Changed([](auto& u) { u.name = "An\nn"; }),
         DbFail::Denied},
        {"a portrait below 0",
         *ann.db,
         {"users", "1"},
         Changed([](auto& u) { u.avatar = -2; }),
         DbFail::Denied},
        {"too much",
         *ann.db,
         {"users", "1"},
         Changed([](auto& u) { u.timeUnlockRank = std::string(5000, 'x'); }),
         DbFail::Denied},
    };
    for (const Case& c : cases) {
        // Names the case in a failure's message, as all of them share the line below.
        SCOPED_TRACE(c.what);
        EXPECT_EQ(Put(c.db, c.path, c.value).fail, c.fail);
    }
    // After all these refusals the record is still as ann put it.
    EXPECT_EQ(Get(*bob.db, {"users", "1"}).value, Json(ann.store.user));
    EXPECT_EQ(Get(*ann.db, {"and_users", "1"}).fail, DbFail::Denied);
    // One's own place can be read by its id, though not written. Another's can't be read, and a
    // list doesn't show even one's own.
    EXPECT_TRUE(Get(*ann.db, {"@members", "1"}).Ok());
    EXPECT_EQ(Get(*bob.db, {"@members", "1"}).fail, DbFail::Denied);
    EXPECT_TRUE(List(*ann.db, {"@members"}, {}).empty());
}

TEST_P(OnlineWorld, ListsAPlayerInOneCountry) {
    // Puts the user with the country "known" and then lists it under "country"; the result is that
    // of the listing alone. put("DE", "FR") thus tries to list a French player in Germany.
    const auto put = [&](const char* country, const char* known) {
        const Json user = Changed([&](auto& u) { u.country = known; });
        Put(*ann.db, {"users", "1"}, user);
        return Put(*ann.db, {"local_users", country, "1"}, user).Ok();
    };
    EXPECT_TRUE(put("FR", "FR"));
    EXPECT_FALSE(put("DE", "FR"));
    EXPECT_TRUE(put("DE", "DE"));
    EXPECT_EQ(List(*ann.db, {"local_users", "DE"}, {}), Lines{"1"});
    // Nobody removed the French entry: listing the player under DE did it.
    EXPECT_EQ(List(*ann.db, {"local_users", "FR"}, {}), Lines{}) << "has moved";
}

TEST_P(OnlineWorld, FindsByOrderFieldAndText) {
    // The index becomes the id, so "0" has 30 points, "1" has 9, "2" has 30 and "3" has 100.
    const std::pair<const char*, int> players[] = {
        {"Émile", 30}, {"ann", 9}, {"Joanna", 30}, {"Bo", 100}};
    for (int i = 0; i < 4; ++i) {
        // The guest goes at the end of each round, but its record stays in the world.
        Guest guest{world, Join(i), Join("token ", i)};
        const UserModel user{.id = Join(i), .name = players[i].first, .score = players[i].second};
        ASSERT_TRUE(Put(*guest.db, {"users", user.id}, user).Ok());
    }
    using Keys = std::vector<std::string>;
    const DbPath users{"users"};
    EXPECT_EQ(List(*ann.db, users, {}), (Keys{"0", "1", "2", "3"}));
    // Points rise 9, 30, 30, 100, and the two with 30 are ordered by their keys, 0 before 2.
    EXPECT_EQ(List(*ann.db, users, {.orderBy = "score"}), (Keys{"1", "0", "2", "3"}));
    // "last" takes from the end but keeps the rising order, hence 2 before 3.
    EXPECT_EQ(List(*ann.db, users, {.orderBy = "score", .last = 2}), (Keys{"2", "3"}));
    EXPECT_EQ(List(*ann.db, users, {.orderBy = "score", .equals = 30}), (Keys{"0", "2"}));
    // The filter comes before the cut: 30 points leave 0 and 2, and the last of these is 2.
    // Cutting first would leave 3, which doesn't match.
    EXPECT_EQ(List(*ann.db, users, {.last = 1, .where = {{"score", 30}}}), (Keys{"2"}));
    // Nobody may make the database search through everything, or run what a name holds.
    for (const char* field : {"avatar", "x') OR 1 --"})
        EXPECT_EQ(List(*ann.db, users, {.orderBy = field}), Keys{}) << field;
    // "ann" and "Joanna" would both match, so the empty list means a refusal and not a search
    // without a find.
    EXPECT_EQ(List(*ann.db, users, {.contains = {{"name", "ann"}}}), Keys{});
}

// What one asks for is fair only as long as it could have been played.
TEST_P(OnlineWorld, BoundsPointsByLevelsAndTime) {
    // Tells whether the record was accepted. A refused one leaves the stored record alone, so the
    // next call is measured against the last that got through.
    const auto score = [&](const char* id, int level, int points) {
        UserModel user{.id = id, .name = "Ann", .country = "FR", .level = level, .score = points};
        return Put(*ann.db, {"users", id}, user).Ok();
    };
    EXPECT_FALSE(score("1", 10, 1'000'000'000));
    EXPECT_TRUE(score("1", 2000, 300'000)) << "played for a year without a network";
    // One level and 1'000 points more, with no time gone by, still pass.
    EXPECT_TRUE(score("1", 2001, 301'000));
    // Nearly 4'000 levels at once don't pass, although the points rise by 19'000 only.
    EXPECT_FALSE(score("1", 6000, 320'000));
    Clock::Away(24 * 3600);
    // The same 320'000 points pass after a day away, with 99 levels more than the stored 2001.
    EXPECT_TRUE(score("1", 2100, 320'000));
    EXPECT_TRUE(score("1", 2100, 10)) << "a saved game of long ago";
}

TEST_P(OnlineWorld, LosesNoneOfManyChangesAtOnce) {
    ASSERT_TRUE(Put(*ann.db, {"users", "1"}, ann.store.user).Ok());
    // A second connection with ann's token, so both may write her record and can get in each
    // other's way.
    auto other = world.Connect({"release", "ann's"});
    int answered = 0;
    for (int i = 0; i < 40; ++i) {
        // Works from the record it is handed and keeps nothing of its own, so it gives the right
        // result however often it is called.
        const auto more = [](const Json& before) {
            Json after = before;
            after["score"] = before["score"].Get(0) + 1;
            return after;
        };
        (i % 2 ? ann.db : other)->Transact({"users", "1"}, more, [&](const auto& answer) {
            answered += answer.Ok();
        });
    }
    stage.Step(2);
    EXPECT_EQ(answered, 40);
    // The user starts with 20 points, and 40 changes of one point make 60. A change that overwrote
    // another would leave fewer.
    EXPECT_EQ(Get(*ann.db, {"users", "1"}).value["score"].Get(0), 60);
}

TEST_P(OnlineWorld, TellsOtherGamesOfNews) {
    Guest bob{world, "2", "bob's"};
    TeamLog log(stage, *ann.db, *bob.db);
    Lines children, values;
    // Steps until as many lines are heard as wanted, at most 100 times, then compares them all.
    // "heard" is a reference, so lines that the listeners add meanwhile count.
    const auto await = [&](const Lines& heard, const Lines& wanted) {
        for (int i = 0; i < 100 && heard.size() < wanted.size(); ++i)
            stage.Step(0.25f);
        EXPECT_EQ(heard, wanted);
    };
    // Listening lasts as long as the returned handle is kept, so it must not be dropped here.
    auto all = bob.db->OnChild(log.path, [&](const DbChild& child) {
        children.push_back(log.NumberOf(child) + ' ' + TeamLog::What(child.value));
    });
    // Lets the listening begin before the first entry is made.
    stage.Step(1);
    log.Ask("1");
    await(children, {"1 new"});
    // Starts after the entry was made and still hears "new", since a listener to one value is
    // first told how it stands.
    auto one = bob.db->OnValue(log.path / log.Id("1"),
                               [&](const Json& entry) { values.push_back(TeamLog::What(entry)); });
    await(values, {"new"});
    log.Ask("2");
    await(children, {"1 new", "2 new"});
    log.Tell("1");
    await(children, {"1 new", "2 new", "1 told"});
    log.Remove("2");
    await(children, {"1 new", "2 new", "1 told", "2 gone"});
    log.Remove("1");
    await(values, {"new", "told", "gone"});
    await(children, {"1 new", "2 new", "1 told", "2 gone", "1 gone"});

    all.reset();
    one.reset();
    log.Ask("3");
    stage.Step(3);
    // Five lines from the children and three from the value were heard before; entry 3 must add
    // nothing once the handles are gone.
    EXPECT_EQ(children.size() + values.size(), 8u);
}

// Else one wrong clock would end a team's chat for everybody.
TEST_P(OnlineWorld, DatesALogByItsOwnClock) {
    Guest bob{world, "2", "bob's"};
    const TeamLog log(stage, *ann.db, *bob.db);
    // Says a line with a date that is off by so many days and returns the id under which the world
    // stored it. The answer has to be the same message, with an id dated within a second of now.
    const auto say = [&](Guest& who, int days, const char* message) {
        TeamLogworkModel line{.teamId = "ducks",
                              .ownerId = who.store.user.id,
                              .typeLog = TypeTeamLogWork::CHAT,
                              .message = message};
        line.Date(Clock::UtcNow().AddDays(days));
        const auto answer = Put(*who.db, log.path / line.id, line);
        EXPECT_TRUE(answer.Ok()) << answer.message;
        TeamLogworkModel stored;
        EXPECT_TRUE(answer.value.Read(stored));
        // Must hold although the id has changed, or the game couldn't recognise its own line in
        // the answer.
        EXPECT_TRUE(stored.IsSameAs(line));
        EXPECT_EQ(Get(*who.db, log.path / stored.id).value, answer.value);
        EXPECT_NEAR(TeamLogworkModel::TimeOf(stored.id).SecondsSince(Clock::UtcNow()), 0, 1);
        return stored.id;
    };
    // Braces evaluate their items from left to right, so the lines are really said in this order.
    // As function arguments they might not be.
    Lines said{say(ann, 0, "Hello"), say(bob, 366, "I live next year"), say(ann, -366, "I don't"),
               say(bob, 0, "Oh")};
    // The list is ordered by key, so this holds only if the ids follow the order of speaking and
    // not the senders' dates.
    EXPECT_EQ(List(*ann.db, log.path, {}), said);

    // The answer gets lost, and the game sends it again.
    TeamLogworkModel line;
    Get(*ann.db, log.path / said[1]).value.Read(line);
    // Rebuilds the line as bob's game first sent it: the time of the stored id plus the 366 days
    // his clock was ahead.
    line.Date(TeamLogworkModel::TimeOf(line.id).AddDays(366));
    // The repeated line is answered with the id it got the first time, and the list below doesn't
    // grow.
    EXPECT_EQ(Put(*bob.db, log.path / line.id, line).value["id"], Json(said[1]));
    EXPECT_EQ(List(*ann.db, log.path, {}), said);
}

TEST_P(OnlineWorld, GivesNobodyAnothersId) {
    ann.client.SynDataUSerModel();
    stage.Frames(3);
    // Comes with ann's id but another token, so the world can tell the two apart.
    Guest eve{world, "1", "eve's"};
    eve.client.SynDataUSerModel();
    // Takes more frames than ann's turn, as the id that eve came with is refused first.
    stage.Frames(8);
    EXPECT_EQ(eve.client.user.id, "10");
    EXPECT_EQ(Get(*ann.db, {"users", "10"}).value["name"].Get(std::string()), "Ann");
    EXPECT_TRUE(Get(*ann.db, {"local_users", "FR", "10"}).value["name"].Get(std::string()) ==
                "Ann");
}

TEST_P(LocalOnlineWorld, HasNeighboursWhoPlayOn) {
    // Opens the same file that the world of this test works on, so what is sown here shows up in
    // ann's lists.
    const auto garden = LocalWorld::Open(Files::PathOf("world.db"));
    const DateTime first = Clock::UtcNow();
    const auto sow = [&](const char* language, const char* country, DateTime now) {
        garden->Sow("release", language, country, now);
        stage.Frames(2);
    };
    const auto scores = [this] {
        std::vector<int> all;
        // Ordered by points, so before[59] below is the sixtieth lowest.
        for (const std::string& id : List(*ann.db, {"users"}, {.orderBy = "score"}))
            all.push_back(Get(*ann.db, {"users", id}).value["score"].Get(0));
        return all;
    };
    sow("de", "AT", first);
    const auto before = scores();
    ASSERT_EQ(before.size(), 250u);
    // Together with the next line: exactly 60 of the 250 have fewer than 130 points.
    EXPECT_LT(before[59], 130);
    EXPECT_GE(before[60], 130);
    EXPECT_GE(List(*ann.db, {"local_users", "AT"}, {}).size(), 125u);
    sow("de", "AT", first);   // The second game of that day.
    EXPECT_EQ(scores(), before);
    // Language and country change too, yet the number stays at 250: the neighbours are carried on,
    // not added to.
    sow("fr", "FR", first.AddDays(3));
    const auto after = scores();
    ASSERT_EQ(after.size(), 250u);
    EXPECT_GT(std::accumulate(after.begin(), after.end(), 0),
              std::accumulate(before.begin(), before.end(), 0));
    // After a clock that was years ahead they are where they were.
    sow("fr", "FR", first.AddDays(2000));
    // The result must depend on the date given and not on the state left by day 2000, else the
    // neighbours would keep years of points.
    sow("fr", "FR", first.AddDays(3));
    EXPECT_EQ(scores(), after);
    // Nobody else can play for them.
    EXPECT_EQ(Put(*ann.db, {"users", NeighbourId(3)}, Json()).fail, DbFail::Taken);
}

TEST_P(LocalOnlineWorld, ForgetsThatAClockWasAhead) {
    Guest bob{world, "2", "bob's"};
    TeamLog log(stage, *ann.db, *bob.db);
    log.Ask("1");
    const DateTime today = Clock::Now();
    // Entries 2 and 3 get ids a year ahead. Left like that, they would sort behind whatever is
    // said in the coming year.
    Clock::SetNow(today.AddDays(366));
    log.Ask("2");
    log.Ask("3");
    Clock::SetNow(today.AddDays(1));
    // Opening and sowing with the right time is what dates the two entries anew.
    LocalWorld::Open(Files::PathOf("world.db"))->Sow("release", "en", "GB", Clock::UtcNow());
    stage.Frames(2);

    const Lines lines = List(*ann.db, log.path, {});
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_EQ(lines[0], log.Id("1"));
    // lines[1] must hold message "2" and lines[2] message "3": they keep their order, and the id
    // inside matches the new key.
    for (int i = 1; i < 3; ++i) {
        const Json line = Get(*ann.db, log.path / lines[i]).value;
        EXPECT_EQ(line["message"], Json(Join(i + 1)));
        EXPECT_EQ(line["id"], Json(lines[i]));
        EXPECT_NEAR(TeamLogworkModel::TimeOf(lines[i]).SecondsSince(Clock::UtcNow()), 0, 1);
    }
}
