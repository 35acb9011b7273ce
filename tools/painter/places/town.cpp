#include "tools/painter/border.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Colour wall, roof, farRoof;
    Ground ground;
};

constexpr Region kRegions[] = {
    {.wall = 0xF3DCC4,
     .roof = 0xD97B5B,
     .farRoof = 0xC99A94,
     .ground = {0x3A6A5C, 0x5F9A7C, 0x93BC9C, 0xA4B4C8, 0xF4E8B8}},
    {.wall = 0xF6CFC0,
     .roof = 0x5E80A8,
     .farRoof = 0x9AAAC6,
     .ground = {0x4A5A7A, 0x7A8AAC, 0xAEB6CC, 0xB0B4CE, 0xF6E4D8}},
    {.wall = 0xF4E2B8,
     .roof = 0x4E8A84,
     .farRoof = 0x93B4B4,
     .ground = {0x4A6A3E, 0x86A45C, 0xBBC98E, 0xB4C2BC, 0xF8F0C0}},
};

constexpr Flower kFlowers[] = {
    {Flower::Daisies, {0xC9C4F2}}, {Flower::Daisies, {0xF0BFD6}}, {Flower::Tulips, {0xF2A0B4}}};

}   // namespace

// Rows of houses in a valley, with street lamps.
void Town(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    float lit = scene.mood.dark ? 0.6f : 0.25f;
    scene.Sky();
    scene.Clouds(5);
    scene.Sheet(scene.Mountains(546, 80, 3), region.ground, 1, 130);
    HouseRow(scene.pen.Far(0.85f), -130, 770, 650,
             {region.wall, region.farRoof, 0xFFD98A, 0.62f, lit * 0.6f}, random);
    scene.Sheet(scene.Hills(608, 636, 604, 6), region.ground, 0.7f, 150);
    for (Point row : {Point{-130, 110}, {524, 770}}) {
        HouseRow(scene.pen.Far(0.45f), row.x, row.y, 716,
                 {region.wall, region.roof, 0xFFD078, 1, lit}, random);
    }
    scene.Sheet(scene.Hills(702, 762, 704, 6), region.ground, 0.45f, 220);
    // A street of lamps leads down.
    for (float x : {132, 508})
        Lantern(scene.pen.Far(0.4f).At(x, 738, 0.5f));
    for (float x : {150, 490})
        Lantern(scene.pen.At(x, 1092, 0.78f));
    scene.Sheet(scene.Hills(932, 1014, 934, 6), region.ground, 0.2f, 200);
    for (float x : {-10.f, 650.f})
        Bush(scene.pen.At(x, 1070), 185);
    scene.Sheet(scene.Hills(1060, 1128, 1056, 5), region.ground, 0, 120);
    Border(scene, kFlowers);
    if (scene.mood.dark) scene.Fireflies(10, 860);
}

}   // namespace Painting
