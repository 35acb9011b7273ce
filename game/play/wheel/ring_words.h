#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// Words that a wheel shouldn't show: players read around its ring.
class RingWords {
public:
    explicit RingWords(std::string_view list);   // One a line, in any case.

    // How many can be read around these pieces, forth or back.
    int CountOn(const std::vector<std::string>& ring) const;

private:
    std::set<std::string, std::less<>> words_;   // In upper case, as wheels are.
    size_t longest_ = 0;                         // Bytes.
};
