/*
 * Picks a tournament's look from a fixed table, by month or by stored name.
 */
#include "game/online/tournament/tournament_season.h"

#include <algorithm>

#include "game/state/prefs_online.h"

namespace {

constexpr TournamentSeason kSeasons[] = {
    {"spring", "ui/cup_spring", "events/tournament_spring"},
    {"summer", "ui/cup_summer", "events/tournament_summer"},
    {"autumn", "ui/cup_autumn", "events/tournament_autumn"},
    {"winter", "ui/cup_winter", "events/tournament_winter"},
};

}   // namespace

const TournamentSeason& TournamentSeason::At(int month) {
    // Months 1 to 3 give row 0, 10 to 12 row 3; others would reach past the table.
    return kSeasons[(month - 1) / 3];
}

const TournamentSeason& TournamentSeason::Current() {
    const std::string name = Prefs::CurrentTournamentTheme;
    const auto season = std::ranges::find(kSeasons, name, &TournamentSeason::name);
    // An unknown name falls back to spring.
    return season == std::end(kSeasons) ? kSeasons[0] : *season;
}
