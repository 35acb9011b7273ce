/*
 * Turns touches into a sunken face and a `click` signal. The press state is changed in
 * `SetPressed` alone, which also shifts what stands on the button, while `Draw` picks the face to
 * match.
 */
#include "engine/ui/button.h"

#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/input/press.h"

SCENE_CLASS(Button, Plate, click, sink, touchSize, SetFace, SetEnabled)

namespace {

constexpr float kPale = 0.5f;   // Alpha of a disabled button.

}   // namespace

void Button::SetFace(PicturePath picture) {
    // The name is put together before `picture` is moved from.
    std::string pressed = picture.path + "_pressed";
    pressedFace_ = Texture::Exists(pressed) ? Texture::Get(pressed) : nullptr;
    Plate::SetFace(std::move(picture));
}

void Button::SetEnabled(bool enabled) {
    interactable = enabled;
    paleness_ = enabled ? 1 : kPale;
}

void Button::Press() {
    // Takes the same way as a touch, so an override of `OnClick` also hears of it.
    if (Active() && Enabled()) TellTouch(*this, &Object::OnClick, {});
}

void Button::SetClick(Object& owner, std::function<void()> handler) {
    click.DisconnectAll();
    click.Connect(owner, std::move(handler));
}

void Button::OnDisable() {
    // A button hidden under the finger would otherwise come back sunken.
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

void Button::Draw(Canvas& canvas) {
    if (!pressed_ || !face_) return Plate::Draw(canvas);
    Rect box = Area();
    // A pressed face of its own is drawn in place; the normal one is lowered by as much as `shift`
    // lowers the rest.
    if (!pressedFace_) box.y -= sink;
    canvas.Picture(pressedFace_ ? *pressedFace_ : *face_, box, color);
}

void Button::SetPressed(bool pressed) {
    pressed_ = pressed;
    shift = {0, pressed ? -sink : 0};
}
