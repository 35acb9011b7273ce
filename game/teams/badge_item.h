#pragma once

#include "engine/core/component.h"
#include "game/teams/team_model.h"

// Draws a team's badge. There are no teams yet.
class BadgeItem : public Component {
public:
    void Init(const AvataTeam& /*badge*/, bool /*isPrivate*/) {}
};
