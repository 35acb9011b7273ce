#pragma once

#include <cstdint>
#include <string>

#include "server/load/usage.h"
#include "server/postgres.h"

// The database behind the server. The engine has a `World` of its own.
class MadeUpWorld {
public:
    explicit MadeUpWorld(const std::string& database);

    // Puts in the records of made-up players up to that number, straight into the table: through
    // the server it would take hours for millions.
    void Fill(int players);
    // As many teams as two million players have, each with one member, and some of the largest.
    void FillTeams();
    std::string Ask(const std::string& statement);   // One value.
    int64_t Size();                                  // Bytes.
    Usage Taken() { return Usage::OfDatabase(PQbackendPID(connection_.Connection())); }

private:
    const std::string database_;
    Postgres connection_;
};
