#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/signal.h"
#include "game/online/player_client.h"
#include "game/teams/team_logwork_model.h"
#include "game/teams/team_model.h"

// All that one player does with teams. Each operation answers once, whatever fails. What others
// change at the same time stays: every change is decided by what stands in the shared database.
class TeamClient {
public:
    explicit TeamClient(PlayerClient& player) : player_(player) {}
    TeamClient(const TeamClient&) = delete;   // Answers come back to this one.

    static TeamClient& Own();   // The game's own player's.

    using Done = std::function<void(bool ok)>;
    template <class T>
    using Answer = std::function<void(T)>;
    using Teams = std::vector<TeamModel>;
    using Users = std::vector<UserModel>;
    using Log = std::vector<TeamLogworkModel>;

    bool HasTeam() const { return player_.HasTeam(); }
    bool IsOwner() const { return player_.team && player_.team->ownerId == player_.user.id; }
    const std::optional<TeamModel>& Team() const { return player_.team; }
    const UserModel& User() const { return player_.user; }

    // Finding one. None: they can't be read now.
    void GetTeamToJoin(int limit, Answer<std::optional<Teams>> done);   // By chance.
    void SearchTeam(const std::string& name, int limit, Answer<std::optional<Teams>> done);
    // The best first.
    void GetAllTeamTop(bool isLocal, int limit, Answer<std::optional<Teams>> done);
    void GetListUserModel(const std::vector<std::string>& players, Answer<Users> done);
    // None: it is gone, or can't be read.
    using Read = std::function<void(bool ok, std::optional<TeamModel>)>;
    void GetTeam(const std::string& id, Read done);

    // Joining. Either at once, or the owner is asked. Who is listed comes back: a restored game may
    // be older than their team.
    enum class Joined { Yes, Asked, Refused, Failed };   // Failed: the player may try again.
    struct ResponseMessage {
        Joined joined;
        std::string message;   // For the player, in their language.
    };
    // The one that they have, if they are in one.
    void CreateTeam(const TeamModel& form, Answer<std::optional<TeamModel>> done);
    void JoinTeam(const std::string& id, Answer<ResponseMessage> done);
    void FetchTeamPending(Answer<TeamRequestModel> done);   // What became of the player's requests.
    void CancelJoinPendingTeam(const std::string& id, Done done);

    // Belonging.
    void FetchMyTeam(Answer<std::optional<TeamModel>> done);   // None: removed, or it is gone.
    // The same, when the player may have gone on on another device.
    void FindMyTeam(Answer<std::optional<TeamModel>> done);
    bool TakeLostTeam() { return std::exchange(hasLostTeam_, false); }   // Since last asked.
    // The one that the player sees: on another device they may have gone on to the next.
    void LeaveTeam(const std::string& id, Done done);
    void UpdateScoreTeam(const Users& members, Done done = {});
    void UpdateScoreTeam();   // Reads the members first.
    void LeaveBehind();       // Another player takes this one's place here, and isn't in the team.

    // An owner's.
    enum class Accepted { Yes, NotAsked, HasTeam, Failed };
    void AcceptJoinMyTeam(const std::string& player, Answer<Accepted> done);
    void DeclineJoinMyTeam(const std::string& player, Done done);
    void KickUser(const std::string& player, Done done);
    void ChangeTeamInfor(const TeamModel& form, Done done);   // Name, text, badge and entry.

    // The log, oldest first; none when it can't be read.
    void GetTeamLogWork(Answer<std::optional<Log>> done);
    // Entries that are new or changed; of one that is gone the id.
    platform::HostedDb::Subscription Follow(Answer<TeamLogworkModel> entry,
                                            Answer<std::string> removed);
    using Entry = std::optional<TeamLogworkModel>;
    TeamLogworkModel Words(const std::string& text) const;   // To be said, once or again.
    void ChatTeam(const TeamLogworkModel& words, Answer<Entry> done);   // As they stand there.
    void RequestHint(Done done);                                        // In place of the last one.
    void HelpHint(const std::string& id, Answer<Entry> done);           // None: refused.
    void ClaimHint(const std::string& id, Answer<Entry> done);          // The same.
    double DaysSince(const TeamLogworkModel& entry) const;   // By the clock of all players.
    void SetSentTrackingHintRequest(const std::string& id, Done done);   // True once.
    void GetNumHelp(const std::string& team, Answer<int> done);

private:
    void Keep(std::optional<TeamModel> team);         // As the player's own one.
    using Change = std::function<bool(TeamModel&)>;   // False: leave it as it is.
    void ChangeTeam(const std::string& id, Change change, Read done);
    void ChangeEntry(const std::string& id, std::function<bool(TeamLogworkModel&)> change,
                     Answer<Entry> done);
    void List(const platform::DbQuery& query, Answer<std::optional<Teams>> done);
    void Belong(const std::string& team, Done done);
    void Settle(const TeamModel& team, Done done);
    // For a team that the player has come into on another device. Not ok: there may be one.
    // `NotAsked` leaves out those that the player has asked to join: they tell by themselves that
    // they have accepted, but too late for whoever is about to found or join another.
    enum class Among { All, NotAsked };
    void LookElsewhere(Among teams, Read done);
    void Found(TeamModel form, Answer<std::optional<TeamModel>> done);
    void Come(const std::string& team, Answer<ResponseMessage> done);
    void Enter(TeamModel team, Answer<bool> done);
    TeamLogworkModel New(TypeTeamLogWork kind, const std::string& player,
                         const std::string& text = {}) const;
    void Write(const TeamLogworkModel& entry, Answer<Entry> done);
    void Withdraw(const std::string& but);
    bool IsUnsure(const std::string& team);
    void Leave(const TeamModel& left, Done done);
    void TakeLeave(const TeamModel& left, const Users& others, Done done);

    PlayerClient& player_;
    bool hasLostTeam_ = false;
};
