#pragma once

#include "engine/ui/button.h"

// Attached to a component, it leaves at most one of the toggles in it on.
class ToggleGroup : public Behaviour {
public:
    bool mayBeAllOff = false;
    Signal<int> changed;   // The player's choice, by its place in the group; -1: none.

    int Chosen();             // -1: none.
    void Choose(int index);   // Silently.
};

// A button that stays on or off. `changed` tells what the player did, also to one that went off
// because another of its group went on. `SetOn` is silent.
class Toggle : public Button {
public:
    Signal<bool> changed;

    Ref<Component> whenOn;   // Shown only when it is on.
    Ref<Component> whenOff;
    Ref<Component> knob;   // Slides from the left end (off) of its parent to the right one.

    Color textColorOn{1, 1, 1, 0};   // Of its text while it is on, unless transparent.

    void SetOn(bool on);
    bool On() const { return on_; }
    ToggleGroup* Group() const;

    void OnCreate() override;
    void OnClick(const Pointer& pointer) override;
    Color TextColor() const override { return on_ && textColorOn.a > 0 ? textColorOn : textColor; }

private:
    void Show(bool on, float seconds);

    bool on_ = false;
};
