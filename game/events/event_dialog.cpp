#include "game/events/event_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/events/collect_event_manager.h"
#include "game/events/event_progress.h"
#include "game/events/prize_panel.h"
#include "game/events/special_event.h"
#include "game/level_flow/win_dialog.h"
#include "game/locale/time_text.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/home/home_controller.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(EventDialog, Dialog, timeLabel, collecting, letGoButton, claimPanel, OnLetGoClick)

namespace {

constexpr float kShrinks = 0.32f;
constexpr Sides kTitleInSeason{90, 0, 90, 4};    // Between what lies on the ribbon.
constexpr Color kNight = Color::Hex(0xF291B9);   // Makes its blue a darker one.

}   // namespace

void EventDialog::OnStart() {
    Dialog::OnStart();
    const auto season = SpecialEvent::GetSpecialEventByTime();
    if (season != SpecialEvent::Season::None) panel->ribbon->padding = kTitleInSeason;
    if (season == SpecialEvent::Season::NewYear) panel->ribbon->color = kNight;
    Listen(claimPanel->claimButton->click, [this] { OnClaimClick(); });
    CallEvery("UpdateTime", 0, 1, [this] { UpdateTime(); });
    ShowStep();
}

void EventDialog::UpdateTime() {
    if (IsOver()) return Close();
    timeLabel->SetText(
        TimeText::FormatTimeEventButton(CollectEventManager::GetTimeRemainEventCollectInDay()));
}

// In the step that takes the gift.
void EventDialog::Pay(const Const::Reward& reward, std::string_view event) {
    MonoUtils::MoveReward(
        {.kind = reward.kind,
         .amount = reward.amount,
         .from = VirtualCurrencyFrom::EVENT_COMPLETED,
         .valueType = VirtualCurrencyValueType::GAME,
         .extension = std::string(event)},
        {.from = claimPanel->PrizePlace(), .icons = Random::Range(3, 5), .scatters = true});
}

void EventDialog::OnLetGoClick() {
    goesOn_ = true;
    Close();
}

void EventDialog::Close() {
    Component* button = IsShowing() && !goesOn_ ? ItsButton() : nullptr;
    if (button && button->Active()) {
        MoveWorldTo(*this, button->WorldPosition(), kShrinks).With(Ease::InQuad);
        ScaleTo(*this, 0.08f, kShrinks).With(Ease::InQuad);
        PunchScale(*button, 0.2f, 0.4f, 5, 0.3f).After(kShrinks);
    }
    Dialog::Close();
}

void EventDialog::OnDialogCompleteClosed() {
    if (!goesOn_) return;
    if (HomeController::instance)
        HomeController::instance->OnPlayMainClick();
    else if (WinDialog::instance && WinDialog::instance->Active())
        WinDialog::instance->OnContinueClick();
}
