#pragma once

#include <array>
#include <cstdlib>
#include <limits>
#include <span>
#include <utility>

// Knuth's subtractive generator. It decides the first letter order of every level, which players'
// devices store, so its numbers must never change. All other chance comes from `Random`.
class SubtractiveRandom {
public:
    explicit SubtractiveRandom(int seed) {
        const int size = seed == std::numeric_limits<int>::min() ? kBig : std::abs(seed);
        int last = 161803398 - size;
        int next = 1;
        state_[55] = last;
        for (int i = 1; i < 55; ++i) {
            const int at = 21 * i % 55;
            state_[at] = next;
            next = last - next;
            if (next < 0) next += kBig;
            last = state_[at];
        }
        for (int pass = 0; pass < 4; ++pass) {
            for (int i = 1; i < 56; ++i) {
                // The first pass may leave the range of int, and relies on wrapping round.
                state_[i] = static_cast<int>(static_cast<unsigned>(state_[i]) -
                                             static_cast<unsigned>(state_[1 + (i + 30) % 55]));
                if (state_[i] < 0) state_[i] += kBig;
            }
        }
    }

    // From 0 up to, but not with, `n`.
    int Below(int n) {
        first_ = first_ == 55 ? 1 : first_ + 1;
        second_ = second_ == 55 ? 1 : second_ + 1;
        int sample = state_[first_] - state_[second_];
        if (sample == kBig) --sample;
        if (sample < 0) sample += kBig;
        state_[first_] = sample;
        return static_cast<int>(static_cast<double>(sample) / kBig * n);
    }

    template <class T>
    void Shuffle(std::span<T> items) {
        for (int n = static_cast<int>(items.size()); n > 1; --n) {
            std::swap(items[Below(n)], items[n - 1]);
        }
    }

private:
    static constexpr int kBig = std::numeric_limits<int>::max();

    std::array<int, 56> state_{};   // Entry 0 is never read.
    int first_ = 0;
    int second_ = 21;
};
