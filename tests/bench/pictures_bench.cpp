/*
 * Measures the longest frames of the game when dialogs first open and scenes change, and the
 * memory it holds after long play. Each benchmark makes a Player, which brings the game from the
 * loading scene to home, and then works through its Draw. Draw counts this thread's work alone, so
 * that reading pictures beside the game doesn't blur the result.
 */
#include <unistd.h>

#include <fstream>

#include "engine/core/enum_names.h"
#include "engine/core/layout.h"
#include "engine/core/scenes.h"
#include "engine/core/worker.h"
#include "game/play/board_base.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/prompts.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "tests/bench/bench.h"
#include "tests/bench/bench_game.h"

namespace {

// What the system counts: also room that was freed and not given back.
double Megabytes() {
    // The system gives both numbers in pages, the second being what is really in memory. With
    // pages of 4096 bytes, 20,000 of them are 81.92 MB.
    long size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

std::vector<DialogType> AllDialogs() {
    std::vector<DialogType> types;
    // The layouts give their types as text. One without a DialogType of that name is passed over,
    // and LoseMiniGame is left out on purpose.
    for (const auto& [type, layout] : Layouts::With("dialog"))
        if (const auto known = EnumFrom<DialogType>(type);
            known && *known != DialogType::LoseMiniGame)
            types.push_back(*known);
    return types;
}

// Somebody who knows the game. Its pictures are drawn into memory, without filling them with
// pixels, as on a graphics card.
struct Player : BenchGame {
    Player() {
        // Keeps prompts from opening over home, which would put their cost into frames that are
        // meant for something else.
        Prompts::areOn = false;
        CUtils::SetIDLanguage(0);
        ConfigController::SetLevelMaxReached(60);
        Scenes::Load(Const::INDEX_SCENE_LOADING);
        double longest = 0;
        // The value is replaced in each turn, not compared, so what remains is the frame in which
        // home became the current scene. Slow frames of the loading scene before it don't count.
        while (Scenes::Current() != Const::INDEX_SCENE_HOME)
            longest = Draw(1);
        Benchmark::Print("home after the loading picture, longest frame",
                         std::max(longest, Draw(120)), "ms", 8);
    }
    // The switch is static and would otherwise stay off for the benchmarks that follow in the same
    // process.
    ~Player() { Prompts::areOn = true; }

    // The longest of so many frames. What goes on beside the game isn't in it.
    double Draw(int frames) {
        double longest = 0;
        for (int i = 0; i < frames; ++i) {
            // Waiting comes before the clock is read. The frame then finds the finished work, and
            // what it does with it on this thread is counted.
            Worker::WaitForAll();
            const double before = Benchmark::Worked();
            DrawnFrame();
            longest = std::max(longest, Benchmark::Worked() - before);
        }
        return longest;
    }
    void Close() {
        // Closing a dialog can bring up another one, so this goes on until none is showing, but
        // for no more than five, lest it never end.
        for (int i = 0; i < 5 && DialogController::instance->IsDialogShowing(); ++i) {
            DialogController::instance->CloseCurrentDialog();
            Draw(60);
        }
    }
    void Go(int scene) {
        Scenes::Load(scene);
        Draw(120);
    }
};

Benchmark dialogs{"dialogs", [] {
                      Player player;
                      double longest = 0;
                      int late = 0;
                      for (const DialogType type : AllDialogs()) {
                          DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
                          // The opening itself lies outside the measurement; what counts is the
                          // longest of the 90 frames after it.
                          const double own = player.Draw(90);
                          longest = std::max(longest, own);
                          // Only dialogs that miss the limit get a line of their own, and the
                          // comma makes the counting part of the same condition.
                          if (own > 8)
                              Benchmark::Print(Join("  ", EnumName(type)), own, "ms", 8), ++late;
                          player.Close();
                          // A dialog may have led to another scene, and the next one is to open
                          // over home again.
                          if (Scenes::Current() != Const::INDEX_SCENE_HOME)
                              player.Go(Const::INDEX_SCENE_HOME);
                      }
                      Benchmark::Print("a dialog's first opening, longest frame", longest, "ms", 8);
                      Benchmark::Print("dialogs that take longer", late, "", 1);
                  }};

Benchmark scenes{
    "scenes", [] {
        Player player;
        double longest = 0;
        for (int i = 0; i < 4; ++i) {
            // Each round enters the main scene twice, from home and from the level selection, and
            // ends at home, where the next round begins.
            for (const int scene :
                 {Const::INDEX_SCENE_MAIN, Const::INDEX_SCENE_HOME, Const::INDEX_SCENE_SELECT_LEVEL,
                  Const::INDEX_SCENE_MAIN, Const::INDEX_SCENE_DAILY, Const::INDEX_SCENE_HOME}) {
                Scenes::Load(scene);
                longest = std::max(longest, player.Draw(60));
                // These frames let the scene come to rest; their times are dropped.
                player.Draw(1200);
            }
        }
        Benchmark::Print("a change of scene, longest frame", longest, "ms", 12);
    }};

Benchmark memory{
    "memory", [] {
        Player player;
        player.Draw(1800);   // What the start showed has gone.
        Benchmark::Print("home at rest", Megabytes(), "MB", 100);
        for (int i = 0; i < 60; ++i) {
            player.Go(Const::INDEX_SCENE_MAIN);
            // Gives every answer of the level, so that the memory includes what a win shows.
            for (const std::string& answer : BoardBase::current->Model().answers)
                BoardBase::current->CheckAnswer(answer);
            player.Draw(420);
        }
        player.Go(Const::INDEX_SCENE_HOME);
        const auto types = AllDialogs();
        for (int i = 0; i < 60; ++i) {
            // Takes the first 60 types, so AllDialogs has to give at least that many.
            DialogController::instance->ShowDialog(types[i], DialogShow::REPLACE_CURRENT);
            player.Draw(60);
            player.Close();
            if (Scenes::Current() != Const::INDEX_SCENE_HOME) player.Go(Const::INDEX_SCENE_HOME);
        }
        player.Draw(1800);
        // The same limit as before all the playing: what levels and dialogs brought in has to be
        // gone again.
        Benchmark::Print("home after 60 levels and 60 dialogs", Megabytes(), "MB", 100);
    }};

}   // namespace
