#pragma once

#include <string>

#include "engine/core/component.h"

// A word in filled squares, as it stands on the board. Long ones get smaller squares.
class WordTiles : public Component {
public:
    float side = 68;   // Of a square, at most.

    void SetWord(const std::string& word);
};
