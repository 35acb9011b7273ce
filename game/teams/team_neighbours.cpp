/*
 * Plays the garden's members. Live runs every four seconds: while the player has no team, it lets
 * owners accept their requests; with one, it reads the log and has neighbours help, thank, greet
 * and ask for hints, and it brings newcomers to a team that the player owns. As turns an id into a
 * Neighbour with its own connection and clients, then runs a deed on it. Greetings, thanks, own
 * requests and newcomers are noted in prefs before the deed starts, so one that fails isn't tried
 * again at the next look.
 */
#include "game/teams/team_neighbours.h"

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/program.h"
#include "engine/store/pref.h"
#include "game/locale/language_control.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/world/neighbours.h"
#include "game/teams/team_client.h"
#include "game/teams/team_requests.h"

SCENE_CLASS(TeamNeighbours, Component)

namespace {

constexpr float kLooksAgain = 4;           // Seconds.
constexpr int kAnswers[] = {5, 30};        // Seconds after a request to join.
constexpr int kHelps[] = {35, 280, 800};   // Seconds until each of the three.
constexpr int kComes = 7200;               // Seconds from one newcomer to the next.
constexpr int kMostCome = 12;
constexpr int kFirstWithoutTeam = 220;     // Neighbours from this place on have none.
constexpr double kAsksAgain = 11 * 3600;   // Seconds between their own requests.

constexpr Pref<int> kCome{"TeamNeighboursCome", 0};   // To the player's own team. Each comes once.
constexpr Pref<std::string> kGreeted{"TeamNeighboursGreeted", ""};   // The team that has.
constexpr Pref<DateTime> kAsked{"TeamNeighboursAsked"};
constexpr Pref<std::string> kThanked{"TeamNeighboursThanked", ""};   // For this entry.

constexpr std::string_view kHellos[3][6] = {
    {"Hello! Make yourself at home.", "Welcome to our flower bed!", "How nice, somebody new!",
     "Hello! There is room in the sun.", "Welcome! Ask when you need a hint.", "Good to see you!"},
    {"Bonjour ! Faites comme chez vous.", "Bienvenue dans notre parterre !",
     "Chouette, quelqu’un de nouveau !", "Bonjour ! Il reste de la place au soleil.",
     "Bienvenue ! Besoin d’un indice ? Demandez !", "Ravis de vous voir !"},
    {"Hallo! Fühl dich wie zu Hause.", "Willkommen in unserem Beet!", "Wie schön, jemand Neues!",
     "Hallo! In der Sonne ist noch Platz.", "Willkommen! Frag, wenn du einen Tipp brauchst.",
     "Schön, dass du da bist!"}};
constexpr std::string_view kThanks[3][6] = {
    {"Thank you for your help!", "That was kind, thank you!", "Thanks, now I see the word!",
     "You are a treasure!", "Thank you, that was the one!", "Many thanks from the hedge!"},
    {"Merci pour votre aide !", "C’est gentil, merci !", "Merci, je vois le mot maintenant !",
     "Vous êtes en or !", "Merci, c’était bien celui-là !", "Mille mercis de la haie !"},
    {"Danke für deine Hilfe!", "Das war lieb, danke!", "Danke, jetzt seh ich das Wort!",
     "Du bist ein Schatz!", "Danke, genau das war es!", "Vielen Dank aus der Hecke!"}};

// The first index is the current language's number, so the rows must keep the order English,
// French, German.
std::string OneOf(const std::string_view (&lines)[3][6]) {
    const auto language = static_cast<size_t>(LanguageControl::instance.Current());
    return std::string(lines[language][Random::Range(0, 6)]);
}

// One of them, while something is done as them.
struct Neighbour : PlayerStore {
    // The client is built on the connection and on this object as its store, the teams on the
    // client. The members are declared in that order, so they are destroyed in reverse, and a
    // Neighbour must stay at its address.
    explicit Neighbour(const UserModel& user) : record(user) {
        db = RealtimeDBController::ConnectAs(user.id);
        client = std::make_unique<PlayerClient>(*db, *this);
        client->user = user;
        teams = std::make_unique<TeamClient>(*client);
    }
    UserModel Record() override { return record; }
    void Keep(const UserModel& user) override { record = user; }
    void DrawId() override {}

