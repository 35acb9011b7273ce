#pragma once

#include <functional>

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
    void Load(const GameLevel& level, bool hasBee, bool hasSquirrel);

    // If this level has one; then the board is ready. Whoever shows the notice for the first words
    // of four letters or more calls it afterwards.
    void BuildSquirrel();

    // The player's bees. The first does nothing when the level has none.
    void CheckBuildBee();
    void BuildBee(bool fromDialog, bool fromRewardbeeDialog);

    // After `HideLetter`, or after the ad in between: the board leaves, then the win panel comes.
    void HideUI();
    // The player goes home: calls back with the seconds until all has left.
    void HideUI(std::function<void(float)> callback);

protected:
    std::string StoredProgress() override;
    void StoreProgress(const std::string& progress) override;
    void ClearLevelProgress() override;
    Position LevelPosition() const override;
    void OnShown() override;
    void ResetSavedGame() override;
    void CountSwipe() override;
    void LettersShown() override;
    void OnFull() override;
    void HideLetter() override;

private:
    bool Fits(const std::string& progress) const;
    void LeaveThenComplete(float seconds);

    bool hasBee_ = false;
    bool hasSquirrel_ = false;
    std::vector<ItemProvider*> items_;   // Those that lay something on this board.
};
