// What the gardens' screens show besides the gardens themselves: a cocoon's background, and cards.
#include <algorithm>

#include "tools/painter/garden.h"
#include "tools/painter/painting.h"
#include "tools/painter/pen.h"

namespace Painting {

namespace {

constexpr float kGrain = 3;
constexpr int kShownLevel = 3;
// Height of what tells the gardens apart.
constexpr float kHearts[] = {640, 586, 740, 680, 600, 540, 640};
constexpr float kPaper[] = {243, 231, 208};

struct Pixels {
    int width, height;
    std::vector<uint8_t> bytes;

    uint8_t* At(int x, int y) { return &bytes[3 * (size_t(y) * width + x)]; }
};

// A part of a garden in canvas units, `scale` pixels each.
Pixels Part(int number, float left, float top, float width, float height, float scale) {
    const Picture garden = PaintGarden(number, kShownLevel, int((kRight - kLeft) * scale + 0.5f));
    Pixels all{garden.width(), garden.height(), garden.Render(kGrain)};
    Pixels part{int(width * scale), int(height * scale), {}};
    const int x = int((left - kLeft) * scale), y = int(all.height - (kBottom - top) * scale);
    for (int row = 0; row < part.height; ++row) {
        const uint8_t* from = all.At(x, y + row);
        part.bytes.insert(part.bytes.end(), from, from + 3 * part.width);
    }
    return part;
}

// The mean of neighbours along a row or column, three times: as soft as a lens.
void Blur(Pixels& picture, int radius) {
    const auto pass = [&picture, radius](int length, int lines, bool isRow) {
        std::vector<uint8_t> line(length);
        for (int i = 0; i < lines; ++i) {
            for (int colour = 0; colour < 3; ++colour) {
                const auto at = [&](int k) -> uint8_t& {
                    return (isRow ? picture.At(k, i) : picture.At(i, k))[colour];
                };
                for (int k = 0; k < length; ++k)
                    line[k] = at(k);
                for (int k = 0; k < length; ++k) {
                    int sum = 0;
                    for (int d = -radius; d <= radius; ++d)
                        sum += line[std::clamp(k + d, 0, length - 1)];
                    at(k) = uint8_t(sum / (2 * radius + 1));
                }
            }
        }
    };
    for (int i = 0; i < 3; ++i) {
        pass(picture.width, picture.height, true);
        pass(picture.height, picture.width, false);
    }
}

// Colours stronger or paler, then mixed with paper.
void Tint(Pixels& picture, float strength, float paper) {
    for (size_t i = 0; i < picture.bytes.size(); i += 3) {
        uint8_t* pixel = &picture.bytes[i];
        const float grey = 0.3f * pixel[0] + 0.59f * pixel[1] + 0.11f * pixel[2];
        for (int c = 0; c < 3; ++c) {
            const float own = grey + (pixel[c] - grey) * strength;
            pixel[c] = uint8_t(std::clamp(own + (kPaper[c] - own) * paper, 0.0f, 255.0f));
        }
    }
}

}   // namespace

std::string BehindCocoon(int number) {
    Pixels part = Part(number, 114, 370, 430, 388, 0.58f);
    Blur(part, 3);
    Tint(part, 1.18f, 0);
    return Jpeg(part.bytes, part.width, part.height);
}

std::string Card(int number, bool closed) {
    Pixels part = Part(number, -12, kHearts[number] - 191, 664, 382, 0.68f);
    if (closed) Tint(part, 0.12f, 0.55f);
    return Jpeg(part.bytes, part.width, part.height);
}

}   // namespace Painting
