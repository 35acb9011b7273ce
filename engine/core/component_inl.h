// Templates of component.h.
#pragma once

#include "engine/core/class_info.h"

template <class T>
const ClassInfo& Component::ClassOf() {
    // The leading `::` picks the global template; without it this function would call itself.
    return ::ClassOf<T>();
}

template <class T>
T* Component::Get() const {
    // The component itself wins over its behaviours, and among these the one attached first.
    if (auto* self = dynamic_cast<T*>(const_cast<Component*>(this))) return self;
    for (const auto& behaviour : behaviours_) {
        if (auto* found = dynamic_cast<T*>(behaviour.get())) return found;
    }
    return nullptr;
}

template <class T>
std::vector<T*> Component::GetInChildren() const {
    std::vector<T*> found;
    // Get gives at most one per component, so a second matching behaviour on it is not listed.
    // Parents come before their children.
    if (T* own = Get<T>()) found.push_back(own);
    for (const auto& child : children_) {
        auto below = child->template GetInChildren<T>();
        found.insert(found.end(), below.begin(), below.end());
    }
    return found;
}

template <class Step>
void Component::ForSelfAndBehaviours(Step step) {
    // The list is complete before the first step, so a behaviour attached meanwhile is not
    // visited.
    std::vector<Ref<Object>> objects{this};
    for (const auto& behaviour : behaviours_)
        objects.push_back(behaviour.get());
    for (const auto& object : objects) {
        if (object) step(*object);
    }
}
