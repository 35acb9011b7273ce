// What a player can't read or touch, since something else lies there.
#include <iostream>

#include "engine/core/screen.h"
#include "engine/core/world.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/play/cell.h"
#include "game/play/text_preview.h"
#include "game/ui/free_area.h"
#include "platform/test_ad.h"
#include "tests/stage/stage.h"

namespace {

constexpr float kReach = 3;       // Canvas units that two may share: soft edges, the letters' air.
constexpr float kAir = 0.25f;     // Above and below a text, in font sizes.
constexpr float kSeen = 0.3f;     // From this alpha on something counts.
constexpr float kCorner = 0.1f;   // So much of a button or square a neighbour's badge may take.
constexpr float kCover = 0.8f;    // What takes so much of the screen hides all that lies below.

// Something that counts for the check, with the part of it that its clipping ancestors leave.
struct Thing {
    const Component* component = nullptr;
    Rect area;   // On the screen.
    bool scrolls = false;
};

// Takes the smallest upright rectangle round all four corners, since two opposite corners of a
// turned area wouldn't bound it.
Rect OnScreen(const Transform& toWorld, const Rect& area) {
    const Vec2 a = toWorld.Apply({area.x, area.y}), b = toWorld.Apply({area.Right(), area.Top()});
    const Vec2 c = toWorld.Apply({area.Right(), area.y}), d = toWorld.Apply({area.x, area.Top()});
    const float left = std::min({a.x, b.x, c.x, d.x}), bottom = std::min({a.y, b.y, c.y, d.y});
    return {left, bottom, std::max({a.x, b.x, c.x, d.x}) - left,
            std::max({a.y, b.y, c.y, d.y}) - bottom};
}

// Walks the current world's tree once, on construction, and collects what a player could see in
// the order of drawing. `Seen` then drops what lies under the topmost cover.
class Look {
public:
    Look() { Visit(World::Current()->Root(), {}, {}, 1, Rect::Around({}, {1e6f, 1e6f}), false); }

    std::vector<Thing> Seen() const {
        std::vector<Thing> seen;
        for (const auto& [place, thing] : things_)
            if (place > cover_) seen.push_back(thing);
        return seen;
    }

private:
    using Place = std::tuple<Layer, int, int>;   // In the order of drawing.

    void Visit(const Component& component, const Transform& outer, Sorting sorting, float alpha,
               const Rect& window, bool scrolls) {
        // Alpha multiplies down the tree: 0.5 in a parent and 0.5 here give 0.25, which is below
        // kSeen, so this branch ends with all its children.
        alpha *= component.alpha;
        if (!component.ActiveSelf() || alpha < kSeen) return;
        if (&component == TestBanner::instance.Get()) return;   // `FreeArea` knows it.
        const Transform toWorld = outer * component.ToParent();
        if (component.sorting) sorting = *component.sorting;
        // The turn rises with each component visited, so the keys are unique, and within one layer
        // and order a child lies above its parent.
        const Place place{sorting.layer, sorting.order, ++turn_};
        const Rect area = OnScreen(toWorld, AreaOf(component));
        const Vec2 screen = Screen::Size(), seen = area.Cut(Rect::Around({}, screen)).Size();
        // A touch blocker that fills over four fifths of the screen hides what is drawn before it.
        // The highest such place wins, whatever order they are visited in.
        if (component.blocksTouches && component.color.a * alpha > kSeen &&
            seen.x * seen.y > kCover * screen.x * screen.y)
            cover_ = std::max(cover_, place);
        // The area is cut by the scrolling window but not by the screen, so that the command can
        // still measure how far it sticks out.
        if (Counts(component) && seen.x * seen.y > 0 && !area.Cut(window).Empty())
            things_.emplace(place, Thing{&component, area.Cut(window), scrolls});
        Rect inner = window;
        if (component.clips) {
            // Nested windows narrow each other, and what lies inside them counts as scrolling.
            inner = OnScreen(toWorld, component.ClipArea()).Cut(window);
            scrolls = true;
        }
        for (const auto& child : component.OwnedChildren())
            Visit(*child, toWorld, sorting, alpha, inner, scrolls);
    }

