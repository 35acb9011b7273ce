/*
 * Measures the daily puzzles in two ways: how long ten years of saved days take to be written and
 * read as text, and how smoothly the calendar opens and turns a page. The first part needs no
 * stage. The second runs home and the dialog, and reports the longest frame after each action.
 */
#include "engine/core/scenes.h"
#include "engine/core/worker.h"
#include "engine/draw/canvas.h"
#include "game/daily/daily_challenge_data.h"
#include "game/daily/daily_challenge_dialog.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "tests/bench/bench.h"
#include "tests/test_stage.h"

namespace {

// It is written in the frame of each found word, and read when the game starts.
void KeepTenYears() {
    DailyChallengeData days;
    // From 2025 to the end of 2034, 3652 days with two leap years, each one completed so that the
    // text is as full as a diligent player's.
    for (DateTime date = DateTime::Of(2025, 1, 1); date.Year() < 2035; date = date.AddDays(1)) {
        DailyChallengeDayData day(date);
        day.SetItemCollected(6);
        day.SetCompleted();
        days.md[date.Year()][date.Month()].dd.push_back(day);
    }
    std::string text;
    // Every call writes `text` anew, and the last result is what the reading below starts from.
    const double writing =
        Benchmark::Milliseconds([&] { text = days.Text(DailyChallengeData::Form::Compact); }, 10);
    Benchmark::Print("ten years of daily puzzles, written", writing, "ms", 2);
    const double reading = Benchmark::Milliseconds([&] { DailyChallengeData::Read(text); }, 10);
    Benchmark::Print("the same, read", reading, "ms", 10);
}

// Without the pixels, as on a graphics card, and with the pictures that home has prepared.
void OpenCalendar() {
    TestStage stage;
    Canvas canvas;
    World& world = stage.TheWorld();
    // Milliseconds of the longest frame that follows, the call included.
    const auto longestFrame = [&](const std::function<void()>& act) {
        // Measured in one go, because an action such as opening a dialog can't be repeated for an
        // average.
        double longest = 0, acting = Benchmark::Milliseconds(act, 1, 1);
        for (int i = 0; i < 120; ++i) {
            const auto frame = [&] {
                world.Frame(1.0 / 60);
                canvas.DrawTree(world.Root());
                world.EndFrame();
            };
            // Outside the measured call, so waiting for pictures doesn't count as a frame's work.
            Worker::WaitForAll();   // On a device it reads pictures beside the frames.
            // The action's time is added to the first frame and is 0 from then on: an action of 3
            // ms before a frame of 4 ms counts as 7 ms.
            longest =
                std::max(longest, std::exchange(acting, 0) + Benchmark::Milliseconds(frame, 1, 1));
        }
        return longest;
    };
    DonotDestroyOnLoad::Create();
    ConfigController::SetLevelMaxReached(100);
    // The result is dropped. This gives home its 120 frames to prepare before the calendar is
    // measured.
    longestFrame([] { Scenes::Load(Const::INDEX_SCENE_HOME); });
    // The second round finds what the first has already loaded, so the two openings are reported
    // apart.
    for (const char* time : {", for the first time", ""}) {
        const double opening = longestFrame([] {
            DialogController::instance->ShowDialog(DialogType::DailyChallenge,
                                                   DialogShow::REPLACE_CURRENT);
        });
        Benchmark::Print(Join("the calendar's longest frame, opened", time), opening, "ms", 8);
        const double turning = longestFrame(
            [] { DialogController::instance->Current<DailyChallengeDialog>()->OnPreviousClick(); });
        Benchmark::Print(Join("the same, a page turned", time), turning, "ms", 8);
        // Not measured either, but the closing gets its frames before the next round opens the
        // calendar again.
        longestFrame([] { DialogController::instance->CloseCurrentDialog(); });
    }
}

Benchmark daily{"daily", [] {
                    KeepTenYears();
                    OpenCalendar();
                }};

}   // namespace
