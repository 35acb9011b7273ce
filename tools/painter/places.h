#pragma once

#include "tools/painter/scene.h"

// Each paints a kind of place. `variant` tells two worlds of one kind apart.
void Hills(Scene& scene, int variant);
