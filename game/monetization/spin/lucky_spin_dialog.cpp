/*
 * Shows a spin that LuckySpin has already decided, and offers ways to get more. The spin button, a
 * member's spin and a rewarded video meet in ClickSpinLucky, which draws the prize, keeps its
 * ticket and starts TurnWheel. That routine plays the steps one after another, and isSpinning_
 * refuses another spin until it has ended. UpLabelSpin sets buttons, labels and panel from the
 * stored counts and these flags, so it has to be called after a change to either. If the dialog is
 * disabled in the middle, OnDisable settles the prize in place of the flight.
 */
#include "game/monetization/spin/lucky_spin_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/program.h"
#include "engine/ui/button.h"
#include "game/analytics/analytics_shop.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/time_text.h"
#include "game/monetization/shop/placement_iap.h"
#include "game/monetization/shop/store_flow.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_boosters.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(LuckySpinDialog, Dialog, wheel, earnBonus, goldShow, textGoldEarn, confetti, spinButton,
            spinsLeftText, blockButtonBuySpin, spinVipButton, numSpinVipText, spinVipButtonOff,
            timerSpinVip, packs, blockBuy, packText, priceButton, blockBonus, btnClaimFree,
            bonusText, OnSpinClick, SpinVip, ClickBuyProduct, AddSpinEffectWhenClaim)

namespace {

constexpr int kTurns = 6;
constexpr float kLeastSeconds = 5;
constexpr float kMostSeconds = 7;
constexpr float kBeforeFlight = 0.5f;
constexpr float kAfterItems = 1;   // Boosters and bees land more quietly than coins.
constexpr float kNoteFade = 0.5f;
constexpr float kImproving = 1.7f;

constexpr int kPacksForBonus = 2;
constexpr float kPacksHeight = 180;   // Of the panel.
constexpr float kPale = 0.35f;

}   // namespace

void LuckySpinDialog::OnStart() {
    Dialog::OnStart();
    // Must be read before the first UpLabelSpin, which works out the panel's height from it.
    panelHeight_ = panel->size.y;
    wheel->SetSectors(LuckySpin::Sectors());
    earnBonus->Hide();
    UpLabelSpin();
    Listen(Prefs::onBoosterChanged, [this](const Prefs::BoosterChange& change) {
        if (change.kind == VirtualCurrencyNameType::SPIN) UpLabelSpin();
    });
    Listen(StoreFlow::onPricesChanged, [this] { UpLabelSpin(); });
    Listen(DialogControllerNew::onNewDate, [this] { UpLabelSpin(); });   // It has other prizes.
    Analytics::ViewItem(PlacementIAP::SPIN_IN_DIALOG, "other");
}

void LuckySpinDialog::InitTextByLanguage() {
    packText->SetText(DataMultiLanguage::Get("luckySpin_getspins", Const::NUM_SPIN_BUY_IAP));
    bonusText->SetText(DataMultiLanguage::Get("luckySpin_Bonus", Const::NUM_SPIN_BUY_IAP));
}

void LuckySpinDialog::OnFrame() {
    if (closeButton->Enabled()) Dialog::OnFrame();   // The back key does the same.
}

// Hidden or gone before all was shown: the prize comes now.
void LuckySpinDialog::OnDisable() {
    Dialog::OnDisable();
    if (!isSpinning_) return;
    isSpinning_ = isTurning_ = false;
    // TurnWheel empties ticket_ when it hands the prize to the flight, so a prize already on its
    // way isn't settled a second time here.
    CurrencyController::Settle(std::exchange(ticket_, 0));
    // What follows only matters to a dialog that stays and may be shown again: it puts the wheel
    // on the sector won and frees the buttons.
    if (Removed()) return;
    wheel->Stop(lastResult_);
    earnBonus->Hide();
    UpLabelSpin();
}

void LuckySpinDialog::OnPause() {
    if (Program::Quitting()) LuckySpin::SetFirstDayClaimDone(lastResult_);
}

