/*
 * Hands the engine a table that maps lower-case names to the shared colours.
 */
#include "game/ui/colors.h"

#include "engine/core/named_colors.h"

namespace {

constexpr NamedColor kNames[] = {
    {"ink", Colors::Ink},     {"soft", Colors::Soft},   {"slate", Colors::Slate},
    {"green", Colors::Green}, {"own", Colors::Own},     {"sand", Colors::Sand},
    {"rule", Colors::Rule},   {"night", Colors::Night}, {"glow", Colors::Glow},
    {"rays", Colors::Rays},   {"white", Colors::White},
};

// Exists for the assignment in its initialiser; its own value is not used.
[[maybe_unused]] const bool known = (NamedColor::all = kNames, true);

}   // namespace
