/*
 * Carries a level of any mode from loading to its end. `Play` loads wheel and board and runs
 * `BeginLevel`, which opens input; `LevelWon` closes it and runs `EndLevel`, which takes the board
 * away. Modes replace these two routines and reuse the parts, such as `Break` and `HideBoard`. The
 * stage ties them together: its values are compared by order, so winning, dialogs and quiet all
 * follow from it. Board, wheel and drawer are reached through their `current` pointers and must
 * exist before `Play`.
 */
#include "game/level_flow/play_controller.h"

#include <algorithm>

#include "engine/anim/animator.h"
#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/analytics/analytics_play.h"
#include "game/level_flow/boosters/booster_bar.h"
#include "game/level_flow/quick_break.h"
#include "game/level_flow/side_offers.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/cutils_ads.h"
#include "game/monetization/shop/shop_dialog.h"
#include "game/play/board_base.h"
#include "game/play/hint.h"
#include "game/play/letter_offers.h"
#include "game/play/wheel/drawer_base.h"
#include "game/play/wheel/wheel_base.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "game/ui/gold_indicator.h"
#include "game/ui/music.h"
#include "game/ui/resolution_fixed3d.h"
#include "game/ui/sound.h"

SCENE_CLASS(PlayController, BaseController, uIGamePlay, headerBlock, leftBlockRect, boosters,
            backHomeButton, sideOffers, levelNameText, coins, shuffleButton, letterOffers, guides,
            petals, lockInputUI, panelRewardInter, OnBackClick, OnShuffleClick)

namespace {

constexpr float kHeaderLeaves = 0.2f;   // Seconds after the board has begun to,
constexpr float kAllLeaves = 0.5f;      // as has all that stands around it.
constexpr float kFadeSeconds = 0.4f;
constexpr float kPanelLeaves = 0.5f;

// A hidden guide remains a child of `guides`, so being there isn't enough to block.
bool Blocks(const Component* guide) {
    return guide->ActiveSelf() && guide->blocksTouches;
}

}   // namespace

// Static and run ahead of the scene, so it asks for the colour itself instead of using
// `cellEmpty_`.
void PlayController::Prepare() {
    const Color emptyCell = BackGroundController::CellEmpty();
    Texture::PrepareFor(Const::INDEX_SCENE_MAIN);
    Texture::Prepare(
        {"ui/board_shadow", Themed("ui/square_empty", emptyCell), Themed("ui/wheel", emptyCell)});
}

void PlayController::OnCreate() {
    BaseController::OnCreate();
    filledCell_ = BackGroundController::FilledCell();
    cellEmpty_ = BackGroundController::CellEmpty();
}

void PlayController::OnStart() {
    BaseController::OnStart();
    // `AdClosed` polls this flag. Without the listener a routine waiting for an ad to close would
    // never go on.
    Listen(AdsController::InterstitialAdsClosed, [this] { isAdOpen_ = false; });
    Music::PlayVipMussic();
    DialogController::instance->CleanUpDialog();
    ResolutionFixed3D::FixButton(leftBlockRect->Owner(), *boosters);
}

void PlayController::OnPause() {
    Analytics::SaveDurationPlayLevel();
}

void PlayController::OnDestroy() {
    Analytics::SaveDurationPlayLevel();
}

void PlayController::Arrange() {
    FitIntoTopBar(*levelNameText, *sideOffers, *coins);
}

void PlayController::FitToScreen() {
    ResolutionFixed3D::FixButton(leftBlockRect->Owner(), *boosters);
    BoardBase::current->FitToScreen();
}

// Touches and drawing are shut off before anything loads and stay so until `OpenInput`. The level
// is stored first, so `Level()` is already right for whatever asks during loading.
void PlayController::Play(const GameLevel& level, bool isNewest) {
    gameLevel_ = level;
    LockInput(true);
    DrawerBase::current->isTouch = false;
    DrawerBase::current->opensSoon = true;
    WheelBase::current->Load(level);
    WheelBase::current->HideShowPan(0, 1);
    BoardBase::current->Load(level);
    DialogControllerNew::instance->IsShowOneLetterWhenTwoDay = false;
    DectectShowBanner();
    ShowHeader();
    ShowLeftRightBlock();
    Run(BeginLevel());
    // A level of several boards is reported as started once, with its first board.
    if (!IsFirstBoard()) return;
    Report(BoardBase::current->Rules().startToldAfter,
           [isNewest] { Analytics::LevelStart(isNewest); });
}

