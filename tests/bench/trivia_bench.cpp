/*
 * Measures the change from one question scene to the next, nine times over, and reports the
 * slowest. A scene asked for is built when the frame ends, so the code drives Frame and EndFrame
 * itself to put just that moment under the clock.
 */
#include "engine/core/scenes.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/const.h"
#include "game/trivia/mini_game_event.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// From one question of a run to the next, which is a new scene.
Benchmark trivia{"trivia", [] {
                     TestStage stage;
                     DonotDestroyOnLoad::Create();
                     MiniGameEvent::Begin();
                     Scenes::Load(Const::INDEX_SCENE_MINI_GAME);
                     stage.Step(1);
                     double longest = 0;
                     for (int i = 0; i < 9; ++i) {
                         Scenes::Load(Const::INDEX_SCENE_MINI_GAME);
                         // This frame still belongs to the old scene and stays out of the measure;
                         // the timed part is the EndFrame that changes scenes and the first frame
                         // of the new one.
                         stage.TheWorld().Frame(1.0 / 60);
                         const auto load = [&] {
                             stage.TheWorld().EndFrame();
                             stage.TheWorld().Frame(1.0 / 60);
                         };
                         longest = std::max(longest, Benchmark::Milliseconds(load, 1, 1));
                         stage.Step(1);
                     }
                     Benchmark::Print("the next question", longest, "ms", 50);
                 }};

}   // namespace
