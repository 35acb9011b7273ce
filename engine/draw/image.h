#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Pixels in memory: red, green, blue, alpha, from the top left, not premultiplied.
struct Image {
    int width = 0;
    int height = 0;
    // Of the file that it was read from, which may have it larger.
    int fullWidth = 0;
    int fullHeight = 0;
    std::vector<uint8_t> pixels;

    Image() = default;
    Image(int width, int height)
        : width(width), height(height), pixels(static_cast<size_t>(width) * height * 4) {}

    bool Empty() const { return pixels.empty(); }
    uint8_t* At(int x, int y) { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return const_cast<Image*>(this)->At(x, y); }

    Image Cropped(int left, int top, int newWidth, int newHeight) const;
    Image Scaled(int newWidth, int newHeight) const;

    static constexpr int64_t kScreen = 16'000'000;   // Pixels; twice what the largest tablet has.
    static constexpr int64_t kPhoto = 50'000'000;    // For the player's own.
    // PNG or JPEG, told apart by content. Photos stand upright, however the camera was held. None
    // when damaged or larger than allowed, which is seen before any memory is taken; the caller
    // logs.
    // A JPEG can be read smaller, in less time: where `width` pixels are enough.
    static std::optional<Image> Decode(std::string_view bytes, int64_t mostPixels = kScreen,
                                       int width = 0);
    static std::optional<Image> Load(const std::filesystem::path& file);
    std::string ToPng() const;
    std::string ToJpeg(int quality = 90) const;
    bool Save(const std::filesystem::path& file) const;   // By its ending: .png or .jpg.
};

// A moving GIF.
struct Animation {
    std::vector<Image> frames;
    std::vector<float> seconds;   // How long each one stays.

    // None when damaged, or when all frames together have more pixels than allowed.
    static std::optional<Animation> Decode(std::string_view bytes,
                                           int64_t mostPixels = Image::kScreen);
};
