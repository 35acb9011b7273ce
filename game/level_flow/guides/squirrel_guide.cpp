/*
 * Leads the player from the first squirrel to its word in two steps: a pointer at its square, then
 * a WordGuide with the hand to follow. word_ tells the steps apart. While it is empty, a squirrel
 * that sits down can only start Point; once it is set, each new seat asks for a word there, and
 * revealing the squirrel's badge closes the guide.
 */
#include "game/level_flow/guides/squirrel_guide.h"

#include <algorithm>

#include "engine/core/scene_class.h"
#include "game/level_flow/guides/guide_controller_qz.h"
#include "game/level_flow/guides/word_guide.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/play_host.h"
#include "game/state/const.h"
#include "game/state/prefs_guides.h"

SCENE_CLASS(SquirrelGuide, Behaviour)

namespace {

constexpr float kHandFollows = 3;   // Seconds; the player may know by now how it goes.

}   // namespace

void SquirrelGuide::OnStart() {
    Listen(PlayEvents::onSquirrelSat, [this](Cell& cell) {
        if (word_) {
            // The squirrel has moved on, so the request moves to a word through its new square.
            AskForWord(cell);
        } else if (!Prefs::isFirstShowButterfly &&
                   PlayHost::Current().LevelNumber() == Const::LEVEL_START_SQUIRREL) {
            Run(Point(cell));
        }
    });
    Listen(PlayEvents::onBadgeRevealed, [this](Cell& cell) {
        if (word_ && cell.Data().badge == TypeCell::SQUIRREL) word_->Close();
    });
}

Routine SquirrelGuide::Point(Ref<Cell> cell) {
    co_await PlayHost::Quiet();
    // The flag is set after this test, so a squirrel that was found or left during the wait
    // doesn't use up the explanation.
    if (cell->IsShown() || cell->Data().badge != TypeCell::SQUIRREL) co_return;   // It has left.
    Prefs::isFirstShowButterfly = true;
    GuideVeil& pointer = Owner().Spawn<GuideVeil>("square_guide");
    pointer.Lift(*cell);
    pointer.Lift(*cell->itemEvent, 2);
    pointer.Touch(*cell);
    pointer.Say(Text::Key("main_guideSquirrel"));
    pointer.Open();
    pointer.Listen(pointer.touchedBeside, [this, &pointer, cell] {
        AskForWord(*cell);
        pointer.Close();
    });
}

void SquirrelGuide::AskForWord(const Cell& cell) {
    const BoardBase& board = *BoardBase::current;
    const auto& answers = cell.Data().answers;
    // Takes the first answer through this square that isn't shown yet. The result is used without
    // a test for the end, so the square must have such an answer.
    const int answer = *std::ranges::find_if_not(
        answers, [&](int i) { return board.Model().CheckLineWordIsShow(i); });
    if (!word_) word_ = Owner().Spawn<WordGuide>("word_guide");
    word_->Ask(answer, "main_guideSwipe");
    // Drops the countdown for the former square; its hand would draw a word that is no longer
    // asked for.
    CancelCalls("ShowHand");
    CallLater("ShowHand", kHandFollows, [this, answer] {
        if (word_->IsOpen())
            GuideControllerQZ::OnWheel().Guide(BoardBase::current->Answer(answer),
                                               GuideControllerQZ::kReminder);
    });
}
