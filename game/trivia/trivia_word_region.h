#pragma once

#include "game/play/board_base.h"

// One row of squares: the answer to a question. Nothing of it is kept.
class TriviaWordRegion : public BoardBase {
public:
    static inline Ref<TriviaWordRegion> instance;

    const ModeRules& Rules() const override { return kTriviaRules; }
    void OnCreate() override;
    void FitToScreen() override;
    void TimeIsUp();   // Nothing completes the answer any more.

protected:
    std::vector<int> StoredOrder() const override;
    Position LevelPosition() const override;
    void OnFull() override;
};
