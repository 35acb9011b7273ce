#pragma once

#include <functional>
#include <memory>
#include <string>
#include <thread>

#include "game/online/world/world_store.h"

// Once at the server's start: makes the indexes that the game's nodes name and the database lacks.
// Others may go on using it meanwhile. False when it can't be reached or wasn't set up.
bool PreparePostgres(const std::string& database);

// To be called now and then: removes codes and counters of saved games that count no more.
bool TidyPostgres(const std::string& database);

// The shared world's records in the PostgreSQL database of that connection string. `world.sql` has
// set it up. A lost connection is made anew at the next call.
std::unique_ptr<WorldStore> OpenPostgresStore(const std::string& database);

// Hears of each change in a node that games may wait for, whoever made it, in the order in which
// they were committed.
class PostgresNews {
public:
    // Told are paths with the root, such as "release/teamLogwork/1f9Kx2/638"; "" when some were
    // missed. That comes first: from then on it hears of all. It runs on a thread of its own.
    using Told = std::function<void(const std::string& path)>;

    PostgresNews(std::string database, Told told);
    ~PostgresNews();

private:
    void Listen();
    bool Waits(int socket, int milliseconds) const;   // Until something comes; false at the end.

    const std::string database_;
    const Told told_;
    int ending_[2];   // A pipe that wakes the thread.
    std::thread thread_;
};
