#include "game/online/leaderboard/leader_board_dialog.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/ui/recycle_list.h"
#include "engine/ui/toggle.h"
#include "game/online/leaderboard/player_item.h"
#include "game/teams/rows/team_item.h"
#include "game/teams/team_client.h"

SCENE_CLASS(LeaderBoardDialog, Dialog, headers, ButtonPlayerGlobal, ButtonPlayerLocal, kinds,
            ButtonTeams, groupTeams, groupPlayers, list, playerItemTop, playerItemBot,
            LoadingOverlay, noInterNetObj)

namespace {

constexpr float kBetweenLooks = 2;   // Seconds.
constexpr float kSpin = 240;         // Degrees a second.

}   // namespace

void LeaderBoardDialog::OnStart() {
    Dialog::OnStart();
    list->fillRow = [this](Component& row, int index) {
        const bool isListed = index < std::ssize(shown_->data);
        const UserModel& me = RealtimeDBController::Player().user;
        static_cast<PlayerItem&>(row).Init(isListed ? shown_->data[index] : me,
                                           isListed ? index + 1 : EstimatedRank(*shown_, me.score));
    };
    for (auto& [header, isLocal] :
         {std::pair{ButtonPlayerGlobal, false}, {ButtonPlayerLocal, true}})
        Listen(header->changed, [this, isLocal = isLocal](bool on) {
            if (on) ShowList(isLocal);
        });
    groupTeams->fillRow = [this](Component& row, int index) {
        static_cast<TeamItem&>(row).Init(teams_[index], index + 1);
    };
    Listen(ButtonTeams->changed, [this](bool) { ShowList(isLocal_); });
    isOnline_ = !RealtimeDBController::IsOnline();
    CheckInternetConnection();
    CallEvery("CheckInternetConnection", kBetweenLooks, kBetweenLooks,
              [this] { CheckInternetConnection(); });
}

void LeaderBoardDialog::OnFrame() {
    Dialog::OnFrame();
    if (isLoading_) LoadingOverlay->rotation -= kSpin * Clock::Delta();
    if (!shown_ || isLoading_ || !isOnline_) return;
    const float place = list->PlaceOf(myRow_);
    playerItemTop->SetActive(place < 0);
    playerItemBot->SetActive(place + playerItemBot->Size().y > list->Size().y);
}

void LeaderBoardDialog::CheckInternetConnection() {
    if (std::exchange(isOnline_, RealtimeDBController::IsOnline()) ==
        RealtimeDBController::IsOnline()) {
        // It failed before.
        if (isOnline_ && !ButtonTeams->On() && !models_[isLocal_]) InitDataPlayer(isLocal_);
        return;
    }
    noInterNetObj->SetActive(!isOnline_);
    for (const Ref<Component>& part : {kinds, headers})
        part->SetActive(isOnline_);
    ShowList(isLocal_);
}

void LeaderBoardDialog::ShowList(bool isLocal) {
    const bool isTeams = ButtonTeams->On();
    groupPlayers->SetActive(isOnline_ && !isTeams);
    groupTeams->SetActive(isOnline_ && isTeams);
    if (isOnline_) isTeams ? InitDataTeam(isLocal) : InitDataPlayer(isLocal);
}

void LeaderBoardDialog::InitDataTeam(bool isLocal) {
    isLocal_ = isLocal;
    if (isLoading_) return;
    ShowLoading(true);
    const auto answered = [this](std::vector<TeamModel> teams) {
        ShowLoading(false);
        teams_ = std::move(teams);
        groupTeams->SetCount(static_cast<int>(teams_.size()));
        groupTeams->ScrollToTop();
    };
    TeamClient::Own().GetAllTeamTop(isLocal, kMaxChildInView, IfAlive(answered));
}

void LeaderBoardDialog::InitDataPlayer(bool isLocal) {
    isLocal_ = isLocal;
    if (models_[isLocal]) return ShowPlayerLeaderboard(*models_[isLocal]);
    if (isLoading_) return;
    ShowLoading(true);
    const auto answered = [this, isLocal](const LeaderboardModel& players) {
        ShowLoading(false);
        // A list that couldn't be read is asked for again.
        if (players.error.empty()) {
            models_[isLocal] = players;
            ShowPlayerLeaderboard(*models_[isLocal]);
        }
    };
    RealtimeDBController::GetPLayerLeaderboard(isLocal, kMaxChildInView, IfAlive(answered));
}

void LeaderBoardDialog::ShowPlayerLeaderboard(const LeaderboardModel& players) {
    shown_ = &players;
    const UserModel& me = RealtimeDBController::Player().user;
    const auto mine = std::ranges::find(players.data, me.id, &UserModel::id);
    myRow_ = static_cast<int>(mine - players.data.begin());
    const bool isListed = mine != players.data.end();
    list->SetCount(static_cast<int>(players.data.size()) + !isListed);
    list->ScrollToTop();
    for (auto& pin : {playerItemTop, playerItemBot})
        pin->Init(isListed ? *mine : me, isListed ? myRow_ + 1 : EstimatedRank(players, me.score));
}

int LeaderBoardDialog::EstimatedRank(const LeaderboardModel& players, int score) {
    const int lowest = players.data.empty() ? 0 : players.data.back().score;
    return std::max(lowest - score + kMaxChildInView, static_cast<int>(players.data.size()) + 1);
}

void LeaderBoardDialog::ShowLoading(bool isLoading) {
    isLoading_ = isLoading;
    LoadingOverlay->SetActive(isLoading);
    headers->interactable = kinds->interactable = !isLoading;
}
