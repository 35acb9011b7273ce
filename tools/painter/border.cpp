/*
 * Lays grass along the lower edge, then fills the left and the right corner in turn with sprigs,
 * flowers and loose buds. Border picks places and sizes, and Plant turns a flower kind into the
 * matching drawing call. Both draw from the scene's one random generator, so adding, dropping or
 * reordering a draw can change whatever is painted after it.
 */
#include "tools/painter/border.h"

namespace Painting {

namespace {

void Plant(Pen pen, const Flower& flower, float size, float lean, Random& random, Colour stem) {
    switch (flower.kind) {
        case Flower::Daisies:
            return Daisy(pen, 24 * size, 96 * size, lean * 18,
                         {flower.petals.base, Mix(flower.petals.light, 0xF9B938, 0.85f)}, stem);
        case Flower::Bells:
            return Bellflower(pen, 130 * size, flower.petals, stem);
        case Flower::Tulips:
            return Tulip(pen, 104 * size, lean * 12, flower.petals, stem);
        case Flower::Lavenders:
            // The stalks stand 13 apart, at -20, -7, 6 and 19, and their lean grows by 7 each,
            // from -10 to 11 around the plant's own, so they spread like a fan.
            for (int i = 0; i < 4; ++i) {
                Lavender(pen.At(i * 13 - 20, random.Around(0, 5)),
                         110 * size * random.Between(0.75f, 1), lean * 10 + i * 7 - 10,
                         flower.petals, stem);
            }
            return;
        case Flower::Poppies:
            return Poppy(pen, 24 * size, 100 * size, lean * 16, flower.petals, stem);
    }
}

}   // namespace

void Border(Scene& scene, std::span<const Flower> flowers, const Tones& leaves) {
    Random& random = scene.random;
    Tones lighter{Mix(leaves.base, leaves.light, 0.6f), leaves.base,
                  Mix(leaves.light, 0xFFFFFF, 0.15f)};
    scene.Grass(120, 100, leaves);
    Pen bright = scene.pen.Own(0.55f);
    for (int side : {-1, 1}) {
        // Mirrors a distance from the edge: 30 gives 30 on the left and 610 on the right. A
        // negative distance lies outside the 640 width.
        auto x = [&](float fromEdge) { return side < 0 ? fromEdge : 640 - fromEdge; };
        Sprig(scene.pen.At(x(-64), 1166), random.Between(190, 240), side * 6, leaves, 5);
        Sprig(scene.pen.At(x(random.Between(16, 32)), 1163), random.Between(190, 245), side * 8,
              leaves, 5);
        Sprig(scene.pen.At(x(random.Between(62, 78)), 1172), random.Between(120, 145), side * -15,
              lighter, 4);
        // The list must not be empty. With three flowers, chapter 4 takes index 1 on the left and
        // 2 on the right.
        const Flower& flower = flowers[(scene.chapter + (side > 0)) % flowers.size()];
        bool arching = flower.kind == Flower::Bells;
        float first = random.Between(96, 116) + (arching && side > 0 ? 30 : 0);
        Plant(bright.At(x(first), 1164), flower, random.Between(0.9f, 1.05f), -side, random,
              leaves.base);
        Plant(bright.At(x(first + random.Between(38, 50)), 1166), flower,
              random.Between(0.6f, 0.72f), side * 0.5f, random, leaves.base);
        Plant(bright.At(x(first + random.Between(-38, -28)), 1174), flower,
              random.Between(0.5f, 0.62f), -side * 0.6f, random, leaves.base);
        // Buds all over the corner.
        for (int i = 0; i < 12; ++i) {
            // The product of two draws favours small values, so the buds crowd towards the edge.
            // At -90 a bud sits 24 to 108 above 1132, at 150 right on it.
            float in = random.Unit() * random.Unit() * 250 - 90;
            float y = 1132 - (150 - in) * random.Between(0.1f, 0.45f),
                  size = random.Between(3, 5.4f);
            const Flower& bud = flowers[(scene.chapter + i) % flowers.size()];
            bright.Lit(Path::Circle({x(in), y}, size), bud.petals, -1, -1.2f);
        }
        if (random.Chance(0.5f)) {
            Plant(bright.At(x(-30), 1160), flower, random.Between(0.9f, 1.1f), side, random,
                  leaves.base);
        }
    }
}

}   // namespace Painting
