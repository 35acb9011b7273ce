#pragma once

#include "engine/core/component.h"
#include "game/teams/team_model.h"

class BadgeItem;
class Label;

// What there is to know about a team: `team_facts`.
class TeamFacts : public Component {
public:
    Ref<BadgeItem> badgeItem;
    Ref<Label> teamName;
    Ref<Label> teamDes;
    Ref<Label> teamMembers;
    Ref<Label> teamCalmness;
    Ref<Label> teamHelps;
    Ref<Label> teamRequireLevels;
    Ref<Label> teamType;
    Ref<Label> textTeamId;

    void Init(const TeamModel& team);   // How often its members have helped comes later.
    const std::string& ShownId() const { return id_; }

private:
    std::string id_;
};
