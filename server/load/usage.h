#pragma once

#include <sys/types.h>

#include <cstdint>

// What processes of this machine have taken since they began.
struct Usage {
    double cpu = 0;       // Seconds.
    int64_t memory = 0;   // Bytes. What several processes share counts once.

    static Usage Of(pid_t process);
    static Usage OfDatabase(pid_t one);   // All processes that serve the same database as this one.
};
