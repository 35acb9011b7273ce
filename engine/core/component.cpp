/*
 * Keeps the tree of components, works out where each one stands and tells World when one becomes
 * active or inactive. Parents own their children through unique_ptr, so moving a child means
 * handing over that pointer. Changes of parent or visibility compare Active before and after, and
 * call Sleep or Wake only when it differs. Geometry is not stored: Size, Area and the transforms
 * are computed on each call from the fields and the parent's own results.
 */
#include "engine/core/component.h"

#include <numbers>

#include "engine/core/layout.h"
#include "engine/core/scene_class.h"
#include "engine/core/world.h"

SCENE_CLASS(Component, Object, scale, rotation, color, alpha, interactable, takesTouches, clips,
            blocksTouches)
SCENE_CLASS(Behaviour, Object)

std::vector<Component*> Component::Children() const {
    std::vector<Component*> children;
    children.reserve(children_.size());
    for (const auto& child : children_)
        children.push_back(child.get());
    return children;
}

Component* Component::Child(int index) const {
    return index >= 0 && index < ChildCount() ? children_[index].get() : nullptr;
}

// For "panel/title" this finds the first "panel" and then looks for "title" below it. If that
// fails, no other "panel" is tried.
Component* Component::Find(std::string_view path) const {
    size_t slash = path.find('/');
    if (slash != std::string_view::npos) {
        Component* first = Find(path.substr(0, slash));
        return first ? first->Find(path.substr(slash + 1)) : nullptr;
    }
    // Direct children go first, so a near one wins over a deeper one of the same name in an
    // earlier branch.
    for (const auto& child : children_) {
        if (child->name == path) return child.get();
    }
    for (const auto& child : children_) {
        if (Component* found = child->Find(path)) return found;
    }
    return nullptr;
}

int Component::SiblingIndex() const {
    if (!parent_) return 0;
    auto own = std::ranges::find(parent_->children_, this, &std::unique_ptr<Component>::get);
    return static_cast<int>(own - parent_->children_.begin());
}

void Component::SetSiblingIndex(int index) {
    if (!parent_) return;
    auto& siblings = parent_->children_;
    // An index out of range is clamped to the first or last place.
    int from = SiblingIndex(), to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    auto begin = siblings.begin();
    // Moving B from 1 to 3 in A B C D rotates the last three and gives A C D B; the siblings
    // between keep their order.
    if (from < to) std::rotate(begin + from, begin + from + 1, begin + to + 1);
    if (to < from) std::rotate(begin + to, begin + from, begin + from + 1);
}

// Does nothing for a component without a parent, for one that is removed, or when the parent stays
// the same.
void Component::SetParent(Component& parent, bool keepPlaceOnScreen) {
    if (!parent_ || Removed() || parent.Removed() || &parent == parent_) return;
    for (const Component* above = &parent; above; above = above->parent_) {
        if (above == this) return;   // It cannot stand in itself.
    }
    // Both are read before the move, since they depend on the old parent.
    bool wasActive = Active();
    Vec2 world = WorldPosition();
    auto& siblings = parent_->children_;
    auto own = std::ranges::find(siblings, this, &std::unique_ptr<Component>::get);
    // Ownership is taken out before the erase, which would otherwise delete this component.
    std::unique_ptr<Component> self = std::move(*own);
    siblings.erase(own);
    parent_ = &parent;
    parent.children_.push_back(std::move(self));
    // Needs the new parent_, as the place is worked out within it.
    if (keepPlaceOnScreen) SetWorldPosition(world);
    if (wasActive && !Active()) World::Sleep(*this);
    if (!wasActive && Active()) World::Wake(*this);
}

Component& Component::AddNew(const ClassInfo& info, std::string_view childName) {
    std::unique_ptr<Component> child(static_cast<Component*>(World::Make(info).release()));
    child->name = childName;
    return World::Adopt(*this, std::move(child));
}

Behaviour& Component::AttachNew(const ClassInfo& info) {
    std::unique_ptr<Behaviour> made(static_cast<Behaviour*>(World::Make(info).release()));
    // Until here owner_ is null, so a behaviour's constructor must not call Owner().
    made->owner_ = this;
    Behaviour& behaviour = *made;
    behaviours_.push_back(std::move(made));
    // Wake is called for the whole component, although it was active before.
    if (Active()) World::Wake(*this);
    return behaviour;
}

Component* Component::Build(std::string_view layout) {
    return Layouts::Build(layout, *this);
}

void Component::Destroy() {
    World::Remove(*this);
}

void Component::DestroyChildren() {
    // The loop ends because World::Remove takes the child out of children_. Going from the back
    // leaves the others in their places.
    while (!children_.empty())
        World::Remove(*children_.back());
}

