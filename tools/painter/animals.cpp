#include "tools/painter/animals.h"

namespace Painting {

namespace {

constexpr Colour kEye = 0x3B3348;

Tones Fur(Colour colour) {
    return {colour, Mix(colour, 0x5A2A4A, 0.35f)};
}

}   // namespace

void Sheep(Pen pen) {
    pen.Line("M-10 -10V0M-3 -10V0M9 -10V0M15 -10V0", 0x5A4A5A, 3);
    pen.Lit(
        "M-18 -10C-26 -12 -26 -24 -18 -26C-18 -34 -6 -36 -2 -31C4 -37 15 -34 16 -27C24 -26 26 -14 "
        "18 -10"
        "C14 -4 4 -5 1 -8C-4 -3 -14 -4 -18 -10Z",
        {0xFFF9EE, 0xC9BCD2, 0xFFFFFF}, -2, -3);
    pen.Lit("M-20 -31C-28 -33 -33 -24 -32 -18C-28 -14 -21 -16 -18 -20Z", {0x6A5A6A, 0x4A3A52}, -1,
            -1);
    pen.Fill(Path::Ellipse({-18, -30}, 5, 2.4f), 0x5A4A5A);
}

void Deer(Pen pen) {
    constexpr Tones kCoat{0xC98A5A, 0x8A5444, 0xE6B488};
    pen.Line("M-15 -28L-17 0M-9 -28L-8 0M15 -30L12 -14L15 0M21 -32L20 -14L23 0", 0x8A5444, 3.2f);
    pen.Lit(
        "M-22 -44C-10 -50 12 -48 22 -46C30 -42 28 -28 20 -26C6 -24 -8 -24 -18 -26C-26 -30 -28 -40 "
        "-22 -44Z",
        kCoat, -2, -3);
    pen.Lit("M-12 -46C-18 -56 -20 -64 -22 -70L-32 -66C-32 -54 -28 -40 -22 -32Z", kCoat, -2, 0);
    pen.Lit(
        "M-20 -74C-26 -79 -33 -77 -36 -72L-47 -65C-49 -61 -45 -58 -40 -59L-28 -61C-21 -62 -18 -68 "
        "-20 -74Z",
        kCoat, -1, -2);
    pen.Lit("M-20 -74C-14 -82 -9 -82 -7 -81C-8 -75 -14 -71 -19 -71Z", kCoat, -1, -1);
    pen.Line(
        "M-25 -76C-24 -88 -16 -92 -14 -102M-23 -85C-28 -90 -29 -95 -28 -101M-18 -92C-12 -92 -8 -96 "
        "-7 -100",
        0x9A6A50, 2.4f);
    pen.Fill(Path::Circle({-31, -69}, 1.7f), kEye);
    pen.Fill("M24 -45C30 -46 31 -40 27 -36Z", 0xFFF1DC);
    for (Point spot : {Point{4, -42}, {12, -40}, {8, -35}, {-2, -37}, {17, -35}}) {
        pen.Fill(Path::Circle(spot, 1.6f), 0xFFE9CC);
    }
}

void Fox(Pen pen) {
    Tones coat = Fur(0xE8824A);
    pen.Lit("M12 0C34 2 42 -16 34 -34C46 -22 48 6 22 8C14 8 8 4 12 0Z", coat, -2, -2);
    pen.Fill("M34 -34C42 -26 44 -18 42 -11C38 -14 34 -18 35 -24Z", 0xFFF6E6);
    pen.Lit("M-12 0C-16 -16 -14 -30 -6 -38H8C18 -26 20 -8 17 0Z", coat, -2, -1);
    pen.Fill("M-12 0C-14 -12 -12 -26 -6 -34C2 -24 2 -8 -1 0Z", 0xFFF6E6);
    pen.Lit("M-24 -40L-20 -62L-10 -52H0L10 -62L13 -40C8 -30 0 -28 -6 -27C-12 -28 -20 -30 -24 -40Z",
            coat, -1, -2);
    pen.Fill(
        "M-24 -40C-18 -38 -12 -34 -6 -27C-14 -28 -20 -31 -24 -40ZM13 -40C6 -38 0 -34 -6 -27C2 -28 "
        "9 -31 13 -40Z",
        0xFFF6E6);
    pen.Fill(Path::Circle({-13, -43}, 1.8f), kEye);
    pen.Fill(Path::Circle({2, -43}, 1.8f), kEye);
    pen.Fill(Path::Ellipse({-6, -30}, 2.4f, 1.8f), kEye);
}

void Cat(Pen pen, Colour colour) {
    Tones coat = Fur(colour);
    pen.Line("M14 -4C34 0 38 -14 30 -26", colour, 5);
    pen.Lit("M-12 0C-16 -14 -10 -30 0 -32C14 -30 22 -12 17 0Z", coat, -2, -2);
    pen.Lit("M-18 -36L-17 -53L-8 -46H2L10 -54L12 -37C10 -27 -16 -26 -18 -36Z", coat, -1, -2);
    pen.Own(0.6f).Fill(Path::Ellipse({-9, -38}, 2.2f, 2.8f), 0xF6D45E);
    pen.Own(0.6f).Fill(Path::Ellipse({3, -38}, 2.2f, 2.8f), 0xF6D45E);
    pen.Fill(Path::Ellipse({-9, -38}, 0.9f, 2.4f), kEye);
    pen.Fill(Path::Ellipse({3, -38}, 0.9f, 2.4f), kEye);
    pen.Fill(Path::Ellipse({-3, -33}, 1.6f, 1.2f), 0xF2A0A8);
}

void Rabbit(Pen pen) {
    Tones coat = Fur(0xCBB5A8);
    pen.Lit("M-8 -28C-16 -40 -17 -52 -12 -55C-6 -54 -3 -42 -3 -30Z", coat, -1, -1);
    pen.Lit("M-3 -28C-5 -42 0 -54 5 -55C9 -50 6 -38 1 -28Z", coat, -1, -1);
    pen.Lit("M-10 0C-16 -10 -6 -24 6 -24C20 -24 24 -8 19 0Z", coat, -2, -2);
    pen.Lit("M-17 -22C-16 -32 -2 -34 3 -26C5 -18 -2 -13 -8 -13C-14 -13 -18 -17 -17 -22Z", coat, -1,
            -2);
    pen.Fill(Path::Circle({20, -8}, 5), 0xFFF9EE);
    pen.Fill(Path::Circle({-9, -23}, 1.7f), kEye);
}

void Giraffe(Pen pen) {
    constexpr Tones kCoat{0xEDBD6A, 0xB47C48, 0xF9DC9E};
    pen.Line("M-12 -44L-14 0M-5 -44L-5 0M14 -44L13 0M20 -44L21 0", 0xB47C48, 3.8f);
    pen.Lit(
        "M-18 -56C-8 -64 10 -60 20 -54C26 -48 25 -38 18 -36C6 -34 -8 -35 -15 -38C-21 -42 -22 -50 "
        "-18 -56Z",
        kCoat, -2, -3);
    pen.Lit("M-4 -56C-12 -74 -17 -98 -19 -112L-28 -110C-28 -90 -25 -62 -18 -46Z", kCoat, -2, 0);
    pen.Lit(
        "M-18 -118C-24 -122 -31 -120 -34 -115L-43 -108C-44 -104 -40 -102 -35 -103L-24 -105C-18 "
        "-107 -16 -113 -18 -118Z",
        kCoat, -1, -2);
    pen.Line("M-22 -119L-20 -127M-27 -120L-27 -128", 0xB47C48, 2);
    for (Point spot : {Point{-8, -52},
                       {2, -54},
                       {12, -50},
                       {6, -43},
                       {-4, -43},
                       {17, -43},
                       {-16, -62},
                       {-20, -76},
                       {-21, -90},
                       {-14, -70},
                       {-23, -102}}) {
        pen.Fill(Path::Ellipse(spot, 3.1f, 2.7f), 0xB8703E);
    }
    pen.Fill(Path::Circle({-28, -113}, 1.6f), kEye);
}

void Elephant(Pen pen) {
    constexpr Tones kSkin{0x9AA3BC, 0x6A7094, 0xC0C7D8};
    pen.Lit("M-20 0V-30H-8V0ZM14 0V-30H27V0Z", {kSkin.shade, Mix(kSkin.shade, 0x3A2A5A, 0.2f)}, -1,
            0);
    pen.Lit(
        "M-30 -40C-28 -64 20 -66 32 -46C38 -34 34 -12 34 0H22C22 -10 20 -18 14 -20H-6C-10 -16 -11 "
        "-8 -11 0H-24"
        "C-24 -14 -30 -26 -30 -40Z",
        kSkin, -3, -4);
    pen.Lit(
        "M-18 -60C-30 -68 -46 -60 -47 -46C-48 -30 -44 -18 -50 -8C-46 -2 -40 -4 -39 -10C-36 -20 -36 "
        "-28 -32 -32"
        "C-20 -32 -12 -46 -18 -60Z",
        kSkin, -2, -3);
    pen.Lit("M-22 -60C-8 -66 2 -54 -1 -42C-4 -32 -14 -30 -20 -36C-26 -42 -28 -54 -22 -60Z",
            {0xAEB6CB, kSkin.shade}, -2, -2);
    pen.Fill("M-36 -34C-42 -30 -48 -30 -54 -34C-50 -26 -42 -24 -35 -28Z", 0xFFF6E6);
    pen.Fill(Path::Circle({-36, -48}, 1.9f), kEye);
    pen.Line("M33 -44C40 -38 40 -30 38 -24", kSkin.shade, 2.4f);
}

void Camel(Pen pen) {
    constexpr Tones kCoat{0xD9A064, 0x9A6448, 0xF0C490};
    pen.Line("M-17 -34L-18 0M-10 -34L-10 0M15 -34L14 0M22 -34L23 0", 0x9A6448, 3.8f);
    pen.Lit(
        "M-24 -44C-20 -50 -15 -50 -13 -56C-10 -66 -4 -66 -1 -56C2 -50 6 -50 8 -56C11 -66 17 -65 20 "
        "-54"
        "C28 -48 30 -36 24 -32C8 -28 -10 -28 -20 -32C-26 -36 -28 -40 -24 -44Z",
        kCoat, -2, -3);
    pen.Lit(
        "M-18 -40C-30 -34 -36 -44 -36 -58C-36 -64 -34 -68 -32 -70L-42 -68C-46 -50 -40 -26 -22 -30Z",
        kCoat, -2, 0);
    pen.Lit("M-32 -74C-38 -78 -46 -74 -50 -68C-56 -64 -54 -58 -48 -59C-42 -60 -36 -62 -32 -66Z",
            kCoat, -1, -2);
    pen.Lit("M-14 -54C-8 -46 2 -46 8 -54L12 -38C4 -32 -10 -32 -18 -38Z", {0xD9604E, 0x9A3A48}, -2,
            -1);
    pen.Fill(Path::Circle({-42, -69}, 1.6f), kEye);
}

void Flamingo(Pen pen, Colour feathers) {
    Tones tones = Fur(feathers);
    pen.Line("M0 -34V0M5 -34L9 -18L3 -16", Mix(feathers, 0xA03A5A, 0.3f), 2.2f);
    pen.Line("M-8 -46C-22 -52 -22 -62 -14 -68C-6 -74 -8 -84 -16 -84", feathers, 5);
    pen.Lit("M-14 -46C-10 -56 8 -56 24 -44C18 -36 4 -30 -4 -32C-12 -34 -16 -40 -14 -46Z", tones, -2,
            -2);
    pen.Lit("M-2 -46C8 -50 18 -48 30 -40C20 -34 8 -34 0 -38Z", {tones.light, tones.base}, -1, -1);
    pen.Fill(Path::Circle({-16, -84}, 4.6f), feathers);
    pen.Fill("M-19 -87L-28 -82L-27 -75L-24 -80L-18 -80Z", 0xFFF1DC);
    pen.Fill("M-28 -82L-27 -75L-24.5 -79Z", kEye);
    pen.Fill(Path::Circle({-16, -85}, 1.2f), kEye);
}

void Swan(Pen pen) {
    pen.Fill(Path::Ellipse({0, 3}, 36, 4), 0xFFFFFF, 0.25f);
    pen.Line("M-16 -8C-34 -16 -28 -30 -21 -36C-16 -42 -18 -50 -25 -50", 0xFFFBF2, 6);
    pen.Lit("M-26 -8C-22 -20 -6 -22 6 -22C16 -22 26 -26 34 -32C34 -14 24 2 4 3C-12 4 -26 2 -26 -8Z",
            {0xFFFBF2, 0xB9BCD8, 0xFFFFFF}, -2, -3);
    pen.Lit("M-12 -10C-4 -20 12 -22 28 -24C24 -12 12 -4 0 -4C-8 -4 -13 -6 -12 -10Z",
            {0xFFFFFF, 0xCBCDE4}, -1, -2);
    pen.Fill("M-28 -52L-38 -47L-28 -46Z", 0xF0913E);
    pen.Fill(Path::Circle({-26, -51}, 1.3f), kEye);
}

void Penguin(Pen pen) {
    pen.Fill("M-10 0C-14 -3 -4 -5 -1 0ZM2 0C4 -5 14 -3 10 0Z", 0xF0A03E);
    pen.Lit(
        "M-15 -4C-19 -22 -14 -38 -10 -44C-9 -56 10 -56 11 -44C16 -36 19 -20 15 -4C10 1 -10 1 -15 "
        "-4Z",
        {0x45507A, 0x2C3358}, -2, -2);
    pen.Fill(
        "M-12 -6C-14 -20 -11 -32 -7 -38C-8 -46 -1 -48 0 -43C2 -47 7 -46 6 -38C11 -30 12 -16 9 -6C4 "
        "-2 -8 -2 -12 -6Z",
        0xFFFBF2);
    pen.Fill("M-4 -41L-8 -37L0 -36Z", 0xF0A03E);
    pen.Fill(Path::Circle({-5, -43}, 1.5f), kEye);
    pen.Fill(Path::Circle({4, -43}, 1.5f), kEye);
    pen.Lit("M14 -34C22 -26 23 -18 20 -13C16 -18 14 -24 13 -30Z", {0x45507A, 0x2C3358}, -1, -1);
}

void Turtle(Pen pen) {
    constexpr Tones kSkin{0x8CC59A, 0x4F8F7C, 0xBDE3BE};
    pen.Lit("M-16 2C-30 8 -36 22 -28 26C-18 22 -10 12 -6 6ZM14 4C24 6 32 14 28 20C20 18 12 12 8 8Z",
            kSkin, -1, -2);
    pen.Lit("M-26 -6C-38 -14 -48 -8 -46 0C-42 7 -32 5 -24 2Z", kSkin, -1, -2);
    pen.Lit("M-28 2C-26 -22 22 -24 32 2C20 10 -16 10 -28 2Z", {0x4F9A8A, 0x2F6B66, 0x8CCBB0}, -2,
            -3);
    pen.Line("M-14 -4L-4 -12H8L18 -4L8 4H-6ZM-4 -12L-6 -16M8 -12L11 -16M18 -4L26 -2M-14 -4L-22 -3",
             0x9AD3B4, 1.6f);
    pen.Fill(Path::Circle({-40, -4}, 1.6f), kEye);
}

void WhaleTail(Pen pen) {
    pen.Lit(
        "M-9 4C-6 -14 -8 -26 -14 -34C-28 -34 -42 -42 -46 -56C-28 -58 -10 -54 0 -42C10 -54 28 -58 "
        "46 -56"
        "C42 -42 28 -34 14 -34C8 -26 6 -14 9 4Z",
        {0x5E7CA6, 0x3A5080, 0x93B0CE}, -3, -3);
    pen.Fill(Path::Ellipse({0, 4}, 28, 4), 0xFFFFFF, 0.45f);
    pen.Fill(Path::Ellipse({-4, 9}, 44, 3), 0xFFFFFF, 0.2f);
}

void Fish(Pen pen, Colour scales, Colour stripes) {
    Tones tones = Fur(scales);
    pen.Lit("M14 0L32 -13C28 -4 28 4 32 13Z", tones, -1, -1);
    pen.Lit("M-6 -12C0 -22 12 -22 16 -14L10 -6ZM-2 12C4 18 10 18 12 14L8 7Z", tones, -1, -1);
    pen.Lit("M-26 0C-18 -15 6 -17 20 0C6 17 -18 15 -26 0Z", tones, -2, -3);
    pen.Fill("M-8 -12C-4 -4 -4 4 -8 12L-1 12.5C3 4 3 -4 -1 -12.5Z", stripes);
    pen.Fill(Path::Circle({-16, -3}, 2.8f), 0xFFFFFF);
    pen.Fill(Path::Circle({-16.6f, -3}, 1.6f), kEye);
}

void Jellyfish(Pen pen, Colour glow) {
    pen.Own().Glow({0, -10}, 52, glow, 0.4f);
    Tones tones{glow, Mix(glow, 0x4A3A8A, 0.3f), Mix(glow, 0xFFFFFF, 0.5f)};
    for (float x : {-12, -4, 4, 12}) {
        Path arm;
        arm.Move({x, 0}).Curve({x - 8, 16}, {x + 9, 26}, {x - 1, 44 - x * x / 14});
        pen.Line(arm, glow, 2.4f, 0.7f);
    }
    pen.Lit("M-22 2C-24 -32 24 -32 22 2C16 -3 12 4 7 0C3 4 -3 4 -7 0C-12 4 -16 -3 -22 2Z", tones,
            -3, -3);
}

void Gulls(Pen pen, int count) {
    constexpr Point kPlaces[] = {{0, 0}, {34, -16}, {58, 6}, {-30, -22}, {20, 24}, {82, -20}};
    for (int i = 0; i < count; ++i) {
        Pen at = pen.At(kPlaces[i % 6].x, kPlaces[i % 6].y, 1 - 0.1f * i);
        at.Fill("M-15 -5C-9 -10 -3 -7 0 0C4 -7 10 -10 16 -5C10 -5 4 -1 0 4C-4 -1 -9 -5 -15 -5Z",
                0xFFFFFF, 0.85f);
    }
}

}   // namespace Painting
