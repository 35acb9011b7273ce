/*
 * Checks the services a test stage provides and the settings they read. Ads, purchases, remote
 * config and the database answer by callback in later frames, here each with a failure. Events are
 * appended to a log in the player's folder. Database paths check their own parts, and settings are
 * read anew from a file that the tests rewrite between questions.
 */
#include "platform/services.h"

#include <gtest/gtest.h>

#include "engine/store/files.h"
#include "platform/settings.h"
#include "tests/test_stage.h"

namespace {

using namespace platform;
namespace fs = std::filesystem;

TEST(Services, AnswerOnceInALaterFrame) {
    TestStage stage;
    std::vector<std::string> answers;
    int failed = services.ads->onLoadFailed.Connect(
        [&](const AdInfo&, const AdError&) { answers.push_back("ad"); });
    services.ads->Load(AdUnit::Rewarded);
    services.purchases->Buy("coins", [&](const Purchase& purchase) {
        answers.push_back(purchase.result == Purchase::Bought ? "bought" : "not bought");
    });
    services.remoteConfig->FetchAndActivate(
        [&](bool ok) { answers.push_back(ok ? "new" : "old"); });
    services.db->Get({"users", "1"}, [&](const auto& answer) {
        answers.push_back(answer.fail == DbFail::Offline ? "offline" : "?");
    });
    EXPECT_TRUE(answers.empty());
    stage.Frames(3);
    // The answers come in the order of the calls, and a second answer to one of them would make
    // this list longer.
    EXPECT_EQ(answers, (std::vector<std::string>{"ad", "not bought", "old", "offline"}));
    services.ads->onLoadFailed.Disconnect(failed);
}

TEST(Services, LogEventsToTheFolderOfTheirTime) {
    auto log = [] { return Files::Read("events.log").value_or(""); };
    // The second run shows that nothing of the first stage, such as an opened file, is kept.
    for (int run = 0; run < 2; ++run) {
        TestStage stage(DateTime::Of(2026, 12, 18, 9));
        // A folder of the log's name makes writing fail. That event is gone, but the next one must
        // be written once the way is free.
        fs::create_directories(Files::PathOf("events.log"));   // In the way.
        services.analytics->Event("lost");
        Files::Delete("events.log");
        services.analytics->Event("won", {{"level", 12}, {"mode", "main"}});
        EXPECT_EQ(log(), R"({"time":"2026-12-18 09:00:00","kind":"won","level":12,"mode":"main"})"
                         "\n");
    }
}

TEST(Services, KeepAPathWithinItsPlace) {
    struct Case {
        std::string part;
        bool valid;
    };
    for (const Case& c : {Case{"17", true}, Case{"Zoé 🦋", true}, Case{"", false},
                          Case{"..", false}, Case{"1/../2", false}, Case{"a\nb", false}}) {
        DbPath path{"users", c.part};
        EXPECT_EQ(path.Valid(), c.valid) << c.part;
        // A valid name behind a bad part does not make the path valid again.
        EXPECT_EQ((path / "name").Valid(), c.valid);
    }
    EXPECT_EQ((DbPath{"users"} / "17" / "name").Text(), "users/17/name");
}

TEST(Services, ReadSettingsOfThePlayersFolderFirst) {
    TestStage stage;
    EXPECT_EQ(Setting("no such setting"), "");
    Files::Write("settings.json", R"({"contentServer": "https://content.example"})");
    EXPECT_EQ(Setting("contentServer"), "https://content.example");
    // The file has a content server but no online server: a missing name gives an empty text, as a
    // missing file does above.
    EXPECT_EQ(OnlineServer(), "");
    Files::Write("settings.json", R"({"onlineServer": "https://online.example/"})");
    // The slash at the end is cut off.
    EXPECT_EQ(OnlineServer(), "https://online.example");
    Files::Write("settings.json", R"({"onlineServer": "http://online.example"})");
    EXPECT_EQ(OnlineServer(), "") << "its tokens could be read on the way";
}

}   // namespace
