#pragma once

#include "engine/core/component.h"

// Attached to the button of the daily quests. There is none yet.
class QuestButton : public Behaviour {
public:
    void ShowGuide() {}   // Says what it is for.
};
