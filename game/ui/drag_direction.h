#pragma once

#include "engine/core/component.h"

// Tells which way the player swiped over it. An upward swipe sends the notification banner away.
class DragDirection : public Component {
public:
    enum class DraggedDirection { Up, Down, Right, Left };
    static DraggedDirection Of(Vec2 drag);

    void OnDragEnd(const Pointer& pointer) override;
    Touches TakenTouches() const override { return Touches::Drags; }
};
