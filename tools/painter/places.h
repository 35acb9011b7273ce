#pragma once

#include "tools/painter/scene.h"

namespace Painting {

// Each paints a kind of place; `variant` tells its worlds apart. They begin with the sky and end
// with what grows at the viewer's feet, and tell nothing behind board and wheel (`kBoard`,
// `kWheel`).
void Hills(Scene& scene, int variant);
void Lake(Scene& scene, int variant);
void Forest(Scene& scene, int variant);
void Desert(Scene& scene, int variant);
void Snow(Scene& scene, int variant);
void Town(Scene& scene, int variant);
void Coast(Scene& scene, int variant);
void Meadow(Scene& scene, int variant);
void Fields(Scene& scene, int variant);
void River(Scene& scene, int variant);
void Terraces(Scene& scene, int variant);
void Lagoon(Scene& scene, int variant);
void Reef(Scene& scene, int variant);
void Blossom(Scene& scene, int variant);
void Savanna(Scene& scene, int variant);
void Clouds(Scene& scene, int variant);
void Canyon(Scene& scene, int variant);
void Birches(Scene& scene, int variant);
void Arctic(Scene& scene, int variant);
void Harbour(Scene& scene, int variant);
void Alps(Scene& scene, int variant);
void Jungle(Scene& scene, int variant);

}   // namespace Painting
