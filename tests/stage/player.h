#pragma once

#include "tests/stage/stage.h"

// Does what guides ask, by touches, and leaves the dialogs that they lead to. A word can be drawn
// then.
void AnswerGuides(Stage& stage);

// Puts away what has opened by itself: dialogs as a player does, a guide by a touch beside it.
void LeavePrompts(Stage& stage);
