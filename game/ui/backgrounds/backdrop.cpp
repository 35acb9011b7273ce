/*
 * Draws one landscape, or two while a change runs: the former one, kept in `before_`, lies below,
 * and the new one gains strength over it. `ChangeTo` sets this up and lets a tween drive
 * `arrived_` from 0 to 1, which `Draw` turns into alpha. `DawnTo` uses the same tween but spreads
 * the alpha over a mesh. Each picture gets its own box, so the two may differ in size.
 */
#include "game/ui/backgrounds/backdrop.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"

SCENE_CLASS(Backdrop, Picture, centred)

namespace {

// A dawn's light is given on a grid, in parts of the picture's height from its horizon.
constexpr int kColumns = 8;
constexpr int kRows = 16;
constexpr float kHorizon = 0.45f;
constexpr float kFarthest = 0.62f;
constexpr float kSoftness = 0.45f;   // Of the light's edge.

// Flat at both ends, and clamped because `DrawDawn` passes values outside 0 to 1.
float Smooth(float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

}   // namespace

std::vector<int> GridTriangles(int columns, int rows) {
    std::vector<int> indices;
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // A row has one vertex more than it has columns. With 8 columns, row 1 and column 2
            // give here = 11 and next = 20, so the triangles are 11, 12, 20 and 20, 12, 21.
            const int here = row * (columns + 1) + column, next = here + columns + 1;
            for (int corner : {here, here + 1, next, next, here + 1, next + 1})
                indices.push_back(corner);
        }
    }
    return indices;
}

void Backdrop::Draw(Canvas& canvas) {
    if (isCovered) return;
    if (before_) canvas.Picture(*before_, BoxOf(*before_), color);
    if (!GetTexture()) return;
    // `dawns_` stays set after a dawn; without `before_` the picture is drawn whole again.
    if (before_ && dawns_) return DrawDawn(canvas);
    canvas.Picture(*GetTexture(), BoxOf(*GetTexture()),
                   color.WithAlpha(color.a * Smooth(arrived_)));
}

void Backdrop::DrawDawn(Canvas& canvas) const {
    const Rect box = BoxOf(*GetTexture());
    std::vector<Vertex> vertices;
    for (int row = 0; row <= kRows; ++row) {
        for (int column = 0; column <= kColumns; ++column) {
            const Vec2 part{column / float{kColumns}, row / float{kRows}};   // From below.
            const Vec2 at = box.Size() * part;
            const float far = Distance(at, {box.width / 2, box.height * kHorizon}) / box.height;
            // At 0 no vertex has light. At 1 this is 1.07, so a vertex 0.62 heights away is just
            // full: (1.07 - 0.62) / 0.45 = 1.
            const float reached = arrived_ * (kFarthest + kSoftness);
            vertices.push_back({Vec2{box.x, box.y} + at,
                                color.WithAlpha(color.a * Smooth((reached - far) / kSoftness)),
                                {part.x, 1 - part.y}});
        }
    }
    canvas.Mesh(vertices, GridTriangles(kColumns, kRows), GetTexture().get());
}

void Backdrop::ChangeTo(Sprite picture, float seconds) {
    if (picture == GetTexture()) return;
    // An older tween would go on writing `arrived_` and drop `before_` too early.
    KillTweens(*this, Tweened::Value);
    // Taken before `SetTexture` replaces it. With 0 seconds there is none, and the new picture
    // stands at once.
    before_ = seconds > 0 ? GetTexture() : nullptr;
    SetTexture(std::move(picture));
    arrived_ = 1;
    dawns_ = false;
    if (!before_) return;
    ValueTo(*this, 0, 1, seconds, [this](float part) { arrived_ = part; })
        .With(Ease::Linear)
        .Then([this] { before_ = nullptr; });
}

void Backdrop::DawnTo(Sprite picture, float seconds) {
    ChangeTo(std::move(picture), seconds);
    // Must follow `ChangeTo`, which resets it.
    dawns_ = true;
}

Rect Backdrop::BoxIn(const Rect& view, const Texture& picture, bool isCentred) {
    const Vec2 native = picture.Size();
    if (isCentred) {
        // The larger scale leaves no gap: a 1000 x 1000 photo in a 400 x 800 view is scaled by
        // 0.8, and 200 units are cut off at each side.
        const float cover = std::max(view.width / native.x, view.height / native.y);
        return Rect::Around(view.Middle(), native * cover);
    }
    Vec2 size = native * (kWidth / native.x);
    // Never below 1, so a small screen cuts the picture instead of shrinking it. At 860 x 1600 in
    // a view 1000 wide and 900 high, it grows to about 1000 x 1860.
    size = size * std::max({1.0f, view.width / size.x, view.height / size.y});
    return {view.Middle().x - size.x / 2, view.y, size.x, size.y};
}
