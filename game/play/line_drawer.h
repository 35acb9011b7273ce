#pragma once

#include "game/play/drawer_base.h"

// The finger on the wheel of the main levels.
class LineDrawer : public DrawerBase {
public:
    static inline Ref<LineDrawer> instance;

    const ModeRules& Rules() const override { return kMainRules; }
    void OnCreate() override;
    void CheatAnswer();   // For the test mode: as if the next answer had been drawn.

private:
    bool isCheating_ = false;
};
