/*
 * Limits how often something may be done by keeping, for each deed and doer, a list of the seconds
 * at which it happened, so that the list's length is the count. A call reads the list anew, drops
 * what has expired, and on a change writes it back whole; the object itself holds no counts. The
 * functions for networks run the same steps under up to two wider names.
 */
#include "game/online/world/day_counts.h"

#include <algorithm>

#include "game/online/world/shared_world.h"

namespace {

constexpr int kHour = 3600, kDay = 24 * kHour;
constexpr int kClocksDiffer = 60;   // Seconds, at most, among those who count here.

}   // namespace

size_t DayCounts::Times(const std::string& what, const std::string& who) const {
    return Read(what, who).size();
}

bool DayCounts::Add(const std::string& what, const std::string& who, Share most) const {
    std::vector<int64_t> times = Read(what, who);
    // The hour's limit is judged from the same list as the day's, so one record serves both.
    // Nothing is written when either limit is reached.
    const auto isFresh = [this](int64_t time) { return time > now_ - kHour; };
    const auto inHour = static_cast<size_t>(std::ranges::count_if(times, isFresh));
    if (times.size() >= most.inDay || inHour >= most.inHour) return false;
    times.push_back(now_);
    return world_.Write(asker_.root + "/@limits/" + what, who, times);
}

void DayCounts::TakeBack(const std::string& what, const std::string& who) const {
    std::vector<int64_t> times = Read(what, who);
    if (times.empty()) return;
    times.pop_back();
    world_.Write(asker_.root + "/@limits/" + what, who, times);
}

bool DayCounts::HasNetworkDone(const std::string& what, size_t most,
                               const std::string& whom) const {
    return std::ranges::any_of(Networks(whom, Share().around), [&](const auto& network) {
        return Times(what, network.first) >= most * network.second;
    });
}

bool DayCounts::AddOfNetwork(const std::string& what, Share most, const std::string& whom) const {
    // Stops at the first name that is full. One counted before it stays counted unless the step
    // around this is taken back.
    return std::ranges::all_of(Networks(whom, most.around), [&](const auto& network) {
        const auto& [name, factor] = network;
        // SIZE_MAX means no limit by the hour and is passed on as it is, as multiplying it would
        // overflow. A limit of 5 a day with a factor of 4 allows 20.
        const bool isAnyHour = most.inHour == SIZE_MAX;
        return Add(what, name, {most.inDay * factor, isAnyHour ? SIZE_MAX : most.inHour * factor});
    });
}

void DayCounts::TakeBackOfNetwork(const std::string& what, const std::string& whom) const {
    for (const auto& [name, factor] : Networks(whom, Share().around))
        TakeBack(what, name);
}

std::vector<int64_t> DayCounts::Read(const std::string& what, const std::string& who) const {
    // Expired times leave only this copy; the record loses them with the next Add or TakeBack. At
    // second 100000 the times from 13601 to 100060 are kept.
    auto times = world_.Read(asker_.root + "/@limits/" + what, who).Get(std::vector<int64_t>());
    // One that is yet to come was counted before the clock was turned back.
    std::erase_if(times,
                  [&](int64_t time) { return time <= now_ - kDay || time > now_ + kClocksDiffer; });
    return times;
}

std::vector<std::pair<std::string, size_t>> DayCounts::Networks(const std::string& whom,
                                                                size_t around) const {
    std::vector<std::pair<std::string, size_t>> networks;
    const std::string before = whom.empty() ? "" : whom + '/';
    if (!asker_.network.empty()) networks.emplace_back(before + asker_.network, 1);
    if (!asker_.around.empty()) networks.emplace_back(before + asker_.around, around);
    return networks;
}
