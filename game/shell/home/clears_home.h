#pragma once

#include "engine/core/component.h"

// Attached to a dialog that has its main button below its panel: home's title and buttons, which
// would be seen around it, fade while it is open.
class ClearsHome : public Behaviour {
public:
    void OnStart() override;
    void OnEnable() override { ShowButtons(false); }
    void OnDisable() override { ShowButtons(true); }

private:
    static void ShowButtons(bool shown);
};
