/*
 * Looks up pictures by path, gives them their measures and hands out a copy of the pixels that
 * suits the size on the screen. A store shares textures by path for as long as the resource root
 * is the same. A picture that the table knows can be laid out before its pixels are read; others
 * are read at once, because their size comes from the pixels. Drawing is served from a row of ever
 * smaller copies, halved when needed, or else the picture is noted as missing for a later read.
 */
#include "engine/draw/texture.h"

#include "engine/core/clock.h"
#include "engine/core/from_text.h"
#include "engine/core/member.h"
#include "engine/core/resources.h"
#include "engine/core/screen.h"
#include "engine/core/worker.h"
#include "engine/draw/raster.h"

namespace {

constexpr Log kLog{"Draw"};
constexpr float kPixelsPerUnit = 2;   // Of a picture without a row in the table.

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
        // The last line may have no line feed, and then size() + 1 is one too many.
        rest.remove_prefix(std::min(rest.size(), line.size() + 1));
        size_t tab = line.find('\t');
        if (tab == std::string_view::npos || line.starts_with('#')) continue;
        // Numbers that a row leaves out stay 0, so slice and padding are optional.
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
    // Another root starts with an empty store. Textures held elsewhere live on, but are no longer
    // found by path.
    if (store.root != Resources::Root()) {
        store = {.root = Resources::Root()};
        ReadTable(store);
    }
    return store;
}

std::optional<std::filesystem::path> FileOf(std::string_view path) {
    return Resources::Find(path, {".png", ".jpg"});
}

}   // namespace

bool ReadValue(const LayoutValue& value, PicturePath& out) {
    // The path is kept even when nothing is there, and an empty one counts as found.
    out.path = value.text;
    return out.path.empty() || Texture::Exists(out.path);
}

bool ReadValue(const LayoutValue& value, std::vector<PicturePath>& out) {
    out.clear();
    for (std::string_view word : value.Words())
        out.emplace_back(word);
    return std::ranges::all_of(out, [](const auto& each) { return Texture::Exists(each.path); });
}

std::shared_ptr<Texture> Texture::Get(std::string_view path) {
    Store& store = TheStore();
    // A new path gets an empty entry, filled through this reference. A missing picture stays in it
    // too, which keeps it from being logged at each call.
    auto& texture = store.textures[std::string(path)];
    if (texture) return texture;
    texture = std::make_shared<Texture>();
    texture->path_ = path;
    if (auto file = FileOf(path)) {
        texture->source_ = std::make_shared<PictureSource>(PictureSource{*file});
    } else {
        kLog.Error("no picture ", path);
        texture->empty_ = true;
    }
    if (auto row = store.table.find(texture->path_); row != store.table.end()) {
        const auto& [size, slice, pad] = row->second;
        // The table measures from the padded edge, the texture from its box: 120 wide with a
        // padding of 10 on both sides gives 100, and a slice of 30 becomes 20.
        texture->size_ = {size.x - pad.left - pad.right, size.y - pad.top - pad.bottom};
        auto inside = [](float border, float outside) { return std::max(0.0f, border - outside); };
        texture->slice_ = {inside(slice.left, pad.left), inside(slice.top, pad.top),
                           inside(slice.right, pad.right), inside(slice.bottom, pad.bottom)};
        texture->pad_ = pad;
        // Only notes how wide it will be seen; nothing is read yet.
        if (texture->source_) texture->Ask(size.x * Screen::Scale());
    } else if (texture->source_) {
        texture->Load();
    }
    return texture;
}

std::shared_ptr<Texture> Texture::From(const Image& image) {
    // Without a source it can't be read again, so Drop leaves its pixels alone.
    return Made({image, Raster::kAsItIs}, nullptr);
}

std::shared_ptr<Texture> Texture::Made(Raster raster, std::shared_ptr<const PictureSource> source) {
    auto texture = std::make_shared<Texture>();
    // Has to come before SetPixels, which lets copies go from memory only when there is a source.
    texture->source_ = std::move(source);
    texture->SetPixels(std::move(raster));
    return texture;
}

void Texture::Make(std::function<Image()> make, Done done) {
    // The first function gives only pixels. The texture is made in the second, since its
    // constructor enters it in a set that has no lock.
    Worker::Ask([make = std::move(make)] { return Raster(make(), Raster::kAsItIs); },
                [done = std::move(done)](Raster raster) {
                    done(raster.copies.empty() ? nullptr : Made(std::move(raster), nullptr));
                });
}

