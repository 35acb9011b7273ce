/*
 * Shows one of four lists, players or teams, global or local, in a single recycled list. The
 * toggles set isTeams_ and isLocal_ and call InitData, which shows a stored list of players or
 * asks for one; one request runs at a time, and its answer is checked against what is chosen by
 * then. myRow_ is the own row, possibly one past those listed, and each frame decides from its
 * place whether a pinned copy is shown. A timer follows the connection and repeats failed
 * requests.
 */
#include "game/online/leaderboard/leader_board_dialog.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/ui/recycle_list.h"
#include "engine/ui/toggle.h"
#include "game/online/leaderboard/player_item.h"
#include "game/teams/rows/team_item.h"
#include "game/teams/team_client.h"

SCENE_CLASS(LeaderBoardDialog, Dialog, pages, ButtonPlayers, ButtonTeams, headers,
            ButtonPlayerGlobal, ButtonPlayerLocal, groupPlayers, list, noTeams, playerItemTop,
            playerItemBot, teamItemTop, teamItemBot, LoadingOverlay, noInterNetObj)

namespace {

constexpr float kBetweenLooks = 2;   // Seconds.
constexpr float kSpin = 240;         // Degrees a second.

// Of who isn't among those listed. A short list has all the others.
int Estimate(int lowest, size_t listed, int score) {
    // With 57 listed, somebody who isn't among them gets 58.
    if (listed < LeaderBoardDialog::kMaxChildInView) return static_cast<int>(listed) + 1;
    // Each point missing to the lowest listed score costs one place: with 200 listed, a lowest of
    // 500 and a score of 450, the rank is 500 - 450 + 200 = 250. A score equal to the lowest would
    // give 200, which is taken, so the second value raises it to 201.
    return std::max(lowest - score + LeaderBoardDialog::kMaxChildInView,
                    static_cast<int>(listed) + 1);
}

}   // namespace

void LeaderBoardDialog::OnStart() {
    Dialog::OnStart();
    list->layoutOf = [this](int) { return isTeams_ ? "team_item" : "player_item"; };
    list->fillRow = [this](Component& row, int index) {
        // The own team may have been appended behind those listed, where its index says nothing of
        // its rank.
        if (isTeams_)
            return static_cast<TeamItem&>(row).Init(teams_[index],
                                                    index == myRow_ ? myRank_ : index + 1);
        FillPlayer(static_cast<PlayerItem&>(row), index);
    };
    for (auto& [header, isLocal] :
         {std::pair{ButtonPlayerGlobal, false}, {ButtonPlayerLocal, true}})
        Listen(header->changed, [this, isLocal = isLocal](bool on) {
            if (!on) return;
            isLocal_ = isLocal;
            list->ScrollToTop();
            InitData();
        });
    for (auto& [page, isTeams] : {std::pair{ButtonPlayers, false}, {ButtonTeams, true}})
        Listen(page->changed, [this, isTeams = isTeams](bool on) {
            if (!on) return;
            isTeams_ = isTeams;
            // The rows of the other kind go at once, because fillRow already follows the new
            // isTeams_ while the new list may still be on its way.
            list->SetCount(0);
            list->ScrollToTop();
            InitData();
        });
    TeamClient::Own().UpdateScoreTeam();
    // Starting from the opposite of the present state makes the first check see a change, and so
    // show the right parts and load the first list.
    isOnline_ = !RealtimeDBController::IsOnline();
    CheckInternetConnection();
    CallEvery("CheckInternetConnection", kBetweenLooks, kBetweenLooks,
              [this] { CheckInternetConnection(); });
}

void LeaderBoardDialog::OnFrame() {
    Dialog::OnFrame();
    if (LoadingOverlay->ActiveSelf()) LoadingOverlay->rotation -= kSpin * Clock::Delta();
    // However many teams came in since the last frame, the rows are filled again once.
    if (std::exchange(areRowsOld_, false) && shown_ && !isTeams_) {
        list->Refresh();
        FillPins();
    }
    ShowPins();
}

