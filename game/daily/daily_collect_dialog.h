#pragma once

#include "game/shell/dialog.h"

// Says what butterflies are for. Their counter is seen above it.
class DailyCollectDialog : public Dialog {
public:
    void OnStart() override;
    void OnDestroy() override;
};
