#pragma once

#include "engine/core/component.h"

// Base of the scenes' root classes: `MainController { scene: 2  Component mainCanvasGroup {...} }`.
// Handles the back key while no dialog is open.
//
// Subclasses that override the steps of the life cycle call the base.
class BaseController : public Component {
public:
    Ref<Component> mainCanvasGroup;   // All but the background. A closing dialog shows it again.

    static BaseController* Live();   // Of the live scene; null when it has none.

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override;

    void ShowMainCanvas();
    void OnLoadScene(int scene);   // `click: OnLoadScene 1`

    virtual void CheckDataNewDay() {}   // Back from the background: home looks for a new day.

    // What only the play scenes know.
    virtual bool IsWinShowing() const { return false; }   // A win is being shown: no dialogs.
    virtual bool IsWinPanelOpen() const { return false; }
    virtual void CheckBuildBee() {}   // The level's start goes on after its dialogs.
};