    UserModel record;
    std::unique_ptr<platform::HostedDb> db;
    std::unique_ptr<PlayerClient> client;
    std::unique_ptr<TeamClient> teams;
};
using Deed = std::function<void(const std::shared_ptr<Neighbour>&)>;

// They stay until the next look: their answers have come back by then.
std::vector<std::shared_ptr<Neighbour>> present;
[[maybe_unused]] const int kEnding = Program::onEnd.Connect([] { present.clear(); });

bool IsNeighbour(const std::string& id) {
    return id.starts_with("garden");
}

// As that neighbour, once their record and their team are known.
void As(const std::string& id, const Deed& deed) {
    // Nothing is done in the name of an id without the prefix, for instance when a real player
    // owns the team or the entry.
    if (!IsNeighbour(id)) return;
    RealtimeDBController::Player().GetUser(id, [deed](const std::optional<UserModel>& user) {
        if (!user) return;
        const auto neighbour = std::make_shared<Neighbour>(*user);
        present.push_back(neighbour);
        if (!neighbour->teams->HasTeam()) return deed(neighbour);
        // The callback is handed to a client that the neighbour owns, so it holds them weakly: a
        // strong pointer could keep both alive. Once present is cleared, a late answer finds
        // nobody and the deed is dropped.
        neighbour->teams->FetchMyTeam([neighbour = std::weak_ptr(neighbour), deed](const auto&) {
            if (const auto still = neighbour.lock()) deed(still);
        });
    });
}

constexpr auto Ignore = [](const auto&) {};

void Say(const std::shared_ptr<Neighbour>& neighbour, const std::string& text) {
    neighbour->teams->ChatTeam(neighbour->teams->Words(text), Ignore);
}

// What a clock that ran ahead has noted holds nobody back.
double SecondsSince(DateTime utc) {
    // A note from 12 hours ahead counts as 12 hours old, which is past kAsksAgain, instead of
    // blocking until the clock catches up.
    return std::abs(Clock::UtcNow().SecondsSince(utc));
}

void AnswerRequests() {
    for (const auto& request : TeamRequests::GetTeamIdRequestJoins()) {
        // The wait comes from the request's own time, 5 to 29 seconds, so it is the same at each
        // look without being stored. Ticks that end in 12 after the division by 1000 give 5 + 12 =
        // 17.
        const int patience = kAnswers[0] + static_cast<int>(request.timeRequest.ticks / 1000 %
                                                            (kAnswers[1] - kAnswers[0]));
        if (SecondsSince(request.timeRequest) < patience) continue;
        RealtimeDBController::Player().Db().Get(
            {"teams", request.id}, [](const platform::DbAnswer<Json>& answer) {
                TeamModel team;
                const std::string player = TeamClient::Own().User().id;
                if (!answer.value.Read(team) || !team.IsPendingAccept(player)) return;
                As(team.ownerId, [player](const auto& owner) {
                    owner->teams->AcceptJoinMyTeam(player, [](auto) {});
                });
            });
    }
}

std::vector<std::string> NeighboursOf(const TeamModel& team) {
    std::vector<std::string> members;
    std::ranges::copy_if(team.userIds, std::back_inserter(members), IsNeighbour);
    return members;
}

void HelpPlayer(const TeamLogworkModel& request, const std::vector<std::string>& members) {
    const auto& helpers = request.requestHint.userSupport;
    const size_t helps = helpers.size();
    // The count includes other players' help, and it picks the next delay: the second help comes
    // 280 seconds after the request was made, not after the first help. With two neighbours in the
    // team they stop at two helpers.
    if (request.IsDoneHelpHint() || helps >= std::size(kHelps) || helps >= members.size()) return;
    if (SecondsSince({std::strtoll(request.id.c_str(), nullptr, 10)}) < kHelps[helps]) return;
    for (const std::string& member : members) {
        if (std::ranges::find(helpers, member) != helpers.end()) continue;
        return As(member, [id = request.id](const auto& neighbour) {
            neighbour->teams->HelpHint(id, [](const auto&) {});
        });
    }
}

void LiveInTeam(const TeamModel& team, const TeamClient::Log& log) {
    const std::string player = TeamClient::Own().User().id;
    const std::vector<std::string> members = NeighboursOf(team);
    if (members.empty()) return;
    for (const TeamLogworkModel& entry : log) {
        if (entry.typeLog != TypeTeamLogWork::REQUEST_HINT) continue;
        if (entry.ownerId == player) HelpPlayer(entry, members);
        const auto& helpers = entry.requestHint.userSupport;
        const bool hasHelped = std::ranges::find(helpers, player) != helpers.end();
        // Ids of the same length compare as text like numbers, and the log comes oldest first, so
        // one id is enough to remember the thanks up to it. An older entry helped later gets none.
        if (!hasHelped || kThanked.Get() >= entry.id) continue;
        kThanked = entry.id;
        As(entry.ownerId, [](const auto& one) { Say(one, OneOf(kThanks)); });
    }
    if (kGreeted.Get() != team.id) {
        kGreeted = team.id;
        As(members.front(), [](const auto& one) { Say(one, OneOf(kHellos)); });
    }
    if (SecondsSince(kAsked) > kAsksAgain) {
        kAsked = Clock::UtcNow();
        As(members[Random::Range(0, static_cast<int>(members.size()))],
           [](const auto& one) { one->teams->RequestHint(Ignore); });
    }
}

// The first after a few minutes.
void ComeTo(const TeamModel& team) {
    const double lived = SecondsSince({team.dateTimeCreated});
    // The 0.95 brings the first newcomer forward: due turns 1 after about 0.05 * 7200 = 360
    // seconds, 2 after 7560 and 12 after 79560.
    const int due = std::min(kMostCome, static_cast<int>(lived / kComes + 0.95));
    if (kCome >= due) return;
    const int place = kFirstWithoutTeam + kCome;
    // Counted before the answer, so a neighbour who can't join isn't tried again.
    ++kCome;
    As(NeighbourId(place * 83 % kNeighbours), [id = team.id](const auto& neighbour) {
        neighbour->teams->JoinTeam(id, [](const auto&) {});
    });
}

}   // namespace

void TeamNeighbours::OnStart() {
    CallEvery("Live", kLooksAgain, kLooksAgain, [] { Live(); });
}

void TeamNeighbours::Live() {
    // This lets go of the last look's neighbours; a deed still waiting for its team is dropped.
    present.clear();
    if (!RealtimeDBController::HasNeighbours()) return;
    TeamClient& me = TeamClient::Own();
    if (!me.HasTeam()) return AnswerRequests();
    if (!me.Team()) return;
    if (me.IsOwner()) ComeTo(*me.Team());
    me.GetTeamLogWork([](const std::optional<TeamClient::Log>& log) {
        // Read again, since the player may have left while the log was on its way.
        const auto& team = TeamClient::Own().Team();
        if (log && team) LiveInTeam(*team, *log);
    });
}
