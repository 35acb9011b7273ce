/*
 * Keeps the open dialogs on a stack and decides what happens to the one on top when another is
 * asked for. A new dialog is pushed inactive, shown a frame later, and taken off again when its
 * onDialogClosed arrives, which brings back the one below. `current` and the end of `dialogs_`
 * normally name the same dialog, while `lastShow_` tells how a returning one is to appear. OnFrame
 * separately fades lower dialogs that have a panel. Dialogs can also be destroyed without closing,
 * so dead references are swept out before the stack is counted or changed.
 */
#include "game/shell/dialog_controller.h"

#include <ranges>

#include "engine/anim/tween.h"
#include "engine/core/enum_names.h"
#include "engine/core/layout.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/core/timer.h"
#include "engine/input/input.h"
#include "engine/input/touch.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/shell/base_controller.h"
#include "game/shell/dialog_space.h"
#include "game/shell/dialog_type.h"
#include "game/state/cutils.h"
#include "game/ui/sound.h"

SCENE_CLASS(DialogController, Component)

namespace {

constexpr Log kLog{"DialogController"};

// Seconds. One of the two is always whole: halves of both would be read as one.
constexpr float kBeforeClearing = 0.1f;
constexpr float kClears = 0.15f;
constexpr float kReturns = 0.06f;

bool IsSeen(const Ref<Dialog>& dialog) {
    return dialog && dialog->IsSeen();
}

// Finds the layout whose `dialog` entry names this type, whatever the layout itself is called.
std::string LayoutOf(DialogType type) {
    for (const auto& [value, layout] : Layouts::With("dialog")) {
        if (value == EnumName(type)) return layout;
    }
    return std::string(EnumName(type));   // There is none, as the log will say.
}

[[maybe_unused]] const bool kJoined = [] {
    CUtils::showDialog = [](DialogType type) {
        DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
    };
    return true;
}();

}   // namespace

void DialogController::OnCreate() {
    Service::OnCreate();
    Listen(Scenes::onUnloading, [this] {   // They end with their scene.
        // Destroyed rather than closed: Close would bring back the one below in a scene that is
        // going.
        for (auto& dialog : dialogs_)
            if (dialog) dialog->Destroy();
        dialogs_.clear();
    });
}

// The paper of a lower one would stick out around that of the uppermost.
void DialogController::OnFrame() {
    // Goes from the top down; the first one seen stays, and those under it count as covered.
    bool isCovered = false;
    for (const Ref<Dialog>& dialog : dialogs_ | std::views::reverse) {
        if (!IsSeen(dialog)) continue;
        const bool clears = isCovered && dialog->panel;
        isCovered = true;
        // Its entrance has the last word on how much of it is seen.
        if (dialog->isCleared_ == clears || dialog->comes_ || !dialog->IsIdle()) continue;
        dialog->isCleared_ = clears;
        KillTweens(*dialog, Tweened::Alpha);
        if (clears) {
            FadeTo(*dialog, 0, kClears).After(kBeforeClearing);
        } else {
            FadeTo(*dialog, 1, kReturns);
        }
    }
}

Ref<Dialog> DialogController::ShowDialog(DialogType type, DialogShow show, bool isOverride) {
    auto* scene = BaseController::Live();
    if (scene && scene->RefusesDialogs() && type != DialogType::FirstShowInter &&
        type != DialogType::limitLevelDialog) {
        return {};
    }
    Ref<Dialog> dialog = GetDialog(type);
    ShowDialog(*dialog, show, isOverride);
    Sound::PlayDialogSound(Sound::ui_slider_show, 1);
    return dialog;
}

