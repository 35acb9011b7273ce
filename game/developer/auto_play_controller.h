#pragma once

#include "engine/core/component.h"

// Plays a level by itself, in each mode, while the auto-player is switched on; else it isn't in the
// scene. Main levels go on one after another, with a picture of each end in `autoplay/`. A level
// that takes too long is logged, and the run ends at home: it has found something.
class AutoPlayController : public Component {
public:
    void OnStart() override;

private:
    Routine Play();
    Routine Draw(std::string word);
    Routine Tap(Vec2 at);
    Routine FinishLevel();
    std::string NextWord();
    bool ClearWay();   // False while something lies over the play; it is being put away.
    void Stop();

    std::vector<std::string> others_;   // Words that are no answers, for the daily puzzle.
    int taps_ = 0;                      // Of the player, shortly after each other.
};
