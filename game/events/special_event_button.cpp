/*
 * Shows today's solved levels of the seasonal event as a ring on a button, and opens the event's
 * dialog on a click. On the win panel the level just solved is held back by `isCounted_` until
 * `CountLevel` adds it with an animation; elsewhere the full number shows at once.
 */
#include "game/events/special_event_button.h"

#include "engine/core/scene_class.h"
#include "game/events/special_event.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(SpecialEventButton, Behaviour, isLevelEnd)

void SpecialEventButton::OnStart() {
    Owner().Get<ProgressRing>()->timeLeft = CollectEventManager::GetTimeRemainEventCollectInDay;
    Listen(static_cast<FeatureButton&>(Owner()).click, [] {
        DialogController::instance->ShowDialog(DialogType::SpecialEventDialog,
                                               DialogShow::REPLACE_CURRENT);
    });
    Listen(SpecialEvent::onChanged, [this] { Update(); });
    // Must be set before the first `Update`, which reads it.
    isCounted_ = !isLevelEnd;
    Update();
}

void SpecialEventButton::CountLevel() {
    // The first call while active goes on and sets the flag, later ones stop here. A call while
    // inactive leaves the flag alone, so the level can still be counted.
    if (!Active() || std::exchange(isCounted_, true)) return;
    Owner().Get<ProgressRing>()->Gain(0, StateWith(SpecialEvent::GetNumLevel()));
}

void SpecialEventButton::Update() {
    const bool isNewYear = SpecialEvent::GetSpecialEventByTime() == SpecialEvent::Season::NewYear;
    static_cast<FeatureButton&>(Owner()).SetIcon(isNewYear ? "icons/gift_new_year"
                                                           : "icons/gift_christmas");
    if (isLevelEnd) Owner().SetActive(SpecialEvent::IsOnSpecialEvent());
    // `!isCounted_` is 1 while the level is held back: with 7 solved it shows 6, then `CountLevel`
    // goes to 7.
    Owner().Get<ProgressRing>()->Show(StateWith(SpecialEvent::GetNumLevel() - !isCounted_));
}

ProgressRing::State SpecialEventButton::StateWith(int levels) const {
    return {.share = static_cast<float>(levels) / SpecialEvent::kLevels,
            .count = isLevelEnd ? "" : Join(levels, '/', SpecialEvent::kLevels)};
}
