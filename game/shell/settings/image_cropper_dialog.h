#pragma once

#include "game/shell/dialog.h"

// The part of a photo that is kept: a frame in the screen's shape, moved by its middle and sized by
// its corners. It lies over the photo, as large as that.
class CropFrame : public Component {
public:
    // What it surrounds, in fractions of the photo from its upper left corner.
    Rect Part() const { return {part_.x, 1 - part_.Top(), part_.width, part_.height}; }

    void Arrange() override;
    void OnPress(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void Draw(Canvas& canvas) override;
    Touches TakenTouches() const override { return Touches::Drags; }
    Rect TouchArea() const override;

private:
    Rect Frame() const;   // On the canvas, as `Area`.
    void SetFrame(const Rect& frame);

    Rect part_;         // In fractions, from the lower left corner.
    float shape_ = 0;   // Width by height, in fractions too.
    Vec2 held_;         // From the finger to the corner that it holds, or to the middle.
    Vec2 corner_;       // Which one: 1 1 is the upper right. 0 0: the whole frame.
};

// Crops a photo. `onCropped` comes before it closes; without it the player has left.
class ImageCropperDialog : public Dialog {
public:
    Ref<Picture> photo;
    Ref<CropFrame> frame;
    Ref<Component> room;   // Where the photo fits in.

    Signal<const Rect&> onCropped;   // The part, as `CropFrame::Part`.

    void Arrange() override;
    void OnCrop();
};
