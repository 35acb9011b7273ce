#include "tools/painter/buildings.h"

namespace Painting {

namespace {

constexpr Tones kWood{0xB07A4E, 0x815130, 0xD5A77C};
constexpr Tones kCream{0xFFF1DC, 0xCDB3AE, 0xFFFBF0};
constexpr Tones kStone{0xB9BCC6, 0x8489A0, 0xD8DAE0};

Tones Painted(Colour paint) {
    return {paint, Mix(paint, 0x4A2A5A, 0.4f)};
}

// A window with its glow, which shines in every light.
void Window(Pen pen, float x, float y, float width, float height, float corner = 2) {
    Pen own = pen.Own(0.85f);
    own.Glow({x + width / 2, y + height / 2}, width * 1.6f + 6, 0xFFD06A, 0.45f);
    own.Fill(Path::Box(x, y, width, height, corner), kWindowLight);
}

}   // namespace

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

void Windmill(Pen pen, Colour roof, float turned) {
    pen.Lit("M-21 0L-12 -72H12L21 0Z", kCream, -4, 0);
    pen.Fill("M-5 0V-13C-5 -20 5 -20 5 -13V0Z", 0x8A5A48);
    Window(pen, -4, -50, 8, 10);
    pen.Lit("M-16 -71C-15 -92 15 -92 16 -71Z", Painted(roof), -3, -3);
    Pen hub = pen.At(0, -80, 1, turned);
    for (int i = 0; i < 4; ++i) {
        Pen arm = hub.At(0, 0, 1, 90.0f * i);
        arm.Lit("M1 -12H13V-52H1Z", {0xFFF9EE, 0xD9C3B4}, -1, -1);
        arm.Line("M1 -22H13M1 -32H13M1 -42H13", 0xD9C3B4, 1.2f);
        arm.Line("M0 0V-53", 0x8A5E44, 2.6f);
    }
    hub.Fill(Path::Circle({0, 0}, 4), 0x8A5E44);
}

void Barn(Pen pen, Colour wall) {
    pen.Lit("M-34 0V-32L-26 -48L0 -60L26 -48L34 -32V0Z", Painted(wall), -4, 0);
    pen.Lit("M-39 -30L-29 -51L0 -65L29 -51L39 -30L33 -28L24 -46L0 -57L-24 -46L-33 -28Z",
            {0x7A6470, 0x54445A}, -1, -2);
    pen.Fill("M-13 0V-26H13V0Z", 0xFFF1DC);
    pen.Fill("M-10.5 0V-23.5H10.5V0Z", Mix(wall, 0x4A2A5A, 0.25f));
    pen.Line("M-10 -23L10 -1M10 -23L-10 -1", 0xFFF1DC, 2);
    Window(pen, -5, -46, 10, 9);
}

void Chapel(Pen pen, Colour roof) {
    pen.Lit("M-4 0V-34H42V0Z", kCream, -3, 0);
    pen.Lit("M-8 -32L2 -54H36L46 -32Z", Painted(roof), -2, -2);
    pen.Lit("M-24 0V-62H0V0Z", kCream, -4, 0);
    pen.Lit("M-29 -60L-12 -104L5 -60Z", Painted(roof), -3, -2);
    pen.Line("M-12 -104V-113M-15.5 -110H-8.5", 0x6A5A5A, 1.8f);
    Window(pen, -16, -52, 8, 13, 4);
    Window(pen, 8, -24, 7, 12, 3.5f);
    Window(pen, 23, -24, 7, 12, 3.5f);
    pen.Fill("M-17 0V-14C-17 -21 -7 -21 -7 -14V0Z", 0x8A5A48);
}

void Castle(Pen pen, Colour roof) {
    auto tower = [&](float x, float width, float height, float spire) {
        pen.Lit(Path::Box(x - width / 2, -height, width, height), {0xF1E3D6, 0xB9A3B4}, -4, 0);
        Path cone;
        cone.Move({x - width * 0.66f, -height + 2}).Line({x, -height - spire});
        pen.Lit(cone.Line({x + width * 0.66f, -height + 2}), Painted(roof), -3, -2);
        pen.Line(Path().Move({x, -height - spire}).Line({x, -height - spire - 13}), 0x6A5A6A, 1.6f);
        Path flag;
        flag.Move({x, -height - spire - 14}).Line({x + 14, -height - spire - 10});
        pen.Fill(flag.Line({x, -height - spire - 6}), 0xE97B56);
        Window(pen, x - 3, -height + 14, 6, 11, 3);
    };
    tower(22, 26, 92, 38);
    tower(-16, 22, 70, 32);
    pen.Lit(
        "M-56 0V-44H-48V-38H-41V-44H-33V-38H-26V-44H-18V-38H-11V-44H-3V-38H4V-44H12V-38H19V-44H27"
        "V-38H34V-44H42V-38H49V-44H57V0Z",
        {0xE6D5CC, 0xA894AA}, -4, -1);
    pen.Fill("M-10 0V-18C-10 -31 12 -31 12 -18V0Z", 0x7A5058);
    tower(-56, 22, 56, 30);
    tower(58, 24, 60, 32);
}

void Lighthouse(Pen pen, Colour stripe, bool lit) {
    if (lit) {
        Pen own = pen.Own();
        // The beam thins out: each part of it reaches farther.
        for (float reach : {110, 200, 310, 440}) {
            Path beam;
            beam.Move({0, -104})
                .Line({-reach, -104 - reach * 0.17f})
                .Line({-reach, -104 + reach * 0.09f});
            own.Soft(beam, 9, 0xFFE9A8, 0.12f, Blend::Screen);
        }
        own.Glow({0, -104}, 90, 0xFFE3A0, 0.7f);
    }
    pen.Lit("M-17 0L-10 -92H10L17 0Z", {0xFFF9EE, 0xC9B7C2}, -4, 0);
    for (float y : {-8, -40, -72}) {
        // The tower is half its height narrower at the top; a stripe follows its sides.
        auto half = [](float at) { return 17 + at * 7 / 92; };
        Path band;
        band.Move({-half(y), y}).Line({-half(y - 16), y - 16}).Line({half(y - 16), y - 16});
        pen.Lit(band.Line({half(y), y}), Painted(stripe), -4, 0);
    }
    pen.Fill("M-14 -92H14V-96H-14Z", 0x4A4A5E);
    pen.Own(0.9f).Lit("M-8 -96V-110H8V-96Z", {0xFFDF8F, 0xF5B03E, 0xFFF6D6}, -2, 0);
    pen.Lit("M-11 -109C-9 -122 9 -122 11 -109Z", Painted(stripe), -2, -2);
}

void TeaHouse(Pen pen, int floors, Colour roof) {
    for (int i = 0; i < floors; ++i) {
        pen.Lit("M-25 0V-26H25V0Z", {0xFFF1DC, 0xD2B09C}, -3, 0);
        pen.Line("M-25 -1V-26M-9 -1V-26M9 -1V-26M25 -1V-26", 0x9A5A4A, 3);
        Window(pen, -5.5f, -20, 11, 15, 1.5f);
        pen.Lit(
            "M-50 -26C-38 -28 -27 -36 -21 -48H21C27 -36 38 -28 50 -26C47 -21 42 -20 36 -20H-36"
            "C-42 -20 -47 -21 -50 -26Z",
            Painted(roof), -2, -3);
        pen = pen.At(0, -45, 0.76f);
    }
    pen.Line("M0 0V-16", 0xD9A24E, 3.4f);
    pen.Fill(Path::Circle({0, -17}, 4), 0xE9B65E);
}

void StoneLantern(Pen pen) {
    pen.Lit("M-17 0V-7H17V0Z", kStone, -2, -2);
    pen.Lit("M-7 -6L-5 -32H5L7 -6Z", kStone, -2, 0);
    pen.Lit("M-15 -32L-12 -38H12L15 -32Z", kStone, -2, -1);
    Window(pen, -9, -54, 18, 16, 2);
    pen.Lit("M-25 -52C-14 -56 -8 -62 -5 -70H5C8 -62 14 -56 25 -52L22 -48H-22Z", kStone, -2, -2);
    pen.Fill(Path::Circle({0, -73}, 4.5f), kStone.base);
}

void StiltHut(Pen pen, Colour roof) {
    pen.Line("M-24 -20V14M-8 -20V18M10 -20V18M26 -20V14", 0x7A5640, 4);
    pen.Lit("M-36 -18H40V-24H-36Z", kWood, -1, -2);
    pen.Lit("M-24 -24V-50H26V-24Z", {0xDCA878, 0xA0705A, 0xF0C79A}, -3, 0);
    Window(pen, 6, -44, 11, 11);
    pen.Fill("M-14 -24V-44H-2V-24Z", 0x7A5040);
    pen.Lit(
        "M-38 -46C-24 -54 -12 -68 -6 -80H10C16 -68 28 -54 42 -46C36 -42 32 -46 26 -42C20 -46 14 "
        "-41 8 -44"
        "C0 -40 -6 -45 -14 -42C-22 -46 -28 -41 -38 -46Z",
        {roof, Mix(roof, 0x7A4A3A, 0.45f)}, -2, -3);
}

void Igloo(Pen pen) {
    pen.Lit("M-44 0C-44 -56 38 -56 38 0Z", {0xF4F8FF, 0xB4C6E6}, -4, -4);
    pen.Line(
        "M-38 -18C-20 -14 10 -14 33 -18M-28 -32C-14 -29 8 -29 23 -32M-12 -42V-31M8 -31V-17M-20 "
        "-16V-29"
        "M-6 -15V-1M22 -15V0",
        0xB4C6E6, 1.6f);
    pen.Lit("M14 0C14 -30 50 -30 50 0Z", {0xFFFFFF, 0xB4C6E6}, -3, -3);
    Pen own = pen.Own(0.8f);
    own.Glow({33, -6}, 30, 0xFFD06A, 0.5f);
    own.Fill("M23 0C23 -20 44 -20 44 0Z", 0xFFC56A);
}

void Tent(Pen pen, Colour cloth) {
    pen.Lit("M-40 0L-2 -52L44 0Z", Painted(cloth), -4, -1);
    Pen own = pen.Own(0.8f);
    own.Glow({-6, -12}, 34, 0xFFD98A, 0.5f);
    own.Fill("M-18 0L-3 -44L12 0Z", 0xFFE2A0);
    pen.Fill("M-3 -46L-18 0H-27Z", Mix(cloth, 0xFFFFFF, 0.35f));
    pen.Fill("M-3 -46L12 0H20Z", Mix(cloth, 0x4A2A5A, 0.2f));
    pen.Line("M-2 -52L-6 -59M-2 -52L2 -59", 0x7A5640, 2.4f);
}

void Pyramid(Pen pen, Colour stone) {
    pen.Fill("M-80 0L0 -96L80 0Z", Mix(stone, 0x8A4A5A, 0.35f));
    pen.Fill("M-80 0L0 -96L18 0Z", stone);
    pen.Line("M-66 -16L14 -17M-50 -35L11 -36M-34 -55L8 -56M-18 -74L4 -75",
             Mix(stone, 0x8A4A5A, 0.2f), 1.6f, 0.6f);
}

void ArchedBridge(Pen pen, float width, Colour rail) {
    pen = pen.At(0, 0, width / 100);
    pen.Lit("M-50 6C-34 -20 34 -20 50 6L44 10C30 -8 -30 -8 -44 10Z", {0xB07A4E, 0x815130}, -1, -2);
    pen.Line("M-52 -12C-34 -38 34 -38 52 -12", rail, 3.4f);
    pen.Line("M-52 -14V6M-32 -26V-8M-11 -32V-13M11 -32V-13M32 -26V-8M52 -14V6", rail, 3);
    for (float x : {-52, -32, -11, 11, 32, 52}) {
        float top = -32 + x * x / 150;
        pen.Fill(Path::Circle({x, top - 1.5f}, 2.6f), Mix(rail, 0xFFFFFF, 0.3f));
    }
}

void Rowboat(Pen pen, Colour hull) {
    pen.Fill("M-38 10C-16 16 20 16 38 10L34 20C16 24 -16 24 -34 20Z", 0xFFFFFF, 0.2f);
    pen.Lit("M-42 -8C-26 -2 26 -2 44 -10C42 6 34 14 20 14H-20C-34 14 -42 4 -42 -8Z", Painted(hull),
            -2, -3);
    pen.Lit("M-42 -8C-26 -2 26 -2 44 -10C28 -14 -26 -13 -42 -8Z", kWood, -1, -1);
    pen.Line("M-8 -16L16 16", 0xD5A77C, 2.8f);
    pen.Lit(Path::Ellipse({18, 18}, 4, 7), kWood, -1, -1);
}

void Balloon(Pen pen, Colour stripes, Colour cloth) {
    pen.Line("M-9 -12L-6 8M9 -12L6 8", 0x7A5640, 1.4f);
    pen.Lit(
        "M0 -104C38 -104 48 -76 43 -57C38 -36 15 -24 10 -11H-10C-15 -24 -38 -36 -43 -57"
        "C-48 -76 -38 -104 0 -104Z",
        Painted(stripes), -5, -5);
    pen.Lit(
        "M0 -104C25 -104 34 -76 30 -57C26 -36 10 -24 7 -11H-7C-10 -24 -26 -36 -30 -57"
        "C-34 -76 -25 -104 0 -104Z",
        {cloth, Mix(cloth, 0x8A5A7A, 0.3f)}, -5, -4);
    pen.Lit(
        "M0 -104C9 -104 13 -76 12 -57C11 -36 4 -24 3 -11H-3C-4 -24 -11 -36 -12 -57"
        "C-13 -76 -9 -104 0 -104Z",
        Painted(stripes), -3, -4);
    pen.Lit("M-9 7H9L7 20H-7Z", kWood, -2, -1);
}

void Parasol(Pen pen, Colour stripes) {
    pen = pen.At(0, 0, 1, 12);
    pen.Line("M0 0V-78", 0xFFF1DC, 3.6f);
    pen.Lit(
        "M-46 -54C-42 -94 42 -94 46 -54C38 -60 32 -60 24 -54C16 -60 8 -60 0 -54C-8 -60 -16 -60 -24 "
        "-54"
        "C-32 -60 -38 -60 -46 -54Z",
        Painted(stripes), -3, -3);
    pen.Fill(
        "M-24 -54C-22 -74 -12 -83 0 -84C12 -83 22 -74 24 -54C16 -60 8 -60 0 -54C-8 -60 -16 -60 -24 "
        "-54Z",
        0xFFF9EE);
    pen.Fill("M0 -54C-1 -70 -1 -80 0 -84C12 -83 22 -74 24 -54C16 -60 8 -60 0 -54Z", stripes);
    pen.Fill(Path::Circle({0, -86}, 3), 0xFFF1DC);
}

void HayBale(Pen pen) {
    pen.Lit("M-20 0C-28 -8 -28 -30 -20 -36H18C28 -30 28 -6 18 0Z", {0xE9BE62, 0xB98542, 0xF6DB94},
            -3, -3);
    pen.Lit(Path::Ellipse({-18, -18}, 11, 18), {0xF3D080, 0xC9994E}, -1, -2);
    pen.Line("M-18 -28C-12 -26 -12 -10 -18 -8C-23 -10 -23 -22 -18 -22C-15 -20 -15 -15 -18 -14",
             0xC9994E, 1.6f);
}

void Beehive(Pen pen, Colour paint) {
    pen.Line("M-13 0V-8M13 0V-8", 0x7A5640, 4);
    pen.Lit("M-18 -6V-42H18V-6Z", Painted(paint), -3, 0);
    pen.Line("M-18 -24H18", Mix(paint, 0x4A2A5A, 0.35f), 2);
    pen.Lit("M-22 -41L-17 -49H17L22 -41Z", {0xFFF1DC, 0xCDB3AE}, -2, -2);
    pen.Fill(Path::Ellipse({0, -13}, 6, 2.6f), 0x5A3A3A);
}

void Bench(Pen pen) {
    pen.Line("M-27 0L-25 -16M27 0L25 -16M-25 -16L-27 -38M25 -16L27 -38", 0x4A4A5E, 3.4f);
    for (float y : {-38, -30})
        pen.Lit(Path::Box(-32, y, 64, 6, 2), kWood, -1, -2);
    pen.Lit(Path::Box(-34, -19, 68, 6, 2), kWood, -1, -2);
}

void Fence(Pen pen, float width, Colour paint) {
    pen.Fill(Path::Box(0, -22, width, 4), Mix(paint, 0x8A6A8A, 0.25f));
    pen.Fill(Path::Box(0, -11, width, 4), Mix(paint, 0x8A6A8A, 0.25f));
    for (float x = 0; x <= width - 6; x += 13) {
        Path board;
        board.Move({x, 4}).Line({x, -25}).Line({x + 3.5f, -30}).Line({x + 7, -25});
        pen.Lit(board.Line({x + 7, 4}), {paint, Mix(paint, 0x8A6A8A, 0.35f)}, -1.5f, 0);
    }
}

void Campfire(Pen pen) {
    Pen own = pen.Own();
    own.Glow({0, -14}, 90, 0xFFB45A, 0.6f);
    pen.Line("M-14 0L12 -7M14 0L-12 -7", 0x7A5040, 5);
    own.Fill(
        "M-12 -5C-18 -18 -8 -24 -6 -34C2 -30 2 -24 4 -22C6 -26 6 -28 6 -30C14 -22 16 -12 10 -5Z",
        0xF58A3E);
    own.Fill("M-6 -5C-9 -13 -3 -17 -1 -24C6 -16 9 -11 5 -5Z", 0xFFD977);
}

void Snowman(Pen pen) {
    constexpr Tones kSnow{0xFFFFFF, 0xB4C6E6, 0xFFFFFF};
    pen.Line("M-16 -40L-34 -52M16 -40L33 -54M-30 -49L-36 -46M29 -51L36 -48", 0x7A5640, 2.4f);
    pen.Lit(Path::Ellipse({0, -18}, 23, 20), kSnow, -4, -4);
    pen.Lit(Path::Circle({0, -46}, 16), kSnow, -3, -3);
    pen.Lit("M-15 -38C-8 -32 8 -32 15 -38L14 -32C8 -27 -8 -27 -14 -32Z", {0xE46A62, 0xA93B48}, -1,
            -1);
    pen.Fill("M8 -34L16 -16L9 -15L4 -32Z", 0xE46A62);
    pen.Lit(Path::Circle({0, -68}, 12), kSnow, -3, -3);
    pen.Fill("M0 -68L14 -65L0 -64Z", 0xF0913E);
    pen.Fill(Path::Circle({-4, -71}, 1.7f), 0x3B3348);
    pen.Fill(Path::Circle({5, -71}, 1.7f), 0x3B3348);
    pen.Lit("M-14 -77H14V-80H9V-94H-9V-80H-14Z", {0x4A5A86, 0x333E66}, -2, -1);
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

}   // namespace Painting
