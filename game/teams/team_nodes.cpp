/*
 * Decides for the shared world which writes to teams, their logs and a player's teamId are
 * allowed. The checks named Refuses return an empty text to allow and a reason to refuse,
 * comparing the record before with the one after. RefusesTeam sends a write on by who makes it:
 * founder, owner or another player; then RefusesPlace moves newcomers out of their last team.
 * Enter and DateLogs give log entries their ids, which are times and keys at once.
 */
#include "game/teams/team_nodes.h"

#include <algorithm>
#include <array>
#include <set>

#include "engine/core/clock.h"
#include "game/online/user_model.h"
#include "game/online/world/shared_world.h"
#include "game/teams/team_logwork_model.h"
#include "game/teams/team_model.h"

namespace {

using Rows = std::vector<WorldStore::Row>;
using platform::DbPath;

constexpr int kMostPictures = 1000;               // Of badges, and colours.
constexpr size_t kNewTeams = 5, kRequests = 20;   // Of one game in a day.

// A team that isn't there comes back with an empty id and no members, which the callers take as
// gone.
TeamModel TeamOf(const Access& access) {
    TeamModel team;
    access.Read({"teams", access.path[1]}).Read(team);
    return team;
}

// maxMember isn't looked at here: founding bounds it, and neither the owner nor another player can
// change it afterwards.
std::string RefusesFields(const TeamModel& team) {
    if (!HasLength(team.name, 1, TeamNodes::kLongestName)) return "the name's length";
    if (!HasLength(team.description, 0, TeamNodes::kLongestDescription))
        return "the description's length";
    const auto& [bage, label1, color1, label2, color2] = team.avata;
    const bool isBadge =
        std::ranges::all_of(std::array{bage, label1, color1, label2, color2},
                            [](int picture) { return picture >= 0 && picture < kMostPictures; });
    const bool isFair = isBadge && team.requiredLevel >= 0 && team.dateTimeCreated >= 0 &&
                        team.score >= 0 && team.score <= TeamNodes::kMostScore;
    return isFair ? "" : "a value out of its range";
}

// RefusesTeam checks earned points only for a team that exists, so the founder's bound stands
// here. The count comes last: a founding refused for another reason doesn't reach it.
std::string RefusesFounding(const Access& write, const TeamModel& team) {
    const bool isNew = team.userIds == std::vector{team.ownerId} &&
                       team.userIdRequestJoin.empty() && team.maxMember > 0 &&
                       team.maxMember <= TeamNodes::kMostMembers;
    if (!isNew) return "a new team has its founder, and nobody else";
    if (!write.Is(team.ownerId)) return "somebody else's team";
    if (!team.country.empty() && !IsCountry(team.country)) return "no country";
    UserModel founder;
    write.Read({"users", team.ownerId}).Read(founder);
    if (team.score > std::max(founder.level, founder.score)) return "more points than its founder";
    return write.Counts("teams", kNewTeams, Shares::kNewTeams) ? "" : "too many new teams";
}

// It is the sum of what the members have. Who added it up a while ago may have found less.
bool IsEarned(const Access& write, const TeamModel& before, const TeamModel& after) {
    if (after.score == before.score) return true;
    int64_t sum = 0;
    for (const Json& member : write.ReadSome({"users"}, after.userIds))
        sum += member["score"].Get(0);
    // Members with 300 and 201 points have 501, so 250 to 501 is accepted. The sum is taken over
    // the members after the write.
    return after.score <= sum && after.score >= sum / 2;
}

// Who comes has left the team before: one player could else fill all of them. Only they themselves
// leave it so.
std::string RefusesPlace(const Access& write, const std::string& player) {
    const DbPath note{"@members", player};
    const std::string last = write.Read(note).Get(std::string());
    TeamModel left;
    // The note may be out of date, so the team itself is asked whether it still lists the player.
    // Someone in A who joins B is taken out of A here; if B's owner accepts them instead, that is
    // refused while A lists them.
    if (last != write.path[1] && write.Read({"teams", last}).Read(left) && left.ExistUser(player)) {
        if (!write.Is(player)) return "a member of another team";
        left.RemoveMember(player);
        const bool isLeft = left.IsEmpty() ? write.Write({"teams", last}, {}) &&
                                                 write.Write({"teamLogwork", last}, {})
                                           : write.Write({"teams", last}, left);
        if (!isLeft) return "not stored";
    }
    return write.Write(note, write.path[1]) ? "" : "not stored";
}

// An owner answers those who asked, removes members, edits and leaves.
std::string RefusesOwner(const TeamModel& before, const TeamModel& after) {
    const auto asked = [&](const std::string& player) {
        return before.ExistUser(player) || before.IsPendingAccept(player);
    };
    const bool isSame = before.country == after.country && before.maxMember == after.maxMember &&
                        before.dateTimeCreated == after.dateTimeCreated;
    const auto had = [&](const std::string& player) { return before.IsPendingAccept(player); };
    if (!isSame || !std::ranges::all_of(after.userIds, asked) ||
        !std::ranges::all_of(after.userIdRequestJoin, had))
        return "nobody is brought into a team";
    const bool stays = after.ownerId == before.ownerId && after.ExistUser(after.ownerId);
    // An owner who leaves must put the first remaining member in charge, as
    // TeamModel::RemoveMember does: A, B, C owned by A becomes B, C owned by B.
    const bool passes =
        !after.ExistUser(before.ownerId) && !after.IsEmpty() && after.ownerId == after.userIds[0];
    return stays || passes ? "" : "the owner's place";
}

// A record that strangers fill keeps others out, and so would a bound for the team itself. One
// network may ask for as many places as the team has.
bool MayAsk(const Access& write, const TeamModel& team) {
    const auto places = static_cast<size_t>(std::max(team.maxMember, 1));
    return write.Counts("requests", kRequests, {.inDay = places, .around = 1}, team.id);
}

// Everybody comes, asks, takes that back and leaves for themselves. Members store the score.
std::string RefusesPlayer(const Access& write, const TeamModel& before, const TeamModel& after) {
    // Collects who was added to or removed from either list; the sets put the ids in order, which
    // the algorithm needs. A player whose request turns into membership is in it once.
    std::set<std::string> moved;
    for (const auto list : {&TeamModel::userIds, &TeamModel::userIdRequestJoin})
        std::ranges::set_symmetric_difference(
            std::set((before.*list).begin(), (before.*list).end()),
            std::set((after.*list).begin(), (after.*list).end()),
            std::inserter(moved, moved.end()));
    TeamModel allowed = before;
    // The new score is taken over before the cases below, so a member can store it while leaving;
    // someone who joins isn't in before.userIds and can't.
    allowed.score = after.score;
    const bool isMember = write.IsOneOf(before.userIds);
    if (after.score != before.score && !isMember) return "only members store the score";
    if (moved.empty()) return Json(allowed) == Json(after) ? "" : "only the owner edits";
    // Who asks may take the place of others that have asked for longest.
    const auto newcomer = std::ranges::find_if(moved, [&](const std::string& player) {
        return !before.ExistUser(player) && !before.IsPendingAccept(player);
    });
    // With a full request list, a new request moves two players: the one who asks and the first in
    // the list, whom AddUserPendingJoin drops. The newcomer is the one to be checked.
    const std::string& player = newcomer == moved.end() ? *moved.begin() : *newcomer;
    if (!write.Is(player)) return "somebody else's place";
    if (before.ExistUser(player)) {
        allowed.RemoveMember(player);
    } else if (after.ExistUser(player)) {
        if (before.joinType != 0 || before.IsFull()) return "not open, or full";
        allowed.AcceptJoin(player);
    } else if (before.IsPendingAccept(player)) {
        allowed.DeclineJoin(player);
    } else {
        if (before.joinType == 0) return "open to everybody: nobody needs to ask";
        if (!MayAsk(write, before)) return "too many requests";
        allowed.AddUserPendingJoin(player);
    }
    // The permitted operation has been done on a copy, so a further difference, be it in a field
    // or in the order of a list, refuses the write.
    return Json(allowed) == Json(after) ? "" : "more than one's own place";
}

}   // namespace

