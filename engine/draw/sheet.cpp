#include "engine/draw/sheet.h"

#include <SDL.h>

#include <cstring>

namespace {

constexpr Log kLog{"Draw"};
constexpr int kSharedSide = 2048;
constexpr int kLargestShared = 700;   // A larger picture gets a sheet of its own.
constexpr int kWhite = 4;             // The white spot in the corner of each shared sheet.

std::vector<std::shared_ptr<Sheet>>& Shared() {
    static std::vector<std::shared_ptr<Sheet>> shared;
    return shared;
}

std::vector<Sheet*>& All() {
    static auto& all = *new std::vector<Sheet*>;   // Outlives the last sheet.
    return all;
}

SDL_BlendMode Premultiplied() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

// `to` is where the first pixel goes, on a sheet of that width.
void CopyWithEdge(const uint32_t* pixels, int width, int height, int sheetWidth, uint32_t* to) {
    for (int row = -1; row <= height; ++row) {
        const uint32_t* from = pixels + static_cast<size_t>(std::clamp(row, 0, height - 1)) * width;
        uint32_t* there = to + static_cast<ptrdiff_t>(row) * sheetWidth;
        std::memcpy(there, from, static_cast<size_t>(width) * 4);
        there[-1] = from[0];
        there[width] = from[width - 1];
    }
}

}   // namespace

Sheet::Sheet(int width, int height, Pixels pixels)
    : width_(width), height_(height), pixels_(std::move(pixels)) {
    All().push_back(this);
}

Sheet::~Sheet() {
    if (texture_) SDL_DestroyTexture(texture_);
    std::erase(All(), this);
}

// The system clears a page when it is first touched, not all of a large sheet in one frame.
Sheet::Pixels Sheet::Blank(int width, int height) {
    Pixels pixels(static_cast<uint32_t*>(std::calloc(static_cast<size_t>(width) * height, 4)),
                  std::free);
    if (!pixels) throw std::bad_alloc();
    return pixels;
}

bool Sheet::CanBeOn(SDL_Renderer* renderer) {
    SDL_Texture* probe =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 1, 1);
    bool can = probe && SDL_SetTextureBlendMode(probe, Premultiplied()) == 0;
    if (probe) SDL_DestroyTexture(probe);
    return can;
}

SDL_Texture* Sheet::On(SDL_Renderer* renderer) {
    if (!texture_) {
        texture_ = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC,
                                     width_, height_);
        if (!texture_) {
            kLog.Error("no texture of ", width_, " x ", height_, ": ", SDL_GetError());
            return nullptr;
        }
        SDL_SetTextureScaleMode(texture_, SDL_ScaleModeLinear);
        SDL_SetTextureBlendMode(texture_, Premultiplied());
        Changed(0, 0, width_, height_);
    }
    auto& [left, top, right, bottom] = changed_;
    if (right > left) {
        SDL_Rect area{left, top, right - left, bottom - top};
        SDL_UpdateTexture(texture_, &area, Row(top) + left, width_ * 4);
        left = top = right = bottom = 0;
    }
    return texture_;
}

void Sheet::ForgetRenderer() {
    for (Sheet* sheet : All()) {
        if (sheet->texture_) SDL_DestroyTexture(std::exchange(sheet->texture_, nullptr));
    }
}

