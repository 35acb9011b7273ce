#pragma once

#include <string_view>

// The butterfly garden, which takes cocoons from the boards. It isn't open yet.
class ButterfliesGardenController {
public:
    static bool IsShowEventButterGarden() { return false; }
    static int GetNumMakeCocoon(int /*answers*/) { return 0; }   // For this level.
    static std::string_view GetCocoonFlyPrefab() { return "icons/cocoon"; }
};
