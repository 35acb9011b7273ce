/*
 * Measures how long home takes to load when its pictures are already there, and what a frame of it
 * costs afterwards. Scenes are loaded a few times unmeasured, then five times against the clock,
 * and the scene that the last load leaves is used for the frames at rest.
 */
#include "engine/core/scenes.h"
#include "engine/draw/canvas.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/prefs_progress.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// Without the pixels, as on a graphics card.
Benchmark home{"home", [] {
                   TestStage stage;
                   Canvas canvas;
                   World& world = stage.TheWorld();
                   const auto frame = [&] {
                       world.Frame(1.0 / 60);
                       canvas.DrawTree(world.Root());
                       world.EndFrame();
                   };
                   ConfigController::SetLevelMaxReached(2999);
                   Prefs::IsConvertNewVersion = true;   // Nothing opens over it.
                   // The first times bring the pictures, which are read beside the game; here the
                   // clock waits for them.
                   for (int i = 0; i < 2; ++i) {
                       Scenes::Load(Const::INDEX_SCENE_HOME);
                       stage.Step(1);
                       frame();
                   }
                   double longest = 0;
                   for (int i = 0; i < 5; ++i) {
                       Scenes::Load(Const::INDEX_SCENE_HOME);
                       const auto load = [&] {
                           // Load only asks for the scene; the frame's end makes it. Both this and
                           // the first frame with its drawing are therefore timed, while the
                           // asking is not.
                           world.EndFrame();
                           frame();
                       };
                       // The slowest of the five counts, as a player would notice that one: 9, 10,
                       // 9, 14 and 9 ms print 14.
                       longest = std::max(longest, Benchmark::Milliseconds(load, 1, 1));
                       stage.Step(1);
                   }
                   Benchmark::Print("home, loaded", longest, "ms", 16);
                   // Here single frames don't matter: each round gives the mean of 60.
                   Benchmark::Print("a frame of home at rest", Benchmark::Milliseconds(frame, 60),
                                    "ms", 1);
               }};

}   // namespace
