#pragma once

#include "engine/core/clock.h"
#include "engine/store/pref.h"

// Stored moments that hold something open, or back. The device's clock can have run ahead when one
// was stored, and the game would wait for years: what lies further ahead than it can last counts
// from now.
template <class Stored>
DateTime NotTooFarAhead(const Stored& stored, DateTime latest, DateTime fromNow) {
    const DateTime time = stored.Get();
    if (time <= latest) return time;
    stored = fromNow;
    return fromNow;
}

// When something ends, or may come again:
//     inline constexpr PrefEnd TimeLimitedFirefly{Pref<DateTime>{"TimeLimitedFirefly"}, 3600};
template <class Stored>
class PrefEnd {
public:
    constexpr PrefEnd(Stored stored, double longest) : stored_(stored), longest_(longest) {}

    DateTime Get() const {
        const DateTime latest = Clock::Now().AddSeconds(longest_);
        return NotTooFarAhead(stored_, latest, latest);
    }
    operator DateTime() const { return Get(); }
    void operator=(DateTime end) const { stored_ = end; }
    void Begin() const { stored_ = Clock::Now().AddSeconds(longest_); }
    double SecondsLeft() const { return std::max(0.0, Get().SecondsSince(Clock::Now())); }

private:
    Stored stored_;
    double longest_;   // Seconds.
};

// The last day on which something was done, or with `midnights` 1 the midnight that ends it. Travel
// westwards can put it one day ahead.
template <class Stored>
class PrefDay {
public:
    constexpr explicit PrefDay(Stored stored, int midnights = 0)
        : stored_(stored), midnights_(midnights) {}

    DateTime Get() const {
        const DateTime ofToday = Clock::Now().Date().AddDays(midnights_);
        return NotTooFarAhead(stored_, ofToday.AddDays(1), ofToday);
    }
    operator DateTime() const { return Get(); }
    void operator=(DateTime day) const { stored_ = day; }

private:
    Stored stored_;
    int midnights_;
};

// Named functions over one of them.
#define PREF_AHEAD(getter, setter, ...)  \
    inline DateTime getter() {           \
        return (__VA_ARGS__).Get();      \
    }                                    \
    inline void setter(DateTime value) { \
        __VA_ARGS__ = value;             \
    }
