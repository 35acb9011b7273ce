#pragma once

#include <string>

#include "engine/core/component.h"

// The jar of extra words: words of the dictionary that are no answers fly into it, and a full one
// pays.
class ExtraWordBase : public Component {
public:
    static inline Ref<ExtraWordBase> current;   // Of the running scene, whatever its mode.

    // A word of the dictionary that was drawn and is no answer here.
    virtual void ProcessWorld(const std::string& word) = 0;
};
