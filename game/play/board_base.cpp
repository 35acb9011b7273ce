/*
 * Lays out the squares of a word puzzle, takes the words drawn for it and brings the level to its
 * end. Load turns the level into `model_`, spawns a Cell for every square and restores what was
 * stored. CheckAnswer has a word judged and passes a found answer to TakeAnswer; HintClick opens a
 * single square instead. Both end in CheckGameComplete, which saves the progress and closes the
 * level once the model is full. The model and `cells_` number the squares alike, so one index
 * serves both.
 */
#include "game/play/board_base.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/draw/label.h"
#include "game/analytics/analytics_play.h"
#include "game/analytics/user_detect_controller.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/online/realtime_db_controller.h"
#include "game/play/board_shadow.h"
#include "game/play/cell.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "game/play/found/extra_word.h"
#include "game/play/found/word_list_controller.h"
#include "game/play/grid_parser.h"
#include "game/play/item_provider.h"
#include "game/play/play_host.h"
#include "game/play/text_preview.h"
#include "game/play/wheel/drawer_base.h"
#include "game/play/wheel/wheel_base.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_quests.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/notify_controller.h"
#include "game/ui/resolution_fixed3d.h"
#include "game/ui/sound.h"

SCENE_CLASS(BoardBase, Component, forbiddenContent)

namespace {

// A square's side at scale 1, and also the most it gets: few squares on a large screen don't grow
// beyond it.
constexpr float kLargestSide = 80;
constexpr float kPopSeconds = 0.5f;
constexpr float kLeaveSeconds = 0.2f;
constexpr float kCheerFrom = 0.4f;   // Seconds after the last word, whose letters are still coming,
constexpr float kCheerCrosses = 0.4f;   // and until the light has reached the last square.
constexpr int kPraiseChance = 10;       // Percent of the answers that have no other reason.
constexpr int kWrongSwipesForOffer = 6;
constexpr int kOfferFromLevel = 20;   // Of the main levels.
constexpr int kShortestWord = 3;      // That can count at all.
constexpr float kPopOvershoot = 1;    // More, and neighbours would touch.

}   // namespace

void BoardBase::OnCreate() {
    current = this;
    ConfigController::instance.playMode = Rules().mode;
    if (forbiddenContent) forbiddenContent->Hide();
}

void BoardBase::Load(const GameLevel& level) {
    level_ = level;
    model_ = level.dataGrid.empty() ? GridParser::OneRow(level.answers)
                                    : GridParser::Parse(level.answers, level.dataGrid);
    TellShortWords();
    BuildCells();
    // After the cells are built, since it changes them, and before the dictionary, which goes by
    // the lines already shown.
    RestoreProgress();
    if (model_.IsWinGame()) return ResetSavedGame();
    BuildDictionaryAsync();
}

// Tells up to which length words can't be answers: with a shortest answer of 4 letters it shows 3.
// With one of 3 or fewer there is nothing to tell, and the sign stays hidden.
void BoardBase::TellShortWords() {
    if (!forbiddenContent || model_.ShortestAnswerLength() <= kShortestWord) return;
    forbiddenContent->Show();
    ScaleTo(*forbiddenContent, 0, kPopSeconds).From().With(Ease::OutBack);
    forbiddenContent->Find<Label>("number")->SetText(
        std::to_string(model_.ShortestAnswerLength() - 1));
}

Cell& BoardBase::CellAt(int number) const {
    return *cells_[number];
}

// Null beside the board and at its gaps. Without the check of the column, one too far to the right
// would find the first square of the next row.
Cell* BoardBase::CellIn(int row, int column) const {
    if (row < 0 || column < 0 || row >= model_.rows || column >= model_.columns) return nullptr;
    const int number = numbers_[row * model_.columns + column];
    return number < 0 ? nullptr : cells_[number].Get();
}

float BoardBase::Pitch() const {
    return scaleCell_ * kLargestSide + kGap;
}

// The upper left corner of a square, seen from the middle of the board, with y upwards. On 2 rows
// of 4 columns with a pitch of 50, the first is at (-100, 50).
Vec2 BoardBase::CornerPlace(int row, int column) const {
    return Vec2{column - model_.columns / 2.0f, model_.rows / 2.0f - row} * Pitch();
}

