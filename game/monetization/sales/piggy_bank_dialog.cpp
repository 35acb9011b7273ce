/*
 * Shows how many coins the piggy bank holds, as a picture, a bar and a number, and sells them.
 * OnStart brings the stored count up to date, lets the base class prepare the offer, then fills in
 * the texts and picks one of two ways: the count at once, or the introduction. In the introduction
 * the bar waits at its beginning until the dialog has finished showing, and then FillUp runs it up
 * and brings back the price. A purchase reaches OnSold through the base class.
 */
#include "game/monetization/sales/piggy_bank_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/monetization/sales/piggy_bank.h"
#include "game/monetization/sales/text_time_end_sale.h"
#include "game/monetization/shop/item_shop.h"
#include "game/monetization/shop/offer_seal.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_boosters.h"
#include "game/state/prefs_guides.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(PiggyBankDialog, SaleIAPDialog, offset, pig, sliderProgress, goldEarnText, note1Text,
            note2Text, note3Text, full, bestPrice)

namespace {

constexpr int kHalfFull = 2600;
constexpr float kBeforeFilling = 1;
constexpr float kFilling = 1.4f;
constexpr float kHop = 0.35f;
constexpr float kPop = 0.3f;
constexpr float kBroken = 1.1f;   // In sight.

}   // namespace

void PiggyBankDialog::OnStart() {
    PiggyBank::UpdateCoinPiggyBank();   // A new one is still empty.
    SaleIAPDialog::OnStart();
    // Read after the update above, so that a cycle that has just opened already shows its first
    // coins.
    const int coins = Prefs::NumberCointPiggyBankEvent;
    const auto data = PiggyBank::GetPiggyBankData();
    const bool isFull = coins == data.goldFull;
    // With a half of 2600, a new bank of 2400 coins gets the first picture, 2600 and more the
    // second, and only the exact full amount the third.
    pig->SetPicture(isFull ? "ui/piggy_3" : coins < kHalfFull ? "ui/piggy_1" : "ui/piggy_2");
    full->SetActive(isFull);
    full->SetText(Texts::Get("piggyBankDialog_full"));
    bestPrice->SetText(Texts::Get("piggyBankDialog_best_price"));
    if (Prefs::KnowsPiggyBank)
        message->SetText(Text::Key(isFull ? "piggyBankDialog_full_message_1"
                                          : "piggyBankDialog_end_level_message_1"));
    else
        message->SetText(Join(Texts::Get("piggyBankDialog_first_message_0"), ' ',
                              Texts::Get("piggyBankDialog_first_message_1")));
    // Set once the message has been chosen: the long explanation appears at the first opening, the
    // short messages afterwards.
    Prefs::KnowsPiggyBank = true;
    note1Text->SetText(Join(data.goldStart));
    note2Text->SetText(Join(PiggyBank::kFirstCoins));
    note3Text->SetText(Join(data.goldFull));
    sliderProgress->max = static_cast<float>(data.goldFull) - offset;

    // OnDestroy clears the flag, so the filling isn't played again when the dialog is reopened.
    const bool isIntro =
        ConfigController::instance.isShowIntroPiggyBank && CUtils::GetNumOpenPiggyBank() == 0;
    if (!isIntro) return Show(static_cast<float>(coins));
    Show(offset);
    // Show has just written the offset, 1800, as the number. Until the filling starts it reads 0
    // instead.
    goldEarnText->SetText("0");
    const Ref<Component> buyButton = *GetInChildren<ItemShop>().front()->priceText;
    buyButton->Hide();
    onDialogCompleteShowing = [this, buyButton] { Run(FillUp(buyButton)); };
}

void PiggyBankDialog::OnDestroy() {
    ConfigController::instance.isShowIntroPiggyBank = false;
    PiggyBank::EndPiggyBankInTime();
    SaleIAPDialog::OnDestroy();
}

// Its coins are on their way already.
void PiggyBankDialog::OnSold() {
    const ItemShop& offer = *GetInChildren<ItemShop>().front();
    for (Component* done : std::initializer_list<Component*>{
             offer.priceText.Get(), offer.time.Get(), message.Get(), full.Get(), bestPrice.Get()})
        done->Hide();
    pig->SetPicture("ui/piggy_broken");
    ScaleTo(*pig, {1.1f, 0.9f}, kHop).From().With(Ease::OutBack);
    After(kBroken, [this] { Close(); });
}

void PiggyBankDialog::Show(float coins) {
    // The bar counts from the offset, as its maximum does: 2400 coins stand at 600.
    sliderProgress->SetValue(std::floor(coins - offset));
    goldEarnText->SetText(Join(static_cast<int>(coins)));
}

Routine PiggyBankDialog::FillUp(Ref<Component> buyButton) {
    co_await Seconds(kBeforeFilling);
    ScaleTo(*pig, {1.06f, 0.94f}, kHop).From().With(Ease::OutBack);
    const auto coins = static_cast<float>(Prefs::NumberCointPiggyBankEvent.Get());
    // Each step passes through Show, so bar and number rise together from the offset to the stored
    // count.
    co_await MonoUtils::ValueTo([this](float value) { Show(value); }, offset, coins, kFilling);
    buyButton->Show();
    ScaleTo(*buyButton, 0, kPop).From().With(Ease::OutBack);
}
