#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

struct SDL_Texture;

// Pixels in memory: red, green, blue, alpha, from the top left, not premultiplied.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;

    bool Empty() const { return pixels.empty(); }
};

// A picture named by a layout, which reports one that doesn't exist.
struct PicturePath {
    std::string path;

    PicturePath() = default;
    PicturePath(std::string path) : path(std::move(path)) {}
    PicturePath(std::string_view path) : path(path) {}
    PicturePath(const char* path) : path(path) {}
};
struct LayoutValue;
bool ReadValue(const LayoutValue& value, PicturePath& out);

// Something that can be drawn, with what its picture file says of itself.
class Texture {
public:
    // By resource path ("icons/coin"). Loaded once and shared; a missing or damaged picture is
    // logged once and gives a transparent one. Never null.
    static std::shared_ptr<Texture> Get(std::string_view path);
    static std::shared_ptr<Texture> From(const Image& image, float pixelsPerUnit = 2);
    static bool Exists(std::string_view path);
    static void ReleaseUnused();   // Lets go of textures that nobody holds.

    ~Texture();

    const std::string& Path() const { return path_; }
    Vec2 Size() const { return size_; }             // Canvas units, without the padding.
    const Sides& Slice() const { return slice_; }   // Borders that don't stretch; canvas units.
    const Sides& Pad() const { return pad_; }       // How far shadow and glow reach beyond the box.
    bool Transparent() const { return empty_; }

private:
    friend class Canvas;
    friend class TextureStore;

    std::string path_;
    Vec2 size_;
    Sides slice_;
    Sides pad_;
    Vec2 pixels_;   // Of the texture itself.
    bool empty_ = false;
    SDL_Texture* handle_ = nullptr;
};
