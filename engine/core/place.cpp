/*
 * Ties each Place to its layout word and its fraction of a box through one table, indexed by the
 * enum's value.
 */
#include "engine/core/place.h"

#include "engine/core/member.h"

namespace {

struct Named {
    std::string_view word;
    Vec2 fraction;
};
// In the order of `Place`.
constexpr Named kPlaces[] = {
    {"middle", {0.5f, 0.5f}}, {"top", {0.5f, 1}},     {"bottom", {0.5f, 0}},
    {"left", {0, 0.5f}},      {"right", {1, 0.5f}},   {"topLeft", {0, 1}},
    {"topRight", {1, 1}},     {"bottomLeft", {0, 0}}, {"bottomRight", {1, 0}},
};

}   // namespace

Vec2 FractionOf(Place place) {
    return kPlaces[static_cast<int>(place)].fraction;
}

bool ReadValue(const LayoutValue& value, Place& out) {
    const auto found = std::ranges::find(kPlaces, value.text, &Named::word);
    if (found == std::end(kPlaces)) return false;
    // The position in the table is the enum's value: "topLeft" is found at 5, which is
    // Place::TopLeft.
    out = static_cast<Place>(found - kPlaces);
    return true;
}
