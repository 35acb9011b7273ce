/*
 * Asks the content service for paths, first with no server in the settings, so that a local folder
 * answers. Then the settings name a loopback server, which must win although the same file still
 * lies in the folder. Answers come by callback, so a helper runs frames before it returns them.
 */
#include "platform/content_server.h"

#include <gtest/gtest.h>

#include "platform/services.h"
#include "tests/net/loopback_server.h"
#include "tests/test_stage.h"

TEST(ContentServer, IsTheOneOfTheSettingsElseTheLocalOne) {
    TestStage stage;
    std::string asked;
    LoopbackServer afar([&](const std::string& request) {
        asked = request.substr(0, request.find(" HTTP"));
        return LoopbackServer::Answer("200 OK", "from afar");
    });
    auto& local = platform::LocalContent();
    local = {};
    local.folder = Files::PathOf("content");
    Files::Write("content/dunmarsh/vip/1.jpg", "from here");
    Files::Write("secret", "the player's");

    const auto get = [&](const std::string& path) {
        std::string body;
        platform::services.content->Get(
            path, [&](const auto& answer) { body = answer.Ok() ? answer.body : answer.error; });
        stage.Frames(3);
        return body;
    };
    // The query is no part of the file's name here, yet the server further down gets it whole.
    EXPECT_EQ(get("/dunmarsh/vip/1.jpg?p=7"), "from here");
    EXPECT_EQ(get("/dunmarsh/vip/2.jpg"), "HTTP status 404");
    EXPECT_EQ(get("/../secret"), "HTTP status 404");
    // Joining an absolute path to a folder with std::filesystem would replace the folder, so this
    // asks for one behind an extra slash.
    EXPECT_EQ(get(Join("/", Files::PathOf("secret").string())), "HTTP status 404");

    Files::Write("settings.json", Join(R"({"contentServer": ")", afar.Url(""), "\"}"));
    EXPECT_EQ(get("/dunmarsh/vip/1.jpg?p=7"), "from afar");
    EXPECT_EQ(asked, "GET /dunmarsh/vip/1.jpg?p=7");
    local = {};
}