void BoardBase::BuildCells() {
    Add<BoardShadow>();
    // What stays at -1 is a gap: CellIn finds no cell there.
    numbers_.assign(model_.rows * model_.columns, -1);
    for (int i = 0; i < static_cast<int>(model_.cells.size()); ++i) {
        const BoardCell& data = model_.cells[i];
        Cell& cell = Spawn<Cell>("cell");
        cells_.push_back(cell);
        numbers_[data.row * model_.columns + data.col] = i;
        cell.Begin(i);
    }
    FitToScreen();
}

// Between the top bar and the bubble: it takes what a screen has more than others, or less.
void BoardBase::FitToScreen() {
    // Fitting ends the tweens and gives the squares their full scale, which would bring a leaving
    // board back.
    if (leaves_) return;
    const Vec2 room = Screen::Free();
    // A screen 200 taller than the reference moves the top from 123 to 157 and makes the board 495
    // high instead of 411. One 100 shorter keeps the 123 and leaves the board 311.
    const float more = room.y - Screen::kReference.y;
    const float taller = std::max(0.0f, more);
    const float fromTop = 123 + 0.17f * taller;   // Below the times in the top bar.
    size = {610, 411 + (more > 0 ? 0.42f * more : more)};
    position = {0, room.y / 2 - fromTop - size.y / 2};

    const auto fitting = [](float room, int squares) {
        // There is one gap fewer than squares. An empty board counts as one square, so nothing is
        // divided by zero.
        return (room - kGap * (squares - 1)) / std::max(squares, 1);
    };
    // The tighter of the two directions decides, so the squares stay square and fit both ways.
    scaleCell_ =
        std::min({fitting(size.x, model_.columns), fitting(size.y, model_.rows), kLargestSide}) /
        kLargestSide;
    const Vec2 middle = Vec2{Pitch(), -Pitch()} / 2;
    for (const Ref<Cell>& cell : cells_) {
        // An entrance still under way would go on changing the scale that is set next.
        KillTweens(*cell, Tweened::All, true);
        cell->Place(CornerPlace(cell->Data().row, cell->Data().col) + middle, scaleCell_);
    }
    // The place counts from the edges of the screen, so it is worked out anew from the height last
    // asked for.
    MoveForbiddenContent(forbiddenFromBottom_);
}

// At the left, between the jar and the shuffle button unless these have a neighbour.
void BoardBase::MoveForbiddenContent(float fromBottom) {
    forbiddenFromBottom_ = fromBottom;
    if (!forbiddenContent) return;
    const Vec2 half = Screen::Free() / 2;
    forbiddenContent->SetWorldPosition(
        Parent()->ToWorld().Apply({ResolutionFixed3D::Column() - half.x, fromBottom - half.y}));
}

void BoardBase::RestoreProgress() {
    restored_ = model_.Restore(StoredProgress());
    // When the model turns the stored progress down, that is cleared and no cell is touched.
    if (!restored_) return ClearLevelProgress();
    for (const Ref<Cell>& cell : cells_) {
        if (cell->IsShown())
            cell->ChangeSpriteCell();
        else
            cell->InitState(cell->Data().badge);
    }
}

// 6 squares would take 0.3 seconds and get 0.5, 14 take 0.7, and from 20 on it stays at 1. The
// lower bound mustn't fall below `kPopSeconds`, or the steps in Enter would become negative.
float BoardBase::EntranceSeconds() const {
    return std::clamp(0.05f * static_cast<float>(cells_.size()), 0.5f, 1.0f);
}

Routine BoardBase::Enter() {
    size_t longest = 0;
    for (const auto& line : model_.lines)
        longest = std::max(longest, line.size());
    // The last letters of the longest line begin just early enough to finish with the entrance.
    // With 14 squares and a longest line of 5, that is (0.7 - 0.5) / 4 = 0.05 seconds from letter
    // to letter.
    const float step =
        longest < 2 ? 0 : (EntranceSeconds() - kPopSeconds) / static_cast<float>(longest - 1);
    std::set<int> begun;
    for (size_t place = 0; place < longest; ++place) {
        for (const auto& line : model_.lines) {
            // A square where lines cross pops up only once. As the places are gone through from
            // the front, it does so at the earliest one it has in any line.
            if (place >= line.size() || !begun.insert(line[place]).second) continue;
            Cell& cell = CellAt(line[place]);
            const float delay = step * static_cast<float>(place);
            cell.scale = {};
            cell.alpha = 0;
            ScaleTo(cell, scaleCell_, kPopSeconds).With(Ease::OutBack, kPopOvershoot).After(delay);
            FadeTo(cell, 1, kPopSeconds).After(delay);
        }
    }
    co_await Seconds(EntranceSeconds());
    PlayEvents::onBoardEntered();
}

