#pragma once

#include "engine/core/service.h"

// The persistent root: holds the services that live for the whole run, each a layout that says
// `service: true`. It exists before the first scene.
class DonotDestroyOnLoad : public Service<DonotDestroyOnLoad> {
public:
    static void Create();   // Unless it exists.

    void OnCreate() override;
};
