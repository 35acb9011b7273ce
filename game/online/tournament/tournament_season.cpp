#include "game/online/tournament/tournament_season.h"

#include <algorithm>

#include "game/state/prefs_online.h"

namespace {

constexpr TournamentSeason kSeasons[] = {
    {"spring", "ui/cup_spring", "DailyChallenge/MonthlyImage/2025/4"},
    {"summer", "ui/cup_summer", "DailyChallenge/MonthlyImage/2025/7"},
    {"autumn", "ui/cup_autumn", "DailyChallenge/MonthlyImage/2025/10"},
    {"winter", "ui/cup_winter", "DailyChallenge/MonthlyImage/2025/12"},
};

}   // namespace

const TournamentSeason& TournamentSeason::At(int month) {
    return kSeasons[(month - 1) / 3];
}

const TournamentSeason& TournamentSeason::Current() {
    const std::string name = Prefs::CurrentTournamentTheme;
    const auto season = std::ranges::find(kSeasons, name, &TournamentSeason::name);
    return season == std::end(kSeasons) ? kSeasons[0] : *season;
}
