#include "engine/core/object.h"

#include "engine/core/component.h"

namespace slots {

namespace {

struct Slot {
    Object* object = nullptr;
    uint32_t generation = 0;
};

std::vector<Slot>& All() {
    static std::vector<Slot> all(1);
    return all;
}

std::vector<uint32_t>& Unused() {
    static std::vector<uint32_t> unused;
    return unused;
}

}  // namespace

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
    if (id.slot == 0 || slot.generation != id.generation) return;
    slot.object = nullptr;
    ++slot.generation;
    Unused().push_back(id.slot);
}

Object* Find(Id id) {
    const auto& slot = All()[id.slot];
    return slot.generation == id.generation ? slot.object : nullptr;
}

Id IdOf(const Object* object) { return object ? object->id_ : Id{}; }

}  // namespace slots

Object::Object() : id_(slots::Take(*this)) {}
Object::~Object() { slots::Free(id_); }

bool Object::Removed() const { return removed_; }

bool Object::Active() const {
    if (removed_) return false;
    const Component* component = &const_cast<Object*>(this)->Owner();
    for (; component; component = component->Parent()) {
        if (!component->ActiveSelf() || component->Removed()) return false;
    }
    return true;
}
