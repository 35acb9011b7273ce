#pragma once

#include <span>
#include <string_view>

#include "engine/core/math.h"

// Colours that layouts may call by a name, as in `color: ink 62%`. The game says which.
struct NamedColor {
    std::string_view name;
    Color color;

    static inline std::span<const NamedColor> all;
};
