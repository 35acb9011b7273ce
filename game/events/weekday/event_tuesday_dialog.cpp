/*
 * Extends the weekday dialog with a star path, a preview of the next gift and a guide panel.
 * `ShowStep` turns the collected items into a share of the way and hands it to the path with the
 * stored share of last time, so the growth continues across openings. The star-by-star entrance
 * runs once, guarded by a stored flag.
 */
#include "game/events/weekday/event_tuesday_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/star_path.h"
#include "game/locale/data_multi_language.h"
#include "game/state/prefs_events.h"
#include "game/ui/gift_preview.h"
#include "game/ui/sound.h"

SCENE_CLASS(EventTuesdayDialog, WeekdayEvent, path, guidePanel, giftButton, preview, OpenGuide,
            HideGuide, ShowPreview)

namespace {

constexpr float kGuideSeconds = 0.3f;

}   // namespace

void EventTuesdayDialog::OnStart() {
    WeekdayEvent::OnStart();
    if (Prefs::WeekdayEventFirstOpen) return;
    Prefs::WeekdayEventFirstOpen = true;
    path->Run(path->Appear());
}

void EventTuesdayDialog::ShowStep() {
    WeekdayEvent::ShowStep();
    const int target = CollectEventManager::GetTarget(Event().type);
    const float share = target == 0
                            ? 0
                            : std::min(1.0f, static_cast<float>(CollectEventManager::GetNumItem()) /
                                                 static_cast<float>(target));
    // A target of 0 means that no gift is left, so every step counts as reached. Otherwise 3 items
    // of 12 give a share of 0.25 beyond the current star.
    const int reached =
        target == 0 ? static_cast<int>(Event().steps.size()) : CollectEventManager::GetStep();
    path->Walk(Event().steps, reached, Prefs::WednesdayCollectNumLastOpen, share);
    // Stored only after `Walk` has been given the old value; the other way round the line would
    // have nothing to grow.
    Prefs::WednesdayCollectNumLastOpen = share;
}

std::string EventTuesdayDialog::MessageText() const {
    const bool isLater = CollectEventManager::GetStep() > 0 &&
                         CollectEventManager::GetNumItem() == 0 &&
                         CollectEventManager::GetTarget(Event().type) > 0;
    return isLater ? DataMultiLanguage::Get("tuesdaydialog_message_3")
                   : WeekdayEvent::MessageText();
}

void EventTuesdayDialog::ShowPreview() {
    const auto step = static_cast<size_t>(CollectEventManager::GetStep());
    if (step < Event().steps.size())
        preview->ShowAbove(*giftButton, std::array{Event().steps[step].reward});
}

void EventTuesdayDialog::OnPress(const Pointer&) {
    preview->Close();
}

void EventTuesdayDialog::OpenGuide() {
    Sound::Play(Sound::ui_slider_show);
    guidePanel->Show();
    // `HideGuide` leaves alpha at 0, and `From` animates up to the current value, so alpha and
    // scale are reset before their tweens.
    guidePanel->alpha = 1;
    FadeTo(*guidePanel, 0, kGuideSeconds).From();
    Component& note = *guidePanel->Find("note");
    note.scale = {1, 1};
    ScaleTo(note, 0.6f, kGuideSeconds).From().With(Ease::OutBack);
}

void EventTuesdayDialog::HideGuide() {
    Sound::Play(Sound::ui_slider_hide);
    FadeTo(*guidePanel, 0, kGuideSeconds / 2).Then([this] { guidePanel->Hide(); });
}
