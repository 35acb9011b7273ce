#include "engine/draw/texture.h"

#include <atomic>
#include <mutex>
#include <thread>
#include <unordered_set>

#include "engine/core/clock.h"
#include "engine/core/from_text.h"
#include "engine/core/member.h"
#include "engine/core/resources.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/core/worker.h"
#include "engine/core/world.h"
#include "engine/draw/typeface.h"

namespace {

constexpr Log kLog{"Draw"};
constexpr float kPixelsPerUnit = 2;        // Of a picture without a row in the table.
constexpr int kCopiedAFrame = 4'000'000;   // Bytes.
constexpr int kSmall = 50'000;             // Pixels.

constexpr double kKept = 20;   // Seconds for which pixels stay that nobody sees.
constexpr double kBetweenTidying = 1;

const int kTidies = World::onFrameEnd.Connect([] {
    static double tidied = 0;
    const double now = Clock::RealTime();
    if (std::abs(now - tidied) < kBetweenTidying) return;
    tidied = now;
    Texture::ReleaseUnseen(kKept);
});

int scenes = 0;   // So many have ended.
const int kCounts = Scenes::onUnloading.Connect([] { ++scenes; });

struct TableRow {   // Canvas units.
    Vec2 size;      // With the padding.
    Sides slice;
    Sides pad;
};

struct Store {
    std::filesystem::path root;   // Of the resources that all this was read from.
    std::unordered_map<std::string, TableRow> table;
    std::unordered_map<std::string, std::shared_ptr<Texture>> textures;
};

// pictures.tsv: path, width, height, slice and padding (left, top, right, bottom each). Both are
// measured from the picture's edge.
void ReadTable(Store& store) {
    auto text = Resources::Text("pictures");
    if (!text) return;
    std::string_view rest = *text;
    while (!rest.empty()) {
        std::string_view line = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(rest.size(), line.size() + 1));
        size_t tab = line.find('\t');
        if (tab == std::string_view::npos || line.starts_with('#')) continue;
        float numbers[10] = {};
        int count = 0;
        for (const char *at = line.data() + tab, *end = line.data() + line.size(); count < 10;) {
            while (at < end && (*at == '\t' || *at == ' '))
                ++at;
            auto read = FromChars(at, end, numbers[count]);
            if (read.ec != std::errc()) break;
            at = read.ptr;
            ++count;
        }
        if (count < 2) continue;   // A heading.
        auto sides = [&](int i) {
            return Sides{numbers[i], numbers[i + 1], numbers[i + 2], numbers[i + 3]};
        };
        store.table[std::string(line.substr(0, tab))] = {
            {numbers[0], numbers[1]}, sides(2), sides(6)};
    }
}

Store& TheStore() {
    static Store store;
    if (store.root != Resources::Root()) {
        store = {.root = Resources::Root()};
        ReadTable(store);
    }
    return store;
}

std::unordered_set<Texture*>& All() {
    static auto& all = *new std::unordered_set<Texture*>;   // Outlives the last texture.
    return all;
}

std::vector<Texture*>& Missing() {
    static auto& missing = *new std::vector<Texture*>;   // Outlives the last texture.
    return missing;
}

// Of a picture that no table knows.
Vec2 SizeOf(int width, int height) {
    return Vec2{static_cast<float>(width), static_cast<float>(height)} / kPixelsPerUnit;
}

// How large a picture has to be read for that many pixels a canvas unit.
int Eighths(float pixelsPerUnit) {
    return std::clamp(static_cast<int>(std::ceil(pixelsPerUnit / kPixelsPerUnit * 8)), 1, 8);
}

std::optional<std::filesystem::path> FileOf(std::string_view path) {
    return Resources::Find(path, {".png", ".jpg"});
}

}   // namespace

// Where the pixels can be read again: a file, or what was in one.
struct Texture::Source {
    std::filesystem::path file;
    std::string bytes;

    std::optional<Image> Read(int eighths) const {
        if (!bytes.empty()) return Image::Decode(bytes, Image::kScreen, eighths);
        const auto read = ReadFile(file);
        return read ? Image::Decode(*read, Image::kScreen, eighths) : std::nullopt;
    }
};

// Premultiplied pixels, those of a large picture as its sheet takes them; none for a damaged one.
struct Texture::Raster {
    int width = 0;
    int height = 0;
    int eighths = 8;
    Vec2 size;   // Canvas units.
    std::vector<uint8_t> pixels;
    Sheet::Pixels ready{nullptr, std::free};

