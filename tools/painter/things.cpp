/*
 * Draws small objects such as lamps, boats, a train and garden furniture from fixed outlines.
 * Coordinates are the pen's own with y growing downwards, so most things rise into negative y from
 * an origin at their foot. Parts are painted from back to front, and the order of the calls
 * decides what hides what. The bridge and the strings run between two given points instead, with
 * their sag worked out from a curve.
 */
#include "tools/painter/things.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>

#include "tools/painter/materials.h"

namespace Painting {

void Lantern(Pen pen) {
    Pen own = pen.Own(0.9f);
    // The glow lies behind the post and glass, centred on the glass between -78 and -52.
    own.Glow({0, -66}, 92, 0xFFD57A, 0.75f);
    pen.Line("M0 0V-52", 0x4A4A5E, 5);
    pen.Fill("M-12 -52H12L9 -46H-9Z", 0x4A4A5E);
    own.Lit("M-11 -52L-14 -78H14L11 -52Z", {0xFFDF8F, 0xF5B03E, 0xFFF6D6}, -2, 0);
    pen.Fill("M-18 -77C-12 -92 12 -92 18 -77Z", 0x4A4A5E);
    pen.Fill(Path::Circle({0, -92}, 4), 0x4A4A5E);
}

void Sailboat(Pen pen, Colour sail) {
    pen = pen.Below(92);
    // Foam on the water goes first, so the hull painted last covers its upper part.
    pen.Fill("M-46 12C-20 18 24 18 46 12L40 30C20 34 -20 34 -40 30Z", 0xFFFFFF, 0.22f);
    pen.Lit("M-2 -92C30 -62 40 -30 38 -6H-2Z", {0xFFF8EA, 0xDCC8B4}, -4, 0);
    // The shade is mixed from the sail's own colour, so whatever colour is passed gets a matching
    // dark side.
    pen.Lit("M-8 -78C-26 -52 -34 -28 -34 -6H-8Z", {sail, Mix(sail, 0x8A2A3A, 0.35f)}, -3, 0);
    // The mast stands in the gap between the sails, whose inner edges are at -8 and -2.
    pen.Line("M-5 -94V2", 0x7A5640, 3.4f);
    pen.Lit("M-48 0H48C44 14 36 20 24 20H-26C-38 20 -46 12 -48 0Z", {0xB87A50, 0x7F4F38, 0xD9A67E},
            -2, -4);
}

void StoneLantern(Pen pen) {
    pen.Lit("M-17 0V-7H17V0Z", kStone, -2, -2);
    pen.Lit("M-7 -6L-5 -32H5L7 -6Z", kStone, -2, 0);
    pen.Lit("M-15 -32L-12 -38H12L15 -32Z", kStone, -2, -1);
    // The opening rests on the plate's top at -38. Its upper end lies under the roof, which
    // therefore has to come next.
    Window(pen, -9, -54, 18, 16, 2);
    pen.Lit("M-25 -52C-14 -56 -8 -62 -5 -70H5C8 -62 14 -56 25 -52L22 -48H-22Z", kStone, -2, -2);
    pen.Fill(Path::Circle({0, -73}, 4.5f), kStone.base);
}

void Rowboat(Pen pen, Colour hull) {
    pen.Fill("M-38 10C-16 16 20 16 38 10L34 20C16 24 -16 24 -34 20Z", 0xFFFFFF, 0.2f);
    pen.Lit("M-42 -8C-26 -2 26 -2 44 -10C42 6 34 14 20 14H-20C-34 14 -42 4 -42 -8Z", Painted(hull),
            -2, -3);
    // The near edge repeats the hull's upper curve exactly, and the flatter far edge opens a view
    // into the boat. Change one curve and the other has to follow, or a gap shows.
    pen.Lit("M-42 -8C-26 -2 26 -2 44 -10C28 -14 -26 -13 -42 -8Z", kWood, -1, -1);
    pen.Line("M-8 -16L16 16", 0xD5A77C, 2.8f);
    pen.Lit(Path::Ellipse({18, 18}, 4, 7), kWood, -1, -1);
}

void Balloon(Pen pen, Colour stripes, Colour cloth) {
    pen.Line("M-9 -12L-6 8M9 -12L6 8", 0x7A5640, 1.4f);
    // Three outlines share their top and bottom and narrow from 43 to 30 to 12 on either side.
    // Painted one over the other, they leave upright stripes.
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
    // Tilts all that follows by 12 degrees about the foot of the pole.
    pen = pen.At(0, 0, 1, 12);
    pen.Line("M0 0V-78", 0xFFF1DC, 3.6f);
    pen.Lit(
        "M-46 -54C-42 -94 42 -94 46 -54C38 -60 32 -60 24 -54C16 -60 8 -60 0 -54"
        "C-8 -60 -16 -60 -24 -54C-32 -60 -38 -60 -46 -54Z",
        Painted(stripes), -3, -3);
    // The pale panel uses the same scallops as the canopy beneath it, so their lower edges
    // coincide.
    pen.Fill(
        "M-24 -54C-22 -74 -12 -83 0 -84C12 -83 22 -74 24 -54C16 -60 8 -60 0 -54"
        "C-8 -60 -16 -60 -24 -54Z",
        0xFFF9EE);
    // Covers the right half of the pale panel, which stays visible just from -24 to 0.
    pen.Fill("M0 -54C-1 -70 -1 -80 0 -84C12 -83 22 -74 24 -54C16 -60 8 -60 0 -54Z", stripes);
    pen.Fill(Path::Circle({0, -86}, 3), 0xFFF1DC);
}

void HayBale(Pen pen) {
    pen.Lit("M-20 0C-28 -8 -28 -30 -20 -36H18C28 -30 28 -6 18 0Z", {0xE9BE62, 0xB98542, 0xF6DB94},
            -3, -3);
    pen.Lit(Path::Ellipse({-18, -18}, 11, 18), {0xF3D080, 0xC9994E}, -1, -2);
    // One line winding inwards on the round end, as rolled straw does.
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
    // Two slats of 6 for the back, with a gap of 2 between them. The seat is wider and goes on
    // afterwards, hiding the joints of the legs at -16.
    for (float y : {-38, -30})
        pen.Lit(Path::Box(-32, y, 64, 6, 2), kWood, -1, -2);
    pen.Lit(Path::Box(-34, -19, 68, 6, 2), kWood, -1, -2);
}

void Fence(Pen pen, float width, Colour paint) {
    // The rails come before the boards, so they show just in the gaps.
    pen.Fill(Path::Box(0, -22, width, 4), Mix(paint, 0x8A6A8A, 0.25f));
    pen.Fill(Path::Box(0, -11, width, 4), Mix(paint, 0x8A6A8A, 0.25f));
    // Boards are 7 wide with gaps of 6, and the last may pass the width by 1 at most. A width of
    // 60 takes boards at 0, 13, 26, 39 and 52, ending at 59.
    for (float x = 0; x <= width - 6; x += 13) {
        Path board;
        board.Move({x, 4}).Line({x, -25}).Line({x + 3.5f, -30}).Line({x + 7, -25});
        pen.Lit(board.Line({x + 7, 4}), {paint, Mix(paint, 0x8A6A8A, 0.35f)}, -1.5f, 0);
    }
}

void Balustrade(Pen pen, float width) {
    // One baluster for every 38 of width: 114 takes three, at 18, 56 and 94, leaving nearly equal
    // room at both ends.
    for (float x = 18; x < width; x += 38) {
        pen.At(x, 0).Lit(
            "M-7 -8C-13 -20 -14 -34 -6 -48C-4 -54 -4 -60 -8 -68H8C4 -60 4 -54 6 -48"
            "C14 -34 13 -20 7 -8Z",
            kCream, -2.5f, 0);
    }
    // Foot and handrail follow the balusters and hide their ends at -8 and -68.
    pen.Lit(Path::Box(-4, -12, width + 8, 14, 3), kCream, -1, -2);
    pen.Lit(Path::Box(-8, -82, width + 16, 17, 5), kCream, -1, -3);
}

void Campfire(Pen pen) {
    Pen own = pen.Own();
    own.Glow({0, -14}, 90, 0xFFB45A, 0.6f);
    pen.Line("M-14 0L12 -7M14 0L-12 -7", 0x7A5040, 5);
    // The flames start at -5, in front of the crossed logs, and the smaller bright one lies inside
    // the larger.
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
    // The band covers the join of the two lower balls, which overlap between -38 and -30, so it
    // has to come after both.
    pen.Lit("M-15 -38C-8 -32 8 -32 15 -38L14 -32C8 -27 -8 -27 -14 -32Z", {0xE46A62, 0xA93B48}, -1,
            -1);
    pen.Fill("M8 -34L16 -16L9 -15L4 -32Z", 0xE46A62);
    pen.Lit(Path::Circle({0, -68}, 12), kSnow, -3, -3);
    pen.Fill("M0 -68L14 -65L0 -64Z", 0xF0913E);
    pen.Fill(Path::Circle({-4, -71}, 1.7f), 0x3B3348);
    pen.Fill(Path::Circle({5, -71}, 1.7f), 0x3B3348);
    pen.Lit("M-14 -77H14V-80H9V-94H-9V-80H-14Z", {0x4A5A86, 0x333E66}, -2, -1);
}

// The engine stands at the pen's place and faces left, with the wagons behind it to the right.
// With no wagons it is drawn alone.
void Train(Pen pen, int wagons, Colour paint) {
    constexpr Colour kIron = 0x3F4258;
    auto wheels = [&](Pen at, std::initializer_list<float> places) {
        for (float x : places)
            at.Lit(Path::Circle({x, -4}, 4.4f), {kIron, 0x2A2A40}, -1, -1);
    };
    for (int i = wagons; i > 0; --i) {
        // Wagons stand 50 apart and are 44 long, which leaves gaps of 6. The coupling starts at
        // -28, just where the wagon in front ends; for the first wagon that is 54 - 28 = 26, the
        // back of the cab.
        Pen wagon = pen.At(4 + 50.0f * i, 0);
        wagon.Line("M-28 -7H-20", kIron, 2.4f);
        // Odd wagons are pale and even ones painted, so the first one contrasts with the engine.
        wagon.Lit("M-22 -5V-25H22V-5Z", Painted(i % 2 ? Colour(0xFFF1DC) : paint), -2, -1);
        wagon.Lit("M-24 -24C-20 -30 20 -30 24 -24Z", {0x6C7088, 0x4A4A62}, -1, -1);
        for (float x : {-17, -5, 7})
            Window(wagon, x, -21, 9, 8, 1.5f);
        wheels(wagon, {-13, 13});
    }
    // The puffs begin above the chimney at -14 and trail back over the wagons, growing while their
    // opacity falls from 0.6 to 0.16.
    for (int i = 0; i < 5; ++i)   // Steam.
        pen.Own(0.5f).Fill(Path::Circle({-14 + i * 13.0f, -42 - i * 6.0f}, 5 + 2.2f * i), 0xFFFFFF,
                           0.6f - 0.11f * i);
    pen.Lit("M6 -5V-30H26V-5Z", Painted(paint), -2, -1);
    pen.Lit("M3 -29H29V-34H3Z", {kIron, 0x2A2A40}, -1, -1);
    Window(pen, 11, -26, 10, 9, 1.5f);
    pen.Lit("M-24 -6V-20C-24 -23 -22 -24 -19 -24H8V-6Z", Painted(paint), -2, -2);
    pen.Lit("M-18 -22L-20 -36H-8L-11 -22Z", {kIron, 0x2A2A40}, -1, -1);
    pen.Fill("M-26 -12L-33 0H-20V-12Z", kIron);
    wheels(pen, {-15, -3, 10, 20});
}

void Steamer(Pen pen, Colour hull) {
    pen.Fill("M-84 8C-30 14 40 14 84 8L78 18C30 24 -30 24 -74 18Z", 0xFFFFFF, 0.22f);
    // Smoke starts over the funnel's right edge and drifts right, away from the bow. It comes
    // before the funnel and so passes behind it.
    for (int i = 0; i < 4; ++i)
        pen.Own(0.5f).Fill(Path::Circle({16 + i * 15.0f, -68 - i * 7.0f}, 7 + 3.0f * i), 0xFFFFFF,
                           0.5f - 0.11f * i);
    pen.Lit("M-48 -26V-42H44V-26Z", kCream, -2, 0);
    pen.Lit("M-62 -10V-26H58V-10Z", kCream, -2, 0);
    pen.Lit("M-2 -42L0 -64H16L14 -42Z", Painted(0xD9604E), -2, 0);
    pen.Fill("M-0.5 -58L0 -64H16L15.5 -58Z", 0x3F4258);
    // Corners of 3.5 on a square of 7 make these windows round.
    for (float x : {-40, -26, -12, 20, 34})
        Window(pen, x, -38, 7, 7, 3.5f);
    for (float x : {-52, -36, -20, -4, 12, 28, 44})
        Window(pen, x, -22, 7, 7, 3.5f);
    // The hull comes after the decks and hides the foot of the lower one.
    pen.Lit("M-88 -14C-60 -9 50 -9 82 -12C80 4 74 12 66 12H-66C-78 10 -86 0 -88 -14Z",
            Painted(hull), -2, -3);
    pen.Line("M-80 -1C-40 3 50 3 77 0", 0xFFF1DC, 2.4f);
    pen.Line("M-60 -26V-60M-60 -58L-84 -16", 0x6A5A6A, 1.6f);
}

void Fountain(Pen pen) {
    Pen own = pen.Own(0.6f);
    // Four jets, two on each side. The inner ones end at 15.4 from the middle, within the upper
    // bowl that is painted over them; the outer ones reach 28.6 and fall past its rim at 24.
    for (float side : {-1, 1}) {
        for (float reach : {14, 26}) {
            Path jet;
            jet.Move({0, -62}).Curve({side * reach * 0.5f, -80}, {side * reach, -70},
                                     {side * reach * 1.1f, -34});
            own.Line(jet, 0xEAF8FC, 3, 0.75f);
        }
    }
    pen.Lit("M-5 -6L-3 -60H3L5 -6Z", kStone, -1, 0);
    pen.Lit("M-24 -42H24C20 -30 8 -28 0 -28C-8 -28 -20 -30 -24 -42Z", kStone, -2, -2);
    own.Fill(Path::Ellipse({0, -42}, 23, 3), 0xBFE6F0);
    pen.Lit("M-46 -14H46L40 2H-40Z", kStone, -2, -3);
    own.Fill(Path::Ellipse({0, -14}, 45, 5), 0xBFE6F0);
    // Drawn over the water's edge, so that the basin keeps a clean stone lip.
    pen.Line(Path::Ellipse({0, -14}, 45, 5), kStone.light, 2);
}

void Swing(Pen pen, float ropes) {
    // The pen's place is the seat, and the ropes rise from it by the given length, closing in from
    // 13 to 11 on either side.
    pen.Line(Path().Move({-13, 0}).Line({-11, -ropes}).Move({13, 0}).Line({11, -ropes}), 0xE9D6B4,
             2.2f);
    pen.Lit(Path::Box(-18, -3, 36, 6, 2), kWood, -1, -1);
}

void Picnic(Pen pen) {
    pen.Lit("M-52 0L-36 -20H46L56 0Z", Painted(0xE8746A), -1, -2);
    // The cross lines slant with the cloth's sides, from -30 at the back to -42 in front, and
    // stand upright at 12. That makes it lie flat on the ground.
    pen.Line("M-46 -7H53M-41 -14H50M-30 -20L-42 0M-10 -20L-16 0M12 -20L12 0M32 -20L38 0", 0xFFF1DC,
             2.4f, 0.6f);
    pen.Line("M-26 -26C-24 -44 2 -44 4 -26", kWood.shade, 3);
    pen.Lit("M-30 -8L-32 -28H10L8 -8Z", kWood, -2, -2);
    pen.Fill("M-32 -28H10V-23H-32Z", 0xFFF1DC);
    pen.Lit(Path::Circle({24, -12}, 5), Painted(0xE4574A), -1, -1);
    pen.Lit(Path::Circle({34, -9}, 5), Painted(0xF5B54A), -1, -1);
}

void Gondola(Pen pen, Colour paint) {
    // The origin is on the cable, so the cabin hangs below it in positive y.
    pen.Line("M-7 0H7M0 0V14", 0x4A4A5E, 2.6f);
    pen.Lit("M-17 14H17L20 24V40C20 44 18 46 14 46H-14C-18 46 -20 44 -20 40V24Z", Painted(paint),
            -2, -2);
    for (float x : {-16, -5, 6})
        Window(pen, x, 21, 9.5f, 11);
}

void Signpost(Pen pen) {
    pen.Lit("M-3 0V-66H3V0Z", kWood, -1, 0);
    pen.Lit("M-6 -60H24L31 -53L24 -46H-6Z", kWood, -1, -2);
    pen.Lit("M8 -41H-20L-27 -35L-20 -29H8Z", kWood, -1, -2);
    pen.Line("M1 -53H19M-15 -35H2", 0xFFF1DC, 2, 0.7f);
}

void Chest(Pen pen) {
    pen.Own().Glow({0, -26}, 56, 0xFFD778, 0.5f);
    pen.Lit("M-28 -24C-32 -48 -26 -54 -18 -54H22C30 -52 32 -40 30 -24Z", kWood, -2, -3);
    // The gold goes between the lid and the front of the box, which then hides its lower part so
    // that it seems to lie inside.
    pen.Own(0.6f).Lit("M-25 -22C-18 -34 -8 -32 -2 -36C8 -34 18 -34 26 -22Z",
                      {0xFFC94E, 0xD98A2E, 0xFFE59A}, -2, -2);
    pen.Lit("M-28 0V-24H30V0Z", kWood, -2, -2);
    pen.Fill("M-28 -12H30V-8H-28ZM-18 0V-24H-13V0ZM15 0V-24H20V0Z", 0xE9B65E);
    pen.Lit(Path::Box(-4, -19, 10, 12, 2), {0xF6CF6A, 0xB9803A}, -1, -1);
}

void Hammock(Pen pen, float width, Colour cloth) {
    // Only the places across scale with the width; the heights are fixed, so a wide hammock hangs
    // no deeper than a narrow one.
    float half = width / 2;
    pen.Line(Path()
                 .Move({-half, -48})
                 .Line({-half * 0.7f, -32})
                 .Move({half * 0.7f, -32})
                 .Line({half, -48}),
             0xE9D6B4, 2.4f);
    Path net;
    // Out along the lower edge and back along the upper one. In the middle they lie at -10 and
    // -23.5, so the cloth is thickest there and runs to points at the ropes.
    net.Move({-half * 0.72f, -34})
        .Curve({-half * 0.4f, -2}, {half * 0.4f, -2}, {half * 0.72f, -34});
    net.Curve({half * 0.4f, -20}, {-half * 0.4f, -20}, {-half * 0.72f, -34});
    pen.Lit(net, Painted(cloth), -2, -3);
    pen.Lit(Path::Ellipse({-half * 0.46f, -22}, 11, 7), {0xFFF9EE, 0xCDB3AE}, -1, -2);
}

void RopeBridge(Pen pen, Point from, Point to, float sag) {
    auto along = [&](float t, float hang) {
        // The factor 4t(1 - t) is 0 at both ends and 1 half way, so hang is exactly how far the
        // middle drops.
        return from + (to - from) * t + Point{0, 4 * hang * t * (1 - t)};
    };
    std::vector<Point> deck, rail;
    for (int i = 0; i <= 12; ++i) {
        deck.push_back(along(i / 12.0f, sag));
        rail.push_back(along(i / 12.0f, sag) - Point{0, 26});
    }
    for (Point post : {from, to})
        pen.Lit(Path::Box(post.x - 3.5f, post.y - 36, 7, 42, 2), kWood, -1, -1);
    // One plank of 10 for each 13 across, but at least six. The distance is signed, so from has to
    // be the left end for the count to grow with the length.
    int planks = std::max(6, int((to.x - from.x) / 13));
    for (int i = 0; i < planks; ++i) {
        // The half step puts each plank in the middle of its share and keeps the first and last
        // clear of the posts' centres.
        Point at = along((i + 0.5f) / planks, sag);
        pen.Line(Path().Move(at).Line(at - Point{0, 26}), 0xE9D6B4, 1.4f, 0.8f);
        pen.Lit(Path::Box(at.x - 5, at.y - 3, 10, 6, 1), kWood, -1, -1);
    }
    pen.Line(Path::Smooth(deck), kWood.shade, 2);
    pen.Line(Path::Smooth(rail), 0xE9D6B4, 2.4f);
}

// A line that hangs between two places, and what hangs on it.
template <typename Hang>
static void String(Pen pen, Point from, Point to, float sag, float step, Hang hang) {
    Point low = (from + to) * 0.5f + Point{0, 2 * sag};
    pen.Line(Path().Move(from).Quad(low, to), 0x6A5A6A, 1.6f);
    // At least two parts, so at least one thing hangs. A span of 100 with a step of 22 gives four
    // parts and three things, as the loop leaves both ends free.
    int count = std::max(2, int(std::abs(to.x - from.x) / step));
    for (int i = 1; i < count; ++i) {
        float t = i / float(count), u = 1 - t;
        // The same curve as the line, worked out by hand, so that things touch it. They are evenly
        // spaced across because the control point lies midway.
        Point at = from * (u * u) + low * (2 * u * t) + to * (t * t);
        hang(pen.At(at.x, at.y), i);
    }
}

void Bunting(Pen pen, Point from, Point to, float sag) {
    constexpr Colour kCloths[] = {0xF0917A, 0xFFF1DC, 0x74AEE6, 0xFFC23D};
    String(pen, from, to, sag, 22,
           [&](Pen at, int i) { at.Lit("M-7 0H7L0 15Z", Painted(kCloths[i % 4]), -1, -1); });
}

void LanternString(Pen pen, Point from, Point to, float sag) {
    constexpr Colour kPapers[] = {0xF58A6A, 0xFFC95A, 0xF2A0B4};
    String(pen, from, to, sag, 44, [&](Pen at, int i) {
        Pen own = at.Own(0.85f);
        // Laid down before the paper, so the light spreads from behind it.
        own.Glow({0, 13}, 30, 0xFFD06A, 0.5f);
        own.Lit("M-5 3H5C11 6 11 20 5 23H-5C-11 20 -11 6 -5 3Z", Painted(kPapers[i % 3]), -1.5f,
                -2);
        // The caps come last and cover the paper's upper and lower ends, at 3 and 23.
        at.Fill("M-4 1H4V4H-4ZM-4 22H4V25H-4Z", 0x6A4A5A);
    });
}

}   // namespace Painting
