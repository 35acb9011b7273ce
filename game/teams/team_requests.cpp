/*
 * Remembers join requests as one text in a pref, parsed at each look and written back whole after
 * a change. An entry ends at '|' and its id at the first '+', so an id may hold neither sign.
 */
#include "game/teams/team_requests.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/to_text.h"
#include "engine/store/pref.h"

namespace {

constexpr Pref<std::string> kStored{"TeamIdRequestJoins", ""};   // "Ab12Cd+639000000000000000|..."

void Store(const std::vector<TeamRequests::RequestJoinModel>& requests) {
    std::string text;
    for (const auto& request : requests)
        text += Join(text.empty() ? "" : "|", request.id, '+', request.timeRequest.ticks);
    kStored = text;
}

}   // namespace

int TeamRequests::RequestJoinModel::DaysWaited() const {
    // A clock set back since then gives a negative span, hence the absolute value. Part days are
    // dropped: 172,799 seconds are 1 day.
    return static_cast<int>(std::abs(Clock::UtcNow().SecondsSince(timeRequest)) / 86'400);
}

std::vector<TeamRequests::RequestJoinModel> TeamRequests::GetTeamIdRequestJoins() {
    std::vector<RequestJoinModel> requests;
    const std::string stored = kStored;
    std::string_view left = stored;
    while (!left.empty()) {
        const std::string_view entry = left.substr(0, left.find('|'));
        // The last entry has no '|' behind it, so its length plus one would overrun the text.
        left.remove_prefix(std::min(left.size(), entry.size() + 1));
        const size_t plus = entry.find('+');
        if (plus == std::string_view::npos) continue;
        int64_t ticks = 0;
        const char* end = entry.data() + entry.size();
        // The number must reach the entry's end: "Ab12Cd+12x" stops at the x and is left out.
        if (std::from_chars(entry.data() + plus + 1, end, ticks).ptr == end)
            requests.push_back({std::string(entry.substr(0, plus)), {ticks}});
    }
    return requests;
}

void TeamRequests::AddTeamIdRequestJoins(const std::string& team) {
    auto requests = GetTeamIdRequestJoins();
    // Asking again keeps the first request's time, from which the days are counted.
    if (std::ranges::find(requests, team, &RequestJoinModel::id) != requests.end()) return;
    requests.push_back({team, Clock::UtcNow()});
    Store(requests);
}

void TeamRequests::RemoveTeamIdRequestJoins(const std::string& team) {
    auto requests = GetTeamIdRequestJoins();
    std::erase_if(requests, [&](const auto& request) { return request.id == team; });
    Store(requests);
}

void TeamRequests::ClearTeamIdRequestJoins() {
    Store({});
}
