/*
 * Fills the shared event dialog with the season's event: the levels solved today, the gift for
 * them and the thanks afterwards. isClaimed_ is set when the gift is taken, so the next ShowStep,
 * after the tap on the gift, turns from the bar to the thanks. It also changes when the dialog
 * counts as over.
 */
#include "game/events/event_special_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/events/event_progress.h"
#include "game/events/special_event.h"
#include "game/events/special_event_button.h"
#include "game/locale/data_multi_language.h"
#include "game/online/leader_board_controller.h"

SCENE_CLASS(EventSpecialDialog, EventDialog, portrait, avatarImage, gotitButton)

namespace {

constexpr float kThanksAt = -140;   // In the middle of the room that the bar leaves.
constexpr std::string_view kBox = "ui/month_gift_4";

bool IsNewYear() {
    return SpecialEvent::GetSpecialEventByTime() == SpecialEvent::Season::NewYear;
}

}   // namespace

void EventSpecialDialog::OnStart() {
    SpecialEvent::BeginDay();
    const int avatar = SpecialEvent::SeasonsAvatar();
    // A negative id means that there is no portrait to win.
    portrait->SetActive(avatar >= 0);
    if (avatar >= 0) avatarImage->SetPicture(LeaderBoardController::GetUserAvatar(avatar));
    collecting->SetThing("icons/map");
    collecting->SetGift(kBox);
    collecting->SetSteps(SpecialEvent::kLevels);
    // Comes last, because it already calls ShowStep and TakeGift, which need the day begun and the
    // bar set up.
    EventDialog::OnStart();
}

void EventSpecialDialog::InitTextByLanguage() {
    // Any season but New Year gets the Christmas title.
    SetTitle(Text::Key(IsNewYear() ? "specialEvent_title" : "specialEvent_title_christmas"));
}

void EventSpecialDialog::ShowStep() {
    // Levels beyond the goal don't count: with kLevels at 10, 12 solved are shown as 10, and 7
    // leave 3 missing.
    const int levels = std::min(SpecialEvent::GetNumLevel(), SpecialEvent::kLevels);
    const bool isFull = levels == SpecialEvent::kLevels;
    letGoButton->SetActive(!isFull);
    gotitButton->SetActive(isClaimed_);
    if (isClaimed_) {
        // Asked anew, since the gift just taken may have been the portrait.
        portrait->SetActive(SpecialEvent::SeasonsAvatar() >= 0);
        message->SetText(GetCompleteMessage());
        message->position.y = kThanksAt;
        FadeTo(*collecting, 0, 0.3f);
        return;
    }
    const int missing = SpecialEvent::kLevels - levels;
    message->SetText(isFull ? "" : DataMultiLanguage::Get("specialEvent_message_0", missing));
    collecting->CountUp(levels, SpecialEvent::kLevels);
}

std::string EventSpecialDialog::GetCompleteMessage() const {
    if (!SpecialEvent::IsLastDay())
        return DataMultiLanguage::Get("specialEvent_complete_message_1");
    return DataMultiLanguage::Get(IsNewYear() ? "specialEvent_complete_message_2"
                                              : "specialEvent_complete_message_2_christmas");
}

std::optional<EventDialog::Gift> EventSpecialDialog::TakeGift() {
    const auto gift = SpecialEvent::Claim();
    if (!gift) return {};
    // Set only along with a gift, so a dialog whose levels aren't done keeps its bar.
    isClaimed_ = true;
    return Gift{std::string(kBox), gift->reward, gift->avatar, "special"};
}

// Its thanks may be read as long as one likes, until there are new levels to solve.
bool EventSpecialDialog::IsOver() const {
    // Three cases. With the gift handed over, the thanks stay until the event is on again. With a
    // gift still held, only the end of the day closes the dialog. Before any gift, the end of the
    // day or of the event does.
    const bool isOn = SpecialEvent::IsOnSpecialEvent();
    return isClaimed_ && !HasGift() ? isOn : EventDialog::IsOver() || !(isOn || isClaimed_);
}

Component* EventSpecialDialog::ItsButton() const {
    const auto buttons = Scenes::Root()->GetInChildren<SpecialEventButton>();
    // Without such a button in the scene the dialog closes where it is.
    return buttons.empty() ? nullptr : &buttons.front()->Owner();
}
