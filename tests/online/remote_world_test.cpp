/*
 * Runs the client side of a shared world against a loopback HTTP server, and checks what callers
 * hear when answers are malformed, refused, late or lost. Calls are gathered and go out while the
 * stage runs frames, so a test asks first, then steps the stage, then looks at what its callbacks
 * noted. A handler in server.instead replaces answers, one in server.loses drops them after the
 * work is done, and TakeAsked gives the requests since it was last called. The later tests start a
 * whole game with the server's address in place of a bare connection.
 */
#include "game/online/world/remote_world.h"

#include <gtest/gtest.h>

#include <chrono>
#include <set>
#include <thread>

#include "engine/core/clock.h"
#include "engine/draw/label.h"
#include "game/locale/data_multi_language.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/tournament/tournament_rank_dialog.h"
#include "game/online/world/shared_world.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_online.h"
#include "game/teams/team_client.h"
#include "game/teams/team_help.h"
#include "game/teams/team_outbox.h"
#include "game/teams/teams_dialog.h"
#include "platform/services.h"
#include "tests/online/guest.h"
#include "tests/online/team_log.h"
#include "tests/online/test_server.h"
#include "tests/test_game.h"
#include "tests/test_stage.h"

using platform::CodeAnswer;
using platform::DbAnswer;
using platform::DbChild;
using platform::DbFail;
using platform::DbPath;

namespace {

using Lines = std::vector<std::string>;

// The members are built from top to bottom: the world needs the server's address, and db and saves
// come from the world. This player's token is made from "bob's"; tests that need a second player
// connect with "ann's".
class RemoteWorlds : public testing::Test {
protected:
    std::string Ok(const std::string& body) { return LoopbackServer::Answer("200 OK", body); }

    TestStage stage;
    TestServer server;
    RemoteWorld world{server.Address(), "release", SharedWorld::Hash("bob's")};
    std::unique_ptr<platform::HostedDb> db = world.Connect();
    std::unique_ptr<platform::SavedGames> saves = world.ConnectSaves();
};

}   // namespace

