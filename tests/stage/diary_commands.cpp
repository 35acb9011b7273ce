/*
 * Plays levels the way a slow player would and reports each interruption. All longer waits go
 * through `PassByUntil`, which polls: it first deals with what is in the way, and only when
 * nothing is does it ask whether the goal is reached. `Play` builds on that to solve a board,
 * leave the win panel and reach the next level.
 */
#include <iomanip>
#include <iostream>

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/ui/button.h"
#include "engine/ui/plate.h"
#include "game/developer/hand.h"
#include "game/level_flow/main_controller.h"
#include "game/level_flow/quick_break.h"
#include "game/level_flow/win_dialog.h"
#include "game/play/board_base.h"
#include "game/shell/dialog_controller.h"
#include "game/state/const.h"
#include "game/ui/guides/guide_veil.h"
#include "platform/test_ad.h"
#include "tests/stage/stage.h"

namespace {

constexpr float kPoll = 0.1f;        // Seconds, as are the next ones.
constexpr float kGlance = 1;         // At whatever comes.
constexpr float kThinking = 8;       // About each word.
constexpr float kReading = 2;        // What the level has brought.
constexpr float kLookingRound = 6;   // At home.
constexpr float kPatience = 40;

// What lies between the player and the game; "" for nothing.
std::string InTheWay() {
    if (!Scenes::Persistent().GetInChildren<TestAd>().empty()) return "an ad";
    for (const Dialog* dialog : Scenes::Root()->GetInChildren<Dialog>())
        if (dialog->Active()) return Join("dialog ", dialog->name);   // Also on its way out.
    // A guide counts just while the hand asks for a touch and the open guide names a component.
    if (Hand::Asked()) {
        for (const GuideVeil* guide : World::Current()->Root().GetInChildren<GuideVeil>())
            if (guide->IsOpen() && guide->Asked()) return Join("guide to ", guide->Asked()->name);
    }
    const auto& level = MainController::instance;
    if (level && level->panelRewardInter->Active()) return "quick break";
    return "";
}

// Plays as a person would who reads nothing: what opens by itself is left after a glance, and told.
class Diary {
public:
    explicit Diary(Stage& stage) : stage_(stage) {}

    // False: it took the whole of that time.
    bool PassByUntil(float seconds, const std::function<bool()>& reached) {
        const double end = Clock::RealTime() + seconds;
        // Looks at least once, however short the time. A goal that returns false makes it a plain
        // wait that still clears interruptions.
        do {
            if (PassBy() && reached()) return true;
            stage_.Wait(kPoll);
        } while (Clock::RealTime() < end);
        return false;
    }

    void Play() {
        // A reference to the static instance, so it follows a change of scene, and the waits below
        // test it for null.
        const auto& level = MainController::instance;
        Await("a board", [&] {
            return level && level->GetStage() == MainController::Stage::Playing &&
                   !level->InputLocked();
        });
        const int number = level->currentPlayingLevel;
        while (level->GetStage() == MainController::Stage::Playing) {
            PassByUntil(kThinking, [] { return false; });
            const BoardModel& board = BoardBase::current->Model();
            for (size_t i = 0; i < board.answers.size(); ++i) {
                // One word for each pause: the first answer not yet shown is swiped.
                if (board.CheckLineWordIsShow(static_cast<int>(i))) continue;
                stage_.Do("swipe " + board.answers[i]);
                break;
            }
        }
        Await("a win panel", [] {
            return WinDialog::instance &&
                   WinDialog::instance->GetStage() == WinDialog::Stage::Buttons;
        });
        const WinDialog& panel = *WinDialog::instance;
        const auto& button = panel.IsChapterEnd() ? panel.claimButton : panel.continueButton;
        PassByUntil(kReading, [] { return false; });
        // Copied, since the panel may be gone while the next level is awaited.
        const std::string goesOn = button->name;
        Await("the next level", [&] {
            // A change of the level's number is the goal; until then each poll taps again while
            // the buttons stand.
            if (level && level->currentPlayingLevel != number) return true;
            if (level && WinDialog::instance->GetStage() == WinDialog::Stage::Buttons)
                TryTap(goesOn);
            return false;
        });
    }

    // False when it isn't there yet, or something lies over it.
    bool TryTap(const std::string& button) {
        try {
            stage_.Tap(button);
            return true;
        } catch (const StageFailure&) {
            return false;
        }
    }

private:
    // When patience ends, the failure names what blocks at that moment.
    void Await(std::string_view what, const std::function<bool()>& reached) {
        if (!PassByUntil(kPatience, reached))
            throw StageFailure(Join("no ", what, "; ", InTheWay(), " is in the way"));
    }

    // True when nothing is in the way.
    bool PassBy() {
        const std::string now = InTheWay();
        // What was in the way is told when it changes, because only then is its duration known.
        if (now != what_) {
            if (!what_.empty()) {
                const auto& level = MainController::instance;
                std::cout << began_.Text("dd.MM. HH:mm:ss") << std::setw(5)
                          << (level ? level->currentPlayingLevel : 0) << std::fixed
                          << std::setprecision(1) << std::setw(6) << Clock::RealTime() - since_
                          << " s  " << what_ << std::endl;
            }
            // A dialog seen at 10.0 s and gone at 10.6 fails the script: it was shorter than a
            // glance.
            if (what_.starts_with("dialog") && Clock::RealTime() - since_ < kGlance)
                throw StageFailure(what_ + " only flashed by");
            what_ = now;
            since_ = Clock::RealTime();
            began_ = Clock::Now();
        }
        if (now.empty()) return true;
        // Left alone for the first second, then acted on at each poll until it is gone.
        if (Clock::RealTime() - since_ < kGlance) return false;
        // A close button is preferred to going back. An ad or quick break without a dialog is
        // simply waited out.
        const auto& dialog = DialogController::instance->current;
        if (dialog && dialog->closeButton && dialog->closeButton->Active()) {
            Touch(*dialog->closeButton);
        } else if (dialog) {
            stage_.Do("back");
        } else if (const Component* asked = Hand::Asked(); asked && now.starts_with("guide")) {
            Touch(*asked);
        }
        // Even after a touch the answer is no: the next poll finds out whether it helped.
        return false;
    }

    void Touch(const Component& part) {
        stage_.Touch({Screen::ToPixels(part.WorldArea().Middle())});
    }

    Stage& stage_;
    std::string what_;
    double since_ = 0;
    DateTime began_;
};

const StageCommand kDiary{
    "diary", "N: plays so many levels at a person's pace, and tells what opened by itself",
    [](Stage& stage, const Stage::Words& words) {
        stage.Frames(1);   // A script may begin with it: no scene is there yet.
        Diary diary(stage);
        diary.PassByUntil(kPatience,
                          [] { return Scenes::Current() != Const::INDEX_SCENE_LOADING; });
        // A script that already stands in a level goes straight to playing.
        if (Scenes::Current() == Const::INDEX_SCENE_HOME) {
            diary.PassByUntil(kLookingRound, [] { return false; });
            diary.PassByUntil(kPatience, [&] { return diary.TryTap("playButton"); });
        }
        for (int i = 0; i < std::stoi(words.at(1)); ++i)
            diary.Play();
    }};

}   // namespace
