#include "game/online/world/remote_world.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "tests/online/guest.h"
#include "tests/online/small_server.h"
#include "tests/test_stage.h"

using platform::CodeAnswer;
using platform::DbAnswer;
using platform::DbChild;
using platform::DbFail;
using platform::DbPath;

namespace {

using Lines = std::vector<std::string>;

class RemoteWorlds : public testing::Test {
protected:
    std::string Ok(const std::string& body) { return LoopbackServer::Answer("200 OK", body); }

    TestStage stage;
    SmallServer server;
    RemoteWorld world{server.Address(), "release", "ann's"};
    std::unique_ptr<platform::HostedDb> db = world.Connect();
    std::unique_ptr<platform::SavedGames> saves = world.ConnectSaves();
};

}   // namespace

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
    for (int i = 0; i < 250; ++i)
        db->Get({"users", "3"}, [](const auto&) {});
    EXPECT_TRUE(answers.empty());
    stage.Frames(8);
    EXPECT_EQ(answers, (Lines{"put true", "save false", "Ann", "later true"}));
    EXPECT_EQ(server.asked, (Lines{"/world 1", "/saves", "/world 200", "/world 52"}));
}

// Never as a success, and nobody waits for ever.
TEST_F(RemoteWorlds, FailOnceWhateverTheServerSays) {
    std::string stolen;
    LoopbackServer thief([&](const std::string& request) {
        stolen = request;
        return Ok(R"({"answers":[{"fail":0,"value":1}]})");
    });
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
    const Case cases[] = {
        {"half an answer", "HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\n{", Offline, false},
        {"no JSON", Ok("<html>Welcome to our café!</html>"), Offline, false},
        {"an error", refused("502 Bad Gateway"), Offline, false},
        {"a network that wants a login", refused("403 Forbidden"), Offline, false},
        {"too often", refused("429 Too Many Requests"), Io, true},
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

TEST_F(RemoteWorlds, NoticeThatTheServerIsBack) {
    EXPECT_TRUE(db->IsOnline());
    server.instead = [](const auto&, const auto&) { return Join("HTTP/1.1 503 No\r\n\r\n"); };
    int failed = 0;
    for (int i = 0; i < 3; ++i)
        db->Get({"users", "1"}, [&](const auto& answer) { failed += !answer.Ok(); });
    stage.Frames(2);
    EXPECT_EQ(failed, 3);
    EXPECT_FALSE(db->IsOnline());
    server.asked.clear();
    stage.Step(60);
    EXPECT_GE(server.asked.size(), 6u);    // So that a phone is back within seconds,
    EXPECT_LE(server.asked.size(), 16u);   // and a server that comes up isn't run over.
    EXPECT_EQ(server.asked.back(), "/world 0");
    server.instead = {};
    stage.Step(10);
    EXPECT_TRUE(db->IsOnline());
    server.asked.clear();
    stage.Step(30);
    EXPECT_EQ(server.asked, Lines{});
}

TEST_F(RemoteWorlds, MissNoNewsWhileTheServerIsAway) {
    const auto put = [&](const char* id, int score) {
        RemoteWorld other{server.Address(), "release", Join("token of ", id)};
        const auto there = other.Connect();
        there->Put({"users", id}, UserModel{.id = id, .name = "Ann", .score = score},
                   [](const auto& answer) { EXPECT_TRUE(answer.Ok()) << answer.message; });
        stage.Frames(2);
    };
    put("1", 5);
    // The beginning itself gets lost.
    int refused = 1;
    server.instead = [&](const std::string& to, const auto&) {
        return to == "/news" && refused > 0 && refused-- ? Join("HTTP/1.1 503 No\r\n\r\n") : "";
    };
    Lines heard;
    std::vector<int> scores;
    auto children =
        db->OnChild({"users"}, [&](const DbChild& child) { heard.push_back(child.key); });
    auto value = db->OnValue({"users", "1"},
                             [&](const Json& user) { scores.push_back(user["score"].Get(-1)); });
    stage.Frames(2);
    put("2", 0);
    stage.Step(5);
    EXPECT_NE(std::ranges::find(heard, "2"), heard.end());
    EXPECT_EQ(scores, std::vector{5});

    // It starts anew, and has forgotten what it knew.
    heard.clear();
    put("3", 0);
    put("1", 6);
    server.Forget();
    stage.Step(1);
    EXPECT_NE(std::ranges::find(heard, "3"), heard.end());
    EXPECT_EQ(scores, (std::vector{5, 6}));

    // The news arrive, what they tell of doesn't.
    heard.clear();
    refused = 0;
    bool isLost = true;
    server.instead = [&](const std::string& to, const Json& question) {
        const bool isRead = to == "/world" && question["calls"].Items().size() > 0 &&
                            question["calls"].Items()[0]["ask"].Get(std::string()) == "get";
        return isRead && std::exchange(isLost, false) ? Join("HTTP/1.1 503 No\r\n\r\n") : "";
    };
    put("4", 0);
    stage.Step(8);
    EXPECT_FALSE(isLost);
    EXPECT_NE(std::ranges::find(heard, "4"), heard.end());

    children.reset();
    value.reset();
    server.asked.clear();
    stage.Step(3);
    EXPECT_EQ(server.asked, Lines{}) << "nobody listens any more";
}
