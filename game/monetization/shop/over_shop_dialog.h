#pragma once

#include "game/shell/dialog.h"

// A dialog that may lie over the shop. It covers what the shop has raised, and leaves the shop as
// it is when it closes.
class OverShopDialog : public Dialog {
public:
    void OnStart() override;
    void Close() override;

    static bool IsShopOpen();
};