std::string TeamNodes::RefusesTeam(const Access& write) {
    TeamModel before, after;
    const bool exists = write.before.Read(before);
    if (write.after.IsNull()) {
        const bool isLast = before.userIds.size() == 1 && write.Is(before.userIds[0]);
        if (!isLast) return "others belong to it";
        return write.Write({"teamLogwork", write.path[1]}, {}) ? "" : "not stored";
    }
    if (!Fits(write.after, after) || after.id != write.path[1]) return "no team";
    if (std::string why = RefusesFields(after); !why.empty()) return why;
    if (exists && !IsEarned(write, before, after)) return "other points than its members have";
    std::string why = !exists                    ? RefusesFounding(write, after)
                      : write.Is(before.ownerId) ? RefusesOwner(before, after)
                                                 : RefusesPlayer(write, before, after);
    // This comes after the other checks, since RefusesPlace stores things; after one refusal the
    // loop calls it no more. A founder counts as new too, as before is empty then.
    for (const std::string& player : after.userIds)
        if (why.empty() && !before.ExistUser(player)) why = RefusesPlace(write, player);
    return why;
}

bool TeamNodes::MayReadPlace(const Access& access) {
    return !access.query && access.Is(access.path[1]);
}

// Its hint requests everybody may count.
bool TeamNodes::MayReadLog(const Access& access) {
    const bool isCount =
        access.query && access.query->equals == static_cast<int>(TypeTeamLogWork::REQUEST_HINT);
    return isCount || access.IsOneOf(TeamOf(access).userIds);
}