void BoardBase::Leave() {
    // From here on FitToScreen keeps away from the squares.
    leaves_ = true;
    if (forbiddenContent) FadeTo(*forbiddenContent, 0, kLeaveSeconds);
    // The squares start one after the other within half the time of the entrance: 20 of them 0.025
    // seconds apart.
    const float step =
        EntranceSeconds() / 2 / static_cast<float>(std::max<size_t>(cells_.size(), 1));
    for (size_t i = 0; i < cells_.size(); ++i) {
        const float delay = step * static_cast<float>(i);
        ScaleTo(*cells_[i], 0, kLeaveSeconds).With(Ease::InBack, kPopOvershoot).After(delay);
        FadeTo(*cells_[i], 0, kLeaveSeconds).With(Ease::InQuad).After(delay);
    }
}

bool BoardBase::CheckAnswer(const std::string& word) {
    // The touch is used up by the first word that asks, so a later word without one isn't taken
    // for a swipe. Wrong and repeated words make a sound only by hand.
    const bool byHand = DrawerBase::current && std::exchange(DrawerBase::current->touch, false);
    PlayHost& host = PlayHost::Current();
    if (judge_.CountsAsLostTouch(word, NotifyController::IsShowing()))
        NotifyController::Show(Text::Key("toast_swipe_the_letters"), 1.5f);
    if (Letters::Length(word) >= 2) Analytics::CountSwipe();

    const Judgement judgement =
        WordJudge::Judge(word, model_, Rules(),
                         {.inDictionary = DictionaryManager::CheckContainDictionaryByLanguage(word),
                          .level = host.LevelNumber(),
                          .firstLevelPassed = ConfigController::GetLevelMaxReached() >= 1});
    // Such a word leaves no trace from here on: no listener hears of it, and neither the row of
    // answers nor the count of wrong swipes changes.
    if (judgement.verdict == Verdict::Nothing) return false;
    PlayEvents::onWordDrawn({Rules().mode, word, judgement, byHand});

    switch (judgement.verdict) {
        case Verdict::Answer:
            TakeAnswer(judgement.answer, word);
            return true;
        case Verdict::Extra:
            if (ExtraWord::instance) ExtraWord::instance->ProcessWorld(word);
            return true;
        case Verdict::Repeated:
            VibrateCells(judgement.answer);
            if (byHand) Sound::Play(Sound::wordRepeated);
            // The call also counts the swipe as a wrong one, so a mode that allows repeated words
            // must not get here.
            if (Rules().repeatedIsWrong) CheckShowSuggestVideoDialog();
            return false;
        case Verdict::Wrong:
            // A single letter doesn't break the row of answers, though it still counts towards the
            // offer below.
            if (Letters::Length(word) >= 2) {
                answersInRow_ = 0;
                if (WheelBase::current) WheelBase::current->ShowComboEffect(false);
            }
            if (byHand) Sound::Play(Sound::Others::MatchFail);
            iOSHapticFeedback::Instance().UseHaptic();
            CheckShowSuggestVideoDialog();
            return false;
        default:
            return false;
    }
}

void BoardBase::TakeAnswer(int answer, const std::string& word) {
    const Position at = LevelPosition();
    if (Rules().notesWords) {
        WordListController::Note({.word = word,
                                  .level = at.level,
                                  .subworld = at.subWorld,
                                  .world = at.world,
                                  .isDaily = Rules().mode != PlayMode::MAIN});
    } else {
        WordListController::Pass(word, at);
    }
    CountSwipeWrong = 0;
    PlayEvents::onAnswerFound(Found(answer));

    // Cleared before the cells and the item providers get the answer, since the praise further
    // down asks for this answer's item only.
    hasItem_ = false;
    ShowAnswer(answer, !CUtils::GetIsShowGuideLevelOne());
    if (Rules().hasItems) {
        for (ItemProvider* items : ItemProvider::All())
            items->AnswerFound(*this, answer);
    }
    // Before the praise is chosen: an answer that completes the level is praised because
    // `levelComplete_` is set by then.
    CheckGameComplete();
    // The effect starts at exactly the third answer in a row; a wrong word of two letters or more
    // sets the count back.
    if (++answersInRow_ == 3 && WheelBase::current) WheelBase::current->ShowComboEffect(true);

    const bool every = Rules().praise == ModeRules::Praise::EveryAnswer;   // A little later.
    // Where every answer is praised, this stays false: the usual sound plays, and the praise comes
    // all the same. Elsewhere an answer brings either praise or an acorn, not both.
    const bool praised =
        !every && (levelComplete_ || hasItem_ || Random::Range(0, 100) < kPraiseChance);
    Sound::Play(praised ? Sound::Others::MatchCompliment : Sound::Others::Match);
    if (praised || every)
        PlayEvents::onPraise();
    else
        PlayHost::Current().AddAcorn(1);
}

