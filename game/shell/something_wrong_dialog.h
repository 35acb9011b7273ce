#pragma once

#include "game/shell/dialog.h"

// Stored data can't be read: the way home starts anew, however this closes.
class SomethingWrongDialog : public Dialog {
public:
    void Close() override;
};