void Component::DestroyAfter(float seconds) {
    CallLater("Destroy", seconds, [this] { Destroy(); });
}

void Component::SetActive(bool shown) {
    SetShown(shown, withheld_);
}
void Component::Withhold(bool withheld) {
    SetShown(shown_, withheld);
}

// Both reasons for hiding meet here. Showing a component that is still withheld changes the flag,
// but wakes nothing.
void Component::SetShown(bool shown, bool withheld) {
    if ((shown == shown_ && withheld == withheld_) || Removed()) return;
    const bool wasActive = Active();
    shown_ = shown;
    withheld_ = withheld;
    if (wasActive && !Active()) World::Sleep(*this);
    if (!wasActive && Active()) World::Wake(*this);
}

void Component::Raise(Layer layer, int order) {
    // Remembers the state before the first Raise, so raising twice still goes back to the start.
    // The outer optional says whether it is raised, the inner one whether it had a sorting of its
    // own.
    if (!sortingBefore_) sortingBefore_ = sorting;
    sorting = Sorting{layer, order};
}

void Component::PutBack() {
    if (!sortingBefore_) return;
    sorting = *sortingBefore_;
    sortingBefore_.reset();
}

Sorting Component::DrawnAt() const {
    for (const Component* component = this; component; component = component->parent_) {
        if (component->sorting) return *component->sorting;
    }
    return {};
}

Vec2 Component::Size() const {
    if (fill == Fill::None || !parent_) return size;
    Vec2 outer = parent_->Size();
    Vec2 own = size;
    // In a parent 200 wide with margins of 10 and 30 the width is 160. With Fill::X the height
    // stays that of `size`, and the other way round.
    if (fill != Fill::Y) own.x = outer.x - margins.left - margins.right;
    if (fill != Fill::X) own.y = outer.y - margins.top - margins.bottom;
    return own;
}

Rect Component::Area() const {
    Vec2 box = Size();
    // A box of 100 by 40 with its pivot in the middle starts at -50, -20.
    return {-pivot.x * box.x, -pivot.y * box.y, box.x, box.y};
}

// Finds where the pivot lies as seen from the parent's pivot, then adds scale and rotation around
// it.
Transform Component::ToParent() const {
    Vec2 place = position;
    if (parent_) {
        Rect outer = parent_->Area();
        Vec2 at = anchor;
        if (fill != Fill::None) {
            // The pivot's point of the filled area.
            if (fill != Fill::Y) {
                // A filled axis ignores the anchor and counts from the parent's edge. In a parent
                // 200 wide, pivots in the middle and margins 10 and 30, place.x grows by 10 + 0.5
                // * 160 = 90; from the edge at -100 that gives -10, the middle of the filled
                // strip.
                at.x = 0;
                place.x += margins.left + pivot.x * (outer.width - margins.left - margins.right);
            }
            if (fill != Fill::X) {
                at.y = 0;
                place.y += margins.bottom + pivot.y * (outer.height - margins.top - margins.bottom);
            }
        }
        place += Vec2{outer.x + at.x * outer.width, outer.y + at.y * outer.height} + parent_->shift;
    }
    // Without rotation the sine and cosine are spared.
    if (rotation == 0) return {scale.x, 0, 0, scale.y, place.x, place.y};
    float angle = rotation * std::numbers::pi_v<float> / 180;
    float cosine = std::cos(angle), sine = std::sin(angle);
    return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, place.x, place.y};
}

Transform Component::ToWorld() const {
    // The parent stands on the left: a point goes through this component's own transform first,
    // then through those above it.
    return parent_ ? parent_->ToWorld() * ToParent() : ToParent();
}

void Component::SetWorldPosition(Vec2 world) {
    if (!parent_) {
        position = world;
        return;
    }
    Vec2 wanted = parent_->FromWorld(world);
    Transform now = ToParent();
    // `position` enters ToParent as a plain sum, so adding the difference is enough, whatever
    // anchor, margins and shift contribute.
    position += wanted - Vec2{now.x, now.y};
}

Rect Component::WorldArea() const {
    Transform toWorld = ToWorld();
    Rect area = Area();
    // Rotation can make any corner the outermost, so all four are compared.
    Vec2 first = toWorld.Apply({area.x, area.y});
    Vec2 low = first, high = first;
    for (Vec2 corner :
         {Vec2{area.Right(), area.y}, Vec2{area.x, area.Top()}, Vec2{area.Right(), area.Top()}}) {
        Vec2 point = toWorld.Apply(corner);
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Behaviour::Remove() {
    World::Remove(*this);
}
