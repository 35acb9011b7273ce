#include <unistd.h>

#include <fstream>

#include "engine/core/scenes.h"
#include "engine/draw/canvas.h"
#include "game/shell/select_level/content_trelvan.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "tests/bench/bench.h"
#include "tests/ui/finger.h"

namespace {

double Megabytes() {
    long size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

// For somebody who has played all levels, and from end to end of all worlds. Without the pixels, as
// on a graphics card.
Benchmark selectLevel{
    "select_level", [] {
        TestStage stage;
        Canvas canvas;
        World& world = stage.TheWorld();
        ConfigController::SetLevelMaxReached(ConfigController::TotalLevelMain() - 1);
        ConfigController::CheckSetMaxLevel();
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);
        canvas.DrawTree(world.Root());
        const auto open = [&] {
            Scenes::Load(Const::INDEX_SCENE_SELECT_LEVEL);
            world.EndFrame();
            world.Frame(1.0 / 60);
            canvas.DrawTree(world.Root());
        };
        Benchmark::Print("opened, with its pictures", Benchmark::Milliseconds(open, 1, 1), "ms",
                         100);
        Benchmark::Print("opened again", Benchmark::Milliseconds(open), "ms", 30);

        double longest = 0;
        const auto frame = [&] {
            stage.Frames(1);
            canvas.DrawTree(world.Root());
        };
        const auto fling = [&](float way) {
            Send(Kind::Down, {0, 0});
            for (int i = 1; i <= 4; ++i) {
                Send(Kind::Move, {0, way * static_cast<float>(i) / 4});
                longest = std::max(longest, Benchmark::Milliseconds(frame, 1, 1));
            }
            Send(Kind::Up, {0, way});
            for (int i = 0; i < 30; ++i)
                longest = std::max(longest, Benchmark::Milliseconds(frame, 1, 1));
        };
        auto& list = *ContentTrelvan::instance;
        const auto travel = [&](float way, float end) {
            int flings = 0;
            for (; std::abs(list.ScrollPosition().y - end) > 0.001f && flings < 500; ++flings)
                fling(way);
            return flings;
        };
        travel(-400, 1);
        const double before = Megabytes();
        const int flings = travel(400, 0) + travel(-400, 1);
        Benchmark::Print(Join("longest frame of ", flings, " flings"), longest, "ms", 16);
        Benchmark::Print("memory taken on the way", Megabytes() - before, "MB", 5);
    }};

}   // namespace
