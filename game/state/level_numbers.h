#pragma once

#include "game/state/cutils_play.h"

// How a position (world, chapter, level, each from 0) becomes a number.
struct Position {
    int world = 0;
    int subWorld = 0;
    int level = 0;

    static constexpr Position At(int index) { return {index / 150, index % 150 / 10, index % 10}; }
    constexpr int Index() const { return world * 150 + subWorld * 10 + level; }
    bool operator==(const Position&) const = default;
};

namespace Halvex::Utils {

constexpr int GetNumLevels(int /*world*/, int /*subWorld*/) {
    return 10;
}
constexpr int GetNumSubWorld(int /*world*/) {
    return 15;
}

// The level number that the player sees.
constexpr int GetLevel(int world, int subWorld, int level) {
    return Position{world, subWorld, level}.Index() + 1;
}

// Chapters counted through all worlds.
constexpr int GetCurrentSubWorld(int world, int subWorld) {
    return world * 15 + subWorld;
}

constexpr int GetNumWorld(int idLanguage) {
    return idLanguage == 0 ? 46 : idLanguage == 1 || idLanguage == 2 ? 26 : 0;
}
inline int GetNumWorld() {
    return GetNumWorld(CUtils::GetIDLanguage());
}

}   // namespace Halvex::Utils