// Whoever is stuck and can't pay a hint may see a letter for a video. From the second time on it
// waits until the last offer is gone.
void BoardBase::CheckShowSuggestVideoDialog() {
    const int level = 1 + (Rules().mode == PlayMode::MAIN ? ConfigController::GetLevelCurrent()
                                                          : ConfigController::GetLevelMaxReached());
    // Counted first, so the number grows even when another condition refuses. Whoever has 6 wrong
    // swipes but too many coins gets the offer at the first wrong swipe after the coins are spent.
    if (++CountSwipeWrong < kWrongSwipesForOffer || !Rules().offersLetterByVideo ||
        level < kOfferFromLevel || CurrencyController::GetBalance() >= Const::HINT_COST ||
        !AdsController::IsIntertitialsLoaded()) {
        return;
    }
    const bool first = !CUtils::GetGuideSuggestVideo();
    if (!first && std::ranges::any_of(cells_, [](auto& cell) { return cell->OffersLetter(); }))
        return;
    // Not before this: while an older offer still stands, the count stays full and the next wrong
    // swipe asks again.
    CountSwipeWrong = 0;
    CUtils::SetGuideSuggestVideo(true);
    if (Cell* cell = CellHasReward()) PlayEvents::onLetterOffered(*cell, first);
}

// Picks one of the plain squares at random and takes the mark from all others, so one offer stands
// at a time. Null when no plain square is left.
Cell* BoardBase::CellHasReward() {
    const std::vector<int> plain = model_.PlainCells();
    if (plain.empty()) return nullptr;
    const int chosen = CUtils::GetRandom(plain);
    for (const Ref<Cell>& cell : cells_)
        cell->IsHasReward5s = cell->number == chosen;
    return &CellAt(chosen);
}

void BoardBase::HintClick() {
    PlayHost& host = PlayHost::Current();
    // Asked in this order, as PayHint takes the payment: with nothing left to show, nothing is
    // charged.
    if (MissingCells().empty() || !PayHint()) return;
    const int square = model_.HintCell();

    Sound::Play(Sound::Others::Hint);
    iOSHapticFeedback::Instance().UseHaptic();
    const size_t completed = lineWordShow_.size();
    CellAt(square).ShowHint();
    // One acorn, however many lines the letter completes at once.
    if (lineWordShow_.size() > completed) host.AddAcorn(1);
    // A line completed by a hint was never drawn, so TakeAnswer hasn't passed its word to the
    // list.
    BuildDictionaryAsync();
    CheckGameComplete();
}

std::vector<int> BoardBase::MissingCells() const {
    return levelComplete_ ? std::vector<int>() : model_.HiddenCells();
}

bool BoardBase::PayHint() {
    // A free hint counts neither for the achievement nor for the funnel.
    if (isHintNotSubtractionCoin) return true;
    // A hint in stock goes first; coins are touched only when there is none. When both fail, the
    // player is offered hints and the board stays as it is.
    if (!CurrencyController::Use(ItemName::HINT) &&
        !CurrencyController::DebitBalance(ItemName::HINT, Const::HINT_COST)) {
        UserDetectController::IsHintClickShowShop = true;
        PlayHost::Current().OfferHints();
        return false;
    }
    ++Prefs::NumUseHintAchievement;
    if (Rules().mode == PlayMode::MAIN || Rules().mode == PlayMode::MINIGAME)
        RealtimeDBController::CallPostLevelFunnelHint();
    return true;
}

