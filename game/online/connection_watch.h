#pragma once

#include "engine/core/service.h"

// Notices when the game or the network returns: whether the shared database answers is then asked
// at once.
class ConnectionWatch : public Service<ConnectionWatch> {
public:
    void OnStart() override;
    void OnResume() override;

private:
    bool hasNetwork_ = true;
};
