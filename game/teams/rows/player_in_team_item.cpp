/*
 * Fills two kinds of row from a UserModel: a ranked member of a team, and a player who asks to
 * join. Each keeps what its later clicks need. The member row leaves a removal to onKick, while
 * the request row calls TeamClient itself and runs onAnswered once the request is settled, so
 * onAnswered has to be set by then.
 */
#include "game/teams/rows/player_in_team_item.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/online/leader_board_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/teams/team_client.h"
#include "game/ui/colors.h"
#include "game/ui/show_name.h"
#include "game/ui/toast.h"

SCENE_CLASS(PlayerInTeamItem, Component, own, textRank, imageIconRank, iconTeam, playerName,
            LeaderObjec, score, levelPlayer, kickButton, OnViewPlayerInfoClick, KickUser)
SCENE_CLASS(RequestJoinItem, Component, txtNameUserRequest, txtScoreText, AcceptUser, DeclineUser)

namespace {

constexpr int kMedals = 3;
constexpr float kNameAboveLeader = 15;

}   // namespace

void PlayerInTeamItem::Init(const UserModel& user, int rank, const std::string& owner) {
    user_ = user;
    const bool isOwn = user.id == TeamClient::Own().User().id;
    // Rank 2 shows icons/medal_2 and hides the number; rank 4 hides the medal and shows the
    // number.
    const bool hasMedal = rank <= kMedals;
    own->SetActive(isOwn);
    textRank->SetActive(!hasMedal);
    textRank->SetText(Join(rank));
    imageIconRank->SetActive(hasMedal);
    if (hasMedal) imageIconRank->SetPicture(Join("icons/medal_", rank));
    LeaderBoardController::ShowAvatar(*iconTeam, user.avatar);
    ShowName(*playerName, user.name);
    LeaderObjec->SetActive(user.id == owner);
    // Set for both cases, so a row filled again for another member doesn't keep the raised name.
    playerName->position.y = user.id == owner ? kNameAboveLeader : 0;
    levelPlayer->SetText(Join(user.score));
    for (auto& label : {playerName, levelPlayer})
        label->color = isOwn ? Colors::Own : Colors::Ink;
    // A kick button opened for the previous member must not stay when the row is filled again.
    ShowKick(false);
}

void PlayerInTeamItem::OnViewPlayerInfoClick() {
    const TeamClient& me = TeamClient::Own();
    // The player's own row is tested first, so an owner never gets the kick button on himself.
    if (user_.id == me.User().id) {
        DialogController::instance->ShowDialog(DialogType::ProfileSettingDialog, DialogShow::STACK);
    } else if (onKick && me.IsOwner()) {
        ShowKick(!kickButton->ActiveSelf());
    }
}

// The button and the score take turns: exactly one of them is active.
void PlayerInTeamItem::ShowKick(bool show) {
    kickButton->SetActive(show);
    score->SetActive(!show);
}

void PlayerInTeamItem::KickUser() {
    ShowKick(false);
    // Needs no test of onKick, because the button is only shown by OnViewPlayerInfoClick, which
    // has tested it.
    onKick(user_);
}

void RequestJoinItem::Init(const UserModel& user) {
    user_ = user.id;
    ShowName(*txtNameUserRequest, user.name);
    txtScoreText->SetText(Join(user.score));
}

void RequestJoinItem::AcceptUser() {
    interactable = false;
    TeamClient::Own().AcceptJoinMyTeam(
        user_, IfAlive([this](TeamClient::Accepted answer) {
            using enum TeamClient::Accepted;
            interactable = true;
            Toast::ShowMessage(Text::Key(answer == Yes        ? "toast_accept_user_success"
                                         : answer == NotAsked ? "toast_cancel_request"
                                         : answer == HasTeam  ? "toast_user_has_team"
                                                              : "toast_accept_user_fail"));
            // NotAsked and HasTeam settle the request as much as Yes does. After Failed the row
            // stays unlocked for another try.
            if (answer != Failed) onAnswered();
        }));
}

void RequestJoinItem::DeclineUser() {
    interactable = false;
    TeamClient::Own().DeclineJoinMyTeam(
        user_, IfAlive([this](bool ok) {
            interactable = true;
            Toast::ShowMessage(
                Text::Key(ok ? "toast_decline_user_success" : "toast_decline_user_fail"));
            if (ok) onAnswered();
        }));
}
