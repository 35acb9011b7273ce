#pragma once

#include "engine/core/component.h"

// A panel of a garden's dialog: it lies over that, and comes and goes as dialogs do.
class GardenPanel : public Component {
public:
    Ref<Component> content;

    void Come();
    virtual void Close();

protected:
    virtual void ComeIn();   // Once all that it shows can be drawn.

private:
    Routine Enter();

    RoutineId entering_ = 0;
};
