#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/hosted_db.h"

class SharedWorld;

// One request as the rules of its node see it.
class Access {
public:
    const std::vector<std::string> path;              // {"users", "17"}
    const platform::DbQuery* const query = nullptr;   // Of a list.
    const Json before;                                // What stands there,
    const Json after;                                 // and what shall; null removes it.

    // Whether the game that asks has proved to be this player.
    bool Is(const std::string& player) const;
    bool IsOneOf(const std::vector<std::string>& players) const;
    // The same; a player whom nobody has been yet becomes theirs. Only for a player's own record.
    bool Claims(const std::string& player) const;
    // Any record, whoever may read it.
    Json Read(const platform::DbPath& path) const;

private:
    friend class SharedWorld;
    Access(SharedWorld& world, std::string root, std::string proof, std::vector<std::string> path,
           const platform::DbQuery* query, Json before, Json after);

    SharedWorld& world_;
    const std::string root_;
    const std::string proof_;   // The token's hash.
};
