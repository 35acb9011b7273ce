/*
 * Pays out members' coins, those for joining first and then those of the day. ShowDue picks the
 * dialog. A claim locks the button, Take uses up the source and owes the coins, and GoOn runs
 * after they have flown. The two dialogs differ in what Take draws on and in where GoOn leads.
 */
#include "game/monetization/membership/vip_reward_dialog.h"

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/shop/store_flow.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_controller_new.h"
#include "game/shell/dialog_type.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_offers.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(VipRewardDialog, OverShopDialog, posMoveGold, goldText, claimButton, ClaimClick)
SCENE_CLASS(VipRewardSignUpDialog, VipRewardDialog)

namespace {

int Owe(int coins, const char* extension) {
    return CurrencyController::Owe({.amount = coins,
                                    .from = VirtualCurrencyFrom::PURCHASE,
                                    .valueType = VirtualCurrencyValueType::FREE,
                                    .extension = extension});
}

}   // namespace

bool VipRewardDialog::ShowDue(DialogShow show) {
    const bool hasJoined = Prefs::PendingVipSignUpBonus > 0;
    if (!hasJoined && !StoreFlow::HasVipReward()) return false;
    DialogController::instance->ShowDialog(
        hasJoined ? DialogType::VipRewardSignUpDialog : DialogType::VipRewardDialog, show);
    return true;
}

void VipRewardDialog::OnStart() {
    OverShopDialog::OnStart();
    if (StoreFlow::HasVipReward()) day_ = Clock::Now().Date();
}

void VipRewardDialog::InitTextByLanguage() {
    goldText->SetText(Join("x", kCoins));
    message->SetText(DataMultiLanguage::Get("vipRewardDialog_message", kCoins));
}

void VipRewardDialog::Close() {
    if (!onMoveGold_) OverShopDialog::Close();
}

void VipRewardDialog::ClaimClick() {
    // Locked before anything is taken, so a second tap can't start another claim while the coins
    // fly.
    claimButton->interactable = false;
    const int owed = Take();
    if (owed == 0) return Close();
    onMoveGold_ = true;
    MonoUtils::MoveReward(owed, {.from = posMoveGold->WorldPosition(), .done = IfAlive([this] {
                                                                           // Has to be cleared before GoOn, because Close does
                                                                           // nothing while it is set and the dialog would stay
                                                                           // open.
                                                                           onMoveGold_ = false;
                                                                           GoOn();
                                                                       })});
}

int VipRewardDialog::Take() {
    // Cleared even when nothing turns out to be due.
    DialogControllerNew::instance->HasColectVipReward = false;
    if (day_ == DateTime{}) return 0;
    // The exchange empties day_, so another call would return 0. Opened at 23:59 and claimed at
    // 0:01, the dialog still takes the reward of the day it opened on.
    StoreFlow::TakeVipReward(std::exchange(day_, {}));
    return Owe(kCoins, "vip_reward");
}

void VipRewardSignUpDialog::InitTextByLanguage() {
    SetTitle(Text::Key("signUpVip_title"));
    // Read from the pending bonus, not from kCoins, so the text has to be made before Take sets it
    // to 0.
    const int coins = Prefs::PendingVipSignUpBonus;
    goldText->SetText(Join("x", coins));
    message->SetText(Join(DataMultiLanguage::Get("signUpVip_message0"), "\n",
                          DataMultiLanguage::Get("signUpVip_message1", coins)));
}

int VipRewardSignUpDialog::Take() {
    const int coins = Prefs::PendingVipSignUpBonus;
    if (coins <= 0) return 0;
    // The amount is copied first and the bonus cleared before the coins are owed, so it is paid
    // once.
    Prefs::PendingVipSignUpBonus = 0;
    return Owe(coins, "vip_signup");
}

void VipRewardSignUpDialog::GoOn() {
    // The joining bonus is 0 by now, so ShowDue can only find the reward of the day.
    if (!ShowDue(DialogShow::REPLACE_CURRENT)) Close();
}
