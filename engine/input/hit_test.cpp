// Which component a finger would meet.
#include "engine/core/screen.h"
#include "engine/core/world.h"
#include "engine/input/input.h"

namespace {

// A component lies within itself; null lies within nothing.
bool IsWithin(const Component* component, const Component& group) {
    while (component && component != &group)
        component = component->Parent();
    return component != nullptr;
}

struct Drawn {
    Component* component = nullptr;
    Sorting sorting;
    int turn = 0;   // In the tree.

    // Layer goes before order, and order before turn. The turn settles ties: children are visited
    // after their parent and later siblings after earlier ones, so they lie above.
    bool Above(const Drawn& other) const {
        return std::tie(sorting.layer, sorting.order, turn) >
               std::tie(other.sorting.layer, other.sorting.order, other.turn);
    }
};

// One walk over all that is shown.
class Search {
public:
    // The whole walk happens here; Top and Asked only read what it found. Without a world both
    // stay empty.
    explicit Search(Vec2 world, const Component* asked = nullptr) : world_(world), asked_(asked) {
        if (World* live = World::Current()) Visit(live->Root(), {}, {});
    }

    // A button's face goes before another's wider field; a field may reach over its own parent.
    const Drawn& Top() const {
        if (!near_.component || !near_.Above(exact_)) return exact_;
        // Say a field reaches over a neighbouring button and is drawn later. A finger on the
        // button's face still gets the button, unless the field belongs to something inside that
        // button.
        bool onButton = exact_.component &&
                        exact_.component->TakenTouches() == Component::Touches::Clicks &&
                        !IsWithin(near_.component, *exact_.component);
        return onButton ? exact_ : near_;
    }
    const Drawn& Asked() const { return found_; }

private:
    void Visit(Component& component, const Transform& outer, Sorting sorting) {
        // Leaves out everything below it too.
        if (!component.ActiveSelf() || !component.takesTouches) return;
        Transform toWorld = outer * component.ToParent();
        // A determinant of zero has no inverse, which the next step needs.
        if (toWorld.a * toWorld.d == toWorld.b * toWorld.c) return;   // Scaled to nothing.
        // Passed by value: it holds for this component and those below it, not for its siblings.
        if (component.sorting) sorting = *component.sorting;
        Drawn drawn{&component, sorting, ++turn_};
        // Noted before the touch test, so that a component which takes no touches itself, such as
        // a label, has a place to compare.
        if (&component == asked_) found_ = drawn;

        Vec2 point = toWorld.Inverse().Apply(world_);
        bool inside = component.Area().Holds(point);
        if (component.blocksTouches || component.TakenTouches() != Component::Touches::None) {
            if (inside) {
                Keep(drawn, exact_);
            } else if (component.TouchArea().Holds(point)) {
                Keep(drawn, near_);
            }
        }
        // The component was tested above and may still be met by its wider field; only its
        // children are cut off.
        if (component.clips && !inside) return;
        for (const auto& child : component.OwnedChildren())
            Visit(*child, toWorld, sorting);
    }

    static void Keep(const Drawn& drawn, Drawn& top) {
        if (!top.component || drawn.Above(top)) top = drawn;
    }

    Vec2 world_;
    const Component* asked_;
    int turn_ = 0;
    Drawn exact_;
    Drawn near_;
    Drawn found_;
};

}   // namespace

Component* Input::TopAt(Vec2 world) {
    return Search(world).Top().component;
}

bool Input::IsOpenToTouch(const Component& component, std::string* whyNot) {
    auto no = [whyNot](std::string why) {
        if (whyNot) *whyNot = std::move(why);
        return false;
    };
    if (!component.Active()) return no("it is hidden");
    // Only the middle is tested, so a component half covered elsewhere still counts as open.
    Vec2 middle = component.ToWorld().Apply(component.Area().Middle());
    if (!Rect::Around({}, Screen::Size()).Holds(middle)) return no("it lies outside of the screen");
    for (const Component* group = &component; group; group = group->Parent()) {
        if (group->alpha < 0.01f) return no("it is transparent");
        if (group != &component && group->clips && !group->Covers(middle)) {
            return no("it is scrolled out of view");
        }
    }
    Search search(middle, &component);
    const Drawn& top = search.Top();
    if (top.component &&
        (IsWithin(top.component, component) || IsWithin(&component, *top.component))) {
        return true;
    }
    // The walk didn't reach it, for instance because a parent has `takesTouches` off.
    if (!search.Asked().component) return no("it takes no touches");
    if (top.component && top.Above(search.Asked())) {
        return no(Join("'", top.component->name, "' lies over it"));
    }
    return true;
}
