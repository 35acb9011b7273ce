/*
 * Tests a world server over real loopback connections, and some of its parts by themselves: the
 * queue of workers, the allowances, the news, the short log and the reading of calls and settings.
 * The fixture holds the settings and the opener of the store; a test changes them first, and then
 * Begin(), or the first Game(), builds the server from them. Callers ask proper questions and
 * compare statuses or the fails within the answers, while raw sockets from Open() stay connected,
 * stop halfway or send what no caller would. Tests of limits mostly set small ones and compare
 * with a range, as time goes on while they run.
 */
#include "server/world_server.h"

#include <gtest/gtest.h>
#include <spdlog/sinks/ostream_sink.h>
#include <spdlog/spdlog.h>

#include <condition_variable>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <future>
#include <latch>
#include <regex>
#include <sstream>

#include "engine/core/log.h"
#include "engine/core/resources.h"
#include "game/online/saves/user_saved_game.h"
#include "game/online/user_model.h"
#include "game/teams/team_logwork_model.h"
#include "game/teams/team_model.h"
#include "platform/saved_games.h"
#include "server/answers.h"
#include "server/short_log.h"
#include "tests/server/caller.h"
#include "tests/server/mail_server.h"

using platform::DbFail;
using world_protocol::Call;
using world_protocol::Calls;
using world_protocol::Listening;
using world_protocol::SaveCall;

namespace {

using Fails = std::vector<DbFail>;

// A server for a few games, over one store in memory.
class Servers : public testing::Test {
protected:
    // Port 0 lets the system choose a free port, which Port() tells afterwards. One database
    // connection, because a store in ":memory:" belongs to the connection that opened it: a second
    // one would see other records.
    Servers() {
        std::filesystem::remove_all(folder_);
        std::filesystem::create_directories(folder_);
        settings.port = 0;
        settings.databaseConnections = 1;
        settings.mail.outbox = (folder_ / "outbox").string();
    }
    // The raw connections go first, then the server, and the folder last, as the settings can name
    // files in it.
    ~Servers() override {
        CloseAll();
        server.reset();
        std::filesystem::remove_all(folder_);
    }

    // With the settings as they stand now.
    void Begin() {
        // A server from an earlier call ends here before the next one is built. So a test can call
        // this in a loop, and each round starts with a new store and full allowances.
        server.emplace(settings, open);
        ASSERT_EQ(server->Begin(), "");
    }
    // Starts a server just when there is none. Settings that change after that need a Begin() of
    // their own.
    Caller Game(char token) {
        if (!server) Begin();
        return Caller(server->Port(), token);
    }
    std::string File(const char* name) { return (folder_ / name).string(); }
    // Connections on which anything can be said, from a few networks. Closed after the test.
    int Open(uint32_t network = 0) {
        sockaddr_in from{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK + network)}};
        const sockaddr_in there{.sin_family = AF_INET,
                                .sin_port = htons(static_cast<uint16_t>(server->Port())),
                                .sin_addr = {htonl(INADDR_LOOPBACK)}};
        ways_.push_back(socket(AF_INET, SOCK_STREAM, 0));
        bind(ways_.back(), reinterpret_cast<const sockaddr*>(&from), sizeof from);
        connect(ways_.back(), reinterpret_cast<const sockaddr*>(&there), sizeof there);
        return ways_.back();
    }
    // The socket stays in ways_ after the answer and so goes on counting against the limits. A
    // connection that the server closes gives an empty answer, and so does one on which nothing
    // comes for ten seconds.
    bool IsAnswered(uint32_t network = 0) {   // On a connection that stays.
        const int way = Open(network);
        const timeval patience{.tv_sec = 10};
        setsockopt(way, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        return !AnswerOn(way).empty();
    }
    // Which status comes doesn't matter here, just that something comes. recv gives 0 for a closed
    // connection and -1 for a failure; without the max, -1 would become an enormous length.
    static std::string AnswerOn(int way) {
        char answer[500];
        Send(way, "GET / HTTP/1.1\r\nHost: here\r\n\r\n");
        return {answer, static_cast<size_t>(std::max(0l, recv(way, answer, sizeof answer, 0)))};
    }
    void CloseAll() {
        // The exchange leaves ways_ empty, so that the destructor doesn't close the same numbers
        // again after a test that has called this itself. By then they could belong to other
        // files.
        for (int way : std::exchange(ways_, {}))
            close(way);
    }
    // send may take a part of the bytes, hence the loop. MSG_NOSIGNAL turns writing to a closed
    // connection into an error; otherwise SIGPIPE would end the whole test program.
    static bool Send(int way, std::string_view bytes) {   // False when it was cut.
        while (!bytes.empty()) {
            const ssize_t sent = send(way, bytes.data(), bytes.size(), MSG_NOSIGNAL);
            if (sent < 0) return false;
            bytes.remove_prefix(static_cast<size_t>(sent));
        }
        return true;
    }

    static Calls Asked(std::vector<Call> calls) { return {"release", std::move(calls)}; }
    // An answer without a fail counts as Io, so that it can't pass for a success.
    static Fails FailsOf(const Caller::Answer& answer) {
        Fails fails;
        for (const Json& each : answer.value["answers"].Items())
            fails.push_back(each["fail"].Get(DbFail::Io));
        return fails;
    }
    static Json User(const std::string& id) { return UserModel{.id = id, .name = "Ann"}; }

    // Ann, player 1, has founded a team, and Bob, player 2, has joined it.
    void MakeTeam(const Caller& ann, const Caller& bob) {
        EXPECT_EQ(FailsOf(ann.Ask("/world", Asked({{"put", "users/1", User("1")}, Put(team_)}))),
                  Fails(2, DbFail::None));
        // Bob puts the whole team with himself added, while team_ keeps Ann alone. Putting team_
        // once more therefore takes him out again, which TellNewsToMembersOnly relies on.
        TeamModel both = team_;
        both.AcceptJoin("2");
        EXPECT_EQ(FailsOf(bob.Ask("/world", Asked({{"put", "users/2", User("2")}, Put(both)}))),
                  Fails(2, DbFail::None));
    }
    static Call Put(const TeamModel& team) { return {"put", "teams/" + team.id, team}; }

    const std::filesystem::path folder_ =
        std::filesystem::temp_directory_path() / Join("trelvan-server-", getpid());
    const TeamModel team_{
        .id = "ducks", .name = "Ducks", .ownerId = "1", .maxMember = 9, .userIds = {"1"}};
    std::vector<int> ways_;
    ServerSettings settings;
    // A test can assign another opener before the server begins, as the one with the slow database
    // does.
    WorldServer::OpenStore open = [] {
        return OpenSqliteStore(":memory:", SharedWorld::Indexes());
    };
    std::optional<WorldServer> server;
};

}   // namespace

