#pragma once

#include <coroutine>
#include <cstdint>
#include <functional>
#include <utility>

using RoutineId = uint64_t;

// A function that waits: `co_await Seconds(0.3f);`. Start it with `Run(...)` of its object, with
// which it ends. It takes its arguments by value.
class Routine {
public:
    struct promise_type {
        // What the innermost running routine waits for. Set by the awaited value.
        struct Wait {
            enum Kind { Nothing, Time, Frames, EndOfFrame, Condition } kind = Nothing;
            double until = 0;   // Game time.
            int64_t frame = 0;
            std::function<bool()> condition;
        };

        Routine get_return_object() {
            return Routine(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { throw; }

        Wait wait;
        std::coroutine_handle<promise_type> inner;   // A routine that this one waits for.
    };
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Routine() {
        if (handle_) handle_.destroy();
    }

    // Runs on until the next wait, if what it waits for has come. True when it is over.
    bool Step();
    bool WaitsForEndOfFrame() const;

    // Waiting for another routine: `co_await Shake();` runs it as a part of this one.
    bool await_ready() const { return false; }
    bool await_suspend(Handle outer) {
        if (Step()) return false;
        outer.promise().inner = handle_;
        return true;
    }
    void await_resume() {}

private:
    explicit Routine(Handle handle) : handle_(handle) {}
    static bool StepHandle(Handle handle);

    Handle handle_;
};

// Things to wait for.
struct RoutineWait {
    Routine::promise_type::Wait wait;

    bool await_ready() const { return wait.condition && wait.condition(); }
    void await_suspend(Routine::Handle handle) { handle.promise().wait = std::move(wait); }
    void await_resume() {}
};

RoutineWait Seconds(float seconds);   // Of game time.
RoutineWait Frames(int count);
RoutineWait EndOfFrame();                             // After the frame has been drawn.
RoutineWait Until(std::function<bool()> condition);   // Asked once a frame, and at once.
