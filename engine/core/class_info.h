#pragma once

#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/component.h"

struct Member;

// What the engine knows of a class: how to make one, which of its steps to visit, and by which
// names a layout reaches its members.
struct ClassInfo {
    std::string_view name;   // Empty for a class that no layout names.
    const ClassInfo* base = nullptr;
    const Member* members = nullptr;   // Its own, without the base's.
    int memberCount = 0;
    Object* (*make)() = nullptr;   // None for an abstract class.
    bool isComponent = false;
    bool hasFrame = false;
    bool hasArrange = false;

    std::span<const Member> Members() const;
    const Member* Find(std::string_view member) const;        // Also in the base classes.
    const Member* FindProperty(std::string_view key) const;   // `text` may be `SetText`.
    bool Is(const ClassInfo& other) const;

    static const ClassInfo* Named(std::string_view name);
    static void Register(const ClassInfo& info);
    static std::vector<std::string_view> AllNames();
};

template <class T>
ClassInfo MakeClassInfo() {
    ClassInfo info;
    if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>) {
        info.make = [] { return static_cast<Object*>(new T); };
    }
    info.isComponent = std::is_base_of_v<Component, T>;
    info.hasFrame = !std::is_same_v<decltype(&T::OnFrame), void (Object::*)()>;
    if constexpr (std::is_base_of_v<Component, T>) {
        info.hasArrange = !std::is_same_v<decltype(&T::Arrange), void (Component::*)()>;
    }
    return info;
}

template <class T>
ClassInfo& MutableClassOf() {
    static ClassInfo info = MakeClassInfo<T>();
    return info;
}

template <class T>
const ClassInfo& ClassOf() {
    return MutableClassOf<T>();
}
