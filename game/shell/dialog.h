#pragma once

#include <functional>
#include <string>

#include "engine/core/component.h"
#include "engine/core/texts.h"

enum class DialogType;
enum class VideoRewardType;
class Animator;
class Button;
class DialogPanel;
class Label;
class Picture;
struct Grant;

// A pop-up window: one layout and one class. The layout names its `DialogType`, and needs only its
// content:
//   QuitGameDialog {
//       dialog: QuitGame
//       dialog_panel {
//           title: @quitGame_title
//           size: 568 420
//           green_button stay { at: bottom 0 90  text: @quitGame_stay  click: Continue }
//       }
//   }
// It comes and goes by the clips `show` and `hide` of `dialog.anim`, or of another file when the
// layout attaches an Animator. A round button at the upper left and the back key close it.
//
// It becomes visible one frame after `DialogController::ShowDialog`; then OnStart runs. Its clip
// goes on once its pictures have been read. One that opens by itself takes touches a little later:
// they were meant for what it covers.
class Dialog : public Component {
public:
    static constexpr float kDimming = 0.62f;   // Of the screen behind, as by the part `veil`.

    DialogType dialogType{};
    Ref<Animator> anim;
    Ref<DialogPanel> panel;   // Its first `dialog_panel`.
    Ref<Label> message;
    Ref<Button> closeButton;
    Ref<Picture> overlay;   // Its own dimmer. Most do with the one that all share.
    float overlayFade = kDimming;
    bool hasCloseButton = true;
    bool onlyFadeAnim = false;    // Plays `showFade` and `hideFade`.
    bool showsCoins = false;      // The counter stands above it.
    bool showShopOnTop = false;   // Opens over the shop.
    int idLanguage = 0;           // 0 en, 1 fr, 2 de; when it started.

    Signal<Dialog&> onDialogOpened;
    Signal<Dialog&> onDialogClosed;   // Closing begins.
    Signal<> onGone;                  // It has left the screen, however it closed.
    Signal<Dialog&> onButtonCloseClicked;
    std::function<void()> onDialogCompleteShowing;

    Dialog();

    void SetDialog(DialogType type) { dialogType = type; }   // `dialog: Shop`
    void SetTitle(Text title);

    // Subclasses that override these call the base.
    void OnCreate() override;
    void OnEnable() override;
    void OnStart() override;
    virtual void InitTextByLanguage() {}   // Texts that are no keys of the layout.
    void OnFrame() override;
    void OnDestroy() override;
    virtual void Show(bool hasAnim);
    virtual void Close();                      // From now on it takes no touches.
    virtual void OnDialogCompleteClosed() {}   // Its last frame after `Close`.

    // A rewarded video that it offered has been watched. False: its plain gift has been taken, or
    // it has gone on, and the player gets what is missing.
    virtual bool VideoRewarded(VideoRewardType) { return false; }
    // The player asked for a video and there is none. False: a toast says so.
    virtual bool ShowDontHasVideo() { return false; }
    // What it would give for one; nothing when it offers none of this kind.
    virtual std::vector<Grant> VideoPays(VideoRewardType) const;

    void Hide();   // Until it is shown again.
    bool IsShowing() const { return isShowing_; }
    bool IsSeen() const { return isShowing_ || comes_; }   // Or will be in the next frame.
    void SetShowing(bool showing) { isShowing_ = showing; }
    bool IsIdle() const;
    void DoOpen();
    void DoClose();
    void AddOverlay();   // Where the shared dimmer lies too low, or isn't there.
    void ShowOverlay(bool show);
    void PlayButton();
    float ShowingSeconds() const;
    float HidingSeconds() const;

private:
    friend class DialogController;

    Routine Enter();
    std::string_view ShowClip() const { return onlyFadeAnim ? "showFade" : "show"; }
    std::string_view HideClip() const { return onlyFadeAnim ? "hideFade" : "hide"; }

    bool isShowing_ = false;
    bool comes_ = false;   // Is shown in the next frame.
    bool seen_ = false;
    bool comesUnasked_ = false;   // No tap has opened it.
    bool isCleared_ = false;      // Faded, while another one lies over it.
    float late_ = 0;              // Seconds for which its entrance has waited for pictures.
};

// Goes on when a dialog has gone, however it closed; at once when there is none:
//   co_await Gone(DialogController::instance->ShowDialog(DialogType::Rate, DialogShow::STACK));
RoutineWait Gone(Ref<Dialog> dialog);