    Raster() = default;
    explicit Raster(Image image)
        : width(image.width),
          height(image.height),
          eighths(image.eighths),
          size(image.fullWidth > 0 ? SizeOf(image.fullWidth, image.fullHeight)
                                   : SizeOf(width, height)),
          pixels(std::move(image.pixels)) {
        if (pixels.empty()) return;
        uint8_t* p = pixels.data();
        for (size_t i = 0; i < pixels.size(); i += 4, p += 4) {
            if (p[3] == 255) continue;
            for (int c = 0; c < 3; ++c)
                p[c] = static_cast<uint8_t>((p[c] * p[3] + 127) / 255);
        }
        if (!Patch::IsLarge(width, height)) return;
        ready = Patch::Ready(Pixels(), width, height);
        pixels = {};
    }
    explicit Raster(std::optional<Image> image)
        : Raster(image ? Raster(std::move(*image)) : Raster()) {}

    const uint32_t* Pixels() const { return reinterpret_cast<const uint32_t*>(pixels.data()); }
    bool IsEmpty() const { return pixels.empty() && !ready; }
    Patch ToPatch() {
        return ready ? Patch::FromReady(std::move(ready), width, height)
                     : Patch::From(Pixels(), width, height);
    }
};

// Whoever comes first reads the picture, a worker or the frame that draws it; the other waits.
struct Texture::Loading {
    const std::shared_ptr<const Source> source;
    const int eighths;
    bool missed = false;    // Asked for by a drawing.
    bool isAhead = false;   // A worker reads it.
    std::once_flag once;
    Raster raster;

    Loading(std::shared_ptr<const Source> source, float pixelsPerUnit)
        : source(std::move(source)), eighths(Eighths(pixelsPerUnit)) {}

    void Read() {
        std::call_once(once, [this] { raster = Raster(source->Read(eighths)); });
    }
};

bool ReadValue(const LayoutValue& value, PicturePath& out) {
    out.path = value.text;
    return out.path.empty() || Texture::Exists(out.path);
}

bool ReadValue(const LayoutValue& value, std::vector<PicturePath>& out) {
    out.clear();
    for (std::string_view word : value.Words())
        out.emplace_back(word);
    return std::ranges::all_of(out, [](const auto& each) { return Texture::Exists(each.path); });
}

Texture::Texture() {
    All().insert(this);
}

Texture::~Texture() {
    All().erase(this);
    std::erase(Missing(), this);
}

std::shared_ptr<Texture> Texture::Get(std::string_view path) {
    Store& store = TheStore();
    auto& texture = store.textures[std::string(path)];
    if (texture) return texture;
    texture = std::make_shared<Texture>();
    texture->path_ = path;
    if (auto file = FileOf(path)) {
        texture->source_ = std::make_shared<Source>(Source{*file, {}});
        texture->loading_ = std::make_shared<Loading>(texture->source_, Screen::Scale());
    } else {
        kLog.Error("no picture ", path);
        texture->empty_ = true;
    }
    if (auto row = store.table.find(texture->path_); row != store.table.end()) {
        const auto& [size, slice, pad] = row->second;
        texture->size_ = {size.x - pad.left - pad.right, size.y - pad.top - pad.bottom};
        auto inside = [](float border, float outside) { return std::max(0.0f, border - outside); };
        texture->slice_ = {inside(slice.left, pad.left), inside(slice.top, pad.top),
                           inside(slice.right, pad.right), inside(slice.bottom, pad.bottom)};
        texture->pad_ = pad;
    } else if (texture->loading_) {
        texture->Load();
    }
    return texture;
}

std::shared_ptr<Texture> Texture::From(const Image& image) {
    return Made(Raster(image), nullptr);
}

std::shared_ptr<Texture> Texture::Made(Raster raster, std::shared_ptr<const Source> source) {
    auto texture = std::make_shared<Texture>();
    texture->source_ = std::move(source);
    texture->SetPixels(std::move(raster));
    return texture;
}

void Texture::Make(std::function<Image()> make, Done done) {
    Worker::Ask([make = std::move(make)] { return Raster(make()); },
                [done = std::move(done)](Raster raster) {
                    done(raster.IsEmpty() ? nullptr : Made(std::move(raster), nullptr));
                });
}

void Texture::Decode(std::string bytes, Done done) {
    auto source = std::make_shared<const Source>(Source{{}, std::move(bytes)});
    Worker::Ask([source, part = Eighths(Screen::Scale())] { return Raster(source->Read(part)); },
                [source, done = std::move(done)](Raster raster) {
                    done(raster.IsEmpty() ? nullptr : Made(std::move(raster), source));
                });
}

bool Texture::Exists(std::string_view path) {
    return FileOf(path).has_value();
}

Rect Texture::WithPad(const Rect& box) const {
    const float across = size_.x > 0 ? box.width / size_.x : 0;
    const float up = size_.y > 0 ? box.height / size_.y : 0;
    return {box.x - pad_.left * across, box.y - pad_.bottom * up,
            box.width + (pad_.left + pad_.right) * across,
            box.height + (pad_.top + pad_.bottom) * up};
}

