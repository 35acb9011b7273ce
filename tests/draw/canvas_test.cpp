/*
 * Builds small component trees, draws them through Canvas and checks single pixels of the captured
 * image, the triangle runs, or what ChangingPicture makes of them. A test fills a Drawing through
 * Square or Add, calls Draw and reads colours with At. ChangingPicture is handed the runs of a
 * Canvas after DrawTree and is read row by row instead. Places are in canvas units from the middle
 * of the screen, y upwards, on a black ground.
 */
#include "engine/draw/canvas.h"

#include <gtest/gtest.h>

#include "engine/core/screen.h"
#include "engine/draw/line.h"
#include "engine/draw/picture.h"
#include "engine/draw/shape.h"
#include "engine/ui/scroll_view.h"
#include "tests/test_stage.h"

namespace {

// One pixel for each canvas unit.
struct Drawing : TestStage {
    // At relies on this size: its 320 and 568 are half of 640 and 1136.
    Drawing() { Screen::Set({640, 1136}); }

    Shape& Square(Component& in, Vec2 at, float side, uint32_t rgb) {
        Shape& shape = in.Add<Shape>();
        shape.position = at;
        shape.size = {side, side};
        shape.color = Color::Hex(rgb);
        return shape;
    }
    Image Draw() {
        Canvas canvas;
        canvas.DrawTree(TheWorld().Root());
        return canvas.Capture();
    }
    // Turns {25, 0} into pixel (345, 568) and {30, 30} into (350, 538), then packs it as 0xRRGGBB
    // without alpha. For greys the lowest byte alone is the brightness, hence the & 255 in the
    // callers.
    static uint32_t At(const Image& image, Vec2 place) {
        const uint8_t* p =
            image.At(static_cast<int>(320 + place.x), static_cast<int>(568 - place.y));
        return p[0] << 16 | p[1] << 8 | p[2];
    }
};

TEST(Canvas, DrawsByLayerThenOrderThenTree) {
    struct Case {
        std::optional<Sorting> first, second;
        bool secondOnTop;
    };
    // Red is added first and blue second, so with equal sorting blue wins as the later one in the
    // tree. The fourth row shows that the layer is compared before the order: UI2 with -3 still
    // lies over UI with 9.
    const Case cases[] = {
        {{}, {}, true},
        {Sorting{Layer::UI, 0}, {}, false},
        {Sorting{Layer::UI, 2}, Sorting{Layer::UI, 1}, false},
        {Sorting{Layer::UI, 9}, Sorting{Layer::UI2, -3}, true},
        {Sorting{Layer::Default, 0}, {}, true},   // The same place as the tree's own.
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(&c - cases);
        Drawing drawing;
        drawing.Square(drawing.TheWorld().Root(), {}, 50, 0xFF0000).sorting = c.first;
        drawing.Square(drawing.TheWorld().Root(), {}, 50, 0x0000FF).sorting = c.second;
        EXPECT_EQ(Drawing::At(drawing.Draw(), {}), c.secondOnTop ? 0x0000FFu : 0xFF0000u);
    }
}

TEST(Canvas, ClipsAndFadesWhatStandsInside) {
    for (float turned : {0.0f, 45.0f}) {
        SCOPED_TRACE(turned);
        Drawing drawing;
        Component& frame = drawing.Add("frame");
        frame.size = {40, 40};
        frame.rotation = turned;
        frame.clips = true;
        frame.alpha = 0.5f;
        drawing.Square(frame, {}, 200, 0xFFFFFF);
        Image image = drawing.Draw();
        EXPECT_NEAR(Drawing::At(image, {}) & 255, 128, 1);
        // Half the side is 20, so {25, 0} lies outside the upright frame. Turned by 45 degrees,
        // the corner is 20 * 1.414 = 28.3 away and covers it. {30, 30} is 42 from the middle and
        // outside both times.
        EXPECT_EQ(Drawing::At(image, {30, 30}), 0u);
        EXPECT_EQ(Drawing::At(image, {25, 0}) != 0, turned == 45);   // The corner reaches there.
    }
}

// A list's rows go out evenly towards the edges beyond which more follow.
TEST(Canvas, FadesAListsRowsTowardsItsEdge) {
    Drawing drawing;
    ScrollView& list = drawing.Add<ScrollView>();
    list.size = {100, 200};
    list.fades = {0, 40, 0, 40};
    list.content->size = {100, 1000};
    drawing.Square(*list.content, {}, 1000, 0xFFFFFF);
    const auto brightness = [&](float y) { return Drawing::At(drawing.Draw(), {0, y}) & 255; };
    // The list spans y from -100 to 100. At its start nothing precedes the upper edge, so even 10
    // units from it the rows keep full brightness. Below, -80 is 20 units from the edge, 20 / 40 *
    // 255 = 127, and -97 gives 3 / 40 * 255 = 19.
    EXPECT_EQ(brightness(90), 255u);
    EXPECT_NEAR(brightness(-80), 127, 6);
    EXPECT_NEAR(brightness(-97), 19, 6);
    list.SetScrollPosition({0, 0.5f});
    EXPECT_NEAR(brightness(80), 127, 6);
    EXPECT_EQ(brightness(0), 255u);
    EXPECT_EQ(brightness(101), 0u);
}

// Triangles that are cut at the screen's edge still meet without a gap.
TEST(Canvas, SoftensAFlatEllipseEvenly) {
    Drawing drawing;
    Component& root = drawing.TheWorld().Root();
    drawing.Square(root, {}, 400, 0xFFFFFF);
    Shape& shadow = drawing.Square(root, {}, 0, 0x000000);
    shadow.size = {260, 26};
    shadow.form = Shape::Form::Ellipse;
    shadow.blur = 9;
    shadow.alpha = 0.3f;
    const Image image = drawing.Draw();
    // The sweep passes both ends of the ellipse at 130. Black at 0.3 over white leaves 0.7 * 255 =
    // 178, just above 0xB0 = 176; a pixel covered twice would drop to 0.49 * 255 = 125.
    for (float x = -140; x <= 140; ++x)
        EXPECT_GE(Drawing::At(image, {x, 0}) & 0xFF, 0xB0u) << x;
}

TEST(Canvas, LeavesNoGapsInALargePicture) {
    Image white(64, 64);
    white.pixels.assign(white.pixels.size(), 255);
    for (float turned : {0.0f, 3.0f, 200.0f}) {
        for (float shift : {0.0f, 0.37f, 31.0f, 57.5f}) {
            SCOPED_TRACE(testing::Message() << turned << " " << shift);
            Drawing drawing;
            Picture& picture = drawing.Add<Picture>();
            // Half the side is 850, while a screen corner is 652 from the middle and the shift
            // adds 81 at most, so the picture covers the screen at any angle.
            picture.size = {1700, 1700};
            picture.position = {shift, -shift};
            picture.rotation = turned;
            picture.SetTexture(Texture::From(white));
            Image image = drawing.Draw();
            EXPECT_EQ(std::ranges::count(image.pixels, 255), std::ssize(image.pixels));
        }
    }
}

// A card refuses all that is drawn together with one corner beyond the sheet.
TEST(Canvas, TakesAPicturesColoursFromWithinIt) {
    Image white(800, 800);   // A sheet of its own.
    white.pixels.assign(white.pixels.size(), 255);
    for (const auto mask : {Picture::Mask::Rounded, Picture::Mask::Ellipse}) {
        Drawing drawing;
        Picture& picture = drawing.Add<Picture>();
        picture.size = {385, 385};   // Half a pixel there is more than one of the picture.
        picture.mask = mask;
        picture.SetTexture(Texture::From(white));
        Canvas canvas;
        canvas.DrawTree(drawing.TheWorld().Root());
        const auto runs = canvas.Runs();
        ASSERT_FALSE(runs.empty());
        for (const Corner& corner : runs[0].corners) {
            EXPECT_EQ(corner.u, std::clamp(corner.u, 0.0f, 1.0f));
            EXPECT_EQ(corner.v, std::clamp(corner.v, 0.0f, 1.0f));
        }
    }
}

// A window without a graphics card: picture after picture it shows what one drawn whole would.
TEST(Canvas, DrawsAnewOnlyWhatHasChanged) {
    Drawing drawing;
    Component& root = drawing.TheWorld().Root();
    drawing.Square(root, {}, 600, 0x308050);
    Shape& veil = drawing.Square(root, {0, 300}, 300, 0x102030);
    veil.color.a = 0.4f;
    Shape& moving = drawing.Square(root, {-200, 0}, 40, 0xFFC020);
    moving.form = Shape::Form::Ellipse;
    Canvas canvas;
    ChangingPicture picture;
    // Draws the tree both ways: ChangingPicture updates its own pixels from the runs, while
    // Capture gives the whole picture to compare with, byte by byte. Returns the sum of the areas
    // redrawn.
    const auto drawn = [&] {   // Pixels.
        canvas.DrawTree(root);
        int size = 0;
        for (const auto& area : picture.Draw(canvas.Runs(), 640, 1136))
            size += (area.right - area.left) * (area.bottom - area.top);
        const Image whole = canvas.Capture();
        int worst = 0;
        for (int y = 0; y < 1136; ++y) {
            const auto* row = reinterpret_cast<const uint8_t*>(picture.Row(y));
            for (int i = 0; i < 640 * 4; ++i)
                worst = std::max(worst, std::abs(row[i] - whole.At(0, y)[i]));
        }
        EXPECT_LE(worst, 1);
        return size;
    };
    EXPECT_EQ(drawn(), 640 * 1136);
    EXPECT_EQ(drawn(), 0);
    for (int i = 0; i < 8; ++i) {
        // In the last two of the eight steps the ellipse overlaps the translucent veil, so what
        // lies beneath has to be blended again. Its old and new squares take about 3200 pixels,
        // far below the limit of 90880.
        moving.position += {37.3f, 21.1f};
        const int size = drawn();
        EXPECT_GT(size, 0);
        EXPECT_LT(size, 640 * 1136 / 8);
    }
}

// What pops up begins with no size at all.
TEST(Canvas, DrawsNothingOfWhatHasNoSize) {
    for (const Vec2 scale : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 0}}) {
        SCOPED_TRACE(testing::Message() << scale.x << " " << scale.y);
        Drawing drawing;
        Component& sign = drawing.Add("sign");
        sign.scale = scale;
        drawing.Square(sign, {}, 100, 0xFFFFFF).form = Shape::Form::Ellipse;
        drawing.Square(sign, {}, 100, 0xFFFFFF).frame = 4;
        Line& line = sign.Add<Line>();
        line.width = 10;
        line.points = {{-100, 0}, {0, 0}, {0, 100}};
        Canvas canvas;
        canvas.DrawTree(drawing.TheWorld().Root());
        EXPECT_TRUE(canvas.Runs().empty());
        ChangingPicture picture;
        picture.Draw(canvas.Runs(), 640, 1136);
        EXPECT_EQ(picture.Row(568)[320], 0xFF000000);
    }
}

