/*
 * Decides which of the three booster buttons a mode shows, introduces a newly opened one and
 * carries out the clicks. Booster supplies stock, unlock state and payment, and ModeRules says
 * what differs between modes. A hint is left to the board, a target opens a panel where the player
 * picks and pays, and a rocket picks its squares and pays here before its flight starts.
 * BoardBase::current has to be set before OnStart, which reads its rules.
 */
#include "game/level_flow/boosters/booster_bar.h"

#include "engine/anim/tween.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "game/level_flow/boosters/booster.h"
#include "game/level_flow/boosters/rocket_shot.h"
#include "game/level_flow/boosters/target_panel.h"
#include "game/locale/data_multi_language.h"
#include "game/play/board_base.h"
#include "game/play/booster_pick.h"
#include "game/play/hint.h"
#include "game/play/play_host.h"
#include "game/play/text_preview.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_guides.h"
#include "game/ui/haptic_feedback.h"

SCENE_CLASS(BoosterBar, Component, buttonHint, buttonPickUp, buttonPowUp, lampHint, OnHintClick,
            OnTargetClick, OnRocketClick)

namespace {

constexpr Log kLog{"Boosters"};
constexpr float kComesFrom = 200;   // Beyond its place, at the right.
constexpr float kComes = 0.4f;      // Seconds.

// Whatever is neither HINT nor PICK_UP counts as the rocket, so a fourth booster would need its
// own branch here and in ButtonOf.
bool Introduces(const ModeRules& rules, ItemName booster) {
    return booster == ItemName::HINT      ? rules.introducesHint
           : booster == ItemName::PICK_UP ? rules.introducesTarget
                                          : rules.introducesRocket;
}

}   // namespace

void BoosterBar::OnStart() {
    InitToastLock();
}

void BoosterBar::InitToastLock() {
    const ModeRules& rules = BoardBase::current->Rules();
    for (const Ref<BoosterButton>& button : {buttonHint, buttonPickUp, buttonPowUp}) {
        const Booster& booster = Booster::Of(button->item);
        bool isHere = booster.IsOpen() || rules.showsClosedBoosters;
        if (Introduces(rules, button->item)) {
            // Below 0 the player is past the opening level, so the introduction is skipped and
            // marked as done. At exactly 0 the mark stays, which lets IsNew answer true and keeps
            // the button hidden until Introduce, unless the mode shows closed boosters.
            if (booster.LevelsLeft() < 0) booster.introMark = booster.introDone;
            isHere = booster.IsIntroduced() || rules.showsClosedBoosters;
        }
        button->SetActive(isHere);
        // Visible and closed are separate: a mode with showsClosedBoosters shows the button with
        // its lock.
        button->SetClosed(!booster.IsOpen());
    }
}

BoosterButton& BoosterBar::ButtonOf(ItemName item) const {
    return item == ItemName::HINT      ? *buttonHint
           : item == ItemName::PICK_UP ? *buttonPickUp
                                       : *buttonPowUp;
}

bool BoosterBar::IsNew(ItemName item) const {
    const Booster& booster = Booster::Of(item);
    return Introduces(BoardBase::current->Rules(), item) && booster.LevelsLeft() == 0 &&
           !booster.IsIntroduced();
}

void BoosterBar::Introduce(ItemName item) {
    const Booster& booster = Booster::Of(item);
    BoosterButton& button = ButtonOf(item);
    // Has to precede InitToastLock below, which shows an introduced booster by this mark.
    booster.introMark = booster.introDone;
    // A hint is given in any case, the others only when none is owned. Those earned for a set time
    // don't count here.
    const bool isFree = item == ItemName::HINT || booster.owned == 0;
    if (isFree) {
        CurrencyController::Settle(CurrencyController::Owe(
            {.kind = booster.kind, .amount = 1, .from = VirtualCurrencyFrom::GUIDE}));
    }
    InitToastLock();
    button.free->SetActive(isFree);
    // From() makes the shifted x the start, so the button slides in from the right and ends where
    // it stands now.
    MoveXTo(button, button.position.x + kComesFrom, kComes).From().With(Ease::OutBack);

    PlayHost::Current()
        .GuidePlace()
        ->Spawn<GuideVeil>("play_guide")
        .AskFor(button, Text::Key(booster.introduction));
}

bool BoosterBar::TellsClosed(const BoosterButton& button) const {
    const Booster& booster = Booster::Of(button.item);
    if (booster.IsOpen()) return false;
    TextPreview::instance->ShowNotify(
        DataMultiLanguage::Get(booster.closedText, booster.LevelsLeft()), true);
    return true;
}

void BoosterBar::OnHintClick() {
    BoardBase::current->HintClick();
}

void BoosterBar::OnTargetClick() {
    // A closed booster only tells how many levels are left, and a tap while the panel is open does
    // nothing.
    if (TellsClosed(*buttonPickUp) || (targetPanel_ && targetPanel_->IsOpen())) return;
    if (BoardBase::current->MissingCells().empty()) return;
    iOSHapticFeedback::Instance().UseHaptic();
    const Booster& target = Booster::Of(ItemName::PICK_UP);
    // Only asks whether stock or coins would do. The payment is made in TargetPanel once a square
    // is tapped, so closing the panel costs nothing.
    if (!target.CanPay()) return PlayHost::Current().OfferHints();
    // TellsClosed has already returned for a positive LevelsLeft(), so >= 0 means exactly 0 here:
    // the hand appears only while the booster is newly opened.
    const bool isFirst = BoardBase::current->Rules().guidesFirstTarget &&
                         !Prefs::isInitPickUpClick && target.LevelsLeft() >= 0;
    // Set before a square is chosen, so the hand isn't shown again even if the player closes the
    // panel unused.
    if (isFirst) Prefs::isInitPickUpClick = true;
    // The panel is kept in targetPanel_ and opened again by later clicks.
    if (!targetPanel_)
        targetPanel_ = PlayHost::Current().GuidePlace()->Spawn<TargetPanel>("target_panel");
    targetPanel_->Choose(*buttonPickUp, isFirst);
}

bool BoosterBar::CloseTarget() {
    // TargetPanel hides its close button as soon as a square is tapped, so a shot under way can't
    // be cancelled from here.
    if (!targetPanel_ || !targetPanel_->closeButton->Active()) return false;
    targetPanel_->OnCloseTargetPanel();
    return true;
}

void BoosterBar::OnRocketClick() {
    if (TellsClosed(*buttonPowUp)) return;
    BoardBase& board = *BoardBase::current;
    const std::vector<int> hidden = board.MissingCells();
    if (hidden.empty()) return;
    const std::vector<int> squares = BoosterPick::Rocket(hidden, Random::shared);
    // Pays and promises the squares before anything flies. When it returns false nothing was
    // spent, and hints are offered instead.
    if (!Booster::Of(ItemName::FLASH).Use(board, squares, RocketShot::kSeconds)) {
        iOSHapticFeedback::Instance().UseHaptic();
        return PlayHost::Current().OfferHints();
    }
    int acorns = 0;   // One for each square whose first word is whole.
    // Has to follow Use, so that the new letters count. Squares are counted, not words: two
    // squares with the same first word, now whole, add 2.
    for (int square : squares)
        acorns += board.Model().CheckLineWordIsShow(board.Model().cells[square].answers.front());
    if (acorns > 0) PlayHost::Current().AddAcorn(acorns);
    kLog.Info("Cell rocket: ", squares.size(), " of ", hidden.size());
    PlayHost::Current().GuidePlace()->Spawn<RocketShot>("rocket_shot").Fly(*buttonPowUp, squares);
}
