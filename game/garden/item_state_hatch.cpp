/*
 * Fills a garden's card and answers its touch. `Init` works out whether the garden can be opened
 * and keeps that in `canOpenGarden_`; the touch goes by this stored answer, so `Init` has to run
 * again when the state of the garden changes. An open garden leads to the collection dialog, a
 * closed one to a message with the reason. The time of the last message is shared by all cards.
 */
#include "game/garden/item_state_hatch.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/slider.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_garden_collection_dialog.h"
#include "game/garden/butterfly_harvest_controller.h"
#include "game/locale/data_multi_language.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/ui/colors.h"
#include "game/ui/toast.h"

SCENE_CLASS(ItemStateHatch, Button, chosen, themeImage, maskObject, gardenName, imageSlider,
            textProgress, notifyFinish)

namespace {

using Rules = ButterfliesGardenController;

constexpr double kToastSeconds = 2;

// The level after the highest one reached counts too: were the gardens to start at level 20,
// having reached 19 would do.
bool IsPlayerReady() {
    return ConfigController::GetLevelMaxReached() + 1 >= Rules::LEVEL_START_BUTTERFLIES_GARDEN;
}

}   // namespace

void ItemStateHatch::Init(int garden) {
    garden_ = garden;
    const bool isNow = Rules::IsInEventButterGarden() && garden == Rules::GetCurrentGarden();
    // This week's garden needs no unlocking, but the player's level is required in both cases.
    canOpenGarden_ = IsPlayerReady() && (isNow || Rules::CheckUnlockGarden(garden));
    chosen->SetActive(isNow);
    themeImage->SetPicture(Join("gardens/card_", garden + 1, canOpenGarden_ ? "" : "_closed"));
    maskObject->SetActive(!canOpenGarden_);
    gardenName->SetText(Rules::GetGardenName(garden));
    const float progress = Rules::GetProcessGarden(garden);
    imageSlider->SetValue(progress);
    // Rounded down, so that 0.999 reads 99% and a garden doesn't seem full too early.
    textProgress->SetText(Join(static_cast<int>(std::floor(progress * 100)), '%'));
    gardenName->color = textProgress->color = canOpenGarden_ ? Colors::Ink : Colors::Soft;
    notifyFinish->SetActive(ButterflyHarvestController::CanHarvest(garden));
    notifyFinish->Find<Picture>("icon")->SetPicture(
        ButterflyHarvestController::CanClaimButterflyWord() ? "icons/tournament_butterfly"
                                                            : "icons/acorn");
    // The handler reads `garden_` when touched, so a card that is given another garden opens that
    // one.
    SetClick(*this, [this] { OpenGardenDialog(); });
}

void ItemStateHatch::OpenGardenDialog() {
    if (canOpenGarden_) {
        auto& controller = *DialogController::instance;
        Dialog& dialog = controller.GetDialog(DialogType::ButterflyGardenDialog);
        // Set before the dialog is shown, so that it is there when the dialog opens.
        static_cast<ButterflyGardenCollectionDialog&>(dialog).idLoadGarden = garden_;
        return controller.ShowDialog(dialog, DialogShow::STACK);
    }
    // A message from one card silences the others for two seconds too. The starting value of -10
    // lets a touch at time 0 through, as 0 isn't below -8.
    if (Clock::Time() < toldAt_ + kToastSeconds) return;
    toldAt_ = Clock::Time();
    Toast::ShowMessage(Rules::IsInEventButterGarden() ? Text::Key("toast_butterfly_event_close")
                       : IsPlayerReady()
                           ? Text::Key("toast_butterfly_event_day_open")
                           : Text(DataMultiLanguage::Get("toast_butterfly_event_level_unlock",
                                                         Rules::LEVEL_START_BUTTERFLIES_GARDEN)));
}
