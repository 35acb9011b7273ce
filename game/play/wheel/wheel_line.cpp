/*
 * Paints the line as ribbons laid one on the other, from the shadow up to the face. The order
 * makes the relief: each later band covers the middle of the one below and leaves its rim in view.
 */
#include "game/play/wheel/wheel_line.h"

#include "engine/draw/canvas.h"
#include "engine/draw/ribbon.h"
#include "game/play/play_host.h"
#include "game/ui/colors.h"

namespace {

constexpr Vec2 kShadowShift{1.6f, -4};
// All seven overlap in the middle, which gets an opacity of about 0.28 at full alpha, while the
// outermost rim has just 0.045.
constexpr float kShadowWidths[] = {5, 9, 12, 15, 18, 21, 25};   // One on the other: a soft edge.
constexpr Color kShadow = Colors::Night.WithAlpha(0.045f);
constexpr float kLightEdge = 18.4f;   // Around all colours on dark boards.
constexpr float kUnderside = 16;
constexpr float kFace = 14.4f;
constexpr Vec2 kFaceShift{-0.4f, 1.4f};

Color Shaded(Color color, float shade) {
    return color * Color{shade, shade, shade};
}

}   // namespace

void DrawWheelLine(Canvas& canvas, std::span<const Vec2> line, float alpha) {
    if (alpha <= 0 || line.size() < 2) return;
    const auto stroke = [&](float width, Vec2 shift, Color color) {
        std::vector<RibbonPoint> band;
        for (Vec2 point : line)
            band.push_back({point + shift, width, color.WithAlpha(color.a * alpha)});
        DrawRibbon(canvas, band, true);
    };
    for (float width : kShadowWidths)
        stroke(width, kShadowShift, kShadow);
    const Color filled = PlayHost::Current().FilledCell();
    // Wider than the underside by 2.4, so 1.2 of it shows on each side.
    if (!PlayHost::Current().WhiteCells()) stroke(kLightEdge, {}, Lerp(filled, Color{}, 0.42f));
    stroke(kUnderside, {}, Shaded(filled, 0.72f));
    stroke(kFace, kFaceShift, Shaded(filled, 0.95f));
}
