#pragma once

#include <span>

#include "tools/painter/plants.h"
#include "tools/painter/scene.h"

namespace Painting {

struct Flower {
    enum Kind { Daisies, Bells, Tulips, Lavenders, Poppies } kind;
    Tones petals;
};

// What grows closest to the viewer, along the lower edge: high at the corners, low between them.
// Each chapter shows two of the flowers.
void Border(Scene& scene, std::span<const Flower> flowers, const Tones& leaves = kDarkGreen);

}   // namespace Painting
