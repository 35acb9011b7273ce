/*
 * Places a texture in the component's area and shows all or part of it. Draw first finds the box
 * that the whole picture would fill, then takes one of three ways: a mask goes to an Outline, a
 * partly filled radial picture to DrawRadial, and the rest is drawn as a plain box behind straight
 * cuts. The mask comes first, so it takes no account of a part to fill.
 */
#include "engine/draw/picture.h"

#include <numbers>

#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/outline.h"

SCENE_CLASS(Picture, Component, SetPicture, fit, filled, amount, mask, corner)

void Picture::SetPicture(PicturePath picture) {
    SetTexture(picture.path.empty() ? nullptr : Texture::Get(picture.path));
}

void Picture::SetTexture(std::shared_ptr<Texture> texture) {
    texture_ = std::move(texture);
    // Only a picture without any size takes the texture's own; once it has one, later textures are
    // drawn at that size.
    if (texture_ && size == Vec2{} && fill == Fill::None) SetNativeSize();
}

const std::string& Picture::Path() const {
    // Path() returns a reference, so the empty string must outlive the call.
    static const std::string none;
    return texture_ ? texture_->Path() : none;
}

Vec2 Picture::NativeSize() const {
    return texture_ ? texture_->Size() : Vec2{};
}

void Picture::Draw(Canvas& canvas) {
    const Vec2 native = NativeSize();
    const Rect area = Area();
    // A native size above 0 also means that there is a texture, so nothing below checks for one.
    if (amount <= 0 || native.x <= 0 || native.y <= 0 || area.Empty()) return;
    // A picture of 200 by 100 in an area of 100 by 100 gives 0.5 and 1: Inside takes the smaller
    // and becomes 100 by 50, Cover the larger and hangs over at 200 by 100.
    float across = area.width / native.x, down = area.height / native.y;
    Rect box = area;
    if (fit == Fit::Inside) box = Rect::Around(area.Middle(), native * std::min(across, down));
    if (fit == Fit::Cover) box = Rect::Around(area.Middle(), native * std::max(across, down));

    if (mask != Mask::None) {
        Outline shape = mask == Mask::Ellipse ? Outline::Ellipse(canvas, area)
                                              : Outline::Rounded(canvas, area, corner);
        shape.Fill(canvas, *texture_, box, color);
        return;
    }
    if (amount < 1 && filled == Filled::Radial) return DrawRadial(canvas, box);

    // Counted because each cut must be taken back after drawing, or it would also clip what comes
    // next.
    int cuts = 0;
    auto cut = [&](Vec2 from, Vec2 to) {
        canvas.Cut(from, to, area.Middle());
        ++cuts;
    };
    Vec2 low{area.x, area.y}, high{area.Right(), area.Top()};
    // Cuts off what hangs over, one line for each side of the area.
    if (fit == Fit::Cover) {
        cut(low, {low.x, high.y});
        cut(low, {high.x, low.y});
        cut(high, {low.x, high.y});
        cut(high, {high.x, low.y});
    }
    // FromRight with 0.3 cuts at 0.7 of the width and keeps the side that a point 1 unit further
    // right lies on. The part is measured on the area, not on the picture's box.
    if (amount < 1) {
        bool sideways = filled == Filled::FromLeft || filled == Filled::FromRight;
        bool fromEnd = filled == Filled::FromRight || filled == Filled::FromTop;
        float part = fromEnd ? 1 - amount : amount;
        Vec2 end = low + area.Size() * part;
        Vec2 inside = fromEnd ? end + Vec2{1, 1} : end - Vec2{1, 1};
        canvas.Cut(end, end + (sideways ? Vec2{0, 1} : Vec2{1, 0}), inside);
        ++cuts;
    }
    canvas.Picture(*texture_, box, color);
    while (cuts-- > 0)
        canvas.Uncut();
}

// A fan from the middle to the edge of the picture, clockwise from the top.
void Picture::DrawRadial(Canvas& canvas, const Rect& box) const {
    // Texture coordinates count over the padded box, while the fan turns around the middle of the
    // picture itself. The two middles may differ, so the corners' angles are worked out below.
    const Rect whole = texture_->WithPad(box);
    const Vec2 middle = box.Middle();
    const float pixel = 1 / canvas.PixelsPerUnit();
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    auto add = [&](Vec2 at, float strength) {
        vertices.push_back({at,
                            color.WithAlpha(color.a * strength),
                            {(at.x - whole.x) / whole.width, (whole.Top() - at.y) / whole.height}});
        return static_cast<int>(vertices.size()) - 1;
    };
    // Where a line from the middle leaves the picture.
    auto edge = [&](Vec2 to) {
        // The nearest of the four sides wins. `to` has length 1, so at least one side is always
        // met.
        float far = 1e9f;
        if (to.x > 0) far = std::min(far, (whole.Right() - middle.x) / to.x);
        if (to.x < 0) far = std::min(far, (whole.x - middle.x) / to.x);
        if (to.y > 0) far = std::min(far, (whole.Top() - middle.y) / to.y);
        if (to.y < 0) far = std::min(far, (whole.y - middle.y) / to.y);
        return middle + to * far;
    };
    auto direction = [](float part) {
        float angle = part * 2 * std::numbers::pi_v<float>;
        return Vec2{std::sin(angle), std::cos(angle)};
    };
    // The corners that the fan passes get a point of their own, or a straight line would cut them
    // off. For a square with equal padding and 0.4 these are 0, 0.125, 0.375 and 0.4.
    std::vector<float> parts{0, amount};
    for (Vec2 end : {Vec2{whole.Right(), whole.Top()}, Vec2{whole.Right(), whole.y},
                     Vec2{whole.x, whole.y}, Vec2{whole.x, whole.Top()}}) {
        float part =
            std::atan2(end.x - middle.x, end.y - middle.y) / (2 * std::numbers::pi_v<float>);
        // The left half comes out negative: -0.125 at the top left becomes 0.875.
        if (part < 0) part += 1;
        if (part < amount) parts.push_back(part);
    }
    // Triangles join neighbours in this list, so it must run clockwise.
    std::ranges::sort(parts);
    int center = add(middle, 1), last = -1;
    for (float part : parts) {
        int next = add(edge(direction(part)), 1);
        if (last >= 0) indices.insert(indices.end(), {center, last, next});
        last = next;
    }
    // Both ends fade over one pixel.
    for (float part : {0.0f, amount}) {
        Vec2 along = direction(part);
        // Sideways and away from the fan: back from its start, onwards from its end.
        Vec2 out = Vec2{-along.y, along.x} * (part == 0 ? pixel : -pixel);
        int a = add(middle, 1), b = add(edge(along), 1);
        int c = add(edge(along) + out, 0), d = add(middle + out, 0);
        indices.insert(indices.end(), {a, b, c, a, c, d});
    }
    canvas.Mesh(vertices, indices, texture_.get());
}
