#pragma once

#include "game/play/board_base.h"

class BoardBees;
class BoardSquirrel;
class ItemProvider;

// The board of the main levels. The half-played board of the newest level is kept; older ones
// begin afresh whenever they are played again.
class WordRegion : public BoardBase {
public:
    static inline Ref<WordRegion> instance;

    Ref<BoardBees> bees;
    Ref<BoardSquirrel> squirrel;

    const ModeRules& Rules() const override { return kMainRules; }
    void OnCreate() override;
    void Load(const GameLevel& level) override;
    Routine Enter() override;
    void FitToScreen() override;
    // It brings bees and a squirrel: begun afresh, and never solved before.
    bool IsNew() const;

protected:
    std::string StoredProgress() override;
    void StoreProgress(const std::string& progress) override;
    void ClearLevelProgress() override;
    std::vector<int> StoredOrder() const override;
    void StoreOrder(const std::vector<int>& order) override;
    Position LevelPosition() const override;
    void ResetSavedGame() override;
    void LettersShown() override;
    void OnFull() override;

private:
    bool Fits(const std::string& progress) const;

    std::vector<ItemProvider*> items_;   // Those that lay something on this board.
};
