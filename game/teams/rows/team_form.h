#pragma once

#include "engine/core/component.h"
#include "game/teams/team_model.h"

class BadgeItem;
class Button;
class Label;
class TextField;

// What an owner decides about a team: `team_form`, to found one and to edit it.
class TeamForm : public Component {
public:
    Ref<BadgeItem> badgeItem;
    Ref<TextField> ifdTeamNameValue;
    Ref<TextField> ifdTeamDesValue;
    Ref<Label> txtLevelValue;
    Ref<Label> txtTypeValue;
    Ref<Button> btnBackLevel;
    Ref<Button> btnNextLevel;

    void Fill(const TeamModel& team);
    std::optional<TeamModel> Read() const;   // None without a name; a toast says so.

    void NextLevelClick();
    void BackLevelClick();
    void BackOrNextTypeClick();
    void OnShowEditBadge();

private:
    void Show();

    TeamModel team_;
};
