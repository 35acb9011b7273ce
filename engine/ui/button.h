#pragma once

#include "engine/ui/plate.h"

// Something to press. Its face sinks under the finger and takes along what stands on it.
//   green_button double { sign: icons/video text: "+50" icon: icons/coin_on_color click: OnDouble }
class Button : public Plate {
public:
    Signal<> click;
    float sink = 3;         // How far it goes down.
    float touchSize = 88;   // The finger's field is never smaller.

    void SetFace(PicturePath picture);   // `name_pressed` is its sunken face, if there is one.

    // Disabled it is pale and can't be pressed. To close it without a change of looks, set
    // `interactable`.
    void SetEnabled(bool enabled);
    bool Enabled() const { return interactable; }
    bool Pressed() const { return pressed_; }
    void Press();   // As the player does. Nothing happens while it can't be pressed.
    // What a click does from now on, in place of all that it did before.
    void SetClick(Object& owner, std::function<void()> handler);

    void OnDisable() override;
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnClick(const Pointer&) override;
    void Draw(Canvas& canvas) override;
    Touches TakenTouches() const override { return Touches::Clicks; }
    Rect TouchArea() const override { return Area().AtLeast(touchSize); }

private:
    void SetPressed(bool pressed);

    std::shared_ptr<Texture> pressedFace_;
    bool pressed_ = false;
};
