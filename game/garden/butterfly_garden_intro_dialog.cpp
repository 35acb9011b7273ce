/*
 * Shows the current garden in a late state, with its butterflies beating their wings, above the
 * time that is left. The time is asked for each second, and the dialog closes itself when none is
 * left. A level starts only after the dialog has closed completely, and only if NextLevel set the
 * flag before.
 */
#include "game/garden/butterfly_garden_intro_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_figure.h"
#include "game/locale/data_multi_language.h"
#include "game/shell/home/home_controller.h"

SCENE_CLASS(ButterflyGardenIntroDialog, Dialog, background, butterflies, timeText, NextLevel)

void ButterflyGardenIntroDialog::OnStart() {
    Dialog::OnStart();
    const int garden = ButterfliesGardenController::GetCurrentGarden();
    background->SetPicture(Join("gardens/garden_", garden + 1, "_3"));   // What it can become.
    message->SetText(Text::Key(Join("introGarden_titleGarden", garden + 1)));
    // The place in the list is the kind, so the first figure shows kind 0.
    for (int i = 0; i < std::ssize(butterflies); ++i) {
        butterflies[i]->SetKind(garden, i);
        // Faster and deeper than the figure's defaults of 0.35 and 0.14.
        butterflies[i]->beats = 0.8f;
        butterflies[i]->folds = 0.3f;
    }
    CallEvery("RunTimeButterGarden", 0, 1, [this] { RunTimeButterGarden(); });
}

void ButterflyGardenIntroDialog::OnDialogCompleteClosed() {
    if (playsNext_ && HomeController::instance) HomeController::instance->OnPlayMainClick();
}

void ButterflyGardenIntroDialog::NextLevel() {
    if (!IsShowing()) return;
    playsNext_ = true;
    Close();
}

void ButterflyGardenIntroDialog::RunTimeButterGarden() {
    const std::string left = ButterfliesGardenController::GetTimeButterGarden();
    // An empty text means that the time is over. This way of closing leaves playsNext_ alone, so
    // it starts no level by itself.
    if (left.empty()) return Close();
    timeText->SetText(Join(DataMultiLanguage::Get("introGarden_endIn"), ' ', left));
}
