#pragma once

#include <functional>

#include "engine/core/component.h"
#include "game/teams/team_model.h"

class BadgeItem;
class Button;
class Label;
class Picture;

// A team that may be joined, and whether the player can.
class TeamItemInTeamDL : public Component {
public:
    Ref<BadgeItem> badgeItem;
    Ref<Label> teamName;
    Ref<Label> numMemberInTeam;
    Ref<Button> joinButton;
    Ref<Component> fullButton;
    Ref<Component> pendingButton;
    Ref<Component> requireBlock;
    Ref<Label> requireText;

    std::function<void(const std::string& id)> onViewed;

    void Init(const TeamModel& team);
    void OnViewTeamButtonClick();   // What there is to know about it.

private:
    TeamModel team_;
};

// A team in a ranking.
class TeamItem : public Component {
public:
    Ref<Picture> paper;
    Ref<Label> textRank;
    Ref<Picture> imageIconRank;
    Ref<BadgeItem> badgeItem;
    Ref<Label> teamName;
    Ref<Label> numMemberInTeam;
    Ref<Label> teamScore;

    void Init(const TeamModel& team, int rank);   // From 1.
    void OnViewTeamButtonClick();

private:
    TeamModel team_;
};
