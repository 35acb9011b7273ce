#pragma once

#include <vector>

#include "engine/core/component.h"

class BoardBase;
class Cell;
class Squirrel;

// The squirrel on a hidden square. It hops on whenever another answer is found; when its own square
// is shown it scatters a coin to every free one.
class BoardSquirrel : public Component {
public:
    void Place();                 // On any free square.
    Component* Sit(Cell& cell);   // Unseen until `Appear`: a saved board comes in first.
    void Appear();
    void FitToBoard();   // Whose squares have moved.
    void CheckMoveSquirrel();
    void SquirrelBreak(Cell& cell);
    void LayCoins();   // Once all letters of that answer or booster are shown.

private:
    BoardBase& Board() const;
    std::vector<int> FindCellEmpty() const;
    void Scatter(Vec2 from, const std::vector<int>& squares);   // A coin for each.

    Ref<Squirrel> squirrel_;
    int square_ = -1;   // Where it sits, or will land.
    bool hopping_ = false;
    bool broken_ = false;
};