void PlayController::ReportEnd() {
    const BoardBase& board = *BoardBase::current;
    const int level = ReportedLevel();
    const int answers = static_cast<int>(board.Model().answers.size());
    // Level and answer count are captured as plain numbers because the report may be delayed, and
    // the board may be gone by then. `LevelComplete` doesn't wait, so it can go out before this
    // one.
    Report(board.Rules().endToldAfter, [=] { Analytics::LevelEnd(level, answers); });
    Analytics::LevelComplete(level);
}

void PlayController::Report(float delay, Task report) {
    // A delay of zero reports within the call itself, not a frame later.
    if (delay > 0) return After(delay, std::move(report));
    report();
}

Routine PlayController::BeginLevel() {
    co_await BoardBase::current->Enter();
    OpenInput();
    // Input is already open here, so words can be drawn while this waits. The booster's
    // introduction comes after it so as not to cover another guide.
    co_await Quiet();
    if (boosters->IsNew(ItemName::FLASH)) boosters->Introduce(ItemName::FLASH);
}

Routine PlayController::EndLevel() {
    co_await Seconds(BoardBase::current->SecondsToEnd());
    co_await HideBoard();
    GoBack();
}

void PlayController::GoBack() {
    CUtils::LoadScene(Const::INDEX_SCENE_HOME);
}

void PlayController::OpenInput() {
    // The board's entrance takes time, and back may be pressed meanwhile. Without this check a
    // level that is being left, or is already solved, would be set back to `Playing` and unlocked.
    if (IsWin() || isBackHomeClicked_) return;
    stage_ = Stage::Playing;
    LockInput(false);
    DrawerBase::current->Open();
}

void PlayController::CloseInput() {
    LockInput(true);
    boosters->CloseTarget();
}

void PlayController::LevelWon() {
    // Set before anything else, so that `IsWin` is true for all that the following calls set off.
    stage_ = Stage::Solved;
    CloseInput();
    DrawerBase::current->win = true;
    if (IsLastBoard()) ReportEnd();
    Run(EndLevel());
}

Routine PlayController::Break() {
    // With no ad ready the stage stays as it was and no coins are paid.
    if (!AdsController::IsInterstitialsReady()) co_return;
    stage_ = Stage::QuickBreak;
    co_await panelRewardInter->Open();
    // Noted only if an ad really starts; the rating request reads it to keep off the level that
    // follows.
    if (StartAd(CUtils::kEndLevelAd))
        ConfigController::instance.levelShowInterEndLevel = LevelNumber();
    // If no ad came, the flag is false and this passes at once, so the panel still pays and
    // closes.
    co_await AdClosed();
    co_await panelRewardInter->PayAndClose();
}

bool PlayController::StartAd(std::string_view placement) {
    return isAdOpen_ = CUtils::ShowInterstitialAd(std::string(placement));
}

RoutineWait PlayController::AdClosed() {
    return Until([this] { return !isAdOpen_; });
}

Routine PlayController::HideBoard() {
    // Has to be read before the stage changes: `Hiding` lies behind `Solved`, so `IsWin` would be
    // true afterwards for a lost level too, and petals would fall.
    const bool isWon = IsWin();
    stage_ = Stage::Hiding;
    BoardBase::current->Leave();
    co_await Seconds(kHeaderLeaves);
    headerBlock->Trigger("hide");
    GoldIndicator::instance->Leave();
    // The rest of the half second: 0.2 until the header goes, then 0.3.
    co_await Seconds(kAllLeaves - kHeaderLeaves);
    stage_ = Stage::Ending;
    WheelBase::current->ShrinkLetters();
    WheelBase::current->HideShowPan(0, 0);
    HideLeftRightBlock();
    if (isWon) petals->Show();
    // Sent last, when the stage is `Ending` and the wheel and side blocks have been told to leave.
    OnEndGame();
}

void PlayController::ShowsEnd() {
    ShowsLoss();
    Sound::Play(Sound::Others::Win);
}

void PlayController::ShowsLoss() {
    // Only `Over` lets dialogs through again after a win, see `RefusesDialogs`.
    stage_ = Stage::Over;
    LockInput(false);
}

