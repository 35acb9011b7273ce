#include "engine/draw/texture.h"

#include <atomic>
#include <cstring>
#include <mutex>
#include <thread>

#include "engine/core/from_text.h"
#include "engine/core/member.h"
#include "engine/core/resources.h"
#include "engine/core/scenes.h"
#include "engine/core/worker.h"
#include "engine/draw/typeface.h"

namespace {

constexpr Log kLog{"Draw"};
const int kTidies = Scenes::onLoaded.Connect([](int) { Texture::ReleaseUnused(); });
constexpr float kPixelsPerUnit = 2;    // Of a picture without a row in the table.
constexpr int kMostSharedSheets = 5;   // 16 MB each; with more, unused places are won back.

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

std::vector<Texture*>& Missing() {
    static auto& missing = *new std::vector<Texture*>;   // Outlives the last texture.
    return missing;
}

// Of a picture that no table knows.
Vec2 SizeOf(int width, int height) {
    return Vec2{static_cast<float>(width), static_cast<float>(height)} / kPixelsPerUnit;
}

std::optional<std::filesystem::path> FileOf(std::string_view path) {
    return Resources::Find(path, {".png", ".jpg"});
}

}   // namespace

// Premultiplied pixels, those of a large picture as its sheet takes them; none for a damaged one.
struct Texture::Raster {
    int width = 0;
    int height = 0;
    std::vector<uint32_t> pixels;
    Sheet::Pixels ready{nullptr, std::free};

    Raster() = default;
    explicit Raster(const Image& image)
        : width(image.width), height(image.height), pixels(image.pixels.size() / 4) {
        if (pixels.empty()) return;
        std::memcpy(pixels.data(), image.pixels.data(), image.pixels.size());
        auto* p = reinterpret_cast<uint8_t*>(pixels.data());
        for (size_t i = 0; i < pixels.size(); ++i, p += 4) {
            if (p[3] == 255) continue;
            for (int c = 0; c < 3; ++c)
                p[c] = static_cast<uint8_t>((p[c] * p[3] + 127) / 255);
        }
        if (!Patch::IsLarge(width, height)) return;
        ready = Patch::Ready(pixels.data(), width, height);
        pixels = {};
    }
    explicit Raster(const std::optional<Image>& image)
        : Raster(image ? Raster(*image) : Raster()) {}

    bool IsEmpty() const { return pixels.empty() && !ready; }
    Patch ToPatch() {
        return ready ? Patch::FromReady(std::move(ready), width, height)
                     : Patch::From(pixels.data(), width, height);
    }
};

// Whoever comes first reads the file, a worker or the frame that draws it; the other waits.
struct Texture::Loading {
    const std::filesystem::path file;
    bool missed = false;   // Asked for by a drawing.
    std::once_flag once;
    Raster raster;

    explicit Loading(std::filesystem::path path) : file(std::move(path)) {}

    void Read() {
        std::call_once(once, [this] { raster = Raster(Image::Load(file)); });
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

Texture::~Texture() {
    std::erase(Missing(), this);
}

std::shared_ptr<Texture> Texture::Get(std::string_view path) {
    Store& store = TheStore();
    auto& texture = store.textures[std::string(path)];
    if (texture) return texture;
    texture = std::make_shared<Texture>();
    texture->path_ = path;
    auto file = FileOf(path);
    if (!file) {
        kLog.Error("no picture ", path);
        texture->empty_ = true;
        return texture;
    }
    texture->loading_ = std::make_shared<Loading>(*file);
    if (auto row = store.table.find(texture->path_); row != store.table.end()) {
        const auto& [size, slice, pad] = row->second;
        texture->size_ = {size.x - pad.left - pad.right, size.y - pad.top - pad.bottom};
        auto inside = [](float border, float outside) { return std::max(0.0f, border - outside); };
        texture->slice_ = {inside(slice.left, pad.left), inside(slice.top, pad.top),
                           inside(slice.right, pad.right), inside(slice.bottom, pad.bottom)};
        texture->pad_ = pad;
    } else {
        texture->Load();
        if (!texture->empty_) {
            const Patch& pixels = texture->levels_[0];
            texture->size_ = SizeOf(pixels.width, pixels.height);
        }
    }
    return texture;
}

std::shared_ptr<Texture> Texture::From(const Image& image) {
    return Made(Raster(image));
}

std::shared_ptr<Texture> Texture::Made(Raster raster) {
    auto texture = std::make_shared<Texture>();
    texture->empty_ = raster.IsEmpty();
    if (!texture->empty_) {
        texture->levels_ = {raster.ToPatch()};
        texture->size_ = SizeOf(raster.width, raster.height);
    }
    return texture;
}

void Texture::Make(std::function<Image()> make, Done done) {
    Worker::Ask([make = std::move(make)] { return Raster(make()); },
                [done = std::move(done)](Raster raster) {
                    done(raster.IsEmpty() ? nullptr : Made(std::move(raster)));
                });
}

void Texture::Decode(std::string bytes, Done done) {
    Make([bytes = std::move(bytes)] { return Image::Decode(bytes).value_or(Image()); },
         std::move(done));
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
        textures.back()->prepared_ = true;
    }
    ReadAhead(std::move(textures));
}

void Texture::ReadAhead(std::vector<std::shared_ptr<Texture>> textures) {
    while (!textures.empty() && !textures.back()->loading_)
        textures.pop_back();
    if (textures.empty()) return;
    auto loading = textures.back()->loading_;
    auto read = [loading] { loading->Read(); };
    Worker::Run(read, [loading, textures = std::move(textures)]() mutable {
        Texture& texture = *textures.back();
        if (texture.loading_ == loading && !loading->missed) texture.Load();
        ReadAhead(std::move(textures));
    });
}

void Texture::ReleaseUnused() {
    auto& textures = TheStore().textures;
    std::erase_if(textures, [](const auto& entry) {
        return entry.second.use_count() == 1 && !std::exchange(entry.second->prepared_, false);
    });
    if (Patch::SharedSheets() <= kMostSharedSheets) return;
    // What is still needed is read anew when it is drawn, and stands close together then.
    Typeface::ForgetLetters();
    for (auto& [path, texture] : textures) {
        if (texture->levels_.empty()) continue;
        texture->levels_.clear();
        if (auto file = FileOf(path)) texture->loading_ = std::make_shared<Loading>(*file);
    }
    Patch::ReleaseEmpty();
}

void Texture::Load() {
    auto loading = std::exchange(loading_, nullptr);
    loading->Read();
    empty_ = loading->raster.IsEmpty();
    if (empty_) {
        kLog.Error("damaged picture ", path_);
    } else {
        levels_ = {loading->raster.ToPatch()};
    }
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

const Patch* Texture::Pixels(float pixelsPerUnit) {
    if (loading_ && !std::exchange(loading_->missed, true)) Missing().push_back(this);
    if (levels_.empty()) return nullptr;
    // Half a copy's density is as far as mixing four neighbours goes without losing fine lines.
    float density = levels_[0].width / std::max(1.0f, size_.x + pad_.left + pad_.right);
    size_t level = 0;
    while (density > pixelsPerUnit * 2.1f && levels_[level].width > 2 &&
           levels_[level].height > 2) {
        if (++level == levels_.size()) levels_.push_back(levels_.back().Halved());
        density /= 2;
    }
    return &levels_[level];
}
