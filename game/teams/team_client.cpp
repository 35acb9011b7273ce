/*
 * Carries out what the player does with teams: finding, founding, joining, leaving and running
 * one, and writing its log. A team is one record under "teams" that lists its members, while each
 * player's own record names their team. The two are written separately, so a join first gets the
 * player into the team's list and then Settle writes their teamId; a failure in between is either
 * undone or remembered as a request. Results come back through callbacks, and Keep replaces the
 * local copy of the team and tells the listeners. Log entries are built by New, stored by Write
 * and edited by ChangeEntry.
 */
#include "game/teams/team_client.h"

#include <algorithm>
#include <memory>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "game/analytics/analytics_online.h"
#include "game/locale/data_multi_language.h"
#include "game/online/realtime_db_controller.h"
#include "game/teams/chat_filter.h"
#include "game/teams/team_nodes.h"
#include "game/teams/team_requests.h"

using platform::DbAnswer;
using platform::DbChild;
using platform::DbPath;

namespace {

constexpr Log kLog{"TEAM"};
constexpr int kEntries = 300;   // Of a log that are read.
constexpr int kHelpsForAHint = 3;
constexpr std::string_view kLetters =
    "qwertyuiopasdfghjklzxcvbnmQWERTYUIOPASDFGHJKLZXCVBNM0123456789";

std::string RandomId() {
    std::string id;
    // The upper end of Range has to be exclusive, since size() is one past the last letter. Six
    // picks out of 62 letters give about 57 billion ids.
    for (int i = 0; i < 6; ++i)
        id += kLetters[Random::Range(0, static_cast<int>(kLetters.size()))];
    return id;
}

template <class T>
std::vector<T> Records(const DbAnswer<std::vector<DbChild>>& answer) {
    // A failed answer is only logged here and an unreadable child is skipped, so the result may be
    // shorter than the list. Callers who must tell a failure from an empty list look at
    // answer.Ok() themselves.
    if (!answer.Ok()) kLog.Warn("a list can't be read: ", answer.message);
    std::vector<T> records;
    for (const DbChild& child : answer.value) {
        T record;
        if (child.value.Read(record))
            records.push_back(std::move(record));
        else
            kLog.Warn("a record can't be read: ", child.key);
    }
    return records;
}

int ScoreOf(const TeamClient::Users& members) {
    // Summed in 64 bits, so that large scores can't overflow before the clamp: two members with
    // 2,000,000,000 each make 4,000,000,000, which a 32-bit int can't hold.
    int64_t score = 0;
    for (const UserModel& member : members)
        score += member.score;
    return static_cast<int>(std::clamp<int64_t>(score, 0, TeamNodes::kMostScore));
}

DbPath LogOf(const std::string& team) {
    return {"teamLogwork", team};
}

// Generic, so that it fits the callbacks for database answers as well as those for log entries.
constexpr auto Ignore = [](const auto&) {};

}   // namespace

TeamClient& TeamClient::Own() {
    static std::unique_ptr<TeamClient> own;
    PlayerClient& player = RealtimeDBController::Player();
    // The player object is told apart by its address. When the controller hands out another one,
    // the former client is destroyed along with its state, such as hasLostTeam_.
    if (!own || &own->player_ != &player) own = std::make_unique<TeamClient>(player);
    return *own;
}

void TeamClient::Keep(std::optional<TeamModel> team) {
    // The team is stored before the signal, because listeners such as the home button read it
    // while they are being called.
    player_.team = std::move(team);
    player_.onTeam();
}

void TeamClient::List(const platform::DbQuery& query, Answer<std::optional<Teams>> done) {
    player_.Db().List(
        {"teams"}, query,
        player_.lifetime.IfAlive([done](const DbAnswer<std::vector<DbChild>>& answer) {
            Teams teams = Records<TeamModel>(answer);
            // No value means the list couldn't be read; an empty list means that nothing matched.
            done(answer.Ok() ? std::optional(std::move(teams)) : std::nullopt);
        }));
}

void TeamClient::GetTeamToJoin(int limit, Answer<std::optional<Teams>> done) {
    // One of four orders, cut at its first or its last end, gives eight different slices of the
    // teams, so repeated calls don't keep offering the same ones. The shuffle afterwards hides the
    // order the slice came in.
    constexpr const char* kOrders[] = {"id", "dateTimeCreated", "name", "ownerId"};
    platform::DbQuery query{.orderBy = kOrders[Random::Range(0, 4)]};
    (Random::Range(0, 2) ? query.first : query.last) = limit;
    List(query, [done](std::optional<Teams> teams) {
        if (teams) Random::shared.Shuffle(std::span<TeamModel>(*teams));
        done(std::move(teams));
    });
}

