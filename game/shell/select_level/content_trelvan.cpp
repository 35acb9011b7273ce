/*
 * Lays out worlds and chapters as one list of rows that are computed from `open_` instead of being
 * stored. `At` tells what a row shows and `RowOf` finds the row again, so the two must change
 * together. The list asks for height, layout and content by index, and each answer starts from
 * `At`. Opening or closing a world renumbers the rows, which is why each `Open` is followed by a
 * jump.
 */
#include "game/shell/select_level/content_trelvan.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/shell/select_level/level_block_trelvan.h"
#include "game/shell/select_level/select_level_trelvan_controller.h"
#include "game/shell/select_level/trelvan_item.h"
#include "game/shell/select_level/trelvan_road.h"
#include "game/state/config_controller.h"
#include "game/ui/haptic_feedback.h"

SCENE_CLASS(ContentTrelvan, RecycleList)

namespace {

constexpr float kTitle = 100;
constexpr float kPlate = 82;   // The part of it that is paper.
constexpr float kChapter = 10 * TrelvanRoad::kStep;
constexpr float kWayIn = 24;     // Of road below an open world's first level,
constexpr float kWayOut = 33;    // and above its last one,
constexpr float kForPin = 118;   // also when the player stands there.
constexpr float kPlace = 0.5f;   // Of the player's level in the view, from above.
constexpr float kPause = 0.3f;   // Seconds in which a second touch would meet another row.
constexpr float kLongPause = 1;

}   // namespace

void ContentTrelvan::OnCreate() {
    RecycleList::OnCreate();
    instance = this;
    content->Add<TrelvanRoad>("road");
    heightOf = [this](int index) { return HeightOf(index); };
    layoutOf = [this](int index) -> std::string_view {
        const Place place = At(index);
        if (place.word < 0) return "comback_item_trelvan";
        return place.chapter < 0 ? "trelvan_item" : "level_block_trelvan";
    };
    fillRow = [this](Component& row, int index) { Fill(row, index); };
}

void ContentTrelvan::ShowWorlds() {
    ShowLevel(Position::At(SelectLevelTrelvanController::instance->levelUnlock));
}

bool ContentTrelvan::IsLocked(int word) {
    return word > Position::At(SelectLevelTrelvanController::instance->levelUnlock).world;
}

int ContentTrelvan::ChapterCount(int word) {
    const int left = ConfigController::TotalLevelMain() - Position{word}.Index();
    // Only full tens count: with 35 levels left and five chapters planned, three are shown.
    return std::min(left / 10, Halvex::Utils::GetNumSubWorld(word));
}

ContentTrelvan::Place ContentTrelvan::At(int index) const {
    if (index == 0) return {};
    // With worlds 0 to 4 and world 2 open with three chapters, rows 1 to 3 are the titles of 4, 3
    // and 2, rows 4 to 6 the chapters 2, 1 and 0, and rows 7 and 8 the worlds 1 and 0. Row 5 gives
    // word 0 and so chapter 3 - 2 = 1.
    const int word = ConfigController::WordMax() + 1 - index;   // While none above is open.
    if (word >= open_ || open_ < 0) return {word};
    const int chapter = ChapterCount(open_) - (open_ - word);
    return chapter >= 0 ? Place{open_, chapter} : Place{word + ChapterCount(open_)};
}

int ContentTrelvan::RowOf(int word, int chapter) const {
    const int title = ConfigController::WordMax() + 1 - word;
    // A chapter's row has a meaning only while its world is the open one.
    if (chapter >= 0) return title + ChapterCount(word) - chapter;
    return word < open_ ? title + ChapterCount(open_) : title;
}

float ContentTrelvan::HeightOf(int index) const {
    const Place place = At(index);
    // The lowest chapter is taller, for the road that leads into it.
    if (place.chapter >= 0) return place.chapter > 0 ? kChapter : kChapter + kWayIn;
    if (place.word < 0 || place.word != open_) return kTitle;
    const Position current = Position::At(SelectLevelTrelvanController::instance->levelCurrent);
    const bool isAtEnd = current == Position{open_, ChapterCount(open_) - 1, 9};
    return kPlate + (isAtEnd ? kForPin : kWayOut);
}

void ContentTrelvan::Fill(Component& row, int index) const {
    const Place place = At(index);
    if (place.chapter >= 0)
        row.Get<LevelBlockTrelvan>()->Show(place.word, place.chapter);
    else if (place.word >= 0)
        row.Get<TrelvanItem>()->Show(place.word, place.word == open_);
}

void ContentTrelvan::Open(int word) {
    // Set before the count, since the row callbacks read it.
    open_ = word;
    // Two more than the highest world: worlds count from 0, and the uppermost row belongs to none.
    SetCount(ConfigController::WordMax() + 2 + (word < 0 ? 0 : ChapterCount(word)));
}

// Where an open one's road begins is seen next; a closed one stays where it was touched.
void ContentTrelvan::ResetOnWordOpend(int word) {
    if (word == open_) {
        const Component* title = RowAt(RowOf(word));
        // Measured before `Open` moves the rows. Without a visible title the world goes to the
        // upper edge.
        const float place = title ? Area().Top() - FromWorld(title->WorldPosition()).y : 0;
        Open(-1);
        JumpTo(RowOf(word), kTitle / 2, place);
    } else {
        Open(word);
        // Puts the lower end of the first chapter at the lower edge of the view.
        JumpTo(RowOf(word, 0), kChapter + kWayIn, Area().height);
    }
    Arrive();
}

void ContentTrelvan::Arrive() {
    FadeTo(*content, 0, kPause).From();
    content->interactable = false;
    CallLater("TakeTouches", kPause, [this] { content->interactable = true; });
}

void ContentTrelvan::MoveToLevelCurrent() {
    // Ignored for a second after the last jump.
    if (!std::exchange(isMoveToLevelCurrent_, false)) return;
    ShowLevel(Position::At(SelectLevelTrelvanController::instance->levelCurrent));
    Arrive();
    iOSHapticFeedback::Instance().UseHaptic();
    CallLater("MoveAgain", kLongPause, [this] { isMoveToLevelCurrent_ = true; });
}

void ContentTrelvan::ShowLevel(Position at) {
    Open(at.world);
    // Places on the road are measured upwards and those in a row downwards, hence the difference.
    JumpTo(RowOf(at.world, at.subWorld), kChapter - TrelvanRoad::PlaceOf(at.level).y,
           Area().height * kPlace);
}

bool ContentTrelvan::SeesLevelCurrent() const {
    const Position current = Position::At(SelectLevelTrelvanController::instance->levelCurrent);
    if (current.world != open_) return false;
    // Counted from the world's first level, across its chapters.
    const int level = current.Index() - Position{open_}.Index();
    const float place = RoadBegin() - TrelvanRoad::PlaceOf(level).y;
    // A level under the upper fade doesn't count as seen.
    return place > fades.top && place < Area().height;
}

float ContentTrelvan::RoadBegin() const {
    // Leaves out the way in, which lies below this point.
    return PlaceOf(RowOf(open_, 0)) + kChapter;
}

float ContentTrelvan::RoadEnd() const {
    const float wayOut = HeightOf(RowOf(open_)) - kPlate / 2;   // It ends behind the title.
    // Half a step less than the levels, plus the way out: three chapters give 29.5 and the steps
    // that fit into 74, or into 159 when the player stands on the last level.
    return ChapterCount(open_) * 10 - 0.5f + wayOut / TrelvanRoad::kStep;
}
