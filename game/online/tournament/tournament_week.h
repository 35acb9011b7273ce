#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "game/events/weekend.h"

// The days of one tournament.
struct TournamentWeek {
    static constexpr int kDays = Weekend::kDays;

    DateTime start;   // Midnight of its first day,
    DateTime end;     // and the last second of its last one.
    std::string id;   // "2026-52": year and week of that day. Weeks begin on Sunday.

    bool operator==(const TournamentWeek&) const = default;
};
