/*
 * Two script commands: one moves the player to a level and loads the main scene, the other sets
 * how the local content server behaves.
 */
#include "engine/core/scenes.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "platform/content_server.h"
#include "tests/stage/stage.h"

namespace {

const StageCommand kLandscape{
    "landscape", "NUMBER: plays the first level before it", [](Stage&, const Stage::Words& words) {
        const int id = std::stoi(words.at(1));
        // 1 gives level 5, 2 gives 10 and 3 gives 20: after the first step of five each takes ten.
        ConfigController::SetLevelMaxReached(id < 2 ? id * 5 : (id - 1) * 10);
        ConfigController::CheckSetMaxLevel();
        Scenes::Load(Const::INDEX_SCENE_MAIN);
    }};

const StageCommand kContent{"content",
                            "good | offline | late SECONDS | fails STATUS: the content server",
                            [](Stage&, const Stage::Words& words) {
                                auto& server = platform::LocalContent();
                                const std::string how = words.at(1);
                                // All three are set each time, so `good` clears whatever an
                                // earlier command left.
                                server.offline = how == "offline";
                                server.delay = how == "late" ? std::stof(words.at(2)) : 0;
                                server.failure = how == "fails" ? std::stoi(words.at(2)) : 0;
                            }};

}   // namespace
