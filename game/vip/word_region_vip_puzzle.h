#pragma once

#include "game/play/board_base.h"

// The board of a pack's puzzle. Only the newest one is kept half played.
class WordRegionVipPuzzle : public BoardBase {
public:
    const ModeRules& Rules() const override { return kPackRules; }

protected:
    std::string StoredProgress() override;
    void StoreProgress(const std::string& progress) override;
    void ClearLevelProgress() override;
    Position LevelPosition() const override;
    void ResetSavedGame() override;
    void OnFull() override;
};
