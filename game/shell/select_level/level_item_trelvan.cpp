/*
 * Turns a world, chapter and level into one running index and derives a point's number, state,
 * look and size from it. InitData compares the index with the controller's levelCurrent and
 * levelUnlock, then Put applies the look. A touch goes by the state stored then, so InitData has
 * to run again whenever progress changes.
 */
#include "game/shell/select_level/level_item_trelvan.h"

#include "engine/core/scene_class.h"
#include "game/level_flow/chapter_gift.h"
#include "game/play/letter_look.h"
#include "game/shell/select_level/select_level_trelvan_controller.h"
#include "game/state/level_numbers.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "game/ui/colors.h"
#include "game/ui/sound.h"
#include "game/ui/toast.h"

SCENE_CLASS(LevelItemTrelvan, Button, pointEnd, OnButtonClick)

struct LevelItemTrelvan::Look {
    std::string_view face;
    Color color;   // Of the face.
    Color text;
    float fontSize;
};

namespace {

constexpr Color kWhite = Color::Hex(0xFFFFFF);
constexpr Color kAhead = Colors::Slate;
constexpr Color kNewest = Colors::Green;
constexpr float kLarge = 88;     // Diameters: of the current one,
constexpr float kSmall = 66;     // and of the others.
constexpr Vec2 kGift{36, -20};   // On that lower side of a point where the road isn't.

}   // namespace

float LevelItemTrelvan::WidthOf(int number) {
    // 9999 gives 66, 10000 gives 92 and 100000 gives 106. TrelvanRoad uses the same widths to end
    // its faint ribbon at the disc's edge.
    return number < 10'000 ? kSmall : number < 100'000 ? 92 : 106;
}

void LevelItemTrelvan::InitData(int wordInit, int chapterInit, int levelInit) {
    word = wordInit;
    chapter = chapterInit;
    level = levelInit;
    const int index = Position{word, chapter, level}.Index();
    SetText(std::to_string(index + 1));
    const float font = index + 1 < 10'000 ? 26 : 24;
    const auto& scene = *SelectLevelTrelvanController::instance;
    // levelsDone is a count, so indexes below it are done and their gift is no longer shown.
    pointEnd->SetActive(index >= scene.levelsDone && ChapterGift::EndsWith({word, chapter, level}));
    // The road reaches level 4 from the right and level 9 from the left, so the gift hangs left on
    // the one and right on the other.
    pointEnd->position = {level == 9 ? kGift.x : -kGift.x, kGift.y};
    // Tested first, so that a level that is both current and newest looks current.
    if (index == scene.levelCurrent) {
        statePoint = StatePoint::Current;
        Put({"ui/point_current", kWhite, kWhite, 34});
    } else if (index > scene.levelUnlock) {
        statePoint = StatePoint::Locked;
        Put({"ui/point_locked", kWhite, kAhead, font});
    } else {
        statePoint = StatePoint::Playable;
        const bool isNewest = index == scene.levelUnlock;
        Put({"ui/point", isNewest ? kNewest : BackGroundController::FilledCell(), kWhite, font});
    }
}

// Reads statePoint for the edge, padding and size, so the state must be set before the call.
void LevelItemTrelvan::Put(const Look& look) {
    SetFace(look.face);
    color = look.color;
    textColor = look.text;
    label->fontSize = fontSize = look.fontSize;
    const bool isTinted = statePoint == StatePoint::Playable;
    LetterLook::SetEdge(*label, isTinted ? color : kNewest);
    const bool isLarge = statePoint == StatePoint::Current;
    padding.left = padding.right = isLarge ? 6 : 10;
    const int number = Position{word, chapter, level}.Index() + 1;
    size = {isLarge ? kLarge : WidthOf(number), face_->Size().y};
    // On a small disc whose face is 100 high this is 1 - 33 / 100 = 0.67, which is 33 below the
    // top.
    pivot.y = 1 - (isLarge ? kLarge : kSmall) / 2 / size.y;   // The face's middle, not the whole's.
}

void LevelItemTrelvan::OnButtonClick() {
    Sound::PlayButton();
    if (statePoint == StatePoint::Locked)
        return Toast::ShowMessage(Text::Key("sellectLevel_text_levelLock"));
    SelectLevelTrelvanController::instance->LevelItemSelect(word, chapter, level);
}
