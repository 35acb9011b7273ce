/*
 * Keeps one stored note of a solved level and turns it into a single step forward. Note writes the
 * index and Advance uses it up. Advance also runs at program start and when a scene unloads, so a
 * note left behind still counts.
 */
#include "game/play/solved_level.h"

#include "engine/core/scenes.h"
#include "engine/program.h"
#include "game/state/config_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_events.h"
#include "game/state/prefs_progress.h"

namespace {

constexpr int kNone = -1;
constexpr int kBrainMasterSteps = 10;
constexpr Pref<int> solvedLevel{"solved_level", kNone};   // Index of its position.

[[maybe_unused]] const int kStarting = Program::onStart.Connect(SolvedLevel::Advance);
[[maybe_unused]] const int kLeaving = Scenes::onUnloading.Connect([] {
    // Goes first, so that what the level pays is already owed when everything is settled.
    SolvedLevel::Advance();
    CurrencyController::SettleAll();   // No panel will show what it has just brought.
});

}   // namespace

void SolvedLevel::Note() {
    solvedLevel = ConfigController::GetLevelCurrent();
}

void SolvedLevel::Advance() {
    const int solved = solvedLevel;
    if (solved == kNone) return;
    // Deleted before the position moves, so a second call finds kNone and does nothing.
    solvedLevel.Delete();
    if (solved != ConfigController::GetLevelCurrent()) return;   // The player went elsewhere.

    // Asked before the position changes, since the answer is about the level just solved.
    const bool newest = Prefs::IsLastLevel();
    Prefs::SetCurrentPosition(Position::At(solved + 1));
    if (newest) {
        ConfigController::SetLevelMaxReached(solved + 1);
        ++Prefs::TotalDaisy;
    }
    if (Prefs::CurrentStepBrainMaster >= kBrainMasterSteps) --Prefs::BrainMasterLevelRemaining;
    onAdvanced(Position::At(solved), newest);
}
