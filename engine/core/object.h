#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/core/math.h"
#include "engine/core/ref.h"
#include "engine/core/routine.h"
#include "engine/core/signal.h"

struct ClassInfo;
class Component;

// The finger, in canvas units from the middle of the screen.
struct Pointer {
    Vec2 position;
    Vec2 start;   // Where it went down.
    Vec2 delta;   // Since the last frame.
};

// What every component and behaviour shares: the life cycle, waiting, and listening.
//
// OnCreate runs inside the call that makes the object, OnStart once before its first OnFrame.
// An object that is hidden from the beginning gets none of these until it is first shown.
class Object {
public:
    using Task = std::function<void()>;

    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnFrame() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnPause() {}   // The app goes to the background.
    virtual void OnResume() {}

    // Touches that land on this component or on what stands in it. `OnClick` comes when the
    // finger leaves where it came down; a drag of an outer component ends the press without it.
    virtual void OnPress(const Pointer&) {}
    virtual void OnRelease(const Pointer&) {}
    virtual void OnClick(const Pointer&) {}
    virtual void OnDragBegin(const Pointer&) {}
    virtual void OnDrag(const Pointer&) {}
    virtual void OnDragEnd(const Pointer&) {}

    // The component itself, or the one that a behaviour is attached to.
    virtual Component& Owner() = 0;
    const ClassInfo& Class() const { return *class_; }
    bool Removed() const;
    // Shown, with all its parents. What is not gets no frames and starts nothing but named calls.
    bool Active() const;

    // One delayed call in game time; it ends when this object is hidden.
    void After(float seconds, Task task);
    void AfterFrames(int frames, Task task);   // 0 runs it at once.

    // Calls with a name go on while this object is hidden, until cancelled or done.
    void CallLater(std::string_view name, float seconds, Task task);
    void CallEvery(std::string_view name, float first, float period, Task task);
    void CancelCalls(std::string_view name);
    void CancelCalls();
    bool HasCall(std::string_view name) const;

    // Starts a routine of this object: its first step runs inside this call.
    RoutineId Run(Routine routine);
    void Stop(RoutineId id);
    void StopRoutines();   // Delayed calls (`After`) end with them.

    // Hears a signal until this object is removed.
    template <class... Args, class Handler>
    int Listen(Signal<Args...>& signal, Handler handler) {
        return signal.Connect(*this, std::move(handler));
    }

    // Wraps the answer to a request, so that it is dropped when this object has gone by then.
    template <class Answer>
    auto IfAlive(Answer answer) {
        return [alive = Ref<Object>(this), answer = std::move(answer)](auto&&... args) mutable {
            if (alive) answer(std::forward<decltype(args)>(args)...);
        };
    }

private:
    friend class World;
    friend class Scheduler;
    friend slots::Id slots::IdOf(const Object*);

    slots::Id id_;
    const ClassInfo* class_ = nullptr;
    RoutineId lastCall_ = 0;   // Of `After` and `AfterFrames`.
    bool created_ = false;
    bool enabled_ = false;
    bool started_ = false;
    bool removed_ = false;
};
