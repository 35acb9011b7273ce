#include "engine/core/scenes.h"
#include "game/state/const.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// From the request to the first frame with a board. The level's block and the pictures are in
// memory, as they are from one level to the next.
Benchmark playScene{"play", [] {
                        TestStage stage;
                        const auto load = [&] {
                            Scenes::Load(Const::INDEX_SCENE_MAIN);
                            stage.Frames(2);
                        };
                        load();
                        Benchmark::Print("the play scene, loaded", Benchmark::Milliseconds(load),
                                         "ms", 50);
                    }};

}   // namespace
