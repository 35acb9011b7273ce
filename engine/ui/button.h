#pragma once

#include "engine/core/component.h"
#include "engine/core/texts.h"
#include "engine/draw/texture.h"

class Label;
class Picture;

// Something to press. Its face sinks under the finger and takes along what stands on it.
//
// `sign`, `text`, `icon` and `amount` stand on it side by side, centred as one:
//   green_button double { sign: icons/video text: "+50" icon: icons/coin click: OnDouble }
// Any other child keeps the place that the layout gives it.
class Button : public Component {
public:
    Signal<> click;

    // Of the parts. They shrink when there is no room for them.
    float fontSize = 36;
    Color textColor;   // Also tints the sign.
    Vec2 signSize{46, 46};
    Vec2 iconSize{56, 56};
    float spacing = 14;
    Sides padding{32, 0, 32, 0};   // `bottom` is the thickness below the face.

    float sink = 3;         // How far it goes down.
    float touchSize = 88;   // The finger's field is never smaller.

    Ref<Label> label;   // Made by `text`; a child of that name shows the text in its own place.
    Ref<Label> amount;
    Ref<Picture> sign;
    Ref<Picture> icon;

    void SetFace(PicturePath picture);   // `name_pressed` is its sunken face, if there is one.
    void SetText(Text text);
    void SetSign(PicturePath picture);   // Before the text.
    void SetIcon(PicturePath picture);   // Behind it, in its own colours.
    void SetAmount(Text text);           // Behind the icon.

    // Disabled it is pale and can't be pressed. To close it without a change of looks, set
    // `interactable`.
    void SetEnabled(bool enabled);
    bool Enabled() const { return interactable; }
    bool Pressed() const { return pressed_; }
    void Press();   // As the player does. Nothing happens while it can't be pressed.
    // What a click does from now on, in place of all that it did before.
    void SetClick(Object& owner, std::function<void()> handler);

    void OnCreate() override;
    void OnDisable() override;
    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnClick(const Pointer&) override;
    void Arrange() override;
    void Draw(Canvas& canvas) override;
    Vec2 PreferredSize() const override;
    Touches TakenTouches() const override { return Touches::Clicks; }
    Rect TouchArea() const override { return Area().AtLeast(touchSize); }

private:
    // What stands on the face, from the left; only parts that it made itself.
    enum Part { SignPart, TextPart, IconPart, AmountPart, kParts };
    struct Widths {
        float part[kParts] = {};   // 0: not there.
        float texts = 0;
        float all = 0;   // With the spacing.
    };
    Widths Measure() const;
    void ShowText(Ref<Label>& label, const Text& text, Part part);
    void ShowPicture(Ref<Picture>& picture, const PicturePath& path, Part part);
    void SetPressed(bool pressed);

    std::shared_ptr<Texture> face_;
    std::shared_ptr<Texture> pressedFace_;
    Text text_;
    Text amountText_;
    PicturePath signPath_;
    PicturePath iconPath_;
    Ref<Component> parts_[kParts];
    bool created_ = false;
    bool pale_ = false;
    bool pressed_ = false;
};
