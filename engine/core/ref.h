/*
 * Lets code keep hold of objects that may vanish: a reference stores an Id instead of a pointer,
 * and each read looks it up again through slots::Find. It owns nothing and never keeps its target
 * alive.
 */
#pragma once

#include <cstdint>
#include <type_traits>

class Object;

namespace slots {

struct Id {
    uint32_t slot = 0;   // 0 is nobody's.
    uint32_t generation = 0;
    bool operator==(const Id&) const = default;
};

Id Take(Object& object);
void Free(Id id);
Object* Find(Id id);
Id IdOf(const Object* object);

}   // namespace slots

// Remembers a component or behaviour. Reads as null once its target has been removed.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : id_(slots::IdOf(target)) {}
    Ref(T& target) : Ref(&target) {}
    template <class U>
    requires(std::is_base_of_v<T, U> && !std::is_same_v<T, U>) Ref(const Ref<U>& other)
        : Ref(other.Get()) {}

    T* Get() const { return static_cast<T*>(slots::Find(id_)); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return slots::Find(id_) != nullptr; }
    template <class U>
    bool operator==(const Ref<U>& other) const {
        // Compares what is found, not the ids: two references whose lookups both give null are
        // equal, even if they once had different targets.
        return slots::Find(id_) == slots::Find(other.Id());
    }
    bool operator==(const Object* other) const { return slots::Find(id_) == other; }
    slots::Id Id() const { return id_; }

private:
    slots::Id id_;
};
