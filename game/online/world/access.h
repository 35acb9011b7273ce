#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/online/world/shares.h"
#include "platform/hosted_db.h"

class SharedWorld;

// A game: its token proves that it is the same one as before.
struct Asker {
    std::string root;   // "release", or "debug" for tests that shall not mix with players.
    std::string token;
    std::string network = {};   // Where it comes from, in no readable form; "" on one machine.
    std::string around = {};    // Of many networks that one customer may have; "" else.
    bool mayGrow = true;        // Else no new records are taken from it now.
};

// One request as the rules of its node see it.
class Access {
public:
    const Asker asker;
    const std::vector<std::string> path;              // {"users", "17"}
    const platform::DbQuery* const query = nullptr;   // Of a list.
    const Json before;                                // What stands there,
    const Json after;                                 // and what shall; null removes it.

    // Whether the game that asks has proved to be this player.
    bool Is(const std::string& player) const;
    bool IsOneOf(const std::vector<std::string>& players) const;
    // The same; a player whom nobody has been yet becomes theirs. Only for a player's own record.
    struct Claim {
        std::string refusal;   // "": the game is that player,
        Json since;            // and this was noted of it. 1 before there were notes.
    };
    Claim Claims(const std::string& player) const;
    bool Note(const std::string& player, const Json& since) const;
    // Whether the game, and its network, may do once more today what leaves something behind.
    // `whom` the network does it to, if each has a share of its own.
    bool Counts(const std::string& what, size_t most, Share ofNetwork,
                const std::string& whom = "") const;
    // Any record, whoever may read it.
    Json Read(const platform::DbPath& path) const;
    // Those of the records that are there. They may change before the step ends.
    std::vector<Json> ReadSome(const platform::DbPath& folder,
                               const std::vector<std::string>& keys) const;
    // For what follows from the request. It is written with it, or not at all.
    bool Write(const platform::DbPath& path, const Json& value) const;

private:
    friend class SharedWorld;
    Access(SharedWorld& world, const Asker& asker, std::vector<std::string> path,
           const platform::DbQuery* query, Json before, Json after);

    SharedWorld& world_;
    const std::string proof_;   // The token's hash.
};
