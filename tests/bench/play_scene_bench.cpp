#include "engine/core/scenes.h"
#include "engine/draw/canvas.h"
#include "game/play/board_base.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// The frame's end that makes the scene, and the frame that opens the level. The first time brings
// the landscape, which the game's start reads beforehand.
void Load(TestStage& stage) {
    Scenes::Load(Const::INDEX_SCENE_MAIN);
    stage.Step(1);
    World& world = stage.TheWorld();
    double longest = 0;
    for (int i = 0; i < 9; ++i) {
        Scenes::Load(Const::INDEX_SCENE_MAIN);
        world.Frame(1.0 / 60);
        const auto load = [&] {
            world.EndFrame();
            world.Frame(1.0 / 60);
        };
        longest = std::max(longest, Benchmark::Milliseconds(load, 1, 1));
        stage.Step(1);
    }
    Benchmark::Print("the play scene, loaded", longest, "ms", 50);
}

// No frame may be late when a level has been solved, although much is drawn for the first time.
// Without the pixels, as on a graphics card.
void Win(TestStage& stage) {
    Canvas canvas;
    double longest = 0;
    const auto play = [&](float seconds) {
        for (float time = 0; time < seconds; time += 1.0f / 60) {
            const auto frame = [&] {
                stage.Frames(1);
                canvas.DrawTree(stage.TheWorld().Root());
            };
            longest = std::max(longest, Benchmark::Milliseconds(frame, 1, 1));
        }
    };
    ConfigController::SetLevelMaxReached(29);
    ConfigController::CheckSetMaxLevel();
    Scenes::Load(Const::INDEX_SCENE_MAIN);
    play(2);
    longest = 0;
    for (const std::string& answer : BoardBase::current->Model().answers)
        BoardBase::current->CheckAnswer(answer);
    play(7);
    Benchmark::Print("longest frame of a win, with its gift", longest, "ms", 16);
}

Benchmark playScene{"play", [] {
                        TestStage stage;
                        Load(stage);
                        Win(stage);
                    }};

}   // namespace
