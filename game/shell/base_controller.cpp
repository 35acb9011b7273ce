/*
 * Root behaviour shared by scenes: starting one saves at once and registers it for promised
 * videos, and its frames turn the back key into a step towards home or into a dialog. Live() finds
 * the present root, or null when that is of another class; dialogs use it to reach the scene
 * without knowing which one runs.
 */
#include "game/shell/base_controller.h"

#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/input/input.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/promised_videos.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"

SCENE_CLASS(BaseController, Component, mainCanvasGroup)

namespace {

constexpr float kNeighbours = 12;   // Between those in the top bar, and to the edge.

}   // namespace

BaseController* BaseController::Live() {
    return dynamic_cast<BaseController*>(Scenes::Root());
}

void BaseController::OnCreate() {
    DonotDestroyOnLoad::Create();
}

void BaseController::OnStart() {
    DialogControllerNew::instance->SaveData(false);
    PromisedVideos::instance->scene = this;
}

void BaseController::OnFrame() {
    auto& dialogs = DialogController::instance;
    // An open dialog handles the key in Dialog::OnFrame and closes after the frame's work, so it
    // still counts as showing here. Without this test one press would close it and also leave the
    // scene.
    if (!Input::BackPressed() || IsWinPanelOpen() || dialogs->IsDialogShowing()) return;
    if (TakesBackKey()) return;
    switch (Scenes::Current()) {
        case Const::INDEX_SCENE_SELECT_LEVEL:
        case Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE:
            CUtils::LoadScene(Const::INDEX_SCENE_HOME);
            break;
        case Const::INDEX_SCENE_HOME:
            dialogs->ShowDialog(DialogType::QuitGame, DialogShow::REPLACE_CURRENT);
            break;
        default:
            if (CUtils::GetIsShowGuideLevelOne()) {
                dialogs->ShowDialog(DialogType::SettingDialog, DialogShow::REPLACE_CURRENT);
            }
    }
}

void BaseController::ShowMainCanvas() {
    if (mainCanvasGroup) mainCanvasGroup->alpha = 1;
}

void BaseController::FitIntoTopBar(Component& name, const Component& left, const Component& coins) {
    const float coinsFrom =
        Screen::Size().x / 2 - kNeighbours - (coins.ActiveSelf() ? coins.PreferredSize().x : 0);
    const float from = left.WorldArea().Right() + kNeighbours, to = coinsFrom - kNeighbours;
    const float width = name.PreferredSize().x;
    // Room of 300 for a name 400 wide gives 0.75; for one 800 wide it gives 0.375, which is raised
    // to 0.5.
    const float fits = std::clamp((to - from) / width, 0.5f, 1.0f);
    name.scale = {fits, fits};
    // x is 0 in the middle. With `to` at 200 and 500 of scaled width it moves to -50, and its
    // right end meets `to`.
    name.position.x = std::min(0.0f, to - width * fits / 2);
}

bool BaseController::CheckInternetConnection() {
    return InternetConnectionManager::IsConnectedToInternet();
}

std::vector<Grant> BaseController::VideoPays(VideoRewardType) const {
    return {};
}

void BaseController::DectectShowBanner() {
    if (AdsController::BannerHeight() == 0) AdsController::ShowBanner();
}
