#include "tools/painter/buildings.h"

void Cottage(Pen pen, Colour wall, Colour roof) {
    pen.Fill("M14 -46H21V-30H14Z", Mix(roof, 0x5A3A4A, 0.4f));
    pen.Lit("M-22 0V-26L2 -46L26 -26V0Z", {wall, Mix(wall, 0x8A6A8A, 0.4f)}, -3, 0);
    pen.Lit("M-30 -24L0 -52Q2 -54 4 -52L34 -24L28 -20L2 -44L-24 -20Z",
            {roof, Mix(roof, 0x6A3A5A, 0.4f)}, -1, -2);
    Pen own = pen.Own(0.85f);
    own.Glow({1.5f, -17}, 26, 0xFFD06A, 0.5f);
    own.Fill(Path::Box(-6, -24, 15, 14, 3), 0xFFC95A);
    pen.Fill("M1 -24H2.6V-10H1Z", wall);
}

void House(Pen pen) {
    constexpr Tones kWall{0xFFEBCB, 0xD8B08A, 0xFFF8E8}, kRoof{0xD9785A, 0xA94F44, 0xF0A183};
    pen.Fill("M28 -98H43V-46H28Z", 0xA0605A);
    pen.Fill("M28 -98H34V-46H28Z", 0xB9746A);
    pen.Fill("M25 -101H46V-94H25Z", 0xB9746A);
    pen.Lit("M40 0V-34H86V0Z", kWall, -4, 0);
    pen.Lit("M34 -32L44 -56H82C86 -56 87 -54 88 -52L96 -36C97 -33 96 -31 93 -31Z", kRoof, -2, -3);
    pen.Fill("M46 0V-46H54V0Z", 0x8A5A48, 0.22f);
    pen.Lit("M-52 0V-46L-4 -84L46 -46V0Z", kWall, -4, 0);
    pen.Lit(
        "M-66 -40C-70 -44 -68 -48 -64 -51L-10 -93C-6 -96 -2 -96 2 -93L56 -51C60 -48 62 -44 58 -40"
        "C54 -37 50 -38 46 -41L-4 -79L-54 -41C-58 -38 -62 -37 -66 -40Z",
        kRoof, -2, -3);
    pen.Lit("M-12 0V-26C-12 -42 12 -42 12 -26V0Z", {0x8A5A48, 0x6A4038}, -2, -2);
    pen.Fill(Path::Circle({7, -14}, 1.6f), 0xFFD778);
    Pen own = pen.Own(0.9f);
    for (Point window : {Point{-38, -34}, {20, -34}, {56, -24}}) {
        own.Glow(window + Point{7, 8}, 30, 0xFFD06A, 0.5f);
        own.Fill(Path::Box(window.x, window.y, 14, 17, 3), kWindowLight);
        own.Line(Path().Move(window + Point{7, 0}).Line(window + Point{7, 17}), 0xFFF1D6, 1.6f);
        own.Line(Path().Move(window + Point{0, 8}).Line(window + Point{14, 8}), 0xFFF1D6, 1.6f);
    }
    own.Fill(Path::Circle({-4, -58}, 6.5f), kWindowLight);
    own.Line("M-4 -64.5V-51.5M-10.5 -58H2.5", 0xFFF1D6, 1.5f);
}

void Lantern(Pen pen) {
    Pen own = pen.Own(0.9f);
    own.Glow({0, -66}, 92, 0xFFD57A, 0.75f);
    pen.Line("M0 0V-52", 0x4A4A5E, 5);
    pen.Fill("M-12 -52H12L9 -46H-9Z", 0x4A4A5E);
    own.Lit("M-11 -52L-14 -78H14L11 -52Z", {0xFFDF8F, 0xF5B03E, 0xFFF6D6}, -2, 0);
    pen.Fill("M-18 -77C-12 -92 12 -92 18 -77Z", 0x4A4A5E);
    pen.Fill(Path::Circle({0, -92}, 4), 0x4A4A5E);
}

void Sailboat(Pen pen, Colour sail) {
    pen.Fill("M-46 12C-20 18 24 18 46 12L40 30C20 34 -20 34 -40 30Z", 0xFFFFFF, 0.22f);
    pen.Lit("M-2 -92C30 -62 40 -30 38 -6H-2Z", {0xFFF8EA, 0xDCC8B4}, -4, 0);
    pen.Lit("M-8 -78C-26 -52 -34 -28 -34 -6H-8Z", {sail, Mix(sail, 0x8A2A3A, 0.35f)}, -3, 0);
    pen.Line("M-5 -94V2", 0x7A5640, 3.4f);
    pen.Lit("M-48 0H48C44 14 36 20 24 20H-26C-38 20 -46 12 -48 0Z", {0xB87A50, 0x7F4F38, 0xD9A67E},
            -2, -4);
}

void HouseRow(Pen pen, float left, float right, float y, const Street& street, Random& random) {
    constexpr Colour kNight = 0x0A0E2A;
    float k = street.scale;
    for (float x = left; x < right;) {
        float w = random.Between(46, 80) * k, h = random.Between(80, 160) * k, top = y - h;
        Colour wall = Mix(street.wall, 0xFFFFFF, random.Unit() * 0.08f);
        pen.Fill(Path::Box(x, top, w, h + 60), wall);
        pen.Fill(Path::Box(x + w * 0.86f, top, w * 0.14f, h + 60), Mix(wall, kNight, 0.35f));
        float rise = random.Between(26, 52) * k;
        Path roof;
        if (random.Chance(0.65f)) {
            roof.Move({x - 5 * k, top + 2})
                .Line({x + w / 2, top - rise})
                .Line({x + w + 5 * k, top + 2});
        } else {
            roof.Move({x - 4 * k, top + 2}).Line({x + w * 0.2f, top - rise * 0.7f});
            roof.Line({x + w * 0.8f, top - rise * 0.7f}).Line({x + w + 4 * k, top + 2});
        }
        pen.Lit(roof, {street.roof, Mix(street.roof, kNight, 0.4f)}, -3 * k, -2 * k);
        if (random.Chance(0.5f)) {
            pen.Fill(Path::Box(x + w * 0.66f, top - rise * 0.9f, 8 * k, rise * 0.75f),
                     Mix(street.roof, kNight, 0.3f));
        }
        int columns = int(w / (19 * k)), rows = int((h - 14 * k) / (26 * k));
        for (int i = 0; i < columns * rows; ++i) {
            float windowX = x + w * (i % columns + 0.5f) / columns - 5.5f * k;
            float windowY = top + 14 * k + i / columns * 26 * k;
            bool on = random.Chance(street.lit);
            (on ? pen.Own(0.9f) : pen)
                .Fill(Path::Box(windowX, windowY, 11 * k, 15 * k, 2.6f * k),
                      on ? street.window : Mix(wall, kNight, 0.3f));
        }
        x += w + 1;
    }
}
