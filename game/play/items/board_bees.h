#pragma once

#include "engine/core/component.h"

class BoardBase;

// The player's bees. Each flies along one of the longest answers, shows its first letter, and
// leaves a coin on every other square. What a bee brings is saved when it sets out.
class BoardBees : public Component {
public:
    Routine Send();   // Until the last one has gone; over at once when none can fly.

private:
    struct Load {
        bool showsLetter;         // The answer's first one.
        std::vector<int> coins;   // Their squares.
    };

    BoardBase& Board() const;
    Routine MoveBee(int place, int answer);
    Load Spend(const std::vector<int>& squares);
    Component& SetOut();

    int flying_ = 0;
};
