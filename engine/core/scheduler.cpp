/*
 * Runs delayed calls, named calls and coroutines from one list. RunFrame steps the entries present
 * when it starts, and RunEndOfFrame only the routines that wait for that moment. Stopping merely
 * marks an entry as over; it is erased after a pass or by DropDead, so a task may stop itself or
 * others. A routine is resumed through StepHandle, which checks its wait against the clock, a
 * condition or `endOfFrame`.
 */
#include "engine/core/scheduler.h"

#include "engine/core/clock.h"
#include "engine/core/timer.h"

namespace {

struct Entry {
    RoutineId id = 0;
    Ref<Object> owner;
    bool named = false;
    std::string name;
    double due = 0;      // Game time.
    int64_t frame = 0;   // Not before this frame.
    float period = 0;    // 0 runs once.
    Object::Task task;
    std::optional<Routine> routine;
    bool over = false;

    bool Over() const { return over || !owner; }
};

// Entries are shared, since one may end itself while it runs.
std::vector<std::shared_ptr<Entry>> entries;
// The first id is 1, so a `lastCall_` of 0 matches no entry.
RoutineId lastId = 0;
bool endOfFrame = false;

Entry& Add(Object& owner) {
    entries.push_back(std::make_shared<Entry>());
    entries.back()->id = ++lastId;
    entries.back()->owner = owner;
    return *entries.back();
}

void RunTask(Entry& entry) {
    // Timers set only `due` and frame waits only `frame`. Named calls set both, so even with a
    // delay of 0 they wait for the next frame.
    if (entry.due > Clock::Time() || entry.frame > Clock::Frame()) return;
    if (entry.period <= 0) {
        // Marked before the call, so HasNamed already says no while a task runs for its only time.
        entry.over = true;
        entry.task();
        return;
    }
    // Periods shorter than a frame run as often as they fit.
    while (!entry.Over() && entry.due <= Clock::Time()) {
        // Counts on from the due time, not from now, so late frames cause no drift. With a period
        // of 0.1, due at 1.0 and the time at 1.25, the task runs three times and is next due at
        // 1.3.
        entry.due += entry.period;
        entry.task();
    }
}

template <class Step>
void ForEachPresent(Step step) {
    // The count is taken first, so entries added during the pass wait for the next one. An index
    // survives the vector's growth, and the second bound covers a list that was cleared meanwhile.
    for (size_t i = 0, count = entries.size(); i < count && i < entries.size(); ++i) {
        auto entry = entries[i];
        if (!entry->Over()) step(*entry);
    }
    std::erase_if(entries, [](const auto& entry) { return entry->Over(); });
}

}   // namespace

void Scheduler::AddTimer(Object& owner, float seconds, Object::Task task) {
    // An inactive owner gets no call, and its `lastCall_` stays as it was.
    if (!owner.Active()) return;
    Entry& entry = Add(owner);
    entry.due = Clock::Time() + seconds;
    entry.task = std::move(task);
    owner.lastCall_ = entry.id;
}

void Scheduler::AddFrames(Object& owner, int frames, Object::Task task) {
    if (!owner.Active()) return;
    if (frames <= 0) {
        if (task) task();
        owner.lastCall_ = 0;   // It counts as the last call, and is over.
        return;
    }
    Entry& entry = Add(owner);
    entry.frame = Clock::Frame() + frames;
    entry.task = std::move(task);
    owner.lastCall_ = entry.id;
}

void Scheduler::AddNamed(Object& owner, std::string_view name, float first, float period,
                         Object::Task task) {
    // Unlike timers and routines, named calls may be started by an owner that is inactive, as long
    // as it isn't removed.
    if (owner.Removed()) return;
    Entry& entry = Add(owner);
    entry.named = true;
    entry.name = name;
    entry.due = Clock::Time() + first;
    entry.frame = Clock::Frame() + 1;
    entry.period = period;
    entry.task = std::move(task);
}

RoutineId Scheduler::AddRoutine(Object& owner, Routine routine) {
    if (!owner.Active()) return 0;
    Entry& entry = Add(owner);
    entry.routine = std::move(routine);
    // The first step runs at once and may change the list, even clear it. This copy keeps the
    // entry alive until its id is returned.
    auto kept = entries.back();
    if (kept->routine->Step()) kept->over = true;
    return kept->id;
}