void LeaderBoardDialog::ShowPins() {
    const bool hasOwn = shown_ && !isLoading_ && isOnline_ && myRow_ >= 0;
    const float place = hasOwn ? list->PlaceOf(myRow_) : 0;
    const bool isAbove = hasOwn && place < 0;
    // The lower pin appears as soon as the own row's bottom edge leaves the list: with rows 100
    // high in a list of 800, from a place above 700.
    const bool isBelow = hasOwn && place + playerItemBot->Size().y > list->Size().y;
    playerItemTop->SetActive(isAbove && !isTeams_);
    playerItemBot->SetActive(isBelow && !isTeams_);
    teamItemTop->SetActive(isAbove && isTeams_);
    teamItemBot->SetActive(isBelow && isTeams_);
}

// Again, when a team's page above has closed: the player may have joined it.
void LeaderBoardDialog::Show(bool hasAnim) {
    Dialog::Show(hasAnim);
    if (isTeams_ && isOnline_) InitData();
    // TeamOf will ask for each team again when its rows are filled; until the answers come, the
    // teams already known stay in sight.
    teamsAsked_.clear();
    areRowsOld_ = true;
}

void LeaderBoardDialog::CheckInternetConnection() {
    // The exchange stores the present state and gives the earlier one. Without a change there is
    // nothing to switch, and only a failed list is asked for again, at the timer's pace.
    if (std::exchange(isOnline_, RealtimeDBController::IsOnline()) ==
        RealtimeDBController::IsOnline()) {
        if (isOnline_ && hasFailed_) InitData();
        return;
    }
    noInterNetObj->SetActive(!isOnline_);
    LoadingOverlay->Hide();
    pages->SetActive(isOnline_);
    headers->SetActive(isOnline_);
    groupPlayers->SetActive(isOnline_);
    if (isOnline_) InitData();
}

void LeaderBoardDialog::InitData() {
    hasFailed_ = false;
    noTeams->Hide();
    // TryLater leaves the overlay on while isLoading_ is false. Following the flag takes it away
    // when a stored list can be shown without a request.
    LoadingOverlay->SetActive(isLoading_);
    isTeams_ ? InitDataTeams(isLocal_) : InitDataPlayer(isLocal_);
}

void LeaderBoardDialog::InitDataTeams(bool isLocal) {
    if (isLoading_) return;
    ShowLoading(true);
    const auto answered = [this, isLocal](std::optional<TeamClient::Teams> teams) {
        // This has to come first: while isLoading_ is set, the InitData below could not start
        // another request.
        ShowLoading(false);
        if (!isTeams_ || isLocal != isLocal_) return InitData();   // Another list is wanted by now.
        if (!teams) return TryLater();
        teams_ = std::move(*teams);
        ShowTeamLeaderboard();
    };
    TeamClient::Own().GetAllTeamTop(isLocal, kMaxChildInView, IfAlive(answered));
}

void LeaderBoardDialog::ShowTeamLeaderboard() {
    const auto& own = TeamClient::Own().Team();
    const size_t listed = teams_.size();
    myRow_ = -1;
    if (own) {
        // If the own team isn't listed, the search ends at the end, so myRow_ equals the number
        // listed, which is the index that push_back fills below. What depends on `mine` and on the
        // last score is read before that, since push_back invalidates the iterator and makes the
        // own team the last.
        const auto mine = std::ranges::find(teams_, own->id, &TeamModel::id);
        myRow_ = static_cast<int>(mine - teams_.begin());
        const bool isListed = mine != teams_.end();
        const int lowest = teams_.empty() ? 0 : teams_.back().score;
        myRank_ = isListed ? myRow_ + 1 : Estimate(lowest, listed, own->score);
        if (!isListed) teams_.push_back(*own);
        for (auto& pin : {teamItemTop, teamItemBot})
            pin->Init(teams_[myRow_], myRank_);
    }
    list->SetCount(static_cast<int>(teams_.size()));
    noTeams->SetActive(teams_.empty());
}

