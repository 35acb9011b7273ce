#pragma once

#include <functional>

#include "engine/core/component.h"
#include "game/online/user_model.h"

class Button;
class Label;
class Picture;

// A member. Its owner can remove others.
class PlayerInTeamItem : public Component {
public:
    Ref<Component> own;   // The band behind the player's own row.
    Ref<Label> textRank;
    Ref<Picture> imageIconRank;
    Ref<Picture> iconTeam;
    Ref<Label> playerName;
    Ref<Component> LeaderObjec;
    Ref<Component> score;
    Ref<Label> levelPlayer;
    Ref<Button> kickButton;

    std::function<void(const UserModel&)> onKick;   // Without it nobody can be removed here.

    void Init(const UserModel& user, int rank, const std::string& owner);
    void OnViewPlayerInfoClick();
    void KickUser();

private:
    void ShowKick(bool show);

    UserModel user_;
};

// Asks to join the player's team.
class RequestJoinItem : public Component {
public:
    Ref<Label> txtNameUserRequest;
    Ref<Label> txtScoreText;

    std::function<void()> onAnswered;

    void Init(const UserModel& user);
    void AcceptUser();
    void DeclineUser();

private:
    std::string user_;
};
