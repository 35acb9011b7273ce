/*
 * Lets the player choose which part of a photo is kept. `ImageCropperDialog` fits the photo into
 * `room`; `CropFrame` turns presses and drags on it into a new `part_`. That is held in fractions
 * of the photo, so it stays right when the photo is drawn larger or smaller, and `Frame` and
 * `SetFrame` convert it to the canvas and back. `OnCrop` hands the result on.
 */
#include "game/shell/settings/image_cropper_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/draw/canvas.h"
#include "engine/draw/picture.h"
#include "game/ui/colors.h"

SCENE_CLASS(CropFrame, Component)
SCENE_CLASS(ImageCropperDialog, Dialog, photo, frame, room, OnCrop)

namespace {

constexpr float kFinger = 44;      // How far from a corner it is still held.
constexpr float kSmallest = 120;   // The frame's shorter side, on the canvas.
constexpr float kLine = 3;
constexpr float kKnob = 34;
constexpr Color kDark = Colors::Night.WithAlpha(0.62f);

}   // namespace

// The largest one in the photo's middle, anew when the window has changed its shape.
void CropFrame::Arrange() {
    // The screen's shape in the photo's fractions. A screen of 1080 by 1920 and a photo of 400 by
    // 300 give 0.5625 * 0.75 = 0.42: the frame has the full height and 0.42 of the width. Above 1
    // it has the full width instead.
    const Vec2 photo = Size(), screen = Screen::Size();
    if (photo.x <= 0 || photo.y <= 0) return;
    const float shape = screen.x / screen.y * photo.y / photo.x;
    // The same shape again leaves the frame as the player has dragged it. The first time `shape_`
    // is 0, so a frame is set.
    if (std::abs(shape - std::exchange(shape_, shape)) < 0.001f) return;
    part_ = Rect::Around({0.5f, 0.5f}, {std::min(1.0f, shape), std::min(1.0f, 1 / shape)});
}

Rect CropFrame::Frame() const {
    const Rect area = Area();
    return {area.x + part_.x * area.width, area.y + part_.y * area.height, part_.width * area.width,
            part_.height * area.height};
}

void CropFrame::SetFrame(const Rect& frame) {
    const Rect area = Area();
    part_ = {(frame.x - area.x) / area.width, (frame.y - area.y) / area.height,
             frame.width / area.width, frame.height / area.height};
}

// A corner may lie on the photo's edge, and a finger just outside must still catch it.
Rect CropFrame::TouchArea() const {
    return Area().Grown(kFinger);
}

void CropFrame::OnPress(const Pointer& pointer) {
    const Vec2 finger = FromWorld(pointer.position);
    const Rect frame = Frame();
    corner_ = {};
    // The whole frame is held unless a corner is in reach. Keeping the distance to the finger
    // stops the frame from jumping to it at the first drag.
    held_ = frame.Middle() - finger;
    for (const Vec2 corner : {Vec2{-1, -1}, Vec2{1, -1}, Vec2{-1, 1}, Vec2{1, 1}}) {
        const Vec2 to = frame.Middle() + frame.Size() * corner * 0.5f - finger;
        if (std::max(std::abs(to.x), std::abs(to.y)) > kFinger) continue;
        corner_ = corner;
        held_ = to;
    }
}

void CropFrame::OnDrag(const Pointer& pointer) {
    const Vec2 to = FromWorld(pointer.position) + held_;
    const Rect area = Area(), frame = Frame();
    if (corner_ == Vec2{}) {
        return SetFrame({std::clamp(to.x - frame.width / 2, area.x, area.Right() - frame.width),
                         std::clamp(to.y - frame.height / 2, area.y, area.Top() - frame.height),
                         frame.width, frame.height});
    }
    // The opposite corner stays.
    const Vec2 fixed = frame.Middle() - frame.Size() * corner_ * 0.5f;
    // Everything is reckoned as a width. With a shape of 0.5, and 200 across and 300 up to the
    // edges, `most` is min(200, 150) = 150 and `least` 120. A finger 100 across and 260 up asks
    // for max(100, 130) = 130, so the frame becomes 130 by 260.
    const float shape = frame.width / frame.height;
    const float across = corner_.x > 0 ? area.Right() - fixed.x : fixed.x - area.x;
    const float up = corner_.y > 0 ? area.Top() - fixed.y : fixed.y - area.y;
    const float most = std::min(across, up * shape);
    // Near an edge there may be less room than `kSmallest`; `most` then wins, as the clamp needs
    // its bounds in order.
    const float least = std::min(most, kSmallest * std::max(1.0f, shape));
    const float width = std::clamp(
        std::max((to.x - fixed.x) * corner_.x, (to.y - fixed.y) * corner_.y * shape), least, most);
    const Vec2 size{width, width / shape};
    SetFrame(Rect::Around(fixed + size * corner_ * 0.5f, size));
}

void CropFrame::Draw(Canvas& canvas) {
    const Rect area = Area(), frame = Frame();
    // The strips above and below take the full width and those at the sides only the frame's
    // height, so none overlap and darken twice.
    canvas.Fill({area.x, frame.Top(), area.width, area.Top() - frame.Top()}, kDark);
    canvas.Fill({area.x, area.y, area.width, frame.y - area.y}, kDark);
    canvas.Fill({area.x, frame.y, frame.x - area.x, frame.height}, kDark);
    canvas.Fill({frame.Right(), frame.y, area.Right() - frame.Right(), frame.height}, kDark);
    for (float y : {frame.y, frame.Top() - kLine})
        canvas.Fill({frame.x, y, frame.width, kLine}, {});
    for (float x : {frame.x, frame.Right() - kLine})
        canvas.Fill({x, frame.y, kLine, frame.height}, {});
    const auto knob = Texture::Get("ui/round");
    for (float x : {frame.x, frame.Right()}) {
        for (float y : {frame.y, frame.Top()})
            canvas.Picture(*knob, Rect::Around({x, y}, {kKnob, kKnob}), {});
    }
}

void ImageCropperDialog::Arrange() {
    const Vec2 native = photo->NativeSize(), free = room->Size();
    // The smaller ratio lets both sides fit: 800 by 600 in a room of 400 by 400 becomes 400 by
    // 300. Without a picture there is nothing to divide by.
    if (native.x > 0) photo->size = native * std::min(free.x / native.x, free.y / native.y);
}

void ImageCropperDialog::OnCrop() {
    onCropped(frame->Part());
    Close();
}
