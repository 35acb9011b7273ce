#pragma once

#include <atomic>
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
    Sheet(int width, int height);   // Clear.
    ~Sheet();
    Sheet(const Sheet&) = delete;
    Sheet& operator=(const Sheet&) = delete;

    int Width() const { return width_; }
    int Height() const { return height_; }
    const uint32_t* Row(int y) const { return &pixels_[static_cast<size_t>(y) * width_]; }
    // False once only the graphics card has them.
    bool HasPixels() const { return pixels_ != nullptr; }
    bool IsOnCard() const { return texture_ && renderer_ == renderers_; }
    uint64_t Version() const { return version_; }   // Of all sheets' pixels; no two are alike.

    // Not every renderer can blend premultiplied pixels.
    static bool CanBeOn(SDL_Renderer* renderer);
    // The copy on the graphics card, brought up to date.
    SDL_Texture* On(SDL_Renderer* renderer);
    static void ForgetRenderer() { ++renderers_; }   // It takes its textures along.

private:
    friend struct Patch;

    struct Box {
        int x, y, width, height;
        bool isFilled = false;
    };
    struct Shelf {
        int y, height;
        std::vector<Box> taken;   // From left to right.
    };

    void FreePixels();
    uint32_t* At(int x, int y) { return &pixels_[static_cast<size_t>(y) * width_ + x]; }
    std::optional<Box> Reserve(int width, int height);
    Shelf& ShelfOf(const Box& place) { return *std::ranges::find(shelves_, place.y, &Shelf::y); }
    void Filled(const Box& place);
    void Free(const Box& place);
    std::vector<Box> All() const;   // That are filled.

    int width_;
    int height_;
    std::unique_ptr<uint32_t[], decltype(&std::free)> pixels_;
    std::atomic<uint64_t> version_;
    bool isShared_ = false;
    std::vector<Shelf> shelves_;   // From top to bottom.
    int64_t taken_ = 0;            // Pixels.
    bool goesToCard_ = false;
    bool isClosing_ = false;   // Takes no more: what still stands on it moves away.
    SDL_Texture* texture_ = nullptr;
    int renderer_ = 0;           // That the texture belongs to.
    std::vector<Box> changed_;   // What the card doesn't have yet.
    static inline int renderers_ = 0;
};

// One picture's place on a sheet. Its edge is repeated around it, so that mixing neighbours at
// the edge stays inside. The place is free again when nobody holds the patch.
struct Patch {
    std::shared_ptr<Sheet> sheet;
    int x = 0, y = 0, width = 0, height = 0;

    // Copying takes longer than a frame has, so these three may be called on any thread.
    static Patch From(const uint32_t* pixels, int width, int height);   // Premultiplied rows.
    Patch Halved() const;   // For drawing at half the size and less.
    void Share();           // Moves to a sheet with others, unless it is large.

    bool IsLarge() const;

    // A white spot on that sheet, for plain colours; any shared sheet when it is null.
    static Patch White(const std::shared_ptr<Sheet>& preferred);

    // It can be read again: a large one needs no memory once the graphics card has it.
    void GoesToCard();

    // Closes the shared sheets when fewer would do. Who keeps patches then lets them `MoveOn` to
    // new ones: only some in each frame. False when there is nothing to move.
    static bool Repack();
    void MoveOn();

private:
    void Move();
};
