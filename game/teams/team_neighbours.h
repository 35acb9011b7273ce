#pragma once

#include "engine/core/service.h"

// On a world of one machine, animals and plants of the garden do what members do, through the same
// operations and rights: they answer requests, help with hints, ask for some, and come to a team of
// the player's own. What they would have done while the game was closed is done at the next start.
class TeamNeighbours : public Service<TeamNeighbours> {
public:
    void OnStart() override;

    static void Live();   // Each few seconds.
};
