#pragma once

#include "game/play/compliment.h"

// Praise under the stars. English has its words in turn.
class ComplimentVipPuzzle : public Compliment {
protected:
    std::string Word() override;

private:
    int indexShow_ = 0;
};
