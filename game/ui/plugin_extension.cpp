/*
 * Turns a component with `atan2`, which measures from the right; the 90 taken off makes a target
 * straight above give 0.
 */
#include "game/ui/plugin_extension.h"

#include <numbers>

void PluginExtension::LookAt2D(Component& component, Vec2 target, float angle) {
    Vec2 way = target - component.WorldPosition();
    component.rotation = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float> + angle - 90;
}
