/*
 * Follows pictures from encoded bytes to pixels on the screen, and the sheets on which patches
 * share room. Tests with files put them into PackagedFiles first, some with a row in pictures.tsv
 * that gives the size in canvas units, then name them in a Picture and draw with a Canvas, which
 * counts as seeing them. Time passes through the stage's Step and Frames. ReleaseUnseen,
 * LoadMissing, TidySheets and ForgetRenderer are static and work on what textures or sheets share.
 */
#include "engine/draw/texture.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/core/screen.h"
#include "engine/draw/canvas.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "tests/packaged_files.h"
#include "tests/test_stage.h"

namespace {

Image Plain(int width, int height, uint8_t grey) {
    Image image(width, height);
    for (size_t i = 0; i < image.pixels.size(); ++i)
        image.pixels[i] = i % 4 == 3 ? 255 : grey;
    return image;
}

}   // namespace

TEST(Image, KeepsItsPixelsInFilesAndSurvivesDamage) {
    Image image = Plain(31, 17, 90);
    image.At(3, 2)[3] = 40;
    auto png = Image::Decode(image.ToPng());
    ASSERT_TRUE(png);
    EXPECT_EQ(png->pixels, image.pixels);
    auto jpeg = Image::Decode(Plain(31, 17, 90).ToJpeg());
    ASSERT_TRUE(jpeg);
    EXPECT_EQ(jpeg->width, 31);
    EXPECT_NEAR(jpeg->At(5, 5)[1], 90, 3);

    std::string bytes = image.ToPng();
    // The cuts leave nothing, part of the 8-byte signature, part of the header and half of the
    // file; none may yield a piece of a picture.
    for (size_t length : {size_t{0}, size_t{3}, size_t{20}, bytes.size() / 2}) {
        EXPECT_FALSE(Image::Decode(bytes.substr(0, length))) << length;
    }
    EXPECT_FALSE(Image::Decode("not a picture at all"));
}

TEST(Image, RefusesOtherKindsAndLargePictures) {
    const std::string png = Plain(40, 30, 90).ToPng(), jpeg = Plain(40, 30, 90).ToJpeg();
    for (const std::string& bytes : {png, jpeg}) {
        // 40 * 30 = 1200 pixels: the limit itself is still allowed, one less is not.
        EXPECT_TRUE(Image::Decode(bytes, 1200));
        EXPECT_FALSE(Image::Decode(bytes, 1199));
    }
    // A few bytes that ask for gigabytes, and what a loader for every format would read.
    std::string large = jpeg;
    // Behind the two bytes of the frame marker stand two of length and one of precision, then
    // height and width with two each. 0xFF10 = 65296 for both asks for over four thousand million
    // pixels.
    const size_t size = large.find("\xFF\xC0") + 5;
    large.replace(size, 4, "\xFF\x10\xFF\x10");
    const std::string cut = jpeg.substr(0, jpeg.size() - 20);
    for (const std::string& bytes :
         {large, cut, std::string("P6 60000 60000 255 "), std::string("GIF89a\1\0\1\0", 10),
          std::string("<svg width='9' height='9'/>"), std::string("/* XPM */")}) {
        EXPECT_FALSE(Image::Decode(bytes)) << bytes.substr(0, 6);
    }
}

// A landscape takes no more memory than the screen can show of it.
TEST(Texture, ReadsLargePhotosForTheScreen) {
    const PackagedFiles files;
    files.Add("assets/land.jpg", Plain(1600, 1600, 90).ToJpeg());
    files.Add("assets/pictures.tsv", "land\t800\t800\t0\t0\t0\t0\t0\t0\t0\t0\n");
    TestStage stage;
    Screen::Set({640, 1136});
    Picture& picture = stage.Add<Picture>();
    picture.SetPicture("land");
    Canvas canvas;
    struct Case {
        Vec2 screen;
        int width;
    };
    // The picture is 800 units wide. A scale of 1 needs 800 pixels, half the file's width; 1.5
    // needs 1200, more than the half has, so all 1600 are kept. One Picture runs through all
    // three, so its pixels must be read anew when the screen grows.
    for (const Case& c :
         {Case{{640, 1136}, 800}, Case{{1280, 2272}, 1600}, Case{{960, 1704}, 1600}}) {
        SCOPED_TRACE(c.screen.x);
        Screen::Set(c.screen);
        canvas.DrawTree(stage.TheWorld().Root());
        EXPECT_EQ(picture.GetTexture()->Pixels(Screen::Scale(), false)->width, c.width);
        EXPECT_NEAR(canvas.Capture().At(10, static_cast<int>(c.screen.y / 2))[0], 90, 3);
    }
}