void TeamClient::SearchTeam(const std::string& name, int limit, Answer<std::optional<Teams>> done) {
    List({.last = limit, .contains = {{"name", name}}}, std::move(done));
}

void TeamClient::GetAllTeamTop(bool isLocal, int limit, Answer<std::optional<Teams>> done) {
    platform::DbQuery query{.orderBy = "score", .last = limit};
    if (isLocal) query.where = {{"country", player_.Store().Record().country}};
    List(query, [done](std::optional<Teams> teams) {
        // The last ones by score are the highest, but they come in rising order: 10, 20, 30 has to
        // become 30, 20, 10.
        if (teams) std::ranges::reverse(*teams);
        done(std::move(teams));
    });
}

// In the order asked for; who can't be read is left out.
void TeamClient::GetListUserModel(const std::vector<std::string>& players, Answer<Users> done) {
    struct Reading {
        std::vector<std::optional<UserModel>> found;
        size_t left;
    };
    // Without players no answer would ever arrive, and done would never be called.
    if (players.empty()) return done({});
    // Shared by the callbacks and freed with the last of them. The count is full before the first
    // request goes out, so an answer that comes at once can't end the reading early.
    const auto reading =
        std::make_shared<Reading>(Reading{{players.size(), std::nullopt}, players.size()});
    for (size_t i = 0; i < players.size(); ++i)
        player_.GetUser(players[i], [reading, i, done](std::optional<UserModel> user) {
            // Each answer goes into the slot of its own index, whatever order they arrive in. If
            // the second of three players can't be read, done gets the first and the third.
            reading->found[i] = std::move(user);
            if (--reading->left > 0) return;
            Users users;
            for (auto& known : reading->found)
                if (known) users.push_back(std::move(*known));
            done(std::move(users));
        });
}

void TeamClient::GetTeam(const std::string& id, Read done) {
    player_.Db().Get({"teams", id}, player_.lifetime.IfAlive([done](const DbAnswer<Json>& answer) {
        TeamModel team;
        const bool exists = answer.value.Read(team);
        // Callers need both values: false means the team couldn't be read, true without a team
        // means there is none under this id.
        done(answer.Ok(), exists ? std::optional(team) : std::nullopt);
    }));
}

// The change gets the stored team and returns false to leave it alone. A refused change still
// comes back as ok with the stored record, so callers who must know what happened note it in a
// shared variable. They set it anew in every call, so a repeated run would leave the last verdict.
void TeamClient::ChangeTeam(const std::string& id, Change change, Read done) {
    player_.Db().Transact(
        {"teams", id},
        [change = std::move(change)](const Json& value) -> std::optional<Json> {
            TeamModel team;
            if (!value.Read(team) || !change(team)) return std::nullopt;
            return team;
        },
        player_.lifetime.IfAlive([this, id, done](const DbAnswer<Json>& answer) {
            if (!answer.Ok()) kLog.Warn("a team can't be changed: ", answer.message);
            TeamModel team;
            const bool exists = answer.value.Read(team);
            // Another team's record must not replace the player's own. During a join teamId
            // doesn't name the team yet, so there the keeping is left to Settle.
            if (answer.Ok() && exists && id == player_.user.teamId) Keep(team);
            done(answer.Ok(), exists ? std::optional(team) : std::nullopt);
        }));
}

void TeamClient::Belong(const std::string& team, Done done) {
    // A copy is changed and sent, and the local store takes it over only once the server has
    // agreed. An empty team means that the player belongs to none.
    UserModel user = player_.Store().Record();
    user.teamId = team;
    player_.SetUserModel(
        user,
        [this, user, done](bool ok) {
            if (ok) player_.Store().Keep(user);
            done(ok);
        },
        true);
}

// Others who were asked are told that it is settled.
void TeamClient::Withdraw(const std::string& but) {
    // A player who asked teams A, B and C and gets into B is taken off the lists of A and C, then
    // all three requests are forgotten. The answers aren't waited for.
    for (const auto& request : TeamRequests::GetTeamIdRequestJoins()) {
        if (request.id == but) continue;
        ChangeTeam(
            request.id,
            [id = player_.user.id](TeamModel& team) { return team.CancelRequestJoin(id); },
            [](bool, auto) {});
    }
    TeamRequests::ClearTeamIdRequestJoins();
}

// After a failure: when the connection broke, the team may list the player all the same. It then
// counts as asked, and the next look at the requests tells.
bool TeamClient::IsUnsure(const std::string& team) {
    // While online a failure counts as final, and the caller may undo what it has written.
    if (player_.Db().IsOnline()) return false;
    TeamRequests::AddTeamIdRequestJoins(team);
    return true;
}

// Into one that lists the player already.
void TeamClient::Settle(const TeamModel& team, Done done) {
    // The player's own record comes first. If it can't be written, neither the local team nor the
    // requests change, so a later look can settle it again.
    Belong(team.id, [this, team, done](bool ok) {
        if (ok) {
            Keep(team);
            Withdraw(team.id);
        }
        done(ok);
    });
}

