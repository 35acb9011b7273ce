/*
 * Gives each Object a numbered slot for as long as it lives, and passes its delayed calls and
 * routines on to Scheduler. An Id pairs the slot with a generation, so that an Id kept too long
 * finds null instead of the slot's next user. The slot table and the list of unused slots are
 * shared by all objects.
 */
#include "engine/core/object.h"

#include "engine/core/component.h"
#include "engine/core/scheduler.h"
#include "engine/core/world.h"

namespace slots {

namespace {

struct Slot {
    Object* object = nullptr;
    uint32_t generation = 0;
};

std::vector<Slot>& All() {
    // Slot 0 holds no object: Take hands out 1 and up, and Free refuses 0.
    static std::vector<Slot> all(1);
    return all;
}

std::vector<uint32_t>& Unused() {
    static std::vector<uint32_t> unused;
    return unused;
}

}   // namespace

Id Take(Object& object) {
    auto& all = All();
    uint32_t slot;
    if (Unused().empty()) {
        slot = static_cast<uint32_t>(all.size());
        all.emplace_back();
    } else {
        slot = Unused().back();
        Unused().pop_back();
    }
    all[slot].object = &object;
    return {slot, all[slot].generation};
}

void Free(Id id) {
    auto& slot = All()[id.slot];
    // An outdated Id changes nothing here; otherwise freeing twice would list the slot as unused
    // twice and give it to two objects.
    if (id.slot == 0 || slot.generation != id.generation) return;
    slot.object = nullptr;
    // After {1, 0} is freed, the next user of slot 1 gets {1, 1}, and Find no longer matches {1,
    // 0}.
    ++slot.generation;
    Unused().push_back(id.slot);
}

Object* Find(Id id) {
    const auto& slot = All()[id.slot];
    return slot.generation == id.generation ? slot.object : nullptr;
}

Id IdOf(const Object* object) {
    return object ? object->id_ : Id{};
}

}   // namespace slots

Object::Object() : id_(slots::Take(*this)) {}
Object::~Object() {
    slots::Free(id_);
}

bool Object::Removed() const {
    return removed_;
}

bool Object::Active() const {
    if (removed_) return false;
    const Component* top = &const_cast<Object*>(this)->Owner();
    for (;; top = top->Parent()) {
        if (!top->ActiveSelf() || top->Removed()) return false;
        // Having no parent is not enough: a tree whose top is no root of the World is not active.
        if (!top->Parent()) return World::IsRoot(*top);
    }
}

void Object::After(float seconds, Task task) {
    Scheduler::AddTimer(*this, seconds, std::move(task));
}
void Object::AfterFrames(int frames, Task task) {
    Scheduler::AddFrames(*this, frames, std::move(task));
}
void Object::CallLater(std::string_view name, float seconds, Task task) {
    Scheduler::AddNamed(*this, name, seconds, 0, std::move(task));
}
void Object::CallEvery(std::string_view name, float first, float period, Task task) {
    Scheduler::AddNamed(*this, name, first, period, std::move(task));
}
void Object::CancelCalls(std::string_view name) {
    Scheduler::StopNamed(*this, name);
}
void Object::CancelCalls() {
    Scheduler::StopNamed(*this, std::nullopt);
}
bool Object::HasCall(std::string_view name) const {
    return Scheduler::HasNamed(*this, name);
}

RoutineId Object::Run(Routine routine) {
    return Scheduler::AddRoutine(*this, std::move(routine));
}
void Object::Stop(RoutineId id) {
    Scheduler::StopRoutine(id);
}
void Object::StopRoutines() {
    Scheduler::StopWaits(*this);
}
