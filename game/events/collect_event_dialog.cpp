/*
 * Shows the gift while it counts down, opens it on request and hands over its contents. Init
 * follows each onCountDown until the reward block is visible; from then on the picture stays as
 * ShowRewardBlock left it. Opening only displays the contents. They are granted in Take, which
 * both the tap and Close go through, so a gift that was opened but not tapped is still paid out.
 */
#include "game/events/collect_event_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/analytics/analytics_online.h"
#include "game/events/countdown_gift.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/time_text.h"
#include "game/online/tournament_controller.h"
#include "game/state/prefs_online.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(CollectEventDialog, Dialog, rays, gift, counDownBlock, timeText, rewardBlock, reward,
            tournamentReward, openButton, collectButton, ShowRewardBlock, TapToCollect)

namespace {

using enum CountdownGift::StateCountDown;

constexpr float kCloses = 0.9f;   // Seconds after the tap; its coins are on their way.

}   // namespace

void CollectEventDialog::OnStart() {
    Dialog::OnStart();
    Listen(CountdownGift::onCountDown, [this] { Init(); });
    Init();
}

void CollectEventDialog::Init() {
    // Once the reward is shown, a later tick must not bring back the closed box and its button.
    if (!IsShowing() || rewardBlock->ActiveSelf()) return;
    if (!CountdownGift::IsOnEvent()) return Close();   // Lost, after a long while away.
    gift->SetPicture(CountdownGift::Box());
    timeText->SetText(TimeText::FormatTimeEndDefaut(CountdownGift::GetTimeCountDownRemain()));
    const bool isReady = CountdownGift::State() == DONE;
    // The button still shows the last state, so the gift jumps only at the change to ready, or at
    // once if it is ready when the dialog opens.
    if (isReady && !openButton->ActiveSelf()) PunchScale(*gift, 0.15f, 0.5f, 5, 0.4f);
    counDownBlock->SetActive(!isReady);
    for (const auto& part : {rays, Ref<Component>(message), Ref<Component>(openButton)})
        part->SetActive(isReady);
    message->SetText(Text::Key("collectEventDialog_message"));
}

void CollectEventDialog::ShowRewardBlock() {
    // Only looks at the contents; TakeGift comes later.
    const Const::Reward contents = CountdownGift::Contents();
    openButton->Hide();
    message->Hide();
    gift->SetPicture(Join(CountdownGift::Box(), "_open"));
    PunchScale(*gift, 0.2f, 0.5f, 5, 0.4f);
    Sound::Play(Sound::Others::OpenGift);
    const bool isCoins = contents.kind == VirtualCurrencyNameType::COIN;
    reward->SetSign({isCoins ? "icons/coin" : MonoUtils::ChooseMaterial(contents.kind)});
    reward->SetText(Join('x', contents.amount));
    // The same condition as in Take, so that butterflies are promised only while they would be
    // counted.
    tournamentReward->SetActive(TournamentController::IsOnEventOpen());
    tournamentReward->SetText(Join('x', CountdownGift::TournamentItems()));
    for (const auto& part : {rewardBlock, Ref<Component>(collectButton)}) {
        part->Show();
        ScaleTo(*part, 0.5f, 0.35f).From().With(Ease::OutBack);
    }
}

// Grants at once and closes later. The button is disabled for the 0.9 seconds between, and Close
// may call Take again, which returns when TakeGift has nothing to give.
void CollectEventDialog::TapToCollect() {
    Take();
    collectButton->interactable = false;
    After(kCloses, [this] { Close(); });
}

void CollectEventDialog::Close() {
    if (IsShowing()) Take();
    Dialog::Close();
}

void CollectEventDialog::Take() {
    // Without its gift the dialog closes, and one that is still coming is gone at once.
    const Vec2 place = rewardBlock->ActiveSelf() ? reward->WorldPosition() : gift->WorldPosition();
    // Asked while the gift is still there, as TakeGift comes next.
    const int butterflies = CountdownGift::TournamentItems();
    const auto contents = CountdownGift::TakeGift();
    if (!contents) return;
    const bool isCoins = contents->kind == VirtualCurrencyNameType::COIN;
    using enum VirtualCurrencyValueType;
    MonoUtils::MoveReward({.kind = contents->kind,
                           .amount = contents->amount,
                           .from = VirtualCurrencyFrom::COUNTDOWN,
                           .valueType = isCoins ? GAME : FREE},
                          {.from = place});
    // Butterflies count only while the tournament is open; the main reward has been paid by then
    // in either case.
    if (!TournamentController::IsOnEventOpen()) return;
    TournamentController::AddItem(butterflies);
    Prefs::NumKeyTournament += butterflies;
    // Reports the new total, not what this gift added.
    Analytics::KeyToken(Prefs::NumKeyTournament);
}
