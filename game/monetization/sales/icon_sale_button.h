#pragma once

#include "engine/core/component.h"

// Attached to a feature button that leads to the shop: its name is the time left of the sale that
// matters most. Without one a mark tells that today's ticket waits.
class IconSaleButton : public Behaviour {
public:
    void OnEnable() override;
    void OnStart() override;

private:
    void RunTime();
};
