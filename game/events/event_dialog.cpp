/*
 * Leads an event's dialog from its progress to its gift and on to the next step. ShowAndTake lets
 * the derived class draw the step, takes a full gift and books it at once; the panel opens later,
 * and a tap hands the gift over and begins again. Close hands over whatever is still held, so
 * gift_ and ticket_ are emptied in one place, HandOver.
 */
#include "game/events/event_dialog.h"

#include <algorithm>
#include <utility>

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/events/event_progress.h"
#include "game/events/prize_panel.h"
#include "game/events/special_event.h"
#include "game/level_flow/win_dialog.h"
#include "game/locale/time_text.h"
#include "game/online/leader_board_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/home/home_controller.h"
#include "game/state/currency_controller.h"
#include "game/ui/mono_utils.h"

SCENE_CLASS(EventDialog, Dialog, timeLabel, collecting, letGoButton, claimPanel, OnLetGoClick)

namespace {

constexpr float kShrinks = 0.32f;
constexpr float kUntilGift = 1.2f;               // Seconds; the bar fills first.
constexpr Sides kTitleInSeason{90, 0, 90, 4};    // Between what lies on the ribbon.
constexpr Color kNight = Color::Hex(0xF291B9);   // Makes its blue a darker one.

}   // namespace

void EventDialog::OnStart() {
    Dialog::OnStart();
    const auto season = SpecialEvent::GetSpecialEventByTime();
    if (season != SpecialEvent::Season::None) panel->ribbon->padding = kTitleInSeason;
    if (season == SpecialEvent::Season::NewYear) panel->ribbon->color = kNight;
    // Needed before UpdateTime first runs, because IsOver compares the date with it.
    day_ = Clock::Now().Date();
    Listen(claimPanel->claimButton->click, [this] { OnClaimClick(); });
    CallEvery("UpdateTime", 0, 1, [this] { UpdateTime(); });
    ShowAndTake();
}

bool EventDialog::IsOver() const {
    return Clock::Now().Date() != day_;
}

void EventDialog::UpdateTime() {
    if (IsOver()) return Close();
    const double left = day_.AddDays(1).SecondsSince(Clock::Now());
    // A derived IsOver may keep the dialog open past midnight; the time left is negative then and
    // is shown as zero.
    timeLabel->SetText(TimeText::FormatTimeEventButton(std::max(0, static_cast<int>(left))));
}

void EventDialog::ShowAndTake() {
    // Drawn before the gift is taken, so the bar still fills up to it.
    ShowStep();
    gift_ = TakeGift();
    if (!gift_) return;
    // A portrait is the player's already, so only a reward gets a ticket from the wallet.
    if (gift_->avatar < 0) {
        ticket_ = CurrencyController::Owe({.kind = gift_->reward.kind,
                                           .amount = gift_->reward.amount,
                                           .from = VirtualCurrencyFrom::EVENT_COMPLETED,
                                           .valueType = VirtualCurrencyValueType::GAME,
                                           .extension = gift_->event});
    }
    After(kUntilGift, [this] { OpenGift(); });
}

void EventDialog::OpenGift() {
    // The dialog may have closed during the wait, and the gift been handed over with it.
    if (!IsShowing() || !gift_) return;
    if (gift_->avatar < 0) return claimPanel->Open(gift_->box, gift_->reward);
    claimPanel->Open(gift_->box, LeaderBoardController::GetUserAvatar(gift_->avatar), "");
}

void EventDialog::OnClaimClick() {
    if (!gift_) return;
    // Comes before Leave, as the flight starts from the thing on the open panel, and before
    // IsOver, whose answer may depend on HasGift().
    HandOver(true);
    if (IsOver()) return Close();
    claimPanel->Leave();
    ShowAndTake();
}

void EventDialog::HandOver(bool isTapped) {
    // Empties gift_ first, so a tap followed by Close hands it over once.
    const auto gift = std::exchange(gift_, {});
    if (!gift) return;
    if (gift->avatar < 0) {
        // If the dialog closes before the panel has opened, the reward flies from the gift at the
        // end of the bar.
        const Component& from = claimPanel->Active() ? *claimPanel->thing : *collecting->gift;
        MonoUtils::MoveReward(
            std::exchange(ticket_, 0),
            {.from = from.WorldPosition(), .icons = Random::Range(3, 5), .scatters = true});
    } else if (isTapped && HomeController::instance) {
        HomeController::instance->TakePortrait(*claimPanel->thing);
    }
}

void EventDialog::OnLetGoClick() {
    goesOn_ = true;
    Close();
}

void EventDialog::Close() {
    // Done before the dialog starts to shrink, while its parts are still in their places. A dialog
    // that is closing already skips both this and the shrinking.
    if (IsShowing()) HandOver(false);
    Component* button = IsShowing() && !goesOn_ ? ItsButton() : nullptr;
    if (button && button->Active()) {
        MoveWorldTo(*this, button->WorldPosition(), kShrinks).With(Ease::InQuad);
        ScaleTo(*this, 0.08f, kShrinks).With(Ease::InQuad);
        // Waits for the 0.32 seconds of shrinking, so the button jumps as the dialog arrives.
        PunchScale(*button, 0.2f, 0.4f, 5, 0.3f).After(kShrinks);
    }
    Dialog::Close();
}

void EventDialog::OnDialogCompleteClosed() {
    // Only now, when the dialog is completely closed, does play go on.
    if (goesOn_) PlayOn();
}

void EventDialog::PlayOn() {
    if (HomeController::instance)
        HomeController::instance->OnPlayMainClick();
    else if (WinDialog::instance && WinDialog::instance->Active())
        WinDialog::instance->OnContinueClick();
}
