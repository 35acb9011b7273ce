/*
 * Holds the one-time quests as a table of texts, coins and functions, and turns a finished one
 * into coins. The achievement dialog asks each row's functions for its state and calls Claim from
 * the button. Claim notes the claim, reports the quest and books the coins, and its ticket lets
 * the dialog move the reward.
 */
#include "game/events/quests/lifetime_quests.h"

#include "game/analytics/analytics_events.h"
#include "game/analytics/notification_controler.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/shell/settings/feedback_dialog.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_quests.h"

namespace {

// A row must fill in all the functions, which have no default and are called without a test for
// null. Its place here also decides its place among the cards.
constexpr LifetimeQuest kQuests[] = {
    {.title = "achievement_notification",
     .picture = "icons/bell",
     .coins = Const::ACHIEVEMENT_NOTIFICATION,
     .name = "notification",
     .reported = "notification",
     .isPossible = [] { return true; },
     .isDone = NotificationControler::IsAllowNotification,
     .isClaimed = CUtils::GetIsClaimAchievementNotification,
     .noteClaim = [] { CUtils::SetIsClaimAchievementNotification(true); },
     .go =
         [] {
             DialogController::instance->ShowDialog(DialogType::SettingDialog,
                                                    DialogShow::REPLACE_CURRENT);
         }},
    {.title = "achievement_give_feedback",
     .picture = "icons/chat",
     .coins = Const::ACHIVEMENT_SCORE_ITEM_FEEDBACK,
     .name = "feed_back",
     .reported = "feedback",
     .isPossible = FeedbackDialog::CanOpen,
     .isDone = [] { return Prefs::numOpenedFeedBackForm > 0; },
     .isClaimed = CUtils::GetIsClaimAchivementCompleteActionOpenedFeedBack,
     .noteClaim = [] { CUtils::SetIsClaimAchivementCompleteActionOpenedFeedBack(true); },
     .go = FeedbackDialog::Open},
};

}   // namespace

// Doesn't test isDone or isClaimed itself: the caller must, as ShowLifetime does by showing the
// button only for a quest that is done and not yet claimed.
int LifetimeQuest::Claim() const {
    noteClaim();
    Analytics::CompleteQuest(std::string(reported));
    return CurrencyController::Owe({.amount = coins,
                                    .from = VirtualCurrencyFrom::QUEST,
                                    .valueType = VirtualCurrencyValueType::GAME,
                                    .extension = std::string(name)});
}

std::span<const LifetimeQuest> LifetimeQuest::All() {
    return kQuests;
}
