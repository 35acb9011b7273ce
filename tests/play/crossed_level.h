#pragma once

#include "game/play/levels/game_level.h"

// CAT across; COD and TO down from it.
inline const GameLevel kCrossedLevel{.name = "Level_4",
                                     .word = " CATOD",
                                     .answers = "TO|CAT|COD",
                                     .dataGrid = {"C1,2|A1|T0,1", "O2|-|O0", "D2|-|-"}};
