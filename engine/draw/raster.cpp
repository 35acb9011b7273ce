/*
 * Reads a picture and prepares it for drawing: its colours are multiplied by their alpha, and a
 * chain of copies follows, each half the size of the one before.
 */
#include "engine/draw/raster.h"

#include "engine/core/resources.h"

std::optional<Image> PictureSource::Read(int width) const {
    width = std::max(width, usualWidth);
    if (!bytes.empty()) return Image::Decode(bytes, Image::kScreen, width);
    const auto read = ReadFile(file);
    return read ? Image::Decode(*read, Image::kScreen, width) : std::nullopt;
}

Raster::Raster(std::optional<Image> image, float shown) {
    if (!image || image->Empty()) return;
    fullSize = {static_cast<float>(std::max(image->width, image->fullWidth)),
                static_cast<float>(std::max(image->height, image->fullHeight))};
    uint8_t* p = image->pixels.data();
    for (size_t i = 0; i < image->pixels.size(); i += 4, p += 4) {
        // Opaque pixels would stay the same. The 127 rounds: 200 at alpha 128 becomes 100.
        if (p[3] == 255) continue;
        for (int c = 0; c < 3; ++c)
            p[c] = static_cast<uint8_t>((p[c] * p[3] + 127) / 255);
    }
    copies.push_back(Patch::From(reinterpret_cast<const uint32_t*>(image->pixels.data()),
                                 image->width, image->height));
    for (size_t i = Halvings(image->width, image->height, shown); i > 0; --i)
        copies.push_back(copies.back().Halved());
}

void Raster::Share() {
    for (Patch& copy : copies)
        copy.Share();
}

// Half its size is as far as mixing four neighbours goes without losing fine lines.
size_t Raster::Halvings(int width, int height, float shown) {
    // A picture 1000 wide, shown at 200, is halved twice: 1000 and 500 are above 420, 250 is not.
    // Very thin pictures stop earlier, once their short side is down to 2.
    size_t count = 0;
    auto left = static_cast<float>(width);
    for (int side = std::min(width, height); left > shown * 2.1f && side > 2;
         side = (side + 1) / 2) {
        ++count;
        left /= 2;
    }
    return count;
}
