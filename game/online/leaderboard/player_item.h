#pragma once

#include <optional>

#include "engine/core/component.h"
#include "game/online/user_model.h"
#include "game/teams/team_model.h"

class Button;
class Label;
class Picture;

// One player in the leaderboards. Touched, it shows their team.
class PlayerItem : public Component {
public:
    Ref<Button> buttonViewTeam;
    Ref<Picture> imageBGRender;
    Ref<Label> textRank;
    Ref<Picture> imageIconRank;
    Ref<Picture> avatar;
    Ref<Label> playerName;
    Ref<Label> teamName;
    Ref<Label> levelPlayer;   // The score.

    // `rank` counts from 1.
    void Init(const UserModel& user, int rank, std::optional<TeamModel> team);
    void OnViewTeamButtonClick();

    // How ranks are written: "7", "1.2K", "12K", "2.5M".
    static std::string FormatNumber(int number);

private:
    std::optional<TeamModel> team_;
};
