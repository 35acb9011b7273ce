#include "tools/painter/animals.h"
#include "tools/painter/buildings.h"
#include "tools/painter/places.h"
#include "tools/painter/plants.h"
#include "tools/painter/things.h"

namespace Painting {

namespace {

struct Region {
    Ground ground;
    Tones blossom;
    Colour shallow, deep;
};

constexpr Region kRegions[] = {
    {.ground = {0x3E7062, 0x6FA884, 0xA8CFA4, 0xA9BCCB, 0xF8EEC8},
     .blossom = {0xF6A9BC, 0xCF7696, 0xFFD3DA},
     .shallow = 0xD4E8E6,
     .deep = 0x6FAEC0},
    {.ground = {0x5A4A4E, 0x9A7C62, 0xCDAF84, 0xBDB6B8, 0xFBE8C4},
     .blossom = {0xEE8A54, 0xB6523E, 0xFBBC82},
     .shallow = 0xD8E2DE,
     .deep = 0x7FA4B4},
    // Wisteria.
    {.ground = {0x3E5A72, 0x6C92A0, 0xA4C0BC, 0xA9B8D0, 0xF2ECE6},
     .blossom = {0xBBA0EC, 0x8468BE, 0xDFCCFA},
     .shallow = 0xDCDFF4,
     .deep = 0x7C92CC},
};

// A crown of rounded clouds on a bent trunk.
void CloudTree(Pen pen, float height, const Tones& blossom) {
    pen = pen.At(0, 0, height / 100);
    pen.Line("M0 0C4 -20 -6 -30 -2 -46C0 -56 10 -58 16 -68", 0x6E4A50, 6);
    pen.Line("M-2 -38C-10 -48 -20 -48 -26 -60", 0x6E4A50, 4);
    struct Puff {
        Point at;
        float radius;
    };
    for (Puff puff : {Puff{{-30, -62}, 19},
                      {{32, -64}, 18},
                      {{-12, -78}, 23},
                      {{16, -82}, 22},
                      {{2, -62}, 18}}) {
        pen.Lit(Path::Ellipse(puff.at, puff.radius * 1.15f, puff.radius * 0.86f), blossom, -2.5f,
                -3.5f);
    }
}

// A twig that reaches in from the upper corner.
void Branch(Pen pen, const Tones& blossom, Random& random) {
    Point twig[] = {{-20, -30}, {30, -14}, {76, 8}, {112, 40}, {128, 84}};
    pen.Line(Path::Smooth(twig), 0x6E4A50, 7);
    pen.Line("M44 -8C66 -24 96 -22 118 -10M76 8C80 34 74 56 64 76", 0x6E4A50, 4.5f);
    for (Point at : {Point{118, -10},
                     {96, -22},
                     {64, 76},
                     {74, 48},
                     {128, 84},
                     {118, 56},
                     {100, 28},
                     {52, 0},
                     {20, -10},
                     {76, 12},
                     {128, 100}}) {
        Pen flower = pen.At(at.x + random.Around(0, 5), at.y + random.Around(0, 5),
                            random.Between(0.7f, 1.1f), random.Between(0, 72));
        for (int i = 0; i < 5; ++i) {
            flower.At(0, 0, 1, 72.0f * i)
                .Lit("M0 0C-9 -5 -9 -16 0 -15C9 -16 9 -5 0 0Z", blossom, -0.8f, -0.8f);
        }
        flower.Fill(Path::Circle({0, 0}, 2.6f), 0xFFE08A);
    }
}

}   // namespace

// A garden round a pond, in bloom.
void Blossom(Scene& scene, int variant) {
    const Region& region = kRegions[variant % std::size(kRegions)];
    Random& random = scene.random;
    scene.Sky();
    scene.Clouds(4);
    scene.Sheet(scene.Mountains(580, random.Between(130, 190), 2), region.ground, 1, 170);
    scene.Sheet(scene.Hills(560, 600, 556, 10), region.ground, 0.8f, 120);
    Ridge ridge = scene.Hills(626, 650, 620, 6);
    scene.BothSides(ridge, 0.5f, 4, 3,
                    [&](Pen at, int) { CloudTree(at, random.Between(60, 96), region.blossom); });
    Pen story = scene.pen.Far(0.4f).At(590, ridge(590) + 6);
    if (scene.chapter % 2 == 0) TeaHouse(story.At(0, 0, 0.95f), 1 + scene.chapter % 3, 0x5A6A86);
    scene.Sheet(ridge, region.ground, 0.5f, 160);

    // The pond fills the middle; its banks rise at both sides.
    Path pond;
    pond.Move({-130, 730})
        .Curve({60, 706}, {470, 700}, {790, 724})
        .Line({790, 1150})
        .Line({-130, 1150})
        .Close();
    Pen far = scene.pen.Far(0.25f);
    far.At(0, -4).Fill(pond, region.ground.close, 0.4f);
    far.Fade(
        pond,
        {{706, Mix(region.shallow, 0xFFFFFF, 0.3f)}, {820, region.shallow}, {1140, region.deep}});
    for (int i = 0; i < 24; ++i) {
        float width = random.Between(20, 90), y = random.Between(726, 1050);
        scene.pen.Own(0.7f).Fill(Path::Box(random.Between(-90, 690), y, width, 3, 1.5f), 0xFFFFFF,
                                 0.25f);
    }
    Pen near = scene.pen.Far(0.1f);
    if (scene.chapter % 2) {
        ArchedBridge(near.At(600, 760, 1), 170, 0xD9604E);
    } else {
        Swan(near.At(546, 776, 0.95f));
    }
    ridge = Ridge({{kLeft - 20, 776},
                   {-20, 790},
                   {60, 836},
                   {96, 910},
                   {60, 990},
                   {90, 1060},
                   {kRight + 30, 1180}});
    CloudTree(near.At(-40, 800), random.Between(200, 240), region.blossom);
    CloudTree(near.At(52, 846), random.Between(110, 130), region.blossom);
    Path bank;
    bank.Move({kLeft - 20, 780})
        .Curve({20, 790}, {120, 850}, {92, 930})
        .Curve({70, 1000}, {110, 1080}, {240, 1150})
        .Line({kLeft - 20, 1150})
        .Close();
    scene.pen.SoftLine(bank, 14, 8, 0x14304A, 0.14f);
    near.Lit(bank, {region.ground.near, region.ground.close, region.ground.middle}, -3, 4);
    CloudTree(near.At(690, 930), random.Between(190, 230), region.blossom);
    Path right;
    right.Move({kRight + 30, 890})
        .Curve({640, 900}, {548, 940}, {566, 1010})
        .Curve({580, 1070}, {500, 1110}, {420, 1150})
        .Line({kRight + 30, 1150})
        .Close();
    scene.pen.SoftLine(right, 14, 8, 0x14304A, 0.14f);
    near.Lit(right, {region.ground.near, region.ground.close, region.ground.middle}, -3, 4);
    StoneLantern(near.At(scene.chapter % 3 ? 606 : 30, scene.chapter % 3 ? 1010 : 960, 0.95f));

    scene.Sheet(scene.Hills(1060, 1126, 1060, 5), region.ground, 0, 120);
    scene.Grass(110, 90, kDarkGreen);
    for (int side : {-1, 1}) {
        float edge = side < 0 ? 0 : 640;
        for (float in : {-70.f, 20.f, 74.f}) {
            Sprig(scene.pen.At(edge - side * in, 1168), random.Between(120, 190),
                  side * random.Between(-12, 10), in > 50 ? kDeepGreen : kDarkGreen, 5);
        }
    }
    Pen corner = scene.pen.Own(0.3f);
    Branch(corner.At(kLeft, 120, 1.2f), region.blossom, random);
    Branch(corner.At(kRight, 60, 1.3f).Mirrored(), region.blossom, random);
    scene.Falling(46, region.blossom.light, 1.4f);
    if (scene.mood.dark) scene.Fireflies(10, 800);
}

}   // namespace Painting
