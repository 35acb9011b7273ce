/*
 * Converts between pixels and canvas units, using the scale that Set works out.
 */
#include "engine/core/screen.h"

void Screen::Set(Vec2 pixels, float dpi, const Sides& insets) {
    pixels_ = pixels;
    dpi_ = dpi;
    // The smaller ratio wins, so the whole reference area fits: 1080 x 2400 pixels give 1.6875 and
    // a canvas of 640 x 1422.2.
    scale_ = std::min(pixels.x / kReference.x, pixels.y / kReference.y);
    size_ = pixels / scale_;
    insets_ = {insets.left / scale_, insets.top / scale_, insets.right / scale_,
               insets.bottom / scale_};
}

Vec2 Screen::Free() {
    return size_ - Vec2{insets_.left + insets_.right, insets_.top + insets_.bottom};
}

Vec2 Screen::FromPixels(Vec2 pixel) {
    return {(pixel.x - pixels_.x / 2) / scale_, (pixels_.y / 2 - pixel.y) / scale_};
}

Vec2 Screen::ToPixels(Vec2 world) {
    return {world.x * scale_ + pixels_.x / 2, pixels_.y / 2 - world.y * scale_};
}
