/*
 * Rubs a picture away under the finger. Presses and drags hand points to Rub, which lays a grid at
 * the first touch, thins it along the stroke and strikes off the check points that it came near;
 * Draw builds a mesh from what is left. An empty grid stands for an untouched cover, drawn as a
 * plain picture, and Cover goes back to that.
 */
#include "game/monetization/shop/scratch.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/input/touch.h"

SCENE_CLASS(Scratch, Picture)

namespace {

constexpr float kBrush = 23;   // Radius.
constexpr float kSoft = 3;     // Of the brush's edge.
constexpr float kCell = 3;
constexpr float kNear = 34;   // A check point counts, though a corner of it is still covered.
constexpr int kCheckColumns = 5;
constexpr int kCheckRows = 2;
constexpr float kWordsFade = 0.15f;

float Distance(Vec2 point, Vec2 from, Vec2 to) {
    const Vec2 way = to - from, off = point - from;
    const float length = way.x * way.x + way.y * way.y;
    // How far along the segment the nearest point lies, 0 at its start and 1 at its end. A press
    // has a segment of no length, which would divide by zero.
    const float part = length > 0 ? (off.x * way.x + off.y * way.y) / length : 0;
    return (off - way * std::clamp(part, 0.0f, 1.0f)).Length();
}

}   // namespace

void Scratch::Cover() {
    strength_.clear();
    last_.reset();
    alpha = 1;
    for (Component* child : Children()) {
        // A fade still running from the first touch would go on pulling the child towards 0.
        KillTweens(*child, Tweened::Alpha);
        child->alpha = 1;
    }
}

void Scratch::OnPress(const Pointer& pointer) {
    last_.reset();
    Rub(pointer.position);
}

void Scratch::OnRelease(const Pointer&) {
    last_.reset();
}

void Scratch::OnDrag(const Pointer&) {
    for (Vec2 point : Touch::Path())
        Rub(point);
}

void Scratch::Rub(Vec2 world) {
    if (IsComplete()) return;
    const Rect area = Area();
    if (strength_.empty()) {
        // Strengths sit at corners, so there is one more than there are cells: a width of 100
        // takes 34 cells and 35 columns.
        columns_ = static_cast<int>(std::ceil(area.width / kCell)) + 1;
        rows_ = static_cast<int>(std::ceil(area.height / kCell)) + 1;
        strength_.assign(static_cast<size_t>(columns_) * rows_, 1);
        checkPoints_.clear();
        // Each stands in the middle of its share: with a width of 100, at 10, 30, 50, 70 and 90,
        // in two rows.
        for (int i = 0; i < kCheckColumns * kCheckRows; ++i)
            checkPoints_.push_back(
                {area.x + area.width * (i % kCheckColumns + 0.5f) / kCheckColumns,
                 area.y + area.height * (i / kCheckColumns + 0.5f) / kCheckRows});
        for (Component* child : Children())
            FadeTo(*child, 0, kWordsFade);
        onBeginScratch();
    }
    // The first point of a touch has none before it and is rubbed as a dot.
    const Vec2 to = FromWorld(world), from = last_.value_or(to);
    last_ = to;
    Uncover(from, to);
    std::erase_if(checkPoints_, [&](Vec2 point) { return Distance(point, from, to) <= kNear; });
    if (checkPoints_.empty()) onCompleteScratch();
}

void Scratch::Uncover(Vec2 from, Vec2 to) {
    const Rect area = Area();
    // A stroke may reach outside the area; the floor at 0 and the loops' upper limits keep it on
    // the grid.
    const auto cell = [](float way) { return std::max(0, static_cast<int>(way / kCell)); };
    const Vec2 low{std::min(from.x, to.x) - kBrush - area.x,
                   std::min(from.y, to.y) - kBrush - area.y};
    const Vec2 high{std::max(from.x, to.x) + kBrush - area.x,
                    std::max(from.y, to.y) + kBrush - area.y};
    for (int row = cell(low.y); row < std::min(rows_, cell(high.y) + 1); ++row) {
        for (int column = cell(low.x); column < std::min(columns_, cell(high.x) + 1); ++column) {
            const Vec2 corner{area.x + column * kCell, area.y + row * kCell};
            // Nothing is left up to 20 units from the stroke, all from 23 on, and half at 21.5.
            const float left = (Distance(corner, from, to) - kBrush + kSoft) / kSoft;
            float& strength = strength_[static_cast<size_t>(row) * columns_ + column];
            // It only sinks, so a later stroke further off can't bring back what is gone.
            strength = std::min(strength, std::max(left, 0.0f));
        }
    }
}

void Scratch::Draw(Canvas& canvas) {
    if (strength_.empty()) return Picture::Draw(canvas);
    const Rect area = Area(), whole = GetTexture()->WithPad(area);
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    const auto at = [&](int column, int row) {
        return strength_[static_cast<size_t>(row) * columns_ + column];
    };
    const auto add = [&](int column, int row) {
        // The grid is rounded up to whole cells, so its last corners may lie outside and are
        // pulled in to the edge.
        const Vec2 corner{std::min(area.x + column * kCell, area.Right()),
                          std::min(area.y + row * kCell, area.Top())};
        vertices.push_back(
            {corner,
             color.WithAlpha(color.a * at(column, row)),
             {(corner.x - whole.x) / whole.width, (whole.Top() - corner.y) / whole.height}});
    };
    for (int row = 0; row + 1 < rows_; ++row) {
        const auto sum = [&](int column) { return at(column, row) + at(column, row + 1); };
        // The body may move right on over columns of full strength, where three sums of 2 make 6;
        // the next piece then begins where this one ended.
        for (int left = 0, right = 1; right < columns_; left = right++) {
            if (sum(left) + sum(right) <= 0) continue;
            // What nobody has touched is one piece.
            while (right + 1 < columns_ && sum(left) + sum(right) + sum(right + 1) >= 6)
                ++right;
            const int first = static_cast<int>(vertices.size());
            add(left, row), add(right, row), add(right, row + 1), add(left, row + 1);
            indices.insert(indices.end(),
                           {first, first + 1, first + 2, first, first + 2, first + 3});
        }
    }
    canvas.Mesh(vertices, indices, GetTexture().get());
}
