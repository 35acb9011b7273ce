/*
 * Shows a closed cocoon and plays its opening. `ShowDialog` puts back all that an earlier `Open`
 * changed, so it must come first each time. A touch only raises `hatch`; the listener decides
 * whether to run `Open`.
 */
#include "game/garden/hatch_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/garden/butterfly_figure.h"
#include "game/ui/sound.h"

SCENE_CLASS(HatchDialog, GardenPanel, background, cocoon, rays, sparkles, born, btnHatch,
            hatchAllBtn, count, HatchClick, HatchAllClick)

namespace {

constexpr float kStirs = 0.3f;
constexpr float kUnfolds = 0.4f;
constexpr float kAdmired = 0.5f;
constexpr float kSways = 3;   // Degrees.

}   // namespace

void HatchDialog::ShowDialog(int garden, int type, int waiting) {
    Come();
    cocoon_ = Join("butterflies/cocoon_", type + 1);
    background->SetPicture(Join("gardens/hatch_", garden + 1));
    cocoon->SetPicture(cocoon_);
    cocoon->alpha = 1;
    born->SetKind(garden, type);
    born->Hide();
    rays->Hide();
    btnHatch->SetActive(true);
    hatchAllBtn->SetActive(waiting > 1);
    count->SetText(std::to_string(waiting));

    // Starts at one end of the swing, so that it sways evenly between -3 and 3 degrees.
    cocoon->rotation = -kSways;
    RotateTo(*cocoon, kSways, 1.6f).With(Ease::InOutSine).Repeat(-1, true);
}

// Takes 0.3 + 0.4 + 0.5 = 1.2 seconds, after which the butterfly stays in view until `Close`.
Routine HatchDialog::Open() {
    btnHatch->Hide();
    hatchAllBtn->Hide();
    // The swaying never ends by itself and would work against the turn to 0.
    KillTweens(*cocoon);
    RotateTo(*cocoon, 0, 0.1f);
    ShakeScale(*cocoon, 0.12f, kStirs);
    co_await Seconds(kStirs);

    Sound::Play(Sound::Others::OpenGift);
    cocoon->SetPicture(cocoon_ + "_open");
    rays->Show();
    FadeTo(*rays, 0, kUnfolds).From();
    sparkles->Play();
    born->Show();
    born->scale = {1, 1};
    ScaleTo(*born, 0.25f, kUnfolds).With(Ease::OutBack).From();
    born->beats = 2;
    born->folds = 0.3f;
    co_await Seconds(kUnfolds + kAdmired);
}

void HatchDialog::Close() {
    // Goes at once, while the rest of the panel fades.
    born->Hide();
    GardenPanel::Close();
}