    // Of texts what lies between the first line's capitals and the last line's foot.
    static Rect AreaOf(const Component& component) {
        const auto* label = dynamic_cast<const Label*>(&component);
        if (!label) return component.Area();
        Rect area = label->TextArea();
        // A font size of 40 takes 10 off above and below. A third of the height is the limit for
        // each, so a third remains even of a low text.
        const float air = std::min(kAir * label->fontSize, area.height / 3);
        return {area.x, area.y + air, area.width, area.height - 2 * air};
    }

    // Without anything on it a button is a hidden one.
    static bool Counts(const Component& component) {
        if (const auto* label = dynamic_cast<const Label*>(&component))
            return !label->ShownText().empty();
        if (dynamic_cast<const Plate*>(&component)) return component.ChildCount() > 0;
        const auto& bubble = TextPreview::instance;
        return dynamic_cast<const Cell*>(&component) ||
               (bubble && &component == bubble->content.Get());
    }

    std::map<Place, Thing> things_;
    // Until a cover is found, what sorts below order -1 of the default layer is already left out.
    Place cover_{Layer::Default, -1, 0};
    int turn_ = 0;
};

bool IsWithin(const Component* component, const Component& group) {
    while (component && component != &group)
        component = component->Parent();
    // Null means that the climb has passed the root without meeting the group. A component is
    // within itself.
    return component != nullptr;
}

// Some stick out from the screen's edge. The text on them counts by itself.
bool IsMereFace(const Component& component) {
    return dynamic_cast<const Plate*>(&component) && !dynamic_cast<const Button*>(&component);
}

std::string NameOf(const Component& component) {
    std::string name = component.name;
    const Component* parent = component.Parent();
    // At most three ancestors are looked at, and the root is never named.
    for (int i = 0; i < 3 && parent && parent->Parent(); ++i, parent = parent->Parent())
        if (!parent->name.empty()) name = parent->name + "/" + name;
    const auto* label = dynamic_cast<const Label*>(&component);
    return label ? name + " '" + label->ShownText() + "'" : name;
}

std::string Sizes(Vec2 size) {
    return Join(std::lround(size.x), " x ", std::lround(size.y));
}

// The origin is the screen's middle: on 1000 x 2000 with 100 taken below, the free area begins at
// -500, -900.
Rect FreeOnScreen() {
    const Sides taken = FreeArea::Taken();
    const Vec2 size = Screen::Size();
    return {taken.left - size.x / 2, taken.bottom - size.y / 2, size.x - taken.left - taken.right,
            size.y - taken.top - taken.bottom};
}

bool Covers(const Thing& above, const Thing& below) {
    if (below.scrolls && !above.scrolls) return false;   // It comes out again.
    if (IsWithin(above.component, *below.component) || IsWithin(below.component, *above.component))
        return false;
    const Vec2 shared = above.area.Cut(below.area).Size();
    // Of a 100 x 50 button, 20 x 20 shared is 0.08 and passes, while 30 x 20 is 0.12 and fails. A
    // text fails at any share once both sides exceed kReach.
    const float part = shared.x * shared.y / (below.area.width * below.area.height);
    const bool isText = dynamic_cast<const Label*>(below.component);
    return std::min(shared.x, shared.y) > kReach && (isText || part > kCorner);
}

const StageCommand kCovered{
    "covered", "fails when a text, button or square lies under another, a notch or the banner",
    [](Stage&, const Stage::Words&) {
        const std::vector<Thing> things = Look().Seen();   // From below.
        const Rect free = FreeOnScreen();
        std::string faults;
        for (auto thing = things.begin(); thing != things.end(); ++thing) {
            const std::string name = "\n    " + NameOf(*thing->component);
            // A text 120 wide with 110 inside is 10 beyond; up to 1 is let pass.
            const Vec2 beyond = thing->area.Size() - thing->area.Cut(free).Size();
            if (!thing->scrolls && !IsMereFace(*thing->component) &&
                std::max(beyond.x, beyond.y) > 1)
                faults += name + " leaves the free area by " + Sizes(beyond);
            // Things are sorted from below, so each pair is judged once, with the later one on
            // top.
            for (auto below = things.begin(); below != thing; ++below) {
                if (Covers(*thing, *below))
                    faults += name + " lies over " + NameOf(*below->component) + " by " +
                              Sizes(thing->area.Cut(below->area).Size());
            }
        }
        std::cout << things.size() << " texts, buttons and squares\n";
        if (!faults.empty()) throw StageFailure("something is covered:" + faults);
    }};

}   // namespace
