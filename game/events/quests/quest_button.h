#pragma once

#include "engine/core/component.h"

// Attached to a button of the daily quests: shown from level 26 on, with what can be claimed.
class QuestButton : public Behaviour {
public:
    bool isLevelEnd = false;   // On the win panel, until the day is complete.

    void OnCreate() override;

private:
    void Update();
    void CountDownTime();
};
