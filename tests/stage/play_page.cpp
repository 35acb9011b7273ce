/*
 * Loads the player's current level into the wheel and the board, lets the board come in, opens the
 * wheel to touch and sends the bees. The colours of cells follow the page's static theme.
 */
#include "tests/stage/play_page.h"

#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/play/items/board_bees.h"
#include "game/play/items/board_squirrel.h"
#include "game/play/levels/game_level_loader.h"
#include "game/play/wheel/drawer_base.h"
#include "game/state/config_controller.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_progress.h"

SCENE_CLASS(PlayPage, Component, board, wheel, background, shuffleButton, lampHint, OnShuffleClick,
            OnHintClick)

Color PlayPage::FilledCell() const {
    return Color::Hex(std::stoul(std::string(theme.FilledColour().substr(1)), nullptr, 16));
}

Color PlayPage::CellEmpty() const {
    return Color::Hex(theme.Dark() ? 0x000000 : 0xFFFFFF);
}

void PlayPage::OnStart() {
    background->SetPicture(landscape);
    wheel->HideShowPan(0, 1);
    const Position at = Prefs::CurrentPosition();
    // When there is no such level, wheel and board stay unloaded and Begin() doesn't run, so touch
    // isn't opened here.
    if (auto level = GameLevelLoader::LoadMain(at.world, at.subWorld, at.level)) {
        wheel->Load(*level);
        board->Load(*level);
        Run(Begin());
    }
}

int PlayPage::LevelNumber() const {
    return ConfigController::GetLevelCurrent() + 1;
}

// Each co_await holds back what follows it: the squirrel is placed and touch opens after the board
// has entered, but touch doesn't wait for the bees.
Routine PlayPage::Begin() {
    co_await board->Enter();
    board->squirrel->Place();
    DrawerBase::current->isTouch = true;
    co_await board->bees->Send();
}
