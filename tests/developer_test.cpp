/*
 * Checks that the developer panel stays shut with the packaged settings and that its rows change
 * the game's state as typed. Set opens the panel anew, enters a text into the row with the given
 * label, and steps the game so the change takes effect. The values are then read through the
 * game's own controllers, not from the panel.
 */
#include "game/developer/developer.h"

#include <gtest/gtest.h>

#include "engine/core/resources.h"
#include "engine/draw/label.h"
#include "engine/store/files.h"
#include "engine/store/json.h"
#include "engine/ui/text_field.h"
#include "game/developer/log_config.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/monetization/shop/store_flow.h"
#include "game/online/realtime_db_controller.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_progress.h"
#include "tests/test_game.h"
#include "tests/test_stage.h"

namespace {

// Types the number into that row of the panel, and ends with Enter.
void Set(TestGame& game, std::string_view name, std::string number) {
    // Loading the scene again removes the panel of the call before, so the search meets only fresh
    // rows.
    Scenes::Load(1);
    game.Step(0.1f);
    LogConfig::Show(World::Current()->Root());
    game.Step(0.1f);
    for (const LogConfigRow* row : World::Current()->Root().GetInChildren<LogConfigRow>()) {
        if (row->label->ShownText() != name) continue;
        row->field->SetText(number);
        // Called by hand in place of the Enter key, as setting the text alone is not a submission.
        row->field->submitted(number);
        return game.Step(0.1f);
    }
    ADD_FAILURE() << "no row " << name;
}

}   // namespace

// Nobody who gets the game gets into what its makers use.
TEST(Developer, IsShutInThePackagedSettings) {
    TestStage stage;
    const Json settings = Json::Parse(Resources::Text("settings").value_or("")).value_or(Json());
    // The three names must be present and empty. An absent name, or a settings file that can't be
    // read, gives "missing" and fails.
    for (const char* name : {"developerCode", "testMode", "autoPlay"})
        EXPECT_EQ(settings[name].Get(std::string("missing")), "") << name;
    EXPECT_FALSE(Developer::IsOpen());
    // The code is empty here too, so comparing the two texts wouldn't be enough: an empty entry
    // has to be refused.
    EXPECT_FALSE(Developer::Accepts(""));

    Files::Write("settings.json", R"({"developerCode": "abc"})");
    EXPECT_TRUE(Developer::Accepts("abc"));
    EXPECT_FALSE(Developer::Accepts("abcd"));
    EXPECT_FALSE(Developer::Accepts(""));
}

TEST(Developer, SetsWhatThePanelSays) {
    using Garden = ButterfliesGardenController;
    const NoPrompts quiet;
    TestDevice device;
    TestGame game(device.Data());
    Files::Write("settings.json", R"({"developerCode": "abc"})");
    ConfigController::instance.passCodeDone = true;

    // The panel counts levels from 1 and the game from 0, so 152 becomes 151.
    Set(game, "Newest level", "152");
    EXPECT_EQ(ConfigController::GetLevelMaxReached(), 151);
    EXPECT_EQ(ConfigController::GetLevelCurrent(), 151);

    Set(game, "Coins", "500");
    // Too large, negative, followed by a letter, or empty: each is ignored and the 500 stays.
    for (const char* wrong : {"99999999999999", "-1", "5x", ""})
        Set(game, "Coins", wrong);
    EXPECT_EQ(CurrencyController::GetBalance(), 500);

    Set(game, "Next daily puzzle", "40");
    EXPECT_EQ(Prefs::currentLevelDaily, 40);
    for (const auto& [typed, group] : {std::pair{"2", ABTestGroup::B},
                                       {"3", ABTestGroup::B},
                                       {"1", ABTestGroup::A},
                                       {"0", ABTestGroup::NONE}}) {
        Set(game, "Levels: group A 1, B 2, none 0", typed);
        EXPECT_EQ(RealtimeDBController::GetABTestGroup(), group) << typed;
        EXPECT_EQ(CUtils::GetGroupABTest(), static_cast<int>(group)) << typed;
    }

    Set(game, "Which one", "3");
    EXPECT_EQ(Garden::GetCurrentGarden(), 2);
    Garden::UpdateCocoonCollect(1);
    EXPECT_EQ(Garden::GetCocoonCollected(), 1);
    // This row acts without a number. It fills all seven gardens but leaves the chosen one, typed
    // as 3 and kept as 2, as it was.
    Set(game, "All seven full", "");
    for (int garden = 0; garden < 7; ++garden)
        EXPECT_TRUE(Garden::IsCollectFullButter(garden)) << garden;
    EXPECT_EQ(Garden::GetCurrentGarden(), 2);

    Set(game, "Member: 0 or 1", "1");
    // The membership has to outlast a pause and the return from it.
    game.Run().Pause();
    game.Run().Resume();
    game.Step(1.5f);
    EXPECT_TRUE(StoreFlow::IsVipActive());
}