void Texture::Decode(std::string bytes, Done done, float width) {
    const int shown = static_cast<int>(std::ceil(width * Screen::Scale()));
    // The source keeps the file's bytes, so that dropped pixels can be decoded again.
    auto source = std::make_shared<const PictureSource>(PictureSource{{}, std::move(bytes), shown});
    Worker::Ask([source] { return Raster(source->Read(0), Raster::kAsItIs); },
                [source, done = std::move(done)](Raster raster) {
                    done(raster.copies.empty() ? nullptr : Made(std::move(raster), source));
                });
}

bool Texture::Exists(std::string_view path) {
    return FileOf(path).has_value();
}

bool Texture::IsInTable(const std::string& path) {
    return TheStore().table.contains(path);
}

void Texture::ForgetUnheld() {
    std::erase_if(TheStore().textures, [](const auto& entry) {
        const auto& [path, texture] = entry;
        // Held by the store alone and without pixels. Empty ones stay, or the next Get would
        // search and log again.
        return texture.use_count() == 1 && texture->levels_.empty() && !texture->empty_;
    });
}

Rect Texture::WithPad(const Rect& box) const {
    // The padding stretches with the box: 10 on both sides of a picture 100 wide become 20 when
    // the box is 200, 240 in all. A picture without a size gets no padding, instead of a division
    // by zero.
    const float across = size_.x > 0 ? box.width / size_.x : 0;
    const float up = size_.y > 0 ? box.height / size_.y : 0;
    return {box.x - pad_.left * across, box.y - pad_.bottom * up,
            box.width + (pad_.left + pad_.right) * across,
            box.height + (pad_.top + pad_.bottom) * up};
}

void Texture::SetPixels(Raster raster) {
    empty_ = raster.copies.empty();
    // A size from the table remains, so that a damaged picture still takes its place.
    if (empty_) return;
    width_ = raster.copies[0].width;
    height_ = raster.copies[0].height;
    fullWidth_ = raster.fullSize.x;
    // Set once: a later read, perhaps at another width, doesn't change the layout.
    if (size_ == Vec2{}) size_ = raster.fullSize / kPixelsPerUnit;   // The table has none.
    levels_.clear();
    for (Patch& copy : raster.copies)
        levels_.push_back(Kept(std::move(copy)));
}

Texture::Level Texture::Kept(Patch copy) const {
    copy.Share();
    if (source_) copy.GoesToCard();
    // Who doesn't see in time what was prepared, needs it no more.
    return {std::move(copy), IsAhead() ? 0 : Clock::RealTime()};
}

const Patch* Texture::Pixels(float pixelsPerUnit, bool forCard, bool canWait) {
    if (empty_) return nullptr;
    const float shown = pixelsPerUnit * std::max(1.0f, size_.x + pad_.left + pad_.right);
    const size_t level = Raster::Halvings(width_, height_, shown);
    // Read 200 wide from a file of 800, it is too coarse to be shown at 300 and is read again.
    // Once it has all 800, even 1000 is served, as the file has no more. The 1 allows for
    // rounding.
    const bool isFine = static_cast<float>(width_) > std::min(shown, fullWidth_) - 1;
    if (isFine && MakeLevel(level, forCard, canWait)) {
        levels_[level].seen = Clock::RealTime();
        // Points into the levels, so it holds only until copies are added, dropped or read again.
        return &levels_[level].patch;
    }
    Miss(shown);
    return nullptr;
}

// From the next larger copy that is there.
bool Texture::MakeLevel(size_t level, bool forCard, bool canWait) {
    const auto has = [&](size_t i, bool onCardToo) {
        const Sheet* sheet = i < levels_.size() ? levels_[i].patch.sheet.get() : nullptr;
        return sheet && (sheet->HasPixels() || (onCardToo && sheet->IsOnCard()));
    };
    if (has(level, forCard)) return true;
    size_t from = level;
    // Halving needs pixels in memory, so a larger copy that only the card has is passed over.
    while (from > 0 && !has(from, false))
        --from;
    if (!has(from, false)) return false;
    if (const Patch& patch = levels_[from].patch; canWait && source_ && patch.IsLarge())
        return false;
    // Never shortens the row, so that smaller copies further on remain.
    levels_.resize(std::max(levels_.size(), level + 1));
    // The copies in between are kept as well: going from 0 to 2 also makes 1.
    for (; from < level; ++from)
        levels_[from + 1] = Kept(levels_[from].patch.Halved());
    return true;
}
