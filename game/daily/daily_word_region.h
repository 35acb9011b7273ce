#pragma once

#include "game/play/board_base.h"

// The board of a daily puzzle. Butterflies sit on up to three of its answers; for each one that is
// caught another one comes, as long as there are answers for it. All of it is kept with its day.
class DailyWordRegion : public BoardBase {
public:
    static inline Ref<DailyWordRegion> instance;

    const ModeRules& Rules() const override { return kDailyRules; }
    void OnCreate() override;
    void Load(const GameLevel& level) override;
    Routine Enter() override;

    int ItemCollected() const { return caught_; }
    int FirstWithButterfly() const;   // An answer; -1: none.
    void Catch(Cell& cell);           // The butterfly that sits there.

protected:
    std::string StoredProgress() override;
    void StoreProgress(const std::string& progress) override;
    std::vector<int> StoredOrder() const override;
    void StoreOrder(const std::vector<int>& order) override;
    Position LevelPosition() const override;
    void ResetSavedGame() override;
    void LettersShown() override;
    void OnFull() override;

private:
    std::vector<int> FreeSquares(int answer) const;
    std::vector<int> FreeAnswers() const;   // That a butterfly can be seen to belong to.
    int LayOn(int answer);
    Routine FlyAway(Ref<Cell> cell);

    int caught_ = 0;
    std::vector<int> lost_;   // Answers whose butterfly was caught in this step.
};
