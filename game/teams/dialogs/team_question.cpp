/*
 * Asks a yes-or-no question and runs the given callback only on Yes; either answer destroys the
 * component.
 */
#include "game/teams/dialogs/team_question.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"

SCENE_CLASS(TeamQuestion, Component, note, question, Yes, No)

void TeamQuestion::Ask(Text text, std::function<void()> yes) {
    question->SetText(std::move(text));
    yes_ = std::move(yes);
    ScaleTo(*note, 0, 0.3f).From().With(Ease::OutBack);
}

void TeamQuestion::Yes() {
    // Taken out of the member first, so that it can still be called after Destroy.
    const auto yes = std::move(yes_);
    Destroy();
    yes();
}

void TeamQuestion::No() {
    Destroy();
}
