#pragma once

#include <vector>

#include "game/play/board_model.h"

class BoardBase;
class Cell;

// One kind of thing that lies on hidden squares of the main board. A provider registers itself by
// being a static object; the board asks all of them, in the order of their kinds.
class ItemProvider {
public:
    explicit ItemProvider(TypeCell badge);
    virtual ~ItemProvider();
    ItemProvider(const ItemProvider&) = delete;

    const TypeCell badge;

    // Asked when a level begins afresh. Older levels that are played again ask too.
    virtual bool MayPlace(const BoardBase& board) const = 0;
    // The squares that get one, after the board's entrance.
    virtual std::vector<int> Choose(const BoardModel& board) = 0;

    // Draws it on its square, also on one that comes back with a saved board. A saved one that can
    // no longer be shown returns false and is gone.
    virtual bool Show(Cell& cell) = 0;
    // The square was shown by the player. Returns whether the square keeps its badge for the
    // flight.
    virtual void Collect(Cell& cell) = 0;
    // Another answer was found: things may hop, or escape.
    virtual void AnswerFound(BoardBase& /*board*/, int /*answer*/) {}

    static const std::vector<ItemProvider*>& All();
    static ItemProvider* Of(TypeCell badge);   // Null for plain coins and bees.
};
