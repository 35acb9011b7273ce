/*
 * Fills one chapter's stretch of road: ten level points, the player's pin, and a slip that counts
 * towards a gift. OnCreate spawns the points once, and Show only gives them new data, so a block
 * can be shown again for another chapter. Show reads levelsDone and levelCurrent from
 * SelectLevelTrelvanController, so these must be set before it runs.
 */
#include "game/shell/select_level/level_block_trelvan.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/slider.h"
#include "game/level_flow/chapter_gift.h"
#include "game/shell/select_level/content_trelvan.h"
#include "game/shell/select_level/level_item_trelvan.h"
#include "game/shell/select_level/player_pin.h"
#include "game/shell/select_level/select_level_trelvan_controller.h"
#include "game/shell/select_level/trelvan_road.h"
#include "game/state/level_numbers.h"

SCENE_CLASS(LevelBlockTrelvan, Component, points, slip, range, amount, progress, gift, check, avata)

namespace {

constexpr int kLevels = 10;
constexpr float kSlipFades = 0.15f;   // Seconds.

}   // namespace

void LevelBlockTrelvan::OnCreate() {
    for (int i = 0; i < kLevels; ++i) {
        Component& point = points->Spawn("level_item_trelvan");
        point.anchor = {0.5f, 0};
        point.position = TrelvanRoad::PlaceOf(i);
    }
}

void LevelBlockTrelvan::OnFrame() {
    const auto& list = *ContentTrelvan::instance;
    const float edge = list.WorldArea().Top() - list.fades.top;
    const bool isWhole = slip->WorldArea().Top() < edge;
    // std::exchange stores the new state and yields the old one, so a fade starts only when the
    // slip crosses the edge, not in every frame.
    if (std::exchange(isSlipWhole_, isWhole) != isWhole) FadeTo(*slip, isWhole, kSlipFades);
}

void LevelBlockTrelvan::Show(int word, int chapter) {
    idWord = word;
    idLevelBlock = chapter;
    const auto& scene = *SelectLevelTrelvanController::instance;
    const int first = Position{word, chapter, 0}.Index();
    for (int i = 0; i < kLevels; ++i)
        points->Child(i)->Get<LevelItemTrelvan>()->InitData(word, chapter, i);

    // With first 30 and levelCurrent 37 the pin stands at 7. A current level in another chapter
    // gives a number outside 0 to 9, which hides it.
    ShowPlayer(scene.levelCurrent - first);

    // The next gift, or the last one.
    const Position next = Position::At(std::clamp(scene.levelsDone, first, first + kLevels - 1));
    const int size = ChapterGift::Size(next), before = ChapterGift::First(next);
    // A gift of 5 levels that begins at 30 shows 3/5 when 33 are done.
    const int done = std::clamp(scene.levelsDone - before, 0, size);
    range->SetText(ChapterGift::Range(before, size));
    amount->SetText(Join(done, "/", size));
    progress->max = static_cast<float>(size);
    progress->steps = size;
    progress->SetValue(static_cast<float>(done));
    gift->SetActive(done < size);
    check->SetActive(done == size);
}

void LevelBlockTrelvan::ShowPlayer(int level) {
    avata->SetActive(level >= 0 && level < kLevels);
    if (!avata->ActiveSelf()) return;
    // For level 9 this asks for place 10, which has no point here, but PlaceOf works by formula
    // and gives the next chapter's first.
    avata->StandAt(TrelvanRoad::PlaceOf(level), TrelvanRoad::PlaceOf(level + 1).x);
}
