#pragma once

#include "engine/core/component.h"

// A component that stands on the persistent root and is the only one of its class: the first
// stays, a later one removes itself.
template <class T>
class Service : public Component {
public:
    static inline Ref<T> instance;

    void OnCreate() override {
        if (instance && instance.Get() != this) {
            Destroy();
            return;
        }
        instance = static_cast<T*>(this);
    }
};
