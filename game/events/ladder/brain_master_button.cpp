#include "game/events/ladder/brain_master_button.h"

#include "engine/core/scene_class.h"
#include "game/events/ladder/brain_master.h"
#include "game/shell/dialog_controller.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(BrainMasterButton, Behaviour)

void BrainMasterButton::OnCreate() {
    Behaviour::OnCreate();
    Listen(static_cast<FeatureButton&>(Owner()).click, [] {
        DialogController::instance->ShowDialog(DialogType::BrainMaster,
                                               DialogShow::REPLACE_CURRENT);
    });
    Listen(BrainMaster::onChanged, [this] { Update(); });
    Update();
}

void BrainMasterButton::Update() {
    auto& button = static_cast<FeatureButton&>(Owner());
    button.SetActive(BrainMaster::IsShown());
    const int steps = BrainMaster::GetNumBrainMasterCanClaim();
    button.ShowNews(steps > 0, Join(steps));
}