void LuckySpinDialog::UpLabelSpin() {
    const int spins = Prefs::NumLuckySpin;
    closeButton->interactable = !isSpinning_;
    closeButton->signColor.a = isSpinning_ ? kPale : 1;   // Home's button lies right below it.
    // After the last spin was taken the stock is 0, but the button stays, greyed, until the
    // wheel's show is over. Only then do the other ways to a spin take its place.
    spinButton->SetActive(spins > 0 || isSpinning_);
    spinButton->interactable = !isSpinning_;
    spinButton->SetFace({isSpinning_ ? "ui/button_slate_large" : "ui/button_green_large"});
    spinButton->SetText(Text::Key(isTurning_ ? "luckySpin_Spinning" : "luckySpin_Spinnows"));
    spinsLeftText->SetText(Join(spins));
    // LuckySpin marks an improved sector at the draw. Setting the amounts during the show would
    // give the result away, as 250 in place of 200, before the wheel has stopped.
    if (!isSpinning_) {
        for (int i = 0; i < static_cast<int>(LuckySpin::Sectors().size()); ++i)
            wheel->SetAmount(i, LuckySpin::GetValueBonus(i));
    }

    const int vipSpins = Const::NUM_SPIN_VIP - Prefs::NumSpinVip;
    blockButtonBuySpin->SetActive(!spinButton->ActiveSelf());
    spinVipButton->SetActive(vipSpins > 0);
    numSpinVipText->SetText(Join(vipSpins));
    spinVipButtonOff->SetActive(vipSpins <= 0);
    // This method runs often, so a countdown that is already going is left alone. The first one
    // ends at the coming midnight: at 15:30 today's date plus one day is 00:00 tomorrow.
    if (vipSpins <= 0 && !HasCall("CountDownTimer")) {
        if (endDate_ == DateTime{}) endDate_ = Clock::Now().Date().AddDays(1);
        CallEvery("CountDownTimer", 0, 1, [this] { CountDownTimer(); });
    }

    const std::string price = StoreFlow::Price(PlacementIAP::SPIN_IN_DIALOG);
    // A bonus that waits goes before the offer: from two packs on, the claim button replaces the
    // price until it is collected. Without a bonus or a price the whole block is hidden.
    const bool hasBonus = Prefs::NumBuyedSpin >= kPacksForBonus;
    packs->SetActive(hasBonus || !price.empty());
    // Reckoned from the stored height, not the present one, or repeated calls would shorten the
    // panel again and again.
    panel->size.y = packs->ActiveSelf() ? panelHeight_ : panelHeight_ - kPacksHeight;
    blockBonus->SetActive(hasBonus);
    blockBuy->SetActive(!hasBonus);
    priceButton->SetText(price);
    priceButton->SetEnabled(!isSpinning_);
}

void LuckySpinDialog::CountDownTimer() {
    const double left = endDate_.SecondsSince(Clock::Now());
    timerSpinVip->SetText(TimeText::FormatTimeEventButton(static_cast<int>(left)));
    if (left > 0) return;
    // The call is cancelled and the end moved on before UpLabelSpin, which may start a new
    // countdown; with the old end that one would be over at once.
    CancelCalls("CountDownTimer");
    endDate_ = Clock::Now().AddDays(1);
    if (CUtils::DayBegun < Clock::Now().Date()) {   // Else that has brought them.
        Prefs::NumSpinVip = 0;
        Prefs::IsResetSpinVip = true;
    }
    UpLabelSpin();
}

void LuckySpinDialog::OnSpinClick() {
    ClickSpinLucky(false);
}

bool LuckySpinDialog::VideoRewarded(VideoRewardType) {
    ClickSpinLucky(true);
    return true;
}

void LuckySpinDialog::SpinVip() {
    // A running spin is ruled out before anything is counted. ClickSpinLucky would refuse it, and
    // the member's spin would be used up for nothing.
    if (isSpinning_ || Prefs::NumSpinVip >= Const::NUM_SPIN_VIP) return;
    if (!StoreFlow::IsVipActive()) {
        DialogController::instance->ShowDialog(DialogType::VipDialog, DialogShow::REPLACE_CURRENT);
        return;
    }
    ++Prefs::NumSpinVip;
    // Put into the stock only for Spin to take out again: it refuses when there is none. With 0 in
    // stock it goes to 1 and back to 0.
    ++Prefs::NumLuckySpin;
    ClickSpinLucky(false);
}

