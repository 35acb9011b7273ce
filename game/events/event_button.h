#pragma once

#include "engine/core/component.h"
#include "game/events/collect_event_manager.h"

// Attached to the button of an event, which it shows and hides. There are none yet.
class EventButton : public Behaviour {
public:
    TypeEvent typeEvent{};

    void Init(bool /*isEndGame*/, int /*numItemCollect*/) {}
    void InitWordSpelling(bool /*isEndGame*/) {}
};
