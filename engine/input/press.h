#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/input/touch.h"

bool TakesDrags(const Component& component);
// Calls one of the touch functions of a component and of its behaviours; it may go meanwhile.
void TellTouch(Component& component, void (Object::*function)(const Pointer&), const Pointer& at);

// What one finger does to the components that it lands on, from its coming down to its leaving.
//
// The topmost component and the ones around it that take drags hear OnPress. A click is one that
// ends where it began. When the finger moves on, the innermost that takes a drag in that direction
// gets it, and all others are let go. Whoever was pressed is released exactly once.
class Press {
public:
    void Follow(TouchPhase phase, Vec2 position);
    void ForgetClick();

private:
    void Begin();
    void Move();
    void End(bool cancelled);
    void DropWhatWentAway();
    void Release(size_t index);
    Component* Dragger(Vec2 way) const;

    Pointer pointer_;
    std::vector<Ref<Component>> pressed_;   // Who is to be released, from the inside.
    Ref<Component> clicked_;                // Who is clicked if the finger leaves it now.
    Ref<Component> dragged_;
};
