/*
 * Keeps budgets that refill with time on three levels: the surroundings of a network, the network
 * itself and the game. Has brings the amounts up to date and answers; Use takes off later what was
 * spent, each under the same mutex. Entries lie under a hash that mixes in a secret of this
 * object.
 */
#include "server/allowance.h"

#include <algorithm>
#include <random>

#include "engine/core/to_text.h"

namespace {

constexpr double kBetweenCleanings = 60;   // Seconds.
constexpr double kAround = 4;              // Times what one network may use.

// In the order of levels_. The pointers lead into who, which must outlive them.
std::array<const std::string*, 3> Names(const Who& who) {
    return {&who.around, &who.network, &who.game};
}

}   // namespace

Allowance::Allowance(Limit game, Limit network) : secret_(NewSecret()) {
    levels_[0] = {kAround * network.eachSecond, kAround * network.burst};
    levels_[1] = {static_cast<double>(network.eachSecond), static_cast<double>(network.burst)};
    levels_[2] = {static_cast<double>(game.eachSecond), static_cast<double>(game.burst)};
}

std::string Allowance::NewSecret() {
    std::random_device random;
    return Join(random(), random(), random(), random());
}

bool Allowance::Has(const Who& who, double seconds, double paid) {
    const std::lock_guard lock(mutex_);
    if (seconds - cleaned_ > kBetweenCleanings) {
        // A full entry says no more than a missing one, as newcomers start with the whole burst.
        for (Level& level : levels_)
            std::erase_if(level.left, [&](const auto& entry) {
                return level.Now(entry.second, seconds) >= level.burst;
            });
        cleaned_ = seconds;
    }
    for (size_t i = 0; i < levels_.size(); ++i) {
        Level& level = levels_[i];
        const std::string& name = *Names(who)[i];
        if (name.empty()) continue;
        Left& left = level.left.try_emplace(KeyOf(name), Left{level.burst, seconds}).first->second;
        left = {level.Now(left, seconds), seconds};
        // An amount of -3 with 4 paid makes 1 and passes. Who fails here gets no entries at the
        // narrower levels.
        if (left.amount + paid < 1) return false;
    }
    return true;
}

void Allowance::Use(const Who& who, double amount) {
    const std::lock_guard lock(mutex_);
    for (size_t i = 0; i < levels_.size(); ++i) {
        const auto found = levels_[i].left.find(KeyOf(*Names(who)[i]));
        if (found != levels_[i].left.end()) found->second.amount -= amount;
    }
}

size_t Allowance::KeyOf(const std::string& name) const {
    return std::hash<std::string>()(secret_ + name);
}
