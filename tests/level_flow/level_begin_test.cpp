/*
 * Watches the first seconds of a level: its pictures must be ready in the first frames, and bees
 * may set out only when nothing stands in their way. BeginWithBees loads the scene a second time,
 * because PlayStage has by then begun the level with whatever stock it found. The stock of bees
 * serves as the sign of their flight, since it drops once they have set out.
 */
#include <gtest/gtest.h>

#include "engine/draw/canvas.h"
#include "game/play/wheel/drawer_base.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/currency_controller.h"
#include "tests/level_flow/play_stage.h"

namespace {

void BeginWithBees(PlayStage& stage, int bees, float seconds) {
    CurrencyController::SetBee(bees);
    Scenes::Load(Const::INDEX_SCENE_MAIN);
    stage.Step(seconds);
}

}   // namespace

// Reading them would take longer than the first frames have.
TEST(LevelBegin, FindsItsPicturesReadAtHome) {
    PlayStage stage(25);
    Texture::ReleaseUnseen(-1e9);
    Canvas canvas;
    // A frame is judged before it is drawn, so a picture that drawing would ask for still counts
    // as late.
    const auto countLate = [&](int scene, int frames) {
        Scenes::Load(scene);
        int late = 0;
        for (int i = 0; i < frames; ++i) {
            stage.Frames(1);
            late += !Canvas::IsReady(*Scenes::Root());
            canvas.DrawTree(stage.TheWorld().Root());
        }
        return late;
    };
    // The count at home is thrown away: these 120 frames only give time for reading.
    countLate(Const::INDEX_SCENE_HOME, 120);
    EXPECT_EQ(countLate(Const::INDEX_SCENE_MAIN, 5), 0);
}

// However it closes, or the buttons would stay locked.
TEST(LevelBegin, LetsBeesWaitForAnOpenDialog) {
    for (bool closes : {true, false}) {
        SCOPED_TRACE(closes);
        PlayStage stage(25);
        BeginWithBees(stage, 1, 0.5f);
        auto& dialogs = *DialogController::instance;
        dialogs.ShowDialog(DialogType::SettingDialog, DialogShow::STACK);
        stage.Step(3);
        // After 3.5 seconds on the level the bee is still in stock; 0.9 seconds after the dialog
        // has gone it is spent.
        EXPECT_EQ(CurrencyController::GetBee(), 1);
        closes ? dialogs.current->Close() : dialogs.current->Destroy();
        stage.Step(0.9f);
        EXPECT_EQ(CurrencyController::GetBee(), 0);
        EXPECT_TRUE(stage.Controller().InputLocked());
        EXPECT_TRUE(DrawerBase::current->isTouch);   // Nobody waits for bees.
        stage.Step(3);
        EXPECT_FALSE(stage.Controller().InputLocked());
    }
}

TEST(LevelBegin, LocksNoFullBoardOpen) {
    PlayStage stage(25);
    BeginWithBees(stage, 3, 2.2f);
    EXPECT_EQ(stage.Controller().GetStage(), PlayController::Stage::Playing);
    stage.Solve();   // While they fly.
    // Waits ten seconds at most, in steps of a tenth, and input has to be locked at each step
    // before the level is over.
    for (int i = 0; i < 100 && stage.Controller().GetStage() != PlayController::Stage::Over; ++i) {
        EXPECT_TRUE(stage.Controller().InputLocked());
        stage.Step(0.1f);
    }
    EXPECT_TRUE(stage.Controller().IsWinPanelOpen());
}

// As the notice about short words does.
TEST(LevelBegin, LetsBeesWaitForAGuideThatIsInTheWay) {
    PlayStage stage(25);
    BeginWithBees(stage, 1, 0.5f);
    Component& guide = stage.Controller().guides->Add();
    // A bare component is enough to hold the bees back, as long as it blocks touches.
    guide.blocksTouches = true;
    stage.Step(3);
    EXPECT_EQ(CurrencyController::GetBee(), 1);
    EXPECT_FALSE(DrawerBase::current->IsOpen());
    guide.Hide();
    stage.Step(0.9f);
    EXPECT_EQ(CurrencyController::GetBee(), 0);
    EXPECT_TRUE(DrawerBase::current->IsOpen());
}
