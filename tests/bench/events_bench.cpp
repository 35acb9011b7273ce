/*
 * Measures the weekday events on a date when two run together: first the questions they are asked
 * at a level's start, then the frames after each of four dialogs opens. The player's progress and
 * home are set up once for both. Every dialog is opened several times, and its first round only
 * warms up.
 */
#include "engine/core/scenes.h"
#include "engine/draw/canvas.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/event_kinds.h"
#include "game/play/levels/game_level_loader.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/level_numbers.h"
#include "game/state/prefs_progress.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// Without the pixels, as on a graphics card.
Benchmark events{
    "events", [] {
        TestStage stage(DateTime::Of(2026, 12, 23, 10));   // Two events at once.
        Canvas canvas;
        World& world = stage.TheWorld();
        const auto frame = [&] {
            world.Frame(1.0 / 60);
            canvas.DrawTree(world.Root());
            world.EndFrame();
        };
        ConfigController::SetLevelMaxReached(60);
        // Matches the highest level reached above, so the player stands at the newest level.
        Prefs::SetCurrentPosition(Position::At(60));
        Scenes::Load(Const::INDEX_SCENE_HOME);
        stage.Step(1);

        // Loaded once and outside `start`, so reading the level isn't part of the figure.
        const auto level = GameLevelLoader::LoadMain(0, 6, 0);
        const auto start = [&] {
            CollectEventManager::SetLetterHighLight(*level, 60);
            (void)CollectEventManager::LetterHightLight();
            // The answers don't matter, only the time it takes to get them.
            for (TypeEvent event : {TypeEvent::MONDAY, TypeEvent::TUESDAY})
                (void)CollectEventManager::IsOnEventCollect(event);
        };
        Benchmark::Print("events at a level's start", Benchmark::Milliseconds(start, 10), "ms", 1);

        for (DialogType type : {DialogType::EventWednesdayDialog, DialogType::EventTuesdayDialog,
                                DialogType::SpecialEventDialog, DialogType::CollectEvent}) {
            double longest = 0;
            // Of four rounds the last three count. If their slowest frames take 20, 5, 6 and 5 ms,
            // the figure is 6.
            for (int round = 0; round < 4; ++round) {
                DialogController::instance->ShowDialog(type, DialogShow::REPLACE_CURRENT);
                double slowest = 0;
                // A second and a half of frames, each timed alone, so that one hitch isn't
                // averaged away. The call that opens the dialog isn't timed.
                for (int i = 0; i < 90; ++i)
                    slowest = std::max(slowest, Benchmark::Milliseconds(frame, 1, 1));
                if (round > 0) longest = std::max(longest, slowest);   // The first reads pictures.
                DialogController::instance->CloseCurrentDialog();
                // Lets the closed dialog go before the next one opens, so that its last frames
                // don't count for that one.
                stage.Step(1);
            }
            Benchmark::Print(Join("slowest frame of dialog ", type), longest, "ms", 8);
        }
    }};

}   // namespace
