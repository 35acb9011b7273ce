#include "engine/draw/texture.h"

#include <atomic>
#include <mutex>
#include <thread>
#include <unordered_set>

#include "engine/core/clock.h"
#include "engine/core/from_text.h"
#include "engine/core/layout.h"
#include "engine/core/member.h"
#include "engine/core/resources.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/core/worker.h"
#include "engine/core/world.h"
#include "engine/draw/typeface.h"

namespace {

constexpr Log kLog{"Draw"};
constexpr float kPixelsPerUnit = 2;         // Of a picture without a row in the table.
constexpr int kBroughtAFrame = 1'000'000;   // Pixels.
constexpr int kSmall = 50'000;              // Pixels.
constexpr float kAsItIs = 1e9f;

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

// How often a picture is halved before it is drawn so wide. Half its size is as far as mixing four
// neighbours goes without losing fine lines.
size_t Halvings(int width, int height, float shown) {
    size_t count = 0;
    auto left = static_cast<float>(width);
    for (int side = std::min(width, height); left > shown * 2.1f && side > 2;
         side = (side + 1) / 2) {
        ++count;
        left /= 2;
    }
    return count;
}

std::optional<std::filesystem::path> FileOf(std::string_view path) {
    return Resources::Find(path, {".png", ".jpg"});
}

}   // namespace

// Where the pixels can be read again: a file, or what was in one.
struct Texture::Source {
    std::filesystem::path file;
    std::string bytes;
    int usualWidth = 0;   // On the screen.

    std::optional<Image> Read(int width) const {
        width = std::max(width, usualWidth);
        if (!bytes.empty()) return Image::Decode(bytes, Image::kScreen, width);
        const auto read = ReadFile(file);
        return read ? Image::Decode(*read, Image::kScreen, width) : std::nullopt;
    }
};

// What was read of a picture. No copies of a damaged one.
struct Texture::Raster {
    Vec2 fullSize;   // Pixels.
    std::vector<Patch> copies;

    Raster() = default;
    // With all copies that are needed to draw it so wide.
    Raster(std::optional<Image> image, float shown) {
        if (!image || image->Empty()) return;
        fullSize = {static_cast<float>(std::max(image->width, image->fullWidth)),
                    static_cast<float>(std::max(image->height, image->fullHeight))};
        uint8_t* p = image->pixels.data();
        for (size_t i = 0; i < image->pixels.size(); i += 4, p += 4) {
            if (p[3] == 255) continue;
            for (int c = 0; c < 3; ++c)
                p[c] = static_cast<uint8_t>((p[c] * p[3] + 127) / 255);
        }
        copies.push_back(Patch::From(reinterpret_cast<const uint32_t*>(image->pixels.data()),
                                     image->width, image->height));
        for (size_t i = Halvings(image->width, image->height, shown); i > 0; --i)
            copies.push_back(copies.back().Halved());
    }
    void Share() {
        for (Patch& copy : copies)
            copy.Share();
    }
};

// Whoever comes first reads the picture, a worker or the frame that draws it; the other waits.
struct Texture::Loading {
    const std::shared_ptr<const Source> source;
    float widest = 0;   // Pixels on the screen, of all that asked for it. 0: as its file has it.
    float narrowest = kAsItIs;
    bool missed = false;    // Asked for by a drawing.
    bool isAhead = false;   // A worker reads it.

    explicit Loading(std::shared_ptr<const Source> source) : source(std::move(source)) {}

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
        texture->source_ = std::make_shared<Source>(Source{*file});
        texture->loading_ = std::make_shared<Loading>(texture->source_);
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
        if (texture->loading_) texture->loading_->Ask(size.x * Screen::Scale());
    } else if (texture->loading_) {
        texture->Load();
    }
    return texture;
}

std::shared_ptr<Texture> Texture::From(const Image& image) {
    return Made({image, kAsItIs}, nullptr);
}

std::shared_ptr<Texture> Texture::Made(Raster raster, std::shared_ptr<const Source> source) {
    auto texture = std::make_shared<Texture>();
    texture->source_ = std::move(source);
    texture->SetPixels(std::move(raster));
    return texture;
}

void Texture::Make(std::function<Image()> make, Done done) {
    Worker::Ask([make = std::move(make)] { return Raster(make(), kAsItIs); },
                [done = std::move(done)](Raster raster) {
                    done(raster.copies.empty() ? nullptr : Made(std::move(raster), nullptr));
                });
}

void Texture::Decode(std::string bytes, Done done, float width) {
    const int shown = static_cast<int>(std::ceil(width * Screen::Scale()));
    auto source = std::make_shared<const Source>(Source{{}, std::move(bytes), shown});
    Worker::Ask([source] { return Raster(source->Read(0), kAsItIs); },
                [source, done = std::move(done)](Raster raster) {
                    done(raster.copies.empty() ? nullptr : Made(std::move(raster), source));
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
                         [](const std::string& word) { return TheStore().table.contains(word); });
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
        if (texture->preparedIn_ != scenes) texture->Drop(now - seconds);
    }
    std::erase_if(TheStore().textures, [](const auto& entry) {
        const auto& [path, texture] = entry;
        return texture.use_count() == 1 && texture->levels_.empty() && !texture->empty_;
    });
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

void Texture::SetPixels(Raster raster) {
    empty_ = raster.copies.empty();
    if (empty_) return;
    width_ = raster.copies[0].width;
    height_ = raster.copies[0].height;
    fullWidth_ = raster.fullSize.x;
    if (size_ == Vec2{}) size_ = raster.fullSize / kPixelsPerUnit;   // The table has none.
    levels_.clear();
    for (Patch& copy : raster.copies)
        levels_.push_back(Kept(std::move(copy)));
}

Texture::Level Texture::Kept(Patch copy) const {
    copy.Share();
    if (source_) copy.GoesToCard();
    const bool isAhead = preparedIn_ == scenes;   // Who doesn't see it in time, needs it no more.
    return {std::move(copy), isAhead ? 0 : Clock::RealTime()};
}

void Texture::Load() {
    SetPixels(std::exchange(loading_, nullptr)->Take());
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

const Patch* Texture::Pixels(float pixelsPerUnit, bool forCard, bool canWait) {
    if (empty_) return nullptr;
    const float shown = pixelsPerUnit * std::max(1.0f, size_.x + pad_.left + pad_.right);
    const size_t level = Halvings(width_, height_, shown);
    const bool isFine = static_cast<float>(width_) > std::min(shown, fullWidth_) - 1;
    if (isFine && MakeLevel(level, forCard, canWait)) {
        levels_[level].seen = Clock::RealTime();
        return &levels_[level].patch;
    }
    Ask(shown);
    if (!std::exchange(loading_->missed, true)) Missing().push_back(this);
    return nullptr;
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

// From the next larger copy that is there.
bool Texture::MakeLevel(size_t level, bool forCard, bool canWait) {
    const auto has = [&](size_t i, bool onCardToo) {
        const Sheet* sheet = i < levels_.size() ? levels_[i].patch.sheet.get() : nullptr;
        return sheet && (sheet->HasPixels() || (onCardToo && sheet->IsOnCard()));
    };
    if (has(level, forCard)) return true;
    size_t from = level;
    while (from > 0 && !has(from, false))
        --from;
    if (!has(from, false)) return false;
    if (const Patch& patch = levels_[from].patch; canWait && source_ && patch.IsLarge())
        return false;
    levels_.resize(std::max(levels_.size(), level + 1));
    for (; from < level; ++from)
        levels_[from + 1] = Kept(levels_[from].patch.Halved());
    return true;
}
