#pragma once

#include <vector>

class Random;

// Which squares the rocket shows: up to three hidden ones all, of more three to five but never all.
class BoosterPick {
public:
    static std::vector<int> Rocket(std::vector<int> hidden, Random& random);
};
