#pragma once

#include "engine/core/component.h"

class Label;
class Picture;

// Announces an ad between two levels, and pays for it with a few coins.
class QuickBreak : public Component {
public:
    Ref<Component> content;
    Ref<Picture> starPosition;   // The coins start there.
    Ref<Label> amount;
    int coins = 3;

    Routine Open();          // Until the ad may follow.
    Routine PayAndClose();   // The coins are the player's at once; the last ones may still fly.
};