void Scheduler::StopLast(Object& owner) {
    StopRoutine(owner.lastCall_);
}

void Scheduler::StopRoutine(RoutineId id) {
    for (auto& entry : entries) {
        if (entry->id == id) entry->over = true;
    }
}

void Scheduler::StopWaits(const Object& owner) {
    for (auto& entry : entries) {
        if (!entry->named && entry->owner == &owner) entry->over = true;
    }
}

// Without a name, all named calls of the owner end.
void Scheduler::StopNamed(const Object& owner, std::optional<std::string_view> name) {
    for (auto& entry : entries) {
        if (entry->named && entry->owner == &owner && (!name || entry->name == *name)) {
            entry->over = true;
        }
    }
}

bool Scheduler::HasNamed(const Object& owner, std::string_view name) {
    return std::ranges::any_of(entries, [&](const auto& entry) {
        return !entry->Over() && entry->named && entry->owner == &owner && entry->name == name;
    });
}

void Scheduler::RunFrame() {
    ForEachPresent([](Entry& entry) {
        if (!entry.routine) {
            RunTask(entry);
        } else if (entry.routine->Step()) {
            entry.over = true;
        }
    });
}

void Scheduler::RunEndOfFrame() {
    endOfFrame = true;
    ForEachPresent([](Entry& entry) {
        // The wait is checked before stepping; otherwise routines with other waits would be
        // stepped twice in a frame.
        if (entry.routine && entry.routine->WaitsForEndOfFrame() && entry.routine->Step()) {
            entry.over = true;
        }
    });
    endOfFrame = false;
}

void Scheduler::DropDead() {
    std::erase_if(entries, [](const auto& entry) { return entry->Over(); });
}

void Scheduler::Clear() {
    entries.clear();
}

void Timer::Schedule(Object* owner, float seconds, Task task) {
    if (owner) Scheduler::AddTimer(*owner, seconds, std::move(task));
}

void Timer::WaitFrame(Object* owner, int frames, Task task) {
    if (owner) Scheduler::AddFrames(*owner, frames, std::move(task));
}

void Timer::StopSchedule(Object* owner) {
    if (owner) Scheduler::StopLast(*owner);
}

bool Routine::StepHandle(Handle handle) {
    auto& promise = handle.promise();
    // The innermost routine goes first. When it ends, the outer one goes on in the same step,
    // without losing a frame.
    if (promise.inner) {
        if (!StepHandle(promise.inner)) return false;
        // Cleared before resuming, since the outer routine may await another one at once and set
        // `inner` anew.
        promise.inner = {};
        handle.resume();
        return handle.done();
    }
    using Wait = promise_type::Wait;
    switch (promise.wait.kind) {
        case Wait::Nothing:
            break;
        case Wait::Time:
            if (Clock::Time() < promise.wait.until) return false;
            break;
        case Wait::Frames:
            if (Clock::Frame() < promise.wait.frame) return false;
            break;
        case Wait::EndOfFrame:
            if (!endOfFrame) return false;
            break;
        case Wait::Condition:
            if (!promise.wait.condition()) return false;
            break;
    }
    // Reset before resuming, because the routine stores its next wait here; resetting afterwards
    // would wipe it out.
    promise.wait = {};
    handle.resume();
    return handle.done();
}

bool Routine::Step() {
    // A finished coroutine must not be resumed, so `done` is asked first.
    return handle_.done() || StepHandle(handle_);
}

bool Routine::WaitsForEndOfFrame() const {
    Handle innermost = handle_;
    while (innermost.promise().inner)
        innermost = innermost.promise().inner;
    return innermost.promise().wait.kind == promise_type::Wait::EndOfFrame;
}

RoutineWait Seconds(float seconds) {
    // The deadline is fixed when Seconds is called, not when its result is awaited.
    return {{.kind = Routine::promise_type::Wait::Time, .until = Clock::Time() + seconds}};
}

RoutineWait Frames(int count) {
    return {{.kind = Routine::promise_type::Wait::Frames, .frame = Clock::Frame() + count}};
}

RoutineWait EndOfFrame() {
    return {{.kind = Routine::promise_type::Wait::EndOfFrame}};
}

RoutineWait Until(std::function<bool()> condition) {
    return {{.kind = Routine::promise_type::Wait::Condition, .condition = std::move(condition)}};
}
