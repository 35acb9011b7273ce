/*
 * Runs a pop-up through its life: OnCreate finds or makes its panel, animator and close button,
 * Show plays the entrance, and Close plays the exit and ends in Destroy. The stack isn't kept
 * here; DialogController listens to onDialogClosed and brings back what lies below. `isShowing_`
 * guards the way out, so that a showing closes once. Enter runs beside the entrance clip and holds
 * it until the pictures are ready.
 */
#include "game/shell/dialog.h"

#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/locale/language_control.h"
#include "game/shell/base_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/state/currency_controller.h"
#include "game/ui/mono_utils.h"
#include "game/ui/my_button.h"
#include "game/ui/sound.h"

SCENE_CLASS(Dialog, Component, SetDialog, panel, message, closeButton, overlay, overlayFade,
            hasCloseButton, onlyFadeAnim, showsCoins, showShopOnTop, Close)

namespace {

constexpr Log kLog{"Dialog"};
constexpr float kOverlaySeconds = 0.5f;
constexpr float kNoticed = 0.4f;   // Seconds until a finger follows what the eye sees.

}   // namespace

Dialog::Dialog() {
    fill = Fill::Both;
    blocksTouches = true;
    sorting = Sorting{Layer::Dialog, 0};
}

void Dialog::SetTitle(Text title) {
    if (panel) panel->SetTitle(std::move(title));
}

void Dialog::OnCreate() {
    if (!panel) {
        auto panels = GetInChildren<DialogPanel>();
        if (!panels.empty()) panel = panels.front();
    }
    if (!anim) anim = Get<Animator>();
    // A layout without an Animator gets the common clips. Later code relies on `anim`: IsIdle
    // answers false without one, and an animated Show would stop there.
    if (!anim) {
        Animator& own = Attach<Animator>();
        own.SetAnimation("dialog");
        anim = own;
    }
    if (hasCloseButton && !closeButton) {
        Button& button = Spawn<Button>("close_button");
        button.Attach<MyButton>();
        closeButton = button;
    }
    if (closeButton) {
        Listen(closeButton->click, [this] {
            // Told before Close, so that a listener can tell the button from the back key, which
            // calls Close alone.
            onButtonCloseClicked(*this);
            Close();
        });
    }
}

void Dialog::OnEnable() {
    if (showsCoins) MonoUtils::SetIndicatorGold_PlayerUp(*this);
    if (!showShopOnTop) return;
    // Close resets OpenShopFromDialog but not this flag.
    MonoUtils::IgnoreInteractable = true;
    MonoUtils::OpenShopFromDialog = true;
}

void Dialog::OnStart() {
    idLanguage = LanguageControl::instance.idLanguage;
    InitTextByLanguage();
    ShowOverlay(true);
}

void Dialog::OnFrame() {
    if (!Input::BackPressed()) return;
    const auto& dialogs = DialogController::instance;
    // With several dialogs open, the key belongs to the one on top.
    const bool isCovered = dialogs && dialogs->current && !(dialogs->current == this);
    // After this frame's work, of which derived dialogs have more: one that is still coming is gone
    // at once.
    if (!isCovered) CallLater("Back", 0, [this] { Close(); });
}

void Dialog::OnDestroy() {
    onGone();
}

void Dialog::Show(bool hasAnim) {
    comes_ = false;
    seen_ = true;
    SetActive(true);
    if (!hasAnim) {
        isShowing_ = true;
        interactable = true;   // Another one may have cut its entrance short.
        onDialogOpened(*this);
        DoOpen();
        return;
    }
    if (!IsIdle()) return;
    isShowing_ = true;
    isCleared_ = false;   // Its entrance shows it, whatever lay over it before.
    // Enter gives the touches back, 0.4 seconds after the pictures are ready.
    if (comesUnasked_) interactable = false;
    // A fade left over from DialogController::OnFrame would work against the clip.
    KillTweens(*this, Tweened::Alpha);
    anim->running = true;
    anim->Trigger(ShowClip());
    Run(Enter());
    onDialogOpened(*this);
    // The wait began with the clip, so time spent on pictures is added afterwards: a clip of 0.5
    // seconds held up for 0.2 opens after 0.7.
    After(ShowingSeconds(), [this] {
        if (late_ <= 0) return DoOpen();
        After(late_, [this] { DoOpen(); });
    });
}

