#pragma once

#include "engine/core/component.h"

class Dialog;

// Attached to a dialog that has its main button below its panel: what would be seen around that
// fades while it is open, be it home's title and buttons or the dialog that it lies over.
class ClearsBehind : public Behaviour {
public:
    void OnStart() override;
    void OnEnable() override { Clear(true); }
    void OnDisable() override { Clear(false); }

private:
    void Clear(bool clears);

    Ref<Dialog> below_;
    bool clears_ = false;
};
