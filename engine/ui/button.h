#pragma once

#include "engine/core/component.h"
#include "engine/core/texts.h"
#include "engine/draw/texture.h"

class Label;
class Picture;
class Row;

// Something to press. Its face sinks under the finger and takes along what stands on it.
//
// `sign`, `text`, `icon` and `amount` stand on it side by side, centred as one:
//   Button { face: ui/button-green  sign: signs/video  text: "+50"  icon: icons/coin }
// Any other child keeps the place that the layout gives it.
class Button : public Component {
public:
    Signal<> click;

    // The parts' looks; they count when the part is made.
    float fontSize = 36;
    Color textColor;   // Of text, sign and amount.
    Vec2 signSize{46, 46};
    Vec2 iconSize{56, 56};
    float gap = 14;                // Between two parts.
    Sides padding{32, 0, 32, 0};   // Kept free around them; `bottom` also counts the thickness.
    float sink = 3;                // How far it goes down when pressed.
    float minimumField = 88;       // A finger's field is never smaller than this.
    Ref<Label> label;              // Made by `text`, unless the layout has one of that name.
    Ref<Picture> sign;
    Ref<Picture> icon;
    Ref<Label> amount;

    void SetFace(PicturePath picture);   // With "-pressed" behind its name, if there is one.
    void SetText(Text text);
    void SetSign(PicturePath picture);   // Before the text, in its colour.
    void SetIcon(PicturePath picture);   // Behind the text, in its own colours.
    void SetAmount(Text amount);         // Behind the icon.

    // Disabled it is pale and can't be pressed. `interactable` alone changes no looks.
    void SetEnabled(bool enabled);
    bool Enabled() const { return enabled_ && interactable; }
    bool Pressed() const { return pressed_; }
    void Press();   // As if by the player; nothing happens while it can't be pressed.
    // What it does from now on, instead of all that it did before.
    void SetClick(std::function<void()> handler);

    void OnCreate() override;
    void OnDisable() override;
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnClick(const Pointer&) override;
    void Draw(Canvas& canvas) override;
    Vec2 PreferredSize() const override;
    Touches TakenTouches() const override { return Touches::Clicks; }
    Rect TouchArea() const override;

private:
    void ShowPressed(bool pressed);

    std::shared_ptr<Texture> face_;
    std::shared_ptr<Texture> pressedFace_;
    bool enabled_ = true;
    bool pressed_ = false;
};
