#pragma once

#include <string>

#include "engine/core/component.h"

// Attached to home's button of the teams: it wears the badge of the player's own one, and tells who
// asks to join it, that a team has accepted the player, and that their hint is ready.
class TeamButton : public Behaviour {
public:
    void OnStart() override;

private:
    void InitBadgeTeam();
    void CheckShowIconNumberUserPending();
    void UpdateHintRequestNoti();

    std::string numberJoin_;   // Answers and questions about joining a team; "" for none.
};