// The team lists the player by now. If their own record can't say so, it is taken back.
void TeamClient::Enter(TeamModel team, Answer<bool> done) {
    Settle(team, [this, team, done](bool ok) {
        if (!ok) {
            // While it is unsure what the server holds, nothing is undone; the remembered request
            // leads back to this team later.
            if (IsUnsure(team.id)) return done(false);
            const auto leave = [id = player_.user.id](TeamModel& joined) {
                joined.RemoveMember(id);
                return !joined.IsEmpty();
            };
            // The undo isn't waited for, as its result would change nothing in the answer.
            ChangeTeam(team.id, leave, [](bool, auto) {});
            return done(false);
        }
        // New takes the team's id from player_.user, so the entry can't be made before the player
        // belongs to the team.
        Write(New(TypeTeamLogWork::JOIN_TEAM, player_.user.id), Ignore);
        done(true);
    });
}

void TeamClient::CreateTeam(const TeamModel& form, Answer<std::optional<TeamModel>> done) {
    // A player who has a team gets that one as the answer, and no second one is founded.
    if (HasTeam()) return done(player_.team);
    LookElsewhere(Among::All, [this, form, done](bool ok, const std::optional<TeamModel>& team) {
        // A team found elsewhere is answered in place of a new one, and a failed look answers with
        // none. Only a sure "no team" leads to founding, so that a player doesn't end up in two.
        ok && !team ? Found(form, done) : done(team);
    });
}

void TeamClient::Found(TeamModel team, Answer<std::optional<TeamModel>> done) {
    // From here on the form's own values for these fields are overwritten, so a caller decides
    // only on the rest, such as the name, the avata and the terms of joining.
    team.id = RandomId();
    team.ownerId = player_.user.id;
    team.country = player_.Store().Record().country;
    team.maxMember = TeamNodes::kMostMembers;
    team.userIds = {player_.user.id};
    team.userIdRequestJoin.clear();
    team.score = player_.user.level;
    team.dateTimeCreated = Clock::UtcNow().ticks;
    player_.Db().Put({"teams", team.id}, team,
                     player_.lifetime.IfAlive([this, team, done](const DbAnswer<Json>& answer) {
                         if (!answer.Ok()) {
                             kLog.Warn("the team can't be founded: ", answer.message);
                             // The result isn't needed, since there is nothing to undo. The call
                             // matters for its effect: when offline, the id is remembered, and
                             // FetchTeamPending can find the team if it was stored after all.
                             IsUnsure(team.id);
                             return done(std::nullopt);
                         }
                         Settle(team, [this, team, done](bool ok) {
                             if (!ok) {
                                 if (IsUnsure(team.id)) return done(std::nullopt);
                                 // An empty value removes the record, so no team stays behind
                                 // whose founder doesn't belong to it.
                                 player_.Db().Put({"teams", team.id}, {}, [](const auto&) {});
                                 return done(std::nullopt);
                             }
                             Write(New(TypeTeamLogWork::JOIN_TEAM, player_.user.id), Ignore);
                             Analytics::TeamCreated(team.id, team.joinType, team.requiredLevel);
                             done(team);
                         });
                     }));
}

void TeamClient::JoinTeam(const std::string& id, Answer<ResponseMessage> done) {
    const auto refuse = [done] {
        done({Joined::Refused, DataMultiLanguage::Get("toast_have_team")});
    };
    if (HasTeam()) return refuse();
    const auto looked = [this, id, refuse, done](bool ok, const std::optional<TeamModel>& team) {
        if (!ok) return done({Joined::Failed, DataMultiLanguage::Get("toast_join_error")});
        if (!team) return Come(id, done);
        // The look has already settled the player into the team it found. If that is the one they
        // wanted, the join is done and Come isn't needed; if it is another, they have a team and
        // are refused.
        if (team->id != id) return refuse();
        done({Joined::Yes, DataMultiLanguage::Get("toast_join_team_success")});
    };
    LookElsewhere(Among::All, looked);
}

