/*
 * Measures how many processor cores the whole program keeps busy while home rests and while a
 * dialog lies over it. The program runs its own loop in real time, and a routine started
 * beforehand waits, measures, opens the dialog, measures again and quits, which ends the loop.
 */
#include <SDL.h>

#include <ctime>

#include "engine/core/scenes.h"
#include "engine/program.h"
#include "engine/store/files.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/prompts.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "tests/bench/bench.h"

namespace {

constexpr float kSettles = 5;   // Seconds.
constexpr float kMeasured = 10;

// All threads of the program, against the time that has passed.
struct Share {
    // Both clocks are read when a Share is made, so its construction is the beginning of the
    // measurement and Print the end.
    double worked = Now(CLOCK_PROCESS_CPUTIME_ID);
    double began = Now(CLOCK_MONOTONIC);

    void Print(const std::string& what) const {
        // Work of all threads is added up: 2.5 seconds of it within 10 seconds are 0.25 cores, and
        // several busy threads can bring it above 1.
        const double part =
            (Now(CLOCK_PROCESS_CPUTIME_ID) - worked) / (Now(CLOCK_MONOTONIC) - began);
        Benchmark::Print(what, part, "cores", 0.3);
    }
    static double Now(clockid_t clock) {
        timespec time;
        clock_gettime(clock, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
    }
};

Routine Look() {
    // What the loading still has to do is given time to pass, so that it isn't taken for the cost
    // of resting.
    co_await Seconds(kSettles);
    const Share home;
    co_await Seconds(kMeasured);
    home.Print("home at rest");
    DialogController::instance->ShowDialog(DialogType::SettingDialog, DialogShow::REPLACE_CURRENT);
    co_await Seconds(kSettles);
    const Share dialog;
    co_await Seconds(kMeasured);
    dialog.Print("home under a dialog");
    Program::Quit();
}

// In real time and a window that nobody sees, which has no graphics card.
Benchmark noCard{"nocard", [] {
                     // SDL reads these when it starts, so they have to be set before the Program
                     // is made. The 1 replaces a driver that the environment names.
                     setenv("SDL_VIDEODRIVER", "dummy", 1);
                     setenv("SDL_AUDIODRIVER", "dummy", 1);
                     const auto data =
                         std::filesystem::temp_directory_path() / "trelvan-no-card-bench";
                     Files::Delete(data);
                     {
                         // Lives in a block of its own, so that the program has ended before its
                         // data is deleted.
                         Program program({.data = data, .seed = 1, .language = "en"});
                         // SDL counts windows from 1, so this is the program's first.
                         SDL_SetWindowSize(SDL_GetWindowFromID(1), 720, 1280);
                         Prompts::areOn = false;
                         CUtils::SetIDLanguage(0);
                         ConfigController::SetLevelMaxReached(60);
                         Scenes::Load(Const::INDEX_SCENE_HOME);
                         Scenes::Persistent().Run(Look());
                         program.Run();
                         // Static, and so it would stay off for benchmarks that run later in the
                         // same process.
                         Prompts::areOn = true;
                     }
                     Files::Delete(data);
                 }};

}   // namespace
