#pragma once

#include <string_view>

#include "game/state/prefs_modes.h"

// The butterfly garden, which takes cocoons from the boards. It isn't open yet.
class ButterfliesGardenController {
public:
    static constexpr int LEVEL_START_BUTTERFLIES_GARDEN = 30;

    static bool IsInEventButterGarden() { return false; }     // On this day, for this player.
    static bool IsShowEventButterGarden() { return false; }   // And it isn't full.
    static bool IsShowIntroButterGarden() { return Prefs::IsShowIntroButterflyGarden; }
    static int GetNumMakeCocoon(int /*answers*/) { return 0; }   // For this level.
    static std::string_view GetCocoonFlyPrefab() { return "icons/cocoon"; }
    static void UpdateCocoonCollect(int /*count*/) {}
};
