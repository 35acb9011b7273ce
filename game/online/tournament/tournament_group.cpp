/*
 * Brings the player into a group of the week, sends the score there and builds the ranking from
 * players and bots. A write runs from Write through SendAll, Join and Send to Written; a reading
 * goes on through ReadPlayers, ReadBots and Rank to Answer. Callers wait in the lists of `group`,
 * where the first one starts the request and the others share its answer. Current has to come
 * before a request, because it replaces `group` in a new week, and IfCurrent drops answers meant
 * for the old one.
 */
#include "game/online/tournament/tournament_group.h"

#include <algorithm>
#include <optional>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/scenes.h"
#include "engine/program.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/tournament/tournament_bots.h"
#include "game/online/tournament/tournament_nodes.h"
#include "game/state/prefs_online.h"

using platform::DbAnswer;
using platform::DbChild;

namespace {

constexpr Log kLog{"REALTIME_DB"};
constexpr int kPlayers = 100;
constexpr float kAgain = 300;   // Seconds until a score is sent again that came too early.

using Task = std::function<void(bool ok)>;

// Of this run. Answers that come after its end, or after the week's, are nobody's any more.
struct Group {
    int sent = -1;   // The score that has arrived last.
    std::vector<Task> joining;
    std::vector<Task> writing;   // One write serves all who ask meanwhile.
    std::vector<std::function<void(const TournamentRanking&)>> reading;
    // A record's index here is the bot number that ScoreNow gets.
    std::vector<UserModel> bots;
    std::string week;
};
std::shared_ptr<Group> group = std::make_shared<Group>();
[[maybe_unused]] const int kEnding =
    Program::onEnd.Connect([] { group = std::make_shared<Group>(); });

platform::HostedDb& Db() {
    return RealtimeDBController::Player().Db();
}

Group& Current() {
    const std::string week = Prefs::IdWeekTournament;
    if (group->week != week) {
        // Whoever still waits in the old group is dropped without a call. The bots' records move
        // on, as only their scores depend on the week.
        std::vector<UserModel> bots = std::move(group->bots);
        group = std::make_shared<Group>();
        group->week = week;
        group->bots = std::move(bots);
    }
    return *group;
}

template <class Answer>
auto IfCurrent(Answer answer) {
    // The weak pointer doesn't keep a replaced group alive, and lock then gives null, which can't
    // equal `group`. The week is compared as well, because Prefs may change before Current is
    // called again.
    return [was = std::weak_ptr(group), answer = std::move(answer)](const auto& result) {
        if (was.lock() == group && group->week == Prefs::IdWeekTournament.Get()) answer(result);
    };
}

UserModel Own() {
    return RealtimeDBController::Player().Store().Record();
}

void Joined(bool ok) {
    // The list is emptied first, so a callback may join again while this loop runs.
    for (const Task& done : std::exchange(Current().joining, {}))
        done(ok);
}

// Another phone of this player may have brought more.
int BestScore(const std::vector<UserModel>& known, int items) {
    const std::string id = Own().id;
    for (const UserModel& user : known)
        if (user.id == id) items = std::max(items, user.tournamentScore);
    return items;
}

void KeepBest(const std::vector<UserModel>& known) {
    // The count can only rise: with 35 here and 40 in the shared database it becomes 40. onChanged
    // is raised even when nothing differs.
    Prefs::NumItemTournament = BestScore(known, Prefs::NumItemTournament);
    TournamentController::onChanged();
}

// The group, and what the player has in it.
void TakeOver(int number) {
    Db().Get(TournamentNodes::Player(Current().week, number, Own().id),
             IfCurrent([number](const DbAnswer<Json>& answer) {
                 if (!answer.Ok()) return Joined(false);   // Or its score would be written over.
                 Prefs::GroupTournament = number;
                 UserModel known;
                 answer.value.Read(known);
                 // Before Joined, so that SendAll takes note of the raised count.
                 KeepBest({known});
                 Joined(true);
             }));
}

void Note(int number) {
    Db().Put(TournamentNodes::GroupOf(Current().week, Own().id), number,
             IfCurrent([number](const DbAnswer<Json>& answer) {
                 // The number goes into Prefs only once it is stored; after a failure the next
                 // Join asks again from the start.
                 if (answer.Ok())
                     Prefs::GroupTournament = number;
                 else
                     kLog.Warn("no tournament group: ", answer.message);
                 Joined(answer.Ok());
             }));
}

void TakePlace() {
    Db().Add(TournamentNodes::TotalUser(Current().week), 1,
             IfCurrent([](const DbAnswer<Json>& answer) {
                 // The new total includes this player: 100 still gives group 0, and 101 gives
                 // group 1.
                 if (answer.Ok()) return Note((answer.value.Get(1) - 1) / kPlayers);
                 kLog.Warn("the tournament's players can't be counted: ", answer.message);
                 Joined(false);
             }));
}

void Join(Task done) {
    if (Prefs::GroupTournament >= 0) return done(true);
    Group& own = Current();
    own.joining.push_back(std::move(done));
    if (own.joining.size() > 1) return;
    Db().Get(TournamentNodes::GroupOf(own.week, Own().id),
             IfCurrent([](const DbAnswer<Json>& answer) {
                 if (!answer.Ok()) return Joined(false);
                 // -1 stands for no entry. With a number the player has joined already, and no
                 // second place is taken.
                 const int number = answer.value.Get(-1);
                 if (number >= 0) return TakeOver(number);
                 TakePlace();
             }));
}

// Of who played without a network: the time has yet to bring so much. The group is there.
void SendLater() {
    constexpr std::string_view kName = "tournament score";
    Component& clock = Scenes::Persistent();
    // At most one resend waits, and its 300 seconds start anew.
    clock.CancelCalls(kName);
    clock.CallLater(kName, kAgain, [] {
        if (Prefs::NumItemTournament > 0) TournamentGroup::PushUserModelTournament();
    });
}

void Send(Task done) {
    const UserModel user = Own();
    // The score is captured with the request, since more may have been found by the time the
    // answer comes.
    Db().Put(TournamentNodes::Player(Current().week, Prefs::GroupTournament, user.id), user,
             IfCurrent([score = user.tournamentScore, done](const DbAnswer<Json>& answer) {
                 if (answer.Ok())
                     group->sent = score;
                 else
                     kLog.Warn("the tournament's score didn't arrive: ", answer.message);
                 // The shared database has lost the group: one is joined again.
                 if (answer.fail == platform::DbFail::Denied) Prefs::GroupTournament = -1;
                 // With 35 sent and 40 stored the write is Early: TakeOver raises the count to 40,
                 // and SendAll sees the difference and sends again. When only the time was too
                 // short, the count stays as it is and the call from SendLater tries again. `done`
                 // then hears whether TakeOver could read, while `sent` keeps its old value.
                 if (answer.fail != platform::DbFail::Early) return done(answer.Ok());
                 SendLater();
                 // Join would call back at once, as the group's number is still set.
                 group->joining.push_back(done);   // As one who comes into the group.
                 TakeOver(Prefs::GroupTournament);
             }));
}

void Written(bool ok) {
    for (const Task& done : std::exchange(group->writing, {}))
        done(ok);
}

// Again, when something new has come in meanwhile, and once more when the group was lost.
void SendAll(bool mayJoinAgain = true) {
    Join([mayJoinAgain](bool ok) {
        if (!ok) return Written(false);
        Send([mayJoinAgain, items = Prefs::NumItemTournament.Get()](bool sent) {
            // Joining again after a lost group is tried once: the next round gets false and ends
            // in Written.
            if (!sent && mayJoinAgain && Prefs::GroupTournament < 0) return SendAll(false);
            // The count has changed during the write, so those who wait are answered only after
            // the newer one has been sent.
            if (sent && items != Prefs::NumItemTournament) return SendAll();
            Written(sent);
        });
    });
}

void Write(Task done) {
    Group& own = Current();
    own.writing.push_back(std::move(done));
    if (own.writing.size() == 1) SendAll();
}

void Answer(TournamentRanking ranking) {
    for (const auto& done : std::exchange(group->reading, {}))
        done(ranking);
}

// Bots stand behind players who have as much.
TournamentRanking Rank(std::vector<UserModel> players, const UserModel& own,
                       const TournamentController::Week& week) {
    const DateTime now = Clock::Now();
    // The player's stored row may be behind, so it gives way to `own`.
    std::erase_if(players, [&](const UserModel& user) {
        return user.id == own.id || user.tournamentScore <= 0;
    });
    if (own.tournamentScore > 0) players.push_back(own);
    // Sorted by id first: the stable sort below keeps this order for equal scores, so all phones
    // show the same one.
    std::ranges::sort(players, {}, &UserModel::id);

    TournamentRanking ranking{.isRead = true, .isFinal = now > week.end};
    for (const UserModel& user : players)
        ranking.total += user.tournamentScore;
    // 37 players leave room for 63 bots. The max keeps the unsigned difference from wrapping when
    // there are more than a hundred.
    const auto room = std::max<size_t>(kPlayers, players.size()) - players.size();
    for (size_t bot = 0; bot < std::min(room, group->bots.size()); ++bot) {
        UserModel user = group->bots[bot];
        user.tournamentScore = TournamentBots::ScoreNow(static_cast<int>(bot), week, now);
        if (user.tournamentScore > 0) players.push_back(std::move(user));
    }
    std::ranges::stable_sort(players, std::greater(), &UserModel::tournamentScore);
    if (own.tournamentScore > 0) {
        const auto row = std::ranges::find(players, own.id, &UserModel::id);
        ranking.rank = static_cast<int>(row - players.begin());
    } else {
        // Last and without a rank, which stays -1; the dialog looks for this row.
        players.push_back(own);
    }
    ranking.data = std::move(players);
    return ranking;
}

std::vector<UserModel> Users(const std::vector<DbChild>& children) {
    std::vector<UserModel> users;
    for (const DbChild& child : children) {
        UserModel user;
        if (child.value.Read(user))
            users.push_back(std::move(user));
        else
            kLog.Warn("a tournament record can't be read: ", child.key);
    }
    return users;
}

void ReadBots(Task done) {
    // An empty list doesn't count as read, so the next call asks again.
    if (!group->bots.empty()) return done(true);
    Db().List(TournamentNodes::Bots(), {},
              IfCurrent([done](const DbAnswer<std::vector<DbChild>>& answer) {
                  if (!answer.Ok())
                      kLog.Warn("the tournament's bots can't be read: ", answer.message);
                  group->bots = Users(answer.value);
                  done(answer.Ok());
              }));
}

void ReadPlayers() {
    const auto read = [](const DbAnswer<std::vector<DbChild>>& answer) {
        if (!answer.Ok()) {
            kLog.Warn("the tournament can't be read: ", answer.message);
            return Answer({});
        }
        std::vector<UserModel> players = Users(answer.value);
        // Before Rank, so that a higher count from another phone is in Prefs when Own is read.
        KeepBest(players);
        ReadBots([players = std::move(players)](bool ok) {
            Answer(ok ? Rank(players, Own(), TournamentController::GetWeek())
                      : TournamentRanking{});
        });
    };
    if (Prefs::GroupTournament < 0) return read({});   // Joined nothing, and it is over.
    Db().List(TournamentNodes::Players(group->week, Prefs::GroupTournament),
              {.orderBy = "tournamentScore", .last = kPlayers}, IfCurrent(read));
}

}   // namespace