void TeamClient::Come(const std::string& id, Answer<ResponseMessage> done) {
    using enum Joined;
    const auto refuse = [done](std::string_view text) {
        done({Refused, DataMultiLanguage::Get(text)});
    };
    // Online, the server has had its say, so the player is refused. Offline, the outcome is open
    // and the join counts as failed.
    const auto fail = [this, done] {
        done({player_.Db().IsOnline() ? Refused : Failed,
              DataMultiLanguage::Get("toast_join_error")});
    };
    // The verdict is reached inside the transaction but needed when the answer comes, so both
    // share it. It stays Gone when there is no readable team to judge.
    enum class Way { Gone, Back, Full, Level, Open, Asks };
    const auto way = std::make_shared<Way>(Way::Gone);
    // The order of the tests counts: a player already listed comes back even into a full team, and
    // a full team is named before the level. With requiredLevel 20, a player at 15 gets Level; at
    // 20 the joinType decides, where 0 lets them in at once and other values make them ask.
    const auto join = [way, user = player_.user](TeamModel& team) {
        *way = team.ExistUser(user.id)           ? Way::Back
               : team.IsFull()                   ? Way::Full
               : user.level < team.requiredLevel ? Way::Level
               : team.joinType == 0              ? Way::Open
                                                 : Way::Asks;
        if (*way == Way::Open) team.AcceptJoin(user.id);
        if (*way == Way::Asks) team.AddUserPendingJoin(user.id);
        return *way == Way::Open || *way == Way::Asks;
    };
    ChangeTeam(id, join, [=, this](bool ok, std::optional<TeamModel> team) {
        // Only these two verdicts write something, so only after them may the team hold the player
        // although the answer failed.
        if (!ok && (*way == Way::Open || *way == Way::Asks)) IsUnsure(id);
        if (!ok) return fail();
        if (!team) return refuse("toast_team_gone");
        const auto settled = [fail, done](bool ok) {
            ok ? done({Yes, DataMultiLanguage::Get("toast_join_team_success")}) : fail();
        };
        // Settle rather than Enter: they were listed before, so the log gets no second entry, and
        // a failure doesn't strike them off the list.
        if (*way == Way::Back) return Settle(*team, settled);
        if (*way == Way::Full) return refuse("toast_join_full");
        if (*way == Way::Level)
            return done(
                {Refused, DataMultiLanguage::Get("toast_join_fail_level", team->requiredLevel)});
        if (*way == Way::Asks) {
            Analytics::RequestJoin(team->id, team->joinType, team->requiredLevel);
            // Remembered so that FetchTeamPending can ask this team later whether it has accepted.
            TeamRequests::AddTeamIdRequestJoins(team->id);
            return done({Asked, DataMultiLanguage::Get("toast_join_request_success")});
        }
        Enter(*team, [team, fail, done](bool entered) {
            if (!entered) return fail();
            Analytics::JoinSuccess(team->id, team->joinType, team->requiredLevel, 0);
            done({Yes, DataMultiLanguage::Get("toast_join_team_success")});
        });
    });
}

// A team that can't be read keeps its request. The first one that has accepted becomes the
// player's.
void TeamClient::FetchTeamPending(Answer<TeamRequestModel> done) {
    const auto requests = TeamRequests::GetTeamIdRequestJoins();
    if (HasTeam() || requests.empty()) return done({});
    struct Reading {
        TeamRequestModel found;
        size_t left;
    };
    const auto reading = std::make_shared<Reading>(Reading{{}, requests.size()});
    // Runs once, after the last answer, so that the result holds the state of all requests before
    // one team is chosen.
    const auto decide = [this, reading, requests, done] {
        if (reading->found.acceptJoins.empty()) return done(reading->found);
        const TeamModel team = reading->found.acceptJoins.front();
        // The team was read through one of these requests, and its record has to carry the id it
        // is stored under, because the request is used right after for the days waited.
        const auto request =
            std::ranges::find(requests, team.id, &TeamRequests::RequestJoinModel::id);
        Settle(team, [team, days = request->DaysWaited(), reading, done](bool ok) {
            if (!ok) return done({});   // The next look finds it again.
            Analytics::JoinSuccess(team.id, team.joinType, team.requiredLevel, days);
            done(reading->found);
        });
    };
    for (const auto& request : requests)
        player_.Db().Get({"teams", request.id},
                         player_.lifetime.IfAlive([this, request, reading,
                                                   decide](const DbAnswer<Json>& answer) {
                             TeamModel team;
                             const bool exists = answer.value.Read(team);
                             const std::string& id = player_.user.id;
                             // Being listed means accepted, and still being among those who ask
                             // means pending. If neither holds in an answer that was read, the
                             // team has declined or is gone, and the request is dropped. The
                             // failure is reported to the analytics only for a team that still
                             // exists.
                             if (exists && team.ExistUser(id)) {
                                 reading->found.acceptJoins.push_back(team);
                             } else if (exists && team.IsPendingAccept(id)) {
                                 reading->found.pendings.push_back(team);
                             } else if (answer.Ok()) {
                                 if (exists)
                                     Analytics::JoinFail(team.id, team.joinType, team.requiredLevel,
                                                         request.DaysWaited());
                                 TeamRequests::RemoveTeamIdRequestJoins(request.id);
                             }
                             if (--reading->left == 0) decide();
                         }));
}

