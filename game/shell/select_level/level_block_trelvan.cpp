#include "game/shell/select_level/level_block_trelvan.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/slider.h"
#include "game/locale/data_multi_language.h"
#include "game/shell/select_level/level_item_trelvan.h"
#include "game/shell/select_level/select_level_trelvan_controller.h"
#include "game/shell/select_level/trelvan_road.h"
#include "game/state/level_numbers.h"

SCENE_CLASS(LevelBlockTrelvan, Component, points, pointEnd, slip, range, amount, progress, gift,
            check, avata, portrait)

namespace {

constexpr int kLevels = 10;
// The middle of the slip, where the road leaves room: below, or above for the pin's sake.
constexpr Vec2 kSlip{-110, 181.5f};
constexpr Vec2 kSlipAbovePin{110, 568.5f};
constexpr float kSteep = 60;   // Where the road turns, the next level is no further to the side.
constexpr float kLean = 25;    // Degrees, which keep the pin off it.

}   // namespace

void LevelBlockTrelvan::OnCreate() {
    for (int i = 0; i < kLevels; ++i) {
        Component& point = points->Spawn("level_item_trelvan");
        point.anchor = {0.5f, 0};
        point.position = TrelvanRoad::PlaceOf(i);
    }
}

void LevelBlockTrelvan::Show(int word, int chapter) {
    idWord = word;
    idLevelBlock = chapter;
    const auto& scene = *SelectLevelTrelvanController::instance;
    const int first = Position{word, chapter, 0}.Index();
    for (int i = 0; i < kLevels; ++i)
        points->Child(i)->Get<LevelItemTrelvan>()->InitData(word, chapter, i);

    pointEnd->SetActive(first == 0);
    ShowPlayer(scene.levelCurrent - first);

    const int done = std::clamp(scene.levelsDone - first, 0, kLevels);
    range->SetText(Range(first));
    amount->SetText(Join(done, "/", kLevels));
    progress->SetValue(done);
    gift->SetActive(done < kLevels);
    check->SetActive(done == kLevels);
}

std::string LevelBlockTrelvan::Range(int first) {
    return Join(DataMultiLanguage::Get("sellectLevel_text_Levels"), " ", first + 1, " - ",
                first + kLevels);
}

void LevelBlockTrelvan::ShowPlayer(int level) {
    slip->position = level == 0 || level == 1 ? kSlipAbovePin : kSlip;
    avata->SetActive(level >= 0 && level < kLevels);
    if (!avata->ActiveSelf()) return;
    avata->position = TrelvanRoad::PlaceOf(level);
    const float across = TrelvanRoad::PlaceOf(level + 1).x - avata->position.x;
    avata->rotation = std::abs(across) < kSteep ? std::copysign(kLean, across) : 0;
    portrait->rotation = -avata->rotation;
}
