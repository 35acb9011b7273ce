#include "engine/draw/sheet.h"

#include <SDL.h>

#include <cstring>

namespace {

constexpr Log kLog{"Draw"};
constexpr int kSharedSide = 2048;
constexpr int kLargestShared = 700;     // A larger picture gets a sheet of its own.
constexpr int kWhite = 4;               // The white spot in the corner of each shared sheet.
constexpr double kFilled = 0.6;         // Of a sheet, before a picture finds no room on it.
constexpr int kMovedAtOnce = 250'000;   // Pixels.

int toMove = 0;   // So many more at this time.
uint64_t versions = 0;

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
    : width_(width), height_(height), pixels_(std::move(pixels)), version_(++versions) {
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
        changed_ = {{0, 0, width_, height_}};
    }
    for (const auto& [x, y, width, height] : changed_) {
        const SDL_Rect area{x, y, width, height};
        SDL_UpdateTexture(texture_, &area, Row(y) + x, width_ * 4);
    }
    changed_.clear();
    if (goesToCard_) pixels_.reset();
    return texture_;
}

void Sheet::ForgetRenderer() {
    for (Sheet* sheet : All()) {
        if (sheet->texture_) SDL_DestroyTexture(std::exchange(sheet->texture_, nullptr));
    }
}

// Pictures stand on shelves as high as their first one.
std::optional<Sheet::Box> Sheet::Reserve(int width, int height) {
    // Where so many pixels are free on a shelf, the first such place.
    const auto gap = [&](const Shelf& shelf) {
        int x = 0;
        for (const Box& box : shelf.taken) {
            if (box.x - x >= width) break;
            x = box.x + box.width;
        }
        return x;
    };
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves_) {
        const bool fits = shelf.height >= height && shelf.height <= height + height / 4 + 4 &&
                          gap(shelf) + width <= width_;
        if (fits && (!best || shelf.height < best->height)) best = &shelf;
    }
    if (!best) {
        int top = kWhite;   // Of the room between two shelves.
        auto next = shelves_.begin();
        while (next != shelves_.end() && next->y - top < height) {
            top = next->y + next->height;
            ++next;
        }
        if (top + height > height_ || width > width_) return std::nullopt;
        best = &*shelves_.insert(next, Shelf{top, height, {}});
    }
    const Box place{gap(*best), best->y, width, height};
    best->taken.insert(std::ranges::upper_bound(best->taken, place.x, {}, &Box::x), place);
    taken_ += int64_t{width} * height;
    return place;
}

void Sheet::Free(const Box& place) {
    const auto shelf = std::ranges::find(shelves_, place.y, &Shelf::y);
    std::erase_if(shelf->taken, [&](const Box& box) { return box.x == place.x; });
    if (shelf->taken.empty()) shelves_.erase(shelf);
    taken_ -= int64_t{place.width} * place.height;
}

Patch Patch::From(const uint32_t* pixels, int width, int height) {
    if (IsLarge(width, height)) return FromReady(Ready(pixels, width, height), width, height);
    std::shared_ptr<Sheet> sheet;
    std::optional<Sheet::Box> place;
    for (auto& shared : Shared()) {
        if (shared->isClosing_ || !(place = shared->Reserve(width + 2, height + 2))) continue;
        sheet = shared;
        break;
    }
    if (!sheet) {
        sheet = Shared().emplace_back(std::make_shared<Sheet>(kSharedSide, kSharedSide));
        for (int i = 0; i < kWhite * kWhite; ++i)
            sheet->pixels_[i / kWhite * sheet->width_ + i % kWhite] = 0xFFFFFFFF;
        sheet->changed_.push_back({0, 0, kWhite, kWhite});
        place = sheet->Reserve(width + 2, height + 2);
    }
    sheet->changed_.push_back(*place);
    sheet->version_ = ++versions;
    const int x = place->x + 1, y = place->y + 1;
    CopyWithEdge(pixels, width, height, sheet->width_,
                 &sheet->pixels_[static_cast<size_t>(y) * sheet->width_ + x]);
    // Goes with the last copy of this patch, and frees the place.
    struct Holder {
        std::shared_ptr<Sheet> sheet;
        Sheet::Box place;
        ~Holder() { sheet->Free(place); }
    };
    Sheet* const shown = sheet.get();
    std::shared_ptr<Holder> holder(new Holder{std::move(sheet), *place});
    return {{std::move(holder), shown}, x, y, width, height};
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
    if (Shared().empty()) {
        const uint32_t white = 0xFFFFFFFF;
        From(&white, 1, 1);
    }
    return {Shared().front(), 1, 1, kWhite - 2, kWhite - 2};
}

void Patch::GoesToCard() {
    if (IsLarge(width, height)) sheet->goesToCard_ = true;
}

void Patch::CloseSparse() {
    toMove = kMovedAtOnce;
    auto& shared = Shared();
    std::erase_if(shared, [](const auto& sheet) { return sheet->taken_ == 0; });
    if (shared.size() < 2 || std::ranges::any_of(shared, &Sheet::isClosing_)) return;
    int64_t taken = 0;
    for (const auto& sheet : shared)
        taken += sheet->taken_;
    const auto others = static_cast<double>(shared.size() - 1);
    if (static_cast<double>(taken) > kFilled * kSharedSide * kSharedSide * others) return;
    (*std::ranges::min_element(shared, {}, &Sheet::taken_))->isClosing_ = true;
}

void Patch::MoveOn() {
    if (!sheet || !sheet->isClosing_ || toMove <= 0) return;
    toMove -= width * height;
    std::vector<uint32_t> pixels(static_cast<size_t>(width) * height);
    for (int row = 0; row < height; ++row)
        std::copy_n(sheet->Row(y + row) + x, width, &pixels[static_cast<size_t>(row) * width]);
    *this = From(pixels.data(), width, height);
}
