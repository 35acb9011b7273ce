#pragma once

#include <mutex>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/store/json.h"

// How often somebody may call. Each has room for a burst, which fills up again with time.
class CallLimits {
public:
    struct Limit {
        int eachSecond = 0;
        int burst = 0;
        JSON_FIELDS(eachSecond, burst)
    };

    CallLimits(Limit installation, Limit network)
        : installation_(installation), network_(network) {}

    // Whether they may call now. What they do then is counted, also when it is more than was left:
    // they pay it off before they may call again.
    bool Allows(const std::string& token, const std::string& network, double seconds);
    void Count(const std::string& token, const std::string& network, int calls);

private:
    struct Room {
        double left = 0;
        double at = 0;   // Seconds.
    };
    using Rooms = std::unordered_map<std::string, Room>;

    static Room& Find(Rooms& rooms, const std::string& who, Limit limit, double seconds);
    static void DropFull(Rooms& rooms, Limit limit, double seconds);

    const Limit installation_;
    const Limit network_;

    std::mutex mutex_;
    Rooms installations_;
    Rooms networks_;
    double cleaned_ = 0;
};
