#include "game/garden/guide_butterfly_garden_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/input/input.h"
#include "game/state/prefs_garden.h"

SCENE_CLASS(GuideButterflyGardenDialog, Component, blocks, textMessage)

namespace {

constexpr float kComes = 0.25f, kLeaves = 0.2f;   // Seconds.
constexpr float kApart = 0.12f;
constexpr float kPulse = 0.75f;

}   // namespace

void GuideButterflyGardenDialog::InitDialog() {
    if (ActiveSelf()) return;
    Show();
    alpha = 1;
    FadeTo(*this, 0, kComes).From();
    float delay = kComes / 2;
    for (const Ref<Component>& block : blocks) {
        block->scale = {1, 1};
        ScaleTo(*block, 0, kComes).With(Ease::OutBack).After(delay).From();
        delay += kApart;
    }
    KillTweens(*textMessage);
    textMessage->scale = {0.95f, 0.95f};
    ScaleTo(*textMessage, 1.05f, kPulse).With(Ease::InOutSine).Repeat(-1, true);
}

void GuideButterflyGardenDialog::Close() {
    Prefs::FirstOpenGarden = false;
    FadeTo(*this, 0, kLeaves).Then([this] { Hide(); });
}

void GuideButterflyGardenDialog::OnFrame() {
    if (Input::BackPressed()) Close();
}
