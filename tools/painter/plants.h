/*
 * Declares the drawing routines for trees, plants and flowers, with the green palettes they share
 * as defaults. Pens come by value, so a routine that reassigns its pen leaves the caller's one
 * where it was. Where no default is given, the caller has to choose the colours.
 */
#pragma once

#include "tools/painter/pen.h"
#include "tools/painter/random.h"

namespace Painting {

// Greens from the distance to the foreground.
inline constexpr Tones kPaleGreen{0x8DB79A, 0x6C9C86, 0xB3D2A8};
// Each set holds a middle tone, a darker one and a lighter one, in that order.
inline constexpr Tones kGreen{0x6BA880, 0x4A8569, 0x98C994};
inline constexpr Tones kDeepGreen{0x4C9069, 0x2F6C54, 0x7DB87D};
inline constexpr Tones kDarkGreen{0x2F6B55, 0x1E4E43, 0x4F9470};

// Trees and plants stand on the pen's place, `height` tall.
void RoundTree(Pen pen, float height, const Tones& leaves = kGreen);
void TallTree(Pen pen, float height, const Tones& leaves = kGreen);
void Pine(Pen pen, float height, const Tones& needles = kPaleGreen);
void SnowPine(Pen pen, float height, const Tones& needles);
void Palm(Pen pen, float height, float lean, const Tones& leaves = kGreen);
void Acacia(Pen pen, float height, const Tones& leaves = kGreen);
void CloudTree(Pen pen, float height, const Tones& leaves);   // Broad, on a bent trunk.
void AppleTree(Pen pen, float height, Colour fruit, const Tones& leaves = kGreen);
void Baobab(Pen pen, float height, const Tones& leaves = kGreen);
void Birch(Pen pen, float height, const Tones& leaves);
void Trunk(Pen pen, float width, float height, float lean, const Tones& bark);
void Bush(Pen pen, float width, const Tones& leaves = kDeepGreen);
void Cactus(Pen pen, float height, const Tones& skin = {0x5FA07C, 0x3A7762, 0x95C99C});
void Agave(Pen pen, float size, const Tones& leaves = {0x6FB096, 0x43806F, 0xA9D8B8});
// Numbers drawn here come out of the caller's own sequence, so a change in how many are taken
// alters everything drawn later.
void Bamboo(Pen pen, float height, float lean, Random& random);

// Foreground.
void BroadLeaf(Pen pen, float size, const Tones& tones);   // Split, as on beaches.
// Scene::Grass passes a lean of up to 0.35 of the height to either side, so lean is a distance
// here, not an angle.
void Blade(Pen pen, float height, float lean, float width, Colour colour);
void Sprig(Pen pen, float height, float degrees, const Tones& leaves, int pairs = 4,
           float breadth = 1);
void Reeds(Pen pen, float height, int count, Random& random,
           const Tones& stems = {0x3F7F76, 0x2F6B66, 0x5FA08C});
void WaterLily(Pen pen, float width, const Colour* flower = nullptr);
void Mushroom(Pen pen, const Tones& cap = {0xE8795A, 0xB34A40, 0xF7AA8C});

// Flowers stand on a stem of `height`; the pen's place is where they grow.
struct Petals {
    // The default belongs to the eye alone: Petals{0xFFFFFF} is enough for white petals round a
    // yellow eye.
    Colour petals, eye = 0xF9B938;
};
void Daisy(Pen pen, float radius, float height, float lean, const Petals& colours,
           Colour stem = 0x2F6B55);
// The stem repeats the first tone of kDarkGreen as a plain number, so a change to that palette
// does not reach it.
void Bellflower(Pen pen, float height, const Tones& petals, Colour stem = 0x2F6B55);
void Tulip(Pen pen, float height, float lean, const Tones& petals, Colour stem = 0x2F6B55);
void Lavender(Pen pen, float height, float lean, const Tones& petals, Colour stem = 0x4A8569);
void Poppy(Pen pen, float radius, float height, float lean, const Tones& petals,
           Colour stem = 0x2F6B55);

}   // namespace Painting
