/*
 * Draws the open world's road as ribbons along a sine curve, limited to what is in view. Draw
 * reckons in levels from the world's start, with fractions between them: it first cuts out the
 * visible range, then draws the faint gaps, then the walked paper over them. LevelBlockTrelvan
 * places its points and pin by the same PlaceOf, so a change to the curve moves them too.
 */
#include "game/shell/select_level/trelvan_road.h"

#include <numbers>

#include "engine/core/scene_class.h"
#include "engine/draw/ribbon.h"
#include "game/shell/select_level/content_trelvan.h"
#include "game/shell/select_level/level_item_trelvan.h"
#include "game/shell/select_level/select_level_trelvan_controller.h"
#include "game/ui/colors.h"

SCENE_CLASS(TrelvanRoad, Component)

namespace {

constexpr float kSwing = 172;   // To either side.
constexpr int kPieces = 5;      // From level to level, each of them straight.

// From below.
struct Band {
    float width;
    Vec2 offset;
    Color color;
};
constexpr Color kShade = Colors::Night;
constexpr Band kPaper[] = {
    {44, {2, -8}, kShade.WithAlpha(0.07f)}, {37, {2, -8}, kShade.WithAlpha(0.1f)},
    {30, {2, -8}, kShade.WithAlpha(0.12f)}, {34, {0, -6}, Color::Hex(0xCDA970)},
    {34, {0, 0}, Color::Hex(0xFFF6DC)},     {30.5f, {0.8f, -1.4f}, Color::Hex(0xF6DFB2)},
};
constexpr Band kFaint[] = {
    {30, {0, -3}, Color::Hex(0x24386A).WithAlpha(0.2f)},
    {30, {}, Color::Hex(0xFFFFFF).WithAlpha(0.5f)},
};

void DrawBand(Canvas& canvas, const Band& band, std::span<const Vec2> way) {
    std::vector<RibbonPoint> points;
    for (Vec2 point : way)
        points.push_back({point + band.offset, band.width, band.color});
    DrawRibbon(canvas, points, false);
}

// Where the road comes out from behind a clear disc, which shows what is behind it.
float EdgeOf(int level, int number, float towards) {
    constexpr float kRadius = 31.5f;   // Within the disc's rim.
    const Vec2 middle = TrelvanRoad::PlaceOf(level);
    const float half = LevelItemTrelvan::WidthOf(number) / 2 - 33;   // Of its straight part.
    float inside = 0, outside = 1;
    // Halves the step ten times, down to about a thousandth of it. `inside` stays within the disc
    // and `outside` ends just clear of it.
    for (int i = 0; i < 10; ++i) {
        const float part = (inside + outside) / 2;
        Vec2 off = TrelvanRoad::PlaceOf(level + towards * part) - middle;
        // Takes off the straight part of a stretched disc, which leaves the distance to its nearer
        // round end. Widths 66, 92 and 106 give a half of 0, 13 and 20.
        off.x -= std::clamp(off.x, -half, half);
        (off.Length() < kRadius ? inside : outside) = part;
    }
    return level + towards * outside;
}

}   // namespace

Vec2 TrelvanRoad::PlaceOf(float level) {
    // The half step puts level 0 at 37.5 up. Level 2 is furthest to one side at 172, level 7 at
    // -172, and after ten levels the swing repeats, so counting by chapter or by world gives the
    // same x.
    level += 0.5f;
    return {kSwing * std::sin(std::numbers::pi_v<float> * level / 5), kStep * level};
}

void TrelvanRoad::Draw(Canvas& canvas) {
    const auto& list = *ContentTrelvan::instance;
    const int word = list.OpenWord();
    if (word < 0) return;
    const Rect view = Area();
    begin_ = {0, view.Top() - list.RoadBegin()};
    const float lowest = word == 0 ? -3 : -1;
    const float first = std::max(std::floor((view.y - begin_.y) / kStep) - 1, lowest);
    const float last = std::min(std::ceil((view.Top() - begin_.y) / kStep), list.RoadEnd());
    const int before = Position{word}.Index();   // Levels of the worlds below.
    // Once the next world is reached, this is no less than the number of levels here: no faint
    // part is left and paper runs to the end.
    const int reached = SelectLevelTrelvanController::instance->levelUnlock - before;

    const int levels = ContentTrelvan::ChapterCount(word) * 10;
    for (int i = std::max(reached, static_cast<int>(first)); i < std::min<float>(last, levels);
         ++i) {
        const int number = before + i + 1;
        // The newest level's faint part starts at its middle, where the paper ends; the later ones
        // start at their rim.
        const float from = i == reached ? i : EdgeOf(i, number, 1);
        // Behind the last level lies no other: there it leads on to the title.
        const float to = i + 1 == levels ? last : EdgeOf(i + 1, number + 1, -1);
        for (const Band& band : kFaint)
            DrawBand(canvas, band, Way(from, std::min(to, last)));
    }
    const std::vector<Vec2> walked = Way(first, std::min(last, static_cast<float>(reached)));
    // Band by band over the whole way, so that no lower band covers an upper one at a joint.
    for (const Band& band : kPaper)
        DrawBand(canvas, band, walked);
}

std::vector<Vec2> TrelvanRoad::Way(float from, float to) const {
    std::vector<Vec2> way;
    // From 2 to 3.5 this is 8 pieces, the last cut short by std::min to end exactly at 3.5. If
    // `to` lies a whole piece or more before `from`, the way stays empty.
    const int pieces = static_cast<int>(std::ceil((to - from) * kPieces));
    for (int i = 0; i <= pieces; ++i)
        way.push_back(begin_ + PlaceOf(std::min(from + i / float{kPieces}, to)));
    return way;
}
