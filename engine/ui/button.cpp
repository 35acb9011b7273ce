#include "engine/ui/button.h"

#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/input/press.h"

SCENE_CLASS(Button, Component, click, fontSize, textColor, signSize, iconSize, spacing, padding,
            sink, touchSize, label, amount, sign, icon, SetFace, SetText, SetSign, SetIcon,
            SetAmount, SetEnabled)

namespace {

constexpr float kPale = 0.5f;   // Alpha of a disabled button.

}   // namespace

void Button::SetFace(PicturePath picture) {
    face_ = picture.path.empty() ? nullptr : Texture::Get(picture.path);
    std::string pressed = picture.path + "_pressed";
    pressedFace_ = face_ && Texture::Exists(pressed) ? Texture::Get(pressed) : face_;
    if (face_ && size == Vec2{}) size = face_->Size();
}

void Button::SetText(Text text) {
    text_ = std::move(text);
    ShowText(label, text_, TextPart);
}

void Button::SetSign(PicturePath picture) {
    signPath_ = std::move(picture);
    ShowPicture(sign, signPath_, SignPart);
}

void Button::SetIcon(PicturePath picture) {
    iconPath_ = std::move(picture);
    ShowPicture(icon, iconPath_, IconPart);
}

void Button::SetAmount(Text text) {
    amountText_ = std::move(text);
    ShowText(amount, amountText_, AmountPart);
}

void Button::SetEnabled(bool enabled) {
    interactable = enabled;
    pale_ = !enabled;
}

void Button::Press() {
    if (Active() && Enabled()) TellTouch(*this, &Object::OnClick, {});
}

void Button::SetClick(Object& owner, std::function<void()> handler) {
    click.DisconnectAll();
    click.Connect(owner, std::move(handler));
}

void Button::OnCreate() {
    created_ = true;
    ShowPicture(sign, signPath_, SignPart);
    ShowText(label, text_, TextPart);
    ShowPicture(icon, iconPath_, IconPart);
    ShowText(amount, amountText_, AmountPart);
}

void Button::OnDisable() {
    SetPressed(false);
}
void Button::OnPress(const Pointer&) {
    SetPressed(true);
}
void Button::OnRelease(const Pointer&) {
    SetPressed(false);
}
void Button::OnClick(const Pointer&) {
    click();
}

void Button::Arrange() {
    Widths widths = Measure();
    Rect face = Area();
    float room = face.width - padding.left - padding.right;
    float shrink = widths.texts > 0 ? (room - widths.all) / widths.texts + 1 : 1;
    shrink = std::clamp(shrink, 0.1f, 1.0f);

    float left = widths.all - widths.texts * (1 - shrink);
    left = padding.left + (room - left) / 2;
    float middle = (padding.bottom - padding.top) / 2;
    for (int i = 0; i < kParts; ++i) {
        if (widths.part[i] == 0) continue;
        Component& part = *parts_[i];
        float width = widths.part[i];
        if (i == SignPart || i == IconPart) {
            part.size = i == SignPart ? signSize : iconSize;
        } else {
            width *= shrink;
            part.size = {shrink < 1 ? width : 0, 0};
        }
        part.alpha = pale_ ? kPale : 1;
        part.position = {left + width / 2 - face.width / 2, middle};
        left += width + spacing;
    }
}

void Button::Draw(Canvas& canvas) {
    if (!face_) return;
    Rect box = Area();
    if (pressed_ && pressedFace_ == face_) box.y -= sink;
    canvas.Picture(pressed_ ? *pressedFace_ : *face_, box,
                   color.WithAlpha(color.a * (pale_ ? kPale : 1)));
}

Vec2 Button::PreferredSize() const {
    return {Measure().all + padding.left + padding.right, face_ ? face_->Size().y : touchSize};
}

Button::Widths Button::Measure() const {
    Widths widths;
    for (int i = 0; i < kParts; ++i) {
        Component* part = parts_[i].Get();
        if (!part || !part->ActiveSelf()) continue;
        if (i == SignPart) widths.part[i] = signSize.x;
        if (i == IconPart) widths.part[i] = iconSize.x;
        if (auto* text = dynamic_cast<Label*>(part)) {
            text->fontSize = fontSize;
            text->color = textColor;
            widths.part[i] = text->PreferredSize(0).x;
            widths.texts += widths.part[i];
        }
        widths.all += widths.part[i] + (widths.all > 0 ? spacing : 0);
    }
    return widths;
}

void Button::ShowText(Ref<Label>& label, const Text& text, Part part) {
    if (!label) {
        if (!created_ || text == Text()) return;
        label = Add<Label>(part == TextPart ? "label" : "amount");
        label->font = Label::Font::Black;
        parts_[part] = label;
    }
    label->SetText(text);
    label->SetActive(text != Text());
}

void Button::ShowPicture(Ref<Picture>& picture, const PicturePath& path, Part part) {
    if (!picture) {
        if (!created_ || path.path.empty()) return;
        picture = Add<Picture>(part == SignPart ? "sign" : "icon");
        picture->fit = Picture::Fit::Inside;
        if (part == SignPart) picture->color = textColor;
        parts_[part] = picture;
    }
    picture->SetPicture(path);
    picture->SetActive(!path.path.empty());
}

void Button::SetPressed(bool pressed) {
    pressed_ = pressed;
    shift = {0, pressed ? -sink : 0};
}
