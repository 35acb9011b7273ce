/*
 * Books the coins of a watched video as owed when the dialog is created and sends them flying when
 * it closes; the ticket links the two steps.
 */
#include "game/shell/claim_ads_reward_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/shell/dialog_controller_new.h"
#include "game/state/const.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(ClaimAdsRewardDialog, Dialog, posMoveGold, amount)

void ClaimAdsRewardDialog::OnCreate() {
    Dialog::OnCreate();
    amount->SetText(Join('+', Const::REWARD_ADS_IN_GAME));
    ticket_ = CurrencyController::Owe({.amount = Const::REWARD_ADS_IN_GAME,
                                       .from = VirtualCurrencyFrom::AD_FOR_COIN,
                                       .valueType = VirtualCurrencyValueType::REWARDED_AD});
}

void ClaimAdsRewardDialog::Close() {
    // The ticket is zeroed as it is read, so a second Close can't pay again.
    if (int ticket = std::exchange(ticket_, 0)) {
        MonoUtils::MoveGolds(ticket, {.from = posMoveGold->WorldPosition()});
        DialogControllerNew::OnClaimAdsReward();
    }
    Dialog::Close();
}