// `place` counts all letters and `shown` only the squares opened now, so open squares cost no
// time. In an answer of five whose second square is open, the others wait 0, 1, 2 and 3 staggers.
void BoardBase::ShowAnswer(int answer, bool isGuide) {
    int place = 0;
    int shown = 0;
    for (int i : model_.CellsOf(answer)) {
        const float delay = Rules().revealStagger * static_cast<float>(shown);
        // Also for squares that are already open: the preview sends off every letter, and `place`
        // keeps step with the word.
        const auto from = TextPreview::instance ? TextPreview::instance->SendLetter(place++, delay)
                                                : std::nullopt;
        if (model_.cells[i].shown && !isGuide) continue;
        CellAt(i).ShowAnswer(delay, from);
        ++shown;
    }
}

FoundAnswer BoardBase::Found(int answer) const {
    FoundAnswer found{Rules().mode, answer, Letters::Lower(Answer(answer)), {}};
    for (int i : model_.CellsOf(answer))
        found.places.push_back(CellAt(i).WorldPosition());
    return found;
}

void BoardBase::ShowAnimFinishAnswer(int answer) {
    PlayEvents::onAnswerShown(Found(answer));
}

void BoardBase::VibrateCells(int answer) {
    const std::vector<int> squares = model_.CellsOf(answer);
    // The first two squares tell the direction: in the same column the word runs downwards and
    // shakes up and down. A single square shakes sideways.
    const bool upright =
        squares.size() > 1 && model_.cells[squares[0]].col == model_.cells[squares[1]].col;
    for (int i : squares)
        CellAt(i).VibrateCell(upright ? Vec2{0, 10} : Vec2{10, 0});
}

// Goes through all answers every time, so words passed on earlier are passed on again.
void BoardBase::BuildDictionaryAsync() {
    if (!Rules().notesWords) return;
    const Position at = LevelPosition();
    for (int i = 0; i < static_cast<int>(model_.answers.size()); ++i) {
        if (model_.CheckLineWordIsShow(i)) WordListController::Pass(Answer(i), at);
    }
}

void BoardBase::CheckGameComplete(float underWay) {
    if (levelComplete_) return;
    LettersShown();
    SaveLevelProgress();
    if (!model_.IsWinGame()) return;
    // Set before the progress is cleared: from now on SaveLevelProgress writes nothing, so the won
    // level can't be stored again. It also keeps a second call from winning twice, and
    // MissingCells then leaves no hint to buy.
    levelComplete_ = true;
    underWay_ = underWay;
    if (DrawerBase::current) DrawerBase::current->isTouch = false;
    if (WheelBase::current) WheelBase::current->PauseEffectComboEndLevel();
    ClearLevelProgress();
    StoreOrder({});
    if (Rules().notesWords) WordListController::ClearExtraWordProcess();
    Cheer(underWay);
    OnFull();
    PlayHost::Current().LevelWon();
    PlayEvents::onLevelWon(Rules().mode);
}

// A light crosses the full board from the upper left.
void BoardBase::Cheer(float delay) {
    const float way = static_cast<float>(model_.rows + model_.columns);
    for (const Ref<Cell>& cell : cells_) {
        // On 5 by 5 squares the first has part 0 and the last 8 / 10, so the light reaches that
        // one 0.4 + 0.4 * 0.8 = 0.72 seconds after `delay`.
        const float part = static_cast<float>(cell->Data().row + cell->Data().col) / way;
        cell->Cheer(delay + kCheerFrom + kCheerCrosses * part);
    }
}

void BoardBase::SaveLevelProgress() {
    if (!levelComplete_) StoreProgress(model_.Progress());
}

// Only the model takes the badge here; a cell that already stands isn't told.
void BoardBase::Lay(const std::vector<int>& squares, TypeCell badge) {
    for (int i : squares)
        model_.cells[i].badge = badge;
}

// The answers through this square that are complete and haven't been returned before. Where two
// cross, one letter may complete both. HintClick watches `lineWordShow_` grow to see whether its
// letter completed a line.
std::vector<int> BoardBase::TakeCompleted(const BoardCell& cell) {
    std::vector<int> completed;
    for (int answer : cell.answers) {
        if (model_.CheckLineWordIsShow(answer) && lineWordShow_.insert(answer).second)
            completed.push_back(answer);
    }
    return completed;
}
