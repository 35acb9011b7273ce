/*
 * Turns the phases of one finger into press, drag, release and click calls on components. Follow
 * takes a phase at a time, first drops what has closed meanwhile, then begins, moves or ends the
 * touch. `pressed_` runs from the innermost component outwards, and both the choice of a dragger
 * and the order of releases rest on that. Handlers may change things while they run, so fields are
 * emptied before the calls and references are checked again after them.
 */
#include "engine/input/press.h"

#include "engine/input/input.h"

namespace {

constexpr float kSlack = 12;   // Canvas units that a finger may wander within a click.

// One closed group on the way up to the root closes all that lies inside it.
bool Open(const Component& component) {
    for (const Component* group = &component; group; group = group->Parent()) {
        if (!group->interactable || !group->takesTouches) return false;
    }
    return component.Active();
}

}   // namespace

bool TakesDrags(const Component& component) {
    auto touches = component.TakenTouches();
    return touches != Component::Touches::None && touches != Component::Touches::Clicks;
}

void TellTouch(Component& component, void (Object::*function)(const Pointer&), const Pointer& at) {
    component.ForSelfAndBehaviours([&](Object& object) { (object.*function)(at); });
}

void Press::Follow(TouchPhase phase, Vec2 position) {
    if (phase == TouchPhase::None) return;
    // Must come before the position is overwritten: from (10, 0) to (13, 4) the delta is (3, 4). A
    // finger that has just come down has no earlier position to compare with.
    pointer_.delta = phase == TouchPhase::Began ? Vec2{} : position - pointer_.position;
    pointer_.position = position;
    DropWhatWentAway();
    switch (phase) {
        case TouchPhase::Began:
            return Begin();
        case TouchPhase::Moved:
            return Move();
        case TouchPhase::Ended:
            return End(false);
        case TouchPhase::Cancelled:
            return End(true);
        default:
            return;
    }
}

void Press::ForgetClick() {
    Ref<Component> clicked = std::exchange(clicked_, nullptr);
    auto held = std::ranges::find(pressed_, clicked);
    // One that takes drags stays pressed, since it may still become the dragger.
    if (clicked && !TakesDrags(*clicked) && held != pressed_.end())
        Release(held - pressed_.begin());
}

void Press::Begin() {
    // Lets go of whatever an earlier touch still holds, without a click.
    End(true);
    pointer_.start = pointer_.position;
    Component* top = Input::TopAt(pointer_.position);
    if (top && Open(*top)) {
        clicked_ = top;
        pressed_.push_back(top);
    }
    for (Component* around = top ? top->Parent() : nullptr; around; around = around->Parent()) {
        if (TakesDrags(*around) && Open(*around)) pressed_.push_back(around);
    }
    // Goes through a copy, because a handler that gets to ForgetClick erases from `pressed_`.
    for (const auto& component : std::vector(pressed_)) {
        if (component) TellTouch(*component, &Object::OnPress, pointer_);
    }
}

void Press::Move() {
    if (!dragged_) {
        Vec2 way = pointer_.position - pointer_.start;
        // A way of (8, 8) is about 11.3 long and still within a click; (9, 9) is about 12.7 and
        // looks for a dragger. If nobody takes that direction, the click stays possible and the
        // next move asks again.
        Component* dragger = way.Length() > kSlack ? Dragger(way) : nullptr;
        if (dragger) {
            dragged_ = dragger;
            clicked_ = nullptr;
            // Backwards, as Release erases the entry and shifts those behind it.
            for (size_t i = pressed_.size(); i-- > 0;) {
                if (pressed_[i] != dragged_) Release(i);
            }
            // Asked again, since the releases above ran handlers that may have removed the
            // dragger.
            if (dragged_) TellTouch(*dragged_, &Object::OnDragBegin, pointer_);
        }
    }
    if (dragged_) return TellTouch(*dragged_, &Object::OnDrag, pointer_);
    if (!clicked_ || TakesDrags(*clicked_)) return;

    // It comes up while the finger is beside it.
    bool over = clicked_->TouchArea().Holds(clicked_->FromWorld(pointer_.position));
    auto held = std::ranges::find(pressed_, clicked_);
    if (!over && held != pressed_.end()) {
        Release(held - pressed_.begin());
    } else if (over && held == pressed_.end()) {
        // Back to the front, where the innermost belongs.
        pressed_.insert(pressed_.begin(), clicked_);
        TellTouch(*clicked_, &Object::OnPress, pointer_);
    }
}

void Press::End(bool cancelled) {
    bool held = std::ranges::find(pressed_, clicked_) != pressed_.end();
    Ref<Component> clicked = std::exchange(clicked_, nullptr);
    // A click needs a component that is still pressed and is the topmost one where the finger
    // leaves. Whoever is dragged never gets here as clicked, because Move has emptied `clicked_`.
    if (!held || cancelled || Input::TopAt(pointer_.position) != clicked.Get()) clicked = nullptr;
    if (Ref<Component> dragged = std::exchange(dragged_, nullptr)) {
        TellTouch(*dragged, &Object::OnDragEnd, pointer_);
    }
    while (!pressed_.empty())
        Release(0);
    // The order is OnDragEnd, OnRelease, OnClick. A component that went away during the first two
    // is null by now and isn't clicked.
    if (!clicked) return;
    Input::isClicking = true;
    TellTouch(*clicked, &Object::OnClick, pointer_);
    Input::isClicking = false;
}

// Hidden or closed to touches since the last frame.
void Press::DropWhatWentAway() {
    for (size_t i = pressed_.size(); i-- > 0;) {
        if (pressed_[i] && Open(*pressed_[i])) continue;
        // The end of the drag is told before the release, as in End.
        if (dragged_ && pressed_[i] == dragged_) {
            Ref<Component> dragged = std::exchange(dragged_, nullptr);
            TellTouch(*dragged, &Object::OnDragEnd, pointer_);
        }
        if (pressed_[i] == clicked_) clicked_ = nullptr;
        Release(i);
    }
}

void Press::Release(size_t index) {
    // Copied and erased before the call, so that a handler coming back here doesn't find it and
    // release it twice.
    Ref<Component> component = pressed_[index];
    pressed_.erase(pressed_.begin() + index);
    if (component) TellTouch(*component, &Object::OnRelease, pointer_);
}

Component* Press::Dragger(Vec2 way) const {
    // A way of (10, -7) is sideways and suits `Drags` or `DragsX`; an exact diagonal counts as
    // sideways too.
    bool sideways = std::abs(way.x) >= std::abs(way.y);
    for (const auto& component : pressed_) {
        if (!component) continue;
        auto touches = component->TakenTouches();
        if (touches == Component::Touches::Drags) return component.Get();
        if (touches == (sideways ? Component::Touches::DragsX : Component::Touches::DragsY)) {
            return component.Get();
        }
    }
    return nullptr;
}
