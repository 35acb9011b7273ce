/*
 * Shows a weekday's event and pays its gifts inside the same dialog. `ShowStep` repaints from
 * `CollectEventManager` and, once the bar is full, schedules `OpenGift`, which opens the claim
 * panel. `OnClaimClick` then claims and pays the gift and calls `ShowStep` again for what comes
 * next. `unpacked_` holds the date of a gift that lies open but unpaid, and `Close` uses it when
 * the day has changed meanwhile.
 */
#include "game/events/weekday_event.h"

#include <algorithm>
#include <utility>

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "engine/ui/plate.h"
#include "game/analytics/analytics_events.h"
#include "game/events/collect_event_manager.h"
#include "game/events/event_button.h"
#include "game/events/event_gifts.h"
#include "game/events/event_kinds.h"
#include "game/events/event_progress.h"
#include "game/events/prize_panel.h"
#include "game/locale/data_multi_language.h"
#include "game/state/prefs_events.h"
#include "game/ui/sound.h"

SCENE_CLASS(WeekdayEvent, EventDialog, lanterns, gifts, thanksAt)

namespace {

constexpr float kSoundDelay = 0.2f;
constexpr float kUntilGift = 1.2f;   // Seconds; the bar fills first.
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
    message->alpha = 1;
    FadeTo(*message, 0, kFade).From();
    letGoButton->SetActive(target > 0 && !isFull);
    if (gifts) gifts->Show(Event().steps, step);
    for (int i = 0; i < static_cast<int>(lanterns.size()); ++i) {
        lanterns[i]->Find("light")->SetActive(i < step);
        lanterns[i]->Find<Picture>("lantern")->SetPicture(i < step ? "icons/lantern"
                                                                   : "icons/lantern_off");
    }
    if (target == 0) {
        message->position.y = thanksAt;
        FadeTo(*collecting, 0, kFade);
        // Leaves before the box, the count and the timer, which all need a next gift.
        return;
    }
    collecting->SetGift(Event().Box(step));
    collecting->CountUp(CollectEventManager::GetNumItem(), target);
    if (isFull) After(kUntilGift, [this] { OpenGift(); });
}

std::string WeekdayEvent::MessageText() const {
    const WeekdayEventData::Words& words = Event().words;
    const int target = CollectEventManager::GetTarget(Event().type);
    const int items = CollectEventManager::GetNumItem();
    if (target == 0) return DataMultiLanguage::Get(words.over);
    if (items >= target) return DataMultiLanguage::Get("wednesdaydialog_message_0");
    std::string key(items == 0 ? words.nothingYet : words.more);
    if (Event().Item() == Event().christmasItem) key += "_xmas";
    return DataMultiLanguage::Get(key, target - items);
}

void WeekdayEvent::OpenGift() {
    const int step = CollectEventManager::GetStep();
    // The timer may fire after the dialog has closed or the gift can no longer be claimed, so both
    // are tested again here.
    if (!IsShowing() || !CollectEventManager::GetCanClaimWeekdayEvent()) return;
    // `Close` compares this date with today's to tell whether the gift outlived its day.
    unpacked_ = Clock::Now().Date();
    Prefs::FirstCollectRewardWeekday = false;
    claimPanel->Open(Event().Box(step), Event().steps[step].reward);
}

void WeekdayEvent::OnClaimClick() {
    const auto reward = CollectEventManager::ClaimGift(Event().type);
    // `unpacked_` is still set on this way out, so `Close` can pay a gift whose day has ended.
    if (!reward) return Close();
    // Cleared once the claim has succeeded, or a `Close` on a later day would try to claim the
    // same gift again.
    unpacked_ = {};
    Pay(*reward, EnumName(Event().name));
    claimPanel->Leave();
    ShowStep();
}

// A gift that lay open when its day ended is paid all the same.
void WeekdayEvent::Close() {
    // `exchange` empties the field, so a second `Close` finds no date and claims nothing; while
    // the dialog isn't showing, the field is left alone.
    const DateTime day = IsShowing() ? std::exchange(unpacked_, {}) : DateTime{};
    // A gift opened at 23:59 and left at 00:01 has another date than today and is claimed for its
    // own day. Left on the same day, it isn't paid here.
    if (day != DateTime{} && day != Clock::Now().Date()) {
        const auto reward = CollectEventManager::ClaimLeftGift(Event().type, day);
        if (reward) Pay(*reward, EnumName(Event().name));
    }
    EventDialog::Close();
}

bool WeekdayEvent::IsOver() const {
    // Asks the clock at each call, so the answer can change at midnight while the dialog is open.
    return !Event().IsToday();
}

Component* WeekdayEvent::ItsButton() const {
    // Buttons are matched by the event they show; when none shows this one, the result is null.
    for (EventButton* button : Scenes::Root()->GetInChildren<EventButton>())
        if (button->typeEvent == Event().type) return &button->Owner();
    return nullptr;
}
