#pragma once

#include "engine/core/component.h"

class Label;

// Announces an ad between two levels, and pays for it with a few coins.
class QuickBreak : public Component {
public:
    Ref<Component> content;
    Ref<Component> starPosition;   // Where the coins start.
    Ref<Label> amount;
    int coins = 3;

    Routine Open();          // Until the ad may follow.
    Routine PayAndClose();   // The coins are the player's at once; the last ones may still fly.
};
