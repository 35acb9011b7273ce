#pragma once

#include "engine/core/component.h"

// Announces an ad between two levels, and pays for it with a few coins.
class QuickBreak : public Component {
public:
    Ref<Component> content;
    Ref<Component> starPosition;   // Where the coins start.

    void Open();
    void PayAndClose(std::function<void()> done);   // The coins are the player's from this call on.
};
