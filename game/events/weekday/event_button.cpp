/*
 * Shows the weekday event that is running on a button, with a ring for the next gift, and hides
 * the button when none runs. `Update` follows `onChanged` and stores the event in `typeEvent`,
 * which the click and `StateWith` rely on. On the win panel it leaves out the items of the level
 * just played, and `CountLevel` then adds them with an animation.
 */
#include "game/events/weekday/event_button.h"

#include "engine/core/scene_class.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/event_kinds.h"
#include "game/shell/dialog_controller.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(EventButton, Behaviour, isLevelEnd)

void EventButton::OnStart() {
    auto& button = static_cast<FeatureButton&>(Owner());
    button.Get<ProgressRing>()->timeLeft = CollectEventManager::GetTimeRemainEventCollectInDay;
    Listen(button.click, [this] {
        DialogController::instance->ShowDialog(WeekdayEventData::Of(typeEvent).dialog,
                                               DialogShow::REPLACE_CURRENT);
    });
    Listen(CollectEventManager::onChanged, [this] { Update(); });
    Update();
}

void EventButton::CountLevel() {
    if (!Active() || Gained() == 0) return;
    Owner().Get<ProgressRing>()->Gain(Gained(), StateWith(CollectEventManager::GetNumItem()));
}

int EventButton::Gained() const {
    return isLevelEnd ? CollectEventManager::WeekdayEventItemCollectThisLevel : 0;
}

void EventButton::Update() {
    const WeekdayEventData* event = CollectEventManager::Running();
    Owner().SetActive(event != nullptr);
    if (!event) return;
    // Set before `StateWith` is called below, which picks its target by it.
    typeEvent = event->type;
    static_cast<FeatureButton&>(Owner()).SetIcon(event->Item());
    // With 5 items, 2 of them from this level, the win panel starts at 3 and `CountLevel` brings
    // it to 5.
    Owner().Get<ProgressRing>()->Show(StateWith(CollectEventManager::GetNumItem() - Gained()));
}

// Monday's button counts shovels: one is enough to dig, at a level's end it calls from two on.
ProgressRing::State EventButton::StateWith(int items) const {
    if (typeEvent == TypeEvent::MONDAY) {
        const int least = isLevelEnd ? 2 : 1;
        // One shovel fills the ring at home, but only half of it at a level's end.
        return {.share = static_cast<float>(items) / static_cast<float>(least), .gifts = items};
    }
    const int target = CollectEventManager::GetTarget(typeEvent);
    // The target is 0 once all gifts are taken; the ring is then empty instead of dividing by
    // zero.
    return {.share = target > 0 ? static_cast<float>(items) / static_cast<float>(target) : 0,
            .gifts = CollectEventManager::GetNumGiftFull(typeEvent, items)};
}
