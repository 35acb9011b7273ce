#include "tools/painter/painting.h"

#include <jpeglib.h>

#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <tuple>

#include "tools/painter/moods.h"
#include "tools/painter/places.h"

namespace Painting {

namespace {

constexpr float kGrain = 3;   // Steps of a colour value.
constexpr int kQuality = 88;
constexpr int kChapters = 15;   // In a world.

// What the loading scene shows from the second start on.
constexpr std::string_view kLoadingPath = "/trelvan/loading/bg_loading.jpg";
constexpr int kLoadingChapter = 3;

constexpr std::string_view kChapterPath = "/bg_", kPackPath = "/dunmarsh/vip/", kEnding = ".jpg";

struct Place {
    void (*paint)(Scene& scene, int variant);
    int variant;
};

// The journey: each world is a kind of place, and the next one another. The first ones show each
// kind once.
constexpr int kKinds = 22;
// clang-format off
constexpr Place kWorlds[] = {
    {Hills, 0},   {Lake, 0},    {Birches, 0}, {Coast, 0},    {Snow, 0},    {Fields, 0},
    {Forest, 0},  {Harbour, 0}, {Desert, 0},  {Clouds, 0},   {Terraces, 0}, {Town, 0},
    {Reef, 0},    {Alps, 0},    {Blossom, 0}, {Savanna, 0},  {Lagoon, 0},  {River, 0},
    {Arctic, 0},  {Meadow, 0},  {Canyon, 0},  {Jungle, 0},
    {Hills, 1},   {Harbour, 1}, {Forest, 1},  {Lagoon, 1},   {Fields, 1},  {Snow, 1},
    {Lake, 1},    {Clouds, 1},  {Desert, 1},  {Birches, 1},  {Coast, 1},   {Blossom, 1},
    {Alps, 1},    {Reef, 1},    {Meadow, 1},  {Town, 1},     {Canyon, 1},  {Terraces, 1},
    {River, 1},   {Savanna, 1}, {Jungle, 1},  {Fields, 2},
    {Hills, 2},   {Harbour, 2}, {Birches, 2}, {Lagoon, 2},   {Town, 2},    {Lake, 2},
    {Clouds, 2},  {Meadow, 2},  {Coast, 2},   {Forest, 2},   {Alps, 2},    {Blossom, 2},
    {Desert, 2},  {River, 2},
};
// clang-format on

Picture PaintPlace(const Place& place, int chapter, const Mood& mood, int seed, int width) {
    Picture picture(width, int(int64_t(width) * kHeight / kWidth));
    Scene scene(picture, mood, seed);
    scene.chapter = chapter;
    place.paint(scene, place.variant);
    // What still reaches behind board and wheel is far and soft there.
    const float unit = picture.width() / (kRight - kLeft);
    for (const auto& [zone, edge, thickness] :
         {std::tuple{kBoard, 80.0f, 9.0f}, {kWheel, 24.0f, 18.0f}}) {
        picture.Lay({.left = (zone.left - kLeft) * unit,
                     .top = picture.height() - (kBottom - zone.top) * unit,
                     .right = (zone.right - kLeft) * unit,
                     .bottom = picture.height() - (kBottom - zone.bottom) * unit,
                     .corner = zone.corner * unit,
                     .edge = edge * unit,
                     .thickness = thickness * unit});
    }
    return picture;
}

// The number in "/bg_12.jpg", or -1.
int NumberIn(std::string_view path, std::string_view start) {
    if (!path.starts_with(start) || !path.ends_with(kEnding)) return -1;
    path.remove_prefix(start.size());
    path.remove_suffix(std::min(path.size(), kEnding.size()));
    int number = -1;
    auto [end, error] = std::from_chars(path.data(), path.data() + path.size(), number);
    return error == std::errc() && end == path.data() + path.size() ? number : -1;
}

// The first puzzles under the stars: a lake of the main journey, at night.
Picture FirstPack(Theme theme, int width) {
    constexpr int kLake = 20;
    return PaintPlace({Lake, 0}, 4, MoodFor(16, kLake, theme, Themes::Chapter), 2000, width);
}

}   // namespace

Picture Chapter(int number, Theme theme, int width) {
    // The first world has one picture more than it has chapters.
    int world = std::max(0, number - 1) / kChapters, first = world ? world * kChapters + 1 : 0;
    const Mood& mood = MoodFor(first, number, theme, Themes::Chapter);
    return PaintPlace(kWorlds[world % std::size(kWorlds)], number - first, mood, number, width);
}

Picture Pack(int number, Theme theme, int width) {
    if (number == 0) return FirstPack(theme, width);
    // Packs visit all kinds of place before one comes again, in its next colours and composition.
    const int round = number / kKinds, stop = number * 5 % kKinds;
    const Mood& mood = MoodFor(number / kChapters * kChapters, number, theme, Themes::Pack);
    const int story = 12 * stop;   // A multiple of all numbers of compositions.
    return PaintPlace({kWorlds[stop].paint, round}, round + story, mood, 2000 + number, width);
}

Picture PackMap(int width) {
    return PaintPlace({Hills, 0}, 0, MoodFor(0, 0, Themes::kPackDefault, Themes::Pack), 2000,
                      width);
}

std::string Jpeg(const Picture& picture) {
    return Jpeg(picture.Render(kGrain), picture.width(), picture.height());
}

std::string Jpeg(const std::vector<uint8_t>& pixels, int width, int height) {
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = width;
    jpeg.image_height = height;
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, kQuality, TRUE);
    jpeg_start_compress(&jpeg, TRUE);
    while (jpeg.next_scanline < jpeg.image_height) {
        JSAMPROW row =
            const_cast<uint8_t*>(&pixels[size_t(jpeg.next_scanline) * jpeg.image_width * 3]);
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    std::string file(reinterpret_cast<char*>(bytes), size);
    jpeg_destroy_compress(&jpeg);
    std::free(bytes);
    return file;
}

std::string Served(std::string_view path) {
    if (path == kLoadingPath)
        return Jpeg(Chapter(kLoadingChapter, Themes::Chapter(kLoadingChapter)));
    if (int number = NumberIn(path, kChapterPath);
        number >= 0 && number < Themes::kChapterPictures) {
        return Jpeg(Chapter(number, Themes::Chapter(number)));
    }
    // The server counts packs from 1, the themes from 0.
    if (int number = NumberIn(path, kPackPath); number >= 1 && number <= Themes::kPackPictures) {
        return Jpeg(Pack(number - 1, Themes::Pack(number - 1)));
    }
    return {};
}

std::vector<std::string> Paths() {
    std::vector<std::string> paths;
    for (int i = 0; i < Themes::kChapterPictures; ++i) {
        paths.push_back(std::string(kChapterPath) + std::to_string(i) + std::string(kEnding));
    }
    for (int i = 1; i <= Themes::kPackPictures; ++i) {
        paths.push_back(std::string(kPackPath) + std::to_string(i) + std::string(kEnding));
    }
    return paths;
}

}   // namespace Painting
