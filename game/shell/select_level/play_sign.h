#pragma once

#include "engine/draw/picture.h"

// What a touch on a level or a chapter does: plays it again, goes on with it, or nothing yet.
class PlaySign : public Picture {
public:
    enum class State { Finished, Unlocked, Locked };

    void Show(State state);
};
