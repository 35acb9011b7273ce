#include "engine/draw/sheet.h"

#include <SDL.h>

#include <mutex>

#include "engine/core/worker.h"

namespace {

constexpr Log kLog{"Draw"};
constexpr int kSharedSide = 2048;
constexpr int kLargestShared = 700;    // A larger picture gets a sheet of its own.
constexpr int kWhite = 4;              // The white spot in the corner of each shared sheet.
constexpr double kFilled = 0.6;        // Of a sheet, before a picture finds no room on it.
constexpr int kLetter = 70;            // Most letters are lower; pixels.
constexpr int kMovedAFrame = 50'000;   // Pixels.
constexpr int kSlowToFree = 500'000;   // Pixels.

int toMove = 0;            // So many more pixels in this frame.
int64_t repacked = 0;      // So many the last time,
size_t repackedOnto = 0;   // and so many sheets that they came to; 0 while they move.
std::atomic<uint64_t> versions = 0;

// Workers put pictures on shared sheets, too. It guards which places are taken and filled, not
// their pixels.
std::mutex placing;

std::vector<std::shared_ptr<Sheet>>& Shared() {
    static auto& shared = *new std::vector<std::shared_ptr<Sheet>>;   // Outlives the workers.
    return shared;
}

SDL_BlendMode Premultiplied() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                      SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

}   // namespace

// The system clears a page when it is first touched, not all of a large sheet in one frame.
Sheet::Sheet(int width, int height)
    : width_(width),
      height_(height),
      pixels_(static_cast<uint32_t*>(std::calloc(static_cast<size_t>(width) * height, 4)),
              std::free),
      version_(++versions) {
    if (!pixels_) throw std::bad_alloc();
}

Sheet::~Sheet() {
    if (IsOnCard()) SDL_DestroyTexture(texture_);
    FreePixels();
}

// Systems take a frame's time to take so many pages back.
void Sheet::FreePixels() {
    if (!pixels_ || width_ * height_ < kSlowToFree) return pixels_.reset();
    Worker::Run([pixels = std::shared_ptr<uint32_t[]>(std::move(pixels_))] {});
}

bool Sheet::CanBeOn(SDL_Renderer* renderer) {
    SDL_Texture* probe =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 1, 1);
    bool can = probe && SDL_SetTextureBlendMode(probe, Premultiplied()) == 0;
    if (probe) SDL_DestroyTexture(probe);
    return can;
}

SDL_Texture* Sheet::On(SDL_Renderer* renderer) {
    std::vector<Box> changed;
    if (IsOnCard()) {
        std::lock_guard lock(placing);
        changed.swap(changed_);
    } else {
        SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32,
                                                 SDL_TEXTUREACCESS_STATIC, width_, height_);
        if (!texture) {
            kLog.Error("no texture of ", width_, " x ", height_, ": ", SDL_GetError());
            return nullptr;
        }
        SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
        SDL_SetTextureBlendMode(texture, Premultiplied());
        std::lock_guard lock(placing);
        texture_ = texture;
        renderer_ = renderers_;
        changed_.clear();
        changed = All();
    }
    for (const Box& box : changed) {
        const SDL_Rect area{box.x, box.y, box.width, box.height};
        SDL_UpdateTexture(texture_, &area, At(box.x, box.y), width_ * 4);
    }
    if (goesToCard_) FreePixels();
    return texture_;
}

std::vector<Sheet::Box> Sheet::All() const {
    if (!isShared_) return {{0, 0, width_, height_}};
    std::vector<Box> all{{0, 0, kWhite, kWhite}};
    for (const Shelf& shelf : shelves_)
        std::ranges::copy_if(shelf.taken, std::back_inserter(all), &Box::isFilled);
    return all;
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
    // Letters gather at the lower edge: between pictures they would leave no room for large ones.
    const bool isLow = height < kLetter;
    for (size_t i = 0; !best && i <= shelves_.size(); ++i) {
        const auto next = isLow ? shelves_.end() - i : shelves_.begin() + i;
        const int top = next == shelves_.begin() ? kWhite : next[-1].y + next[-1].height;
        const int bottom = next == shelves_.end() ? height_ : next->y;
        if (bottom - top < height) continue;
        best = &*shelves_.insert(next, Shelf{isLow ? bottom - height : top, height, {}});
    }
    if (!best) return std::nullopt;
    const Box place{gap(*best), best->y, width, height};
    best->taken.insert(std::ranges::upper_bound(best->taken, place.x, {}, &Box::x), place);
    taken_ += int64_t{width} * height;
    return place;
}

