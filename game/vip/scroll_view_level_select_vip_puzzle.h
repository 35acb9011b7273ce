#pragma once

#include "engine/ui/recycle_list.h"

// All puzzles of the packs in blocks of ten, the first one at the lower end.
class ScrollViewLevelSelectVipPuzzle : public RecycleList {
public:
    static constexpr int kLevels = 10;   // In a block.
    static constexpr float kStep = 75;   // From one level up to the next.

    void OnCreate() override;
    void OnToCurrentBlock(int level);   // Into the middle.
    void ShowAll();                     // As far as the way has been shown.

    bool Sees(int level) const;
    int LevelInMiddle() const;

    // A level's middle, across from the way's middle. Each second block is mirrored.
    static float Across(int level);
    float PlaceOfLevel(float level) const;   // How far it lies below the view's upper edge.

private:
    static int RowOf(int level);
};

// The way through them, behind all rows: light as far as the player has come, then single sparkles.
class WayVipPuzzle : public Component {
public:
    void OnCreate() override { fill = Fill::Both; }
    void Draw(Canvas& canvas) override;
};
