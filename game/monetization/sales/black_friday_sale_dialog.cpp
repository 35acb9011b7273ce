/*
 * Shows the day's free deal, paid deal and portrait on three slips and runs a clock once a second.
 * UpdateTime drives it: on the first call and at each new day it has the deals drawn and fills the
 * slips, and when the sale is over it closes the dialog. Clicks go to BlackFridayDeals, which
 * keeps the state; afterwards UpdateButtonState reads it back. The ad banner is hidden while the
 * dialog is open.
 */
#include "game/monetization/sales/black_friday_sale_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/time_text.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/sales/black_friday_deals.h"
#include "game/monetization/sales/deal_slip.h"
#include "game/monetization/sales/sales.h"
#include "game/online/leader_board_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/state/const.h"
#include "game/ui/colors.h"
#include "game/ui/mono_utils.h"
#include "game/ui/toast.h"

SCENE_CLASS(BlackFridaySaleDialog, Dialog, timeText, free, item, portrait)

namespace {

constexpr float kSlipsWidth = 496;
constexpr float kBetweenSlips = 14;

using Deals = BlackFridayDeals;

void ShowGoods(DealSlip& slip, const Deals::Deal& deal) {
    slip.picture->SetPicture(MonoUtils::ChooseMaterial(deal.kind));
    slip.value->SetText(Join("X", deal.amount));
}

void ShowPrice(DealSlip& slip, int coins) {
    slip.buyButton->SetFace("ui/button_amber");
    slip.buyButton->textColor = Colors::Ink;
    slip.buyButton->SetSign("icons/coin_on_color");
    slip.buyButton->SetText(Join(coins));
}

}   // namespace

void BlackFridaySaleDialog::OnStart() {
    Dialog::OnStart();
    panel->ribbon->SetFace("ui/ribbon_night");
    portrait->picture->size = {116, 116};
    portrait->picture->position.y -= 20;
    LeaderBoardController::ShowAvatar(*portrait->picture, Const::ID_AVATAR_BLACK_FRIDAY);
    // Three slips and two gaps fill the width: (496 - 28) / 3 = 156 each.
    for (auto& slip : {free, item, portrait})
        slip->size.x = (kSlipsWidth - kBetweenSlips * 2) / 3;
    item->offer->Show();
    free->buyButton->SetText(Text::Key("free"));
    ShowPrice(*portrait, Deals::kAvatarPrice);
    Listen(free->buyButton->click, [this] { ClaimFree(); });
    Listen(item->buyButton->click, [this] { BuyProduct(); });
    Listen(portrait->buyButton->click, [this] { BuyAvatar(); });
    CallEvery("UpdateTime", 1, 1, [this] { UpdateTime(); });
    // Called at once as well, or the slips would stay without their deals for the first second.
    UpdateTime();
    AdsController::HideBanner();
}

void BlackFridaySaleDialog::OnDialogCompleteClosed() {
    AdsController::ShowBanner();
}

// Needs BeginDay to have run for the day, since it shows whatever is stored.
void BlackFridaySaleDialog::InitDailyDeal() {
    ShowGoods(*free, Deals::GetItemFree());
    const Deals::Deal deal = Deals::GetItemBuy();
    ShowGoods(*item, deal);
    ShowPrice(*item, deal.cost);
    item->offer->SetText(DataMultiLanguage::Get("shopDialog_sale_off", deal.offer));
    UpdateButtonState();
}

// Asks the stored state rather than remembering clicks, so a dialog opened again on the same day
// still shows what was sold.
void BlackFridaySaleDialog::UpdateButtonState() {
    free->ShowSold(!Deals::CanClaimFree());
    item->ShowSold(!Deals::CanBuyItem());
    portrait->ShowSold(!Deals::CanBuyAvatar());
}

void BlackFridaySaleDialog::UpdateTime() {
    const DateTime now = DialogControllerNew::instance->ExactDateTimeLocal();
    // Taken once, so that the claim and the closing below follow the same answer.
    const bool isOver = !Sales::CheckTimeShowSale(DialogType::BlackFridaySaleDialog);
    // What is free is still given as its day ends.
    if (shownDay_ != DateTime{} && (isOver || shownDay_ != now.Date())) ClaimFree();
    if (isOver) {
        // Stops the clock first; another tick during the closing would come through here again.
        CancelCalls("UpdateTime");
        return Close();
    }
    if (shownDay_ != now.Date()) {
        shownDay_ = now.Date();
        Deals::BeginDay(shownDay_);
        InitDailyDeal();
    }
    // Counts to the next midnight, not to the end of the sale: at 22:30:00 it is 5400 seconds.
    const double left = shownDay_.AddDays(1).SecondsSince(now);
    timeText->SetText(TimeText::FormatTimeEventButton(static_cast<int>(left)));
}

void BlackFridaySaleDialog::ClaimFree() {
    // The ticket is 0 if the deal was taken before, as when the day ends after a click.
    MonoUtils::MoveReward(Deals::ClaimFree(), {.from = free->buyButton->WorldPosition()});
    UpdateButtonState();
}

void BlackFridaySaleDialog::BuyProduct() {
    const int bought = Deals::BuyProduct();
    // The button is inactive once the item is sold, so a 0 after a click normally means too few
    // coins.
    if (bought == 0) return Toast::ShowMessage(Text::Key("notEnoughCoins"));
    MonoUtils::MoveReward(bought, {.from = item->buyButton->WorldPosition()});
    UpdateButtonState();
}

void BlackFridaySaleDialog::BuyAvatar() {
    if (!Deals::BuyAvatar()) return Toast::ShowMessage(Text::Key("notEnoughCoins"));
    UpdateButtonState();
}