// What it shows is read beside the game: its clip stands at the start until then, mostly for a
// frame.
Routine Dialog::Enter() {
    late_ = 0;
    co_await EndOfFrame();   // `OnStart` has filled it.
    if (!Canvas::IsReady(*this)) {
        anim->running = false;
        do {   // Some rows come a frame later.
            co_await EndOfFrame();
            late_ += Clock::Delta();
        } while (!Canvas::IsReady(*this));
        anim->running = true;
    }
    // The exchange makes the delay a matter of the first entrance; a dialog that returns from the
    // stack takes touches at once.
    if (std::exchange(comesUnasked_, false))
        CallLater("TakeTouches", kNoticed, [this] { interactable = true; });
}

void Dialog::Close() {
    if (auto* scene = BaseController::Live()) scene->ShowMainCanvas();
    if (dialogType != DialogType::Win && dialogType != DialogType::WinChapter) {
        Sound::Play(Sound::ui_slider_hide);
        Sound::DialogSoundClose();
    }
    kLog.Info("Is showing: ", isShowing_);
    // A repeated call ends here, before the signals and the exit clip.
    if (!isShowing_) return;
    if (showShopOnTop) MonoUtils::OpenShopFromDialog = false;
    isShowing_ = false;
    // Otherwise the call left by Enter could make a closing dialog take touches again.
    CancelCalls("TakeTouches");
    interactable = false;   // A second tap on its way out would pay again.
    // When the animator is busy or has no such clip, nothing would be seen of the exit, so it ends
    // at once.
    if (IsIdle() && anim->Trigger(HideClip())) {
        // A named call: it also ends when something hides the dialog on its way out.
        CallLater("DoClose", HidingSeconds(), [this] { DoClose(); });
    } else {
        DoClose();
    }
    // Told at every close that gets this far, even with others left open. TakeOff tells it again
    // once the stack is empty, so listeners must bear two calls.
    if (auto& controller = DialogController::instance) controller->onDialogsClosed();
    // The controller takes the dialog off its stack here, so ShowOverlay below counts those that
    // are left.
    onDialogClosed(*this);
    ShowOverlay(false);
}

void Dialog::Hide() {
    comes_ = false;
    isShowing_ = false;
    SetActive(false);
}

bool Dialog::IsIdle() const {
    return anim && anim->IsIdle();
}

void Dialog::DoOpen() {
    if (onDialogCompleteShowing) onDialogCompleteShowing();
}

void Dialog::DoClose() {
    OnDialogCompleteClosed();
    kLog.Info("Do close in dialog: ", name);
    Destroy();
}

void Dialog::AddOverlay() {
    if (overlay) return;
    Picture& veil = Spawn<Picture>("veil");
    veil.SetSiblingIndex(0);
    veil.color.a = 0;
    overlay = veil;
}

void Dialog::ShowOverlay(bool show) {
    if (!overlay) return;
    auto& controller = DialogController::instance;
    // Sets where the fade starts: from 0 when coming, from full when going. With another number of
    // dialogs it goes on from the present alpha.
    if (controller && controller->OpenDialogs() == 1) overlay->color.a = show ? 0 : overlayFade;
    ColorAlphaTo(*overlay, show ? overlayFade : 0, kOverlaySeconds);
}

void Dialog::PlayButton() {
    Sound::PlayButton();
}

std::vector<Grant> Dialog::VideoPays(VideoRewardType) const {
    return {};
}

float Dialog::ShowingSeconds() const {
    return anim ? anim->Length(ShowClip()) : 0;
}

float Dialog::HidingSeconds() const {
    return anim ? anim->Length(HideClip()) : 0;
}

RoutineWait Gone(Ref<Dialog> dialog) {
    return Until([dialog] { return !dialog; });
}
