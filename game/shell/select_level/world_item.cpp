/*
 * Shows a chapter as a row with its range, progress and sign, and starts play from it. Init
 * compares the running index of the chapter's first level with the furthest level reached.
 */
#include "game/shell/select_level/world_item.h"

#include "engine/core/scene_class.h"
#include "game/level_flow/chapter_gift.h"
#include "game/shell/select_level/play_sign.h"
#include "game/shell/select_level/select_level_trelvan_controller.h"
#include "game/state/config_controller.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_progress.h"

SCENE_CLASS(WorldItem, Button, numLevels, play, OnButtonClick)

void WorldItem::Init(int world, int subWorld) {
    world_ = world;
    subWorld_ = subWorld;
    const int first = Position{world, subWorld, 0}.Index();
    // With first 20, having reached 27 gives 7, 45 gives 10 and 12 gives 0.
    const int done = std::clamp(ConfigController::GetLevelMaxReached() - first, 0, 10);
    // Needs its own test, as 0 done may also mean a chapter just reached, which is open.
    const bool isLocked = ConfigController::GetLevelMaxReached() < first;
    SetText(ChapterGift::Range(first, 10));
    numLevels->SetText(Join(done, "/10"));
    SetEnabled(!isLocked);
    numLevels->alpha = isLocked ? 0.5f : 1;
    using State = PlaySign::State;
    play->Show(isLocked ? State::Locked : done == 10 ? State::Finished : State::Unlocked);
}

// At the same level as in the chapter before, as far as the player has come.
void WorldItem::OnButtonClick() {
    const int chosen = Position{world_, subWorld_, Prefs::currentLevel}.Index();
    // If the last played level was 6, first is 20 and 23 is reached, 26 is cut to 23, so level 3
    // starts.
    const Position at = Position::At(std::min(chosen, ConfigController::GetLevelMaxReached()));
    Prefs::currentSubWorldName = label->ShownText();
    SelectLevelTrelvanController::LevelItemSelect(at.world, at.subWorld, at.level);
}
