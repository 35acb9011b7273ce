/*
 * Runs two dialogs of the tournament. The first shows the portrait, if there is one, and the time
 * left, renewed each second; its StartClick only notes the choice and closes, and the way to the
 * level is taken once the dialog has closed. The second lets its blocks grow in one after another
 * and sets its text in motion.
 */
#include "game/online/tournament/tournament_intro_dialog.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/ui/plate.h"
#include "game/events/event_dialog.h"
#include "game/locale/time_text.h"
#include "game/online/tournament_controller.h"
#include "game/ui/backgrounds/asset_bundle_controller.h"

SCENE_CLASS(TournamentIntroDialog, Dialog, premiumPortrait, portrait, badeTime, StartClick)
SCENE_CLASS(TournamentRewardDialog, Dialog, blocks, textMessage)

namespace {

constexpr float kFirst = 0.3f;   // Seconds until the first block comes in,
constexpr float kNext = 0.35f;   // and from one to the next.
constexpr float kGrows = 0.25f;
constexpr float kBreathes = 0.75f;

}   // namespace

void TournamentIntroDialog::OnStart() {
    Dialog::OnStart();
    SetTitle(TournamentController::GetTournamentTitle());
    const auto picture = AssetBundleController::instance->GetTournamentPortraitCurrent();
    // Without a picture the whole frame stays hidden.
    premiumPortrait->SetActive(picture != nullptr);
    if (picture) portrait->SetTexture(picture);
    CallEvery("UpdateTime", 0, 1, [this] { UpdateTime(); });
}

void TournamentIntroDialog::UpdateTime() {
    const int left = TournamentController::GetTimeRemain();
    badeTime->SetActive(left > 0);
    badeTime->SetText(TimeText::FormatTimeEventButton(std::max(left, 0)));
}

void TournamentIntroDialog::StartClick() {
    goesOn_ = true;
    Close();
}

// Old levels have no butterflies: home's button leads to the newest one, also after a replay.
void TournamentIntroDialog::OnDialogCompleteClosed() {
    // Closing in another way leaves goesOn_ false, and nothing follows.
    if (goesOn_) EventDialog::PlayOn();
}

void TournamentRewardDialog::OnStart() {
    Dialog::OnStart();
    // Block 0 starts after 0.3 seconds, block 2 after 0.3 + 2 * 0.35 = 1.0.
    for (size_t i = 0; i < blocks.size(); ++i)
        ScaleTo(*blocks[i], 0, kGrows)
            .From()
            .With(Ease::OutBack)
            .After(kFirst + kNext * static_cast<float>(i));
    ScaleTo(*textMessage, 0.95f, kBreathes).With(Ease::InOutSine).Repeat(-1, true);
}
