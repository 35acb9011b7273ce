#pragma once

#include <functional>

class Object;

// Delayed calls that belong to an object and end when it is hidden or removed.
class Timer {
public:
    using Task = std::function<void()>;

    // Seconds of game time. Never runs inside the call, whatever the delay.
    static void Schedule(Object* owner, float seconds, Task task);
    // Exactly that many frames; 0 or less runs the task at once.
    static void WaitFrame(Object* owner, int frames, Task task);
    // Ends the call that the owner started last, and no other.
    static void StopSchedule(Object* owner);
};