TEST(ChangingPicture, LeavesOutWhatLiesNowhere) {
    // Comparisons such as x < 0 or x > width are false for NaN, so a bounds check written that way
    // would let it through.
    const float no = std::numeric_limits<float>::quiet_NaN();
    for (const Vec2 corner : {Vec2{no, 5}, Vec2{5, no}}) {
        SCOPED_TRACE(testing::Message() << corner.x << " " << corner.y);
        const Corner corners[] = {{corner.x, corner.y, ~0u}, {0, 0, ~0u}, {100, 0, ~0u}};
        const int indices[] = {0, 1, 2};
        const TriangleRun run{std::make_shared<Sheet>(4, 4), corners, indices};
        ChangingPicture picture;
        picture.Draw({&run, 1}, 200, 200);
        EXPECT_EQ(picture.Row(100)[150], 0xFF000000);
    }
}

TEST(Line, CoversNothingTwice) {
    Drawing drawing;
    Line& line = drawing.Add<Line>();
    line.width = 10;
    // The width of 10 reaches 5 to each side, so {-2, 2} lies in both arms. Blended twice it would
    // come to 0.75 * 255 = 191 instead of 128.
    line.points = {{-100, 0}, {0, 0}, {0, 100}};
    line.color = Color::Hex(0xFFFFFF, 0.5f);
    Image image = drawing.Draw();
    // Translucent, and yet no darker where its parts meet.
    for (Vec2 place : {Vec2{-50, 0}, Vec2{0, 0}, Vec2{0, 50}, Vec2{-2, 2}}) {
        EXPECT_NEAR(Drawing::At(image, place) & 255, 128, 2) << place.x << " " << place.y;
    }
    EXPECT_EQ(Drawing::At(image, {-50, 8}), 0u);
}

}   // namespace
