#pragma once

#include "game/shell/dialog.h"

// The player has solved all levels of his language. It leads home.
class LimitLevelDialog : public Dialog {
public:
    void OnStart() override;
    void Close() override;
};