void DialogController::ShowDialog(Dialog& dialog, DialogShow show, bool isOverride) {
    DropDead();
    // Read before the old dialog is closed or hidden, as `current` may change below.
    int order = current && current->sorting ? current->sorting->order : 0;
    if (current && show == DialogShow::DONT_SHOW_IF_OTHERS_SHOWING) {
        dialog.Destroy();
        return;
    }
    if (current && show == DialogShow::STACK) current->Hide();
    if (current && show == DialogShow::REPLACE_CURRENT) {
        if (current->seen_) {
            // Close reaches OnOneDialogClosed, which may call this method again for the one below.
            current->Close();
        } else {   // Asked for in this very frame.
            // Close would do nothing for it, since `isShowing_` is still false, and it would stay
            // on the stack.
            std::erase(dialogs_, current);
            current->Destroy();
        }
    }

    // Has to follow the closing above, where TakeOff empties `current` or the returning dialog
    // takes its place.
    current = dialog;
    if (show == DialogShow::SHOW_PREVIOUS) {
        // After STACK it was hidden and needs its entrance; otherwise it comes without one. With
        // A, B and C stacked, closing C brings B back by its entrance and leaves SHOW_PREVIOUS in
        // `lastShow_`, so closing B then shows A at once.
        if (lastShow_ == DialogShow::STACK) {
            ShowNextFrame(dialog);
        } else {
            dialog.Show(false);
        }
    } else {
        // Connected when the dialog is first shown. A returning one skips this branch, or its
        // closing would be handled twice.
        dialog.onDialogOpened.Connect(
            *this, [this](Dialog&) { kLog.Info("OnOneDialogOpened : ", dialogs_.size()); });
        dialog.onDialogClosed.Connect(*this,
                                      [this](Dialog& closing) { OnOneDialogClosed(closing); });
        if (show == DialogShow::OVER_CURRENT) {
            if (isOverride) dialog.sorting->order = order + 1;
            // Asked before the push, so the new dialog doesn't count itself.
            if (!NeedsOverlay()) dialog.AddOverlay();
        }
        // Without a click under way it opens by itself, and Show holds back its touches for a
        // while.
        dialog.comesUnasked_ = !Input::isClicking;
        dialogs_.push_back(dialog);
        ShowNextFrame(dialog);
    }
    if (show != DialogShow::OVER_CURRENT) onDialogsOpened();
    lastShow_ = show;
}

Dialog& DialogController::GetDialog(DialogType type) {
    Dialog& dialog = GetDialog(LayoutOf(type));
    dialog.dialogType = type;
    return dialog;
}

Dialog& DialogController::GetDialog(std::string_view layout) {
    return DialogSpace::Get().Spawn<Dialog>(layout);
}

void DialogController::CloseCurrentDialog() {
    if (current) current->Close();
}

void DialogController::CloseDialog(DialogType type) {
    if (IsDialogShowing(type)) current->Close();
}

bool DialogController::HasRoom() const {
    const auto* scene = BaseController::Live();
    const bool leaves = scene && (scene->IsLeaving() || scene->RefusesDialogs());
    // `onTheirWay` counts dialogs that aren't on the stack yet, so `current` alone wouldn't tell.
    return !current && onTheirWay == 0 && !leaves && !Touch::Down() && !AdsController::IsAdOpen();
}

int DialogController::OpenDialogs() {
    DropDead();
    return static_cast<int>(dialogs_.size());
}

bool DialogController::IsAnySeen() const {
    return std::ranges::any_of(dialogs_, IsSeen);
}

bool DialogController::NeedsOverlay() const {
    return std::ranges::any_of(
        dialogs_, [](const Ref<Dialog>& dialog) { return IsSeen(dialog) && !dialog->overlay; });
}

void DialogController::CleanUpDialog() {
    dialogs_.clear();
}

void DialogController::DialogCloseOnTop(Dialog& closing) {
    // Making the lower one current is what keeps it from being shown again: when the closing
    // dialog's own signal comes, TakeOff sees another on top and answers false.
    if (TakeOff(closing) && !dialogs_.empty()) current = dialogs_.back();
}

void DialogController::ShowNextFrame(Dialog& dialog) {
    dialog.SetActive(false);
    dialog.comes_ = true;
    Timer::WaitFrame(this, 1, [this, shown = Ref<Dialog>(dialog)] {
        // Hide clears `comes_`, so a dialog stacked over in the same frame doesn't appear after
        // all.
        if (!shown || !shown->comes_) return;   // Hidden in between.
        const bool overAnother = std::ranges::any_of(dialogs_, [](const Ref<Dialog>& other) {
            return other && other->IsShowing() && !other->panel;   // With one it fades.
        });
        if (overAnother) shown->AddOverlay();
        shown->Show(true);
    });
}

void DialogController::OnOneDialogClosed(Dialog& closing) {
    if (TakeOff(closing) && !dialogs_.empty()) {
        ShowDialog(*dialogs_.back(), DialogShow::SHOW_PREVIOUS);
    }
}

// Takes a closing dialog off the stack. False when another one is on top.
bool DialogController::TakeOff(Dialog& closing) {
    // One that closes while it still comes is gone already.
    auto gone = std::erase_if(
        dialogs_, [&](const Ref<Dialog>& dialog) { return !dialog || dialog == &closing; });
    // One is the closing dialog itself; any more were dead references.
    if (gone > 1) kLog.Warn("Find Dialog close by Destroy");
    // A lower dialog leaves the stack without disturbing the one on top.
    if (current && !(current == &closing)) return false;
    current = {};
    if (dialogs_.empty()) onDialogsClosed();
    return true;
}

void DialogController::DropDead() {
    auto dropped = std::erase_if(dialogs_, [](const Ref<Dialog>& dialog) { return !dialog; });
    if (dropped) kLog.Warn("Find Dialog close by Destroy");
}
