#include <ctime>
#include <thread>

#include "engine/core/scenes.h"
#include "engine/draw/canvas.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/prefs_modes.h"
#include "game/vip/scroll_view_level_select_vip_puzzle.h"
#include "game/vip/select_level_vip_puzzle_controller.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// What this thread has worked, whatever else the machine does.
double Worked() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// The map of somebody who has solved all packs, from end to end. Without the pixels, as on a
// graphics card.
Benchmark packs{
    "packs", [] {
        TestStage stage;
        Canvas canvas;
        ConfigController::SetLevelMaxReachedVip(ConfigController::TotalLevelInGameVipPuzzle - 1);
        Prefs::IsShowIntrolVipPuzzle = true;
        const auto frame = [&] {
            stage.Frames(1);
            canvas.DrawTree(stage.TheWorld().Root());
        };
        const auto open = [&] {
            Scenes::Load(Const::INDEX_SCENE_SELECT_LEVEL_VIP_PUZZLE);
            stage.TheWorld().EndFrame();
            frame();
        };
        Scenes::Load(Const::INDEX_SCENE_HOME);
        for (int i = 0; i < 60; ++i) {   // Home is seen for a second at least, and reads ahead.
            frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(16));
        }
        const double before = Worked();
        Benchmark::Print("the map, opened from home", Benchmark::Milliseconds(open, 1, 1), "ms",
                         100);
        Benchmark::Print("of it on this thread", Worked() - before, "ms", 100);
        Benchmark::Print("opened again", Benchmark::Milliseconds(open), "ms", 50);

        stage.Step(3);
        ScrollView& list = *SelectLevelVipPuzzleController::instance->scrollViewLevelSelect;
        constexpr int kFrames = 2000;   // Faster than anybody can fling it.
        std::vector<double> times;
        for (int i = 0; i <= kFrames; ++i) {
            list.SetScrollPosition({0, 1 - static_cast<float>(i) / kFrames});
            const double before = Worked();
            frame();
            times.push_back(Worked() - before);
        }
        std::ranges::sort(times);
        Benchmark::Print("a frame on the way through all puzzles", times[times.size() / 2], "ms",
                         1);
        Benchmark::Print("the longest but one in a hundred", times[times.size() * 99 / 100], "ms",
                         1);
        Benchmark::Print("the longest of all", times.back(), "ms", 1);
    }};

}   // namespace
