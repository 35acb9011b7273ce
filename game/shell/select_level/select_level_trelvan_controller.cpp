/*
 * Works out how far the player has come and leads from a chosen level into play. OnCreate
 * publishes the instance, and OnStart sets the three level figures before it calls ShowWorlds,
 * since points and road read them through that instance. Points and chapter rows both end in
 * LevelItemSelect.
 */
#include "game/shell/select_level/select_level_trelvan_controller.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "game/level_flow/play_controller.h"
#include "game/shell/select_level/content_trelvan.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_progress.h"
#include "game/ui/free_area.h"
#include "game/ui/haptic_feedback.h"

SCENE_CLASS(SelectLevelTrelvanController, BaseController, content, toCurrent, OnToCurrent)

namespace {

constexpr Log kLog{"SelectLevel"};
constexpr float kComes = 0.25f;   // Seconds.

}   // namespace

void SelectLevelTrelvanController::OnCreate() {
    BaseController::OnCreate();
    instance = this;
}

void SelectLevelTrelvanController::OnStart() {
    BaseController::OnStart();
    levelsDone =
        std::clamp(ConfigController::GetLevelMaxReached(), 0, ConfigController::TotalLevelMain());
    // levelsDone is a count and this an index: with 500 levels, all done, they are 500 and 499.
    levelUnlock = std::min(levelsDone, ConfigController::TotalLevelMain() - 1);
    // A stored level beyond the newest one reached falls back to that one.
    levelCurrent = std::clamp(ConfigController::GetLevelCurrent(), 0, levelUnlock);
    const auto showWay = [this] { toCurrent->SetActive(!content->SeesLevelCurrent()); };
    content->changed.Connect(*this, [showWay](Vec2) { showWay(); });
    content->ShowWorlds();
    FadeTo(*content, 0.01f, kComes).From();   // Not 0: its pictures are read with the first frame.
    // Sets the button for the first view, without waiting for the list to move.
    showWay();
    PlayController::Prepare();
}

// The road goes on to the very edge, unless a banner lies there.
void SelectLevelTrelvanController::Arrange() {
    // With an inset of 34, a taken height of 84 leaves a margin of 50. With just 34 taken the
    // margin is -34, which stretches the list over the inset.
    const float edge = Screen::Insets().bottom, banner = FreeArea::Taken().bottom - edge;
    content->margins.bottom = banner > 0 ? banner : -edge;
}

void SelectLevelTrelvanController::LevelItemSelect(int word, int chapter, int level) {
    // Stored before the load, so that the next scene can find it.
    Prefs::SetCurrentPosition({word, chapter, level});
    kLog.Info("LevelItemSelect: ", word, "-", chapter, "-", level);
    CUtils::LoadScene(Const::INDEX_SCENE_MAIN);
    iOSHapticFeedback::Instance().UseHaptic();
}

void SelectLevelTrelvanController::OnToCurrent() {
    content->MoveToLevelCurrent();
}
