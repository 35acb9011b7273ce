#pragma once

#include <string_view>

#include "engine/core/math.h"

class Label;

// Letters on squares, bubble and rings: white, with a dark edge where the colour is too light.
namespace LetterLook {

void ShowOnSquare(Label& label, std::string_view letter, float side, Color filled);

// A letter in a frame. One with a mark on top (É, Ü) is a little smaller and lower, so that the
// mark keeps off the frame. `middle` is where a plain one stands.
void Show(Label& label, std::string_view letter, float size, Vec2 middle, Color behind);

void SetEdge(Label& label, Color behind);   // Follows the label's font size.

}   // namespace LetterLook
