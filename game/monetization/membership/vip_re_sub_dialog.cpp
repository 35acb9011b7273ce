/*
 * Invites a former member to subscribe again. The label and the message both take their coins from
 * VipRewardDialog::kCoins, so the promise keeps up with what the daily reward pays. Accepting
 * doesn't buy anything yet, but puts VipDialog in this dialog's place.
 */
#include "game/monetization/membership/vip_re_sub_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/analytics/analytics_shop.h"
#include "game/locale/data_multi_language.h"
#include "game/monetization/membership/vip_reward_dialog.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"

SCENE_CLASS(VipReSubDialog, Dialog, goldText, GetNowClick)

void VipReSubDialog::InitTextByLanguage() {
    goldText->SetText(Join("x", VipRewardDialog::kCoins));
    message->SetText(DataMultiLanguage::Get("reSubVip_message", VipRewardDialog::kCoins));
}

void VipReSubDialog::GetNowClick() {
    Analytics::ViewItemList("other", "regular");
    DialogController::instance->ShowDialog(DialogType::VipDialog, DialogShow::REPLACE_CURRENT);
}
