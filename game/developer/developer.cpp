/*
 * Carries the developer settings over into ConfigController, once a run. Begin may be called from
 * several hooks on scene loading; isBegun lets the first call through, and the end of the program
 * clears it.
 */
#include "game/developer/developer.h"

#include "engine/core/scenes.h"
#include "engine/program.h"
#include "game/state/config_controller.h"
#include "platform/settings.h"

namespace {

// Only the exact text "on" counts.
bool IsSet(std::string_view setting) {
    return Developer::IsOpen() && platform::Setting(setting) == "on";
}

bool isBegun = false;   // In this run.
[[maybe_unused]] const int kEnding = Program::onEnd.Connect([] { isBegun = false; });
[[maybe_unused]] const int kLoaded = Scenes::onLoaded.Connect([](int) { Developer::Begin(); });

}   // namespace

void Developer::Begin() {
    if (std::exchange(isBegun, true)) return;
    ConfigController& config = ConfigController::instance;
    if (IsSet("testMode")) config.finalTestMode = config.devTestMode = true;
    if (IsSet("autoPlay")) config.autoPlay = true;
}

bool Developer::IsOpen() {
    return !platform::Setting("developerCode").empty();
}

bool Developer::Accepts(std::string_view code) {
    // IsOpen comes first, since an empty code would equal one that isn't set.
    return IsOpen() && code == platform::Setting("developerCode");
}
