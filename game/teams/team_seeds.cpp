/*
 * Writes the garden's teams into the seeds and enters each member in two places, the user's record
 * and the team's list. The neighbours' user records must be there before, as they are read,
 * changed and put back. One counter, `next`, runs on through the teams, so that each deals out
 * neighbours from where the last one stopped.
 */
#include "game/teams/team_seeds.h"

#include <algorithm>
#include <array>

#include "game/online/world/neighbours.h"
#include "game/teams/badge_item.h"
#include "game/teams/team_model.h"
#include "game/teams/team_nodes.h"

namespace {

constexpr int kTeams = 20;
// Index of the one team that gets all fifty seats, without regard to how many neighbours are left.
constexpr int kFullTeam = 7;
constexpr int kWithoutTeam = 30;   // Neighbours who may still come.
// Repeats after ten teams: 4 and 14 ask for level 50, 7 and 17 for 100, 9 and 19 for 300.
constexpr int kLevels[] = {0, 0, 0, 0, 50, 0, 0, 100, 0, 300};

// A shorter list would still compile and leave the last names or descriptions empty.
struct Words {
    std::array<std::string_view, kTeams> names;
    std::array<std::string_view, 4> descriptions;
};
// English, French, German: `WordsOf` picks them by this position.
constexpr Words kWords[] = {
    {{"Morning Dew",     "Night Owls",   "Bramble Bunch",  "Acorn Club",  "Pond Choir",
      "Clover Patch",    "Bee Line",     "Hedge Whispers", "Sunny Side",  "Mossy Stones",
      "Tea and Nettles", "Quiet Snails", "Berry Pickers",  "Apple Hill",  "Garden Gate",
      "Foxgloves",       "Rain Barrel",  "Leaf Readers",   "Early Worms", "Moon Moths"},
     {"We live in this game's garden and love short words.",
      "Animals and plants of the garden. Quiet, but always here to help.",
      "The game plays us, and we play along: come and join!",
      "From the flower beds of this game. We help with hints."}},
    {{"Rosée du matin",   "Les Hiboux",         "Les Ronces",    "Club des Noisettes",
      "Chœur de la mare", "Carré de trèfles",   "Les Abeilles",  "La Haie bavarde",
      "Plein soleil",     "Vieilles mousses",   "Thé et orties", "Escargots zen",
      "Les Cueilleurs",   "Colline aux pommes", "Petit portail", "Les Digitales",
      "Cuve à pluie",     "Feuilles volantes",  "Vers matinaux", "Papillons de lune"},
     {"Nous vivons dans le jardin de ce jeu et aimons les mots courts.",
      "Animaux et plantes du jardin. Discrets, mais toujours prêts à aider.",
      "C’est le jeu qui nous anime : venez jouer avec nous !",
      "Des plates-bandes de ce jeu. Nous donnons volontiers un indice."}},
    {{"Morgentau",       "Nachteulen",       "Brombeerbande",   "Haselnussclub", "Teichchor",
      "Kleeblatt",       "Fleißige Bienen",  "Heckengeflüster", "Sonnenseite",   "Mooskissen",
      "Tee und Nesseln", "Stille Schnecken", "Beerensammler",   "Apfelhügel",    "Gartentor",
      "Fingerhut",       "Regentonne",       "Blattleser",      "Frühe Würmer",  "Mondfalter"},
     {"Wir wohnen im Garten dieses Spiels und mögen kurze Wörter.",
      "Tiere und Pflanzen des Gartens. Still, aber immer hilfsbereit.",
      "Uns spielt das Spiel, und wir spielen mit: Komm dazu!",
      "Aus den Beeten dieses Spiels. Wir helfen mit Tipps."}},
};

const Words& WordsOf(std::string_view language) {
    // Any other language gets the English words.
    return kWords[language == "fr" ? 1 : language == "de" ? 2 : 0];
}

}   // namespace

void SeedTeams(Seeds& seeds) {
    const Words& words = WordsOf(seeds.language);
    int next = 0;
    for (int i = 0; i < kTeams; ++i) {
        // How many can still be placed if thirty are to stay without a team. At 0 or less, an
        // ordinary team gets no members and isn't written.
        const int left = kNeighbours - kWithoutTeam - next;
        // From 5 to 12 members: teams 0, 1, 2 and 3 want 5, 12, 11 and 10.
        const int usual = 5 + i * 7 % 8;
        const int members = i == kFullTeam ? TeamNodes::kMostMembers : std::min(usual, left);
        // Single digits keep the leading zeros: team 13 becomes "Gdn013".
        TeamModel team{.id = Join("Gdn", i / 100, i / 10 % 10, i % 10),
                       .name = std::string(words.names[i]),
                       .description = std::string(words.descriptions[i % 4]),
                       .avata = {.bage = i % BadgeItem::kColors,
                                 .label1 = i * 3 % BadgeItem::kFigures,
                                 .color1 = (i + 4) % BadgeItem::kColors,
                                 .label2 = i * 5 % BadgeItem::kSigns,
                                 .color2 = (i + 8) % BadgeItem::kColors},
                       .joinType = i % 2,
                       .country = seeds.country,
                       .maxMember = TeamNodes::kMostMembers,
                       .requiredLevel = kLevels[i % std::size(kLevels)],
                       .dateTimeCreated = seeds.now.AddDays(-i).ticks};
        for (int member = 0; member < members; ++member) {
            // Each team has strong and weak ones.
            UserModel user;
            // Steps of 83 scatter a team's members over all neighbours. As 83 is prime, nobody
            // comes twice within one round, unless `kNeighbours` is a multiple of it.
            const std::string id = NeighbourId(next++ * 83 % kNeighbours);
            // The seat stays empty, since `next` has moved on: a team can end up with fewer than
            // `members`.
            if (!seeds.Read({"users", id}).Read(user)) continue;
            user.teamId = team.id;
            seeds.PutUser(user);
            team.userIds.push_back(id);
            team.score += user.score;
        }
        if (team.userIds.empty()) continue;
        team.ownerId = team.userIds[0];
        seeds.Put({"teams", team.id}, team);
    }
}