void TeamClient::CancelJoinPendingTeam(const std::string& id, Done done) {
    if (HasTeam()) return done(false);
    ChangeTeam(
        id, [player = player_.user.id](TeamModel& team) { return team.CancelRequestJoin(player); },
        [id, done](bool ok, auto) {
            // The request is forgotten only after the team has dropped it. Otherwise the team
            // could still accept a player who no longer looks for its answer.
            if (ok) TeamRequests::RemoveTeamIdRequestJoins(id);
            done(ok);
        });
}

void TeamClient::FetchMyTeam(Answer<std::optional<TeamModel>> done) {
    if (!HasTeam()) return done(std::nullopt);
    player_.Db().Get({"teams", player_.user.teamId},
                     player_.lifetime.IfAlive([this, done](const DbAnswer<Json>& answer) {
                         // Without a connection the copy known so far serves as the answer.
                         if (!answer.Ok()) return done(player_.team);
                         TeamModel team;
                         if (answer.value.Read(team) && team.ExistUser(player_.user.id)) {
                             Keep(team);
                             return done(team);
                         }
                         // The named team is gone or doesn't list the player any more. They may
                         // have changed teams on another device, so that is looked up before it
                         // counts as a loss.
                         LookElsewhere(Among::NotAsked, [this, done](bool ok, const auto& other) {
                             if (!ok) return done(player_.team);
                             if (other) return done(other);
                             Belong("", [this, done](bool ok) {   // Removed, or the team is gone.
                                 if (ok) Keep({});
                                 // Once a loss has been noted it stays noted, even if a later
                                 // write fails.
                                 hasLostTeam_ |= ok;
                                 done(std::nullopt);
                             });
                         });
                     }));
}

void TeamClient::FindMyTeam(Answer<std::optional<TeamModel>> done) {
    LookElsewhere(Among::NotAsked, [this, done](bool, const std::optional<TeamModel>& team) {
        // The reverse order of FetchMyTeam: a newer team elsewhere wins over the one named in the
        // player's record, which is read only when nothing else turns up.
        team ? done(team) : FetchMyTeam(done);
    });
}

// The shared world notes where each player came in last. A former server has no such notes.
void TeamClient::LookElsewhere(Among teams, Read done) {
    const auto settle = [this, done](bool ok, const std::optional<TeamModel>& team) {
        // The note alone proves nothing. The team's own list decides, so a note left over from a
        // former team is ignored.
        if (!team || !team->ExistUser(player_.user.id)) return done(ok, std::nullopt);
        Settle(*team, [team, done](bool ok) { done(ok, ok ? team : std::nullopt); });
    };
    const auto found = [this, teams, settle, done](const DbAnswer<Json>& answer) {
        // BadPath is how a server without the notes answers. It counts as "nothing found" and not
        // as a failure, or founding and joining would be impossible there.
        if (!answer.Ok() && answer.fail != platform::DbFail::BadPath)
            return done(false, std::nullopt);
        const std::string id = answer.value.Get(std::string());
        const auto asked = TeamRequests::GetTeamIdRequestJoins();
        const bool isAsked =
            std::ranges::find(asked, id, &TeamRequests::RequestJoinModel::id) != asked.end();
        // NotAsked passes over teams with an open request, as FetchTeamPending settles those and
        // reports the acceptance. All looks at them too, because founding or joining must not
        // overlook one that has already accepted.
        const bool isKnown =
            id.empty() || id == player_.user.teamId || (isAsked && teams == Among::NotAsked);
        isKnown ? done(true, std::nullopt) : GetTeam(id, settle);
    };
    player_.Db().Get({"@members", player_.user.id}, player_.lifetime.IfAlive(found));
}

void TeamClient::LeaveTeam(const std::string& id, Done done) {
    // Read afresh, so that the leaving starts from the current members and not from the local
    // copy.
    GetTeam(id, [this, done](bool ok, const std::optional<TeamModel>& team) {
        if (!ok) return done(false);
        if (team && team->ExistUser(player_.user.id)) return Leave(*team, done);
        FetchMyTeam([done](const auto&) { done(true); });   // They left it on another device.
    });
}

// The notice comes first: only members write into the log.
void TeamClient::Leave(const TeamModel& left, Done done) {
    Analytics::LeaveTeam(left.id, left.joinType, left.requiredLevel);
    TeamModel others = left;
    others.RemoveMember(player_.user.id);
    GetListUserModel(others.userIds, [this, left, others, done](const Users& users) {
        // There are others, but none could be read. The leaving is given up here, before the
        // notice or the team has been written.
        if (users.empty() && !others.IsEmpty()) return done(false);
        Write(New(TypeTeamLogWork::LEAVE_TEAM, player_.user.id),
              [this, left, users, done](const Entry& notice) {
                  TakeLeave(left, users, [this, left, notice, done](bool ok) {
                      // The notice is taken back only while online. After a broken connection the
                      // leaving may have gone through, and then the notice is right.
                      if (!ok && notice && player_.Db().IsOnline())   // It isn't so.
                          player_.Db().Put(LogOf(left.id) / notice->id, {}, Ignore);
                      done(ok);
                  });
              });
    });
}

