#pragma once

#include <memory>
#include <vector>

#include "engine/core/component.h"

// The live tree and the order of a frame. The program has one; a test makes its own.
class World {
public:
    World();
    ~World();

    // One frame of logic, without drawing: touches, starts, OnFrame, timers and routines, tweens,
    // layout. `realSeconds` is the time since the last one.
    void Frame(double realSeconds);
    // After the picture has been drawn, or not: end-of-frame waits, removals, pending scene.
    void EndFrame();

    void Pause();    // To the background.
    void Resume();

    Component& Root() { return *root_; }

    // Parts of the frame that live in other folders: input before the components' frames, tweens
    // and animators after the timers.
    static inline Signal<> onInput;
    static inline Signal<> onAnimate;

private:
    friend class Component;
    friend class Object;
    friend class Behaviour;
    friend class Scenes;
    friend class Layouts;

    static void Adopt(Component& parent, std::unique_ptr<Component> child);
    static void Wake(Component& subtree);          // Creates, enables and lets start what is shown.
    static void Sleep(Component& subtree);         // Disables and ends what waits.
    static void Remove(Component& component);
    static void Remove(Behaviour& behaviour);
    static void Create(Component& subtree);
    static void Enable(Component& subtree);
    static void QueueStart(Object& object);
    static void MarkRemoved(Component& subtree);
    void RunStarts();
    void RunFrames();
    void ArrangeAll();
    void Bury();
    void LoadPendingScene();

    std::unique_ptr<Component> root_;
    Component* persistent_ = nullptr;
    std::vector<Ref<Object>> starts_;
    std::vector<Ref<Object>> frames_;
    std::vector<Ref<Component>> arranged_;
    std::vector<std::unique_ptr<Component>> buried_;
    std::vector<std::unique_ptr<Behaviour>> buriedBehaviours_;
};
