#pragma once

#include <string_view>

// What a tournament wears: its name, cup and landscape follow the quarter of the year.
struct TournamentSeason {
    std::string_view name;   // "spring"
    std::string_view cup;
    std::string_view landscape;

    static const TournamentSeason& At(int month);   // From 1.
    static const TournamentSeason& Current();       // Of this week's tournament.
};
