/*
 * Measures two costs of a garden full of butterflies: opening its dialog from home, and a frame in
 * which they fly. Both parts set a stage with a fixed date first and then fill the garden through
 * the game's own calls. The opening drives the world by hand, with the canvas walking the tree
 * between Frame and EndFrame, while the flying leaves its frames to the stage. One benchmark runs
 * both, each on a stage of its own.
 */
#include "engine/core/scenes.h"
#include "engine/core/worker.h"
#include "engine/draw/canvas.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_control.h"
#include "game/garden/butterfly_garden_collection_dialog.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/prefs_garden.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

using Garden = ButterfliesGardenController;

// A Friday's garden in which as many butterflies live as can.
void FillGarden() {
    Garden::BeginWeek();
    Garden::UpdateCocoonCollect(GardenModel::kCocoons);
    // Each claim takes a butterfly of the type that the garden itself picks. The loop relies on a
    // claim lowering the number that wait, and ends at 0.
    while (Garden::GetNumWaiting() > 0)
        Garden::AddListClaim(Garden::GetTypeMakeButterfly());
}

// With the pictures that home has prepared, and without those pixels that a graphics card draws.
void OpenGarden() {
    TestStage stage(DateTime::Of(2026, 12, 25, 10));
    Canvas canvas;
    World& world = stage.TheWorld();
    const auto frame = [&] {
        world.Frame(1.0 / 60);
        canvas.DrawTree(world.Root());
        world.EndFrame();
    };
    DonotDestroyOnLoad::Create();
    ConfigController::SetLevelMaxReached(100);
    Prefs::FirstOpenGarden = false;
    Prefs::FirstShowButterCollection = false;
    FillGarden();
    Scenes::Load(Const::INDEX_SCENE_HOME);
    for (int i = 0; i < 60; ++i) {
        // Work beside the game is finished before each of these frames, so that it doesn't run
        // into the opening that is timed below.
        Worker::WaitForAll();
        frame();
    }
    // This week's, whose pictures home has prepared, and another one, from its card.
    for (const int garden : {0, 3}) {
        // One call in one round, so the 100 ms are for ShowDialog and its three frames together,
        // not for each frame.
        const double opening = Benchmark::Milliseconds(
            [&] {
                auto& controller = *DialogController::instance;
                Dialog& dialog = controller.GetDialog(DialogType::ButterflyGardenDialog);
                // Has to be set before ShowDialog, so that the dialog already knows its garden
                // when it opens.
                static_cast<ButterflyGardenCollectionDialog&>(dialog).idLoadGarden = garden;
                controller.ShowDialog(dialog, DialogShow::REPLACE_CURRENT);
                for (int i = 0; i < 3; ++i)   // In the second one its pictures are read.
                    frame();
            },
            1, 1);
        Benchmark::Print(garden == 0 ? "a garden with 36 butterflies, opened" : "another garden",
                         opening, "ms", 100);
        DialogController::instance->CloseCurrentDialog();
        // The closing gets a second of frames to itself, or its end would be counted in the next
        // opening.
        for (int i = 0; i < 60; ++i)
            frame();
    }
}

void LetThemFly() {
    TestStage stage(DateTime::Of(2026, 12, 25, 10));
    ConfigController::SetLevelMaxReached(100);
    FillGarden();
    auto& room = stage.Add();
    room.size = {640, 1138};
    room.Spawn<ButterflyControl>("butterfly_control").Init(0);
    stage.Step(5);
    // With one repeat the result is the time of all 60 frames, so it is divided afterwards: 30 ms
    // would be printed as 0.5.
    const double frames = Benchmark::Milliseconds([&] { stage.Frames(60); }, 1);
    Benchmark::Print("36 butterflies, a frame", frames / 60, "ms", 1);
}

Benchmark garden{"garden", [] {
                     OpenGarden();
                     LetThemFly();
                 }};

}   // namespace
