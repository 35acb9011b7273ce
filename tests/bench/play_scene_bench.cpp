#include "engine/core/scenes.h"
#include "game/state/const.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// From the request to the first frame with a board.
Benchmark playScene{"play", [] {
                        TestStage stage;
                        const auto load = [&] {
                            Scenes::Load(Const::INDEX_SCENE_MAIN);
                            stage.Frames(2);
                        };
                        Benchmark::Print("the first one, with its pictures",
                                         Benchmark::Milliseconds(load, 1, 1), "ms", 50);
                        Benchmark::Print("another level", Benchmark::Milliseconds(load), "ms", 50);
                    }};

}   // namespace
