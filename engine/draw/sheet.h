#pragma once

#include <cstdint>
#include <cstdlib>
#include <memory>
#include <optional>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;

// Pixels that triangles take their colours from: one large picture, or many small pictures and
// letters side by side, so that a whole screen is drawn with few calls. They are premultiplied,
// which keeps dark seams away when neighbours are mixed.
class Sheet {
public:
    using Pixels = std::unique_ptr<uint32_t[], decltype(&std::free)>;

    Sheet(int width, int height) : Sheet(width, height, Blank(width, height)) {}
    Sheet(int width, int height, Pixels pixels);
    ~Sheet();
    Sheet(const Sheet&) = delete;
    Sheet& operator=(const Sheet&) = delete;

    int Width() const { return width_; }
    int Height() const { return height_; }
    static Pixels Blank(int width, int height);
    const uint32_t* Row(int y) const { return &pixels_[static_cast<size_t>(y) * width_]; }
    // False once only the graphics card has them.
    bool HasPixels() const { return pixels_ != nullptr; }
    bool IsOnCard() const { return texture_ != nullptr; }
    uint64_t Version() const { return version_; }   // Of all sheets' pixels; no two are alike.

    // Not every renderer can blend premultiplied pixels.
    static bool CanBeOn(SDL_Renderer* renderer);
    // The copy on the graphics card, brought up to date.
    SDL_Texture* On(SDL_Renderer* renderer);
    static void ForgetRenderer();   // Before it goes.

private:
    friend struct Patch;

    struct Box {
        int x, y, width, height;
    };
    struct Shelf {
        int y, height;
        std::vector<Box> taken;   // From left to right.
    };

    std::optional<Box> Reserve(int width, int height);
    void Free(const Box& place);

    int width_;
    int height_;
    Pixels pixels_;
    uint64_t version_;
    std::vector<Shelf> shelves_;   // From top to bottom.
    int64_t taken_ = 0;            // Pixels.
    bool goesToCard_ = false;
    bool isClosing_ = false;   // Takes no more: what still stands on it moves away.
    SDL_Texture* texture_ = nullptr;
    std::vector<Box> changed_;   // What the card doesn't have yet.
};

// One picture's place on a sheet. Its edge is repeated around it, so that mixing neighbours at
// the edge stays inside. The place is free again when nobody holds the patch.
struct Patch {
    std::shared_ptr<Sheet> sheet;
    int x = 0, y = 0, width = 0, height = 0;

    // Rows of premultiplied pixels.
    static Patch From(const uint32_t* pixels, int width, int height);
    // A large picture has a sheet of its own. It can be made ready on any thread, which takes
    // longer than a frame has.
    static bool IsLarge(int width, int height);
    static Sheet::Pixels Ready(const uint32_t* pixels, int width, int height);
    static Patch FromReady(Sheet::Pixels pixels, int width, int height);
    Patch Halved() const;   // For drawing at half the size and less.
    // A white spot on that sheet, for plain colours; any shared sheet when it is null.
    static Patch White(const std::shared_ptr<Sheet>& preferred);

    // It can be read again: a large one needs no memory once the graphics card has it.
    void GoesToCard();

    // Lets go of shared sheets that hold nothing, and closes one that the others have room for. Who
    // keeps patches then lets them `MoveOn`: only some at a time, as it takes a frame's time.
    static void CloseSparse();
    void MoveOn();
};
