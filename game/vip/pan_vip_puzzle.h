#pragma once

#include "game/play/wheel/pan.h"

// A wheel on which several letters may be one piece.
class PanVipPuzzle : public Pan {
protected:
    std::vector<std::string> Entries(const GameLevel& level) const override;
};
