/*
 * Measures the level selection for a player who has reached the last level: opening it, flinging
 * its list from end to end, and the memory that this takes. A real Program is driven frame by
 * frame with a fixed step, and the flings go in as input events, so they take the same way through
 * the game as a finger.
 */
#include <unistd.h>

#include <fstream>

#include "engine/core/scenes.h"
#include "engine/input/input.h"
#include "engine/program.h"
#include "engine/store/files.h"
#include "game/shell/select_level/content_trelvan.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "tests/bench/bench.h"

namespace {

double Megabytes() {
    long size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

// For somebody who has played all levels, and from end to end of all worlds, with every pixel drawn
// as on a machine without a graphics card.
Benchmark selectLevel{
    "select_level", [] {
        // The 0 leaves a driver alone that the environment already names, so the benchmark can
        // also be watched in a real window.
        setenv("SDL_VIDEODRIVER", "dummy", 0);   // A window that nobody sees.
        setenv("SDL_AUDIODRIVER", "dummy", 0);
        const auto data = std::filesystem::temp_directory_path() / "trelvan-select-bench";
        Files::Delete(data);
        Program program({.data = data});
        // Levels are counted from 0, so the last one is the total less 1.
        ConfigController::SetLevelMaxReached(ConfigController::TotalLevelMain() - 1);
        ConfigController::CheckSetMaxLevel();
        const auto frame = [&] {
            program.Frame(1.0 / 60);
            program.Draw();
            program.EndFrame();
        };
        const auto open = [&] {
            Scenes::Load(Const::INDEX_SCENE_SELECT_LEVEL);
            // The frame's end makes the scene that Load asked for, so it belongs to the time of
            // opening, as does the first frame drawn.
            program.EndFrame();
            frame();
        };
        Scenes::Load(Const::INDEX_SCENE_HOME);
        program.EndFrame();
        for (int i = 0; i < 60; ++i)
            frame();
        // Timed just once, because after it the scene is already open and a repeat would no longer
        // come from home.
        Benchmark::Print("opened from home", Benchmark::Milliseconds(open, 1, 1), "ms", 100);
        Benchmark::Print("opened again", Benchmark::Milliseconds(open), "ms", 50);

        auto& list = *ContentTrelvan::instance;
        double longest = 0;
        const auto send = [](InputEvent::Kind kind, float y) {
            Input::Push({.kind = kind, .position = {0, y}});
        };
        // Flings the list by the given way until it is within 0.001 of the end, and returns how
        // many flings that took. The limit of 500 ends the loop if the list never gets there.
        const auto travel = [&](float way, float end) {
            int flings = 0;
            for (; std::abs(list.ScrollPosition().y - end) > 0.001f && flings < 500; ++flings) {
                send(InputEvent::Kind::Down, 0);
                for (int i = 1; i <= 30; ++i) {
                    // One fling lasts 30 frames. For a way of 400 the finger moves to 100, 200,
                    // 300 and 400 in the first four, lifts in the fifth, and the list glides on
                    // for the rest.
                    if (i <= 4) send(InputEvent::Kind::Move, way * static_cast<float>(i) / 4);
                    if (i == 5) send(InputEvent::Kind::Up, way);
                    longest = std::max(longest, Benchmark::Milliseconds(frame, 1, 1));
                }
            }
            return flings;
        };
        // Brings the list to its starting end before the memory is read, so that only the way
        // there and back is counted.
        travel(-400, 1);
        const double before = Megabytes();
        const int flings = travel(400, 0) + travel(-400, 1);
        Benchmark::Print(Join("longest frame of ", flings, " flings"), longest, "ms", 16);
        Benchmark::Print("memory taken on the way", Megabytes() - before, "MB", 5);
        Files::Delete(data);
    }};

}   // namespace
