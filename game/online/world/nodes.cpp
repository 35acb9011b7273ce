#include "game/online/world/nodes.h"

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

bool Everybody(const Access&) {
    return true;
}
bool Nobody(const Access&) {
    return false;
}
std::string NoOne(const Access&) {
    return "only the makers write here";
}

bool IsCountry(std::string_view code) {
    return code.size() == 2 &&
           std::ranges::all_of(code, [](char letter) { return letter >= 'A' && letter <= 'Z'; });
}

bool IsWithin(int64_t value, int64_t least, int64_t most) {
    return value >= least && value <= most;
}

std::string RefusesUser(const Access& write) {
    UserModel user;
    const std::string& id = write.path.back();
    if (TeamNodes::IsAcceptance(write)) return "";
    if (!write.Claims(id)) return std::string(kTaken);
    if (write.after.IsNull()) return "";
    if (!Fits(write.after, user)) return "no player's record";
    if (user.id != id) return "the id is another one than the key";
    if (!HasLength(user.name, 1, kLongestName)) return "the name's length";
    if (!user.country.empty() && !IsCountry(user.country)) return "no country";
    const bool isFair =
        IsWithin(user.avatar, 0, kMostPortraits) && IsWithin(user.level, 0, kMostScore) &&
        IsWithin(user.score, 0, kMostScore) && IsWithin(user.tournamentScore, 0, kMostScore) &&
        user.highestRank >= -1 && user.teamId.size() <= 6 && user.timeUnlockRank.size() <= 10;
    return isFair ? "" : "a value out of its range";
}

std::string RefusesLocalUser(const Access& write) {
    if (!IsCountry(write.path[1])) return "no country";
    return RefusesUser(write);
}

std::string RefusesProfile(const Access& write) {
    if (!write.Claims(write.path[1])) return std::string(kTaken);
    if (write.after.IsNull()) return "";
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
     .seed = MoveIn},
    {.path = "local_users/*/*",
     .mayRead = Everybody,
     .refuses = RefusesLocalUser,
     .indexes = {"score"}},
    {.path = "and_users/*", .mayRead = Nobody, .refuses = RefusesProfile, .mostBytes = 8000},
    {.path = "remote_device_crash", .mayRead = Everybody, .refuses = NoOne},
    {.path = "tournament_rank/bot/*",
     .mayRead = Everybody,
     .refuses = NoOne,
     .seed = TournamentNodes::SeedBots},
    {.path = "tournament_rank_v2/*/total_user",
     .mayRead = Everybody,
     .refuses = TournamentNodes::RefusesTotal},
    {.path = "tournament_rank_v2/*/groups/*",
     .mayRead = Everybody,
     .refuses = TournamentNodes::RefusesGroup},
    {.path = "tournament_rank_v2/*/*/*",
     .mayRead = Everybody,
     .refuses = TournamentNodes::RefusesScore,
     .indexes = {"tournamentScore"}},
    {.path = "teams/*",
     .mayRead = Everybody,
     .refuses = TeamNodes::RefusesTeam,
     .mostBytes = 20'000,
     .indexes = {"id", "dateTimeCreated", "name", "ownerId", "score"},
     .together = {"country", "score"},
     .searched = "name",
     .seed = SeedTeams},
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
    const auto& [orderBy, equals, first, last, where, contains] = query;
    if (equals && orderBy.empty()) return false;
    if (contains) return contains->field == searched && orderBy.empty() && !where;
    if (where && !orderBy.empty())
        return where->field == together.first && orderBy == together.second;
    const std::string& field = where ? where->field : orderBy;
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

bool HasLength(std::string_view text, size_t least, size_t most) {
    const auto length = static_cast<size_t>(Letters::Units16(text));
    return length >= least && length <= most;
}
