#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "game/online/world/access.h"
#include "game/online/world/shares.h"

// How often something was done in the last day, as all servers of a world know it. To be used
// within a step: what that takes back wasn't counted.
class DayCounts {
public:
    DayCounts(SharedWorld& world, const Asker& asker, int64_t now)   // Seconds.
        : world_(world), asker_(asker), now_(now) {}

    size_t Times(const std::string& what, const std::string& who) const;
    // Counts one more; false, and not counted, when that is too often.
    bool Add(const std::string& what, const std::string& who, Share most) const;
    void TakeBack(const std::string& what, const std::string& who) const;   // The last one.

    // The same for all games of the asker's network and, more loosely, for those around it. `whom`
    // they do it to, if each may be asked about so often.
    bool HasNetworkDone(const std::string& what, size_t most, const std::string& whom) const;
    bool AddOfNetwork(const std::string& what, Share most, const std::string& whom = "") const;
    void TakeBackOfNetwork(const std::string& what, const std::string& whom) const;

private:
    std::vector<int64_t> Read(const std::string& what, const std::string& who) const;
    // What they are counted by, and how many times as much they may do.
    std::vector<std::pair<std::string, size_t>> Networks(const std::string& whom,
                                                         size_t around) const;

    SharedWorld& world_;
    const Asker asker_;
    const int64_t now_;
};
