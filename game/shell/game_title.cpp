/*
 * Fits the first child into the gap between home's upper and lower buttons.
 */
#include "game/shell/game_title.h"

#include <algorithm>

#include "engine/core/scene_class.h"

SCENE_CLASS(GameTitle, Component)

namespace {

constexpr float kAbove = 94, kBelow = 788;   // Home's buttons.
constexpr float kNeeded = 232;               // With some air around it.

}   // namespace

void GameTitle::Arrange() {
    // At a height of 998 the gap is 116, half of kNeeded, so the scale is 0.5.
    const float fits = std::min(1.0f, (Area().height - kAbove - kBelow) / kNeeded);
    Child(0)->scale = {fits, fits};
    Child(0)->position.y = (kBelow - kAbove) / 2;
}
