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

    // As long as it is there, all else stands still: time, waits, tweens, touches and keys. What it
    // needs time for itself goes by `Clock::RealTime`.
    void StandStillFor(Component& component) { onlyLive_ = component; }

    void Pause();   // To the background.
    void Resume();

    Component& Root() { return *root_; }
    static World* Current();
    static bool IsRoot(const Component& component);

    // Steps of the frame that live in other folders: input before the components' frames, the last
    // values of tweens before the timers and routines, tweens and animators after them.
    static inline Signal<> onInput;
    static inline Signal<> onBeforeWaits;
    static inline Signal<> onAnimate;
    static inline Signal<> onFrameEnd;   // The last of a frame. What it wrote is saved as one step.

private:
    friend class Component;
    friend class Behaviour;
    friend class Scenes;
    friend class Layouts;
    friend class LayoutBuilder;

    static std::unique_ptr<Object> Make(const ClassInfo& info);   // Of a component's class.
    static Component& Adopt(Component& parent, std::unique_ptr<Component> child);
    static void Wake(Component& subtree);    // Creates, enables and lets start what is shown.
    static void Sleep(Component& subtree);   // Disables it and ends what waits.
    static void Remove(Component& component);
    static void Remove(Behaviour& behaviour);

    void TellActive(void (Object::*function)());
    void Create(Component& subtree);
    void Enable(Component& subtree);
    void Visit(Object& object);
    bool StandsStill(Object& object) const;
    void RunStarts();
    void RunFrames();
    void ArrangeAll();
    void Bury();
    void LoadPendingScene();

    std::unique_ptr<Component> root_;
    Ref<Component> onlyLive_;
    std::vector<Ref<Object>> starts_;
    std::vector<Ref<Object>> frames_;        // Started objects with an OnFrame.
    std::vector<Ref<Component>> arranged_;   // Components that place their children.
    std::vector<std::unique_ptr<Object>> buried_;
};