void TeamClient::TakeLeave(const TeamModel& left, const Users& others, Done done) {
    const auto isLast = std::make_shared<bool>();
    const auto leave = [id = player_.user.id, others, isLast](const Json& value) {
        TeamModel team;
        // A team that is gone or no longer lists the player needs no change. The answer is still
        // ok, so the player's own side is cleared below all the same.
        if (!value.Read(team) || !team.ExistUser(id)) return std::optional<Json>();
        team.RemoveMember(id);
        *isLast = team.IsEmpty();
        // Others may have left meanwhile. With one who has come, the next look adds it up.
        Users members = others;
        std::erase_if(members, [&](const UserModel& user) { return !team.ExistUser(user.id); });
        // With others of 30, 20 and 10, if the second has left meanwhile, two remain for two
        // listed users and the score becomes 40. If somebody new has come, the counts differ and
        // the stored score stays.
        if (std::ssize(members) == team.GetNumUser()) team.score = ScoreOf(members);
        // The last member takes the team along: an empty value removes the record.
        return std::optional(*isLast ? Json() : Json(team));
    };
    const auto stored = [this, left, isLast, done](const DbAnswer<Json>& answer) {
        if (!answer.Ok()) {
            kLog.Warn("the team can't be left: ", answer.message);
            return done(false);
        }
        if (*isLast) {
            // Whole days, rounded down: a team aged two days and 20 hours counts 2.
            const int days = static_cast<int>((Clock::UtcNow().ticks - left.dateTimeCreated) /
                                              DateTime::kTicksPerDay);
            Analytics::RemoveTeam(left.id, left.joinType, left.requiredLevel, days);
        }
        // The team has let the player go, so the leaving counts as done even if this write fails;
        // FetchMyTeam puts a leftover teamId right later. The local teamId is cleared without
        // waiting, so that the listeners called by Keep already see a player without a team.
        Belong("", [done](bool) { done(true); });
        player_.user.teamId.clear();
        Keep({});
    };
    player_.Db().Transact({"teams", left.id}, leave, player_.lifetime.IfAlive(stored));
}

void TeamClient::LeaveBehind() {
    if (!HasTeam()) return;
    // Takes the id by copy and nothing of this client, so the transaction can finish after the
    // client is gone. The local state, the log and the score stay untouched.
    const auto leave = [id = player_.user.id](const Json& value) -> std::optional<Json> {
        TeamModel team;
        if (!value.Read(team) || !team.ExistUser(id)) return std::nullopt;
        team.RemoveMember(id);
        return team.IsEmpty() ? Json() : Json(team);
    };
    player_.Db().Transact({"teams", player_.user.teamId}, leave, [](const auto&) {});
}

void TeamClient::UpdateScoreTeam(const Users& members, Done done) {
    const int score = ScoreOf(members);
    // An empty list would store a score of 0, so it is turned away, as is a score that is already
    // known. A caller may leave done empty, hence the tests before each call.
    if (!player_.team || members.empty() || player_.team->score == score) {
        if (done) done(player_.team.has_value());
        return;
    }
    ChangeTeam(
        player_.team->id,
        [score](TeamModel& team) { return std::exchange(team.score, score) != score; },
        [done](bool ok, auto) {
            if (done) done(ok);
        });
}

void TeamClient::UpdateScoreTeam() {
    if (!player_.team) return;
    GetListUserModel(player_.team->userIds,
                     [this](const Users& members) { UpdateScoreTeam(members); });
}

void TeamClient::AcceptJoinMyTeam(const std::string& player, Answer<Accepted> done) {
    using enum Accepted;
    if (!IsOwner()) return done(Failed);
    const auto read = [this, player, done](const DbAnswer<Json>& answer) {
        if (!answer.Ok()) return done(Failed);
        UserModel user;
        const bool exists = answer.value.Read(user);
        // Somebody who has found a team meanwhile, or no longer exists, can't be accepted. Their
        // request is removed, so that it doesn't stay in the owner's list.
        if (!exists || !user.teamId.empty()) {
            const Accepted answer = exists ? Accepted::HasTeam : NotAsked;
            return DeclineJoinMyTeam(player, [done, answer](bool) { done(answer); });
        }
        const auto asked = std::make_shared<bool>(false);
        // Judged on the stored team, since the player may have withdrawn after the owner's copy
        // was read.
        const auto accept = [player, asked](TeamModel& team) {
            *asked = team.IsPendingAccept(player);
            if (*asked) team.AcceptJoin(player);
            return *asked;
        };
        ChangeTeam(player_.team->id, accept, [this, user, asked, done](bool ok, auto team) {
            if (!ok || !team) return done(Failed);
            if (!*asked) return done(NotAsked);
            UserModel member = user;
            member.teamId = team->id;
            // The owner writes the new member's record but doesn't wait for it. If it fails, the
            // team lists the player all the same, and their own FetchTeamPending settles the rest.
            player_.SetUserModel(member);
            Write(New(TypeTeamLogWork::JOIN_TEAM, member.id), Ignore);
            done(Yes);
        });
    };
    player_.Db().Get({"users", player}, player_.lifetime.IfAlive(read));
}

