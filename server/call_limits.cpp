/*
 * Keeps a room of calls for each network and each token, refilled by the time that has passed.
 * Allows wants at least one whole call left in both; Count then takes off what was made, and may
 * bring a room below zero. One mutex guards both tables.
 */
#include "server/call_limits.h"

#include <algorithm>

namespace {

constexpr double kBetweenCleanings = 60;   // Seconds.

}   // namespace

bool CallLimits::Allows(const std::string& token, const std::string& network, double seconds) {
    const std::lock_guard lock(mutex_);
    if (seconds - cleaned_ > kBetweenCleanings) {
        // A full room can go, as Find would make the same one anew.
        DropFull(installations_, installation_, seconds);
        DropFull(networks_, network_, seconds);
        cleaned_ = seconds;
    }
    // A network that may not call can't fill the memory with made-up tokens either.
    return Find(networks_, network, network_, seconds).left >= 1 &&
           Find(installations_, token, installation_, seconds).left >= 1;
}

void CallLimits::Count(const std::string& token, const std::string& network, int calls) {
    const std::lock_guard lock(mutex_);
    for (Rooms* rooms : {&networks_, &installations_}) {
        const auto found = rooms->find(rooms == &networks_ ? network : token);
        // Makes no room: only those that Allows has left are charged.
        if (found != rooms->end()) found->second.left -= calls;
    }
}

CallLimits::Room& CallLimits::Find(Rooms& rooms, const std::string& who, Limit limit,
                                   double seconds) {
    Room& room =
        rooms.try_emplace(who, Room{static_cast<double>(limit.burst), seconds}).first->second;
    // With a burst of 10 and 2 each second, -3 becomes 5 after 4 seconds, and after 10 seconds 17
    // is cut to 10.
    room.left = std::min<double>(limit.burst, room.left + (seconds - room.at) * limit.eachSecond);
    room.at = seconds;
    return room;
}

void CallLimits::DropFull(Rooms& rooms, Limit limit, double seconds) {
    std::erase_if(rooms, [&](const auto& entry) {
        const Room& room = entry.second;
        return room.left + (seconds - room.at) * limit.eachSecond >= limit.burst;
    });
}
