/*
 * Measures three costs of a running tournament: adding one caught item, opening the ranking dialog
 * and the slowest frame while it is open. The game starts at a fixed date, so the result doesn't
 * hang on the day it is run. The dialog is opened and closed five times, and the worst time of
 * those rounds is reported.
 */
#include "engine/core/scenes.h"
#include "game/online/tournament_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_play.h"
#include "tests/bench/bench.h"
#include "tests/bench/bench_game.h"

namespace {

// On a Saturday, with a group on this machine. What it costs to draw isn't in it.
Benchmark tournament{"tournament", [] {
                         BenchGame game(DateTime::Of(2026, 12, 26, 15));
                         const auto frame = [&] { game.Frame(); };
                         ConfigController::SetLevelMaxReached(80);
                         CUtils::SetIDLanguage(0);
                         game.Wait(300);   // The loading scene opens the world.
                         Scenes::Load(Const::INDEX_SCENE_HOME);
                         game.Wait(120);

                         const auto find = [] { TournamentController::AddItem(1); };
                         Benchmark::Print("a caught butterfly",
                                          Benchmark::Milliseconds(find, 1, 40), "ms", 0.1);
                         game.Wait(30);

                         double opening = 0, longest = 0;
                         for (int i = 0; i < 5; ++i) {
                             // The short wait belongs to the measure: what the dialog does just
                             // after ShowDialog counts as opening, not as a frame while it shows.
                             const auto open = [&] {
                                 DialogController::instance->ShowDialog(
                                     DialogType::TournamentRankDialog, DialogShow::REPLACE_CURRENT);
                                 game.Wait(2);
                             };
                             opening = std::max(opening, Benchmark::Milliseconds(open, 1, 1));
                             for (int shown = 0; shown < 60; ++shown)
                                 longest = std::max(longest, Benchmark::Milliseconds(frame, 1, 1));
                             // Closed and given time to go, so that the next round opens the
                             // ranking afresh instead of replacing one that still shows.
                             DialogController::instance->CloseCurrentDialog();
                             game.Wait(60);
                         }
                         Benchmark::Print("opening the ranking", opening, "ms", 100);
                         Benchmark::Print("the longest frame while it shows", longest, "ms", 8);
                     }};

}   // namespace