// A phone to which the player's data was copied has the same token.
TEST_F(RemoteWorlds, WaitForNewsInTurnWithACopy) {
    // The RemoteWorld is a temporary that is gone after this statement, so a connection has to
    // work without the world it came from.
    const auto owner =
        RemoteWorld(server.Inside(), "release", SharedWorld::Hash("ann's")).Connect();
    TeamLog log(stage, *owner, *db);
    const RemoteWorld copy(server.Address(), "release", SharedWorld::Hash("bob's"));
    const auto copied = copy.Connect();
    Clock::Reset();   // On made-up time nobody waits.
    const auto here = db->OnChild(log.path, [](const auto&) {});
    const auto there = copied->OnChild(log.path, [](const auto&) {});
    // Sixty turns of at least 10 ms give the two listeners 0.6 seconds or more of real time. If
    // each kept ending the other's wait because they share a token, requests would pile up; fewer
    // than 15 shows that they don't.
    for (int i = 0; i < 60; ++i) {
        stage.Frames(1);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    EXPECT_LT(server.TakeAsked().size(), 15u);
}

TEST_F(RemoteWorlds, AskOnceForAWholeFrame) {
    const UserModel ann{.id = "1", .name = "Ann"};
    Lines answers;
    const auto note = [&](const char* name) {
        return [&answers, name](const auto& answer) { answers.push_back(Join(name, answer.Ok())); };
    };
    db->Put({"users", "1"}, ann, note("put "));
    saves->Write("ann@example.com", Json(), note("save "));
    db->Get({"users", "1"}, [&](const DbAnswer<Json>& answer) {
        answers.push_back(answer.value["name"].Get(std::string()));
        db->Get({"users", "2"}, note("later "));
    });
    // With the Get of user 1 these make 251 calls in a row for the world. A request takes 200 of
    // them, which leaves 51, and the Get asked from within a callback joins those: 52. The put
    // before them went alone, because the save in between goes to another address and the order is
    // kept.
    for (int i = 0; i < 250; ++i)
        db->Get({"users", "3"}, [](const auto&) {});
    // Asking alone calls nobody back; answers arrive while frames run.
    EXPECT_TRUE(answers.empty());
    stage.Frames(8);
    EXPECT_EQ(answers, (Lines{"put true", "save false", "Ann", "later true"}));
    EXPECT_EQ(server.TakeAsked(), (Lines{"/world 1", "/saves", "/world 200", "/world 52"}));
}

// Never as a success, and nobody waits for ever.
TEST_F(RemoteWorlds, FailOnceWhateverTheServerSays) {
    std::string stolen;
    // This second server stands where the redirect below points. Its answer would pass for a
    // success, so a client that followed the redirect would show it both in fails and in stolen.
    LoopbackServer thief([&](const std::string& request) {
        stolen = request;
        return Ok(R"({"answers":[{"fail":0,"value":1}]})");
    });
    // The body is a proper success, so the status alone has to make the call fail.
    const auto refused = [](const char* status) {
        return LoopbackServer::Answer(status, R"({"answers":[{"fail":0,"value":1}]})");
    };
    struct Case {
        const char* what;
        std::string answer;
        DbFail fail;
        bool isOnline;
    };
    using enum DbFail;
    // Offline is for replies that can't be the world's own: cut short, not JSON, redirected, too
    // long or with an error status. A JSON object without usable answers gives Io and leaves the
    // connection online, and so does a 429. A number in "fail" is handed on as it is, even 99.
    const Case cases[] = {
        {"half an answer", "HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\n{", Offline, false},
        {"no JSON", Ok("<html>Welcome to our café!</html>"), Offline, false},
        {"an error", refused("502 Bad Gateway"), Offline, false},
        {"a network that wants a login", refused("403 Forbidden"), Offline, false},
        {"too often", refused("429 Too Many Requests"), Io, true},
        {"far too much", Ok(R"({"answers":[]})" + std::string(5'500'000, ' ')), Offline, false},
        {"no answers", Ok("{}"), Io, true},
        {"too few", Ok(R"({"answers":[]})"), Io, true},
        {"nothing in it", Ok(R"({"answers":[{}]})"), Io, true},
        {"other types", Ok(R"({"answers":[{"fail":"0","value":1,"children":[]}]})"), Io, true},
        {"no value", Ok(R"({"answers":[{"fail":0,"children":[{"value":1}]}]})"), Io, true},
        {"a refusal", Ok(R"({"answers":[{"fail":3,"message":"no"}]})"), Denied, true},
        {"a strange refusal", Ok(R"({"answers":[{"fail":99}]})"), static_cast<DbFail>(99), true},
        {"elsewhere",
         LoopbackServer::Answer("307 Moved", "", Join("Location: ", thief.Url("/world"), "\r\n")),
         Offline, false},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        server.instead = [&](const auto&, const auto&) { return c.answer; };
        std::vector<DbFail> fails;
        // Each call must be answered exactly once, so the two leave exactly two entries. The
        // second is made when the first may already have put the connection offline, and must
        // still hear the same failure.
        db->Add({"total"}, 1, [&](const auto& answer) { fails.push_back(answer.fail); });
        stage.Frames(2);
        db->List({"users"}, {}, [&](const auto& answer) { fails.push_back(answer.fail); });
        stage.Frames(2);
        EXPECT_EQ(fails, (std::vector{c.fail, c.fail}));
        EXPECT_EQ(db->IsOnline(), c.isOnline);
        server.instead = {};
        stage.Step(5);   // It tries again by itself.
        EXPECT_TRUE(db->IsOnline());
    }
    EXPECT_EQ(stolen, "");

    // A code that the server didn't call right isn't.
    for (const char* value :
         {R"("value":null)", R"("value":true)", R"("value":3)", R"("value":-1)"}) {
        // The "fail" field reports success here and the value alone is wrong: null, a bool, or a
        // number that isn't accepted as a result. Each has to reach the caller as Io.
        server.instead = [&](const auto&, const auto&) {
            return Ok(Join(R"({"fail":0,)", value, '}'));
        };
        std::vector<DbFail> fails;
        saves->Redeem("ann@example.com", "123456",
                      [&](const auto& answer) { fails.push_back(answer.fail); });
        stage.Frames(2);
        EXPECT_EQ(fails, std::vector{Io}) << value;
    }
}

// The device's clock may be anywhere.
TEST_F(RemoteWorlds, KnowTheServersTime) {
    const DateTime now = Clock::UtcNow();
    // Puts told into an answer as the server's time, lets it arrive, and returns how many days the
    // connection's clock then lies from the device's time at the start. A day has 86'400 seconds,
    // and earlier times come out negative.
    const auto hear = [&](const auto& told) {
        server.instead = [&](const auto&, const auto&) {
            return Ok(Join(R"({"answers":[{"fail":0}],"now":)", told, '}'));
        };
        db->Get({"users", "1"}, [](const auto&) {});
        stage.Frames(2);
        return db->UtcNow().SecondsSince(now) / 86'400;
    };
    // The good time has to come first. The nonsense after it must leave the clock at -366 days;
    // falling back to the device's time would give about 0.
    EXPECT_NEAR(hear(now.AddDays(-366).ticks), -366, 0.1);
    for (const char* nonsense : {"\"soon\"", "-5", "9223372036854775807"})
        EXPECT_NEAR(hear(nonsense), -366, 0.1) << nonsense;
}

TEST_F(RemoteWorlds, NoticeThatTheServerIsBack) {
    // A connection counts as online before it has asked anything.
    EXPECT_TRUE(db->IsOnline());
    server.instead = [](const auto&, const auto&) { return Join("HTTP/1.1 503 No\r\n\r\n"); };
    int failed = 0;
    for (int i = 0; i < 3; ++i)
        db->Get({"users", "1"}, [&](const auto& answer) { failed += !answer.Ok(); });
    stage.Frames(2);
    EXPECT_EQ(failed, 3);
    EXPECT_FALSE(db->IsOnline());
    server.TakeAsked();
    // The number after the path counts the calls in a request, so "/world 0" carries none: it just
    // looks whether the server answers.
    stage.Step(15);
    const Lines soon = server.TakeAsked();
    EXPECT_GE(soon.size(), 3u);   // So that a phone is back within seconds,
    EXPECT_EQ(soon.back(), "/world 0");
    // At least 3 tries in the first 15 seconds, but at most 22 in the next 600, about one in 27
    // seconds: the pause between tries has to grow. It must stay short enough, though, for the
    // minute further down to bring the connection back.
    stage.Step(600);
    EXPECT_LE(server.TakeAsked().size(), 22u);   // and a server that comes up isn't run over.
    const auto away = std::exchange(server.instead, {});
    stage.Step(60);
    EXPECT_TRUE(db->IsOnline());

    server.instead = away;
    // Two minutes of failures make the pauses long again. Without LookAgain the two frames that
    // follow would be too short to notice the server's return.
    db->Get({"users", "1"}, [](const auto&) {});
    stage.Step(120);
    server.instead = {};
    db->LookAgain();   // A dialog needs it.
    stage.Frames(2);
    EXPECT_TRUE(db->IsOnline());
    server.TakeAsked();
    // Once the server has answered, the looking has to stop: with no calls and no listeners, half
    // a minute brings no request.
    stage.Step(30);
    EXPECT_EQ(server.TakeAsked(), Lines{});
}

TEST_F(RemoteWorlds, MissNoNewsWhileTheServerIsAway) {
    RemoteWorld other{server.Inside(), "release", SharedWorld::Hash("ann's")};
    const auto owner = other.Connect();
    TeamLog log(stage, *owner, *db);
    log.Ask("1");
    Lines children, values;
    // Steps the stage by quarter seconds until wanted was heard, 200 times or 50 seconds at most,
    // so the test doesn't depend on when the next try falls.
    const auto await = [&](const Lines& heard, const char* wanted) {
        for (int i = 0; i < 200 && std::ranges::find(heard, wanted) == heard.end(); ++i)
            stage.Step(0.25f);
        EXPECT_NE(std::ranges::find(heard, wanted), heard.end()) << wanted;
    };
    const std::string away = "HTTP/1.1 503 Service Unavailable\r\n\r\n";

    // The beginning itself gets lost.
    bool isLost = false;
    // The exchange returns the old value, so the first request for news gets the failure and later
    // ones get an empty string, which lets the server answer by itself. That isLost has become
    // true also proves that the request was made.
    server.instead = [&](const std::string& to, const Json&) {
        return to == "/news" && !std::exchange(isLost, true) ? away : "";
    };
    auto all = db->OnChild(log.path,
                           [&](const DbChild& child) { children.push_back(log.NumberOf(child)); });
    auto one = db->OnValue(log.path / log.Id("1"),
                           [&](const Json& entry) { values.push_back(TeamLog::What(entry)); });
    stage.Frames(2);
    EXPECT_TRUE(isLost);
    // This entry is written after the first request for news was lost, and must be heard all the
    // same. The value listener has to have told its entry once, as "new", however often the
    // beginning was tried.
    log.Ask("2");
    await(children, "2");
    EXPECT_EQ(values, Lines{"new"});

    // It starts anew, and has forgotten what it knew.
    log.Ask("3");
    // Both changes are made before the server forgets, so they mustn't vanish with what it knew of
    // these listeners.
    log.Tell("1");
    server.Forget();
    await(children, "3");
    await(values, "told");

    // The news arrive, but not what they tell of.
    isLost = false;
    // The request is picked by its first call this time, not by its address. A request may carry
    // no calls, so that is checked before the first one is looked at. The failed read has to be
    // repeated, or "4" would never be heard.
    server.instead = [&](const std::string&, const Json& question) {
        const auto& calls = question["calls"].Items();
        const bool isRead = !calls.empty() && calls[0]["ask"] == Json("get");
        return isRead && !std::exchange(isLost, true) ? away : "";
    };
    log.Ask("4");
    await(children, "4");
    EXPECT_TRUE(isLost);

    // Who has left the team still hears of the rest.
    const TeamModel left{
        .id = "ducks", .name = "Ducks", .ownerId = "1", .maxMember = 5, .userIds = {"1"}};
    // Leaves player 1 alone in the ducks, while player 2 is put into the geese. The listeners on
    // the ducks' log stay open, and they mustn't keep the news of the geese from arriving.
    db->Put({"teams", "ducks"}, left, [](const auto& answer) { EXPECT_TRUE(answer.Ok()); });
    db->Put(
        {"teams", "geese"},
        TeamModel{.id = "geese", .name = "Geese", .ownerId = "2", .maxMember = 5, .userIds = {"2"}},
        [](const auto& answer) { EXPECT_TRUE(answer.Ok()); });
    children.clear();
    auto geese = db->OnChild({"teamLogwork", "geese"}, [&](const DbChild& child) {
        children.push_back(child.value["teamId"].Get(std::string()));
    });
    stage.Step(5);
    db->Put({"teamLogwork", "geese", "5"},
            TeamLogworkModel{.id = "5", .teamId = "geese", .ownerId = "2"},
            [](const auto& answer) { EXPECT_TRUE(answer.Ok()); });
    await(children, "geese");

    // Giving up the handles ends the listening. The two frames let what is still under way go out,
    // and TakeAsked drops it, so that the three seconds after it are counted alone.
    all.reset();
    one.reset();
    geese.reset();
    stage.Frames(2);
    server.TakeAsked();
    stage.Step(3);
    EXPECT_EQ(server.TakeAsked(), Lines{}) << "nobody listens any more";
}

// The server did it, but its answer got lost.
TEST_F(RemoteWorlds, LoseNothingWithAnAnswer) {
    RemoteWorld other{server.Inside(), "release", SharedWorld::Hash("ann's")};
    const auto owner = other.Connect();
    TeamLog log(stage, *owner, *db);
    log.Ask("1");
    CUtils::SetAfUserId("2");
    Prefs::TeamId = "ducks";
    // The game's static parts are pointed at this connection before InitRealtimeDB starts them.
    platform::services.db = db.get();
    RealtimeDBController::InitRealtimeDB();
    stage.Frames(10);
    bool isLost = false;
    std::string lost = "replace";   // The next one of these.
    // Loses the answer to the first request that begins with the call named in lost. Both
    // variables are captured by reference, so a later step arms it again by setting isLost to
    // false.
    server.loses = [&](const Json& question) {
        const auto& calls = question["calls"].Items();
        const bool isMeant = !calls.empty() && calls[0]["ask"] == Json(lost);
        return isMeant && !std::exchange(isLost, true);
    };

    const int before = CurrencyController::GetBalance();
    std::optional<bool> helped;
    TeamHelp::Help(log.Id("1"), {}, [&helped](bool ok) { helped = ok; });
    stage.Frames(10);
    EXPECT_TRUE(isLost);
    EXPECT_EQ(helped, false);
    // Two rounds stand for two starts of the game. By the end of the first, the help whose answer
    // was lost is paid with 2; the second must add nothing, so the balance is the same both times.
    for (int start = 0; start < 2; ++start) {
        stage.Step(10);
        TeamHelp::Begin();
        stage.Frames(10);
        CurrencyController::SettleAll();
        EXPECT_EQ(CurrencyController::GetBalance(), before + 2) << "paid once";
    }

    lost = "put";
    isLost = false;
    TeamOutbox::Send("Hello");
    stage.Frames(10);
    ASSERT_EQ(TeamOutbox::Lines().size(), 1u);
    EXPECT_FALSE(TeamOutbox::Lines()[0].isOnWay);
    stage.Step(10);
    // The words go out again under the same id. The server had already stored them the first time,
    // and the log must end up with one "Hello", not two.
    TeamOutbox::SendAgain(TeamOutbox::Lines()[0].words.id);
    stage.Frames(10);
    EXPECT_TRUE(TeamOutbox::Lines().empty());
    TeamClient& me = TeamClient::Own();
    me.GetTeamLogWork([](const std::optional<TeamClient::Log>& entries) {
        EXPECT_EQ(std::ranges::count(*entries, "Hello", &TeamLogworkModel::message), 1);
    });
    stage.Frames(10);

    // isLost is still true from the put, so leaving goes through undisturbed. It is set to false
    // just before the join, whose answer is the one to be lost.
    lost = "replace";
    me.LeaveTeam("ducks", [](bool ok) { EXPECT_TRUE(ok); });
    stage.Frames(20);
    isLost = false;
    me.JoinTeam("ducks", [](const auto&) {});
    stage.Step(10);
    EXPECT_TRUE(isLost);
    EXPECT_FALSE(me.HasTeam());
    // The server has the player in the team, but the client heard of a failure and so has none.
    // Reading again has to find the membership.
    me.FetchTeamPending([](const auto&) {});
    stage.Frames(10);
    EXPECT_TRUE(me.HasTeam());
    Program::onEnd();
    // The connection belongs to the fixture and ends with it, so the global pointer mustn't keep
    // leading there. Program::onEnd runs before that, while the pointer still leads to this
    // connection.
    platform::services.db = &platform::LocalDb();
}

// The phone has founded a team since the tablet last looked.
TEST_F(RemoteWorlds, KeepATeamWhoseAnswerGetsLost) {
    const auto phonesDb =
        RemoteWorld(server.Inside(), "release", SharedWorld::Hash("bob's")).Connect();
    // Both stores have the id "2" and both connections the same token: one player on two devices.
    MemoryPlayer phonesStore("2"), tabletsStore("2");
    PlayerClient phonesPlayer(*phonesDb, phonesStore), tabletsPlayer(*db, tabletsStore);
    TeamClient phone(phonesPlayer), tablet(tabletsPlayer);
    for (PlayerClient* player : {&phonesPlayer, &tabletsPlayer})
        player->SynDataUSerModel();
    stage.Frames(10);
    phone.CreateTeam({.name = "Owls"}, [](const auto& team) { EXPECT_TRUE(team); });
    stage.Frames(20);

    bool isLost = true;
    // Unlike a handler that fails once, this one loses every answer to a request that mentions
    // "@members" for as long as isLost is true.
    server.loses = [&isLost](const Json& question) {
        return isLost && question.Text().find("@members") != std::string::npos;
    };
    // Empty means that no answer has come yet, while "" means that the callback ran without a
    // team. The first check would fail if the callback were never called.
    std::optional<std::string> founded;
    std::optional<TeamClient::Joined> joined;
    const auto found = [&] {
        tablet.CreateTeam({.name = "Hawks"},
                          [&founded](const auto& team) { founded = team ? team->name : ""; });
        stage.Step(12);
    };
    const auto join = [&] {
        tablet.JoinTeam("other", [&joined](const auto& answer) { joined = answer.joined; });
        stage.Step(12);
    };
    found();
    EXPECT_EQ(founded, "");
    join();
    EXPECT_EQ(joined, TeamClient::Joined::Failed);
    // One that it remembers isn't there any more: perhaps the player is in another.
    tabletsPlayer.user.teamId = "former";
    // While the answers about membership get lost, nobody can know whether the player has left
    // "former", so it mustn't be reported as a lost team.
    tablet.FetchMyTeam([](const auto&) {});
    stage.Step(12);
    EXPECT_FALSE(tablet.TakeLostTeam());
    tabletsPlayer.user.teamId = "";

    isLost = false;
    stage.Step(60);
    // The same request for "Hawks" now learns that the player has a team, and must return the
    // "Owls" instead of founding a second one.
    found();
    EXPECT_EQ(founded, "Owls");
}

// On the player's clock, which doesn't stand still meanwhile.
TEST_F(RemoteWorlds, WaitAtTheServerForNews) {
    RemoteWorld other{server.Inside(), "release", SharedWorld::Hash("ann's")};
    const auto owner = other.Connect();
    TeamLog log(stage, *owner, *db);
    Clock::Reset();
    // Real time passes here, so it sleeps between frames: 500 turns of 10 ms, at least 5 seconds,
    // before it gives up.
    const auto await = [this](const std::function<bool()>& isSo) {
        for (int i = 0; i < 500 && !isSo(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            stage.Frames(1);
        }
        EXPECT_TRUE(isSo());
    };
    std::set<std::string> children;   // One may be told twice.
    auto all = db->OnChild(log.path, [&](const DbChild& child) {
        children.insert(child.value["message"].Get(std::string()));
    });
    bool hasBegun = false;   // What is read later sees it.
    db->Get({"teams", "ducks"}, [&hasBegun](const auto&) { hasBegun = true; });
    await([&] { return hasBegun; });
    for (int i = 1; i <= 2; ++i) {
        owner->Put(
            log.path / Join(i),
            TeamLogworkModel{.id = Join(i), .teamId = "ducks", .ownerId = "1", .message = Join(i)},
            [](const auto& answer) { EXPECT_TRUE(answer.Ok()); });
        await([&] { return children.contains(Join(i)); });
    }
    // A client that asked in each 10 ms turn could send far more. At most 5 requests for two
    // entries means that a request stays open at the server until there is something to tell.
    EXPECT_LE(std::ranges::count(server.TakeAsked(), "/news"), 5);
}

// One that has begun with its server there.
class RemoteGame : public testing::Test {
protected:
    // The constructor's body runs after the members are built, so the game already has its server
    // and its device's data when it gets 8 seconds to start.
    RemoteGame() { game.Step(8); }

    void ShowAtHome(DialogType dialog) {
        ConfigController::SetLevelMaxReached(70);
        Scenes::Load(Const::INDEX_SCENE_HOME);
        game.Step(2);
        DialogController::instance->ShowDialog(dialog, DialogShow::REPLACE_CURRENT);
        game.Step(1);
    }

    TestServer server;
    const TestDevice device;
    TestGame game{device.Data(), false, server.Address()};
};

TEST_F(RemoteGame, LooksForItsServerWhenItReturns) {
    const auto away = [](const auto&, const auto&) { return Join("HTTP/1.1 503 No\r\n\r\n"); };
    // The call makes the game notice the failure, and the two minutes lengthen the pauses between
    // its tries. The server is then back without the game knowing, so what follows has to make it
    // look sooner than its next turn.
    const auto loseServer = [&] {
        server.instead = away;
        RealtimeDBController::SynDataUSerModel();
        game.Step(120);
        server.instead = {};
        EXPECT_FALSE(RealtimeDBController::IsOnline());
    };
    loseServer();
    game.Run().Pause();
    game.Run().Resume();
    game.Step(0.1f);
    EXPECT_TRUE(RealtimeDBController::IsOnline());

    loseServer();
    // The network goes for 2 seconds and returns. Its return alone must bring a new try within 1.1
    // seconds.
    Http::offline = true;
    game.Step(2);
    Http::offline = false;
    game.Step(1.1f);
    EXPECT_TRUE(RealtimeDBController::IsOnline());

    loseServer();
    // The server stays away while the dialog opens, so opening it can't already find the server.
    // After a minute of failures the tries must still come often enough to succeed within 10
    // seconds.
    server.instead = away;
    DialogController::instance->ShowDialog(DialogType::NoInternetConnectionDialog,
                                           DialogShow::REPLACE_CURRENT);
    game.Step(60);
    server.instead = {};
    game.Step(10);
    EXPECT_TRUE(RealtimeDBController::IsOnline()) << "while somebody sees that it is missing";
}

// The network isn't missing.
TEST_F(RemoteGame, SaysWhenItsServerRefuses) {
    // Gives one refusal for each call in the request. A shorter list would count as Io, as in the
    // case "too few", and not as the refusal meant here.
    server.instead = [](const std::string&, const Json& question) {
        std::vector<Json> answers(question["calls"].Items().size(),
                                  *Json::Parse(R"({"fail":3,"message":"too many new players"})"));
        return LoopbackServer::Answer("200 OK", Join(R"({"answers":)", Json(answers).Text(), '}'));
    };
    ShowAtHome(DialogType::TournamentRankDialog);
    const auto* ranking = DialogController::instance->Current<TournamentRankDialog>();
    ASSERT_TRUE(ranking);
    EXPECT_TRUE(ranking->noRanking->Active());
    EXPECT_EQ(ranking->noRanking->ShownText(), DataMultiLanguage::Get("online_try_later"));
}

// A team that it remembers, but hasn't read since the start.
TEST_F(RemoteGame, AsksSeldomWhileItsTeamCantBeRead) {
    RealtimeDBController::Player().user.teamId = "owls";
    server.instead = [](const std::string&, const Json&) {
        return LoopbackServer::Answer("429 Too Many Requests", "");
    };
    ShowAtHome(DialogType::TeamsDialog);
    // A 429 leaves the connection online, so the tab itself has to hold back. Fewer than 20
    // requests in 20 seconds is less than one a second, counted for each tab alone.
    for (const auto tab : {TeamsDialog::Chat, TeamsDialog::MyTeam}) {
        TeamsDialog::instance->Open(tab);
        server.TakeAsked();
        game.Step(20);
        EXPECT_LT(server.TakeAsked().size(), 20u);
    }
}

TEST(RemoteStart, MakesItsPlayerKnownOnceTheServerAnswers) {
    TestServer server;
    // Set before the game exists, so that its very first requests fail too.
    server.instead = [](const auto&, const auto&) {
        return Join("HTTP/1.1 503 Service Unavailable\r\n\r\n");
    };
    const TestDevice device;
    TestGame game(device.Data(), false, server.Address());
    game.Step(8);
    const PlayerClient& player = RealtimeDBController::Player();
    EXPECT_FALSE(RealtimeDBController::IsOnline());
    // The player has an id although no server has answered, and the record must later be found
    // under that same id.
    const std::string id = player.user.id;
    ASSERT_NE(id, "");
    // Reads the record back from the server and returns its name, or "" if there is no such
    // record.
    const auto known = [&] {
        Json record;
        player.Db().Get({"users", id}, [&](const auto& answer) { record = answer.value; });
        game.Step(0.1f);
        return record["name"].Get(std::string());
    };
    server.instead = {};
    game.Step(15);
    EXPECT_EQ(known(), player.user.name);
}
