#include "game/state/clear_all_data_controller.h"

#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/store/own_file.h"
#include "engine/store/preference_store.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"

SCENE_CLASS(ClearAllDataController, Component)

void ClearAllDataController::OnStart() {
    if (Scenes::Root() != this) return;   // Only shown, as by a test of all layouts.
    // The services end with this frame and are built anew by the first scene.
    Scenes::Persistent().DestroyChildren();
    AfterFrames(1, [this] { Clear(); });
}

void ClearAllDataController::Clear() {
    onClearing();
    CPlayerPrefs::Close();
    OwnFile::DeleteAll();
    CPlayerPrefs::Open();
    ConfigController::Start();
    CUtils::LoadScene(Const::INDEX_SCENE_LOADING);
}
