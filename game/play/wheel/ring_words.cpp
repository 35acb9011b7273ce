/*
 * Counts how often listed words can be read around a ring of letters, in both directions. The
 * constructor fills an upper-case set, and CountOn looks up each stretch of the ring in it.
 */
#include "game/play/wheel/ring_words.h"

#include <algorithm>

#include "engine/core/letters.h"

RingWords::RingWords(std::string_view list) {
    while (!list.empty()) {
        const std::string_view line = list.substr(0, list.find('\n'));
        // The last line may lack a line break, so the cut is limited to what is left.
        list.remove_prefix(std::min(list.size(), line.size() + 1));
        if (line.empty()) continue;
        words_.insert(Letters::Upper(line));
        longest_ = std::max(longest_, line.size());
    }
}

int RingWords::CountOn(const std::vector<std::string>& ring) const {
    std::string forth, back;
    // The ring is written twice so that words across the join can be found: C, A, T gives CATCAT,
    // where TCA starts at 2.
    for (int round = 0; round < 2; ++round) {
        for (const std::string& piece : ring)
            forth += piece;
        for (auto piece = ring.rbegin(); piece != ring.rend(); ++piece)
            back += *piece;
    }
    const size_t once = forth.size() / 2;
    int count = 0;
    for (std::string_view read : {std::string_view(forth), std::string_view(back)}) {
        for (size_t start = 0; start < once; ++start) {
            // No stretch is longer than one round, so no piece is used twice.
            for (size_t length = 2; length <= std::min(once, longest_); ++length)
                count += words_.contains(read.substr(start, length));
        }
    }
    return count;
}
