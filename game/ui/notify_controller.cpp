/*
 * Shows banners one at a time from a queue, on one controller that is spawned when first needed.
 * `Show` queues and calls `Display` only when nothing is on; `Display` slides the banner in and
 * starts its timer, and `HideNotify` slides it out, drops it and displays the next. `onShow_`
 * covers that whole course, `onShowDone_` only the rest in between.
 */
#include "game/ui/notify_controller.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/ui/mono_utils.h"
#include "game/ui/resolution_fixed3d.h"

SCENE_CLASS(NotifyController, Component, content, button, iconImg, messageText)

namespace {

constexpr float kHidden = 70;   // From the upper edge of the screen to the banner's middle.
constexpr float kTimeMove = 0.2f;

// Below the cameras and round corners of tall phones, and what a phone says that it keeps.
float ShownAt() {
    // Negative is below the edge. A tall phone with a top inset of 47 gives -120, since 109 is
    // less; an inset of 70 gives -132.
    return -std::max(ResolutionFixed3D::IsTall() ? 120.0f : 70.0f, Screen::Insets().top + 62);
}

}   // namespace

void NotifyController::Show(DataNotify notify) {
    if (!instance_) instance_ = MonoUtils::Scene().Spawn<NotifyController>("notify_controller");
    instance_->dataNotify_.push_back(std::move(notify));
    if (!instance_->onShow_) instance_->Display();
}

bool NotifyController::IsShowing() {
    return instance_ && instance_->onShow_;
}

void NotifyController::HideNotifyByUser() {
    if (instance_ && instance_->onShowDone_) instance_->HideNotify();
}

void NotifyController::ClearAllNotify() {
    if (!IsShowing()) return;
    // The first must stay, because the end of `HideNotify` pops it. While a banner shows, the
    // queue isn't empty, so this only ever shortens it.
    instance_->dataNotify_.resize(1);   // The one that slides away.
    instance_->HideNotify();
}

void NotifyController::Display() {
    const DataNotify& notify = dataNotify_.front();
    const bool hasButton = notify.onClick || !notify.textButton.Get().empty();
    messageText->SetText(notify.message);
    messageText->margins.left = notify.icon.empty() ? 30 : 110;
    messageText->margins.right = hasButton ? 160 : 30;
    iconImg->SetActive(!notify.icon.empty());
    iconImg->SetPicture(notify.icon);
    button->SetActive(hasButton);
    button->SetText(notify.textButton);
    button->interactable = true;
    // The action is copied, so it doesn't depend on the queue entry, which is popped later.
    button->SetClick(*this, [this, action = notify.onClick] {
        // A second press can't run the action again.
        button->interactable = false;
        content->Hide();   // Its time goes on.
        if (action) action();
    });

    onShow_ = true;
    content->Show();
    content->position.y = kHidden;
    MoveYTo(*content, ShownAt(), kTimeMove).Then([this] {
        onShowDone_ = true;
        // The name lets `HideNotify` cancel this call. If a banner is swiped away after 1 of its 5
        // seconds, the leftover call would otherwise cut the next one short.
        CallLater("Hide", dataNotify_.front().time, [this] { HideNotify(); });
    });
}

void NotifyController::HideNotify() {
    onShowDone_ = false;
    CancelCalls("Hide");
    KillTweens(*content, Tweened::Y);   // It may still come, or leave already.
    MoveYTo(*content, kHidden, kTimeMove).Then([this] {
        onShow_ = false;
        content->Hide();
        // Popped only once it is out of sight; `onShow_` is cleared before, as `Display` sets it
        // again for the next one.
        dataNotify_.pop_front();
        if (!dataNotify_.empty()) Display();
    });
}
