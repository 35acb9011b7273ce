#include <atomic>
#include <mutex>
#include <thread>
#include <unordered_set>

#include "engine/core/clock.h"
#include "engine/core/layout.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/core/worker.h"
#include "engine/core/world.h"
#include "engine/draw/raster.h"
#include "engine/draw/texture.h"
#include "engine/draw/typeface.h"

// Who reads a picture's pixels, and when: a worker beside the game, or else the frame that draws
// them. Later they go again.

namespace {

constexpr Log kLog{"Draw"};
constexpr int kBroughtAFrame = 1'000'000;   // Pixels.
constexpr int kSmall = 50'000;              // Pixels.

constexpr double kKept = 20;   // Seconds for which pixels stay that nobody sees.
constexpr double kBetweenReleases = 1;

double released = 0;

const int kTidies = World::onFrameEnd.Connect([] {
    Texture::TidySheets();
    const double now = Clock::RealTime();
    if (std::abs(now - released) < kBetweenReleases) return;
    released = now;
    Texture::ReleaseUnseen(kKept);
});

int scenes = 0;   // So many have ended.
double sceneBegan = 0;
const int kCounts = Scenes::onUnloading.Connect([] {
    ++scenes;
    sceneBegan = Clock::RealTime();
    released = sceneBegan;   // What was prepared for the next one is seen first.
});

// Icons that a scene's first second had to read: its layout doesn't name the day's event.
std::set<std::string>& Late(int scene) {
    static std::map<int, std::set<std::string>> late;
    return late[scene];
}

std::unordered_set<Texture*>& All() {
    static auto& all = *new std::unordered_set<Texture*>;   // Outlives the last texture.
    return all;
}

std::vector<Texture*>& Missing() {
    static auto& missing = *new std::vector<Texture*>;   // Outlives the last texture.
    return missing;
}

}   // namespace

// Whoever comes first reads the picture, a worker or the frame that draws it; the other waits.
struct Texture::Loading {
    const std::shared_ptr<const PictureSource> source;
    float widest = 0;   // Pixels on the screen, of all that asked for it. 0: as its file has it.
    float narrowest = Raster::kAsItIs;
    bool missed = false;    // Asked for by a drawing.
    bool isAhead = false;   // A worker reads it.

    explicit Loading(std::shared_ptr<const PictureSource> source) : source(std::move(source)) {}

    void Ask(float shown) {
        if (isAhead) return;
        widest = std::max(widest, shown);
        narrowest = std::min(narrowest, shown);
    }
    void Read() {
        std::call_once(read_, [this] {
            raster_ = Raster(source->Read(static_cast<int>(std::ceil(widest))), narrowest);
        });
    }
    void Share() {
        std::call_once(shared_, [this] { raster_.Share(); });
    }
    int64_t Pixels() const {
        int64_t all = 0;
        for (const Patch& copy : raster_.copies)
            all += int64_t{copy.width} * copy.height;
        return all;
    }
    Raster Take() {
        Read();
        Share();
        return std::move(raster_);
    }

private:
    std::once_flag read_;
    std::once_flag shared_;
    Raster raster_;
};

Texture::Texture() {
    All().insert(this);
}

Texture::~Texture() {
    All().erase(this);
    std::erase(Missing(), this);
}

void Texture::Prepare(const std::vector<std::string>& paths) {
    std::vector<std::shared_ptr<Texture>> textures;
    for (const std::string& path : paths) {
        textures.push_back(Get(path));
        textures.back()->preparedIn_ = scenes;
        textures.back()->AskAgain();
    }
    ReadAhead(std::move(textures));
}

void Texture::PrepareFor(int scene) {
    std::set<std::string> words = Late(scene);
    for (const auto& [number, layout] : Layouts::With("scene"))
        if (number == std::to_string(scene)) words.merge(Layouts::Words(layout));
    std::vector<std::string> paths;
    std::ranges::copy_if(words, std::back_inserter(paths),
                         [](const std::string& word) { return IsInTable(word); });
    Prepare(paths);
}

void Texture::ReadAhead(std::vector<std::shared_ptr<Texture>> textures) {
    while (!textures.empty() && !textures.back()->loading_)
        textures.pop_back();
    if (textures.empty()) return;
    auto loading = textures.back()->loading_;
    loading->isAhead = true;
    auto read = [loading] {
        loading->Read();
        loading->Share();
    };
    Worker::Run(read, [loading, textures = std::move(textures)]() mutable {
        Settle(textures.back(), loading);
        ReadAhead(std::move(textures));
    });
}

