#pragma once

#include <vector>

#include "game/play/board_model.h"

class BoardBase;
class Cell;
class Component;

// One kind of thing that lies on hidden squares of the main board. A provider registers itself by
// being a static object; the board asks all of them, in the order of their kinds.
class ItemProvider {
public:
    explicit ItemProvider(TypeCell badge);
    virtual ~ItemProvider();
    ItemProvider(const ItemProvider&) = delete;

    const TypeCell badge;

    // Asked when a level begins afresh, also an older one that is played again.
    virtual bool MayPlace(const BoardBase& board) const = 0;
    // After the board's entrance. Unless it places them itself, it names the squares.
    virtual void Place(BoardBase& board);
    virtual std::vector<int> Choose(const BoardModel& /*board*/) { return {}; }

    // Draws it on its square, also on one that comes back with a saved board. Null when there is
    // nothing to be seen.
    virtual Component* Show(Cell& cell);
    // The player has shown the square.
    virtual void Collect(Cell& cell) = 0;
    // Another answer was found: things may hop, or escape.
    virtual void AnswerFound(BoardBase& /*board*/, int /*answer*/) {}

    static const std::vector<ItemProvider*>& All();
    static ItemProvider* Of(TypeCell badge);   // Null for bees and coins, which need none.

protected:
    // So many of these squares, by chance.
    static std::vector<int> Some(std::vector<int> squares, int count);
    // What lay on the square flies to its counter. It has been counted by then.
    static void FlyToCounter(Cell& cell, float seconds, float endScale);
};
