/*
 * Lays butterflies on hidden squares of the day's board, sends them off when they are caught and
 * brings new ones. Load takes the state from the day's record, or makes a first choice. During
 * play Catch only notes the answer in lost_; LettersShown then settles count, replacements and
 * record in one go. Day() hands out a copy, so a change counts only once Store has written it
 * back.
 */
#include "game/daily/daily_word_region.h"

#include <algorithm>

#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "game/daily/daily_challenge_controller.h"
#include "game/daily/daily_main_controller.h"
#include "game/daily/daily_ui_process.h"
#include "game/play/cell.h"
#include "game/state/cutils.h"
#include "game/state/prefs_modes.h"
#include "game/state/prefs_progress.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(DailyWordRegion, BoardBase)

namespace {

constexpr size_t kMostButterflies = 3;   // At a time.

DailyChallengeDayData Day() {
    return DailyChallengeController::instance->GetDayData(DailyMainController::instance->day);
}

void Store(const DailyChallengeDayData& day) {
    DailyChallengeController::instance->SetDayData(day);
}

}   // namespace

void DailyWordRegion::OnCreate() {
    BoardBase::OnCreate();
    instance = this;
}

void DailyWordRegion::Load(const GameLevel& level) {
    BoardBase::Load(level);
    // A board that is already won gets no butterflies, and its record stays as it is.
    if (model_.IsWinGame()) return;
    DailyChallengeDayData day = Day();
    caught_ = day.GetItemCollected();
    std::vector<int> answers = day.GetLineGift();
    if (answers.empty()) {
        answers = FreeAnswers();   // The first one always has a butterfly.
        if (answers.size() > 1) Random::shared.Shuffle(std::span(answers).subspan(1));
        // With 10 answers and 8 caught, left is 2, so two are laid at most, even if five answers
        // are free.
        const int left = std::max(0, static_cast<int>(model_.answers.size()) - caught_);
        answers.resize(std::min({answers.size(), kMostButterflies, static_cast<size_t>(left)}));
    }
    // A recorded answer may have no free square any more, and LayOn would then have nothing to
    // pick from.
    std::erase_if(answers, [this](int answer) { return FreeSquares(answer).empty(); });
    for (int answer : answers)
        Lay({LayOn(answer)}, TypeCell::GIFT);
    day.SetLineGift(answers);
    // StoreProgress reads the day anew, so the butterflies must be in the record before progress
    // is saved. Storing this copy later would undo newer changes.
    Store(day);
    SaveLevelProgress();
}

Routine DailyWordRegion::Enter() {
    co_await BoardBase::Enter();
    for (const Ref<Cell>& cell : cells_)
        cell->InitState(cell->Data().badge);
}

// A square where answers cross counts only for the first one in its list, so a butterfly on it
// belongs to a single answer. An answer can therefore have hidden squares and still get an empty
// result here.
std::vector<int> DailyWordRegion::FreeSquares(int answer) const {
    std::vector<int> squares = model_.PlainCells();
    std::erase_if(squares,
                  [&](int square) { return model_.cells[square].answers.front() != answer; });
    return squares;
}

std::vector<int> DailyWordRegion::FreeAnswers() const {
    std::vector<int> answers;
    for (int i = 0; i < static_cast<int>(model_.answers.size()); ++i)
        if (!FreeSquares(i).empty()) answers.push_back(i);
    return answers;
}

// First in the order of the cells, which needn't be the order of the answers.
int DailyWordRegion::FirstWithButterfly() const {
    const auto cell = std::ranges::find(model_.cells, TypeCell::GIFT, &BoardCell::badge);
    return cell == model_.cells.end() ? -1 : cell->answers.front();
}

// The answer must have a free square; callers make sure of it through FreeSquares or FreeAnswers.
int DailyWordRegion::LayOn(int answer) {
    return CUtils::GetRandom(FreeSquares(answer));
}

void DailyWordRegion::Catch(Cell& cell) {
    lost_.push_back(cell.Data().answers.front());
    Run(FlyAway(cell));
}

// It leaves with the letter, whoever brings that.
Routine DailyWordRegion::FlyAway(Ref<Cell> cell) {
    co_await Until([cell] { return cell->filled->ActiveSelf(); });
    // The counter may be gone by the time the butterfly lands, hence the check in the callback.
    MonoUtils::MoveButterfly(cell->WorldPosition(), [] {
        if (DailyUIProcess::instance) DailyUIProcess::instance->CountOne();
    });
    cell->InitState(TypeCell::NONE);
}

// Only now is it known which squares stay hidden.
void DailyWordRegion::LettersShown() {
    if (lost_.empty()) return;
    DailyChallengeDayData day = Day();
    std::vector<int> answers = day.GetLineGift();
    // The list is emptied before the loop, so a catch is settled once.
    for (int answer : std::exchange(lost_, {})) {
        ++caught_;
        // WinDailyChallenger pays by this number and sets it back to 0, while caught_ stays with
        // the day.
        ++Prefs::butterflyProcess;
        // The caught answer is still in answers while next is thinned out, so it can't get the new
        // butterfly itself. Erasing it earlier would allow that.
        std::vector<int> next = FreeAnswers();
        std::erase_if(
            next, [&](int other) { return std::ranges::find(answers, other) != answers.end(); });
        std::erase(answers, answer);
        // Of 10 answers, with 8 caught and 2 butterflies still sitting, no other comes. With 7
        // caught and 2 sitting, one more does.
        if (next.empty() || caught_ + answers.size() >= model_.answers.size()) continue;
        answers.push_back(CUtils::GetRandom(next));
        CellAt(LayOn(answers.back())).InitState(TypeCell::GIFT);
    }
    day.SetItemCollected(caught_);
    day.SetLineGift(answers);
    Store(day);
}

std::string DailyWordRegion::StoredProgress() {
    return Day().GetDataLevel();
}

// Without what lies on the hidden squares.
void DailyWordRegion::StoreProgress(const std::string& progress) {
    DailyChallengeDayData day = Day();
    std::string shown = progress;
    // Anything but '1' becomes '0', so "1201" is kept as "1001". Load lays the butterflies again
    // from the record's answers.
    std::ranges::replace_if(
        shown, [](char square) { return square != '1'; }, '0');
    day.SetDataLevel(shown);
    Store(day);
}

std::vector<int> DailyWordRegion::StoredOrder() const {
    return Prefs::GetPanWordIndexesDaily(0, 0, DailyMainController::instance->level);
}

void DailyWordRegion::StoreOrder(const std::vector<int>& order) {
    Prefs::SetPanWordIndexesDaily(0, 0, DailyMainController::instance->level, order);
}

// Words are noted with the main level that the player has reached.
Position DailyWordRegion::LevelPosition() const {
    return Prefs::CurrentPosition();
}

void DailyWordRegion::ResetSavedGame() {
    OnFull();
    DailyMainController::instance->LoadCalendar();
}

void DailyWordRegion::OnFull() {
    DailyChallengeController::instance->CompleteDay(DailyMainController::instance->day);
}
