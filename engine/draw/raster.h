#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/draw/image.h"
#include "engine/draw/sheet.h"

// Where a picture's pixels can be read again: a file, or what was in one.
struct PictureSource {
    std::filesystem::path file;
    std::string bytes;
    int usualWidth = 0;   // On the screen.

    std::optional<Image> Read(int width) const;
};

// What was read of a picture. No copies of a damaged one.
struct Raster {
    static constexpr float kAsItIs = 1e9f;

    Vec2 fullSize;   // Pixels.
    std::vector<Patch> copies;

    Raster() = default;
    // With all copies that are needed to draw it so wide.
    Raster(std::optional<Image> image, float shown);
    void Share();

    // How often a picture is halved before it is drawn so wide.
    static size_t Halvings(int width, int height, float shown);
};
