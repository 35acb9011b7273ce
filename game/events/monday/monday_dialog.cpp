/*
 * Plays the Monday dig on the screen. A tap changes the bed at once, and a routine then shows what
 * it brought, so several digs can overlap while the bed is already ahead of the picture. What a
 * dig owes is held as tickets until its reward flies off; if the dialog is disabled sooner, the
 * rest is settled directly. After the last carrot, input rests while the round is celebrated and
 * the next bed is brought on, with a walk to a new bunny if the round had a gift.
 */
#include "game/events/monday/monday_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/analytics/analytics_events.h"
#include "game/events/monday/dig_field.h"
#include "game/events/weekday/collect_event_manager.h"
#include "game/events/weekday/event_kinds.h"
#include "game/locale/time_text.h"
#include "game/shell/dialog_controller.h"
#include "game/state/const_tables.h"
#include "game/state/currency_controller.h"
#include "game/state/prefs_events.h"
#include "game/ui/gift_preview.h"
#include "game/ui/guides/guide_veil.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"
#include "game/ui/toast.h"

SCENE_CLASS(MondayDialog, Dialog, timeText, road, player, npc, look, npcTextBox, wish, tick, earth,
            field, itemAvailableText, slider, gifts, glow, bonusTitle, preview, firstGuide,
            confetti, ShowGuide, InitPreview)

namespace {

// Seconds.
constexpr float kSpade = 0.32f;   // Until the earth flies.
constexpr float kCarrotGrows = 0.25f;
constexpr float kCarrotFlies = 0.45f;
constexpr float kCheer = 1.4f;
constexpr float kFades = 0.25f;
constexpr float kWalks = 1.4f;
constexpr float kWishComes = 0.35f;
constexpr float kGreets = 0.6f;
constexpr float kNextToast = 5;
constexpr float kBirdAfter = 5;
constexpr float kBirdBefore = 8;

constexpr float kRoadLength = 857;   // The meadow repeats after so much.
constexpr float kStep = 0.16f;       // Of the walk.
constexpr float kComesFrom = 420;    // The next bunny, from beyond the edge.

constexpr Vec2 kWalking{132, 186};
constexpr Vec2 kStanding{118, 174};

void Hop(Component& who) {
    // The hop takes the present height as the ground, so an earlier move has to end first.
    KillTweens(who, Tweened::Position, true);
    MoveYTo(who, who.position.y + 26, kStep).With(Ease::OutQuad).Repeat(4, true);
}

}   // namespace

void MondayDialog::OnStart() {
    Dialog::OnStart();
    Listen(field->tapped, [this](int block) { Dig(block); });
    Listen(CollectEventManager::onChanged, [this] { ShowShovels(); });
    CallEvery("UpdateTime", 0, 1, [this] { UpdateTime(); });
    Sing();
    Analytics::ViewGameEvent(EventName::MONDAY);
    ShowRound();
    if (Prefs::MondayFirstOpen) {
        Prefs::MondayFirstOpen = false;
        Run(Walk(true));
    } else {
        GuideFirstDig();
    }
}

void MondayDialog::UpdateTime() {
    const int left = CollectEventManager::GetTimeRemainEventCollectInDay();
    timeText->SetText(TimeText::FormatTimeEventButton(left));
    if (left > 0 && CollectEventManager::IsOnEventCollect(TypeEvent::MONDAY)) return;
    // Otherwise the next second would close the dialog again.
    CancelCalls("UpdateTime");
    Close();
}

void MondayDialog::ShowRound() {
    // Comes first, since the lines below read the new bed.
    bed_ = CarrotBed::Open();
    field->Show(bed_);
    look->SetPicture({Join("dig/bunny_", bed_.Step() + 1)});
    ShowWish(bed_.Missing());
    ShowShovels();
    ShowGifts();
}

void MondayDialog::ShowShovels() {
    itemAvailableText->SetText(Join(CarrotBed::Shovels()));
}

void MondayDialog::ShowWish(int missing) {
    // The number on show, which may lag behind the bed while carrots are still in the air.
    missing_ = missing;
    wish->SetText(Join(missing));
    wish->SetActive(missing > 0);
    tick->SetActive(missing <= 0);
}

