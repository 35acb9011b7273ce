/*
 * Reads the constellations from a table and draws one on a disc. The table is read once, at the
 * first call of `All`; `Of` picks from it, and the cover keeps just an index and its textures.
 * `Show` has to come before `Draw`, which paints the sky, then the lines, then the stars over
 * their ends. Lengths are in hundredths of the disc's width, so the picture fits an area of any
 * size.
 */
#include "game/vip/constellation.h"

#include <sstream>

#include "engine/core/log.h"
#include "engine/core/resources.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/ribbon.h"
#include "engine/draw/texture.h"
#include "game/ui/colors.h"

SCENE_CLASS(ConstellationCover, Component)

namespace {

constexpr Log kLog{"Packs"};
constexpr int kSkies = 4;
constexpr float kWidth = 100;         // Of the disc that all lengths refer to.
constexpr float kWithinRim = 0.72f;   // The part of it that the stars have,
constexpr Vec2 kMiddle{0, 2};         // and its middle, above the disc's thickness.
constexpr Color kLight = Color::Hex(0xFFE9B0);

// A row has name, stars and lines, with tabs between. A star is "x,y,size", and "50,20,3" becomes
// {0, 30} with size 3, as y in the table counts down from the top. In a line such as "ac" the
// letters number the stars, here 0 and 2, and must name stars of the same row.
std::vector<Constellation> Read() {
    std::vector<Constellation> all;
    std::istringstream rows(Resources::Text("constellations").value_or(""));
    std::string row;
    std::getline(rows, row);   // The columns' names.
    while (std::getline(rows, row)) {
        Constellation read;
        std::istringstream columns(row);
        std::string stars, lines;
        std::getline(columns, read.name, '\t');
        std::getline(columns, stars, '\t');
        std::getline(columns, lines);
        std::istringstream places(stars), pairs(lines);
        int x = 0, y = 0, size = 0;
        for (char comma; places >> x >> comma >> y >> comma >> size;)
            read.stars.push_back({{x - kWidth / 2, kWidth / 2 - y}, size});
        for (std::string pair; pairs >> pair;)
            read.lines.push_back({pair.front() - 'a', pair.back() - 'a'});
        all.push_back(std::move(read));
    }
    if (!all.empty()) return all;
    kLog.Error("constellations.tsv is missing");
    // One empty constellation, because `Of` needs at least one entry to clamp to.
    return {{}};
}

}   // namespace

// The span stays valid, as the static list is never changed after it is filled.
std::span<const Constellation> Constellation::All() {
    static const std::vector<Constellation> all = Read();
    return all;
}

const Constellation& Constellation::Of(int index) {
    const auto all = All();
    return all[std::clamp(index, 0, static_cast<int>(all.size()) - 1)];
}

void ConstellationCover::Prepare() {
    std::vector<std::string> pictures{"icons/star", "ui/round", "effects/glow"};
    for (int i = 1; i <= kSkies; ++i)
        pictures.push_back(Join("ui/night_", i));
    Texture::Prepare(pictures);
}

void ConstellationCover::Show(int index) {
    index_ = index;
    // Skies repeat: index 0 has the first, 3 the fourth, 4 the first again.
    sky_ = Texture::Get(Join("ui/night_", index % kSkies + 1));
    star_ = Texture::Get("icons/star");
    dot_ = Texture::Get("ui/round");
    glow_ = Texture::Get("effects/glow");
}

void ConstellationCover::Draw(Canvas& canvas) {
    if (!sky_) return;
    const Rect box = Area();
    const float unit = box.width / kWidth;
    // Shrinks towards the middle, then shifts: a star 50 from the middle is drawn 36 units out,
    // which on a disc 150 wide is 54.
    const auto place = [&](const Constellation::Star& star) {
        return box.Middle() + (star.at * kWithinRim + kMiddle) * unit;
    };
    const auto put = [&](const std::shared_ptr<Texture>& picture, Vec2 at, float width,
                         Color color) {
        canvas.Picture(*picture, Rect::Around(at, Vec2{width, width} * unit), color);
    };
    const Constellation& shown = Constellation::Of(index_);
    canvas.Picture(*sky_, box, Color{});
    for (const auto& [from, to] : shown.lines) {
        const Color color = kLight.WithAlpha(0.62f);
        const RibbonPoint ends[] = {{place(shown.stars[from]), 1.7f * unit, color},
                                    {place(shown.stars[to]), 1.7f * unit, color}};
        DrawRibbon(canvas, ends, false);
    }
    for (const Constellation::Star& star : shown.stars) {
        const Vec2 at = place(star);
        const auto size = static_cast<float>(star.size);
        // Glows are 17, 22 and 27 wide for sizes 1 to 3. Over them the two smaller sizes get dots
        // of 4.9 and 6.8, the largest a star of 15.
        put(glow_, at, 12 + 5 * size, Colors::Rays.WithAlpha(0.8f));
        if (star.size == 3)
            put(star_, at, 15, Color{});
        else
            put(dot_, at, 3 + 1.9f * size, Color::Hex(0xFFF3CF));
    }
}
