#pragma once

#include "engine/core/component.h"
#include "engine/core/place.h"

// Places its children side by side, before each drawing. Hidden ones don't count, and those that
// fill it (a background) are left alone. Their scale doesn't count, so that one may grow without
// pushing the others. In a direction where it has no size of its own it is as
// large as its content.
class Box : public Component {
public:
    Vec2 spacing{12, 12};
    Sides padding;
    Place align = Place::Middle;   // Of the children, where there is room to spare.

    // At once instead of before the next drawing, with all that stands in it.
    void ArrangeNow();

    void Arrange() override;
    Vec2 PreferredSize() const override;

protected:
    struct Item {
        Component* component;
        Vec2 size;
        Rect box;   // Where it goes, from the lower left corner of the content.
    };
    // Fills in the boxes, and returns the size of the whole.
    virtual Vec2 LayOut(std::vector<Item>& items) const = 0;
    // What a child is made as wide or as high as before it is measured; 0 leaves it alone.
    virtual Vec2 Stretched(Vec2 inner) const { return inner * 0.0f; }

private:
    std::vector<Item> Items() const;

    Vec2 fitted_;   // The size that it gave itself.
};

// From left to right.
class Row : public Box {
public:
    bool stretches = false;   // Children become as high as the row.

protected:
    Vec2 LayOut(std::vector<Item>& items) const override;
    Vec2 Stretched(Vec2 inner) const override { return {0, stretches ? inner.y : 0}; }
};

// From top to bottom.
class Column : public Box {
public:
    bool stretches = false;        // Children become as wide as the column.
    Color lineColor{1, 1, 1, 0};   // Of a line between two children.
    float lineInset = 20;          // How far it ends before the sides.

    void DrawOver(Canvas& canvas) override;

protected:
    Vec2 LayOut(std::vector<Item>& items) const override;
    Vec2 Stretched(Vec2 inner) const override { return {stretches ? inner.x : 0, 0}; }
};

// Rows of equal cells, from the upper left.
class Grid : public Box {
public:
    int columns = 3;
    Vec2 cell;                // 0: as the largest child.
    bool stretches = false;   // Children become as large as a cell.

protected:
    Vec2 LayOut(std::vector<Item>& items) const override;
    Vec2 Stretched(Vec2) const override { return stretches ? cell : Vec2{}; }
};
