/*
 * Brings in the guide's notes one after another over a pulsing hint, and records on closing that
 * it was seen.
 */
#include "game/garden/guide_butterfly_garden_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/input/input.h"
#include "game/state/prefs_garden.h"

SCENE_CLASS(GuideButterflyGardenDialog, GardenPanel, blocks, textMessage)

namespace {

constexpr float kComes = 0.25f;   // Seconds.
constexpr float kApart = 0.12f;
constexpr float kPulse = 0.75f;

}   // namespace

void GuideButterflyGardenDialog::InitDialog() {
    // A second call while it is open would start the entrance again.
    if (!ActiveSelf()) Come();
}

void GuideButterflyGardenDialog::ComeIn() {
    FadeTo(*this, 1, kComes);
    float delay = kComes / 2;
    for (const Ref<Component>& block : blocks) {
        // The scale at this moment is where the tween from 0 ends. The notes start after 0.125,
        // 0.245 and 0.365 seconds.
        block->scale = {1, 1};
        ScaleTo(*block, 0, kComes).With(Ease::OutBack).After(delay).From();
        delay += kApart;
    }
    // The pulse repeats without end, so one from an earlier opening may still run.
    KillTweens(*textMessage);
    textMessage->scale = {0.95f, 0.95f};
    ScaleTo(*textMessage, 1.05f, kPulse).With(Ease::InOutSine).Repeat(-1, true);
}

void GuideButterflyGardenDialog::Close() {
    Prefs::FirstOpenGarden = false;
    GardenPanel::Close();
}

void GuideButterflyGardenDialog::OnFrame() {
    if (Input::BackPressed()) Close();
}
