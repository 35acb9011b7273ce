/*
 * Shows the garden's button while the event runs and fills its ring from the cocoon counts.
 * `OnStart` binds the ring, the click and the listeners; from then on a signal or the tick of each
 * second leads to `UpdateUIButterGarden`. That draws the state as it was before the cocoons in
 * `gained_`, which stay 0 unless `isLevelEnd` is set. `CountLevel` later hands them to the ring,
 * so it has an effect only after `OnStart`.
 */
#include "game/garden/button_butter_garden.h"

#include "engine/core/scene_class.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_harvest_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/prefs_garden.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(ButtonButterGarden, Behaviour, isLevelEnd)

namespace {

using Garden = ButterfliesGardenController;

constexpr float kFullButDone = 0.999f;   // A whole ring, and nothing to call for.

// As it was so many cocoons ago: before they completed a butterfly, it didn't wait.
ProgressRing::State StateBefore(int cocoons) {
    // Were a butterfly to take 5 cocoons, 12 collected and 1 claimed would give 12 / 5 - 1 = 1
    // waiting. With 2 claimed none waits, and the ring is 2 / 5 full.
    const int collected = Garden::GetCocoonCollected() - cocoons;
    const int waiting = collected / Garden::kCocoonsOfButterfly - Garden::GetCurrentClaim();
    if (waiting > 0) return {.share = 1, .gifts = waiting};
    // Has to come before the remainder, which is 0 at a whole multiple and would draw an empty
    // ring.
    if (Garden::IsCollectFullButter()) return {.share = kFullButDone};
    return {.share = static_cast<float>(collected % Garden::kCocoonsOfButterfly) /
                     Garden::kCocoonsOfButterfly};
}

}   // namespace

void ButtonButterGarden::OnStart() {
    harvest_ = Owner().Spawn("garden_harvest_mark");
    auto& button = static_cast<FeatureButton&>(Owner());
    auto& ring = *button.Get<ProgressRing>();
    ring.timeLeft = Garden::SecondsLeft;
    ring.ready = ProgressRing::Ready::Count;
    Listen(button.click, [] {
        DialogController::instance->ShowDialog(DialogType::ButterflyGardenDialog,
                                               DialogShow::REPLACE_CURRENT);
    });
    // Home and the win panel end a level's count, also when the garden's week is over.
    const int gained = Prefs::NumTakeCocoonInLevel;
    Prefs::NumTakeCocoonInLevel = 0;
    if (isLevelEnd) gained_ = gained;
    Listen(Garden::onChanged, [this] { UpdateUIButterGarden(); });
    Listen(ButterflyHarvestController::OnButterflyHarvestable,
           [this](int, bool) { UpdateUIButterGarden(); });
    Listen(ButterflyHarvestController::OnButterflyHarvestClick,
           [this](int) { UpdateUIButterGarden(); });
    CallEvery("RunTimeButterGarden", 1, 1, [this] { RunTimeButterGarden(); });
    UpdateUIButterGarden();
}

void ButtonButterGarden::CountLevel() {
    if (!Active() || gained_ == 0) return;
    // Emptied as it is read: a second call returns early, and later updates show the full count.
    Owner().Get<ProgressRing>()->Gain(std::exchange(gained_, 0), StateBefore(0));
}

void ButtonButterGarden::RunTimeButterGarden() {
    if (Owner().ActiveSelf() != Garden::IsShowEventButterGarden()) UpdateUIButterGarden();
}

void ButtonButterGarden::UpdateUIButterGarden() {
    const bool isOn = Garden::IsShowEventButterGarden();
    Owner().SetActive(isOn);
    if (!isOn) return;
    harvest_->SetActive(ButterflyHarvestController::CanHarvest(Garden::GetCurrentGarden()));
    Owner().Get<ProgressRing>()->Show(StateBefore(gained_));
}
