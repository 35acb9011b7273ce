/*
 * Sends requests over a real socket to a LoopbackServer in the same process and checks what the
 * callbacks receive. Serve picks its answer by path, so a test asks for a redirect, a broken
 * connection or a late answer through the address alone. Callbacks store what they get in local
 * variables, and a test runs frames on its TestStage before it looks at them. The last test also
 * checks how addresses are classed without sending anything to them.
 */
#include "engine/net/http.h"

#include <gtest/gtest.h>

#include <chrono>

#include "tests/net/loopback_server.h"
#include "tests/test_stage.h"

namespace {

std::string Serve(const std::string& request) {
    using Server = LoopbackServer;
    // "POST /echo HTTP/1.1" gives "/echo". This relies on the path holding the first slash, so a
    // request line with a full address would not match.
    std::string path = request.substr(request.find('/'));
    path = path.substr(0, path.find(' '));
    if (path == "/echo") return Server::Answer("200 OK", request);
    if (path == "/moved") return Server::Answer("302 Found", "", "Location: /bytes\r\n");
    if (path == "/bytes") return Server::Answer("200 OK", std::string("\0\xff", 2));
    if (path == "/file")
        return Server::Answer("302 Found", "", "Location: file:///etc/hostname\r\n");
    // Promises 100 bytes and sends 4. The text asks for no keep-alive, so the server closes and
    // the body breaks off.
    if (path == "/cut") return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf";
    if (path == "/drop") return "";
    if (path == "/slow") {
        // Six times the 50 ms that the first test allows for this path, so the timeout comes
        // first.
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        return Server::Answer("200 OK", "late");
    }
    return Server::Answer("404 Not Found", "no such page");
}

}   // namespace

TEST(Http, AnswersEachRequestOnceInALaterFrame) {
    struct Case {
        const char* path;
        int status;
        std::string body;
        bool ok;
        float timeout = 10;
        size_t sizeLimit = 1000;
    };
    // Status 0 means that no usable answer came, and what did arrive of the body is dropped, like
    // "half" from /cut. A 404 keeps its status and body and is merely not Ok. The last row allows
    // 1 byte for a body of 2.
    const Case cases[] = {
        {"/bytes", 200, std::string("\0\xff", 2), true},
        {"/moved", 200, std::string("\0\xff", 2), true},
        {"/nothing", 404, "no such page", false},
        {"/file", 0, "", false},
        {"/cut", 0, "", false},
        {"/drop", 0, "", false},
        {"/slow", 0, "", false, 0.05f},
        {"/bytes", 0, "", false, 10, 1},
    };
    LoopbackServer server(Serve);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.path);
        TestStage stage;
        std::vector<HttpAnswer> answers;
        Http::Send({.url = server.Url(c.path), .timeout = c.timeout, .sizeLimit = c.sizeLimit},
                   [&](const HttpAnswer& answer) { answers.push_back(answer); });
        EXPECT_TRUE(answers.empty());
        stage.Frames(3);
        ASSERT_EQ(answers.size(), 1u);
        EXPECT_EQ(answers[0].status, c.status);
        EXPECT_EQ(answers[0].body, c.body);
        EXPECT_EQ(answers[0].Ok(), c.ok) << answers[0].error;
    }
}

TEST(Http, SendsHeadersAndABody) {
    LoopbackServer server(Serve);
    TestStage stage;
    std::string echo;
    // No method is given, yet this must go out as a POST. Serve returns the whole request as the
    // body, so the checks see the bytes as sent, the zero byte included.
    Http::Send(
        {.url = server.Url("/echo"), .headers = {"X-Key: 7"}, .body = std::string("a\0b", 3)},
        [&](const HttpAnswer& answer) { echo = answer.body; });
    stage.Frames(1);
    EXPECT_TRUE(echo.starts_with("POST /echo ")) << echo;
    EXPECT_NE(echo.find("\r\nX-Key: 7\r\n"), std::string::npos);
    EXPECT_TRUE(echo.ends_with(std::string("\r\n\r\na\0b", 7)));
}

