/*
 * Puts a veil over the play scene with one answer's squares, the wheel and the word preview lifted
 * out of it. Ask can be called again while the guide is open: it first returns what the former
 * word had lifted and lit, then prepares the new one. Events of the wheel make the bubble fade out
 * and in.
 */
#include "game/level_flow/guides/word_guide.h"

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/locale/data_multi_language.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/text_preview.h"
#include "game/play/wheel/wheel_base.h"

SCENE_CLASS(WordGuide, GuideVeil, rim)

namespace {

constexpr float kMessageSeconds = 0.1f;   // To make way for the bubble,
constexpr float kWordIsSeen = 0.75f;      // which is seen so long after a word.
constexpr float kFirstSquare = 0.3f;      // Seconds until it shines,
constexpr float kNextSquare = 0.05f;      // and from one to the next.

}   // namespace

void WordGuide::OnStart() {
    Listen(PlayEvents::onWordBegun, [this] { ShowMessage(false); });
    Listen(PlayEvents::onWordLetGo, [this] { ShowMessage(true); });
    Listen(PlayEvents::onLevelWon, [this](PlayMode) { Close(); });
}

void WordGuide::Ask(int answer, std::string_view text) {
    PutSquaresBack();
    PutAllBack();
    Lift(*WheelBase::current);
    Lift(*TextPreview::instance);
    const BoardBase& board = *BoardBase::current;
    for (int square : board.Model().CellsOf(answer)) {
        Cell& cell = board.CellAt(square);
        Lift(cell);
        if (cell.itemEvent) Lift(*cell.itemEvent, 2);
        // The delay counts squares that are already shown, too. They don't shine, but the third
        // square still starts at 0.3 + 2 * 0.05 = 0.4 seconds.
        if (!cell.IsShown())
            cell.HighLightCell(kFirstSquare + kNextSquare * static_cast<float>(squares_.size()));
        squares_.push_back(cell);
    }
    rim->sorting = Sorting{DrawnAt().layer, DrawnAt().order + 1};
    Say(DataMultiLanguage::Get(text, Letters::Upper(board.Answer(answer))));
    if (!IsOpen()) Open();
}

void WordGuide::ShowMessage(bool shown) {
    // Also drops a return that is still waiting its 0.75 seconds, so the bubble doesn't come up in
    // the middle of the next word.
    KillTweens(*message);
    message->scale = {1, 1};
    FadeTo(*message, shown ? 1.0f : 0.0f, kMessageSeconds).After(shown ? kWordIsSeen : 0);
}

void WordGuide::OnDisable() {
    GuideVeil::OnDisable();
    PutSquaresBack();
}

void WordGuide::PutSquaresBack() {
    // The list is emptied by the exchange itself, so a second call finds nothing to do.
    for (const Ref<Cell>& cell : std::exchange(squares_, {})) {
        if (cell) cell->OffHighLight();
    }
}
