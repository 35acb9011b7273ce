#pragma once

#include <functional>
#include <string_view>

#include "engine/core/component.h"
#include "game/online/user_model.h"
#include "game/teams/team_logwork_model.h"

class Button;
class Label;
class Picture;
class Slider;

// An entry of a team's log: a notice, what somebody has said, or a hint that is asked for. Each has
// a layout of its own, with some of these parts.
class TeamLogworkItem : public Component {
public:
    Ref<Component> paper;
    Ref<Picture> avatar;
    Ref<Label> userName;
    Ref<Component> crown;
    Ref<Label> textTime;
    Ref<Label> message;
    Ref<Component> again;   // Sends what wasn't sent.
    Ref<Label> requestHintText;
    Ref<Label> textMoreHint;   // In its place: how many helps are missing.
    Ref<Slider> progress;
    Ref<Label> txtProgressHelp;
    Ref<Button> btnHelp;
    Ref<Button> claimButton;

    static std::string_view LayoutOf(const TeamLogworkModel& entry);
    static float HeightOf(const TeamLogworkModel& entry, Label& ruler);
    std::function<void()> onAnswered;   // The player has helped or claimed.

    // Whether there is still something in it for the player.
    static bool IsShown(const TeamLogworkModel& entry);

    void Init(const TeamLogworkModel& entry, const UserModel& user);
    void InitUnsent(const TeamLogworkModel& words, bool isOnWay);   // Nobody else sees it yet.
    void SendAgain();
    void OnHelpClick();
    void OnClaimHintClick();

private:
    void InitHint();
    float BesideName() const;   // What crown and time take.
    void FitPaper();
    void Answered(bool ok, Button& button);

    TeamLogworkModel entry_;
};
