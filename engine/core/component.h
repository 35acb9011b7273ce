#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/object.h"

class Behaviour;
class Canvas;

// What is drawn over what: first the layer, then the order in it, then the place in the tree.
enum class Layer { Default, MyLineRenderer, UI, Dialog, UI2, UIEffect, EffectOnDialog };

struct Sorting {
    Layer layer = Layer::Default;
    int order = 0;
    bool operator==(const Sorting&) const = default;
};

// Something with a place on the screen. Components form a tree; a parent owns its children and
// behaviours. Units are canvas units, y points up.
class Component : public Object {
public:
    std::string name;

    // Place and size. `position` is the pivot's, seen from the anchor's point in the parent.
    Vec2 position;
    Vec2 size;
    Vec2 anchor{0.5f, 0.5f};   // 0 0 is the parent's lower left corner, 1 1 its upper right one.
    Vec2 pivot{0.5f, 0.5f};
    Vec2 scale{1, 1};
    float rotation = 0;   // Degrees, anticlockwise.

    // With a fill the size follows the parent, less the margins; `position` shifts the whole.
    enum class Fill { None, X, Y, Both } fill = Fill::None;
    Sides margins;
    Vec2 shift;   // Moves all that stands in it, but not itself.

    Color color;                  // Tints what it draws itself.
    float alpha = 1;              // Of itself and all that stands in it, as are the next four.
    bool interactable = true;     // False: nothing in it takes clicks.
    bool takesTouches = true;     // False: touches fall through to what lies behind.
    bool clips = false;           // Cuts its children off at its own edges.
    bool blocksTouches = false;   // Stops touches although it does nothing with them.

    Component& Owner() override { return *this; }

    // Tree.
    Component* Parent() const { return parent_; }
    std::vector<Component*> Children() const;   // A copy: they may go while you walk it.
    int ChildCount() const { return static_cast<int>(children_.size()); }
    Component* Child(int index) const;              // Null when there is none.
    Component* Find(std::string_view path) const;   // "panel/title", or a name at any depth.
    template <class T>
    T* Find(std::string_view path) const {
        return dynamic_cast<T*>(Find(path));
    }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);   // Later siblings are drawn over earlier ones.
    void SetParent(Component& parent, bool keepPlaceOnScreen = true);

    // New things. OnCreate has run when these return.
    template <class T = Component>
    T& Add(std::string_view childName = {}) {
        return static_cast<T&>(AddNew(ClassOf<T>(), childName));
    }
    // A copy of a layout: Spawn<WordRow>("word_row"). A layout that cannot be built is logged
    // and gives a plain T, so the reference is always good.
    template <class T = Component>
    T& Spawn(std::string_view layout) {
        if (auto* made = dynamic_cast<T*>(Build(layout))) return *made;
        return Add<T>(layout);
    }
    template <class T>
    T& Attach() {
        return static_cast<T&>(AttachNew(ClassOf<T>()));
    }
    // This component or one of its behaviours, as a T; null when none is one.
    template <class T>
    T* Get() const;
    template <class T>
    std::vector<T*> GetInChildren() const;   // Of the whole tree below, this one included.
    // Calls `step` for itself, then for each of its behaviours, less those that go meanwhile.
    template <class Step>
    void ForSelfAndBehaviours(Step step);

    // Removes it with all that it holds. References read as null at once; OnDisable and OnDestroy
    // follow at the end of the frame.
    void Destroy();
    void DestroyChildren();
    void DestroyAfter(float seconds);   // Also when it is hidden by then.

    // Hiding ends the delayed calls and routines in it for good.
    void SetActive(bool shown);
    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
    // Hides it for another reason than its screen's: it is shown when neither of them hides it.
    void Withhold(bool withheld);
    bool ActiveSelf() const { return shown_ && !withheld_; }

    // Draw order. Without one of its own a component is drawn with its parent.
    std::optional<Sorting> sorting;
    // Lifts it to a layer and order for a while; `PutBack` restores exactly what was before.
    void Raise(Layer layer, int order);
    void PutBack();
    Sorting DrawnAt() const;

    // Geometry, always up to date. World positions are canvas units from the middle of the screen.
    Vec2 Size() const;   // With the fill taken into account.
    Rect Area() const;   // Seen from the pivot.
    Transform ToParent() const;
    Transform ToWorld() const;
    Vec2 WorldPosition() const { return ToWorld().Apply({}); }
    void SetWorldPosition(Vec2 world);
    Vec2 FromWorld(Vec2 world) const { return ToWorld().Inverse().Apply(world); }
    Rect WorldArea() const;   // The box around it on the screen.
    bool Covers(Vec2 world) const { return Area().Holds(FromWorld(world)); }

    // What a subclass may do.
    virtual void Draw(Canvas&) {}
    virtual void DrawOver(Canvas&) {}   // After its children.
    virtual void Arrange() {}           // Places its children, before each drawing.
    virtual Vec2 PreferredSize() const { return Size(); }   // What its content needs.
    // Which touches it takes: a click or press, a drag (also along one axis only), or none.
    enum class Touches { None, Clicks, Drags, DragsX, DragsY };
    virtual Touches TakenTouches() const { return Touches::None; }
    virtual Rect TouchArea() const { return Area(); }   // Where: may reach beyond what is seen.
    virtual Rect ClipArea() const { return Area(); }    // Where `clips` cuts its children off,
    virtual Sides ClipFades() const { return {}; }      // and how far inside they begin to fade.

    const std::vector<std::unique_ptr<Behaviour>>& Behaviours() const { return behaviours_; }
    const std::vector<std::unique_ptr<Component>>& OwnedChildren() const { return children_; }

private:
    friend class World;
    friend class Layouts;
    friend class LayoutBuilder;

    template <class T>
    static const ClassInfo& ClassOf();
    Component& AddNew(const ClassInfo& info, std::string_view childName);
    Behaviour& AttachNew(const ClassInfo& info);
    Component* Build(std::string_view layout);
    void SetShown(bool shown, bool withheld);

    Component* parent_ = nullptr;
    std::vector<std::unique_ptr<Component>> children_;
    std::vector<std::unique_ptr<Behaviour>> behaviours_;
    std::optional<std::optional<Sorting>> sortingBefore_;   // Set while raised.
    bool shown_ = true;
    bool withheld_ = false;
};

// Something that many components share, attached to one of them: `Button next + Pulse`.
class Behaviour : public Object {
public:
    Component& Owner() override { return *owner_; }
    void Remove();

private:
    friend class Component;
    friend class World;
    friend class Layouts;
    friend class LayoutBuilder;

    Component* owner_ = nullptr;
};

#include "engine/core/component_inl.h"
