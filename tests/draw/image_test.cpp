/*
 * Encodes a picture with one red corner as JPEG, inserts an orientation mark in either byte order,
 * and checks where Image::Decode puts the red.
 */
#include "engine/draw/image.h"

#include <gtest/gtest.h>

namespace {

// Red in its upper left quarter, else blue.
Image Marked() {
    Image image(48, 32);
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            const bool isRed = x < image.width / 2 && y < image.height / 2;
            uint8_t* pixel = image.At(x, y);
            pixel[0] = isRed ? 255 : 0;
            pixel[2] = isRed ? 0 : 255;
            pixel[3] = 255;
        }
    }
    return image;
}

// What a camera writes into the file's head.
std::string Held(const std::string& jpeg, char orientation, bool isLittle) {
    // The lengths are given because the literals hold zero bytes, at which a plain string would
    // end.
    std::string block("Exif\0\0", 6);
    block += isLittle ? std::string("II\x2A\0\x08\0\0\0\x01\0\x12\x01\x03\0\x01\0\0\0", 18)
                      : std::string("MM\0\x2A\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01", 18);
    block += isLittle ? std::string{orientation, 0, 0, 0} : std::string{0, orientation, 0, 0};
    // The length counts its own two bytes: 6 + 18 + 4 + 2 = 30, small enough for one byte.
    const std::string mark{'\xFF', '\xE1', 0, static_cast<char>(block.size() + 2)};
    return jpeg.substr(0, 2) + mark + block + jpeg.substr(2);
}

// Looks 8 pixels in from a corner, away from the seam where JPEG mixes the colours.
bool IsRed(const Image& image, bool right, bool below) {
    return image.At(right ? image.width - 8 : 8, below ? image.height - 8 : 8)[0] > 128;
}

}   // namespace

TEST(Image, PhotosStandUpright) {
    struct Case {
        char orientation;
        bool right, below;   // Where the stored upper left is seen.
    };
    const std::string jpeg = Marked().ToJpeg();
    // Orientation 9 is outside the defined 1 to 8 and leaves the picture as stored.
    for (const Case& c : {Case{1, false, false}, Case{2, true, false}, Case{3, true, true},
                          Case{4, false, true}, Case{5, false, false}, Case{6, true, false},
                          Case{7, true, true}, Case{8, false, true}, Case{9, false, false}}) {
        for (bool isLittle : {true, false}) {
            SCOPED_TRACE(Join(int{c.orientation}, isLittle));
            const auto image = Image::Decode(Held(jpeg, c.orientation, isLittle));
            ASSERT_TRUE(image);
            EXPECT_EQ(image->width, c.orientation >= 5 && c.orientation <= 8 ? 32 : 48);
            EXPECT_TRUE(IsRed(*image, c.right, c.below));
            // The opposite corner must not be red, which an all-red picture would fail.
            EXPECT_FALSE(IsRed(*image, !c.right, !c.below));
        }
    }
}
