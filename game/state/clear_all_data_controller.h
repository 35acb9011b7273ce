#pragma once

#include "engine/core/component.h"

// Deletes all that the game has written (`OwnFile`), then starts the game as after a new install.
// It is a scene of its own, so that none of the old one writes after the deletion.
class ClearAllDataController : public Component {
public:
    void OnStart() override;

    static inline Signal<> onClearing;   // Close your files: they go.

private:
    void Clear();
};
