/*
 * Ties the board to the saved game: its progress, its letter order, the items laid on it and the
 * report at its end. Load picks the item providers and Enter lets them place their items once the
 * base has brought the board in. Progress is read, written and cleared only while
 * Prefs::IsLastLevel holds, but the letter order is kept for every position.
 */
#include "game/play/word_region.h"

#include <algorithm>

#include "engine/core/letters.h"
#include "engine/core/log.h"
#include "engine/core/scene_class.h"
#include "game/analytics/analytics.h"
#include "game/play/cell.h"
#include "game/play/found/word_list_controller.h"
#include "game/play/item_provider.h"
#include "game/play/items/board_bees.h"
#include "game/play/items/board_squirrel.h"
#include "game/play/levels/game_level_loader.h"
#include "game/play/solved_level.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_reports.h"

SCENE_CLASS(WordRegion, BoardBase, bees, squirrel)

namespace {

constexpr Log kLog{"WordRegion"};
constexpr int kMilestones[] = {10, 20, 40, 80, 100, 200, 300, 1000};

}   // namespace

void WordRegion::OnCreate() {
    BoardBase::OnCreate();
    instance = this;
}

void WordRegion::Load(const GameLevel& level) {
    BoardBase::Load(level);
    // Only a fresh board asks the providers. The base's Load has to come before this, as MayPlace
    // is given the board.
    if (restored_) return;
    for (ItemProvider* items : ItemProvider::All()) {
        if (items->MayPlace(*this)) items_.push_back(items);
    }
}

Routine WordRegion::Enter() {
    co_await BoardBase::Enter();
    squirrel->Appear();
    for (ItemProvider* items : items_)
        items->Place(*this);
    // Comes after the placing, because a board restored later gets no providers from Load.
    SaveLevelProgress();
}

void WordRegion::FitToScreen() {
    BoardBase::FitToScreen();
    squirrel->FitToBoard();
}

bool WordRegion::IsNew() const {
    return !restored_ && Prefs::IsLastLevel();
}

Position WordRegion::LevelPosition() const {
    return Prefs::CurrentPosition();
}

std::string WordRegion::StoredProgress() {
    if (!Prefs::IsLastLevel()) return {};
    std::string progress = CUtils::GetDataProcessLevel();
    // A board that doesn't fit is given back as empty text, the same as no saved board.
    return Fits(progress) ? progress : "";
}

// A saved board may be that of another level or language, or know less than the words found on it.
bool WordRegion::Fits(const std::string& progress) const {
    const int language = Prefs::levelProgressLanguage;
    // A negative number means that no language was noted, and such a board is let through.
    if (language >= 0 && language != CUtils::GetIDLanguage()) return false;
    const Position at = LevelPosition();
    const size_t letters = StoredOrder().size();
    const int onWheel = Letters::Length(SplitLevelText(level_.word).front());
    // No stored order tells nothing, so the check is left out then. An order of six for a wheel of
    // seven letters shows that the board belongs to another word.
    if (letters != 0 && static_cast<int>(letters) != onWheel) return false;
    std::vector<std::string> found;
    for (const WordModel& answer : WordListController::GetAnswerProcess()) {
        // Daily answers and those of other positions say nothing about this board and would make a
        // good one look stale.
        if (!answer.isDaily && answer.At() == at) found.push_back(answer.word);
    }
    return model_.Agrees(progress, found);
}

void WordRegion::StoreProgress(const std::string& progress) {
    if (!Prefs::IsLastLevel()) return;
    CUtils::SetDataProcessLevel(progress);
    // Written along with the progress, since Fits compares it with the language in use when the
    // board is read back.
    Prefs::levelProgressLanguage = CUtils::GetIDLanguage();
}

void WordRegion::ClearLevelProgress() {
    if (!Prefs::IsLastLevel()) return;
    for (const char* key : {"level_progress", "level_progress_language", "pumpkin_progress"})
        CPlayerPrefs::DeleteKey(key);
    WordListController::ClearExtraWordProcess();   // Or they would make the next board look stale.
}

std::vector<int> WordRegion::StoredOrder() const {
    const Position at = LevelPosition();
    return Prefs::GetPanWordIndexes(at.world, at.subWorld, at.level);
}

// Unlike StoreProgress, this has no test for the last level: each world, subworld and level has
// its own order.
void WordRegion::StoreOrder(const std::vector<int>& order) {
    const Position at = LevelPosition();
    Prefs::SetPanWordIndexes(at.world, at.subWorld, at.level, order);
}

void WordRegion::ResetSavedGame() {
    kLog.Info("RESET SAVED GAME!!!!");
    // Must come before the scene is loaded, or the new board could take up the old progress again.
    // When it isn't the last level, nothing is deleted and the scene just starts anew.
    ClearLevelProgress();
    CUtils::LoadScene(Const::INDEX_SCENE_MAIN);
}

void WordRegion::LettersShown() {
    squirrel->LayCoins();
}

void WordRegion::OnFull() {
    SolvedLevel::Note();
    // The stored number counts from 0, so 9 is level 10 and sends level_finish_10. Solving is
    // noted for every level, but the guide and the milestones are for the last one only.
    const int level = ConfigController::GetLevelCurrent() + 1;
    if (Prefs::IsLastLevel()) {
        if (level == 1) CUtils::SetIsShowGuideLevelOne(true);
        if (std::ranges::find(kMilestones, level) != std::end(kMilestones))
            Analytics::SendEvent(Join("level_finish_", level));
    }
}
