/*
 * Lays down which paths the world has, who may read each, and what speaks against a write.
 * FindNode picks the rule for a path, CanFind tells whether a list can be asked for in a given
 * way, and the Refuses functions return "" to allow a write or else the reason against it. Some of
 * them also write, such as a note on a player's first score or the removal of an old copy, and
 * that belongs to the same request.
 */
#include "game/online/world/nodes.h"

#include "engine/core/clock.h"
#include "engine/core/letters.h"
#include "game/online/tournament/tournament_nodes.h"
#include "game/online/user_model.h"
#include "game/online/world/neighbours.h"
#include "game/teams/team_nodes.h"
#include "game/teams/team_seeds.h"

namespace {

constexpr int kMostScore = 1'000'000'000;
constexpr size_t kLongestName = 20;
constexpr int kMostPortraits = 1000;
constexpr int kMostLevels = 15'150;      // Of an older version.
constexpr int kMostAtOnce = 5000;        // Points beyond what the time brings: an afternoon's.
constexpr int64_t kMostInDay = 20'000;   // Who finds words from morning to midnight.

bool Everybody(const Access&) {
    return true;
}
bool Nobody(const Access&) {
    return false;
}
std::string NoOne(const Access&) {
    return "only the makers write here";
}

bool IsWithin(int64_t value, int64_t least, int64_t most) {
    return value >= least && value <= most;
}

// Words bring a point each, praised ones more. Older versions gave ten for a level, and one more
// for each ten levels before it.
int64_t MostOfLevels(int64_t level) {
    // Clamping bounds what a claimed level can be worth, however high it is. Level 100 allows 100
    // * (60 + 5) = 6500 points.
    level = std::clamp<int64_t>(level, 1, kMostLevels);
    return level * (60 + level / 20);
}

// A game may have been played for months before it finds a network: what it begins with follows
// from its levels, and what is added later from the time.
std::string RefusesScore(const Access& write, const Json& since, const UserModel& user) {
    const int64_t now = Clock::UtcNow().UnixSeconds();
    Beginning begun;
    const bool isKnown = since.Read(begun);   // Not who was a player before that was noted.
    // The player is noted, but without a score yet: this is the first one. Up to 5000 points pass
    // without more; at level 100 up to 11500 do, if the share of such beginners isn't used up.
    // That is asked last, because asking counts.
    if (isKnown && begun.score < 0 && user.score > kMostAtOnce) {
        if (user.score > kMostAtOnce + MostOfLevels(user.level))
            return "more points than levels bring";
        if (!write.Counts("veterans", 1, Shares::kVeterans))
            return "too many who begin with many points";
    }
    // Starts the reckoning at this score and this moment. It also starts anew when the noted time
    // is still to come, as after a clock was turned back; the time passed would be negative.
    if (!isKnown || begun.score < 0 || begun.at > now)
        return write.Note(user.id, Beginning{now, user.score}) ? "" : "not stored";
    // Multiplied before it is divided, as 20000 / 86400 would be 0 in whole numbers. Who began
    // with 300 may have 5300 at once, 6133 after an hour and 25300 after a day.
    const int64_t most = begun.score + kMostAtOnce + (now - begun.at) * kMostInDay / (24 * 3600);
    return user.score <= most ? "" : "more points than the time brings";
}

std::string RefusesUser(const Access& write) {
    UserModel user;
    const std::string& id = write.path.back();
    // What TeamNodes takes for an acceptance passes without a claim or any of the checks below.
    if (TeamNodes::IsAcceptance(write)) return "";
    // The claim comes before everything that depends on the player, since an id that nobody has
    // had yet becomes the asker's here. Removing a record needs no more than this.
    const auto [refusal, since] = write.Claims(id);
    if (!refusal.empty()) return refusal;
    if (write.after.IsNull()) return "";
    if (!Fits(write.after, user)) return "no player's record";
    if (user.id != id) return "the id is another one than the key";
    if (std::string why = RefusesFields(user); !why.empty()) return why;
    if (std::string why = RefusesScore(write, since, user); !why.empty()) return why;
    // Who comes from elsewhere stands in one country's list only.
    UserModel before;
    // Only a write to "users" clears up, as it is the one that changes the country. From FR to DE,
    // it removes the entry under local_users/FR together with the request.
    const bool moves = write.path[0] == "users" && write.before.Read(before) &&
                       !before.country.empty() && before.country != user.country;
    return !moves || write.Write({"local_users", before.country, id}, {}) ? "" : "not stored";
}

std::string RefusesLocalUser(const Access& write) {
    UserModel known;
    // The path holds the country and then the player. The record in "users" has to be there first
    // and name the same country; without it `known.country` is empty and the entry is refused.
    // Removing is left to RefusesUser to judge.
    write.Read({"users", write.path[2]}).Read(known);
    const bool isThere = write.after.IsNull() || known.country == write.path[1];
    return isThere ? RefusesUser(write) : "a player of another country";
}

std::string RefusesProfile(const Access& write) {
    if (const auto claim = write.Claims(write.path[1]); !claim.refusal.empty())
        return claim.refusal;
    if (write.after.IsNull()) return "";
    // A missing id reads as "" and is refused like a wrong one. Nothing else in the profile is
    // looked at.
    return write.after["userId"].Get(std::string()) == write.path[1]
               ? ""
               : "the id is another one than the key";
}

}   // namespace

