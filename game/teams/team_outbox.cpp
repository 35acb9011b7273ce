/*
 * Stores a chat message before sending it and removes it once it stands in the team's log. Until
 * then it is either on its way or waits for `SendAgain`. One left over from an earlier run waits
 * too, because `onWay` isn't stored.
 */
#include "game/teams/team_outbox.h"

#include <algorithm>
#include <map>
#include <memory>

#include "game/online/realtime_db_controller.h"
#include "game/teams/team_client.h"

namespace {

using Words = std::vector<TeamLogworkModel>;

constexpr Pref<std::string> kUnsent{"TeamChatUnsent", "[]"};

// What this run has sent, by whom: an answer comes only while that client lives.
std::map<std::string, std::weak_ptr<const void>> onWay;

Words Unsent() {
    return FromJson<Words>(kUnsent.Get()).value_or(Words());
}

bool IsOnWay(const std::string& id) {
    // A client that is gone can't answer any more, so its message counts as unsent although its
    // entry remains.
    const auto sent = onWay.find(id);
    return sent != onWay.end() && !sent->second.expired();
}

void Send(const TeamLogworkModel& words) {
    onWay[words.id] = RealtimeDBController::Player().lifetime.Watch();
    TeamClient::Own().ChatTeam(words, [id = words.id](const TeamClient::Entry& stored) {
        // Erased first, so that whoever hears either signal finds the message no longer on its way
        // and can send it again after a failure.
        onWay.erase(id);
        if (!stored) return TeamOutbox::onFailed();
        TeamOutbox::Settle({*stored});
        TeamOutbox::onSent(*stored);
    });
}

}   // namespace

std::vector<TeamOutbox::Line> TeamOutbox::Lines() {
    std::vector<Line> lines;
    for (const TeamLogworkModel& words : Unsent())
        if (words.teamId == TeamClient::Own().User().teamId)
            lines.push_back({words, IsOnWay(words.id)});
    return lines;
}

void TeamOutbox::Send(const std::string& text) {
    const TeamLogworkModel words = TeamClient::Own().Words(text);
    Words unsent = Unsent();
    // Messages to a former team, which `Lines` already hides, are dropped when something is
    // written to another one.
    std::erase_if(unsent, [&](const auto& older) { return older.teamId != words.teamId; });
    unsent.push_back(words);
    kUnsent = ToJson(unsent);
    ::Send(words);
}

void TeamOutbox::SendAgain(const std::string& id) {
    const Words unsent = Unsent();
    const auto words = std::ranges::find(unsent, id, &TeamLogworkModel::id);
    if (words != unsent.end() && !IsOnWay(id)) ::Send(*words);
}

void TeamOutbox::Settle(const std::vector<TeamLogworkModel>& log) {
    Words unsent = Unsent();
    const auto isThere = [&log](const TeamLogworkModel& words) {
        return std::ranges::any_of(log, [&](const auto& entry) { return entry.IsSameAs(words); });
    };
    if (std::erase_if(unsent, isThere)) kUnsent = ToJson(unsent);
}