void MondayDialog::ShowGifts() {
    const int step = bed_.Step();
    const bool hasGifts = step < CarrotBed::kGifts;
    bonusTitle->SetActive(!hasGifts);
    glow->SetActive(hasGifts);
    if (hasGifts) glow->position = gifts[step]->position;
    slider->SetActive(hasGifts);
    // Reaches the last opened gift: at step 3 that is the third of five, so 2 / 4.
    slider->SetValue(static_cast<float>(std::max(0, step - 1)) / (CarrotBed::kGifts - 1));
    constexpr std::string_view kFaces[] = {"month_gift_1", "month_gift_2", "month_gift_3",
                                           "gift_plum", "month_gift_4"};
    for (int i = 0; i < CarrotBed::kGifts; ++i) {
        Button& gift = *gifts[i];
        gift.SetActive(hasGifts);
        gift.SetFace({Join("ui/", kFaces[i], i < step ? "_open" : "")});
        gift.Find("check")->SetActive(i < step);
        gift.scale = i == step ? Vec2{1.15f, 1.15f} : Vec2{1, 1};
    }
}

void MondayDialog::OnPress(const Pointer&) {
    preview->Close();
}

void MondayDialog::InitPreview(int gift) {
    Sound::Play(Sound::Others::RewardPopUp);
    preview->ShowAbove(*gifts[gift], std::array{Const::MONDAY_EVENT[gift].reward});
}

void MondayDialog::ShowGuide() {
    auto& dialogs = *DialogController::instance;
    dialogs.ShowDialog(dialogs.GetDialog("monday_help"), DialogShow::OVER_CURRENT);
}

void MondayDialog::GuideFirstDig() {
    if (!Prefs::MondayFirstGuide || CarrotBed::Shovels() <= 0 || bed_.Step() > 0) return;
    firstGuide->Lift(*earth);
    // The guide is for the first round alone, where side 3 gives 9 / 2 = 4, the middle block.
    firstGuide->Touch(*field->Block(bed_.Side() * bed_.Side() / 2));
    firstGuide->Say(Text::Key("mondaydialog_guide_1"));
    firstGuide->Open();
}

void MondayDialog::Dig(int block) {
    preview->Close();
    // A tap on a dug block is dropped here, so it isn't taken for a lack of shovels.
    if (rests_ || bed_.IsDug(block)) return;
    const auto find = bed_.Dig(block);
    if (!find) return ShakeShovels();
    if (firstGuide->IsOpen()) {
        Prefs::MondayFirstGuide = false;
        firstGuide->Close();
    }
    // Set at once rather than after the show, since bed_ stays on the finished round until
    // ShowRound.
    rests_ = find->endsRound;
    // Kept before the routine starts, so nothing owed is lost if it is cut short.
    tickets_.insert(tickets_.end(), {find->ticket, find->gift});
    Run(ShowDig(block, *find));
}

// Hidden or gone before all was shown: what is owed comes now.
void MondayDialog::OnDisable() {
    Dialog::OnDisable();
    // The list is emptied as it is read, so a ticket isn't settled twice.
    for (int ticket : std::exchange(tickets_, {}))
        CurrencyController::Settle(ticket);
}

void MondayDialog::Fly(int ticket, const Component& from) {
    // From here the flight pays the ticket, so OnDisable must no longer find it.
    std::erase(tickets_, ticket);
    MonoUtils::MoveReward(ticket, {.from = from.WorldPosition()});
}

void MondayDialog::ShakeShovels() {
    ShakePosition(*itemAvailableText, 10, 0.3f);
    if (HasCall("Toast")) return;
    // An empty call serves as a clock: while it is pending, taps shake the number without another
    // message.
    CallLater("Toast", kNextToast, [] {});
    Toast::ShowMessage(Text::Key("toast_need_more_shovel"));
}

Routine MondayDialog::ShowDig(int block, CarrotBed::Find find) {
    // Counts the digs on show. The find comes by value, as it has to outlive the tap that made it.
    ++digging_;
    Picture& spade = earth->Add<Picture>("spade");
    spade.SetPicture({"icons/shovel"});
    const float side = std::max(96.0f, field->BlockSize());
    spade.size = {side, side};
    spade.SetWorldPosition(field->PlaceOf(block) + Vec2{0.2f, 0.3f} * field->BlockSize());
    spade.rotation = 30;
    RotateTo(spade, -18, kSpade).With(Ease::InBack);
    co_await Seconds(kSpade);
    spade.Destroy();
    Sound::Play(Sound::Others::Digging);
    field->Open(block);

    if (find.carrot >= 0) {
        co_await ShowCarrot(find);
    } else if (find.bee >= 0) {
        Component& bee = *field->Bee(find.bee);
        PunchScale(bee, 0.4f, kCarrotGrows, 3);
        co_await Seconds(kCarrotGrows);
        bee.Hide();
        Fly(find.ticket, bee);
    }
    // Given back before the wait below, which would otherwise wait for itself.
    --digging_;
    if (!find.endsRound) co_return;
    // Other digs may still be flying carrots whose pictures the next round destroys.
    co_await Until([this] { return digging_ == 0; });
    co_await FinishRound(find.gift);
}