const std::vector<Node> kNodes = {
    {.path = "users/*",
     .mayRead = Everybody,
     .refuses = RefusesUser,
     .indexes = {"score"},
     .seed = MoveIn,
     .isOfPlayers = true},
    {.path = "local_users/*/*",
     .mayRead = Everybody,
     .refuses = RefusesLocalUser,
     .indexes = {"score"},
     .isOfPlayers = true},
    {.path = "and_users/*", .mayRead = Nobody, .refuses = RefusesProfile, .mostBytes = 8000},
    {.path = "remote_device_crash", .mayRead = Everybody, .refuses = NoOne},
    {.path = "tournament_rank/bot/*",
     .mayRead = Everybody,
     .refuses = NoOne,
     .seed = TournamentNodes::SeedBots},
    {.path = "tournament_rank_v2/*/total_user",
     .mayRead = Everybody,
     .refuses = TournamentNodes::RefusesTotal,
     .isOnlyTold = true},
    {.path = "tournament_rank_v2/*/groups/*",
     .mayRead = Everybody,
     .refuses = TournamentNodes::RefusesGroup},
    {.path = "tournament_rank_v2/*/*/*",
     .mayRead = Everybody,
     .refuses = TournamentNodes::RefusesScore,
     .indexes = {"tournamentScore"},
     .isOfPlayers = true},
    {.path = "teams/*",
     .mayRead = Everybody,
     .refuses = TeamNodes::RefusesTeam,
     .mostBytes = 20'000,
     .indexes = {"id", "dateTimeCreated", "name", "ownerId", "score"},
     .together = {"country", "score"},
     .searched = "name",
     .seed = SeedTeams},
    {.path = "@members/*", .mayRead = TeamNodes::MayReadPlace, .refuses = NoOne},
    {.path = "teamLogwork/*/*",
     .mayRead = TeamNodes::MayReadLog,
     .refuses = TeamNodes::RefusesEntry,
     .mostBytes = 4000,
     .indexes = {"typeLog"},
     .isHeard = true,
     .enter = TeamNodes::Enter},
    {.path = "teamLogwork/*", .mayRead = Nobody, .refuses = TeamNodes::RefusesLog},
};

bool Node::CanFind(const platform::DbQuery& query) const {
    // The names are bound by position and must follow the order of DbQuery's members.
    const auto& [orderBy, equals, first, last, where, contains] = query;
    if (equals && orderBy.empty()) return false;
    // A search for text works on the one searched field, and neither with an order nor with a
    // condition.
    if (contains) return contains->field == searched && orderBy.empty() && !where;
    // A condition and an order together need the node's pair: teams can be listed by score within
    // a country, but not by name within one.
    if (where && !orderBy.empty())
        return where->field == together.first && orderBy == together.second;
    const std::string& field = where ? where->field : orderBy;
    // A plain list is always possible; otherwise the one field must have an index.
    return (!where && field.empty()) || std::ranges::find(indexes, field) != indexes.end();
}

const Node* FindNode(std::string_view path) {
    auto parts = path | std::views::split('/');
    const auto matches = [](const auto& part, const auto& rule) {
        return std::ranges::equal(rule, std::string_view("*")) || std::ranges::equal(part, rule);
    };
    for (const Node& node : kNodes)
        if (std::ranges::equal(parts, node.path | std::views::split('/'), matches)) return &node;
    return nullptr;
}

// An empty country is allowed, as it may not be known yet.
std::string RefusesFields(const UserModel& user) {
    if (!HasLength(user.name, 1, kLongestName)) return "the name's length";
    if (!user.country.empty() && !IsCountry(user.country)) return "no country";
    const bool isFair =
        IsWithin(user.avatar, 0, kMostPortraits) && IsWithin(user.level, 0, kMostScore) &&
        IsWithin(user.score, 0, kMostScore) && IsWithin(user.tournamentScore, 0, kMostScore) &&
        user.highestRank >= -1 && user.teamId.size() <= 6 && user.timeUnlockRank.size() <= 10;
    return isFair ? "" : "a value out of its range";
}

// Checks the form only, two capital letters, not whether there is such a country.
bool IsCountry(std::string_view code) {
    return code.size() == 2 &&
           std::ranges::all_of(code, [](char letter) { return letter >= 'A' && letter <= 'Z'; });
}

bool HasLength(std::string_view text, size_t least, size_t most) {
    // Measured in the units that Letters counts, not in bytes. Both bounds are allowed lengths.
    const auto length = static_cast<size_t>(Letters::Units16(text));
    return length >= least && length <= most;
}
