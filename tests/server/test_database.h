#pragma once

#include <string>

// A PostgreSQL for the tests of this process alone. It is started for the first one that wants it,
// and ends with the process, however that ends.
class TestDatabase {
public:
    // How to connect to it. It holds the tables of the shared world, and no record.
    static std::string Emptied();
};
