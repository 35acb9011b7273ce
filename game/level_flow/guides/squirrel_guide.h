#pragma once

#include "engine/core/component.h"

class Cell;
class WordGuide;

// Attached to the place of the guides, it tells what the first squirrel is good for, and asks for
// its word until it is caught.
class SquirrelGuide : public Behaviour {
public:
    void OnStart() override;

private:
    Routine Point(Ref<Cell> cell);
    void AskForWord(const Cell& cell);

    Ref<WordGuide> word_;
};