TEST(Animation, ReadsFramesAndDelays) {
    // Two frames of one pixel, red for 0.2 s and green without a delay.
    const uint8_t gif[] = {'G',  'I',  'F', '8', '9', 'a',  1,    0, 1,    0,   0x80, 0,    0, 255,
                           0,    0,    0,   255, 0,   0x21, 0xF9, 4, 0,    20,  0,    0,    0, 0x2C,
                           0,    0,    0,   0,   1,   0,    1,    0, 0,    2,   2,    0x44, 1, 0,
                           0x21, 0xF9, 4,   0,   0,   0,    0,    0, 0x2C, 0,   0,    0,    0, 1,
                           0,    1,    0,   0,   2,   2,    0x4C, 1, 0,    0x3B};
    auto animation = Animation::Decode({reinterpret_cast<const char*>(gif), sizeof gif});
    ASSERT_TRUE(animation);
    ASSERT_EQ(animation->frames.size(), 2u);
    EXPECT_EQ(animation->frames[0].At(0, 0)[0], 255);
    EXPECT_EQ(animation->frames[1].At(0, 0)[1], 255);
    EXPECT_FLOAT_EQ(animation->seconds[0], 0.2f);
    // A frame without a delay gets 0.1 s.
    EXPECT_FLOAT_EQ(animation->seconds[1], 0.1f);
    EXPECT_FALSE(Animation::Decode("GIF89a"));
}

TEST(Texture, StandsInForMissingAndDamagedPictures) {
    const PackagedFiles files;
    files.Add("assets/broken.png", Plain(40, 40, 255).ToPng().substr(0, 60));
    TestStage stage;
    for (const char* path : {"broken", "missing"}) {
        Picture& picture = stage.Add<Picture>();
        picture.size = {50, 50};
        picture.SetPicture(path);
        EXPECT_TRUE(picture.GetTexture()->Transparent()) << path;
    }
    Canvas canvas;
    canvas.DrawTree(stage.TheWorld().Root());
    EXPECT_EQ(canvas.Capture().At(320, 568)[0], 0);
}

// A white picture with a grey border of 5 units and an empty margin of 3.
TEST(Texture, KeepsItsBordersWhenStretched) {
    const PackagedFiles files;
    Image image(52, 52);
    // Two pixels make a unit: 6 of margin are 3 units, and the border from 6 to 16 is 5.
    for (int y = 6; y < 46; ++y) {
        for (int x = 6; x < 46; ++x) {
            bool border = x < 16 || y < 16 || x >= 36 || y >= 36;
            std::fill_n(image.At(x, y), 3, border ? 100 : 255);
            image.At(x, y)[3] = 255;
        }
    }
    files.Add("assets/frame.png", image.ToPng());
    // The border is given in pixels here, the margin in units. The picture's own size leaves the
    // margin out: 26 - 2 * 3 = 20.
    files.Add("assets/pictures.tsv", "frame\t26\t26\t10\t10\t10\t10\t3\t3\t3\t3\n");
    TestStage stage;
    Picture& picture = stage.Add<Picture>();
    picture.SetPicture("frame");
    EXPECT_EQ(picture.size, (Vec2{20, 20}));
    picture.size = {200, 100};
    Screen::Set({640, 1136});
    Canvas canvas;
    canvas.DrawTree(stage.TheWorld().Root());
    Image drawn = canvas.Capture();
    auto at = [&](int x, int y) { return drawn.At(320 + x, 568 + y)[0]; };
    // Stretched, the picture begins at -100 and its border still ends at -95: -102 is margin, -98
    // border and -93 white. At (-96, 47) two borders meet in a corner.
    EXPECT_EQ(at(-102, 0), 0);
    EXPECT_EQ(at(-98, 0), 100);
    EXPECT_EQ(at(-96, 47), 100);
    EXPECT_EQ(at(-93, 0), 255);
    EXPECT_EQ(at(93, -43), 255);
}