// To the bunny, or in the last rounds to the player as coins.
Routine MondayDialog::ShowCarrot(CarrotBed::Find find) {
    Component& carrot = *field->Carrot(find.carrot);
    Sound::Play(Sound::Others::FlyingItem);
    // Above the dialog's own drawing order, so it passes in front on its way.
    carrot.Raise(DrawnAt().layer, DrawnAt().order + 1);
    ScaleTo(carrot, 1.3f, kCarrotGrows).With(Ease::OutBack);
    co_await Seconds(kCarrotGrows);
    if (find.ticket) {
        Fly(find.ticket, carrot);
        ScaleTo(carrot, 0, kFades).With(Ease::InBack);
    } else {
        MonoUtils::MoveCurve(carrot, look->WorldPosition(), kCarrotFlies);
        ScaleTo(carrot, 0.2f, kCarrotFlies).With(Ease::InQuad);
    }
    co_await Seconds(kCarrotFlies);
    carrot.Hide();
    Sound::Play(Sound::Others::CollectItem);
    // Taken from the number on show, not from the bed, which already leaves out carrots still
    // flying: from 5, finds of 3 and 1 read 2, then 1.
    ShowWish(missing_ - find.points);
    PunchScale(*npcTextBox, 0.15f, 0.3f, 4);
    Hop(*npc);
}

Routine MondayDialog::FinishRound(int gift) {
    const int step = bed_.Step();
    // Takes at most 0.5 + 0.18 seconds, well within the cheer, so the old blocks are gone before
    // the next bed.
    field->OpenAll();
    confetti->Play();
    Sound::Play(Sound::Others::Confetti);
    Sound::Play(Sound::Others::Congratulation);
    Hop(*player);
    if (gift) {
        Button& box = *gifts[step];
        ScaleTo(*npcTextBox, 0, kFades).With(Ease::InBack);
        PunchScale(box, 0.3f, 0.5f, 5);
        Sound::Play(Sound::Others::RewardOpen);
        Fly(gift, box);
    }
    co_await Seconds(kCheer);
    if (step < CarrotBed::kGifts) {
        co_await Walk(false);
        co_return;
    }
    Sound::Play(Sound::Others::FillingBlock);
    // No new bunny comes here, so the bed is swapped on the spot and taps are freed without a
    // walk.
    ShowRound();
    ScaleTo(*field, 0.9f, kFades).From().With(Ease::OutBack);
    rests_ = false;
}

// The earth makes way, the meadow passes by, and the next bunny waits already.
Routine MondayDialog::Walk(bool isFirst) {
    rests_ = true;
    ScaleTo(*npcTextBox, 0, isFirst ? 0 : kFades);
    FadeTo(*earth, 0, isFirst ? 0 : kFades);
    co_await Seconds(kFades);
    // The change of bed and wish happens while both are faded or shrunk away.
    ShowRound();
    player->SetPicture({"dig/gardener_walks"});
    player->size = kWalking;
    KillTweens(*player, Tweened::Position, true);
    // Rounded down to an even count, so the last bob ends on the ground: 1.4 / 0.16 is 8.75, hence
    // 8.
    MoveYTo(*player, player->position.y + 8, kStep)
        .Repeat(static_cast<int>(kWalks / kStep) / 2 * 2, true);
    Sound::Play(Sound::Others::FootStep);
    const float stands = npc->position.x;
    MoveXTo(*npc, stands + kComesFrom, kWalks).From().With(Ease::InOutQuad);
    // One repeat is added when the walk would leave the meadow: from -500, going to -920, the road
    // jumps to 357 and ends at -63.
    if (road->position.x - kComesFrom < -kRoadLength) road->position.x += kRoadLength;
    MoveXTo(*road, road->position.x - kComesFrom, kWalks).With(Ease::InOutQuad);
    co_await Seconds(kWalks);
    Sound::StopSound();
    player->SetPicture({"dig/gardener"});
    player->size = kStanding;

    Hop(*npc);
    co_await Seconds(kGreets);
    Sound::Play(Sound::Others::BunnyTalk);
    ScaleTo(*npcTextBox, 1, kWishComes).With(Ease::OutBack);
    FadeTo(*earth, 1, kFades);
    ScaleTo(*field, 0.94f, kWishComes).From().With(Ease::OutBack);
    co_await Seconds(kWishComes);
    // Freed after the field has reached full size; the guide then points at blocks in their final
    // place.
    rests_ = false;
    GuideFirstDig();
}

void MondayDialog::Sing() {
    // Each song arranges the next, 5 to 8 seconds later.
    CallLater("Sing", Random::Range(kBirdAfter, kBirdBefore), [this] {
        Sound::Play(Sound::ambience[Random::Range(0, static_cast<int>(Sound::ambience.size()))]);
        Sing();
    });
}
