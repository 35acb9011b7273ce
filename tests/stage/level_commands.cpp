#include <malloc.h>

#include <iostream>

#include "engine/core/scenes.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "game/level_flow/main_controller.h"
#include "game/level_flow/win_dialog.h"
#include "game/locale/language_control.h"
#include "game/shell/dialog_controller.h"
#include "tests/stage/player.h"

namespace {

// What the program holds. What the system counts also has room that was freed, in amounts that
// depend on how the threads met.
double Megabytes() {
    const struct mallinfo2 heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
}

void WaitFor(Stage& stage, const std::string& what, float seconds, std::function<bool()> reached) {
    for (float waited = 0; !reached(); waited += 0.1f) {
        if (waited > seconds) throw StageFailure(Join("no ", what, " after ", seconds, " s"));
        stage.Wait(0.1f);
    }
}

void PlayLevel(Stage& stage, bool isQuick) {
    auto& level = MainController::instance;
    WaitFor(stage, "board to play", 12, [&] {
        if (!level || level->GetStage() != MainController::Stage::Playing) return false;
        if (!isQuick) AnswerGuides(stage);
        return isQuick || !level->InputLocked();
    });
    const int number = level->currentPlayingLevel;
    stage.Do(isQuick ? "solve quick" : "solve");
    WaitFor(stage, Join("way on from level ", number), 25, [&] {
        LeavePrompts(stage);   // An ad may be announced, and last.
        return WinDialog::instance && WinDialog::instance->GetStage() == WinDialog::Stage::Buttons;
    });
    const WinDialog& panel = *WinDialog::instance;
    const auto& button = panel.IsChapterEnd() ? panel.claimButton : panel.continueButton;
    WaitFor(stage, "button", 8, [&] {   // A video's comes first, and a gift may.
        LeavePrompts(stage);
        return Input::IsOpenToTouch(*button);
    });
    stage.Wait(0.4f);
    stage.Tap(button->name);
    WaitFor(stage, Join("level ", number + 1), 6,
            [&] { return level && level->currentPlayingLevel == number + 1; });
}

const StageCommand kLevels{
    "levels", "N [quick]: plays so many, and fails when memory grows with them",
    [](Stage& stage, const Stage::Words& words) {
        constexpr int kWarm = 3;   // Levels that fill caches.
        // Megabytes a level: what the store keeps takes 0.005, and a newcomer sees things for the
        // first time.
        static bool isNewcomer = true;
        const double allowed = std::exchange(isNewcomer, false) ? 0.3 : 0.03;
        const int count = std::stoi(words.at(1));
        double before = 0;
        for (int i = 0; i < count; ++i) {
            if (i == kWarm) before = Megabytes();
            PlayLevel(stage, words.size() > 2);
        }
        if (count <= kWarm) return;
        stage.Wait(2);   // A new chapter's landscape fades over the last one.
        const double grown = (Megabytes() - before) / (count - kWarm);
        std::cout << "memory: " << before << " MB, and " << grown << " a level\n";
        if (grown > allowed) throw StageFailure("memory grows");
    }};

const StageCommand kLanguage{
    "language", "0, 1 or 2: the player chooses it", [](Stage& stage, const Stage::Words& words) {
        LanguageControl::instance.TYPE = LanguageControl::IdToLanguage(std::stoi(words.at(1)));
        LanguageControl::instance.ChangeIdLanguage();
        Scenes::Load(Scenes::Current());
        stage.Frames(2);
    }};

}   // namespace
