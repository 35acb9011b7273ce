/*
 * Drives a button that opens the daily quests' dialog and calls out how many quest rewards wait to
 * be claimed. `Update` derives visibility and the news count afresh from the stored state, at
 * creation and at each `onNumAchievemntUpdate`, so nothing is cached here. Off the win panel, a
 * timer also rewrites the button's name tag with the time left in the day.
 */
#include "game/events/quests/quest_button.h"

#include "engine/core/scene_class.h"
#include "game/events/achievement_controller.h"
#include "game/locale/time_text.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/prefs_quests.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(QuestButton, Behaviour, isLevelEnd)

void QuestButton::OnCreate() {
    Behaviour::OnCreate();
    Listen(static_cast<FeatureButton&>(Owner()).click, [] {
        DialogController::instance->ShowDialog(DialogType::AchivementDialog,
                                               DialogShow::REPLACE_CURRENT);
    });
    Listen(AchievementController::onNumAchievemntUpdate, [this] { Update(); });
    if (!isLevelEnd) CallEvery("CountDownTime", 0, 1, [this] { CountDownTime(); });
    Update();
}

// Until other quests come.
void QuestButton::CountDownTime() {
    static_cast<FeatureButton&>(Owner()).SetTag(
        TimeText::FormatTimeEventButton(AchievementController::SecondsToNextDay()),
        FeatureButton::Tag::Name);
}

void QuestButton::Update() {
    auto& button = static_cast<FeatureButton&>(Owner());
    // The level being played is the highest reached plus one: with an unlock level of 26, having
    // reached 25 is enough.
    const bool isOpen = ConfigController::GetLevelMaxReached() + 1 >= Const::LEVEL_UNLOCK_QUEST;
    // The button off the win panel stays after the last claim, since it still carries the
    // countdown.
    const bool isDone = isLevelEnd && Prefs::QuestClaimInDay >= AchievementController::kStepsADay;
    button.SetActive(isOpen && !isDone);
    const int count = AchievementController::NumberItemIsClaim();
    button.ShowNews(count > 0, Join(count));
}