TEST_F(Servers, RefuseWhatIsNoQuestion) {
    const Caller ann = Game('a');
    const std::string nothing = ToJson(Asked({}));
    // The line break would add a header, and with it a second receiver, to the mail. Such an
    // address has to be refused before anything is sent.
    const SaveCall noMail{"release", "send", "ann@example.com\r\nBcc: bob@example.com"};
    struct Case {
        const char* what;
        std::string token;
        std::string path;
        std::string body;
        int status;
    };
    const std::string token = ann.token();
    // The first and the last row are the same proper question: after all the refusals between
    // them, the caller is still served. The strange token has the right length but ends in a
    // capital A. How long a body may be depends on the path: 50,000 bytes are too many for /news,
    // while /saves takes far larger ones in other tests.
    const Case cases[] = {
        {"a question", token, "/world", nothing, 200},
        {"no token", "", "/world", nothing, 401},
        {"a short token", token.substr(1), "/world", nothing, 401},
        {"a strange token", token.substr(1) + "A", "/saves", nothing, 401},
        {"elsewhere", token, "/", nothing, 404},
        {"half a text", token, "/world", nothing.substr(1), 400},
        {"something else", token, "/news", "[]", 400},
        {"another root", token, "/world", ToJson(Calls{"release/users"}), 400},
        {"the records of rights", token, "/world", ToJson(Calls{"release/@players"}), 400},
        {"too many calls", token, "/world", ToJson(Asked(std::vector<Call>(Calls::kMost + 1))),
         400},
        {"too long", token, "/news", std::string(50'000, ' '), 413},
        {"much too long", token, "/saves", std::string(2'000'000, ' '), 413},
        {"a tree", token, "/saves",
         R"({"root":"release","ask":"write","mail":"a@b.de","save":[[0]]})", 400},
        {"no mail address", token, "/saves", ToJson(noMail), 400},
        {"another question", token, "/world", nothing, 200},
    };
    for (const Case& c : cases) {
        // A copy, so that the token of one row doesn't stay for the next.
        Caller game = ann;
        game.SetToken(c.token);
        EXPECT_EQ(game.Post(c.path, c.body).status, c.status) << c.what;
    }
}

TEST_F(Servers, AnswerInOrder) {
    const Caller ann = Game('a'), bob = Game('b');
    const std::string total = "tournament_rank_v2/2026-52/total_user";
    const Json renamed = UserModel{.id = "1", .name = "Anna"};
    const auto answer =
        ann.Ask("/world",
                Asked({{"put", "users/1", User("1")},
                       {"get", "users/1"},
                       {.ask = "list", .path = "users", .query = {{.orderBy = "score", .last = 9}}},
                       {"add", total, 1},
                       {"put", "tournament_rank_v2/2026-52/groups/1", 0},
                       {"add", total, 1},
                       {"add", total, "1"},
                       {"replace", "users/1", renamed, User("1")},
                       {"replace", "users/1", renamed, User("1")},
                       {"get", "@players/1"},
                       {"get", "users/../@players/1"},
                       {.ask = "list", .path = "users", .query = {{.last = -1}}},
                       {"drop", "users/1"}}));
    using enum DbFail;
    // The calls run one after another, and each sees what those before it did. The two adds give 1
    // and 2, although a put to another path stands between them; adding a text fails. The first
    // replace finds User("1") as expected and stores the new name. The second expects User("1")
    // again, gets Changed, and its answer carries the record as it is now. A failed call doesn't
    // stop those after it.
    EXPECT_EQ(FailsOf(answer), (Fails{None, None, None, None, None, None, BadPath, None, Changed,
                                      BadPath, BadPath, Denied, BadPath}));
    const auto& answers = answer.value["answers"].Items();
    ASSERT_EQ(answers.size(), 13u);
    EXPECT_EQ(answers[1]["value"], User("1"));
    EXPECT_EQ(answers[2]["children"].Items().at(0)["value"], User("1"));
    EXPECT_EQ(answers[3]["value"], Json(1));
    EXPECT_EQ(answers[5]["value"], Json(2));
    EXPECT_EQ(answers[8]["value"], renamed);
    // Who else has that token?
    EXPECT_EQ(FailsOf(bob.Ask("/world", Asked({{"put", "users/1", User("1")}}))), Fails{Taken});
    // The same path under another root is another record. Nothing was put into "debug", so the
    // value is null, though the call itself is allowed.
    EXPECT_EQ(bob.Ask("/world", Calls{"debug", {{"get", "users/1"}}})
                  .value["answers"]
                  .Items()[0]["value"],
              Json());
}

// What one worker waits for holds up nobody else.
TEST_F(Servers, GoOnWhileADatabaseIsSlow) {
    // Reading the key "slow" blocks until the test sets the promise; all else returns at once and
    // holds no data. An empty text from Read() counts as no record and not as a failure, so both
    // kinds of question end with None.
    struct SlowStore : WorldStore {
        explicit SlowStore(std::shared_future<void> end) : end(std::move(end)) {}
        std::string Read(const std::string&, const std::string& key) override {
            if (key == "slow") end.wait();
            return "";
        }
        std::vector<std::string> ReadSome(const std::string&,
                                          const std::vector<std::string>&) override {
            return {};
        }
        std::optional<std::vector<Row>> List(const std::string&, const platform::DbQuery&,
                                             const std::vector<std::string>&) override {
            return std::nullopt;
        }
        bool Write(const std::string&, const std::string&, const std::string&) override {
            return true;
        }
        bool Atomically(const std::function<bool()>& step) override { return step(); }

        std::shared_future<void> end;
    };
    std::promise<void> end;
    // The opener can run once for each database connection. A shared_future can be copied into
    // each store, whereas a plain one could be handed over just once.
    open = [slow = end.get_future().share()] { return std::make_unique<SlowStore>(slow); };
    // One connection stays stuck on the slow key, the other serves Bob. With a single one his
    // questions would wait for the promise, which is kept only after the loop.
    settings.databaseConnections = 2;
    const Caller ann = Game('a'), bob = Game('b');
    auto slow = std::async(std::launch::async, [&] {
        return ann.Ask("/world", Asked({{"get", "users/slow"}}));
    });
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(FailsOf(bob.Ask("/world", Asked({{"get", "users/quick"}}))), Fails{DbFail::None});
    end.set_value();
    EXPECT_EQ(FailsOf(slow.get()), Fails{DbFail::None});
}

// Who says everything twice has no more calls than others.
TEST(Answers, CountTheLaterOfTwoFields) {
    // The later field replaces the earlier one and isn't added to it: of the calls {"ask":"get"},
    // 7 and 8, just 8 remains. The texts are still unread JSON, which is why a bare number gets
    // this far.
    const auto calls = answers::ReadCalls(
        R"({"root":"other","root":"release","calls":[{"ask":"get"},7],"calls":[8]})");
    ASSERT_TRUE(calls);
    EXPECT_EQ(calls->root, "release");
    EXPECT_EQ(calls->texts, std::vector<std::string_view>{"8"});
}

TEST(HttpFront, CountsAHouseholdAsOneNetwork) {
    const auto networkOf = [](const char* text) {
        sockaddr_in6 address{.sin6_family = AF_INET6};
        inet_pton(AF_INET6, text, &address.sin6_addr);
        return HttpFront::NetworkOf(reinterpret_cast<const sockaddr*>(&address));
    };
    // The home and the room differ only in the last 8 bits of the fourth group, 0x0200 and 0x02ff,
    // so their first 56 bits are the same and they are one network. The neighbour has 0x0300 there
    // and is another network, yet shares the 48 bits before, and so the same surroundings. The
    // last one differs in the third group already.
    const Who home = networkOf("2001:db8:1:200::1"), room = networkOf("2001:db8:1:2ff:3:4:5:6");
    const Who neighbour = networkOf("2001:db8:1:300::1"), other = networkOf("2001:db8:2:200::1");
    EXPECT_EQ(home.network, room.network);
    EXPECT_NE(home.network, neighbour.network);
    EXPECT_EQ(home.around, neighbour.around);
    EXPECT_NE(home.around, other.around);
    // An IPv4 address written as IPv6 is counted by its IPv4 form and has no wider surroundings.
    // Otherwise all of IPv4 would share its first bits and count as one household.
    EXPECT_EQ(networkOf("::ffff:192.0.2.7").network, "192.0.2.7");
    EXPECT_EQ(networkOf("::ffff:192.0.2.7").around, "");
}

TEST_F(Servers, KeepSomeConnectionsOfANetwork) {
    settings.limits.connectionsOfNetwork = 2;
    Begin();
    // Both stay open, so the third one exceeds the limit of 2.
    EXPECT_TRUE(IsAnswered());
    EXPECT_TRUE(IsAnswered());
    EXPECT_FALSE(IsAnswered());
}

// However many take all the connections that they can get.
TEST_F(Servers, LetNewcomersIn) {
    settings.limits.connections = 200;
    settings.limits.connectionsOfNetwork = 50;
    Begin();
    int taken = 0;
    // Twelve networks could hold 600 connections at 50 each, but there is room for 200. Each
    // stranger goes on until its first refusal, which makes exactly 12 refusals. The report below
    // still says 12 after the newcomers, so none of them was turned away.
    for (uint32_t stranger = 1; stranger <= 12; ++stranger)
        while (IsAnswered(stranger))
            ++taken;
    EXPECT_GT(taken, 100);
    for (uint32_t newcomer = 100; newcomer < 120; ++newcomer)
        EXPECT_TRUE(IsAnswered(newcomer)) << newcomer;
    EXPECT_NE(server->Report().find("refused 12 connections"), std::string::npos);
    // The first 20 connections were opened by the first stranger. An answer with "Connection:
    // close" shows how the server gets room back: it still answers, but ends the connection of a
    // network that holds more than its share.
    const auto closed = std::ranges::count_if(std::span(ways_).first(20), [](int way) {
        return AnswerOn(way).find("Connection: close") != std::string::npos;
    });
    EXPECT_GT(closed, 5) << "the first one has more than its share by now";
}

// Who begins to send and goes no further holds up nobody, not even in their own network.
TEST_F(Servers, ServeOthersWhileBodiesAreHalfSent) {
    const Caller ann = Game('a');
    EXPECT_EQ(FailsOf(ann.Ask("/world", Asked({{"put", "users/1", User("1")}}))),
              Fails{DbFail::None});
    const UserSavedGame save{
        .mail = "a@b.de", .user_id = "1", .garden_data = std::string(400'000, 'x')};
    for (const auto& [first, networks] : {std::pair(0u, 3u), std::pair(1u, 250u)}) {
        for (uint32_t i = 0; i < 250; ++i)
            Send(Open(first + i % networks),
                 Join("POST /saves HTTP/1.1\r\nHost: here\r\nAuthorization: Bearer ",
                      SharedWorld::Hash(Join(i)), "\r\nContent-Length: 510000", "\r\n\r\n",
                      std::string(500'000, ' ')));
        std::this_thread::sleep_for(std::chrono::milliseconds(500));   // Until they are read.
        EXPECT_EQ(ann.Ask("/saves", SaveCall{"release", "write", save.mail, "", save}).status, 200)
            << networks;
        // Some must have been refused for want of memory. Without that the limit was never
        // reached, and Ann's success would prove nothing.
        EXPECT_EQ(server->Report().find(" 0 for want of memory"), std::string::npos) << networks;
        CloseAll();
    }
}

// The disk is shared, too.
TEST_F(Servers, TakeOnlySoMuchThatIsNew) {
    // Both allowances are too large to matter here, so what refuses the puts is the limit for new
    // records alone.
    settings.limits.installation = {.eachSecond = 1'000'000, .burst = 1'000'000};
    settings.limits.network = settings.limits.installation;
    const Caller ann = Game('a');
    EXPECT_EQ(FailsOf(ann.Ask("/world", Asked({{"put", "users/1", User("1")}}))),
              Fails{DbFail::None});
    int taken = 0;
    for (int i = 0; i < 40; ++i) {
        std::vector<Call> calls;
        // Each path holds both numbers, so all 40 * 200 = 8000 puts make a new record. Between
        // 4000 and 6000 of them may pass; the put to "users/1" after that changes a record that
        // exists and has to go through.
        for (int week = 0; week < 200; ++week)
            calls.push_back({"put", Join("tournament_rank_v2/", i, '-', week, "/groups/1"), 0});
        taken += static_cast<int>(
            std::ranges::count(FailsOf(ann.Ask("/world", Asked(calls))), DbFail::None));
    }
    EXPECT_GT(taken, 4000);
    EXPECT_LT(taken, 6000);
    EXPECT_EQ(FailsOf(ann.Ask("/world", Asked({{"put", "users/1", User("1")}}))),
              Fails{DbFail::None})
        << "what is there can change";
}

// Small ones that grow later need as much.
TEST_F(Servers, HaveRoomForSoManySaves) {
    settings.limits.installation = {.eachSecond = 1'000'000, .burst = 1'000'000};
    settings.limits.network = settings.limits.installation;
    Caller game = Game('a');
    // Each player has a token and a mail address of their own, so each save is a separate record.
    // An answer without a fail reads as Timeout, which none of the checks expects.
    const auto save = [&](int player, size_t size) {
        game.SetToken(SharedWorld::Hash(Join(player)));
        const UserSavedGame record{.mail = Join(player, "@example.com"),
                                   .user_id = Join(player),
                                   .garden_data = std::string(size, 'x')};
        return game.Ask("/saves", SaveCall{"release", "write", record.mail, "", record})
            .value["fail"]
            .Get(DbFail::Timeout);
    };
    for (int i = 0; i < 55; ++i)
        EXPECT_EQ(save(i, 10), DbFail::None);
    int taken = 0;
    // The 55 small saves all fit, but not all of them can grow to 495,000 bytes. About 40 can,
    // which makes some 20 MB. So a save is measured again whenever it is written, not just when it
    // is new.
    for (int i = 0; i < 55; ++i)
        taken += save(i, 495'000) == DbFail::None;
    EXPECT_GT(taken, 35);
    EXPECT_LT(taken, 45);
    EXPECT_EQ(save(54, 2000), DbFail::None) << "a save of a usual size goes on";
    EXPECT_EQ(save(55, 10), DbFail::Io) << "a new one can wait";
}

// A request counts as what it may bring, whatever it says of itself, and whatever it asks for.
TEST_F(Servers, CountRequestsThatAskForNothing) {
    settings.limits.network = {.eachSecond = 1, .burst = 300};
    // FA00 is 64,000 in hexadecimal, the length of the piece that follows. Forty pieces make
    // 2,560,000 bytes. The piece of length 0 that would end the body never comes, so the server
    // has to stop reading by itself.
    std::string pieces = "Transfer-Encoding: chunked\r\n\r\n";
    for (int i = 0; i < 40; ++i)
        pieces += Join("FA00\r\n", std::string(64'000, ' '), "\r\n");
    for (const std::string& body :
         {std::string("Content-Length: 9000000000000000000\r\n\r\n"), pieces}) {
        // A new server for each body, as the first one has used up most of the allowance for this
        // network.
        Begin();
        const Caller ann = Game('a');
        const int way = Open();
        Send(way, Join("POST /saves HTTP/1.1\r\nHost: here\r\nAuthorization: Bearer ", ann.token(),
                       "\r\n", body));
        char byte = 0;
        if (body == pieces) recv(way, &byte, 1, 0);   // Until it is cut.
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        int answered = 0;
        // Each small request takes from what is left of the 300. About 50 of them still pass, so
        // the large one has cost most of it, though it was never completed. The bound of 100 ends
        // the loop even if nothing was charged.
        while (answered < 100 && ann.Post("/nowhere", "").status == 404)
            ++answered;
        EXPECT_GT(answered, 40);
        EXPECT_LT(answered, 60);
    }
}

// What a request has paid itself is no reason to refuse it.
TEST_F(Servers, TakeALargeSaveFromWhoHasLittleLeft) {
    settings.limits.installation = {.eachSecond = 1, .burst = 40};
    const Caller ann = Game('a');
    const UserSavedGame save{
        .mail = "a@b.de", .user_id = "1", .garden_data = std::string(450'000, 'x')};
    const SaveCall write{"release", "write", save.mail, "", save};
    // The first save uses up the allowance of 40, but is taken because there was something left
    // when it came. The second one comes before enough has grown back at 1 a second.
    EXPECT_EQ(ann.Ask("/saves", write).status, 200);
    EXPECT_EQ(ann.Ask("/saves", write).status, 429);
}

TEST_F(Servers, SlowDownWhoCallsTooOften) {
    settings.limits.installation = {.eachSecond = 1, .burst = 50};
    settings.limits.network = {.eachSecond = 1, .burst = 120};
    const Caller ann = Game('a'), bob = Game('b'), cat = Game('c');
    const Calls many = Asked(std::vector<Call>(60, {"get", "users/1"}));
    // Ann's 60 calls are more than her 50, but who has something left may overdraw it; her next
    // request is refused. Bob has an allowance of his own, and the network still has about 60 of
    // its 120. After him the network has nothing left, so Cat is refused although she hasn't
    // called before.
    EXPECT_EQ(ann.Ask("/world", many).status, 200);
    EXPECT_EQ(ann.Ask("/world", many).status, 429);
    EXPECT_EQ(bob.Ask("/world", many).status, 200);
    EXPECT_EQ(cat.Ask("/world", many).status, 429) << "the same network";
}

// Each with a token of its own, and all admitted before the first one is done.
TEST_F(Servers, SlowDownWhoCallsAllAtOnce) {
    settings.limits.network = {.eachSecond = 1, .burst = 100};
    // The server has to run before the threads start. Otherwise several of them could find none in
    // Game() and build it at the same time.
    Begin();
    const Calls many = Asked(std::vector<Call>(60, {"get", "users/1"}));
    std::atomic<int> answered = 0;
    std::vector<std::jthread> games;
    for (char token : std::string_view("0123456789abcdef"))
        games.emplace_back(
            [&, token] { answered += Game(token).Ask("/world", many).status == 200; });
    // Destroying a jthread joins it, so the count is final after this line.
    games.clear();
    EXPECT_GE(answered, 2);
    EXPECT_LT(answered, 6);   // On a busy machine another one begins before the first has paid all.
}

TEST(Workers, LetOthersComeBeforeWhoKeepsThemBusy) {
    std::string order;   // Of one worker's tasks.
    std::promise<void> begun, end;
    // Four tasks count down: two of the stranger, one of Ann and one of Bob. The impatient one
    // must never run; it would write itself into the order.
    std::latch done(4);
    // With a single worker the tasks run one after another, so the order needs no lock. The test
    // reads it after End().
    Workers workers(1);
    const auto add = [&](const char* who, double patience = 60) {
        workers.Run(who, patience, [&, who](size_t) {
            order += Join(who, ' ');
            done.count_down();
        });
    };
    // Keeps the only worker busy until the promise is set. Waiting for begun makes sure that the
    // impatient task has to queue; its patience of 0.01 seconds is over long before the worker is
    // free, and it is dropped and counted.
    workers.Run("stranger", 60, [&](size_t) {
        begun.set_value();
        end.get_future().wait();
    });
    begun.get_future().wait();
    add("impatient", 0.01);
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    end.set_value();
    // The four are added from within a task, so the worker can't take one before all are there.
    // The stranger was added first, but has kept the worker busy until now, and so comes after Ann
    // and Bob.
    workers.Run("stranger", 60, [&](size_t) {
        for (const char* who : {"stranger", "stranger", "ann", "bob"})
            add(who);
    });
    done.wait();
    workers.End();
    EXPECT_EQ(order, "ann bob stranger stranger ");
    EXPECT_EQ(workers.Dropped(), 1);
}

TEST(Allowance, FillsUpWithTime) {
    Allowance allowance({.eachSecond = 2, .burst = 10}, {.eachSecond = 4, .burst = 20});
    // The time is an argument, so nothing has to wait. Each use takes 1 from the caller and from
    // the network, and ends when either has nothing left.
    const auto uses = [&](const Who& who, double seconds) {
        int count = 0;
        for (; allowance.Has(who, seconds); ++count)
            allowance.Use(who, 1);
        return count;
    };
    // Ann takes her 10, which leaves 10 for home. By second 3 she has 6 again, and home is full at
    // 20, not 22. Her 6 and Bob's 10 leave 4, so Cat gets 4 of her 10 there and the other 6 at
    // school.
    EXPECT_EQ(uses({"ann", "home"}, 0), 10);
    EXPECT_EQ(uses({"ann", "home"}, 3), 6);
    EXPECT_EQ(uses({"bob", "home"}, 3), 10);
    EXPECT_EQ(uses({"cat", "home"}, 3), 4);
    EXPECT_EQ(uses({"cat", "school"}, 3), 6);
    // A long pause fills Ann up to 10 and no further. She uses them, and the 30 that follow take
    // her to -30. Ten seconds later she is at -10 and gets nothing; six more bring her to 2.
    EXPECT_EQ(uses({"ann", "home"}, 1000), 10);
    allowance.Use({"ann", "home"}, 30);   // More than there was.
    EXPECT_EQ(uses({"ann", "home"}, 1010), 0);
    EXPECT_EQ(uses({"ann", "home"}, 1016), 2);
    int all = 0;
    // Each caller has a network of its own and could take 10, which would make 1000. The third
    // field, which they share, stops them at 80, four times the 20 of one network.
    for (int i = 0; i < 100; ++i)
        all += uses({Join("dan", i), Join("1::", i), "1::"}, 2000);
    EXPECT_EQ(all, 80) << "all networks of one customer";
}

TEST_F(Servers, TellNewsToMembersOnly) {
    const Caller ann = Game('a'), bob = Game('b'), eve = Game('e');
    MakeTeam(ann, bob);
    Listening listening{"release", {"teamLogwork/ducks"}};
    EXPECT_EQ(eve.Ask("/news", listening).status, 403);
    EXPECT_EQ(eve.Ask("/news", Listening{"release", {"users/1"}}).status, 403);
    // Without a mark the question is answered at once and gives the mark to go on from. With that
    // mark and 30 seconds, the next one is held until something changes.
    const auto begun = bob.Ask("/news", listening);
    EXPECT_EQ(begun.status, 200);
    listening.since = begun.value["since"].Get(std::string());
    listening.seconds = 30;
    auto waiting = std::async(std::launch::async, [&] { return bob.Ask("/news", listening); });
    // Goes on once Bob's question is really held, so that the news have to wake it and aren't just
    // found on arrival.
    while (server->Heard().Waiting() == 0)
        std::this_thread::yield();
    // The first change belongs to another root and must not end the wait. The second one does, and
    // is told without its root.
    server->Heard().Tell("debug/teamLogwork/ducks/1");
    server->Heard().Tell("release/teamLogwork/ducks/2");
    const Json told = waiting.get().value;
    EXPECT_EQ(told["changes"].Text(), R"(["teamLogwork/ducks/2"])");

    // This team has Ann alone again. The right to listen is checked anew with each question, so
    // Bob's old mark doesn't help him.
    EXPECT_EQ(FailsOf(ann.Ask("/world", Asked({Put(team_)}))), Fails{DbFail::None});
    EXPECT_EQ(bob.Ask("/news", listening).status, 403) << "he was removed";
}

TEST(News, MissNothing) {
    News news;
    std::string heard, mark;
    // What is heard at once; then that is kept up to date.
    const auto wait = [&](const std::string& since, int seconds,
                          std::vector<std::string> paths = {"log/7"}) {
        heard = "nothing";
        news.Wait("ann", {"release", std::move(paths), since, seconds},
                  [&](const world_protocol::News& told) {
                      heard = told.isGap ? "gap" : "";
                      for (const auto& change : told.changes)
                          heard += change + ' ';
                      mark = told.since;
                  });
        return heard;
    };
    EXPECT_EQ(wait("", 9), "");
    const std::string begun = mark;
    news.Tell("release/log/7/1");
    news.Tell("release/log/8/1");
    news.Tell("release/log/7/1/2");
    news.Tell("release/log/7");
    news.Tell("release/log/7/1");
    // Of the five changes, the one under log/8 is elsewhere and log/7/1/2 lies too deep. The path
    // itself and its direct children count, and log/7/1 is named once although it changed twice.
    EXPECT_EQ(wait(begun, 9), "log/7 log/7/1 ");
    const std::string later = mark;
    // With 0 seconds the answer comes at once, even if it is empty. With 9 the question is held,
    // and the change after it answers it.
    EXPECT_EQ(wait(later, 0), "");
    EXPECT_EQ(wait(later, 9), "nothing");
    news.Tell("release/log/7/3");
    EXPECT_EQ(heard, "log/7/3 ");

    // One request waits for each game: a new one ends the old one.
    int ended = 0;
    news.Wait("bob", {"release", {"log/7"}, mark, 9}, [&](const auto&) { ++ended; });
    news.Wait("bob", {"release", {"log/8", "log/8", "log/9"}, mark, 9},
              [&](const auto&) { ++ended; });
    EXPECT_EQ(ended, 1);
    // Bob's first question would have heard this, but the second one has replaced it. A path given
    // twice still leads to a single answer, and nothing is left waiting after it.
    news.Tell("release/log/7/4");
    EXPECT_EQ(ended, 1);
    news.Tell("release/log/8/4");
    EXPECT_EQ(ended, 2);
    EXPECT_EQ(news.Waiting(), 0u);

    // Nobody takes less for all.
    const std::string run = begun.substr(0, begun.find('.'));
    for (const std::string& strange :
         {Join("7.0"), Join("x"), run, run + ".", run + ".-1", run + ".99"})
        EXPECT_EQ(wait(strange, 9), "gap") << strange;
    // The gaps above gave a current mark, so this question is held. Miss() answers it with a gap
    // and makes the marks from before worthless too.
    EXPECT_EQ(wait(mark, 9), "nothing");
    news.Miss();
    EXPECT_EQ(heard, "gap");
    EXPECT_EQ(wait(later, 9), "gap") << "it counts by what was before";
}

// Who asks from far back holds up nobody else.
TEST(News, FindChangesAmongMany) {
    News news;
    std::string heard, begun;
    const auto ask = [&](const std::string& path, const std::string& since) {
        news.Wait("ann", {"release", {path}, since, 0}, [&](const world_protocol::News& told) {
            heard = told.isGap ? "gap" : Join(told.changes.size());
            if (begun.empty()) begun = told.since;
        });
        return heard;
    };
    ask("log/7", "");
    // Each thousandth change goes to log/7: 200 of them, with the 50 children 0, 1000 and so on up
    // to 49000. The other 199,800 reach 49,950 children of log/8, too many to list, so that the
    // answer is a gap.
    for (int i = 0; i < 200'000; ++i)
        news.Tell(Join("release/log/", i % 1000 ? 8 : 7, '/', i % 50'000));
    // clock() counts processor time, so a busy machine doesn't spoil the measure. The 1000
    // questions reach back over 200,000 changes each; going through them all every time would take
    // too long.
    const std::clock_t before = std::clock();
    for (int i = 0; i < 500; ++i) {
        EXPECT_EQ(ask("log/7", begun), "50");
        EXPECT_EQ(ask("log/8", begun), "gap") << "reading it anew is less";
    }
    EXPECT_LT(std::clock() - before, 5 * CLOCKS_PER_SEC);
    // The mark from the beginning still covered exactly 200,000 changes. This one is one more than
    // is kept, and even log/7, which didn't change, gets a gap.
    news.Tell("release/log/8/1");
    EXPECT_EQ(ask("log/7", begun), "gap") << "the first one is forgotten";
}

TEST_F(Servers, EndWithAnswersForAll) {
    const Caller ann = Game('a');
    Listening listening{"release"};
    listening.since = ann.Ask("/news", listening).value["since"].Get(std::string());
    listening.seconds = 1;
    EXPECT_EQ(ann.Ask("/news", listening).status, 200) << "the time is over";
    listening.seconds = 60;
    std::vector<std::future<Caller::Answer>> waiting;
    for (char token : {'a', 'b', 'c'})
        waiting.push_back(std::async(std::launch::async, [this, token, &listening] {
            return Caller(server->Port(), token).Ask("/news", listening);
        }));
    // All three have to be held before the server ends, or one might come too late to be answered.
    // Their 60 seconds are far from over, so it is End() that answers them.
    while (server->Heard().Waiting() < waiting.size())
        std::this_thread::yield();
    server->End();
    for (auto& each : waiting)
        EXPECT_EQ(each.get().status, 200);
}

// The library for seals would keep 16 MB of each.
TEST_F(Servers, CutGreetingsThatDontEnd) {
    const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context(loopback::SelfSigned(),
                                                                    SSL_CTX_free);
    settings.certificate = File("certificate.pem");
    settings.key = File("key.pem");
    loopback::WriteCertificate(context.get(), settings.certificate);
    loopback::WriteKey(context.get(), settings.key);
    Caller ann = Game('a');
    ann.Trust(settings.certificate);
    // Sixteen kilobytes of a greeting that says it has sixteen million.
    const std::string first =
        std::string("\x16\x03\x01\x40\0\x01\xf0\0\0\x03\x03", 11) + std::string(0x4000 - 6, '\0');
    const std::string next = std::string("\x16\x03\x01\x40\0", 5) + std::string(0x4000, '\0');
    for (int times = 0; times < 3; ++times) {
        for (int i = 0; i < 8; ++i) {
            const int way = Open();
            Send(way, first);
            // A record is 16,389 bytes, so 900 make almost 15 MB for each connection and 118 MB
            // for all eight. Once the server has cut a connection, Send() fails and the loop ends
            // early.
            for (int record = 0; record < 900 && Send(way, next);)
                ++record;
        }
        char byte = 0;
        // A closed connection gives 0 and a reset one ECONNRESET, while one that is still open has
        // nothing to read and doesn't hold up the test. At least half must be cut, and Ann has to
        // be served in each of the three rounds.
        const auto cut = std::ranges::count_if(ways_, [&](int way) {
            return recv(way, &byte, 1, MSG_DONTWAIT) == 0 || errno == ECONNRESET;
        });
        EXPECT_GE(cut, 4) << "of 118 MB";
        EXPECT_EQ(ann.Ask("/world", Asked({})).status, 200);
        CloseAll();
    }
}

TEST_F(Servers, SealConnections) {
    const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context(loopback::SelfSigned(),
                                                                    SSL_CTX_free);
    settings.certificate = File("certificate.pem");
    settings.key = File("key.pem");
    // First there is no certificate, then one with a file that is no key. Begin() has to name the
    // trouble both times instead of serving without a seal.
    EXPECT_EQ(WorldServer(settings, open).Begin(), "can't read " + settings.certificate);
    loopback::WriteCertificate(context.get(), settings.certificate);
    std::ofstream(settings.key) << "no key";
    EXPECT_NE(WorldServer(settings, open).Begin(), "");
    loopback::WriteKey(context.get(), settings.key);
    Caller ann = Game('a');
    EXPECT_EQ(ann.Ask("/world", Asked({})).status, 0) << "not openly";
    ann.Trust(settings.certificate);
    EXPECT_EQ(ann.Ask("/world", Asked({})).status, 200);
    // A large save takes many packets, both ways.
    const UserSavedGame save{
        .mail = "a@b.de", .user_id = "1", .garden_data = std::string(490'000, 'x')};
    EXPECT_EQ(FailsOf(ann.Ask("/world", Asked({{"put", "users/1", User("1")}}))),
              Fails{DbFail::None});
    EXPECT_EQ(ann.Ask("/saves", SaveCall{"release", "write", save.mail, "", save}).value["value"],
              Json(true));
    EXPECT_EQ(ann.Ask("/saves", SaveCall{"release", "read", save.mail}).value["value"], Json(save));
}

// No seal, no mail. And the log tells none of the secrets.
TEST_F(Servers, MailCodes) {
    std::ostringstream log;
    // spdlog::get finds the logger only once it exists. The list of sinks is copied before the new
    // one is added, so that it can be put back at the end.
    Log("Test").Info("begins");   // Makes the logger.
    auto sinks = spdlog::get("trelvan")->sinks();
    spdlog::get("trelvan")->sinks().push_back(
        std::make_shared<spdlog::sinks::ostream_sink_mt>(log));

    const SaveCall send{
        .root = "release", .ask = "send", .mail = "ann@example.com", .language = "fr"};
    struct Case {
        const char* what;
        bool isSealed;
        const char* host;
        bool isTrusted;
        DbFail fail;
    };
    // A mail goes out only if the connection is sealed, the certificate is trusted and it fits the
    // name of the host. Each of the other rows breaks one of these and has to end with Io and
    // without any mail.
    const Case cases[] = {
        {"sealed", true, "127.0.0.1", true, DbFail::None},
        {"open", false, "127.0.0.1", true, DbFail::Io},
        {"unknown", true, "127.0.0.1", false, DbFail::Io},
        {"another name", true, "localhost", true, DbFail::Io},
    };
    std::string code;
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        const MailServer mails(c.isSealed, File("mail.pem"));
        // Assigning all of settings.mail also drops the outbox that the constructor has set, so
        // the codes go to the mail server and not into that folder.
        settings.mail = {.server = Join("smtp://", c.host, ':', mails.Port()),
                         .account = "games",
                         .password = "open sesame",
                         .sender = "games@example.org",
                         .authorities = c.isTrusted ? File("mail.pem") : ""};
        Begin();
        const Caller ann = Game('a');
        const auto answer = ann.Ask("/saves", send);
        EXPECT_EQ(answer.value["fail"].Get(DbFail::Timeout), c.fail);
        // Open() is what the mail server heard before the seal. Neither the login nor the sender
        // may be in it, not even in the row that succeeds.
        EXPECT_EQ(mails.Open().find("AUTH"), std::string::npos);
        EXPECT_EQ(mails.Open().find("MAIL"), std::string::npos);
        const std::string mail = mails.Sealed();
        if (c.fail != DbFail::None) {
            EXPECT_EQ(mail, "");
            continue;
        }
        EXPECT_EQ(answer.value["value"], Json("")) << "the code is nobody else's";
        for (const char* line :
             {"AUTH PLAIN", "MAIL FROM:<games@example.org>", "RCPT TO:<ann@example.com>",
              "\r\nFrom: Trelvan <games@example.org>", "\r\nTo: <ann@example.com>",
              "\r\nDate: ", "\r\nMessage-ID: <", "\r\nMime-Version: 1.0",
              "text/html; charset=utf-8", " est votre code Trelvan\r\n"})
            EXPECT_NE(mail.find(line), std::string::npos) << line << " is missing in " << mail;
        // The code is the six characters right after "Subject: ", which is 9 long. The answer to
        // the caller doesn't contain it, so the mail is the one place to learn it.
        code = mail.substr(mail.find("Subject: ") + 9, 6);
        SaveCall redeem{"release", "redeem", "ann@example.com", "100000"};
        EXPECT_EQ(ann.Ask("/saves", redeem).value["value"], Json(platform::CodeAnswer::Wrong));
        redeem.code = code;
        EXPECT_EQ(ann.Ask("/saves", redeem).value["value"], Json(platform::CodeAnswer::Right));
        const UserSavedGame save{
            .mail = "ann@example.com", .user_id = "1", .name = "Secretive Ann"};
        // The answers aren't checked here. The second put brings a save to a path for users, so
        // that its name and address would show up in the log if a call were written there.
        ann.Ask("/world", Asked({{"put", "users/1", User("1")}, {"put", "users/1", save}}));
        EXPECT_EQ(
            ann.Ask("/saves", SaveCall{"release", "write", save.mail, "", save}).value["value"],
            Json(true));
        // Taking gives back the save just written. After "leave" the same game, with the same
        // token, may no longer read it.
        EXPECT_EQ(ann.Ask("/saves", SaveCall{"release", "take", save.mail}).value["value"],
                  Json(save));
        ann.Ask("/saves", SaveCall{"release", "leave", save.mail});
        EXPECT_EQ(ann.Ask("/saves", SaveCall{"release", "read", save.mail}).value["fail"],
                  Json(DbFail::Denied));
    }
    // The server has to end before the sinks are put back and the stream goes out of scope, as its
    // threads could still be logging.
    server.reset();
    spdlog::get("trelvan")->sinks() = sinks;
    // Proves that the log was caught at all. With an empty one, the search for secrets below would
    // pass for nothing.
    EXPECT_NE(log.str().find("can't be mailed"), std::string::npos);
    for (const std::string& secret : {code, std::string(64, 'a'), std::string("ann@"),
                                      std::string("Secretive"), std::string("sesame")})
        EXPECT_EQ(log.str().find(secret), std::string::npos) << secret << " in " << log.str();
}

TEST(ShortLog, SaysOnceAMinuteWhatComesAgain) {
    std::ostringstream out;
    const auto to = std::make_shared<spdlog::sinks::ostream_sink_mt>(out);
    to->set_pattern("%v");
    ShortLog log(to);
    spdlog::log_clock::time_point now;
    // The message carries its own time, so a minute can pass without waiting. The pattern "%v"
    // leaves just the text, without time or level.
    const auto say = [&](const std::string& text) {
        log.log({now, {}, "", spdlog::level::err, text});
    };
    const std::string refusal = "[Postgres] 22P02 this is no number at all: ";
    say(refusal + "a");
    say("another");
    // These differ from the first refusal only after the colon, so they count as the same and are
    // held back. The other text is written at once. After 60 seconds the next refusal is written
    // in full, with the 3000 held back; the one that was written isn't among them.
    for (int i = 0; i < 3000; ++i)
        say(Join(refusal, i));
    now += std::chrono::seconds(60);
    say(refusal + "b");
    EXPECT_EQ(out.str(), Join(refusal, "a\nanother\n", refusal, "b (and 3000 times before)\n"));
}

TEST(ServerSettings, NameWhatIsWrong) {
    const auto errorOf = [](const std::string& text) {
        std::string error;
        ServerSettings::Read(text, error);
        return error;
    };
    const std::string example =
        ReadFile(Resources::Root() / "server/settings.example.json").value();
    // The example has to be right as it is. Then each error below comes from the one change made
    // to it.
    EXPECT_EQ(errorOf(example), "");
    struct Case {
        const char* right;
        const char* wrong;
        const char* word;
    };
    // Each row replaces one piece of the example and names a word that the error must contain. A
    // misspelt field is reported by its wrong name and not ignored, a port must be a number and
    // not above 65535, and a certificate and its key are needed together.
    for (const Case& c :
         {Case{"}", "", "parse"},
          {"\"port\"", "\"prot\"", "'prot'"},
          {"443", "\"443\"", "'port'"},
          {"443", "80000", "'port'"},
          {"/etc/trelvan/key.pem", "", "'key'"},
          {"\"certificate\": \"/etc/trelvan/certificate.pem\", \"key\": \"/etc/trelvan/key.pem\",",
           "", "'certificate'"},
          {"\"addressKey\": \"", "\"addressKey\": \"short", "'addressKey'"},
          {"dbname=trelvan", "", "'database'"},
          {"smtp:", "http:", "'mail.server'"},
          {"\"...\"", "\"\"", "'mail.password'"},
          {"\"sender\": \"games@", "\"sender\": \"", "'mail.sender'"},
          {"30,", "0,", "'limits'"}}) {
        // Line breaks and indents become single spaces, so that a piece can reach over several
        // lines of the example.
        std::string text = std::regex_replace(example, std::regex("\\s+"), " ");
        // The last place counts: for "}" that is the brace that closes the whole text. The check
        // after it fails when the example has changed and a piece is no longer in it, instead of
        // testing nothing.
        const size_t at = text.rfind(c.right);
        ASSERT_NE(at, std::string::npos) << c.right;
        text.replace(at, std::string_view(c.right).size(), c.wrong);
        EXPECT_NE(errorOf(text).find(c.word), std::string::npos) << c.word << ": " << errorOf(text);
    }
}
