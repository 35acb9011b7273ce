/*
 * Measures what a landscape's effects add to a frame, by timing the bare background first and then
 * the same background with one picture's effects after another.
 */
#include "engine/draw/canvas.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// What the living details of a landscape cost in each frame, without drawing their pixels.
Benchmark landscapes{
    "landscapes", [] {
        TestStage stage;
        Canvas canvas;
        auto& controller = stage.Open<BackGroundController>("back_ground_controller");
        controller.assetBundleController->mainBgSprRen->SetPicture("BG/Default/bg_main");
        const auto frame = [&] {
            stage.Frames(1);
            canvas.DrawTree(controller);
        };
        const auto measure = [&] {
            stage.Step(5);
            canvas.DrawTree(controller);
            return Benchmark::Milliseconds(frame, 300);
        };
        // Taken before any effect is loaded, and subtracted from each later result: 0.5 ms with
        // effects and 0.3 ms without print 0.2.
        const double empty = measure();
        for (int picture : {0, 5, 6, 7, 17, 19}) {
            controller.LoadEffectBackground(picture);
            Benchmark::Print(Join("picture ", picture), measure() - empty, "ms", 0.3);
        }
    }};

}   // namespace
