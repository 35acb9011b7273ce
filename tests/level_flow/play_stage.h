/*
 * Opens the play scene on a chosen level for the tests and gives them short ways to its board,
 * controller and win panel.
 */
#pragma once

#include "engine/core/scenes.h"
#include "game/level_flow/main_controller.h"
#include "game/level_flow/win_dialog.h"
#include "game/play/word_region.h"
#include "game/state/const.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_progress.h"
#include "tests/test_stage.h"

// The play scene with one level open.
struct PlayStage : TestStage {
    explicit PlayStage(int level, int newest = 0, DateTime now = DateTime::Of(2026, 12, 22, 10))
        : TestStage(now) {
        // Stored levels count from zero. With newest left at 0 the level itself is the newest one.
        // Everything is stored before the load, which reads it.
        Prefs::SetCurrentPosition(Position::At(level - 1));
        ConfigController::SetLevelMaxReached(std::max(level, newest) - 1);
        Prefs::isShowNoXLettersWord = true;   // Its notice would wait for a touch.
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        Step(2);
    }
    void Solve() {
        // Solves the board word by word, without touches or waiting. What follows needs Step or
        // Frames.
        for (const std::string& answer : BoardBase::current->Model().answers)
            BoardBase::current->CheckAnswer(answer);
    }
    MainController& Controller() { return *MainController::instance; }
    WinDialog& Panel() { return *Controller().dialogWinV2; }
};