// What nobody sees gives its memory back, and is there again at the first glance.
TEST(Texture, LetsPixelsGoAndReadsThemAgain) {
    const PackagedFiles files;
    files.Add("assets/small.png", Plain(300, 300, 100).ToPng());
    files.Add("assets/large.png", Plain(900, 900, 200).ToPng());
    files.Add("assets/pictures.tsv",
              "small\t150\t150\t0\t0\t0\t0\t0\t0\t0\t0\n"
              "large\t450\t450\t0\t0\t0\t0\t0\t0\t0\t0\n");
    TestStage stage;
    Screen::Set({640, 1136});
    Canvas canvas;
    const auto middle = [&] {
        canvas.DrawTree(stage.TheWorld().Root());
        return canvas.Capture().At(320, 568)[0];
    };
    Picture& picture = stage.Add<Picture>();
    // Watches the sheet without keeping it alive, so expired() tells when the memory is gone.
    std::weak_ptr<Sheet> sheet;
    for (const char* path : {"small", "large"}) {
        SCOPED_TRACE(path);
        const int grey = path == std::string("small") ? 100 : 200;
        picture.SetPicture(path);
        EXPECT_EQ(middle(), grey);
        const auto held = picture.GetTexture();
        sheet = held->Pixels(1, false)->sheet;
        Texture::ReleaseUnseen(10);
        EXPECT_FALSE(sheet.expired());
        picture.Hide();
        stage.Step(11);
        // Drawing while the picture is hidden must not count as a glance, or the release below
        // would spare it.
        EXPECT_EQ(middle(), 0);
        Texture::ReleaseUnseen(10);
        EXPECT_TRUE(sheet.expired());
        picture.Show();
        EXPECT_EQ(middle(), grey);
    }
}

// What is about to come is read beside the game, as far as anybody looks.
TEST(Texture, IsReadBeforeItIsShown) {
    const PackagedFiles files;
    files.Add("assets/coming.png", Plain(300, 300, 100).ToPng());
    files.Add("assets/large.png", Plain(900, 900, 100).ToPng());
    files.Add("assets/pictures.tsv",
              "coming\t150\t150\t0\t0\t0\t0\t0\t0\t0\t0\n"
              "large\t450\t450\t0\t0\t0\t0\t0\t0\t0\t0\n");
    TestStage stage;
    Component& dialog = stage.Add("dialog");
    dialog.alpha = 0;
    dialog.Add<Picture>().SetPicture("coming");
    stage.Frames(5);
    EXPECT_TRUE(Canvas::IsReady(dialog));
    Canvas canvas;
    canvas.DrawTree(stage.TheWorld().Root());
    // DrawTree notes what even an invisible dialog lacks, and the next frame reads it.
    EXPECT_FALSE(Canvas::IsReady(dialog));
    stage.Frames(1);
    EXPECT_TRUE(Canvas::IsReady(dialog));
    EXPECT_FALSE(Texture::LoadMissing());

    // Halving a landscape takes a worker's time, too.
    Picture& landscape = stage.Add<Picture>();
    landscape.SetPicture("large");
    canvas.DrawTree(stage.TheWorld().Root());
    Picture& preview = dialog.Add<Picture>();
    preview.SetPicture("large");
    preview.size = {90, 90};
    // 90 units need far fewer pixels than the 900 already read, so a smaller copy has to be made
    // first. It comes beside the large one: the landscape still gets 900 at the end.
    EXPECT_FALSE(Canvas::IsReady(dialog));
    stage.Frames(1);
    EXPECT_TRUE(Canvas::IsReady(dialog));
    canvas.DrawTree(stage.TheWorld().Root());
    EXPECT_EQ(landscape.GetTexture()->Pixels(Screen::Scale(), false)->width, 900);
}

