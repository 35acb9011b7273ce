#pragma once

#include "engine/core/component.h"

enum class VideoRewardType;
struct Grant;

// Base of the scenes' root classes: `MainController { scene: 2  Component mainCanvasGroup {...} }`.
// Handles the back key while no dialog is open.
//
// Subclasses that override the steps of the life cycle call the base.
class BaseController : public Component {
public:
    Ref<Component> mainCanvasGroup;   // All but the background. A closing dialog shows it again.

    static BaseController* Live();   // Of the live scene; null when it has none.
    static bool CheckInternetConnection();

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;

    void ShowMainCanvas();
    void DectectShowBanner();   // At a scene's start.

    // The screen has another size: all that doesn't follow it by itself is placed anew.
    virtual void FitToScreen() {}

    // What a video of this kind would bring now; nothing when the scene doesn't offer it.
    virtual std::vector<Grant> VideoPays(VideoRewardType) const;

    virtual bool TakesBackKey() { return false; }   // It has closed something that is no dialog.
    virtual bool IsLeaving() const { return false; }
    virtual void CheckDataNewDay() {}   // Another date, or back from the background: home looks.

    // What only the play scenes know.
    virtual bool RefusesDialogs() const { return false; }   // A win is being shown, or it leaves.
    virtual bool IsWinPanelOpen() const { return false; }
    // The win panel's video has been watched; or that of a letter on the board. False: its offer
    // has gone.
    virtual bool WinVideoRewarded() { return false; }
    virtual bool ShowHintRewardInCell() { return false; }
    virtual void ShowReward5SInCell() {}   // It was left early: offers another letter.

protected:
    // A name in the middle of the top bar makes way for many coins: it moves, then it shrinks.
    static void FitIntoTopBar(Component& name, const Component& left, const Component& coins);
};
