#include "game/events/quests/lifetime_quests.h"

#include "game/analytics/analytics_events.h"
#include "game/analytics/notification_controler.h"
#include "game/shell/dialog_controller.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_quests.h"

namespace {

constexpr LifetimeQuest kQuests[] = {
    {.title = "achievement_notification",
     .picture = "icons/bell",
     .coins = 25,
     .name = "notification",
     .isDone = NotificationControler::IsAllowNotification,
     .isClaimed = CUtils::GetIsClaimAchievementNotification,
     .noteClaim = [] { CUtils::SetIsClaimAchievementNotification(true); },
     .go =
         [] {
             DialogController::instance->ShowDialog(DialogType::SettingDialog,
                                                    DialogShow::REPLACE_CURRENT);
         }},
};

}   // namespace

int LifetimeQuest::Claim() const {
    noteClaim();
    FirebaseAnalyticsController::CompleteQuest(std::string(name));
    return CurrencyController::Owe({.amount = coins,
                                    .from = VirtualCurrencyFrom::QUEST,
                                    .valueType = VirtualCurrencyValueType::GAME,
                                    .extension = std::string(name)});
}

std::span<const LifetimeQuest> LifetimeQuest::All() {
    return kQuests;
}
