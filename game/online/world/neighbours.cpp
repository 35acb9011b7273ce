/*
 * Fills a new world with its first records and lets some of its made-up players go on scoring. Sow
 * runs the seed of each node once, marks it with the day, and then works out the players' present
 * scores from the days since. MoveIn, the seed for the users, builds names, countries and scores
 * from a neighbour's number alone, without chance, so they come out the same each time for the
 * same language and country.
 */
#include "game/online/world/neighbours.h"

#include <cmath>

#include "game/online/world/nodes.h"

namespace {

// Their portraits' numbers. Every fourth portrait is a person and left out.
struct Kind {
    int portrait;
    std::array<std::string_view, 3> names;   // English, French, German.
};
constexpr Kind kKinds[] = {
    {1, {"Fox", "Renard", "Fuchs"}},
    {2, {"Sunflower", "Tournesol", "Sonnenblume"}},
    {3, {"Owl", "Hibou", "Eule"}},
    {5, {"Rabbit", "Lapin", "Kaninchen"}},
    {6, {"Mushroom", "Champignon", "Pilz"}},
    {7, {"Cat", "Chat", "Katze"}},
    {9, {"Frog", "Grenouille", "Frosch"}},
    {10, {"Daisy", "Pâquerette", "Gänseblume"}},
    {11, {"Bear", "Ours", "Bär"}},
    {13, {"Robin", "Rouge-gorge", "Rotkehlchen"}},
    {14, {"Acorn", "Noisette", "Haselnuss"}},
    {15, {"Hedgehog", "Hérisson", "Igel"}},
    {17, {"Bluebird", "Oiseau bleu", "Blaumeise"}},
    {18, {"Cactus", "Cactus", "Kaktus"}},
    {19, {"Dog", "Chien", "Hund"}},
    {21, {"Squirrel", "Écureuil", "Eichhorn"}},
    {22, {"Strawberry", "Fraise", "Erdbeere"}},
    {23, {"Panda", "Panda", "Panda"}},
    {25, {"Duck", "Canard", "Ente"}},
    {26, {"Pumpkin", "Citrouille", "Kürbis"}},
    {27, {"Deer", "Cerf", "Hirsch"}},
    {29, {"Ladybird", "Coccinelle", "Marienkäfer"}},
    {30, {"Tulip", "Tulipe", "Tulpe"}},
    {31, {"Mouse", "Souris", "Maus"}},
    {33, {"Turtle", "Tortue", "Schildkröte"}},
    {34, {"Pear", "Poire", "Birne"}},
    {35, {"Badger", "Blaireau", "Dachs"}},
    {37, {"Bee", "Abeille", "Biene"}},
    {38, {"Koala", "Koala", "Koala"}},
    {39, {"Snail", "Escargot", "Schnecke"}},
};

// Short, so that each goes with each kind within the longest name.
constexpr std::array<std::array<std::string_view, 9>, 3> kFirstNames = {{
    {"Pip", "Hazel", "Bramble", "Clover", "Tansy", "Fern", "Button", "Moss", "Maple"},
    {"Filou", "Moka", "Pépin", "Mousse", "Plume", "Câlin", "Flocon", "Réglisse", "Praline"},
    {"Fips", "Krümel", "Flocke", "Mokka", "Tupfen", "Moos", "Murmel", "Knopf", "Keks"},
}};

// The order is that of the names in Kind and of the rows in kFirstNames, which are looked up by
// the same index.
constexpr std::string_view kLanguages[] = {"en", "fr", "de"};
constexpr std::string_view kCountries[] = {"US", "FR", "DE", "GB", "CA", "AT",
                                           "BE", "CH", "AU", "IE", "LU", "NZ"};

constexpr int kNewcomers = 60;   // Below what a player has who first sees them,
constexpr int kNewcomersScore = 130;
constexpr double kBestScore = 42'000;
constexpr int kEveryPlayer = 3;   // One in so many plays on.

// The first 60 rise evenly, from 4 for neighbour 0 to 125 for neighbour 59. From there each has
// the same factor more than the one before, from 130 for neighbour 60 to about 42000 for the last.
int Score(int neighbour) {
    if (neighbour < kNewcomers) return 4 + neighbour * (kNewcomersScore - 6) / kNewcomers;
    const double place =
        static_cast<double>(neighbour - kNewcomers) / (kNeighbours - 1 - kNewcomers);
    return static_cast<int>(kNewcomersScore * std::pow(kBestScore / kNewcomersScore, place));
}

// The best play most. Each has other days off.
int ScoreOn(int neighbour, int day) {
    if (neighbour % kEveryPlayer) return Score(neighbour);
    // Three days in four count, and the remainder shifts which one is off. Neighbour 0 has 0, 1,
    // 2, 3 days after days 1 to 4, so the first is off; neighbour 3 has 1, 2, 3, 3, so the fourth
    // is.
    const int days = (3 * day + neighbour % 4) / 4;
    return Score(neighbour) + days * (2 + Score(neighbour) / 400);
}

// About what wisdom and levels have to do with each other in the game.
int LevelOf(int score) {
    // A score of 0 gives level 1, a score of 100 gives level 41.
    return 1 + static_cast<int>(4.0 * std::pow(score, 0.5));
}

// Whole days since 1970; the number changes at midnight UTC.
int Today(DateTime now) {
    return static_cast<int>(now.UnixSeconds() / 86'400);
}

}   // namespace

std::string NeighbourId(int neighbour) {
    return Join("garden", neighbour);
}

std::string NeighbourToken(const std::string& id) {
    return "neighbour " + id;
}

void MoveIn(Seeds& seeds) {
    // For an unknown language the search ends at index 3, and English is taken.
    const auto language = std::ranges::find(kLanguages, seeds.language) - kLanguages;
    const size_t spoken = language < 3 ? static_cast<size_t>(language) : 0;
    constexpr int kKindCount = std::size(kKinds);
    for (int i = 0; i < kNeighbours; ++i) {
        // 97 and 250 have no common divisor, so each place comes up once and no name twice.
        // Neighbour 1 gets place 97: kind 7 and first name 3, "Clover Daisy". With 30 kinds and 9
        // first names there is room for 270 places; a larger kNeighbours would read past the
        // names.
        const int place = i * 97 % kNeighbours;   // So that names next to each other differ.
        const Kind& kind = kKinds[place % kKindCount];
        const std::string_view first = kFirstNames[spoken][place / kKindCount];
        // Those with odd numbers live in the player's country if it is known; the rest are spread
        // over the list in turn.
        UserModel user{.id = NeighbourId(i),
                       .name = Join(first, ' ', kind.names[spoken]),
                       .country = i % 2 && !seeds.country.empty()
                                      ? seeds.country
                                      : std::string(kCountries[i / 2 % std::size(kCountries)]),
                       .avatar = kind.portrait,
                       .level = LevelOf(Score(i)),
                       .score = Score(i)};
        seeds.Own(user.id, NeighbourToken(user.id));
        seeds.PutUser(user);
    }
}

// The store wants folder and key apart, so the text is cut at its last slash:
// "release/users/garden5" becomes "release/users" and "garden5". The root in front ensures that
// there is a slash.
void Seeds::Put(const platform::DbPath& path, const Json& value) {
    const std::string text = root_ + '/' + path.Text();
    const size_t slash = text.rfind('/');
    world_.Write(text.substr(0, slash), text.substr(slash + 1), value);
}

Json Seeds::Read(const platform::DbPath& path) {
    const std::string text = root_ + '/' + path.Text();
    const size_t slash = text.rfind('/');
    return world_.Read(text.substr(0, slash), text.substr(slash + 1));
}

void Seeds::PutUser(const UserModel& user) {
    Put({"users", user.id}, user);
    if (!user.country.empty()) Put({"local_users", user.country, user.id}, user);
}

void Seeds::Own(const std::string& player, const std::string& token) {
    // A bare 1 stands where a note on the player's beginning could be: the token is theirs, but
    // nothing is known of their first score.
    world_.Write(SharedWorld::ProofsOf(root_, player), SharedWorld::Hash(token), 1);
}

void Seeds::Sow() {
    // Records and marks are written in one step, so a seed can't be marked without its records or
    // run again because its mark was lost.
    world_.Store().Atomically([this] {
        for (const Node& node : kNodes) {
            // The mark is named after the first part of the path alone. Two nodes with seeds must
            // therefore not share that part, or the second would be skipped.
            const std::string name(node.path.substr(0, node.path.find('/')));
            if (!node.seed || !Read({"@seeds", name}).IsNull()) continue;
            node.seed(*this);
            // The day is kept, not just a flag: the one under "users" is where the neighbours'
            // days are counted from.
            Put({"@seeds", name}, Today(now));
        }
        // Some play on. What they have follows from the day: two games don't add it twice, and a
        // clock that was ahead for a while leaves nothing behind.
        const int day = std::max(0, Today(now) - Read({"@seeds", "users"}).Get(0));
        // A missing mark reads as 0, so on the day of the seeding nobody plays on.
        if (day == Read({"@seeds", "played"}).Get(0)) return true;
        // Steps over just those whose score ScoreOn raises. The stored record is read first, so
        // that its other fields survive; one that can't be read is passed over.
        for (int i = 0; i < kNeighbours; i += kEveryPlayer) {
            UserModel user;
            if (!Read({"users", NeighbourId(i)}).Read(user)) continue;
            user.score = ScoreOn(i, day);
            user.level = LevelOf(user.score);
            PutUser(user);
        }
        Put({"@seeds", "played"}, day);
        return true;
    });
}
