/*
 * Runs the part of an event dialog that the weekdays share, with picture, texts and sound taken
 * from the row that `Event()` finds. `ShowStep` reads step, target and count from
 * `CollectEventManager` and repaints from them, so no progress is kept here. `TakeGift` claims the
 * reward and hands it back with its box, and `ItsButton` finds the button that shows the same
 * event.
 */
#include "game/events/weekday/weekday_event.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "engine/ui/plate.h"
#include "game/analytics/analytics_events.h"
#include "game/events/event_progress.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/event_button.h"
#include "game/events/weekday/event_gifts.h"
#include "game/events/weekday/event_kinds.h"
#include "game/locale/data_multi_language.h"
#include "game/state/prefs_events.h"
#include "game/ui/sound.h"

SCENE_CLASS(WeekdayEvent, EventDialog, lanterns, gifts, thanksAt)

namespace {

constexpr float kSoundDelay = 0.2f;   // Seconds.
constexpr float kFade = 0.25f;

// Titles of two lines stand in one.
std::string OneLine(std::string text) {
    std::ranges::replace(text, '\n', ' ');
    return text;
}

}   // namespace

void WeekdayEvent::OnStart() {
    collecting->SetThing(Event().Item());
    message->SetSprites({Event().Item()});
    EventDialog::OnStart();
    Analytics::ViewGameEvent(Event().name);
    After(kSoundDelay, [this] { Sound::PlayDialogSound(Event().sound, 1); });
}

void WeekdayEvent::InitTextByLanguage() {
    SetTitle(OneLine(DataMultiLanguage::Get(Event().words.title)));
}

void WeekdayEvent::ShowStep() {
    const int step = CollectEventManager::GetStep();
    const int target = CollectEventManager::GetTarget(Event().type);
    const bool isFull = CollectEventManager::GetCanClaimWeekdayEvent();
    message->SetText(MessageText());
    // `From` fades in up to the current alpha, so it is set to 1 first in case an earlier fade is
    // still under way.
    message->alpha = 1;
    FadeTo(*message, 0, kFade).From();
    letGoButton->SetActive(target > 0 && !isFull);
    // The slip is optional, and without lanterns the loop below does nothing.
    if (gifts) gifts->Show(Event().steps, step);
    for (int i = 0; i < static_cast<int>(lanterns.size()); ++i) {
        lanterns[i]->Find("light")->SetActive(i < step);
        lanterns[i]->Find<Picture>("lantern")->SetPicture(i < step ? "icons/lantern"
                                                                   : "icons/lantern_off");
    }
    // A target of 0 means that no gift is left, so there is no box or count to show.
    if (target == 0) {
        message->position.y = thanksAt;
        FadeTo(*collecting, 0, kFade);
        return;
    }
    collecting->SetGift(Event().Box(step));
    collecting->CountUp(CollectEventManager::GetNumItem(), target);
}

std::string WeekdayEvent::MessageText() const {
    const WeekdayEventData::Words& words = Event().words;
    const int target = CollectEventManager::GetTarget(Event().type);
    const int items = CollectEventManager::GetNumItem();
    // Has to be tested first, since with a target of 0 the next test would hold for any count.
    if (target == 0) return DataMultiLanguage::Get(words.over);
    if (items >= target) return DataMultiLanguage::Get("wednesdaydialog_message_0");
    std::string key(items == 0 ? words.nothingYet : words.more);
    if (Event().Item() == Event().christmasItem) key += "_xmas";
    // Passes the number still missing: 4 items of 10 give 6.
    return DataMultiLanguage::Get(key, target - items);
}

std::optional<EventDialog::Gift> WeekdayEvent::TakeGift() {
    // Read before the claim, so that `Box` gets the gift being taken even if the claim moves the
    // step on.
    const int step = CollectEventManager::GetStep();
    const auto reward = CollectEventManager::ClaimGift(Event().type);
    if (!reward) return {};
    Prefs::FirstCollectRewardWeekday = false;
    return Gift{Event().Box(step), *reward, -1, std::string(EnumName(Event().name))};
}

Component* WeekdayEvent::ItsButton() const {
    for (EventButton* button : Scenes::Root()->GetInChildren<EventButton>())
        if (button->typeEvent == Event().type) return &button->Owner();
    return nullptr;
}
