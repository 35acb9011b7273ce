#pragma once

#include "game/shell/dialog.h"

// What the player has asked for needs a network.
class NoInternetConnectionDialog : public Dialog {
public:
    void Close() override;
};
