/*
 * Lays out the map as a recycled list of blocks with the first levels at the bottom, and draws the
 * way that joins them. Rows count from the top and levels from below, so everything that turns one
 * into the other goes through `Blocks`. `PlaceOfLevel` gives heights in the view and `Across` the
 * sideways swing, which the blocks use for their buttons too; that keeps the way and the buttons
 * together. `WayVipPuzzle` draws within the visible part, as far as the controller's `WayShown`
 * allows.
 */
#include "game/vip/scroll_view_level_select_vip_puzzle.h"

#include <numbers>

#include "engine/anim/curves.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "engine/draw/ribbon.h"
#include "engine/draw/texture.h"
#include "game/state/config_controller.h"
#include "game/ui/colors.h"
#include "game/vip/chapter_block_vip_puzzle.h"
#include "game/vip/select_level_vip_puzzle_controller.h"

SCENE_CLASS(ScrollViewLevelSelectVipPuzzle, RecycleList)
SCENE_CLASS(WayVipPuzzle, Component)

namespace {

constexpr float kSwing = 172;    // Of the way, to either side.
constexpr float kCovered = 90;   // Of the view, by what stands below.
constexpr int kPieces = 6;       // From level to level, each of them straight.
constexpr float kSparkle = 19;

// From below.
struct Band {
    float width;
    Color color;
};
// The narrower bands lie on the wider ones, so the light grows towards the middle.
constexpr Band kLight[] = {
    {46, Colors::Glow.WithAlpha(0.07f)}, {36, Colors::Glow.WithAlpha(0.1f)},
    {27, Colors::Glow.WithAlpha(0.14f)}, {19, Colors::Glow.WithAlpha(0.2f)},
    {12, Color::Hex(0xFFE9B0, 0.95f)},
};

// Whole blocks: levels left over after the last full one get no row.
int Blocks() {
    return ConfigController::TotalLevelInGameVipPuzzle / ScrollViewLevelSelectVipPuzzle::kLevels;
}

}   // namespace

void ScrollViewLevelSelectVipPuzzle::OnCreate() {
    RecycleList::OnCreate();
    content->Add<WayVipPuzzle>("way");
    // With 30 blocks, row 0 loads block 29 and row 29 loads block 0.
    fillRow = [](Component& row, int index) {
        row.Get<ChapterBlockVipPuzzle>()->Load(Blocks() - 1 - index);
    };
}

int ScrollViewLevelSelectVipPuzzle::RowOf(int level) {
    return Blocks() - 1 - level / kLevels;
}

void ScrollViewLevelSelectVipPuzzle::OnToCurrentBlock(int level) {
    // The rows must exist before the jump. Later calls keep them.
    if (Count() == 0) SetCount(Blocks());
    // Down from the row's upper edge: place 3 of 10 is 6.5 steps deep, which is 3.5 steps from the
    // lower edge, as in the block.
    const float depth = kStep * (static_cast<float>(kLevels - level % kLevels) - 0.5f);
    JumpTo(RowOf(level), depth, Area().height / 2);
}

void ScrollViewLevelSelectVipPuzzle::ShowAll() {
    for (auto* block : GetInChildren<ChapterBlockVipPuzzle>())
        block->SetView();
}

// Down from the view's top. It takes a fraction too, for places between two levels.
float ScrollViewLevelSelectVipPuzzle::PlaceOfLevel(float level) const {
    return PlaceOf(Blocks() - 1) + kStep * (static_cast<float>(kLevels) - level - 0.5f);
}

// The level's middle has to be clear of the fading upper edge and of what covers the lower one.
bool ScrollViewLevelSelectVipPuzzle::Sees(int level) const {
    const float place = PlaceOfLevel(static_cast<float>(level));
    return place > fades.top && place < Area().height - kCovered;
}

int ScrollViewLevelSelectVipPuzzle::LevelInMiddle() const {
    // Steps from level 0 up to the middle of the view: 7.3 gives level 7. Beyond either end of the
    // map the nearest level is taken.
    const float up = (PlaceOfLevel(0) - Area().height / 2) / kStep;
    return std::clamp(static_cast<int>(std::lround(up)), 0, Blocks() * kLevels - 1);
}

// One full wave for each block: level 0 is at 53, level 2 at 172, level 7 at -172. Odd blocks are
// mirrored, so neighbours across a border are on the same side: 9 and 10 are both at -53.
float ScrollViewLevelSelectVipPuzzle::Across(int level) {
    const float place = static_cast<float>(level % kLevels) + 0.5f;
    const float across = kSwing * std::sin(std::numbers::pi_v<float> * place / 5);
    return level / kLevels % 2 == 0 ? across : -across;
}

void WayVipPuzzle::Draw(Canvas& canvas) {
    const auto& scene = *SelectLevelVipPuzzleController::instance;
    const auto& list = *scene.scrollViewLevelSelect;
    const Rect view = Area();
    const float lowest = list.PlaceOfLevel(0);
    const auto at = [&](int level) {
        // The point before level 0 borrows its side, as a negative index has no place in the wave.
        return Vec2{ScrollViewLevelSelectVipPuzzle::Across(std::max(level, 0)),
                    view.Top() - lowest + list.kStep * static_cast<float>(level)};
    };
    // Two levels to spare at either end. If level 0 is 20 steps below the view's top and the view
    // is 8 steps high, this is 10 and the upper limit 22.
    const int first = std::max(0, static_cast<int>((lowest - view.height) / list.kStep) - 2);
    // Clamped before the cast, which is undefined for a float too large for an int. At -1 neither
    // loop below runs.
    const int shown = static_cast<int>(std::clamp(scene.WayShown(), -1.0f, 1e6f));
    const int last = std::min({static_cast<int>(lowest / list.kStep) + 2, shown,
                               Blocks() * ScrollViewLevelSelectVipPuzzle::kLevels - 1});

    // Level by level: what lies at the list's fading edge takes much longer to draw.
    for (const Band& band : kLight) {
        for (int level = first; level < std::min(last, scene.levelUnlock); ++level) {
            // The neighbours on both sides shape the curve, so that one stretch runs into the next
            // without a corner.
            const Vec2 places[] = {at(level - 1), at(level), at(level + 1), at(level + 2)};
            const std::vector<Vec2> way = SmoothPath(places, kPieces / 2);
            std::vector<RibbonPoint> points;
            // Seven points, for six straight pieces.
            for (int i = kPieces - 1; i < 2 * kPieces; ++i)   // The middle one of three parts.
                points.push_back({way[i], band.width, band.color});
            DrawRibbon(canvas, points, false);
        }
    }
    const auto sparkle = Texture::Get("icons/sparkle");
    // Beyond the newest level the way is one sparkle halfway between two levels: with 12 as the
    // newest and `last` at 15, there are three.
    for (int level = std::max(first, scene.levelUnlock); level < last; ++level)
        canvas.Picture(
            *sparkle, Rect::Around((at(level) + at(level + 1)) / 2, {kSparkle, kSparkle}), Color{});
}
