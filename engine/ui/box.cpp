/*
 * Sizes and positions the children of a box in one pass from measuring to placing. `Arrange`
 * stretches and arranges the children, has `Items` measure them, lets the subclass's `LayOut` give
 * out the cells, and then turns these into positions. `PreferredSize` takes the same measurements
 * but moves nothing. `fitted_` carries over from one pass to the next which directions follow the
 * content.
 */
#include "engine/ui/box.h"

#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"

SCENE_CLASS(Box, Component, spacing, padding, align)
SCENE_CLASS(Row, Box, stretches)
SCENE_CLASS(Column, Box, stretches, lineColor, lineInset)
SCENE_CLASS(Grid, Box, columns, cell, stretches)

namespace {

// The parent goes first, as it may set the sizes that its children go by. Children that fill a
// box, which `Box::Arrange` skips, are reached here too.
void ArrangeAll(Component& subtree) {
    subtree.Arrange();
    for (const auto& child : subtree.OwnedChildren()) {
        if (child->ActiveSelf()) ArrangeAll(*child);
    }
}

}   // namespace

void Box::ArrangeNow() {
    ArrangeAll(*this);
}

std::vector<Box::Item> Box::Items() const {
    std::vector<Item> items;
    for (const auto& child : OwnedChildren()) {
        if (!child->ActiveSelf() || child->fill != Fill::None) continue;
        Vec2 needed = child->size;
        if (needed.x == 0 || needed.y == 0) {
            Vec2 preferred = child->PreferredSize();
            if (needed.x == 0) needed.x = preferred.x;
            if (needed.y == 0) needed.y = preferred.y;
        }
        items.push_back({child.get(), needed, {}});
    }
    return items;
}

Vec2 Box::PreferredSize() const {
    auto items = Items();
    return LayOut(items) + Vec2{padding.left + padding.right, padding.top + padding.bottom};
}

void Box::Arrange() {
    // A size that still equals the one given last time follows the content; a size set from
    // outside differs, and is kept.
    bool fitsX = size.x == fitted_.x, fitsY = size.y == fitted_.y;
    bool filledX = fill == Fill::X || fill == Fill::Both;
    bool filledY = fill == Fill::Y || fill == Fill::Both;
    Vec2 inner = Size() - Vec2{padding.left + padding.right, padding.top + padding.bottom};
    // Where the box follows its content, its inner size is merely the last result. Stretching
    // children to that would keep the box from ever shrinking again.
    Vec2 stretched = Stretched({fitsX && !filledX ? 0 : inner.x, fitsY && !filledY ? 0 : inner.y});
    for (const auto& child : OwnedChildren()) {
        if (!child->ActiveSelf() || child->fill != Fill::None) continue;
        if (stretched.x > 0) child->size.x = stretched.x;
        if (stretched.y > 0) child->size.y = stretched.y;
        child->Arrange();   // Its own size follows from what it holds.
    }

    // Measured after the children's own `Arrange`, which may have changed their sizes.
    auto items = Items();
    Vec2 content = LayOut(items);
    if (fitsX) fitted_.x = size.x = content.x + padding.left + padding.right;
    if (fitsY) fitted_.y = size.y = content.y + padding.top + padding.bottom;

    Rect area = Area();
    Vec2 room{area.width - padding.left - padding.right - content.x,
              area.height - padding.top - padding.bottom - content.y};
    // Room is negative when the content is larger than the box; it then sticks out, shared between
    // the sides by the same fraction.
    Vec2 corner = Vec2{padding.left, padding.bottom} + room * FractionOf(align);
    for (const Item& item : items) {
        Component& child = *item.component;
        // In a cell 100 wide, an item of 40 with a fraction of 0.5 starts at 30; a pivot of 0.5
        // adds 20, so its pivot lands at 50.
        Vec2 place = corner + Vec2{item.box.x, item.box.y} +
                     (item.box.Size() - item.size) * FractionOf(align) + item.size * child.pivot;
        child.position = place - child.anchor * area.Size();
    }
}

Vec2 Row::LayOut(std::vector<Item>& items) const {
    Vec2 whole;
    for (const Item& item : items)
        whole.y = std::max(whole.y, item.size.y);
    // Widths of 40 and 60 with a spacing of 12 give boxes at 0 and 52, and a whole of 112.
    for (Item& item : items) {
        if (&item != &items.front()) whole.x += spacing.x;
        item.box = {whole.x, 0, item.size.x, whole.y};
        whole.x += item.size.x;
    }
    return whole;
}

void Column::DrawOver(Canvas& canvas) {
    if (lineColor.a <= 0) return;
    Rect area = Area();
    const Component* above = nullptr;
    for (const auto& child : OwnedChildren()) {
        if (!child->ActiveSelf() || child->fill != Fill::None) continue;
        if (above) {
            float top = child->ToParent().y + child->Area().Top();
            canvas.Fill(
                {area.x + lineInset, top + spacing.y / 2 - 1, area.width - 2 * lineInset, 2},
                lineColor);
        }
        above = child.get();
    }
}

Vec2 Column::LayOut(std::vector<Item>& items) const {
    Vec2 whole;
    for (const Item& item : items)
        whole.x = std::max(whole.x, item.size.x);
    // The last child gets y = 0. Heights of 30 and 50 with a spacing of 12 put the second at 0 and
    // the first at 62, 92 in all.
    for (size_t i = items.size(); i-- > 0;) {   // From below, as y counts.
        items[i].box = {0, whole.y, whole.x, items[i].size.y};
        whole.y += items[i].size.y + (i > 0 ? spacing.y : 0);
    }
    return whole;
}

Vec2 Grid::LayOut(std::vector<Item>& items) const {
    // Without children the sum at the end would come to minus one spacing.
    if (items.empty()) return {};
    Vec2 one = cell;
    for (const Item& item : items) {
        if (cell.x == 0) one.x = std::max(one.x, item.size.x);
        if (cell.y == 0) one.y = std::max(one.y, item.size.y);
    }
    int across = std::max(1, columns), count = static_cast<int>(items.size());
    // Rounded up: 7 children in 3 columns take 3 rows. The first row has the highest y, and child
    // 6 stands alone at y = 0.
    int rows = (count + across - 1) / across;
    Vec2 step = one + spacing;
    for (int i = 0; i < count; ++i) {
        items[i].box = {step.x * (i % across), step.y * (rows - 1 - i / across), one.x, one.y};
    }
    // Every step includes a spacing, so one too many is taken off. A single unfilled row is just
    // as wide as its children need.
    return Vec2{step.x * std::min(count, across), step.y * rows} - spacing;
}
