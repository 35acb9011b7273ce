#pragma once

#include "engine/anim/tween.h"
#include "engine/core/component.h"

// Shows a part of its content, which the finger or the mouse wheel moves.
//   ScrollView list { Column content { ... } }
// The content is the child of that name, else the first one, else a column that is made. It may be
// moved and resized by hand.
class ScrollView : public Component {
public:
    Ref<Component> content;
    bool horizontal = false;
    bool vertical = true;
    bool inertia = true;           // Glides on when the finger leaves.
    float deceleration = 0.135f;   // What is left of its speed after a second.
    float elasticity = 0.1f;       // Seconds to come back from beyond an end; 0: stops there.
    Vec2 velocity;                 // Canvas units a second.
    Sides fades;                   // So far from an edge the content fades out, while more follows.

    Signal<Vec2> changed;   // The content was moved, to this scroll position.
    Signal<> dragBegin;
    Signal<> drag;
    Signal<> dragEnd;

    ScrollView() { clips = true; }

    // From 0 to 1: left to right, and from the bottom (0) to the top (1).
    Vec2 ScrollPosition() const;
    void SetScrollPosition(Vec2 scroll);
    void GlideTo(Vec2 scroll, float seconds);
    void ScrollToTop() { SetScrollPosition({0, 1}); }
    void ScrollToBottom() { SetScrollPosition({0, 0}); }
    // Until the child stands in the middle, or as near to it as the ends allow.
    void ScrollTo(const Component& child, float seconds = 0);
    bool Dragged() const { return dragged_; }

    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnPress(const Pointer&) override;
    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;
    Touches TakenTouches() const override;
    Rect ClipArea() const override;
    Sides ClipFades() const override;

protected:
    // The content's box in this component's units, and moving it.
    virtual Rect ContentArea() const;
    virtual void MoveContent(Vec2 by);
    virtual void Measure();   // Brings the content's size up to date.
    void Halt();              // Ends every glide.

private:
    Vec2 Beyond(const Rect& whole) const;   // How far it has been drawn past its ends.
    void Put(Vec2 scroll);
    void MoveBy(Vec2 by);
    void TurnWheel(float seconds);
    void GlideOn(float seconds);
    void TellChange();

    Rect told_;
    std::vector<Vec2> trail_;   // The content's corner in the last frames of a drag.
    Vec2 grabbed_;              // The same when the drag began, and the finger.
    Vec2 grabbedAt_;
    Vec2 wheel_;   // Still to go.
    Tween glide_;
    bool dragged_ = false;
};
