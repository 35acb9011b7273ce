#pragma once

#include "engine/ui/plate.h"

class Picture;

// The clock of a question: a ring that empties, and the seconds left.
class MiniGameController : public Plate {
public:
    Ref<Picture> ring;
    Ref<Picture> timeImg;   // Covers what has passed.

    Signal<> onTimeUp;

    void Prepare(int seconds);   // Shows them.
    void Start() { runs_ = true; }
    void Stop() { runs_ = false; }
    void OnFrame() override;

private:
    void ShowSeconds();

    bool runs_ = false;
    float seconds_ = 1;
    float passed_ = 0;   // Of 1.
    int shown_ = -1;
};