void LuckySpinDialog::ClickBuyProduct() {
    StoreFlow::Buy(PlacementIAP::SPIN_IN_DIALOG, packs->WorldPosition());
}

void LuckySpinDialog::AddSpinEffectWhenClaim() {
    if (Prefs::NumBuyedSpin < kPacksForBonus) return;
    // Taken off before the flight starts, so that a second touch doesn't claim the same packs. Of
    // three packs one remains and counts towards the next bonus.
    Prefs::NumBuyedSpin -= kPacksForBonus;
    MonoUtils::MoveReward({.kind = VirtualCurrencyNameType::SPIN,
                           .amount = Const::NUM_SPIN_BUY_IAP,
                           .from = VirtualCurrencyFrom::PURCHASE,
                           .valueType = VirtualCurrencyValueType::IAP},
                          {.from = btnClaimFree->WorldPosition()});
}

void LuckySpinDialog::ClickSpinLucky(bool isFromAd) {
    if (isSpinning_) return;
    const auto win = LuckySpin::Spin(isFromAd);
    if (!win) return;
    isSpinning_ = isTurning_ = true;
    // Sector and ticket are kept in the dialog as well, for OnDisable, which can't see what the
    // routine holds.
    lastResult_ = win->sector;
    ticket_ = win->ticket;
    UpLabelSpin();
    Run(TurnWheel(*win));
}

Routine LuckySpinDialog::TurnWheel(LuckySpin::Win win) {
    earnBonus->Hide();
    wheel->Spin(win.sector, kTurns, Random::Range(kLeastSeconds, kMostSeconds),
                [this] { isTurning_ = false; });
    co_await Until([this] { return !isTurning_; });
    UpLabelSpin();
    wheel->Cheer(win.sector);
    // Read while the ticket is still open, since the flight takes it below and the note and the
    // later waits need the kind and amount.
    const auto prize = CurrencyController::Owed(win.ticket);
    if (prize) ShowPrize(prize->kind, prize->amount);
    co_await Seconds(kBeforeFlight);

    // Still true from the spin before; without this the wait below would end at once.
    hasLanded_ = false;
    MonoUtils::MoveReward(
        std::exchange(ticket_, 0),
        {.from = goldShow->WorldPosition(), .done = IfAlive([this] { hasLanded_ = true; })});
    co_await Until([this] { return hasLanded_; });
    if (prize && prize->kind != VirtualCurrencyNameType::COIN) co_await Seconds(kAfterItems);
    FadeTo(*earnBonus, 0, kNoteFade);
    co_await Seconds(kNoteFade);
    earnBonus->Hide();
    if (win.improves) {
        Sound::Play(Sound::Others::SpinEffectUpgrade);
        // The better amount is stored since the draw, so GetValueBonus gives it already: sector 2
        // goes from 20 to 25.
        wheel->Improve(win.sector, LuckySpin::GetValueBonus(win.sector));
        co_await Seconds(kImproving);
    }
    // Cleared last, as this lets the next spin begin and UpLabelSpin write the amounts again.
    isSpinning_ = false;
    UpLabelSpin();
}

void LuckySpinDialog::ShowPrize(VirtualCurrencyNameType kind, int amount) {
    goldShow->SetPicture({MonoUtils::ChooseMaterial(kind)});
    textGoldEarn->SetText(Join(amount));
    earnBonus->Show();
    // The fade at the end of the last spin left it at 0.
    earnBonus->alpha = 1;
    ScaleTo(*earnBonus, 0.7f, 0.35f).From().With(Ease::OutBack);
    confetti->Play();
    Sound::Play(Sound::Others::Confetti);
    Sound::Play(Sound::Others::SpinFinish);
}
