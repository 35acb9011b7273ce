/*
 * Fills one block of the map with its puzzles, the player's pin and, where a constellation begins,
 * its cover. `OnCreate` makes the buttons once; `Load` then gives them levels and places each time
 * the block is used for another id, and `SetView` scales the parts to match how far the opening
 * map has come. Progress is read from `SelectLevelVipPuzzleController::instance`, which must exist
 * before `Load`.
 */
#include "game/vip/chapter_block_vip_puzzle.h"

#include "engine/anim/curves.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/shell/select_level/player_pin.h"
#include "game/state/level_numbers.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "game/ui/themes.h"
#include "game/vip/constellation.h"
#include "game/vip/scroll_view_level_select_vip_puzzle.h"
#include "game/vip/select_level_vip_puzzle_controller.h"
#include "game/vip/vip_puzzle_controller.h"

SCENE_CLASS(LevelPointVipPuzzle, Button, edge, shine, coin, OnButtonClick)
SCENE_CLASS(ChapterBlockVipPuzzle, Component, levelBtnBlock, chapterButton, cover, lock, near, far,
            avata)

namespace {

using Map = ScrollViewLevelSelectVipPuzzle;

constexpr float kCoverAcross = 136;   // On that side of the way where it isn't.
constexpr float kPops = 3;            // Levels that the light goes on while one comes.
constexpr Color kClear = Color::Hex(0xFFFFFF, 0.28f);

// What the map's own picture wants.
Color Filled() {
    return BackGroundController::HexToColor(Themes::kPackDefault.FilledColour());
}

}   // namespace

// Tells three cases apart. With 12 as the newest index, 12 is large and reads "13", 11 reads "12",
// and 13 is faint, has no number and can't be touched.
void LevelPointVipPuzzle::Show(int index) {
    level = index;
    const int newest = SelectLevelVipPuzzleController::instance->levelUnlock;
    const bool isNewest = level == newest, isAhead = level > newest;
    SetFace(isNewest ? "ui/point_current" : isAhead ? "ui/point_locked" : "ui/point");
    color = isNewest ? Color{} : isAhead ? kClear : Filled();
    fontSize = isNewest ? 34 : 26;
    SetText(isAhead ? "" : Join(level + 1));
    if (label) label->fontSize = fontSize;
    size = isNewest ? Vec2{88, 94} : isAhead ? Vec2{66, 66} : Vec2{66, 71};
    // Takes the face as a circle as wide as the button, at its top: 88 by 94 gives 1 - 44 / 94,
    // about 0.53, and a square gives 0.5. The size must be set before this.
    pivot.y = 1 - size.x / 2 / size.y;   // The face's middle, not the whole's.
    interactable = !isAhead;
    const bool pays = isAhead && VipPuzzleController::CoinsOf(Position::At(level)) > 0;
    edge->SetActive(!isNewest);
    shine->SetActive(pays);
    coin->SetActive(pays);
}

void LevelPointVipPuzzle::OnButtonClick() {
    SelectLevelVipPuzzleController::instance->OnLevelClick(level);
}

void ChapterBlockVipPuzzle::OnCreate() {
    for (int i = 0; i < Map::kLevels; ++i) {
        // `Load` finds the buttons by their place among the children, so nothing else may come
        // before them.
        Component& point = levelBtnBlock->Spawn("level_point_vip_puzzle");
        point.anchor = {0.5f, 0};
    }
}

void ChapterBlockVipPuzzle::Load(int newId) {
    id = newId;
    const int newest = SelectLevelVipPuzzleController::instance->levelUnlock;
    // The height counts from the block's lower edge, half a step for the first puzzle. The side
    // comes from the level's index in the whole map, so the way runs on from block to block.
    const auto place = [this](int i) {
        return Vec2{Map::Across(id * Map::kLevels + i),
                    Map::kStep * (static_cast<float>(i) + 0.5f)};
    };
    for (int i = 0; i < Map::kLevels; ++i) {
        auto& point = *levelBtnBlock->Child(i)->Get<LevelPointVipPuzzle>();
        point.Show(id * Map::kLevels + i);
        point.position = place(i);
    }
    // Index 23 is in block 2, at place 3.
    avata->SetActive(newest / Map::kLevels == id);
    if (avata->ActiveSelf()) avata->StandAt(place(newest % Map::kLevels), Map::Across(newest + 1));
    ShowCover();
    // Last, since it reads the levels just given to the buttons, and a reused block still has its
    // old scales.
    SetView();
}

void ChapterBlockVipPuzzle::ShowCover() {
    const int first = id * Map::kLevels;
    // With ten puzzles to a block and fifty to a constellation, these are blocks 0, 5, 10 and so
    // on.
    chapterButton->SetActive(first % Constellation::kPuzzles == 0);
    if (!chapterButton->ActiveSelf()) return;
    const float across = Map::Across(first);
    chapterButton->anchor = {0.5f, 0};
    chapterButton->position = {across < 0 ? kCoverAcross : -kCoverAcross, Map::kStep / 2};
    // From the cover back to the puzzle. In block 0 that is 53 + 136 = 189, which puts `near` 138
    // from the cover and `far` 106.
    const float way = across - chapterButton->position.x;
    near->position = {way * 0.73f, 0};
    far->position = {way * 0.56f, 0};
    cover->Show(first / Constellation::kPuzzles);
    lock->SetActive(first > SelectLevelVipPuzzleController::instance->levelUnlock);
}

void ChapterBlockVipPuzzle::SetView() {
    const float way = SelectLevelVipPuzzleController::instance->WayShown();
    const auto show = [way](Component& part, int level) {
        // Grows from 0 to 1 over three levels: when the way has come to 12, level 12 is still at
        // 0, level 10 at two thirds and level 9 complete.
        const float come = std::clamp((way - static_cast<float>(level)) / kPops, 0.0f, 1.0f);
        const float grown = Eased(Ease::OutBack, come);
        part.scale = {grown, grown};
    };
    for (Component* point : levelBtnBlock->Children())
        show(*point, point->Get<LevelPointVipPuzzle>()->level);
    show(*chapterButton, id * Map::kLevels);
    // Comes two levels after its puzzle, so it has its full size when the way reaches
    // `levelUnlock` + 5.
    show(*avata, SelectLevelVipPuzzleController::instance->levelUnlock + 2);
}
