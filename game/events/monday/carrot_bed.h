#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/store/json.h"

// A bed as it is stored.
struct MondayItemCustom {
    std::vector<int> id;   // The blocks above a carrot.
    JSON_FIELDS(id)
};
struct MondayPosition {
    float x = 0;
    float y = 0;
    JSON_FIELDS(x, y)
};
struct MondayCustom {
    std::vector<MondayItemCustom> items;
    std::vector<int> bonusItems;             // The blocks above the bees.
    std::vector<MondayPosition> positions;   // Written for others; they follow from the blocks.
    std::vector<MondayPosition> bonusItemsPosition;
    JSON_FIELDS(items, bonusItems, positions, bonusItemsPosition)
};

// The Monday dig without its screen: what lies below which block, and what a dig brings. Blocks are
// numbered row by row. Everything is stored, and owed, in the frame of the dig.
class CarrotBed {
public:
    static constexpr int kGifts = 5;   // After them come beds without end, whose carrots pay coins.

    // The round that the player has reached, with all that was dug there.
    static CarrotBed Open();

    int Step() const { return step_; }
    int Side() const;
    const std::vector<MondayItemCustom>& Carrots() const { return data_.items; }
    const std::vector<int>& Bees() const { return data_.bonusItems; }
    bool IsDug(int block) const { return dug_[block] == '1'; }
    bool IsFree(const MondayItemCustom& carrot) const;
    int Missing() const;   // Points that the bunny still wants.

    static int Shovels();

    struct Find {
        int carrot = -1;   // It is wholly free now.
        int bee = -1;
        int points = 0;   // Of the carrot.
        int ticket = 0;   // Of the coins or the bee that it pays.
        bool endsRound = false;
        int gift = 0;   // Its ticket.
    };
    std::optional<Find> Dig(int block);   // None: no shovel, or nothing to dig here.

private:
    void LayOut();
    bool Read();
    void Store() const;
    void FinishRound(Find& find);

    int step_ = 0;
    MondayCustom data_;
    std::string dug_;   // One character a block.
};
