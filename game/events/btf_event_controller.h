#pragma once

// The butterfly with a key on every third level. Its square is shown before too many other answers
// are found: then it flies to its button and brings a gift. Else it breaks.
class BTFEventController {
public:
    static constexpr int LevelStartShowBtf = 15;   // As the player reads it.
    static constexpr int DistanceLvShowBTF = 3;

    static bool HasBtf(int level) {
        return level >= LevelStartShowBtf && (level - LevelStartShowBtf) % DistanceLvShowBTF == 0;
    }
};
