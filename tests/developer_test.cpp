#include <gtest/gtest.h>

#include "engine/core/resources.h"
#include "engine/store/files.h"
#include "engine/store/json.h"
#include "game/developer/developer.h"
#include "tests/test_stage.h"

// Nobody who gets the game gets into what its makers use.
TEST(Developer, IsShutInThePackagedSettings) {
    TestStage stage;
    const Json settings = Json::Parse(Resources::Text("settings").value_or("")).value_or(Json());
    for (const char* name : {"developerCode", "testMode", "autoPlay"})
        EXPECT_EQ(settings[name].Get(std::string("missing")), "") << name;
    EXPECT_FALSE(Developer::IsOpen());
    EXPECT_FALSE(Developer::Accepts(""));

    Files::Write("settings.json", R"({"developerCode": "abc"})");
    EXPECT_TRUE(Developer::Accepts("abc"));
    EXPECT_FALSE(Developer::Accepts("abcd"));
    EXPECT_FALSE(Developer::Accepts(""));
}
