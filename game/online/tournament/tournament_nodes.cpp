#include "game/online/tournament/tournament_nodes.h"

#include "engine/core/clock.h"
#include "engine/core/to_text.h"
#include "game/online/tournament/tournament_bots.h"
#include "game/online/world/neighbours.h"

using platform::DbPath;

namespace {

constexpr std::string_view kRoot = "tournament_rank_v2";
// In a week. A level has 1.2 of them, and quick hands take half a minute for it: 144 an hour, and
// gifts bring 33. Who does that for five hours on each of three days has 2,655, and 60 of gardens.
constexpr int kMostItems = 3000;
constexpr int kMostAtOnce = 60;   // Beyond what each hour brings.
constexpr int kMostInHour = 300;
constexpr int kGroupSize = 100;
constexpr int kOpenGroups = 2;   // Beside the newest one, and a tenth of all.

// Counted from when the game became that player. The week begins at another time for each country.
int64_t MostItems(const Access& write, const Json& since) {
    Beginning begun;
    const bool isAmongOthers = !write.asker.network.empty();
    if (!isAmongOthers || !since.Read(begun)) return kMostItems;   // Or a player before the notes.
    const int64_t seconds = std::max<int64_t>(Clock::UtcNow().UnixSeconds() - begun.at, 0);
    return std::min<int64_t>(kMostItems, kMostAtOnce + seconds * kMostInHour / 3600);
}

// A record's path is root, week, group and player.
std::string Group(const Access& write) {
    return write.path[2];
}

}   // namespace

DbPath TournamentNodes::TotalUser(const std::string& week) {
    return {kRoot, week, "total_user"};
}

DbPath TournamentNodes::GroupOf(const std::string& week, const std::string& player) {
    return {kRoot, week, "groups", player};
}

DbPath TournamentNodes::Players(const std::string& week, int group) {
    return {kRoot, week, std::to_string(group)};
}

DbPath TournamentNodes::Player(const std::string& week, int group, const std::string& player) {
    return Players(week, group) / player;
}

DbPath TournamentNodes::Bots() {
    return {"tournament_rank", "bot"};
}

std::string TournamentNodes::RefusesTotal(const Access& write) {
    int64_t next = 0;
    const bool isCounted = !__builtin_add_overflow(write.before.Get(int64_t()), 1, &next);
    return isCounted && write.after == Json(next) ? "" : "it only grows, by one";
}

// This is how a player joins. All wait for the total, so it is read last.
std::string TournamentNodes::RefusesGroup(const Access& write) {
    if (const auto claim = write.Claims(write.path[3]); !claim.refusal.empty())
        return claim.refusal;
    if (!write.before.IsNull()) return "one group a week";
    const int group = write.after.Get(-1);
    if (group < 0 || write.after != Json(group)) return "no group";
    const DbPath total = TotalUser(write.path[1]);
    const auto before = write.Read(total).Get(int64_t());
    const int64_t newest = before / kGroupSize;
    if (group > newest) return "no such group yet";
    // Others may have come since the player was told a number. Who draws a new one gets in.
    if (group < newest - newest / 10 - kOpenGroups) return "that group has begun";
    return write.Write(total, before + 1) ? "" : "not stored";
}

std::string TournamentNodes::RefusesScore(const Access& write) {
    UserModel user;
    const std::string& id = write.path[3];
    const auto [refusal, since] = write.Claims(id);
    if (!refusal.empty()) return refusal;
    if (!Fits(write.after, user) || user.id != id) return "no record of this player";
    if (std::string why = RefusesFields(user); !why.empty()) return why;
    const int group = write.Read(GroupOf(write.path[1], id)).Get(-1);
    if (std::to_string(group) != Group(write)) return "a group that the player hasn't joined";
    UserModel before;   // Another phone of the player may have brought more.
    const bool isLess = write.before.Read(before) && user.tournamentScore < before.tournamentScore;
    return isLess || user.tournamentScore > MostItems(write, since) ? std::string(kEarly) : "";
}

// The better half of the neighbours, each once. Their countries are mixed already.
void TournamentNodes::SeedBots(Seeds& seeds) {
    for (int bot = 0; bot < TournamentBots::kCount; ++bot) {
        UserModel user;
        if (!seeds.Read({"users", NeighbourId(kNeighbours - 1 - bot)}).Read(user)) continue;
        user.tournamentScore = TournamentBots::UsualScore(bot);
        seeds.Put({"tournament_rank", "bot", user.id}, user);
    }
}
