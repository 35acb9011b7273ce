/*
 * Dresses the home button of the teams and keeps its news mark current. A change of the player's
 * team redraws the badge, a hint notice redraws the mark, and closing the teams dialog asks the
 * server again about joining. That answer lands in numberJoin_, and UpdateHintRequestNoti draws
 * the mark from it together with the hint flag, so code that changes numberJoin_ has to call it
 * afterwards.
 */
#include "game/teams/team_button.h"

#include "engine/core/scene_class.h"
#include "game/online/realtime_db_controller.h"
#include "game/teams/badge_item.h"
#include "game/teams/team_client.h"
#include "game/teams/team_help.h"
#include "game/teams/teams_dialog.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(TeamButton, Behaviour)

namespace {

constexpr Log kLog{"TEAM"};
constexpr AvataTeam kNoTeam{.bage = 12, .label1 = 1, .color1 = 12, .label2 = 1, .color2 = 12};

}   // namespace

void TeamButton::OnStart() {
    Listen(RealtimeDBController::Player().onTeam, [this] { InitBadgeTeam(); });
    Listen(TeamHelp::onNotice, [this] { UpdateHintRequestNoti(); });
    Listen(TeamsDialog::onClose, [this] { CheckShowIconNumberUserPending(); });
    auto& button = static_cast<FeatureButton&>(Owner());
    Listen(button.click, [this, &button] {
        if (button.IsClosed()) return;
        numberJoin_.clear();
        UpdateHintRequestNoti();
    });
    InitBadgeTeam();
    UpdateHintRequestNoti();
    CheckShowIconNumberUserPending();
}

void TeamButton::InitBadgeTeam() {
    const TeamClient& me = TeamClient::Own();
    // Both are tested because Team() is dereferenced right after.
    const bool hasBadge = me.HasTeam() && me.Team();
    Owner().Find<BadgeItem>("badgeItem")->Init(hasBadge ? me.Team()->avata : kNoTeam, false);
}

// The mark stays until the answer comes.
void TeamButton::CheckShowIconNumberUserPending() {
    TeamClient& me = TeamClient::Own();
    // An empty number takes away the count, though the mark may stay for a hint.
    const auto show = [this](std::string number) {
        numberJoin_ = std::move(number);
        UpdateHintRequestNoti();
    };
    if (!me.HasTeam())
        return me.FetchTeamPending(IfAlive([show](const TeamRequestModel& requests) {
            const bool isIn = !requests.acceptJoins.empty();
            if (isIn) kLog.Info("Has Accepts Join!");
            show(isIn ? "1" : "");
        }));
    me.FetchMyTeam(IfAlive([&me, show](const std::optional<TeamModel>& team) {
        if (!team) kLog.Info("FetchTeamPending- >TeamPendding: null");
        // Only the owner is told who asks: three in userIdRequestJoin give "3", while another
        // member gets 0 and so no number.
        const size_t asking = team && me.IsOwner() ? team->userIdRequestJoin.size() : 0;
        show(asking > 0 ? std::to_string(asking) : "");
    }));
}

void TeamButton::UpdateHintRequestNoti() {
    const bool hasHint = TeamClient::Own().HasTeam() && RealtimeDBController::isShowHintRequestNoti;
    static_cast<FeatureButton&>(Owner()).ShowNews(!numberJoin_.empty() || hasHint, numberJoin_);
}
