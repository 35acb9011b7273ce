#pragma once

#include <span>
#include <string>
#include <string_view>

#include "game/play/board_model.h"

// Reads a level's answers and rows, as `GameLevel` has them.
class GridParser {
public:
    // Empty, with a message, when the rows don't fit together.
    static BoardModel Parse(std::string_view answers, std::span<const std::string> rows);
    static BoardModel OneRow(std::string_view answer);
};
