#pragma once

#include "engine/core/component.h"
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

// On what says that the network is missing: while somebody sees it, the game looks often.
class LooksForServer : public Behaviour {
public:
    void OnEnable() override { Run(Look()); }

private:
    Routine Look();
};