// Pictures stand on shelves as high as their first one.
bool Sheet::Reserve(int width, int height, int& x, int& y) {
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves_) {
        bool fits = shelf.used + width <= width_ && shelf.height >= height &&
                    shelf.height <= height + height / 4 + 4;
        if (fits && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (!best) {
        if (shelvesTop_ + height > height_ || width > width_) return false;
        best = &shelves_.emplace_back(Shelf{shelvesTop_, height, 0});
        shelvesTop_ += height;
    }
    x = best->used;
    y = best->y;
    best->used += width;
    return true;
}

void Sheet::Changed(int x, int y, int width, int height) {
    auto& [left, top, right, bottom] = changed_;
    bool none = right <= left;
    left = none ? x : std::min(left, x);
    top = none ? y : std::min(top, y);
    right = none ? x + width : std::max(right, x + width);
    bottom = none ? y + height : std::max(bottom, y + height);
}

Patch Patch::From(const uint32_t* pixels, int width, int height) {
    if (IsLarge(width, height)) return FromReady(Ready(pixels, width, height), width, height);
    Patch patch{.width = width, .height = height};
    auto begin = [](Sheet& sheet) {   // An empty shared sheet.
        sheet.shelves_.clear();
        sheet.shelvesTop_ = kWhite;
        for (int i = 0; i < kWhite * kWhite; ++i) {
            sheet.pixels_[i / kWhite * sheet.width_ + i % kWhite] = 0xFFFFFFFF;
        }
        sheet.Changed(0, 0, kWhite, kWhite);
    };
    for (auto& sheet : Shared()) {
        if (sheet.use_count() == 1) begin(*sheet);   // All that stood there has gone.
        if (sheet->Reserve(width + 2, height + 2, patch.x, patch.y)) {
            patch.sheet = sheet;
            break;
        }
    }
    if (!patch.sheet) {
        patch.sheet = Shared().emplace_back(std::make_shared<Sheet>(kSharedSide, kSharedSide));
        begin(*patch.sheet);
        patch.sheet->Reserve(width + 2, height + 2, patch.x, patch.y);
    }
    ++patch.x;
    ++patch.y;
    Sheet& sheet = *patch.sheet;
    CopyWithEdge(pixels, width, height, sheet.width_,
                 &sheet.pixels_[static_cast<size_t>(patch.y) * sheet.width_ + patch.x]);
    sheet.Changed(patch.x - 1, patch.y - 1, width + 2, height + 2);
    return patch;
}

bool Patch::IsLarge(int width, int height) {
    return width > kLargestShared || height > kLargestShared;
}

Sheet::Pixels Patch::Ready(const uint32_t* pixels, int width, int height) {
    Sheet::Pixels ready = Sheet::Blank(width + 2, height + 2);
    CopyWithEdge(pixels, width, height, width + 2, &ready[width + 3]);
    return ready;
}

Patch Patch::FromReady(Sheet::Pixels pixels, int width, int height) {
    return {std::make_shared<Sheet>(width + 2, height + 2, std::move(pixels)), 1, 1, width, height};
}

Patch Patch::Halved() const {
    int newWidth = (width + 1) / 2, newHeight = (height + 1) / 2;
    std::vector<uint32_t> half(static_cast<size_t>(newWidth) * newHeight);
    for (int row = 0; row < newHeight; ++row) {
        // The repeated edge gives the second row and column where the size is odd.
        const uint32_t* upper = sheet->Row(y + row * 2) + x;
        const uint32_t* lower = sheet->Row(y + row * 2 + 1) + x;
        for (int column = 0; column < newWidth; ++column, upper += 2, lower += 2) {
            auto part = [&](int shift) {
                uint32_t sum = 2;
                for (uint32_t pixel : {upper[0], upper[1], lower[0], lower[1]}) {
                    sum += pixel >> shift & 255;
                }
                return sum / 4 << shift;
            };
            half[static_cast<size_t>(row) * newWidth + column] =
                part(0) | part(8) | part(16) | part(24);
        }
    }
    return From(half.data(), newWidth, newHeight);
}

Patch Patch::White(const std::shared_ptr<Sheet>& preferred) {
    for (const auto& sheet : Shared()) {
        if (sheet == preferred) return {sheet, 1, 1, kWhite - 2, kWhite - 2};
    }
    static const Patch lasting = [] {   // Keeps the first shared sheet in place.
        uint32_t white = 0xFFFFFFFF;
        return From(&white, 1, 1);
    }();
    return {lasting.sheet, 1, 1, kWhite - 2, kWhite - 2};
}

int Patch::SharedSheets() {
    return static_cast<int>(Shared().size());
}

void Patch::ReleaseEmpty() {
    std::erase_if(Shared(), [](const auto& sheet) { return sheet.use_count() == 1; });
}
