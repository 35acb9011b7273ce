/*
 * Asks for leave to send notifications and pays coins for it once. OpenSetting only makes the
 * request; the answer comes through OnNotificationToggle and leads to a toast, to Claim, or
 * straight to Close if the coins were claimed before.
 */
#include "game/shell/settings/allow_notification_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "game/analytics/analytics_events.h"
#include "game/analytics/notification_controler.h"
#include "game/locale/data_multi_language.h"
#include "game/state/const.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_guides.h"
#include "game/ui/mono_utils.h"
#include "game/ui/toast.h"

SCENE_CLASS(AllowNotificationDialog, Dialog, buttonOpenSetting, posMoveGold, numRewardText,
            OpenSetting)

namespace {

constexpr int kCoins = Const::ACHIEVEMENT_NOTIFICATION;
constexpr const char* kQuest = "notification";

}   // namespace

void AllowNotificationDialog::OnStart() {
    Dialog::OnStart();
    numRewardText->SetText(Join(kCoins));
    message->SetText(DataMultiLanguage::Get("allow_notification_message", kCoins));
    // Listens from the start, so the answer is heard whenever the request brings it.
    Listen(NotificationControler::OnNotificationToggle,
           [this](bool allowed) { OnNotificationStateChange(allowed); });
}

void AllowNotificationDialog::OpenSetting() {
    Prefs::IsAllowNotification = true;   // The game's own switch.
    NotificationControler::RequestNotification(true);
}

void AllowNotificationDialog::OnNotificationStateChange(bool allowed) {
    if (!allowed) return Toast::ShowMessage(Text::Key("toast_allow_notification_failed"));
    if (!buttonOpenSetting->Enabled()) return;   // It is told more than once.
    // The button doubles as a mark that a yes has been dealt with, so a repeated one can't claim
    // again. A no leaves it enabled for another try.
    buttonOpenSetting->SetEnabled(false);
    CUtils::GetIsClaimAchievementNotification() ? Close() : Claim();
}

void AllowNotificationDialog::Claim() {
    // Marked before the coins move, so that leaving halfway doesn't let them be claimed twice.
    CUtils::SetIsClaimAchievementNotification(true);
    MonoUtils::MoveReward(
        {.amount = kCoins,
         .from = VirtualCurrencyFrom::QUEST,
         .valueType = VirtualCurrencyValueType::GAME,
         .extension = kQuest},
        {.from = posMoveGold->WorldPosition(), .done = IfAlive([this] {
                                                   // Runs only if the dialog still exists when the
                                                   // coins have arrived; the claim itself is already
                                                   // marked by then.
                                                   Analytics::CompleteQuest(kQuest);
                                                   Close();
                                               })});
}
