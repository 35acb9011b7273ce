#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/online/world/access.h"
#include "game/online/world/world_store.h"

class Seeds;
struct UserModel;

// One kind of records in the shared tree: who may do what, what is looked for, and what stands
// there from the beginning. What has no row here can be neither read nor written.
struct Node {
    std::string_view path;   // "local_users/*/*": a star is any key.
    bool (*mayRead)(const Access&);
    std::string (*refuses)(const Access&);   // Why it can't be written so; "" when it can.
    size_t mostBytes = 1000;
    std::vector<std::string_view> indexes = {};   // Fields that a query may order by or ask for.
    // Two that it may name together: all with a value of the first one, in the second one's order.
    std::pair<std::string_view, std::string_view> together = {};
    std::string_view searched = {};   // The field whose parts it may look for.
    void (*seed)(Seeds&) = nullptr;   // Once a world, on one machine only.
    bool isOfPlayers = false;         // The keys are players: the makers may block some.
    bool isOnlyTold = false;   // Who changes it is told what it would be; the rules write it.
    bool isHeard = false;      // Games may wait for its changes. That makes each write slower.
    // Of a log, which the world dates: what is new stands where and as this says, whatever its game
    // takes for the time. Given are the newest rows; it returns the record's key.
    std::string (*enter)(Json& record, const std::vector<WorldStore::Row>& newest) = nullptr;

    // Whether an index finds it. Else a database would have to look through everything.
    bool CanFind(const platform::DbQuery& query) const;
};

extern const std::vector<Node> kNodes;

const Node* FindNode(std::string_view path);   // "users/17", or "users/*" for all of them.

// The refusal that makes a game draw another id for its player.
constexpr std::string_view kTaken = "the id is somebody else's";
// And the one after which it sends the same again later.
constexpr std::string_view kEarly = "more than the time brings";

// How long a game has been a player, and with how many points it began.
struct Beginning {
    int64_t at = 0;   // Unix time.
    int score = -1;   // -1: no record yet.
    JSON_FIELDS(at, score)
};

// For rules: whether the value holds just the fields of a T, each of its kind.
template <class T>
bool Fits(const Json& value, T& out) {
    return value.Read(out) && Json(out) == value;
}
std::string RefusesFields(const UserModel& user);                   // Why no player is like that.
bool IsCountry(std::string_view code);                              // "FR"
bool HasLength(std::string_view text, size_t least, size_t most);   // In UTF-16 units.
