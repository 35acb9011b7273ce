/*
 * Fills the `records` table with made-up players and teams. Fill starts one thread for each kind
 * of record, and each streams its rows through its own Rows, which holds a connection in the
 * middle of a COPY. FillTeams sends its teams the same way from the calling thread. The statements
 * around these copies, and those of Ask and Size, go through the long-lived `connection_`.
 */
#include "server/load/world.h"

#include <stdexcept>
#include <thread>
#include <vector>

#include "game/online/world/save_vault.h"
#include "game/online/world/shared_world.h"
#include "server/load/records.h"

namespace {

constexpr int kEntries = 100;   // That a team's log begins with.
constexpr int kTeams = 100'000, kLargeTeams = 1000;
const std::string kRoot(Records::kRoot);

// Sends records as one long table. They hold nothing that its format would read otherwise: no
// backslash, tab or new line.
class Rows {
public:
    // Leaves the connection inside the COPY: until End it takes rows and no other statement.
    explicit Rows(const std::string& database) : database_(database) {
        database_.Connect();
        PQclear(PQexec(database_.Connection(), "COPY records FROM STDIN"));
    }

    // Rows gather until they pass a million bytes, so that libpq gets a few large pieces instead
    // of a call for each row.
    void Add(std::string_view folder, std::string_view key, const Json& value) {
        buffer_ += Join(kRoot, '/', folder, '\t', key, '\t', value.Text(), '\n');
        if (buffer_.size() > 1'000'000) Send();
    }
    // Whether the rows were stored shows here. The results have to be read up to the null, and a
    // refused row fails the whole COPY, not just itself.
    void End() {
        Send();
        PQputCopyEnd(database_.Connection(), nullptr);
        while (PGresult* result = PQgetResult(database_.Connection())) {
            const bool isStored = PQresultStatus(result) == PGRES_COMMAND_OK;
            PQclear(result);
            if (!isStored) throw std::runtime_error(PQerrorMessage(database_.Connection()));
        }
    }

private:
    void Send() {
        PQputCopyData(database_.Connection(), buffer_.data(), static_cast<int>(buffer_.size()));
        buffer_.clear();
    }

    Postgres database_;
    std::string buffer_;
};

void AddUser(Rows& rows, int player) {
    rows.Add("users", Records::Id(player), Records::User(player));
}
void AddLocalUser(Rows& rows, int player) {
    const UserModel user = Records::User(player);
    rows.Add("local_users/" + user.country, user.id, user);
}
void AddProfile(Rows& rows, int player) {
    rows.Add("and_users", Records::Id(player), Records::Profile(player));
}
void AddProof(Rows& rows, int player) {
    const std::string proof = SharedWorld::Hash(Records::Token(player));
    // The token itself isn't written, just its hash: once below the player, and for members of a
    // team also as the key that leads back to the player.
    rows.Add("@players/" + Records::Id(player), proof, 1);
    if (Records::TeamOf(player) >= 0) rows.Add("@games", proof, Records::Id(player));
}
void AddSave(Rows& rows, int player) {
    if (!Records::IsSaved(player)) return;
    const UserSavedGame save = Records::Save(player);
    const std::string key = SaveVault::ConvertMailToId(save.mail);
    rows.Add("user_save_game_v2", key, save);
    rows.Add("@savers/" + key, SharedWorld::Hash(Records::Token(player)),
             Join("registered ", SharedWorld::Hash(save.mail).substr(0, 12)));   // As `SaveVault`.
}
// With its last member.
void AddTeam(Rows& rows, int player) {
    // Called for each player, but a team is written when its last member comes. If its members
    // were 40 to 59, Fill(50) would leave it out, and a later Fill(100), which begins at 50, would
    // write it once, at 59.
    const int team = Records::TeamOf(player);
    if (team < 0 || player != Records::Members(team).back()) return;
    rows.Add("teams", Records::TeamId(team), Records::Team(team));
    const DateTime founded = DateTime::Of(2026, 12, 1);
    const auto members = Records::Members(team);
    for (int i = 0; i < kEntries; ++i) {
        // The members take turns, ten minutes apart: the last of 100 entries comes 99 * 600 =
        // 59,400 seconds after the first.
        const auto entry = Records::Entry(members[i % members.size()], founded.AddSeconds(600 * i),
                                          "Good evening! Who has a hint for me?");
        rows.Add("teamLogwork/" + entry.teamId, entry.id, entry);
    }
}

// Names like those that people give: some words are in many of them.
std::string TeamName(int team) {
    constexpr std::string_view kFirst[] = {"Happy", "Wild", "Garden", "Quiet", "Merry", "Word"};
    constexpr std::string_view kSecond[] = {"Ducks", "Readers", "Gardeners", "Owls", "Friends"};
    // Team 7 is "Wild Gardeners 7": 7 % 6 = 1 and 7 % 5 = 2. The words repeat every 30 teams; the
    // number tells the teams apart.
    return Join(kFirst[team % 6], ' ', kSecond[team % 5], ' ', team);
}

}   // namespace

