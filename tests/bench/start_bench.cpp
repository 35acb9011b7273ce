/*
 * Measures the start of the program as a player lives through it: the first picture, the way to
 * the next scene, the longest frame on that way and that scene's own first picture. Frames run in
 * real time and get the time that has really passed. A new player starts first, and a returning
 * one then uses the data that this run left.
 */
#include <chrono>
#include <thread>

#include "engine/core/scenes.h"
#include "engine/program.h"
#include "engine/store/files.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_play.h"
#include "tests/bench/bench.h"

namespace {

using Time = std::chrono::steady_clock;

double MillisecondsSince(Time::time_point begin) {
    return std::chrono::duration<double, std::milli>(Time::now() - begin).count();
}

// From the program's begin to the next scene's first picture, in real time, with all the work that
// goes on beside it.
void Start(const std::string& who, const std::filesystem::path& data, int reached) {
    // Read before the Program is made, so that its construction counts towards the first picture.
    auto begin = Time::now();
    Program program({.data = data});
    CUtils::SetIDLanguage(0);
    ConfigController::SetLevelMaxReached(reached);
    Scenes::Load(0);
    program.EndFrame();
    double longest = 0;
    bool first = true;
    // Goes on while the first scene is current or another is still loading, so the next scene is
    // ready when the loop ends.
    for (auto last = Time::now(); Scenes::Current() == 0 || Scenes::Loading();) {
        auto now = Time::now();
        program.Frame(std::chrono::duration<double>(now - last).count());
        last = now;
        program.Draw();
        // True just once. The clock then starts anew, so the way to the next scene is counted from
        // the first picture, and that picture isn't among the frames compared below.
        if (std::exchange(first, false)) {
            Benchmark::Print(who + ": first picture", MillisecondsSince(begin), "ms", 300);
            begin = Time::now();
        } else {
            longest = std::max(longest, MillisecondsSince(now));
        }
        program.EndFrame();
        // Counted from the frame's beginning: after 5 ms of work it sleeps for about 11.7 ms, and
        // after more than 16.667 ms not at all.
        std::this_thread::sleep_until(now + std::chrono::microseconds(16'667));
    }
    // The start's pauses, 2750 ms in all, are taken off: 2800 ms on the clock print 50.
    Benchmark::Print(who + ": to the next scene, beyond the pauses",
                     MillisecondsSince(begin) - 2750, "ms", 100);
    Benchmark::Print(who + ": longest frame until then", longest, "ms", 33);
    auto drawn = Time::now();
    program.Frame(1.0 / 60);
    program.Draw();
    Benchmark::Print(who + ": its first picture", MillisecondsSince(drawn), "ms", 100);
}

Benchmark start{"start", [] {
                    setenv("SDL_VIDEODRIVER", "dummy", 0);   // A window that nobody sees.
                    setenv("SDL_AUDIODRIVER", "dummy", 0);
                    auto data = std::filesystem::temp_directory_path() / "trelvan-start-bench";
                    // What an earlier run left would make the new player a returning one.
                    Files::Delete(data);
                    Start("new player", data, 0);
                    Start("returning player", data, 40);
                    Files::Delete(data);
                }};

}   // namespace
