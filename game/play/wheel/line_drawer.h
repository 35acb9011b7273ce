#pragma once

#include "game/play/wheel/drawer_base.h"

// The finger on the wheel, and what stands in for it in the test mode.
class LineDrawer : public DrawerBase {
public:
    static inline Ref<LineDrawer> instance;

    void OnCreate() override;
    void CheatAnswer();   // For the test mode: as if the next answer had been drawn.

private:
    bool isCheating_ = false;
};