// Letters and pictures come and go for hours: their places are used again, and a sheet that has
// become nearly empty makes room.
TEST(Sheet, UsesFreePlacesAgain) {
    const std::vector<uint32_t> pixels(700 * 700, 0xFFFFFFFF);
    std::vector<Patch> patches;
    const auto add = [&](int width, int height) {
        patches.push_back(Patch::From(pixels.data(), width, height));
        patches.back().Share();
    };
    const auto sheets = [&] {
        std::set<const Sheet*> all;
        for (const Patch& patch : patches)
            if (patch.sheet) all.insert(patch.sheet.get());
        return all.size();
    };
    for (int i = 0; i < 400; ++i) {   // All together they would fill 16 sheets.
        // Sides run from 150 to 399, and widths and heights drift apart because 7 has no factor in
        // common with 250: i = 40 gives 190 by 180.
        add(150 + i % 250, 150 + i * 7 % 250);
        // At most 20 remain after each step. The place erased moves through the list, so it is not
        // always the oldest that goes.
        if (patches.size() > 20) patches.erase(patches.begin() + i % 20);
    }
    EXPECT_LE(sheets(), 4u);

    for (int i = 0; i < 200; ++i)
        add(400, 400);
    for (size_t i = 0; i < patches.size(); ++i) {   // A few remain on each.
        if (i % 20) patches[i] = {};
    }
    EXPECT_GT(sheets(), 5u);
    const auto tidy = [&](int times) {
        for (int i = 0; i < times; ++i) {
            // Both steps are needed: TidySheets works on the sheets, and a patch changes its place
            // in its own MoveOn, so each patch has to be asked in every round.
            Texture::TidySheets();
            for (Patch& patch : patches)
                patch.MoveOn();
        }
    };
    tidy(1000);
    EXPECT_LE(sheets(), 4u);
    for (const Patch& patch : patches) {
        if (!patch.sheet) continue;
        EXPECT_EQ(patch.sheet->Row(patch.y)[patch.x], 0xFFFFFFFFu);
    }

    // Four of these stand on a sheet, which is less than half full then. The fifth stays where it
    // is, instead of moving from one new sheet to the next.
    patches.clear();
    tidy(100);
    for (int i = 0; i < 5; ++i)
        add(690, 690);
    tidy(100);
    for (int i = 0; i < 4; ++i) {
        const Sheet* const before = patches.back().sheet.get();
        tidy(1);
        EXPECT_EQ(patches.back().sheet.get(), before);
    }
}

// Phones take the graphics context away, and all that was on the card with it.
TEST(Sheet, ComesBackOnANewRenderer) {
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> screen(
        SDL_CreateRGBSurfaceWithFormat(0, 4, 4, 32, SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface);
    const std::vector<uint32_t> grey(900 * 900, 0xFF646464);
    Patch small = Patch::From(grey.data(), 40, 40), large = Patch::From(grey.data(), 900, 900);
    small.Share();
    large.GoesToCard();
    for (int round = 0; round < 2; ++round) {
        SCOPED_TRACE(round);
        SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(screen.get());
        SDL_RenderClear(renderer);
        const SDL_Rect from{small.x + 20, small.y + 20, 4, 4};
        SDL_Texture* texture = small.sheet->On(renderer);
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_NONE);
        SDL_RenderCopy(renderer, texture, &from, nullptr);
        // SDL collects render commands; they have to be carried out before the surface's pixels
        // are read.
        SDL_RenderFlush(renderer);
        EXPECT_EQ(*static_cast<uint32_t*>(screen->pixels), 0xFF646464u);
        // Uploaded in the first round alone. In the second, IsOnCard must be false, since the
        // renderer it was on is gone and no pixels are left to upload. The small patch's sheet
        // must draw on both renderers.
        if (round == 0) large.sheet->On(renderer);
        EXPECT_FALSE(large.sheet->HasPixels());
        EXPECT_EQ(large.sheet->IsOnCard(), round == 0);   // Else it is read again.
        // Comes first, because SDL_DestroyRenderer frees the renderer's textures and the sheets
        // would be left with dangling pointers.
        Sheet::ForgetRenderer();
        SDL_DestroyRenderer(renderer);
    }
}

TEST(Particles, PlayOnceAndStartAnewWhenShownAgain) {
    TestStage stage;
    Particles& sparkles = stage.Add<Particles>();
    sparkles.burst = 10;
    sparkles.duration = 0.2f;
    sparkles.life = {0.5f, 0.5f};
    // At 0.4 s the duration is over but particles still live; by 0.7 s, 0.2 + 0.5, even the last
    // must be gone.
    stage.Step(0.4f);
    EXPECT_TRUE(sparkles.Playing());
    stage.Step(0.3f);
    EXPECT_FALSE(sparkles.Playing());
    sparkles.Hide();
    sparkles.Show();
    stage.Step(0.1f);
    EXPECT_TRUE(sparkles.Playing());

    sparkles.loops = true;
    stage.Step(2);
    EXPECT_TRUE(sparkles.Playing());
    sparkles.loops = false;   // The last round ends, its particles fade out.
    sparkles.removesItself = true;
    // Turns empty when the component is removed, after which sparkles must not be used. One second
    // is more than the 0.2 of a last round and the 0.5 of its particles.
    Ref<Particles> remembered = &sparkles;
    stage.Step(1);
    EXPECT_FALSE(remembered);
}