void TournamentGroup::PushUserModelTournament() {
    Write([](bool) {});
}

void TournamentGroup::GetLeaderBoardTournament(std::function<void(const TournamentRanking&)> done) {
    // Init may move on to another week, so Current comes after it.
    TournamentController::Init();
    Group& own = Current();
    own.reading.push_back(std::move(done));
    if (own.reading.size() > 1) return;
    const bool mayJoin = TournamentController::IsOnTimeEvent() || Prefs::NumItemTournament > 0;
    // `sent` begins at -1, so while joining is allowed the first reading of a run writes first,
    // even with the group's number known from Prefs.
    const bool isIn = Prefs::GroupTournament >= 0 && own.sent == Prefs::NumItemTournament;
    if (isIn || !mayJoin) return ReadPlayers();
    Write([](bool ok) { ok ? ReadPlayers() : Answer({}); });
}

void TournamentGroup::ReadEarlierPlace(const TournamentController::Week& week, int items,
                                       std::function<void(std::optional<int> rank)> done) {
    // Called for its effect: if `group` still belonged to an older week, IfCurrent would drop the
    // answers below.
    Current();
    UserModel own = Own();
    own.tournamentScore = items;
    const auto read = [week, own, done](const DbAnswer<std::vector<DbChild>>& answer) {
        if (!answer.Ok()) return done(std::nullopt);
        ReadBots([players = Users(answer.value), week, own, done](bool ok) mutable {
            // The best score of that week goes into this copy alone; KeepBest would put it into
            // the current week's count.
            own.tournamentScore = BestScore(players, own.tournamentScore);
            done(ok ? std::optional(Rank(players, own, week).rank) : std::nullopt);
        });
    };
    Db().Get(TournamentNodes::GroupOf(week.id, own.id),
             IfCurrent([week, read, done](const DbAnswer<Json>& answer) {
                 if (!answer.Ok()) return done(std::nullopt);
                 const int number = answer.value.Get(-1);
                 if (number < 0) return done(-1);
                 Db().List(TournamentNodes::Players(week.id, number),
                           {.orderBy = "tournamentScore", .last = kPlayers}, IfCurrent(read));
             }));
}
