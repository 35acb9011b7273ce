/*
 * Follows a large photo from its drop on the window through the cropper and the background dialog
 * until it is saved as home's picture. Frames run at their real pace, so that work on other
 * threads gets the time it would have in the game. Two figures come out: the main thread's longest
 * frame in all the waits together, and the real time of the whole way.
 */
#include <chrono>
#include <thread>

#include "engine/core/scenes.h"
#include "engine/draw/canvas.h"
#include "engine/program.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/settings/change_background_dialog.h"
#include "game/shell/settings/image_cropper_dialog.h"
#include "game/state/const.h"
#include "game/state/prefs_guides.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// In real time, so that it never waits for the work beside it.
Benchmark background{
    "background", [] {
        TestStage stage;
        Canvas canvas;
        World& world = stage.TheWorld();
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);
        DialogController::instance->ShowDialog(DialogType::ChangeBackgroundDialog,
                                               DialogShow::STACK);
        stage.Step(1);
        canvas.DrawTree(world.Root());

        // 4032 x 3024 are the 12 megapixels of the figure. Every fourth byte is 255, and the
        // others are a slow slope with a ripple of 97 steps, wrapped to a byte: at i = 1'000'000
        // that is 20 + 27 = 47. All this happens before `begin` and counts for neither figure.
        Image photo(4032, 3024);
        for (size_t i = 0; i < photo.pixels.size(); ++i)
            photo.pixels[i] = static_cast<uint8_t>(i % 4 == 3 ? 255 : i / 50'000 + i % 97);
        const auto file = Files::PathOf("photo.jpg");
        photo.Save(file);

        Clock::Reset();
        using Time = std::chrono::steady_clock;
        double longest = 0;
        const auto begin = Time::now();
        const auto playUntil = [&](auto isDone) {
            while (!isDone()) {
                const auto start = Time::now();
                // The thread's own work, so neither the sleep below nor a busy worker makes a
                // frame look longer.
                const double before = Benchmark::Worked();
                world.Frame(1.0 / 60);
                canvas.DrawTree(world.Root());
                world.EndFrame();
                longest = std::max(longest, Benchmark::Worked() - before);
                // Counted from the frame's start, so work and sleep together fill a sixtieth of a
                // second. A frame that took longer is followed at once by the next.
                std::this_thread::sleep_until(start + std::chrono::microseconds(16'667));
            }
        };
        auto& dialogs = *DialogController::instance;
        Program::onDrop(file);
        playUntil([&] {
            // Null until a dialog of this type is the current one, which takes some frames after
            // the drop.
            auto* cropper = dialogs.Current<ImageCropperDialog>();
            return cropper && cropper->IsShowing();
        });
        // No frame has run since the wait ended, so the cropper is still the current dialog.
        dialogs.Current<ImageCropperDialog>()->OnCrop();
        playUntil([&] {
            auto* choice = dialogs.Current<ChangeBackgroundDialog>();
            return choice && choice->HasNewBackground();
        });
        dialogs.Current<ChangeBackgroundDialog>()->SaveCustomBackground();
        playUntil([] { return Prefs::HasCustomBackground.Get(); });
        Benchmark::Print("a photo of 12 megapixels, longest frame", longest, "ms", 16);
        const std::chrono::duration<double> all = Time::now() - begin;
        Benchmark::Print("from the drop until it is home's picture", all.count(), "s", 5);
    }};

}   // namespace
