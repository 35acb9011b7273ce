#pragma once

#include <functional>

#include "engine/core/component.h"

class BoardBase;
class Cell;

// The butterfly with a key that sits on some boards, until it is caught or flies away. None comes
// yet.
class BTFEventController {
public:
    static bool HasBtf(int /*level*/) { return false; }
    static void ShowKey(int /*level*/, BoardBase& /*board*/) {}   // Chooses its square and colour.
    static Component* InitShow(int /*colour*/, Cell& /*cell*/) { return nullptr; }
    static Cell* CellContainKey() { return nullptr; }
    static bool OnCollectKey() { return false; }   // It is on its way to the button.
    static int CurrentType() { return 0; }         // Bronze, silver, gold.
    // Shows how many other answers may still be found, then calls back.
    static void CountDownKey(int /*remaining*/, std::function<void()> /*done*/) {}
    static void MoveBTFToButton() {}
    static void MoveBtfToPosInActive() {}   // It escapes.
};
