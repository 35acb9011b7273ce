#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"

// Green hills with a cottage, and flowers close by.
void Hills(Scene& scene, int) {
    constexpr Ground kSpring{0x33705A, 0x4F9473, 0x87B795, 0x8DB2BA, 0xF0E8A8};
    Random& random = scene.random;
    scene.Sky();
    if (scene.mood.dark) scene.Stars(110);
    scene.Clouds(6);
    scene.Sheet(scene.Mountains(560, 120, 3), kSpring, 1, 130);
    scene.Sheet(scene.Hills(520, 576, 552, 14), kSpring, 0.8f, 130);

    Ridge ridge = scene.Hills(640, 648, 586, 8);
    Pen far = scene.pen.Far(0.6f);
    for (float x : {500.f, 520.f, 622.f}) {
        TallTree(far.At(x, ridge(x) + 6), random.Between(40, 64), kPaleGreen);
    }
    Cottage(far.At(572, ridge(572) + 6, 0.95f));
    scene.Sheet(ridge, kSpring, 0.58f, 180);

    ridge = scene.Hills(664, 776, 784, 10);
    Pen middle = scene.pen.Far(0.4f);
    RoundTree(middle.At(-2, ridge(-2) + 8), 130);
    for (float x : {66.f, 92.f, -88.f})
        TallTree(middle.At(x, ridge(x) + 8), random.Between(60, 96));
    scene.Sheet(ridge, kSpring, 0.4f, 250);

    ridge = scene.Hills(934, 920, 842, 8);
    Pen near = scene.pen.Far(0.2f);
    RoundTree(near.At(628, ridge(628) + 8), 150);
    RoundTree(near.At(560, ridge(560) + 8), 76);
    TallTree(near.At(712, ridge(712) + 8), 96);
    scene.Sheet(ridge, kSpring, 0.24f, 260);

    for (float x : {-96.f, -4.f, 84.f})
        Bush(scene.pen.At(x, 1052), random.Between(90, 150));
    scene.Sheet(scene.Hills(1040, 1116, 1050, 8), kSpring, 0, 120);
    scene.Grass(120, 100, kDarkGreen);
    Sprig(scene.pen.At(24, 1165), 210, -9, kDarkGreen, 5);
    Sprig(scene.pen.At(70, 1172), 130, 16, kDeepGreen);
    Sprig(scene.pen.At(616, 1160), 240, 8, kDarkGreen, 5);
    Sprig(scene.pen.At(568, 1174), 140, -15, kDeepGreen);
    Pen bright = scene.pen.Own(0.6f);
    Daisy(bright.At(92, 1160), 23, 90, 8, {0xFFFFFF});
    Daisy(bright.At(148, 1162), 16, 60, -6, {0xFFFFFF});
    Bellflower(bright.At(520, 1164), 136, {0x8E9BE8, 0x5E68B8, 0xC3CBFA});
    if (scene.mood.dark) scene.Fireflies(14);
}