std::string TeamNodes::RefusesEntry(const Access& write) {
    TeamLogworkModel before, after;
    const TeamModel team = TeamOf(write);
    const bool exists = write.before.Read(before);
    if (write.after.IsNull())
        return write.Is(before.ownerId) || team.id.empty() ? "" : "somebody else's entry";
    if (!Fits(write.after, after) || after.id != write.path[2] || after.teamId != team.id)
        return "no entry of this team";
    if (!HasLength(after.message, 0, kLongestMessage)) return "the message's length";
    // The team is read as it stands now, so a player has to write their own LEAVE_TEAM entry while
    // still listed.
    const bool isOwn = write.Is(after.ownerId) && team.ExistUser(after.ownerId);
    if (!exists) {
        using enum TypeTeamLogWork;
        const bool isNotice = after.typeLog == JOIN_TEAM || after.typeLog == LEAVE_TEAM;
        const RequestHintModel& hint = after.requestHint;
        const bool isKnown = after.typeLog >= JOIN_TEAM && after.typeLog <= CHAT &&
                             hint.numMember >= 0 && hint.numMember <= kMostMembers;
        if (!isKnown) return "no such entry";
        const bool isFresh = hint.userSupport.empty() && !hint.isClaim;
        const bool isAllowed = isOwn || (isNotice && write.Is(team.ownerId));
        return isAllowed && isFresh ? "" : "somebody else's words";
    }
    // What the author may change is copied into before, and then both must be equal. With
    // numMember 3 and two helpers a claim isn't copied and stays a difference. As this case comes
    // first, nobody helps with their own request.
    if (isOwn && before.ownerId == after.ownerId) {
        before.requestHint.isSentTracking = after.requestHint.isSentTracking;
        if (before.IsDoneHelpHint()) before.requestHint.isClaim = after.requestHint.isClaim;
        return Json(before) == Json(after) ? "" : "what was said stays";
    }
    const auto& helpers = after.requestHint.userSupport;
    // AddSupportHint changes before, so it stands last, and isHelp has to be worked out ahead of
    // the comparison. It fails for someone who has helped already.
    const bool isHelp = !helpers.empty() && write.Is(helpers.back()) &&
                        team.ExistUser(helpers.back()) && !before.IsDoneHelpHint() &&
                        before.AddSupportHint(helpers.back());
    return isHelp && Json(before) == Json(after) ? "" : "more than one's own help";
}

std::string TeamNodes::RefusesLog(const Access& write) {
    return write.after.IsNull() && TeamOf(write).id.empty() ? "" : "its team still plays";
}

std::string TeamNodes::Enter(Json& entry, const Rows& newest) {
    TeamLogworkModel sent;
    entry.Read(sent);
    // An entry sent a second time is found here, and the stored one is returned under its key, so
    // it doesn't appear twice. EndsLike needs the key alone and spares parsing the other rows.
    for (const WorldStore::Row& row : newest) {
        if (!sent.EndsLike(row.key)) continue;
        const Json there = Json::Parse(row.value).value_or(Json());
        TeamLogworkModel known;
        if (!there.Read(known) || !known.IsSameAs(sent)) continue;
        entry = there;
        return row.key;
    }
    // The last row must be the latest. With that at 1'050'000, the clock at 1'000'000 and an own
    // ending of 20'000, the search starts at 1'050'001 and gives 1'120'000.
    const DateTime last = newest.empty() ? DateTime() : TeamLogworkModel::TimeOf(newest.back().key);
    sent.DateFrom({std::max(Clock::UtcNow().ticks, last.ticks + 1)});
    entry = sent;
    return sent.id;
}

void TeamNodes::DateLogs(SharedWorld& world, const std::string& root) {
    WorldStore& store = world.Store();
    const DateTime now = Clock::UtcNow();
    const auto isLate = [&](const WorldStore::Row& row) { return row.key > Join(now.ticks); };
    for (const WorldStore::Row& team : store.List(root + "/teams", {}).value_or(Rows())) {
        const std::string log = root + "/teamLogwork/" + team.key;
        if (std::ranges::none_of(store.List(log, {.last = 1}).value_or(Rows()), isLate)) continue;
        store.Atomically([&] {
            int64_t ticks = now.ticks;
            for (const WorldStore::Row& row : store.List(log, {}).value_or(Rows())) {
                TeamLogworkModel entry;
                if (!isLate(row) || !world.Read(log, row.key).Read(entry)) continue;
                // Late entries move to just after now and keep their order: with now at 1000,
                // those at 1004 and 1009 become 1001 and 1002.
                entry.Date({++ticks});
                // The old key is cleared before the new one is written: for an entry at now + 1
                // they are the same, and the other order would lose it.
                if (!store.Write(log, row.key, "") || !world.Write(log, entry.id, entry))
                    return false;
            }
            return true;
        });
    }
}

// A team's owner may set teamId in the record of a player who has none, and change nothing else in
// it. The team must list the player already, so it has to be stored before this record.
bool TeamNodes::IsAcceptance(const Access& write) {
    UserModel before, after;
    if (!write.before.Read(before) || !write.after.Read(after) || !before.teamId.empty())
        return false;
    TeamModel team;
    if (!write.Read({"teams", after.teamId}).Read(team)) return false;
    before.teamId = after.teamId;
    return before == after && write.Is(team.ownerId) && team.ExistUser(after.id);
}
