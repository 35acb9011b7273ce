/*
 * Adds to the drawer a way to play the next open answer through bubble and board without a finger.
 */
#include "game/play/wheel/line_drawer.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "game/play/board_base.h"
#include "game/play/text_preview.h"

SCENE_CLASS(LineDrawer, DrawerBase)

void LineDrawer::OnCreate() {
    DrawerBase::OnCreate();
    instance = this;
}

void LineDrawer::CheatAnswer() {
    const BoardModel& model = BoardBase::current->Model();
    const int open = model.FirstOpenAnswer();
    // A second click within the one-second wait is ignored, as is one when no answer is open.
    if (isCheating_ || !isTouch || open < 0) return;
    isCheating_ = true;
    const std::string word = Letters::Upper(model.answers[open]);
    // Restores the alpha that the last fade left at 0.
    TextPreview::instance->FadeIn();
    TextPreview::instance->SetText(word);
    After(1, [this, word] {
        isCheating_ = false;
        BoardBase::current->CheckAnswer(word);
    });
}
