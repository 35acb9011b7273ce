/*
 * Draws animals from filled shapes and lines around the pen's origin. Heights are negative,
 * animals that stand have their feet at y 0, and in the side views the head is on the left. The
 * path strings use SVG's absolute commands, so moving a part means changing all its numbers. The
 * order of calls is the layering: what lies behind comes first, and later shapes hide the ends of
 * earlier ones. Each function gets a pen by value and so can change it without touching the
 * caller's.
 */
#include "tools/painter/animals.h"

namespace Painting {

namespace {

// Also colours noses and the tips of beaks, so a change here shows in more than the eyes.
constexpr Colour kEye = 0x3B3348;

// Makes the shade from the coat's own colour, drawn towards a dark purple, so that a caller can
// choose a coat by one colour. The light tone is left to Tones.
Tones Fur(Colour colour) {
    return {colour, Mix(colour, 0x5A2A4A, 0.35f)};
}

}   // namespace

// The legs begin at y -10, inside the fleece, whose lower edge hangs below that and hides their
// upper ends. The dark face goes over the fleece, and the ear over both.
void Sheep(Pen pen) {
    pen.Line("M-10 -10V0M-3 -10V0M9 -10V0M15 -10V0", 0x5A4A5A, 3);
    pen.Lit(
        "M-18 -10C-26 -12 -26 -24 -18 -26C-18 -34 -6 -36 -2 -31C4 -37 15 -34 16 -27"
        "C24 -26 26 -14 18 -10C14 -4 4 -5 1 -8C-4 -3 -14 -4 -18 -10Z",
        {0xFFF9EE, 0xC9BCD2, 0xFFFFFF}, -2, -3);
    pen.Lit("M-20 -31C-28 -33 -33 -24 -32 -18C-28 -14 -21 -16 -18 -20Z", {0x6A5A6A, 0x4A3A52}, -1,
            -1);
    pen.Fill(Path::Ellipse({-18, -30}, 5, 2.4f), 0x5A4A5A);
}

// Body, neck, head and ear share one set of tones, so that the separate shapes read as one coat.
// The legs take the shade colour as a flat line, which sets them back behind the body.
void Deer(Pen pen) {
    constexpr Tones kCoat{0xC98A5A, 0x8A5444, 0xE6B488};
    pen.Line("M-15 -28L-17 0M-9 -28L-8 0M15 -30L12 -14L15 0M21 -32L20 -14L23 0", 0x8A5444, 3.2f);
    pen.Lit(
        "M-22 -44C-10 -50 12 -48 22 -46C30 -42 28 -28 20 -26C6 -24 -8 -24 -18 -26"
        "C-26 -30 -28 -40 -22 -44Z",
        kCoat, -2, -3);
    pen.Lit("M-12 -46C-18 -56 -20 -64 -22 -70L-32 -66C-32 -54 -28 -40 -22 -32Z", kCoat, -2, 0);
    pen.Lit(
        "M-20 -74C-26 -79 -33 -77 -36 -72L-47 -65C-49 -61 -45 -58 -40 -59L-28 -61"
        "C-21 -62 -18 -68 -20 -74Z",
        kCoat, -1, -2);
    pen.Lit("M-20 -74C-14 -82 -9 -82 -7 -81C-8 -75 -14 -71 -19 -71Z", kCoat, -1, -1);
    // One path with three strokes: the main beam and two branches that start on or near it. If the
    // beam moves, the branches have to move with it.
    pen.Line(
        "M-25 -76C-24 -88 -16 -92 -14 -102M-23 -85C-28 -90 -29 -95 -28 -101M-18 -92"
        "C-12 -92 -8 -96 -7 -100",
        0x9A6A50, 2.4f);
    pen.Fill(Path::Circle({-31, -69}, 1.7f), kEye);
    pen.Fill("M24 -45C30 -46 31 -40 27 -36Z", 0xFFF1DC);
    // The first spot names its type and the others don't need to: the type of the list is deduced
    // from it, and bare pairs alone wouldn't compile.
    for (Point spot : {Point{4, -42}, {12, -40}, {8, -35}, {-2, -37}, {17, -35}}) {
        pen.Fill(Path::Circle(spot, 1.6f), 0xFFE9CC);
    }
}

// The tail comes first, since the body covers its root, and its pale tip has to follow before the
// body does. The head is drawn over the neck, where the body ends at y -38.
void Fox(Pen pen) {
    Tones coat = Fur(0xE8824A);
    pen.Lit("M12 0C34 2 42 -16 34 -34C46 -22 48 6 22 8C14 8 8 4 12 0Z", coat, -2, -2);
    pen.Fill("M34 -34C42 -26 44 -18 42 -11C38 -14 34 -18 35 -24Z", 0xFFF6E6);
    pen.Lit("M-12 0C-16 -16 -14 -30 -6 -38H8C18 -26 20 -8 17 0Z", coat, -2, -1);
    pen.Fill("M-12 0C-14 -12 -12 -26 -6 -34C2 -24 2 -8 -1 0Z", 0xFFF6E6);
    pen.Lit("M-24 -40L-20 -62L-10 -52H0L10 -62L13 -40C8 -30 0 -28 -6 -27C-12 -28 -20 -30 -24 -40Z",
            coat, -1, -2);
    // The two cheeks meet at the chin, at -6 -27, a point of the head's own outline. They start
    // from its outer corners, -24 -40 and 13 -40, so these numbers have to change together with
    // the head.
    pen.Fill(
        "M-24 -40C-18 -38 -12 -34 -6 -27C-14 -28 -20 -31 -24 -40ZM13 -40C6 -38 0 -34 -6 -27"
        "C2 -28 9 -31 13 -40Z",
        0xFFF6E6);
    pen.Fill(Path::Circle({-13, -43}, 1.8f), kEye);
    pen.Fill(Path::Circle({2, -43}, 1.8f), kEye);
    pen.Fill(Path::Ellipse({-6, -30}, 2.4f, 1.8f), kEye);
}

// The tail is a plain line in the caller's colour, while body and head are lit with the tones made
// from it.
void Cat(Pen pen, Colour colour) {
    Tones coat = Fur(colour);
    pen.Line("M14 -4C34 0 38 -14 30 -26", colour, 5);
    pen.Lit("M-12 0C-16 -14 -10 -30 0 -32C14 -30 22 -12 17 0Z", coat, -2, -2);
    pen.Lit("M-18 -36L-17 -53L-8 -46H2L10 -54L12 -37C10 -27 -16 -26 -18 -36Z", coat, -1, -2);
    pen.Own(0.6f).Fill(Path::Ellipse({-9, -38}, 2.2f, 2.8f), 0xF6D45E);
    pen.Own(0.6f).Fill(Path::Ellipse({3, -38}, 2.2f, 2.8f), 0xF6D45E);
    // The pupils are 0.9 wide and 2.4 high on yellow of 2.2 by 2.8. That leaves yellow on both
    // sides and makes them slits, so the yellow has to be there first.
    pen.Fill(Path::Ellipse({-9, -38}, 0.9f, 2.4f), kEye);
    pen.Fill(Path::Ellipse({3, -38}, 0.9f, 2.4f), kEye);
    pen.Fill(Path::Ellipse({-3, -33}, 1.6f, 1.2f), 0xF2A0A8);
}

// The ears reach down to y -28 and -30, where the head, drawn last of the large shapes, covers
// their roots. The pale tail sits on the right edge of the body and so comes after it.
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
    // Replaces this function's own copy of the pen, so that all that follows uses it.
    pen = pen.Below(120);
    constexpr Tones kCoat{0xEDBD6A, 0xB47C48, 0xF9DC9E};
    pen.Line("M-12 -44L-14 0M-5 -44L-5 0M14 -44L13 0M20 -44L21 0", 0xB47C48, 3.8f);
    pen.Lit(
        "M-18 -56C-8 -64 10 -60 20 -54C26 -48 25 -38 18 -36C6 -34 -8 -35 -15 -38"
        "C-21 -42 -22 -50 -18 -56Z",
        kCoat, -2, -3);
    pen.Lit("M-4 -56C-12 -74 -17 -98 -19 -112L-28 -110C-28 -90 -25 -62 -18 -46Z", kCoat, -2, 0);
    pen.Lit(
        "M-18 -118C-24 -122 -31 -120 -34 -115L-43 -108C-44 -104 -40 -102 -35 -103L-24 -105"
        "C-18 -107 -16 -113 -18 -118Z",
        kCoat, -1, -2);
    pen.Line("M-22 -119L-20 -127M-27 -120L-27 -128", 0xB47C48, 2);
    // The first six lie on the body, the other five climb the neck up to y -102. Nothing here
    // clips them to the coat, so they must move along when its outline changes.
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
    // The far legs, in the skin's shade and something darker still, so that they recede. The near
    // ones belong to the body's outline and cover x -24 to -11 and 22 to 34 at the ground. Of the
    // far ones, that leaves -11 to -8 and 14 to 22 in sight.
    pen.Lit("M-20 0V-30H-8V0ZM14 0V-30H27V0Z", {kSkin.shade, Mix(kSkin.shade, 0x3A2A5A, 0.2f)}, -1,
            0);
    pen.Lit(
        "M-30 -40C-28 -64 20 -66 32 -46C38 -34 34 -12 34 0H22C22 -10 20 -18 14 -20H-6"
        "C-10 -16 -11 -8 -11 0H-24C-24 -14 -30 -26 -30 -40Z",
        kSkin, -3, -4);
    // Head and trunk are one shape. The ear comes after it in a lighter tone, or it would vanish
    // against the same skin.
    pen.Lit(
        "M-18 -60C-30 -68 -46 -60 -47 -46C-48 -30 -44 -18 -50 -8C-46 -2 -40 -4 -39 -10"
        "C-36 -20 -36 -28 -32 -32C-20 -32 -12 -46 -18 -60Z",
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
    // Both humps are part of the back's outline, one between x -13 and -1, the other between 8 and
    // 20.
    pen.Lit(
        "M-24 -44C-20 -50 -15 -50 -13 -56C-10 -66 -4 -66 -1 -56C2 -50 6 -50 8 -56"
        "C11 -66 17 -65 20 -54C28 -48 30 -36 24 -32C8 -28 -10 -28 -20 -32C-26 -36 -28 -40 -24 -44Z",
        kCoat, -2, -3);
    pen.Lit(
        "M-18 -40C-30 -34 -36 -44 -36 -58C-36 -64 -34 -68 -32 -70L-42 -68C-46 -50 -40 -26 -22 -30Z",
        kCoat, -2, 0);
    pen.Lit("M-32 -74C-38 -78 -46 -74 -50 -68C-56 -64 -54 -58 -48 -59C-42 -60 -36 -62 -32 -66Z",
            kCoat, -1, -2);
    // The cloth lies on the finished body. Its upper edge sags from x -14 to 8, from the front of
    // the first hump to the foot of the second.
    pen.Lit("M-14 -54C-8 -46 2 -46 8 -54L12 -38C4 -32 -10 -32 -18 -38Z", {0xD9604E, 0x9A3A48}, -2,
            -1);
    pen.Fill(Path::Circle({-42, -69}, 1.6f), kEye);
}

// The body is seen from the side, while the face looks at the viewer, with eyes at x -34 and -24.
void Lion(Pen pen) {
    constexpr Tones kCoat{0xEDB866, 0xB07A48, 0xF9DA9C}, kMane{0xB8683C, 0x7E4236, 0xD98E56};
    pen.Line("M-12 -22L-13 -2M-4 -22L-4 -2M14 -22L13 -2M21 -24L22 -2", kCoat.shade, 5.4f);
    pen.Line("M24 -36C36 -36 38 -26 35 -18", kCoat.shade, 2.8f);
    pen.Lit(Path::Ellipse({35, -16}, 4, 5), kMane, -1, -1);
    pen.Lit(
        "M-16 -42C-4 -47 14 -46 23 -41C29 -35 27 -22 20 -20C4 -17 -8 -17 -17 -21"
        "C-23 -27 -23 -37 -16 -42Z",
        kCoat, -2, -3);
    // The mane has to come between body and face: it covers the shoulder, and the ears and the
    // face then leave a ring of it in sight.
    pen.Lit(
        "M-22 -60C-12 -62 -4 -52 -6 -42C-6 -30 -14 -22 -24 -23C-36 -22 -42 -32 -41 -42"
        "C-41 -52 -33 -60 -22 -60Z",
        kMane, -2, -3);
    pen.Lit(Path::Circle({-18, -52}, 4), kCoat, -1, -1);
    pen.Lit(Path::Circle({-35, -52}, 4), kCoat, -1, -1);
    pen.Lit("M-38 -44C-37 -53 -19 -53 -17 -44C-16 -36 -21 -30 -28 -30C-35 -30 -39 -36 -38 -44Z",
            kCoat, -1, -2);
    pen.Fill(Path::Ellipse({-30, -35.5f}, 5.6f, 4), 0xFFF1DC);
    pen.Fill("M-33 -39H-28L-30.5 -36Z", kEye);
    pen.Fill(Path::Circle({-34, -43}, 1.6f), kEye);
    pen.Fill(Path::Circle({-24, -43}, 1.6f), kEye);
}

void Zebra(Pen pen) {
    constexpr Tones kCoat{0xFBF6EE, 0xB9B2C4, 0xFFFFFF};
    constexpr Colour kStripe = 0x4A4458;
    pen.Line("M-13 -26L-15 -4M-7 -26L-6 -4M14 -26L13 -4M20 -28L22 -4", kCoat.shade, 4);
    // The hoofs go on where the legs of the line before end, at y -4. Both lines need the same
    // four x there, -15, -6, 13 and 22, and the same width.
    pen.Line("M-15 -4V0M-6 -4V0M13 -4V0M22 -4V0", kStripe, 4);
    pen.Line("M25 -42C32 -38 31 -30 30 -24", kStripe, 2.6f);
    pen.Lit(
        "M-20 -44C-10 -49 12 -47 22 -46C29 -42 28 -28 20 -26C6 -23 -8 -23 -17 -26"
        "C-24 -30 -26 -40 -20 -44Z",
        kCoat, -2, -3);
    pen.Lit("M-12 -46C-18 -56 -20 -62 -23 -68L-33 -63C-32 -50 -28 -38 -21 -32Z", kCoat, -2, 0);
    pen.Lit(
        "M-20 -72C-26 -77 -33 -75 -36 -70L-46 -60C-48 -56 -44 -53 -39 -54L-28 -58"
        "C-21 -60 -18 -66 -20 -72Z",
        kCoat, -1, -2);
    pen.Fill("M-47 -59C-48 -55 -44 -53 -40 -54L-41 -61Z", kStripe);
    pen.Line("M-21 -74C-15 -68 -11 -58 -8 -48", kStripe, 4);
    pen.Lit("M-23 -73L-22 -81L-17 -75Z", kCoat, -1, -1);
    // All the stripes in one path: three across the neck, five down the body and one on the head.
    // They come after these three shapes, and their ends are fitted to the outlines by their
    // numbers alone.
    pen.Line(
        "M-24 -64L-15 -62M-27 -56L-13 -55M-25 -47L-10 -49M-12 -47L-14 -33M-4 -48L-6 -30M4 -47L3 -30"
        "M12 -46L12 -31M20 -45L20 -33M-31 -74L-28 -66",
        kStripe, 2.4f);
    pen.Fill(Path::Circle({-31, -67}, 1.5f), kEye);
}

void Cow(Pen pen) {
    constexpr Tones kCoat{0xFFF6E9, 0xC9B8C2, 0xFFFFFF};
    constexpr Colour kPatch = 0x9A6450;
    pen.Line("M-16 -20V0M-9 -20V0M15 -20V0M22 -20V0", kCoat.shade, 4.6f);
    pen.Line("M27 -38C34 -32 33 -22 32 -16", kCoat.shade, 2.4f);
    pen.Lit(
        "M-22 -42C-10 -46 18 -45 26 -42C31 -36 30 -20 22 -18C6 -15 -12 -15 -20 -18"
        "C-27 -24 -28 -38 -22 -42Z",
        kCoat, -2, -3);
    // Two patches in one path, one on the back and one at the hind leg. They follow the body and
    // come before the head, which may then lie over them.
    pen.Fill(
        "M-6 -44C4 -45 10 -44 14 -43C14 -32 2 -28 -4 -34C-8 -38 -8 -42 -6 -44ZM18 -17"
        "C16 -26 26 -30 29 -28C28 -22 26 -19 22 -18Z",
        kPatch);
    pen.Fill(Path::Ellipse({14, -16}, 6, 4), 0xF2B0B0);
    pen.Lit(
        "M-22 -50C-28 -54 -38 -52 -40 -46L-43 -34C-43 -28 -34 -27 -31 -31L-20 -38"
        "C-17 -42 -18 -48 -22 -50Z",
        kCoat, -1, -2);
    // Ends with the same curve as the head, from -20 -38 back to -22 -50, so that the patch meets
    // the edge exactly. Change both together.
    pen.Fill("M-22 -50C-26 -52 -30 -52 -32 -51C-32 -44 -26 -40 -20 -38C-17 -42 -18 -48 -22 -50Z",
             kPatch);
    pen.Fill("M-43 -36C-44 -28 -36 -26 -32 -30C-34 -36 -39 -38 -43 -36Z", 0xF2B0B0);
    pen.Lit("M-20 -50C-14 -54 -10 -52 -9 -48C-13 -45 -18 -45 -20 -46Z", kCoat, -1, -1);
    pen.Line("M-26 -52C-28 -58 -25 -60 -23 -60M-36 -51C-40 -56 -38 -59 -36 -60", 0xD9C4A4, 2.6f);
    pen.Fill(Path::Circle({-36, -44}, 1.7f), kEye);
}

void PolarBear(Pen pen) {
    constexpr Tones kCoat{0xFBF9F2, 0xB4C0DA, 0xFFFFFF};
    // The far legs, darker than the coat. The near ones in the body's outline hide them in part,
    // so that at the ground x -12 to -4 and 16 to 22 stay in sight.
    pen.Lit("M-16 0V-22H-4V0ZM16 0V-22H28V0Z", {kCoat.shade, 0x9AA8C8}, -1, 0);
    pen.Lit(
        "M-24 -34C-18 -50 20 -52 32 -38C38 -28 36 -12 34 0H22C22 -8 20 -14 14 -16H-8"
        "C-12 -12 -12 -6 -12 0H-24C-23 -12 -28 -22 -24 -34Z",
        kCoat, -3, -3);
    pen.Lit(
        "M-22 -46C-30 -50 -40 -48 -44 -40L-54 -32C-57 -27 -52 -23 -47 -24L-34 -25"
        "C-24 -24 -14 -32 -16 -40Z",
        kCoat, -2, -3);
    pen.Lit(Path::Circle({-27, -47}, 4), kCoat, -1, -1);
    pen.Fill(Path::Ellipse({-54, -30}, 2.6f, 2.2f), kEye);
    pen.Fill(Path::Circle({-42, -38}, 1.6f), kEye);
}

// The tail goes behind the body and the front flipper over it, all in the same tones. The lighting
// of the flipper's edge is what sets it off from the body.
void Seal(Pen pen) {
    constexpr Tones kSkin{0x8496B4, 0x55668E, 0xB0BED4};
    pen.Lit("M24 -4C34 -12 42 -12 46 -8C42 -4 44 2 40 4C34 4 28 2 24 -4Z", kSkin, -1, -1);
    pen.Lit(
        "M-30 -34C-34 -44 -22 -50 -14 -44C-6 -38 -6 -24 6 -18C18 -14 28 -8 32 0C14 4 -14 4 -20 0"
        "C-26 -8 -18 -22 -22 -28Z",
        kSkin, -2, -3);
    pen.Lit("M-8 -6C-14 0 -20 4 -26 3C-24 -4 -18 -10 -12 -12Z", kSkin, -1, -1);
    pen.Fill(Path::Ellipse({-29, -36}, 3.4f, 2.6f), 0xC9D4E4);
    pen.Fill(Path::Circle({-31, -37.5f}, 1.5f), kEye);
    pen.Fill(Path::Circle({-22, -41}, 1.8f), kEye);
}

// The neck is a line whose ends are both covered: the body hides the lower one at -8 -50, and the
// head, around -15 -82, the upper one at -14 -80.
void Heron(Pen pen) {
    constexpr Tones kFeathers{0x9AAECB, 0x64799E, 0xC9D6E8};
    pen.Line("M0 -36V0M7 -36V0", 0xC9925A, 2);
    pen.Line("M-8 -50C-20 -56 -8 -68 -14 -80", 0xE9EEF4, 4.4f);
    pen.Lit("M-12 -50C-4 -60 12 -56 32 -36C22 -32 4 -30 -4 -34C-12 -38 -15 -44 -12 -50Z", kFeathers,
            -2, -3);
    pen.Fill(Path::Ellipse({-15, -82}, 5.4f, 4.2f), 0xE9EEF4);
    pen.Fill("M-18 -84L-38 -79L-18 -80Z", 0xF0A24E);
    pen.Line("M-16 -85C-8 -88 -2 -86 4 -82", 0x4A4E6A, 2);
    pen.Fill(Path::Circle({-17, -83}, 1.1f), kEye);
}

// The body ends at y 0, while the tail hangs down to 22, so the origin is the place where the bird
// sits.
void Toucan(Pen pen) {
    constexpr Tones kFeathers{0x4A4468, 0x2E2A48, 0x6E6890};
    pen.Lit("M8 -10L16 22L6 20L0 -6Z", kFeathers, -1, -1);
    pen.Lit("M-12 -36C-16 -20 -10 0 4 0C18 -4 16 -24 6 -36C2 -44 -10 -46 -12 -36Z", kFeathers, -2,
            -2);
    pen.Fill("M-12 -36C-15 -24 -10 -16 -4 -18C2 -22 0 -34 -2 -38C-6 -42 -11 -40 -12 -36Z",
             0xFFF1C4);
    pen.Own(0.3f).Lit("M-9 -42C-20 -50 -38 -46 -42 -30C-34 -34 -20 -32 -10 -32Z",
                      {0xF6A23C, 0xD9603A, 0xFFD35E}, -1, -2);
    // The tip begins at -42 -30, the point of the beak, and has to follow it.
    pen.Fill("M-42 -30C-41 -35 -39 -39 -36 -42L-34 -33Z", kEye);
    pen.Fill(Path::Circle({-5, -38}, 3.2f), 0x74C0E6);
    pen.Fill(Path::Circle({-5, -38}, 1.5f), kEye);
}

void Owl(Pen pen) {
    constexpr Tones kFeathers{0xA87C58, 0x6E4A48, 0xCFA680};
    pen.Lit("M-16 -38L-18 -52L-8 -46H8L18 -52L16 -38C22 -20 16 0 0 0C-16 0 -22 -20 -16 -38Z",
            kFeathers, -2, -3);
    pen.Fill("M-10 -24C-12 -10 -6 -3 0 -3C6 -3 12 -10 10 -24C4 -20 -4 -20 -10 -24Z", 0xF0D8B4);
    // Both eyes are the same around x 0. Their discs shrink from 7 to 4.6 to 2.6 and must be drawn
    // in that order, or the largest would hide the others. With a radius of 7 at x -7 and 7, the
    // outer ones just touch in the middle.
    for (float x : {-7, 7}) {
        pen.Own(0.5f).Fill(Path::Circle({x, -34}, 7), 0xFFF1DC);
        pen.Own(0.5f).Fill(Path::Circle({x, -34}, 4.6f), 0xF6B63C);
        pen.Fill(Path::Circle({x, -34}, 2.6f), kEye);
    }
    pen.Fill("M-3 -31H3L0 -25Z", 0xE58A3A);
}

// One leg stands at y 0, the other is bent and ends at -16. The neck line and the round head have
// the same flat colour, so they join without a seam at -16 -84.
void Flamingo(Pen pen, Colour feathers) {
    Tones tones = Fur(feathers);
    pen.Line("M0 -34V0M5 -34L9 -18L3 -16", Mix(feathers, 0xA03A5A, 0.3f), 2.2f);
    pen.Line("M-8 -46C-22 -52 -22 -62 -14 -68C-6 -74 -8 -84 -16 -84", feathers, 5);
    pen.Lit("M-14 -46C-10 -56 8 -56 24 -44C18 -36 4 -30 -4 -32C-12 -34 -16 -40 -14 -46Z", tones, -2,
            -2);
    // The wing takes the light tone as its base and the base as its shade, one step lighter than
    // the body, and so stands out from it.
    pen.Lit("M-2 -46C8 -50 18 -48 30 -40C20 -34 8 -34 0 -38Z", {tones.light, tones.base}, -1, -1);
    pen.Fill(Path::Circle({-16, -84}, 4.6f), feathers);
    pen.Fill("M-19 -87L-28 -82L-27 -75L-24 -80L-18 -80Z", 0xFFF1DC);
    pen.Fill("M-28 -82L-27 -75L-24.5 -79Z", kEye);
    pen.Fill(Path::Circle({-16, -85}, 1.2f), kEye);
}

// Swims, so it has no feet: the pale ellipse at y 3 lies under the body, on the water line. The
// head is nothing but the upper end of the neck line at -25 -50, where beak and eye are set.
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

// The feet come first, so that the body hides where they begin. Belly and face are one pale shape
// with two arches at the top, one around each eye.
void Penguin(Pen pen) {
    pen.Fill("M-10 0C-14 -3 -4 -5 -1 0ZM2 0C4 -5 14 -3 10 0Z", 0xF0A03E);
    pen.Lit(
        "M-15 -4C-19 -22 -14 -38 -10 -44C-9 -56 10 -56 11 -44C16 -36 19 -20 15 -4C10 1 -10 1 -15 -4"
        "Z",
        {0x45507A, 0x2C3358}, -2, -2);
    pen.Fill(
        "M-12 -6C-14 -20 -11 -32 -7 -38C-8 -46 -1 -48 0 -43C2 -47 7 -46 6 -38C11 -30 12 -16 9 -6"
        "C4 -2 -8 -2 -12 -6Z",
        0xFFFBF2);
    pen.Fill("M-4 -41L-8 -37L0 -36Z", 0xF0A03E);
    pen.Fill(Path::Circle({-5, -43}, 1.5f), kEye);
    pen.Fill(Path::Circle({4, -43}, 1.5f), kEye);
    // The wing repeats the two tones of the body, which have to be changed in both places.
    pen.Lit("M14 -34C22 -26 23 -18 20 -13C16 -18 14 -24 13 -30Z", {0x45507A, 0x2C3358}, -1, -1);
}

// Lies around the origin instead of standing on it. Flippers and head come before the shell, which
// covers their inner ends, and the lines of the pattern go on top of it.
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

// The tail begins at x 58 and the body reaches to 70, so drawing the body second hides the joint.
// Belly, the lines on it and the flipper then follow on the body.
void Whale(Pen pen) {
    constexpr Tones kSkin{0x5E7CA6, 0x3A5080, 0x93B0CE};
    pen.Lit("M58 -8C76 -12 84 -26 100 -30C96 -18 92 -10 84 -6C94 0 100 8 102 18C88 14 76 4 58 2Z",
            kSkin, -1, -2);
    pen.Lit(
        "M-84 -4C-84 -34 -40 -42 -4 -36C28 -30 48 -14 70 -8C72 -4 70 0 66 2C40 10 10 24 -24 24"
        "C-58 24 -84 16 -84 -4Z",
        kSkin, -2, -4);
    pen.Fill("M-82 2C-60 10 -30 8 4 10C-10 20 -40 24 -56 20C-72 16 -80 10 -82 2Z", 0xDCE6F0, 0.85f);
    pen.Line("M-66 9C-50 13 -34 12 -20 11M-58 15C-46 18 -34 17 -24 15", kSkin.shade, 1.6f, 0.5f);
    pen.Lit("M-14 10C-8 24 4 36 18 38C20 28 10 14 2 8Z", kSkin, -1, -2);
    pen.Fill(Path::Circle({-58, -6}, 2.2f), kEye);
}

// The tones are those of Whale, written out again, so a new skin colour has to be set in both. The
// flat white ellipses at y 4 and 9 come last, over the end of the stem, which seems to rise from
// the water.
void WhaleTail(Pen pen) {
    pen.Lit(
        "M-9 4C-6 -14 -8 -26 -14 -34C-28 -34 -42 -42 -46 -56C-28 -58 -10 -54 0 -42"
        "C10 -54 28 -58 46 -56C42 -42 28 -34 14 -34C8 -26 6 -14 9 4Z",
        {0x5E7CA6, 0x3A5080, 0x93B0CE}, -3, -3);
    pen.Fill(Path::Ellipse({0, 4}, 28, 4), 0xFFFFFF, 0.45f);
    pen.Fill(Path::Ellipse({-4, 9}, 44, 3), 0xFFFFFF, 0.2f);
}

// Tail and fins go under the body, which hides their roots. The stripe runs from y -12 to 12,
// about the height of the body at that place, so a slimmer body needs a shorter stripe.
void Fish(Pen pen, Colour scales, Colour stripes) {
    Tones tones = Fur(scales);
    pen.Lit("M14 0L32 -13C28 -4 28 4 32 13Z", tones, -1, -1);
    pen.Lit("M-6 -12C0 -22 12 -22 16 -14L10 -6ZM-2 12C4 18 10 18 12 14L8 7Z", tones, -1, -1);
    pen.Lit("M-26 0C-18 -15 6 -17 20 0C6 17 -18 15 -26 0Z", tones, -2, -3);
    pen.Fill("M-8 -12C-4 -4 -4 4 -8 12L-1 12.5C3 4 3 -4 -1 -12.5Z", stripes);
    pen.Fill(Path::Circle({-16, -3}, 2.8f), 0xFFFFFF);
    // Sits 0.6 further left than the white, so that the fish looks where it swims.
    pen.Fill(Path::Circle({-16.6f, -3}, 1.6f), kEye);
}

// The caller's one colour gives the glow, the arms and, mixed darker and lighter, the tones of the
// bell.
void Jellyfish(Pen pen, Colour glow) {
    pen.Own().Glow({0, -10}, 52, glow, 0.4f);
    Tones tones{glow, Mix(glow, 0x4A3A8A, 0.3f), Mix(glow, 0xFFFFFF, 0.5f)};
    for (float x : {-12, -4, 4, 12}) {
        Path arm;
        // The arms in the middle are the longest: at x 4 or -4 the end is at 44 - 16 / 14, about
        // 42.9, at 12 or -12 about 33.7. As x is a float, the division keeps its fraction. All
        // bend the same way, and the bell drawn afterwards covers their tops at y 0.
        arm.Move({x, 0}).Curve({x - 8, 16}, {x + 9, 26}, {x - 1, 44 - x * x / 14});
        pen.Line(arm, glow, 2.4f, 0.7f);
    }
    pen.Lit("M-22 2C-24 -32 24 -32 22 2C16 -3 12 4 7 0C3 4 -3 4 -7 0C-12 4 -16 -3 -22 2Z", tones,
            -3, -3);
}

// Draws none for a count of 0. The places repeat after six, and each gull is a tenth smaller than
// the one before: the sixth has size 0.5, and the seventh is back at the first place with 0.4.
// Sizes stay above 0 for up to ten gulls.
void Gulls(Pen pen, int count) {
    constexpr Point kPlaces[] = {{0, 0}, {34, -16}, {58, 6}, {-30, -22}, {20, 24}, {82, -20}};
    for (int i = 0; i < count; ++i) {
        Pen at = pen.At(kPlaces[i % 6].x, kPlaces[i % 6].y, 1 - 0.1f * i);
        at.Fill("M-15 -5C-9 -10 -3 -7 0 0C4 -7 10 -10 16 -5C10 -5 4 -1 0 4C-4 -1 -9 -5 -15 -5Z",
                0xFFFFFF, 0.85f);
    }
}

}   // namespace Painting
