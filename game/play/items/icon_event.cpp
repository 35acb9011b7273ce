/*
 * Slides a counter plate in from the side, holds it, and slides it out. `Show` and `Leave` both
 * stop the plate's running tweens first, so the latest call decides what happens and a new item
 * restarts the waiting time.
 */
#include "game/play/items/icon_event.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/play/text_preview.h"

SCENE_CLASS(IconEvent, Component, iconPosition, autoHide, timeShow, sign, block)

namespace {

constexpr float kAside = 155;
constexpr float kSlideSeconds = 0.25f;

}   // namespace

void IconEvent::OnCreate() {
    block->SetSign(sign);
    if (iconPosition == IconPosition::LEFT) std::swap(block->padding.left, block->padding.right);
    block->position.x = Aside();
    block->Hide();   // A tablet has room beside a dialog, where it would be seen.
}

// On narrow screens a notice reaches over its place.
void IconEvent::Arrange() {
    const auto& preview = TextPreview::instance;
    const Component* notice = preview ? preview->contentNotify.Get() : nullptr;
    // A notice at alpha 0.3 leaves the plate at 0.7, so one fades as the other appears.
    block->alpha = notice && notice->ActiveSelf() ? 1 - notice->alpha : 1;
}

float IconEvent::Aside() const {
    return iconPosition == IconPosition::LEFT ? -kAside : kAside;
}

void IconEvent::SetValue(int value) {
    block->SetText(std::to_string(value));
}

void IconEvent::Show() {
    KillTweens(*block);
    block->Show();
    // Already in view or on the move, it jumps to its place and only the wait begins again.
    if (std::exchange(isShown_, true)) {
        block->position.x = 0;
        return Leave(timeShow);
    }
    MoveXTo(*block, 0, kSlideSeconds).With(Ease::OutBack, 1).Then([this] { Leave(timeShow); });
}

void IconEvent::Hide() {
    // `Leave` refuses while this is false. It stays true, so later shows end by themselves too.
    autoHide = true;
    Leave(0);
}

void IconEvent::Leave(float delay) {
    if (!autoHide) return;
    KillTweens(*block);
    MoveXTo(*block, Aside(), kSlideSeconds).With(Ease::InQuad).After(delay).Then([this] {
        isShown_ = false;
        block->Hide();
    });
}