void TeamClient::DeclineJoinMyTeam(const std::string& player, Done done) {
    if (!IsOwner()) return done(false);
    ChangeTeam(
        player_.team->id, [player](TeamModel& team) { return team.CancelRequestJoin(player); },
        [done](bool ok, auto) { done(ok); });
}

void TeamClient::KickUser(const std::string& player, Done done) {
    // Owners can't remove themselves this way; LeaveTeam also clears their own record and the
    // local team.
    if (!IsOwner() || player == player_.user.id) return done(false);
    const auto was = std::make_shared<bool>(false);
    const auto remove = [player, was](TeamModel& team) {
        *was = team.ExistUser(player);
        team.RemoveMember(player);
        return *was;
    };
    ChangeTeam(player_.team->id, remove, [this, player, was, done](bool ok, auto) {
        // ChangeTeam is ok even if the player wasn't in the team any more. Only a real removal is
        // logged and reported as done.
        if (ok && *was) Write(New(TypeTeamLogWork::LEAVE_TEAM, player), Ignore);
        done(ok && *was);
    });
}

void TeamClient::ChangeTeamInfor(const TeamModel& form, Done done) {
    if (!IsOwner()) return done(false);
    const auto edit = [form](TeamModel& team) {
        // Only the fields of the form are copied onto the stored team, so members, requests and
        // score that changed meanwhile survive. If the form changes nothing, the comparison keeps
        // it from being written.
        const Json before = team;
        team.name = form.name;
        team.description = form.description;
        team.avata = form.avata;
        team.joinType = form.joinType;
        team.requiredLevel = form.requiredLevel;
        return Json(team) != before;
    };
    ChangeTeam(player_.team->id, edit, [done](bool ok, auto) { done(ok); });
}

void TeamClient::GetTeamLogWork(Answer<std::optional<Log>> done) {
    if (!HasTeam()) return done(std::nullopt);
    player_.Db().List(
        LogOf(player_.user.teamId), {.last = kEntries},
        player_.lifetime.IfAlive([done](const DbAnswer<std::vector<DbChild>>& answer) {
            done(answer.Ok() ? std::optional(Records<TeamLogworkModel>(answer)) : std::nullopt);
        }));
}

platform::HostedDb::Subscription TeamClient::Follow(Answer<TeamLogworkModel> entry,
                                                    Answer<std::string> removed) {
    if (!HasTeam()) return nullptr;
    return player_.Db().OnChild(LogOf(player_.user.teamId), [entry, removed](const DbChild& child) {
        TeamLogworkModel now;
        // A removed entry comes as a null value, so its key is all that can be passed on.
        if (child.value.IsNull()) removed(child.key);
        if (child.value.Read(now)) entry(now);
    });
}

TeamLogworkModel TeamClient::New(TypeTeamLogWork kind, const std::string& player,
                                 const std::string& text) const {
    TeamLogworkModel entry{
        .teamId = player_.user.teamId, .ownerId = player, .typeLog = kind, .message = text};
    // The database's clock, as in DaysSince, so that ages come out right even if the device's
    // clock is wrong.
    entry.Date(player_.Db().UtcNow());
    if (kind == TypeTeamLogWork::REQUEST_HINT) entry.requestHint.numMember = kHelpsForAHint;
    return entry;
}

void TeamClient::Write(const TeamLogworkModel& entry, Answer<Entry> done) {
    // The path comes from the entry and not from the player, so it stays right if the player's
    // team changes after New. The answer is the entry as it was stored, or none after a failure.
    player_.Db().Put(LogOf(entry.teamId) / entry.id, entry,
                     player_.lifetime.IfAlive([done](const DbAnswer<Json>& answer) {
                         if (!answer.Ok()) kLog.Warn("the log can't be written: ", answer.message);
                         TeamLogworkModel stored;
                         const bool isThere = answer.Ok() && answer.value.Read(stored);
                         done(isThere ? Entry(stored) : std::nullopt);
                     }));
}

TeamLogworkModel TeamClient::Words(const std::string& text) const {
    // The filter is applied here, and ChatTeam sends the words as it gets them.
    return New(TypeTeamLogWork::CHAT, player_.user.id, ChatFilter::FilterBlackList(text));
}

