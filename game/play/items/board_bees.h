#pragma once

#include "engine/core/component.h"

class BoardBase;

// The player's bees. Each flies along one of the longest answers, shows its first letter, and
// leaves a coin on every other square. What a bee brings is saved when it sets out.
class BoardBees : public Component {
public:
    // Calls back when the last one has gone, or at once when none can fly.
    void Send(bool overDialogs, std::function<void()> done);

private:
    struct Load {
        bool showsLetter;         // The answer's first one.
        std::vector<int> coins;   // Their squares.
    };

    BoardBase& Board() const;
    Routine MoveBees(std::vector<int> answers, bool overDialogs, std::function<void()> done);
    Routine MoveBee(int place, int answer, bool overDialogs);
    Load Spend(const std::vector<int>& squares);
    Component& SetOut(bool overDialogs);

    int flying_ = 0;
};
