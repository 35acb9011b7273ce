#pragma once

#include <array>
#include <mutex>
#include <string>
#include <unordered_map>

#include "engine/store/json.h"

// Who asks: a game, its network, and those around that. "" is nobody.
struct Who {
    std::string game;      // Its token.
    std::string network;   // An IPv4 address, or the part of an IPv6 one that a household has.
    std::string around;   // Of an IPv6 address the part that a customer may have for many machines.

    const std::string& Widest() const { return around.empty() ? network : around; }
};

// How much of something each of them may use: a burst, which fills up again with time.
class Allowance {
public:
    struct Limit {
        int eachSecond = 0;
        int burst = 0;
        JSON_FIELDS(eachSecond, burst)
    };

    Allowance(Limit game, Limit network);
    static std::string NewSecret();

    // Whether they may use any now, or might if they hadn't `paid` that. What they then use is
    // taken off, also when it is more than was left: they pay it off before they may go on.
    bool Has(const Who& who, double seconds, double paid = 0);
    void Use(const Who& who, double amount);

private:
    struct Left {
        double amount = 0;
        double at = 0;   // Seconds.
    };
    struct Level {
        double eachSecond = 0, burst = 0;
        // By `KeyOf` their names: whoever makes up names needs many to fill memory.
        std::unordered_map<size_t, Left> left = {};

        double Now(const Left& left, double seconds) const {
            return std::min(burst, left.amount + (seconds - left.at) * eachSecond);
        }
    };

    // Nobody can tell which names come to lie together: among thousands each look would take long.
    size_t KeyOf(const std::string& name) const;

    const std::string secret_;
    std::mutex mutex_;
    std::array<Level, 3> levels_;   // The widest first.
    double cleaned_ = 0;
};
