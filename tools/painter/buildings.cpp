/*
 * Draws buildings and bridges from fixed outlines, in which y is 0 at the foot and negative
 * upwards. Many functions first call Below with a number that matches the height of their outline,
 * so the two have to change together. Parts are painted from back to front, and later ones cover
 * the ends of earlier ones, which makes the order of calls matter. Lit windows, doors and lamps go
 * through a pen from Own. Only the town houses take a random generator; the other shapes are set
 * by their arguments.
 */
#include "tools/painter/buildings.h"

#include <algorithm>

#include "tools/painter/materials.h"

namespace Painting {

void Cottage(Pen pen, Colour wall, Colour roof) {
    pen = pen.Below(54);
    // The chimney comes before the roof, which then covers its foot.
    pen.Fill("M14 -46H21V-30H14Z", Mix(roof, 0x5A3A4A, 0.4f));
    pen.Lit("M-22 0V-26L2 -46L26 -26V0Z", {wall, Mix(wall, 0x8A6A8A, 0.4f)}, -3, 0);
    pen.Lit("M-30 -24L0 -52Q2 -54 4 -52L34 -24L28 -20L2 -44L-24 -20Z",
            {roof, Mix(roof, 0x6A3A5A, 0.4f)}, -1, -2);
    Pen own = pen.Own(0.85f);
    own.Glow({1.5f, -17}, 26, 0xFFD06A, 0.5f);
    own.Fill(Path::Box(-6, -24, 15, 14, 3), 0xFFC95A);
    // A bar in the wall's colour splits the glowing pane, so it has to follow the light.
    pen.Fill("M1 -24H2.6V-10H1Z", wall);
}

// The angle is in degrees and is added to each arm's own quarter turn: 30 puts the arms at 30,
// 120, 210 and 300. An upright arm ends 53 above the hub at -80, just inside the 134 given to
// Below.
void Windmill(Pen pen, Colour roof, float turned) {
    pen = pen.Below(134);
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
    // Painted last to cover the spot where the four spars meet.
    hub.Fill(Path::Circle({0, 0}, 4), 0x8A5E44);
}

void Barn(Pen pen, Colour wall) {
    pen = pen.Below(65);
    pen.Lit("M-34 0V-32L-26 -48L0 -60L26 -48L34 -32V0Z", Painted(wall), -4, 0);
    pen.Lit("M-39 -30L-29 -51L0 -65L29 -51L39 -30L33 -28L24 -46L0 -57L-24 -46L-33 -28Z",
            {0x7A6470, 0x54445A}, -1, -2);
    pen.Fill("M-13 0V-26H13V0Z", 0xFFF1DC);
    // The door is 2.5 smaller than the pale shape under it at the sides and the top, and what
    // stays visible is its frame.
    pen.Fill("M-10.5 0V-23.5H10.5V0Z", Mix(wall, 0x4A2A5A, 0.25f));
    pen.Line("M-10 -23L10 -1M10 -23L-10 -1", 0xFFF1DC, 2);
    Window(pen, -5, -46, 10, 9);
}

void Chapel(Pen pen, Colour roof) {
    pen = pen.Below(113);
    pen.Lit("M-4 0V-34H42V0Z", kCream, -3, 0);
    pen.Lit("M-8 -32L2 -54H36L46 -32Z", Painted(roof), -2, -2);
    // The tower follows the nave and hides the left end of its wall and roof.
    pen.Lit("M-24 0V-62H0V0Z", kCream, -4, 0);
    pen.Lit("M-29 -60L-12 -104L5 -60Z", Painted(roof), -3, -2);
    pen.Line("M-12 -104V-113M-15.5 -110H-8.5", 0x6A5A5A, 1.8f);
    Window(pen, -16, -52, 8, 13, 4);
    Window(pen, 8, -24, 7, 12, 3.5f);
    Window(pen, 23, -24, 7, 12, 3.5f);
    pen.Fill("M-17 0V-14C-17 -21 -7 -21 -7 -14V0Z", 0x8A5A48);
}

void Castle(Pen pen, Colour roof) {
    pen = pen.Below(145);
    // Here x is the middle of the tower, height reaches up to the eaves and spire is added on top.
    // The flag needs 14 more, so the tallest tower takes 92 + 38 + 14 = 144 of the 145 given to
    // Below.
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
    // These two stand in front: painted after the wall, they cover both its ends, while the
    // earlier pair rises from behind it.
    tower(-56, 22, 56, 30);
    tower(58, 24, 60, 32);
}

void Lighthouse(Pen pen, Colour stripe, bool lit) {
    pen = pen.Below(122);
    if (lit) {
        Pen own = pen.Own();
        // The beam thins out: each part of it reaches farther.
        for (float reach : {110, 200, 310, 440}) {
            // The wedges share the same slopes and so lie on top of each other. Up to 110 from the
            // lamp all four add their light, up to 200 three, up to 310 two, and beyond that one.
            // They come before the tower, which covers their root.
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
        // The half width runs from 17 at the foot to 10 at -92. The stripe from -40 up to -56 is
        // thus about 14 wide to each side at its bottom and 12.7 at its top.
        Path band;
        band.Move({-half(y), y}).Line({-half(y - 16), y - 16}).Line({half(y - 16), y - 16});
        pen.Lit(band.Line({half(y), y}), Painted(stripe), -4, 0);
    }
    pen.Fill("M-14 -92H14V-96H-14Z", 0x4A4A5E);
    pen.Own(0.9f).Lit("M-8 -96V-110H8V-96Z", {0xFFDF8F, 0xF5B03E, 0xFFF6D6}, -2, 0);
    pen.Lit("M-11 -109C-9 -122 9 -122 11 -109Z", Painted(stripe), -2, -2);
}

void TeaHouse(Pen pen, int floors, Colour roof) {
    pen = pen.Below(35.0f * floors + 25);
    for (int i = 0; i < floors; ++i) {
        pen.Lit("M-25 0V-26H25V0Z", {0xFFF1DC, 0xD2B09C}, -3, 0);
        pen.Line("M-25 -1V-26M-9 -1V-26M9 -1V-26M25 -1V-26", 0x9A5A4A, 3);
        Window(pen, -5.5f, -20, 11, 15, 1.5f);
        pen.Lit(
            "M-50 -26C-38 -28 -27 -36 -21 -48H21C27 -36 38 -28 50 -26C47 -21 42 -20 36 -20H-36"
            "C-42 -20 -47 -21 -50 -26Z",
            Painted(roof), -2, -3);
        // Moves up one storey and shrinks. The steps multiply, so the eaves reach 50, then 38,
        // then about 29 to each side. The next wall starts 3 below the ridge of this roof and
        // hides it. After the loop the pen stands on the top storey, where the knob is drawn at
        // the reduced size.
        pen = pen.At(0, -45, 0.76f);
    }
    pen.Line("M0 0V-16", 0xD9A24E, 3.4f);
    pen.Fill(Path::Circle({0, -17}, 4), 0xE9B65E);
}

void StiltHut(Pen pen, Colour roof) {
    pen = pen.Below(80);
    // The posts reach 14 to 18 below the foot line, which the height given to Below doesn't count.
    // The deck is painted over their tops.
    pen.Line("M-24 -20V14M-8 -20V18M10 -20V18M26 -20V14", 0x7A5640, 4);
    pen.Lit("M-36 -18H40V-24H-36Z", kWood, -1, -2);
    pen.Lit("M-24 -24V-50H26V-24Z", {0xDCA878, 0xA0705A, 0xF0C79A}, -3, 0);
    Window(pen, 6, -44, 11, 11);
    pen.Fill("M-14 -24V-44H-2V-24Z", 0x7A5040);
    pen.Lit(
        "M-38 -46C-24 -54 -12 -68 -6 -80H10C16 -68 28 -54 42 -46C36 -42 32 -46 26 -42"
        "C20 -46 14 -41 8 -44C0 -40 -6 -45 -14 -42C-22 -46 -28 -41 -38 -46Z",
        {roof, Mix(roof, 0x7A4A3A, 0.45f)}, -2, -3);
}

void Igloo(Pen pen) {
    // The handles at -56 make a dome only 42 high, since such a curve rises to three quarters of
    // its handles. The same holds for the entrance.
    pen.Lit("M-44 0C-44 -56 38 -56 38 0Z", {0xF4F8FF, 0xB4C6E6}, -4, -4);
    pen.Line(
        "M-38 -18C-20 -14 10 -14 33 -18M-28 -32C-14 -29 8 -29 23 -32M-12 -42V-31M8 -31V-17M-20 -16"
        "V-29M-6 -15V-1M22 -15V0",
        0xB4C6E6, 1.6f);
    pen.Lit("M14 0C14 -30 50 -30 50 0Z", {0xFFFFFF, 0xB4C6E6}, -3, -3);
    Pen own = pen.Own(0.8f);
    own.Glow({33, -6}, 30, 0xFFD06A, 0.5f);
    own.Fill("M23 0C23 -20 44 -20 44 0Z", 0xFFC56A);
}

void Tent(Pen pen, Colour cloth) {
    pen = pen.Below(60);
    pen.Lit("M-40 0L-2 -52L44 0Z", Painted(cloth), -4, -1);
    Pen own = pen.Own(0.8f);
    own.Glow({-6, -12}, 34, 0xFFD98A, 0.5f);
    own.Fill("M-18 0L-3 -44L12 0Z", 0xFFE2A0);
    // The flaps share their inner edges with the glowing opening, at -18 and 12 on the ground, so
    // all three shapes must be moved together.
    pen.Fill("M-3 -46L-18 0H-27Z", Mix(cloth, 0xFFFFFF, 0.35f));
    pen.Fill("M-3 -46L12 0H20Z", Mix(cloth, 0x4A2A5A, 0.2f));
    pen.Line("M-2 -52L-6 -59M-2 -52L2 -59", 0x7A5640, 2.4f);
}

// The whole outline is filled in shade first, then the bright face over it up to 18 right of the
// middle, which leaves the dark side and a slanted ridge. The joints stay on the bright face: at
// -17 the ridge is at 14.8 and the line ends at 14.
void Pyramid(Pen pen, Colour stone) {
    pen.Fill("M-80 0L0 -96L80 0Z", Mix(stone, 0x8A4A5A, 0.35f));
    pen.Fill("M-80 0L0 -96L18 0Z", stone);
    pen.Line("M-66 -16L14 -17M-50 -35L11 -36M-34 -55L8 -56M-18 -74L4 -75",
             Mix(stone, 0x8A4A5A, 0.2f), 1.6f, 0.6f);
}

void ArchedBridge(Pen pen, float width, Colour rail) {
    const int spans = width < 250 ? 5 : 10;
    // Strokes are scaled along with the bridge, by width / 100. A width of 200 gives 6.4 and one
    // of 300 gives 5.4, so the rail of a wide bridge doesn't grow heavy.
    const float stroke = width < 250 ? 3.2f : 1.8f;
    pen = pen.At(0, 0, width / 100);
    pen.Lit("M-50 6C-34 -20 34 -20 50 6L44 10C30 -8 -30 -8 -44 10Z", kWood, -1, -2);
    pen.Line("M-52 -12C-34 -38 34 -38 52 -12", rail, stroke * 1.1f);
    for (int i = 0; i <= spans; ++i) {
        // Spreads the posts evenly from -52 to 52, both ends included. The parabola lowers them
        // along with the rail: by 0 in the middle and by about 19 at the ends, where the post tops
        // come to -12.7 beside the rail's -12.
        float x = 104.0f * i / spans - 52, bend = x * x / 140;
        pen.Line(Path().Move({x, bend - 32}).Line({x, bend - 13}), rail, stroke);
        pen.Fill(Path::Circle({x, bend - 33.5f}, stroke * 0.85f), Mix(rail, 0xFFFFFF, 0.3f));
    }
}

// The bridge is centred on the pen and needs at least one arch, as the width is divided by their
// number. For width 300, height 60 and three arches, the span is 100, the pier 16 and the radius
// 42; the arches spring at -6 and are half circles.
void StoneBridge(Pen pen, float width, float height, int arches, const Tones& stone) {
    float left = -width / 2, span = width / arches, pier = std::min(span * 0.16f, height * 0.3f);
    float radius = (span - pier) / 2, springs = -std::max(0.0f, height * 0.8f - radius);
    float bend = std::min(radius, height * 0.78f);   // Low arches are flat ones.
    // The radius of a circle through both springing points that rises by bend between them. With
    // width 300, height 40 and three arches, radius is 44 and bend 31.2, which gives about 46.6.
    // Where bend equals radius, the result is radius itself.
    float flat = (radius * radius / bend + bend) / 2;
    float rise = std::min(width * 0.035f, 10.0f);   // Of the road, towards the middle.
    Path body, rims;
    body.Move({left, 6});
    for (int i = 0; i < arches; ++i) {
        float from = left + i * span + pier / 2, to = from + span - pier;
        // The outline runs along the bottom and up, over and down each opening, so the arches are
        // notches in one shape and not holes. Each end keeps half a pier.
        body.Line({from, 6}).Line({from, springs}).Arc(flat, {to, springs}).Line({to, 6});
        rims.Move({from, springs}).Arc(flat, {to, springs});
    }
    // A quadratic curve gets only halfway to its control point, hence twice the rise. The rail
    // below uses the same control height to stay parallel to the road.
    body.Line({-left, 6}).Line({-left, -height}).Quad({0, -height - 2 * rise}, {left, -height});
    pen.Lit(body.Close(), stone, -2, -2.5f);
    pen.Line(rims, stone.shade, 2.2f, 0.5f);
    Path rail = Path()
                    .Move({left - 3, -height - 4})
                    .Quad({0, -height - 2 * rise - 5}, {-left + 3, -height - 4});
    pen.Line(rail, stone.shade, 6.5f);
    pen.At(-0.6f, -1).Line(rail, stone.light, 4.4f);
}

void Watermill(Pen pen, Colour roof) {
    pen = pen.Below(77);
    pen.Lit("M-20 0V-44L10 -66L44 -44V0Z", kCream, -4, 0);
    pen.Fill("M-20 0V-14H44V0Z", 0xB0A4B0, 0.7f);
    pen.Lit("M-29 -41L6 -74Q10 -77 14 -74L53 -41L46 -36L10 -66L-22 -36Z", Painted(roof), -1, -3);
    Window(pen, 4, -52, 12, 13);
    Window(pen, 24, -30, 11, 12);
    pen.Fill("M2 0V-22C2 -30 16 -30 16 -22V0Z", 0x8A5A48);
    // The wheel hangs beside it, half in the water.
    Pen wheel = pen.At(-26, -14);
    for (int i = 0; i < 8; ++i) {
        // The extra 12 degrees keep the spokes from standing exactly upright or level. The paddles
        // reach about 30 from an axle only 14 above the foot, so the lowest pass below it.
        Pen spoke = wheel.At(0, 0, 1, 45.0f * i + 12);
        spoke.Line("M0 0V-27", kWood.shade, 2.6f);
        spoke.Lit("M-7 -30H7V-24H-7Z", kWood, -1, -1);
    }
    Path ring = Path::Circle({0, 0}, 24);
    wheel.At(1, 1).Line(ring, kWood.shade, 4);
    wheel.Line(ring, kWood.base, 3);
    wheel.Lit(Path::Circle({0, 0}, 5), kWood, -1, -1);
}

void BeachHut(Pen pen, Colour stripes) {
    pen = pen.Below(58);
    pen.Line("M-14 0V8M14 0V8", kWood.shade, 4);
    pen.Lit("M-18 0V-38L0 -54L18 -38V0Z", kCream, -3, 0);
    // Stripes and gaps are both 6 wide. The middle stripe is 48 high and the outer ones 39, to fit
    // under the gable; the roof, painted later, covers their square tops.
    for (float x : {-18, -6, 6})
        pen.Fill(Path::Box(x, -36 - (x == -6 ? 12 : 3), 6, 36 + (x == -6 ? 12 : 3)), stripes);
    pen.Fill("M-6 0V-27H7V0Z", Mix(stripes, 0x4A2A5A, 0.35f));
    pen.Lit("M-24 -35L-2 -56Q0 -58 2 -56L24 -35L19 -31L0 -49L-19 -31Z", Painted(stripes), -1, -2);
}

void ClockTower(Pen pen, Colour roof) {
    pen = pen.Below(154);
    pen.Lit("M-14 0V-96H14V0Z", kCream, -4, 0);
    pen.Lit("M-17 -92H17V-98H-17Z", kCream, -2, -1);
    pen.Lit("M-13 -98V-112H13V-98Z", kCream, -4, 0);
    pen.Lit("M-18 -110C-10 -118 -4 -128 0 -146C4 -128 10 -118 18 -110Z", Painted(roof), -3, -2);
    pen.Line("M0 -144V-154", 0x6A5A6A, 1.8f);
    pen.Lit(Path::Circle({0, -78}, 9), {0xFFFBF2, 0xB9A3B4}, -1, -1);
    // The long hand points up and the short one right: three o'clock.
    pen.Line("M0 -78V-84M0 -78H4", 0x4A3A52, 1.8f);
    Window(pen, -4, -56, 8, 13, 4);
    Window(pen, -4, -30, 8, 13, 4);
}

void Palace(Pen pen, Colour dome) {
    pen = pen.Below(114);
    pen.Lit("M-46 0V-40H46V0Z", kCream, -4, 0);
    pen.Lit("M-50 -38H50V-44H-50Z", kCream, -2, -2);
    pen.Lit("M-20 -44V-60H20V-44Z", kCream, -4, 0);
    pen.Lit("M-22 -59C-24 -92 -6 -92 0 -106C6 -92 24 -92 22 -59Z", Painted(dome), -4, -3);
    pen.Line("M0 -104V-114", 0xE9B65E, 2);
    for (float x : {-46, 46}) {
        pen.Lit(Path::Box(x - 6, -64, 12, 64), kCream, -3, 0);
        Path cap;
        cap.Move({x - 8, -63}).Curve({x - 9, -76}, {x - 2, -76}, {x, -84});
        pen.Lit(cap.Curve({x + 2, -76}, {x + 9, -76}, {x + 8, -63}), Painted(dome), -2, -1);
    }
    // These are left edges of windows 8 wide, so the set is symmetric and leaves -10 to 10 free
    // for the door.
    for (float x : {-34, -18, 10, 26})
        Window(pen, x, -30, 8, 15, 4);
    pen.Fill("M-8 0V-20C-8 -32 8 -32 8 -20V0Z", 0x8A5A60);
}

void Gate(Pen pen, Colour paint) {
    pen = pen.Below(76);
    pen.Lit("M-34 0L-31 -66H-24L-27 0ZM34 0L31 -66H24L27 0Z", Painted(paint), -1.5f, 0);
    pen.Lit("M-38 -48H38V-54H-38Z", Painted(paint), -1, -2);
    // The beam sags in the middle, so the height given to Below is that of the raised tips of the
    // cap above it.
    pen.Lit("M-50 -72C-30 -66 30 -66 50 -72L47 -63C30 -59 -30 -59 -47 -63Z", Painted(paint), -1,
            -2);
    pen.Fill("M-52 -76C-30 -70 30 -70 52 -76L50 -71C30 -65 -30 -65 -50 -71Z", 0x4A4458);
}

// The pen marks the platform, not the ground: the braces hang 34 below it and the ladder 76. Both
// are painted first, so that the platform covers their upper ends.
void TreeHouse(Pen pen, Colour roof) {
    pen.Line("M-34 2L-12 34M34 2L12 34", kWood.shade, 5);
    pen.Line("M-44 4V76M-32 4V76", 0xD9B98A, 2.4f);   // A ladder.
    pen.Line("M-44 16H-32M-44 28H-32M-44 40H-32M-44 52H-32M-44 64H-32", 0xD9B98A, 2.4f);
    pen.Lit("M-28 -2V-40L2 -58L32 -40V-2Z", {0xD9A070, 0x96664E, 0xF0C49A}, -3, 0);
    Window(pen, 6, -34, 15, 15);
    pen.Fill("M6 -27H21V-26H6ZM13 -34H14.5V-19H13Z", 0xD9A070);
    pen.Fill("M-18 -2V-26C-18 -34 -4 -34 -4 -26V-2Z", 0x7A5040);
    pen.Lit("M-38 -36L-2 -64Q2 -67 6 -64L42 -36L36 -31L2 -56L-32 -31Z", Painted(roof), -1, -3);
    pen.Lit("M-52 4V-4H52V4Z", kWood, -1, -2);
    pen.Line("M-50 -4V-18M50 -4V-18M38 -4V-18M38 -17H50M-50 -17H-40M-40 -4V-17", kWood.shade, 2.4f);
}

void Ruin(Pen pen, const Tones& stone) {
    pen = pen.Below(94);
    // The shaft ends at -5 and the base starts at -6; this overlap of 1 leaves no gap between
    // them. The capitals overlap the tall shafts in the same way, which ties their -80 to the
    // column height of 74.
    auto column = [&](float x, float height) {
        pen.Lit(Path::Box(x - 9, -6, 18, 6, 1), stone, -1, -1);
        pen.Lit(Path::Box(x - 6.5f, -height, 13, height - 5), stone, -3, 0);
        pen.Line(Path()
                     .Move({x - 2, -height + 4})
                     .Line({x - 2, -8})
                     .Move({x + 2.5f, -height + 4})
                     .Line({x + 2.5f, -8}),
                 stone.shade, 1.2f, 0.5f);
    };
    column(-34, 74), column(-4, 74), column(30, 46);
    for (float x : {-34, -4})
        pen.Lit(Path::Box(x - 9.5f, -80, 19, 7, 1), stone, -1, -1);
    pen.Lit("M-48 -79H4L10 -84L7 -90L12 -94H-48Z", stone, -2, -2);
    pen.Lit("M46 0C46 -10 54 -14 62 -12C70 -10 72 -4 70 0Z", stone, -2, -2);
}

// Unlike the centred buildings, this one has the pen at its lower left corner and grows to the
// right.
void TownHouse(Pen pen, float width, float height, Colour wall, Colour roof, float lit,
               Random& random) {
    Colour shade = Mix(wall, 0x5A4A7A, 0.3f);
    Path gable;
    gable.Move({0, 0})
        .Line({0, -height})
        .Line({width / 2, -height - width * 0.5f})
        .Line({width, -height})
        .Line({width, 0});
    pen.Lit(gable.Close(), {wall, shade}, -4, 0);
    Path top;
    top.Move({-4, -height + 1})
        .Line({width / 2, -height - width * 0.58f})
        .Line({width + 4, -height + 1})
        .Line({width - 2, -height + 7});
    pen.Lit(top.Line({width / 2, -height - width * 0.4f}).Line({2, -height + 7}).Close(),
            {roof, Mix(roof, 0x3A2A5A, 0.4f)}, -1, -2);
    int columns = std::max(2, int(width / 22));
    // Rows start 12 below the eaves and stop near the door: a height of 100 gives rows at -88 and
    // -60, as -32 fails the test. The chance is drawn once for each window, lit or dark, so the
    // size of a house decides how many draws it uses.
    for (float y = -height + 12; y < -34; y += 28) {
        for (int i = 0; i < columns; ++i) {
            float x = width * (i + 0.5f) / columns - 5;
            bool on = random.Chance(lit);
            (on ? pen.Own(0.9f) : pen)
                .Fill(Path::Box(x, y, 10, 15, 2), on ? kWindowLight : Mix(shade, 0x4A5A86, 0.4f));
        }
    }
    pen.Fill(Path::Box(width / 2 - 6, -22, 12, 22, 3), Mix(roof, 0x3A2A4A, 0.3f));
}

// Houses follow each other until one starts at or past the right end, so the last may stick out by
// almost its whole width. Walls run 60 below y, where the ground is taken to be. The scale must be
// above zero, because the window counts divide by it.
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
            // The other roofs have a flat top, over the middle 60 percent of the house and at 0.7
            // of the rise.
            roof.Move({x - 4 * k, top + 2}).Line({x + w * 0.2f, top - rise * 0.7f});
            roof.Line({x + w * 0.8f, top - rise * 0.7f}).Line({x + w + 4 * k, top + 2});
        }
        pen.Lit(roof, {street.roof, Mix(street.roof, kNight, 0.4f)}, -3 * k, -2 * k);
        if (random.Chance(0.5f)) {
            // The chimney ends 0.15 of the rise above the eaves, so its foot rests on the roof in
            // either shape.
            pen.Fill(Path::Box(x + w * 0.66f, top - rise * 0.9f, 8 * k, rise * 0.75f),
                     Mix(street.roof, kNight, 0.3f));
        }
        // The scale cancels out: a house 60 by 120 has 3 columns and 4 rows at any scale. The
        // smallest, 46 by 80, still has 2 of each, which keeps the divisions by columns below
        // valid.
        int columns = int(w / (19 * k)), rows = int((h - 14 * k) / (26 * k));
        for (int i = 0; i < columns * rows; ++i) {
            float windowX = x + w * (i % columns + 0.5f) / columns - 5.5f * k;
            // The whole-number division has to come first, as it yields the row: with 3 columns,
            // window 7 is in row 2, column 1.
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