MadeUpWorld::MadeUpWorld(const std::string& database) : database_(database), connection_(database) {
    if (!connection_.Connect()) throw std::runtime_error("the database can't be reached");
}

void MadeUpWorld::Fill(int players) {
    // The count of stored users serves as the next player's number, so a second call goes on where
    // the first ended: with 1000 there, Fill(5000) adds 1000 to 4999. This holds as long as the
    // numbers begin at 0 and have no gaps.
    const int from = std::stoi(
        connection_.Run("SELECT count(*) FROM records WHERE folder = $1", {kRoot + "/users"})
            .Text(0, 0));
    std::vector<std::jthread> threads;
    for (auto add : {AddUser, AddLocalUser, AddProfile, AddProof, AddSave, AddTeam})
        threads.emplace_back([=, this] {
            Rows rows(database_);
            for (int player = from; player < players; ++player)
                add(rows, player);
            rows.End();
        });
    // Destroying a jthread joins it, so every copy has ended before the statements below run.
    threads.clear();
    // What the database does by itself soon after so much has come in.
    for (const char* work : {"VACUUM ANALYZE records", "CHECKPOINT"})
        connection_.Run(work);
}

void MadeUpWorld::FillTeams() {
    // All these teams come in with a single COPY, which stores every row or none, so one key is
    // enough to look for.
    if (Ask("SELECT 1 FROM records WHERE folder = 'debug/teams' AND key = 'A00000'") == "1") return;
    Rows rows(database_);
    for (int i = 0; i < kTeams; ++i) {
        TeamModel team = Records::Team(0);
        // Adding 100,000 and cutting off the first digit pads the number to five places: 42
        // becomes 100042, then "A00042". From 100,000 teams on, the ids would repeat.
        team.id = Join('A', std::to_string(100'000 + i).substr(1));
        team.name = TeamName(i);
        team.score = i % 1000;
        team.userIds.resize(1);
        // The first thousand teams score above the others, which reach 999 at most, and their
        // lists of join requests are filled up to 1100 with one repeated id, which makes the
        // records large.
        if (i < kLargeTeams) {
            team.score = 1'000'000 + i;
            while (team.userIdRequestJoin.size() < 1100)
                team.userIdRequestJoin.push_back(Records::Id(i));
        }
        rows.Add("teams", team.id, team);
    }
    rows.End();
    connection_.Run("VACUUM ANALYZE records");
}

std::string MadeUpWorld::Ask(const std::string& statement) {
    const auto answer = connection_.Run(statement);
    // A failed statement and one without rows look the same to the caller: both give an empty
    // text.
    return answer.Ok() && answer.Rows() ? answer.Text(0, 0) : "";
}

int64_t MadeUpWorld::Size() {
    return std::stoll(connection_.Run("SELECT pg_database_size(current_database())").Text(0, 0));
}
