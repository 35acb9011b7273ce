#include "game/teams/teams_dialog.h"

#include <gtest/gtest.h>

#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/draw/label.h"
#include "engine/input/keyboard.h"
#include "engine/program.h"
#include "game/online/realtime_db_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/state/const.h"
#include "game/teams/rows/team_logwork_item.h"
#include "game/teams/tabs/chat_tab.h"
#include "tests/test_stage.h"

namespace {

void OpenTeams(TestStage& stage) {
    ConfigController::SetLevelMaxReached(60);
    RealtimeDBController::InitRealtimeDB();
    Scenes::Load(Const::INDEX_SCENE_HOME);
    stage.Frames(2);
    DialogController::instance->ShowDialog(DialogType::TeamsDialog, DialogShow::REPLACE_CURRENT);
    stage.Step(1);
}

}   // namespace

TEST(TeamsDialog, KeepsWhatIsTypedAboveTheKeyboard) {
    const NoPrompts quiet;
    TestStage stage;
    OpenTeams(stage);
    const auto& panel = *TeamsDialog::instance->panel;
    const Rect before = panel.WorldArea();

    float height = 480;   // Pixels.
    Keyboard::askVisible = [&] { return height > 0; };
    Keyboard::askHeight = [&] { return height; };
    stage.Frames(2);
    const float edge = Screen::FromPixels({0, Screen::Pixels().y - height}).y;
    EXPECT_NEAR(panel.WorldArea().y, edge + 16, 1);
    EXPECT_NEAR(panel.WorldArea().y + panel.WorldArea().height, before.y + before.height, 1);
    height = 0;
    stage.Frames(2);
    EXPECT_NEAR(panel.WorldArea().y, before.y, 1);
    Keyboard::askVisible = nullptr;
    Keyboard::askHeight = nullptr;
    Program::onEnd();
}

// One line would else push all others out of sight.
TEST(TeamsDialog, MeasuresWhatOthersSayAsItStands) {
    const NoPrompts quiet;
    TestStage stage;
    OpenTeams(stage);
    const auto& chat = static_cast<TeamChatTab&>(*TeamsDialog::instance->tabs[TeamsDialog::Chat]);
    const auto heightOf = [&](const char* message) {
        return TeamLogworkItem::HeightOf({.typeLog = TypeTeamLogWork::CHAT, .message = message},
                                         *chat.ruler);
    };
    EXPECT_EQ(heightOf("<size=900>Hello"), heightOf("(size=900)Hello"));
    Program::onEnd();
}