void PlayController::LeaveForHome(std::function<void(float)> left) {
    LockInput(true);
    // With the win panel open the board has already gone, so only the panel and what is left fade,
    // and `left` is called at once with 0.5 seconds. Otherwise the board leaves first and `left`
    // is called half a second later, with 1.05.
    if (IsWinPanelOpen()) {
        LeaveWinPanel();
        FadeUI();
        return left(kPanelLeaves);
    }
    DrawerBase::current->isTouch = DrawerBase::current->opensSoon = false;
    BoardBase::current->Leave();
    // Both timers start now, so header and surroundings go at 0.2 and 0.5 seconds, the same pace
    // as in `HideBoard`.
    CallLater("HideHeader", kHeaderLeaves, [this] { headerBlock->Trigger("hide"); });
    CallLater("HideCanvas", kAllLeaves, [this, left = std::move(left)] {
        FadeTo(*mainCanvasGroup, 0, kFadeSeconds);
        WheelBase::current->HideShowPan(0, 0);
        HideLeftRightBlock();
        left(1.05f);
    });
}

bool PlayController::RefusesDialogs() const {
    // Refuses from `Solved` up to `Ending`, so nothing opens over the closing sequence.
    return isBackHomeClicked_ || (IsWin() && stage_ != Stage::Over);
}

bool PlayController::TakesBackKey() {
    return boosters->CloseTarget();
}

void PlayController::ShowHeader() {
    headerBlock->Play("ShowBlockHeader");
}

void PlayController::ShowLeftRightBlock() {
    leftBlockRect->Play("ShowLeftBlock");
    boosters->Get<Animator>()->Play("ShowRightBlock");
}

void PlayController::HideLeftRightBlock() {
    leftBlockRect->Play("HideLeftBlock");
    boosters->Get<Animator>()->Play("HideRightBlock");
}

void PlayController::HideUIGamePlay() {
    uIGamePlay->Hide();
    backHomeButton->Hide();
    sideOffers->Hide();
    levelNameText->Hide();
}

void PlayController::FadeUI() {
    FadeTo(*petals, 0, 0.5f);
    FadeTo(*mainCanvasGroup, 0, 0.5f);
}

void PlayController::OnBackClick() {
    // Only the first press counts. The flag is never reset, and it also keeps `OpenInput` from
    // unlocking a scene that is fading.
    if (std::exchange(isBackHomeClicked_, true)) return;
    // The fade may outlast this scene, hence the check that it is still alive.
    BackGroundController::instance->FadeUI(IfAlive([this] { GoBack(); }));
}

void PlayController::OnShuffleClick() {
    WheelBase::current->Shuffle();
}

void PlayController::AddWordPass(const std::string& word) {
    // Keeps the words in the order they were found, each of them once.
    if (std::ranges::find(wordPass_, word) == wordPass_.end()) wordPass_.push_back(word);
}

void PlayController::LockInput(bool locked) {
    lockInputUI->SetActive(locked);
}

bool PlayController::InputLocked() const {
    return lockInputUI->ActiveSelf();
}

bool PlayController::IsGuiding() const {
    return std::ranges::any_of(guides->Children(), Blocks);
}

bool PlayController::IsQuiet() const {
    return PlayHost::IsQuiet() && !IsWin() && !isBackHomeClicked_ && !IsGuiding();
}

bool PlayController::BlocksWheel() const {
    const Sorting wheel = WheelBase::current->DrawnAt();
    return std::ranges::any_of(guides->Children(), [&](const Component* guide) {
        const Sorting own = guide->DrawnAt();
        // Compares the layer first and the order only within the same layer. For a wheel at layer
        // 1, order 5, a guide at (1, 5) or (2, 0) blocks it, and one at (1, 4) doesn't.
        return Blocks(guide) &&
               std::tie(own.layer, own.order) >= std::tie(wheel.layer, wheel.order);
    });
}

Component* PlayController::HintButton() {
    return boosters->buttonHint.Get();
}

void PlayController::PulseHintLamp() {
    boosters->lampHint->Play();
}

void PlayController::OfferHints() {
    ShopDialog::CheckShowSaleHint();
}

bool PlayController::ShowHintRewardInCell() {
    return letterOffers->Pay();
}

void PlayController::ShowReward5SInCell() {
    letterOffers->OfferAnother();
}