void TeamClient::ChatTeam(const TeamLogworkModel& words, Answer<Entry> done) {
    Write(words, [words, done](const Entry& stored) {
        if (stored) Analytics::SendChatMessage(words.teamId, words.message);
        done(stored);
    });
}

void TeamClient::RequestHint(Done done) {
    GetTeamLogWork([this, done](const std::optional<Log>& log) {
        // If the log can't be read, the player's former requests can't be found, so no new one is
        // added beside them.
        if (!log) return done(false);
        for (const TeamLogworkModel& entry : *log)
            if (entry.typeLog == TypeTeamLogWork::REQUEST_HINT && entry.ownerId == player_.user.id)
                player_.Db().Put(LogOf(entry.teamId) / entry.id, {}, [](const auto&) {});
        // The former requests found in the log are being removed by now, so that the new one takes
        // their place. Those removals aren't waited for.
        const auto request = New(TypeTeamLogWork::REQUEST_HINT, player_.user.id);
        Write(request, [this, done](const Entry& stored) {
            if (stored) Analytics::RequestHint(player_.user.teamId);
            done(stored.has_value());
        });
    });
}

void TeamClient::ChangeEntry(const std::string& id, std::function<bool(TeamLogworkModel&)> change,
                             Answer<Entry> done) {
    if (!HasTeam()) return done(std::nullopt);
    // An ok answer also comes when the change was refused. This tells the two apart, so that done
    // gets an entry only if something was really changed.
    const auto changed = std::make_shared<bool>(false);
    player_.Db().Transact(
        LogOf(player_.user.teamId) / id,
        [change = std::move(change), changed](const Json& value) -> std::optional<Json> {
            TeamLogworkModel entry;
            *changed = value.Read(entry) && change(entry);
            return *changed ? std::optional<Json>(entry) : std::nullopt;
        },
        player_.lifetime.IfAlive([changed, done](const DbAnswer<Json>& answer) {
            TeamLogworkModel entry;
            const bool isDone = answer.Ok() && *changed && answer.value.Read(entry);
            done(isDone ? Entry(entry) : std::nullopt);
        }));
}

void TeamClient::HelpHint(const std::string& id, Answer<Entry> done) {
    const auto help = [player = player_.user.id](TeamLogworkModel& entry) {
        // AddSupportHint comes last because it alters the entry: it must not run for another kind
        // of entry, the player's own request or one that is complete.
        return entry.typeLog == TypeTeamLogWork::REQUEST_HINT && entry.ownerId != player &&
               !entry.IsDoneHelpHint() && entry.AddSupportHint(player);
    };
    ChangeEntry(id, help, [this, done](const Entry& entry) {
        if (entry) Analytics::GiveHint(player_.user.teamId);
        done(entry);
    });
}

void TeamClient::ClaimHint(const std::string& id, Answer<Entry> done) {
    const auto claim = [player = player_.user.id](TeamLogworkModel& entry) {
        // The exchange returns the former flag: the first claim finds false and is stored, a
        // second finds true and is refused, so a hint is claimed once. It stands last, so that the
        // flag isn't set before the helps are complete.
        return entry.ownerId == player && entry.IsDoneHelpHint() &&
               !std::exchange(entry.requestHint.isClaim, true);
    };
    ChangeEntry(id, claim, std::move(done));
}

double TeamClient::DaysSince(const TeamLogworkModel& entry) const {
    // The time of writing is read from the entry's id. An entry 172,800 seconds old gives 2.
    return player_.Db().UtcNow().SecondsSince(TeamLogworkModel::TimeOf(entry.id)) / 86'400;
}

void TeamClient::SetSentTrackingHintRequest(const std::string& id, Done done) {
    const auto mark = [player = player_.user.id](TeamLogworkModel& entry) {
        // The same exchange as in ClaimHint: done gets true for the first marking and false for
        // later ones.
        return entry.ownerId == player && !std::exchange(entry.requestHint.isSentTracking, true);
    };
    ChangeEntry(id, mark, [done](const Entry& entry) { done(entry.has_value()); });
}

void TeamClient::GetNumHelp(const std::string& team, Answer<int> done) {
    constexpr auto kRequest = static_cast<int>(TypeTeamLogWork::REQUEST_HINT);
    player_.Db().List(
        LogOf(team), {.orderBy = "typeLog", .equals = kRequest},
        player_.lifetime.IfAlive([done](const DbAnswer<std::vector<DbChild>>& answer) {
            const Log log = Records<TeamLogworkModel>(answer);
            // Counts completed requests, not single helps: of three requests with two complete,
            // the answer is 2. A list that can't be read gives 0.
            done(static_cast<int>(std::ranges::count_if(log, &TeamLogworkModel::IsDoneHelpHint)));
        }));
}