void LeaderBoardDialog::InitDataPlayer(bool isLocal) {
    // Players are read once for each scope and then kept as long as the dialog. A filled entry
    // isn't assigned again, so the pointer in shown_ stays valid.
    if (models_[isLocal]) return ShowPlayerLeaderboard(*models_[isLocal]);
    if (isLoading_) return;
    ShowLoading(true);
    const auto answered = [this, isLocal](const LeaderboardModel& players) {
        ShowLoading(false);
        // A list that couldn't be read is asked for again.
        if (players.error.empty()) models_[isLocal] = players;
        const bool isStillAsked = !isTeams_ && isLocal == isLocal_;
        // After a success, InitData finds the list just stored, or turns to the one chosen
        // meanwhile. Only a failure of the list still wanted goes on to TryLater.
        if (players.error.empty() || !isStillAsked) return InitData();
        shown_ = nullptr;   // Not the other list under this one's name.
        TryLater();
    };
    RealtimeDBController::GetPLayerLeaderboard(isLocal, kMaxChildInView, IfAlive(answered));
}

void LeaderBoardDialog::ShowPlayerLeaderboard(const LeaderboardModel& players) {
    // shown_ and myRow_ are set before the list gets its count, because filling a row reads both.
    shown_ = &players;
    const std::string& me = RealtimeDBController::Player().user.id;
    const auto mine = std::ranges::find(players.data, me, &UserModel::id);
    myRow_ = static_cast<int>(mine - players.data.begin());
    const bool isListed = mine != players.data.end();
    // One row more for the player, if they aren't listed; its index is then myRow_.
    list->SetCount(static_cast<int>(players.data.size()) + !isListed);
    list->ScrollToTop();
    FillPins();
}

void LeaderBoardDialog::FillPins() {
    for (auto& pin : {playerItemTop, playerItemBot})
        FillPlayer(*pin, myRow_);
}

void LeaderBoardDialog::FillPlayer(PlayerItem& row, int index) {
    const bool isListed = index < std::ssize(shown_->data);
    const UserModel& me = RealtimeDBController::Player().user;
    // The own row takes the live record instead of the copy in the list, which may be older.
    const UserModel& user = isListed && index != myRow_ ? shown_->data[index] : me;
    row.Init(user, isListed ? index + 1 : EstimatedRank(*shown_, me.score), TeamOf(user));
}

// Teams are read once their players come into sight.
std::optional<TeamModel> LeaderBoardDialog::TeamOf(const UserModel& user) {
    if (user.teamId.empty()) return std::nullopt;
    // The insertion succeeds once for each team, so many rows with the same team cause one
    // request. A failed one isn't repeated before the next Show clears the set.
    if (teamsAsked_.insert(user.teamId).second) {
        const auto read = [this, id = user.teamId](const platform::DbAnswer<Json>& answer) {
            TeamModel team;
            if (!answer.value.Read(team)) return;
            playersTeams_[id] = std::move(team);
            areRowsOld_ = true;
        };
        RealtimeDBController::Player().Db().Get({"teams", user.teamId}, IfAlive(read));
    }
    // On the first call this is usually empty. The answer marks the rows as old, OnFrame fills
    // them again, and the team is then found here.
    const auto known = playersTeams_.find(user.teamId);
    return known == playersTeams_.end() ? std::nullopt : std::optional(known->second);
}

int LeaderBoardDialog::EstimatedRank(const LeaderboardModel& players, int score) {
    const int lowest = players.data.empty() ? 0 : players.data.back().score;
    return Estimate(lowest, players.data.size(), score);
}

void LeaderBoardDialog::TryLater() {
    hasFailed_ = true;
    // Without an own row ShowPins hides all pins. CheckInternetConnection sees hasFailed_ and asks
    // again.
    myRow_ = -1;
    list->SetCount(0);
    LoadingOverlay->Show();
}

void LeaderBoardDialog::ShowLoading(bool isLoading) {
    isLoading_ = isLoading;
    LoadingOverlay->SetActive(isLoading);
    pages->interactable = headers->interactable = !isLoading;
}