// Bringing many pictures to the graphics card takes longer than a frame has.
void Texture::Settle(std::shared_ptr<Texture> texture, std::shared_ptr<Loading> loading) {
    static int64_t frame = 0;
    static int64_t brought = 0;
    if (std::exchange(frame, Clock::Frame()) != Clock::Frame()) brought = 0;
    if (texture->loading_ != loading || loading->missed) return;   // Drawn meanwhile.
    const int64_t pixels = loading->Pixels();
    if (brought > 0 && brought + pixels > kBroughtAFrame)
        return Worker::Post([=] { Settle(texture, loading); });
    brought += pixels;
    texture->Load();
}

void Texture::ReleaseUnseen(double seconds) {
    const double now = Clock::RealTime();
    for (Texture* texture : All()) {
        if (!texture->IsAhead()) texture->Drop(now - seconds);
    }
    ForgetUnheld();
    Typeface::ReleaseUnseen(now - seconds);
}

void Texture::TidySheets() {
    if (!Patch::Repack()) return;
    for (Texture* texture : All()) {
        for (Level& level : texture->levels_)
            level.patch.MoveOn();
    }
    Typeface::MoveOn();
}

// What can't be read again stays, and small copies as long as others of them are seen.
void Texture::Drop(double seenBefore) {
    const auto isSeen = [seenBefore](const Level& level) { return level.seen >= seenBefore; };
    if (!source_) return;
    if (std::ranges::none_of(levels_, isSeen)) return levels_.clear();
    for (Level& level : levels_) {
        if (!isSeen(level) && level.patch.width * level.patch.height > kSmall) level.patch = {};
    }
}

void Texture::Load() {
    const auto loading = std::exchange(loading_, nullptr);
    SetPixels(loading ? loading->Take() : Raster(source_->Read(0), Raster::kAsItIs));
    if (empty_) kLog.Error("damaged picture ", path_);
}

bool Texture::LoadMissing() {
    auto missing = std::exchange(Missing(), {});
    if (missing.empty()) return false;
    // The large ones first, so that none is left for the end.
    std::ranges::sort(missing, std::greater(),
                      [](const Texture* texture) { return texture->size_.x * texture->size_.y; });
    std::atomic<size_t> next = 0;
    auto read = [&] {
        for (size_t i = next++; i < missing.size(); i = next++)
            missing[i]->loading_->Read();
    };
    std::vector<std::thread> helpers(std::min<size_t>(missing.size() - 1, 3));
    for (auto& helper : helpers)
        helper = std::thread(read);
    read();
    for (auto& helper : helpers)
        helper.join();
    for (Texture* texture : missing) {
        texture->Load();
        const bool isIcon = texture->width_ * texture->height_ <= kSmall;
        if (isIcon && Clock::RealTime() < sceneBegan + 1)
            Late(Scenes::Current()).insert(texture->path_);
    }
    return true;
}

bool Texture::ReadMissing() {
    const auto missing = std::exchange(Missing(), {});
    for (Texture* texture : missing) {
        texture->loading_->missed = false;
        if (!texture->loading_->isAhead) ReadAhead({texture->shared_from_this()});
    }
    return !missing.empty();
}

bool Texture::IsAhead() const {
    return preparedIn_ == scenes;
}

void Texture::Miss(float shown) {
    Ask(shown);
    if (!std::exchange(loading_->missed, true)) Missing().push_back(this);
}

void Texture::Ask(float shown) {
    if (!loading_) loading_ = std::make_shared<Loading>(source_);
    loading_->Ask(std::max(shown, static_cast<float>(width_)));   // No smaller than before.
    loading_->Ask(shown);
}

void Texture::AskAgain() {
    if (levels_.empty() && !empty_ && !loading_) Ask(size_.x * Screen::Scale());
}

void Texture::Keep() {
    if (!levels_.empty())
        std::ranges::max_element(levels_, {}, &Level::seen)->seen = Clock::RealTime();
    AskAgain();
    if (loading_ && !loading_->isAhead) ReadAhead({shared_from_this()});
}