TEST(Http, StaysSilentWhenCancelledOrItsOwnerHasGone) {
    LoopbackServer server(Serve);
    TestStage stage;
    Component& owner = stage.Add();
    int answers = 0;
    auto count = [&](const HttpAnswer&) { ++answers; };
    // The answer takes 300 ms, so the cancel comes well before it.
    Http::Cancel(Http::Get(server.Url("/slow"), count));
    Http::Get(server.Url("/bytes"), owner.IfAlive(count));
    owner.Destroy();
    stage.Frames(3);
    EXPECT_EQ(answers, 0);
}

TEST(Http, FailsWithoutANetwork) {
    LoopbackServer server(Serve);
    LoopbackServer strange(Serve, true);   // Its certificate is worth nothing.
    for (bool offline : {true, false}) {
        TestStage stage;
        // This static outlives the stage. Going through true first leaves it off for the tests
        // that follow.
        Http::offline = offline;
        std::vector<std::string> errors;
        Http::Get((offline ? server : strange).Url("/bytes"),
                  [&](const HttpAnswer& answer) { errors.push_back(answer.error); });
        EXPECT_TRUE(errors.empty());
        stage.Frames(3);
        ASSERT_EQ(errors.size(), 1u);
        EXPECT_NE(errors[0].find(offline ? "network" : "certificate"), std::string::npos)
            << errors[0];
    }
    EXPECT_EQ(server.Requests() + strange.Requests(), 0);
}

// The library sends a request again when a kept connection dies under it.
TEST(Http, SendsOnceWhatMustNotBeDoneTwice) {
    for (bool isOnce : {false, true}) {
        int count = 0;
        LoopbackServer server([&count](const std::string&) {
            // The first answer keeps the connection open; later requests get nothing and are cut
            // off. The "+1" therefore meets a connection that dies. Without isOnce it is sent
            // again and counted as the third request; with it the count stays at 2.
            return ++count > 1 ? Join("")
                               : Join(
                                     "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n"
                                     "Connection: keep-alive\r\n\r\n");
        });
        TestStage stage;
        Http::Get(server.Url("/"), [](const auto&) {});
        stage.Frames(2);
        int failed = 0;
        Http::Send({.url = server.Url("/"), .body = "+1", .isOnce = isOnce},
                   [&failed](const HttpAnswer& answer) { failed += !answer.Ok(); });
        stage.Frames(2);
        EXPECT_EQ(failed, 1);
        EXPECT_EQ(server.Requests(), isOnce ? 2 : 3);
    }
}

TEST(Http, KnowsWhoCanReadAlong) {
    using enum Http::Way;
    const std::pair<const char*, Http::Way> cases[] = {
        {"https://example.com/a", Sealed},
        {"HTTPS://example.com", Sealed},
        {"http://127.0.0.1:8800", Here},
        {"http://127.1.2.3/", Here},
        {"http://[::1]:8800", Here},
        {"http://localhost", Here},
        {"http://example.com", Open},
        {"http://127.0.0.1@evil.example", Open},
        {"http://127.0.0.1:80@evil.example/", Open},
        {"http://127.0.0.1.evil.example", Open},
        {"http://localhost.evil.example", Open},
        {"http://evil.example/#@127.0.0.1", Open},
        {"http://126.0.0.1", Open},
        {"http://0.0.0.0", Open},
        {"ftp://127.0.0.1", Open},
        {"127.0.0.1", Open},
        {"", Open},
    };
    for (const auto& [address, way] : cases)
        EXPECT_EQ(Http::WayTo(address), way) << address;

    // What stays here goes through no proxy.
    LoopbackServer server(Serve);
    LoopbackServer proxy(Serve);
    setenv("http_proxy", proxy.Url("").c_str(), 1);
    TestStage stage;
    Http::Get(server.Url("/bytes"), [](const auto&) {});
    stage.Frames(2);
    unsetenv("http_proxy");
    EXPECT_EQ(server.Requests(), 1);
    EXPECT_EQ(proxy.Requests(), 0);
}
