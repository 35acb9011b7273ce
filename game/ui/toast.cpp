/*
 * Shows messages one at a time on a single strip. `ShowMessage` queues, `ShowOldestToast` takes
 * the front one if the strip is free, and timed calls lead from `ShowToast` through `HideToast` to
 * `CompleteHiding`, which starts the next.
 */
#include "game/ui/toast.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "game/shell/dialog_controller.h"

SCENE_CLASS(Toast, Component, strip, label)

namespace {

constexpr float kMostText = 580;   // Beyond it the text breaks.
constexpr float kMargin = 30;      // Both sides together.
constexpr float kMotion = 0.25f;   // Seconds.
constexpr float kHiding = 1;       // Until the next one may come.

// Its middle: below home's title, and near the upper edge of dialogs.
constexpr float kFromBottom = 786;
constexpr float kFromTop = 290;

}   // namespace

void Toast::ShowMessage(Text message, float seconds) {
    // Spawning has to set `instance`, which the next line uses.
    if (!instance) Scenes::Persistent().Spawn<Toast>("toast");
    instance->queue_.push_back({std::move(message), seconds});
    instance->ShowOldestToast();
}

void Toast::ShowOldestToast() {
    if (queue_.empty() || isShowing_) return;
    AToast toast = std::move(queue_.front());
    queue_.pop_front();
    ShowToast(toast);
}

void Toast::ShowToast(const AToast& toast) {
    isShowing_ = true;
    label->SetText(toast.msg);
    // Measured unbroken first, then for height at the final width: text 300 wide gets a strip of
    // 330, text 700 wide is broken at 580.
    label->size.x = std::min(label->PreferredSize(1e6f).x, kMostText);
    label->size.y = label->PreferredSize(label->size.x).y;
    strip->size = label->size + Vec2{kMargin, kMargin};

    const auto& dialogs = DialogController::instance;
    const bool isOverDialog = dialogs && dialogs->IsDialogShowing();
    strip->anchor.y = isOverDialog ? 1 : 0;
    strip->position.y = isOverDialog ? -kFromTop : kFromBottom;

    strip->Show();
    strip->alpha = 0;
    strip->scale = {0.9f, 0.9f};
    FadeTo(*strip, 1, kMotion);
    ScaleTo(*strip, 1, kMotion).With(Ease::OutBack);
    // Counted from the start of the fade in: with 2 seconds, fading out starts at 2 and the next
    // message at 3.
    CallLater("Hide", toast.time, [this] { HideToast(); });
}

void Toast::HideToast() {
    FadeTo(*strip, 0, kMotion);
    CallLater("CompleteHiding", kHiding, [this] { CompleteHiding(); });
}

void Toast::CompleteHiding() {
    strip->Hide();
    // Cleared before the call below, which would otherwise return at once and leave the queue
    // waiting.
    isShowing_ = false;
    ShowOldestToast();
}