void Texture::Prepare(const std::vector<std::string>& paths) {
    std::vector<std::shared_ptr<Texture>> textures;
    for (const std::string& path : paths) {
        textures.push_back(Get(path));
        textures.back()->preparedIn_ = scenes;
    }
    ReadAhead(std::move(textures));
}

void Texture::ReadAhead(std::vector<std::shared_ptr<Texture>> textures) {
    while (!textures.empty() && !textures.back()->loading_)
        textures.pop_back();
    if (textures.empty()) return;
    auto loading = textures.back()->loading_;
    loading->isAhead = true;
    auto read = [loading] { loading->Read(); };
    Worker::Run(read, [loading, textures = std::move(textures)]() mutable {
        Settle(textures.back(), loading);
        ReadAhead(std::move(textures));
    });
}

// Copying many pictures to their sheets takes longer than a frame has.
void Texture::Settle(std::shared_ptr<Texture> texture, std::shared_ptr<Loading> loading) {
    static int64_t frame = 0;
    static int copied = 0;
    if (std::exchange(frame, Clock::Frame()) != Clock::Frame()) copied = 0;
    if (texture->loading_ != loading || loading->missed) return;   // Drawn meanwhile.
    const int size = static_cast<int>(loading->raster.pixels.size());
    if (copied > 0 && copied + size > kCopiedAFrame)
        return Worker::Post([=] { Settle(texture, loading); });
    copied += size;
    texture->Load();
}

void Texture::ReleaseUnseen(double seconds) {
    const double now = Clock::RealTime();
    for (Texture* texture : All()) {
        if (texture->preparedIn_ != scenes) texture->Drop(now - seconds);
    }
    std::erase_if(TheStore().textures, [](const auto& entry) {
        const auto& [path, texture] = entry;
        return texture.use_count() == 1 && texture->levels_.empty() && !texture->empty_;
    });
    Patch::CloseSparse();
    for (Texture* texture : All()) {
        for (Level& level : texture->levels_)
            level.patch.MoveOn();
    }
    Typeface::ReleaseUnseen(now - seconds);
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

void Texture::SetPixels(Raster raster) {
    empty_ = raster.IsEmpty();
    if (empty_) return;
    width_ = raster.width;
    height_ = raster.height;
    eighths_ = raster.eighths;
    if (size_ == Vec2{}) size_ = raster.size;   // The table has none.
    levels_ = {{raster.ToPatch(), Clock::RealTime()}};
    if (source_) levels_[0].patch.GoesToCard();
}

void Texture::Load() {
    const auto loading = std::exchange(loading_, nullptr);
    loading->Read();
    SetPixels(std::move(loading->raster));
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
    for (Texture* texture : missing)
        texture->Load();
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

const Patch* Texture::Pixels(float pixelsPerUnit, bool forCard) {
    if (empty_) return nullptr;
    // Half a copy's density is as far as mixing four neighbours goes without losing fine lines.
    float density = static_cast<float>(width_) / std::max(1.0f, size_.x + pad_.left + pad_.right);
    size_t level = 0;
    for (int side = std::min(width_, height_); density > pixelsPerUnit * 2.1f && side > 2;
         side = (side + 1) / 2) {
        ++level;
        density /= 2;
    }
    if (eighths_ >= Eighths(pixelsPerUnit) && MakeLevel(level, forCard)) {
        levels_[level].seen = Clock::RealTime();
        return &levels_[level].patch;
    }
    if (!loading_) loading_ = std::make_shared<Loading>(source_, pixelsPerUnit);
    if (!std::exchange(loading_->missed, true)) Missing().push_back(this);
    return nullptr;
}

void Texture::Keep() {
    for (Level& level : levels_)
        level.seen = Clock::RealTime();
}

// From the next larger copy that is there.
bool Texture::MakeLevel(size_t level, bool forCard) {
    const auto has = [&](size_t i, bool onCardToo) {
        const Sheet* sheet = i < levels_.size() ? levels_[i].patch.sheet.get() : nullptr;
        return sheet && (sheet->HasPixels() || (onCardToo && sheet->IsOnCard()));
    };
    if (has(level, forCard)) return true;
    size_t from = level;
    while (from > 0 && !has(from, false))
        --from;
    if (!has(from, false)) return false;
    levels_.resize(std::max(levels_.size(), level + 1));
    for (; from < level; ++from) {
        levels_[from + 1] = {levels_[from].patch.Halved(), Clock::RealTime()};
        if (source_) levels_[from + 1].patch.GoesToCard();
    }
    return true;
}
