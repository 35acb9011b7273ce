#pragma once

#include <cstdint>
#include <string>

#include "server/load/usage.h"
#include "server/postgres.h"

// The database behind the server.
class World {
public:
    explicit World(const std::string& database);

    // Puts in the records of made-up players up to that number, straight into the table: through
    // the server it would take hours for millions.
    void Fill(int players);
    int64_t Size();   // Bytes.
    Usage Taken() { return Usage::OfDatabase(PQbackendPID(connection_.Connection())); }

private:
    const std::string database_;
    Postgres connection_;
};