void Sheet::Filled(const Box& place) {
    std::lock_guard lock(placing);
    std::ranges::find(ShelfOf(place).taken, place.x, &Box::x)->isFilled = true;
    if (texture_) changed_.push_back(place);
    version_ = ++versions;
}

void Sheet::Free(const Box& place) {
    std::lock_guard lock(placing);
    const auto shelf = std::ranges::find(shelves_, place.y, &Shelf::y);
    std::erase_if(shelf->taken, [&](const Box& box) { return box.x == place.x; });
    if (shelf->taken.empty()) shelves_.erase(shelf);
    taken_ -= int64_t{place.width} * place.height;
}

Patch Patch::From(const uint32_t* pixels, int width, int height) {
    Patch patch{std::make_shared<Sheet>(width + 2, height + 2), 1, 1, width, height};
    for (int row = -1; row <= height; ++row) {
        const uint32_t* from = pixels + static_cast<size_t>(std::clamp(row, 0, height - 1)) * width;
        uint32_t* to = patch.sheet->At(0, row + 1);
        to[0] = from[0];
        std::copy_n(from, width, to + 1);
        to[width + 1] = from[width - 1];
    }
    return patch;
}

bool Patch::IsLarge() const {
    return width > kLargestShared || height > kLargestShared;
}

void Patch::Share() {
    if (!IsLarge() && !sheet->isShared_) Move();
}

void Patch::Move() {
    // Goes with the last copy of this patch, and frees the place.
    struct Holder {
        std::shared_ptr<Sheet> sheet;
        Sheet::Box place{};
        ~Holder() {
            if (sheet) sheet->Free(place);
        }
    };
    const auto holder = std::make_shared<Holder>();
    const auto reserve = [&](const std::shared_ptr<Sheet>& shared) {
        const auto place = shared->Reserve(width + 2, height + 2);
        if (!place) return false;
        holder->place = *place;
        holder->sheet = shared;
        return true;
    };
    {
        std::lock_guard lock(placing);
        const bool found = std::ranges::any_of(
            Shared(), [&](const auto& shared) { return !shared->isClosing_ && reserve(shared); });
        if (!found) {
            auto& sheet = Shared().emplace_back(std::make_shared<Sheet>(kSharedSide, kSharedSide));
            sheet->isShared_ = true;
            for (int i = 0; i < kWhite * kWhite; ++i)
                *sheet->At(i % kWhite, i / kWhite) = 0xFFFFFFFF;
            reserve(sheet);
        }
    }
    Sheet* const shared = holder->sheet.get();
    const Sheet::Box& place = holder->place;
    for (int row = 0; row < place.height; ++row)
        std::copy_n(sheet->At(x - 1, y - 1 + row), place.width, shared->At(place.x, place.y + row));
    shared->Filled(place);
    *this = {{holder, shared}, place.x + 1, place.y + 1, width, height};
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
    std::unique_lock lock(placing);
    if (Shared().empty()) {
        lock.unlock();
        const uint32_t white = 0xFFFFFFFF;
        From(&white, 1, 1).Share();
        lock.lock();
    }
    const auto& shared = Shared();
    const auto found = std::ranges::find(shared, preferred);
    return {found == shared.end() ? shared.front() : *found, 1, 1, kWhite - 2, kWhite - 2};
}

void Patch::GoesToCard() {
    if (IsLarge()) sheet->goesToCard_ = true;
}

bool Patch::Repack() {
    toMove = kMovedAFrame;
    std::vector<std::shared_ptr<Sheet>> empty;   // They go once others can place pictures again.
    std::lock_guard lock(placing);
    auto& shared = Shared();
    const auto unused =
        std::ranges::partition(shared, [](const auto& sheet) { return sheet->taken_ > 0; });
    empty.assign(unused.begin(), unused.end());
    shared.erase(unused.begin(), unused.end());
    if (std::ranges::any_of(shared, &Sheet::isClosing_)) return true;
    if (repackedOnto == 0) repackedOnto = shared.size();
    int64_t taken = 0;
    for (const auto& sheet : shared)
        taken += sheet->taken_;
    const auto fewer = static_cast<double>(shared.size()) - 1;
    if (static_cast<double>(taken) > kFilled * kSharedSide * kSharedSide * fewer) return false;
    if (std::abs(taken - repacked) < repacked / 5 && shared.size() <= repackedOnto)
        return false;   // It would end like the last time.
    repacked = taken;
    repackedOnto = 0;
    for (const auto& sheet : shared)
        sheet->isClosing_ = true;
    return !shared.empty();
}

void Patch::MoveOn() {
    if (!sheet || !sheet->isClosing_ || toMove <= 0) return;
    toMove -= width * height;
    Move();
}
