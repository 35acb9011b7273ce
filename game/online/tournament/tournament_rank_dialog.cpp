/*
 * Shows the week's ranking, the gifts on the way and the prize of a finished week. OnStart takes
 * the result, sets up the gifts and asks TournamentGroup for the ranking, which ShowRanking and
 * ShowRows turn into a list when it arrives. From then on OnFrame keeps the player's row in sight
 * with a pin at the top or bottom. A click claims prizes and gifts, and Close claims what was
 * left, gifts only after the end, so a payment is marked as taken before it is made.
 */
#include "game/online/tournament/tournament_rank_dialog.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/ui/plate.h"
#include "engine/ui/recycle_list.h"
#include "engine/ui/slider.h"
#include "game/analytics/analytics_online.h"
#include "game/daily/month_gift.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/time_text.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/tournament/tournament_rank_item.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/shell/home/home_controller.h"
#include "game/state/const_tables.h"
#include "game/state/prefs_online.h"
#include "game/ui/backgrounds/asset_bundle_controller.h"
#include "game/ui/gift_preview.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(TournamentRankDialog, Dialog, badeTime, numItemText, sideEventSlider, gifts, preview,
            scrollRect, pins, myUserTop, myUserBot, waiting, noRanking, rewardObject, rewardTitle,
            textRank, avatarReward, avatarImage, rewardText, InforRewardEventClick, OnGiftClick,
            ClaimGold)

namespace {

constexpr auto& kGifts = Const::REWARD_SIDE_EVENT_TOURNAMENT;
constexpr float kBarGrows = 1;   // Seconds.
constexpr float kScrolls = 0.5f;
constexpr float kRises = 0.1f;   // Once the list stands.
constexpr float kLeaves = 0.35f;

// The gifts stand at equal distances, whatever they take.
float CalculateSliderValue(int items) {
    float value = 0;
    int before = 0;
    for (const auto& gift : kGifts) {
        // With targets 10 and 30, 20 items give 1 + 0.5 of 2 parts, so 0.75. Targets have to rise,
        // or the divisor becomes zero or negative.
        value += std::clamp(
            static_cast<float>(items - before) / static_cast<float>(gift.target - before), 0.0f,
            1.0f);
        before = gift.target;
    }
    return value / static_cast<float>(std::size(kGifts));
}

}   // namespace

void TournamentRankDialog::OnStart() {
    Dialog::OnStart();
    SetTitle(TournamentController::GetTournamentTitle());
    TournamentController::Init();
    AssetBundleController::instance->GetTournamentPortraitCurrent();   // The week's is chosen.
    result_ = TournamentController::TakeResult();
    if (result_) ShowReward();
    InitSideEvent();
    CallEvery("UpdateTime", 0, 1, [this] { UpdateTime(); });
    // Reading the ranking may raise the count through KeepBest, and the bar has to follow.
    Listen(TournamentController::onChanged, [this] { ShowGifts(); });
    Listen(TournamentController::onLeaving, [this] { ClaimLeft(); });
    TournamentGroup::GetLeaderBoardTournament(
        IfAlive([this](const TournamentRanking& ranking) { ShowRanking(ranking); }));
}

void TournamentRankDialog::UpdateTime() {
    const int left = TournamentController::GetTimeRemain();
    badeTime->SetActive(left > 0);
    badeTime->SetText(TimeText::FormatTimeEventButton(std::max(left, 0)));
}

void TournamentRankDialog::InitSideEvent() {
    // The widgets and kGifts share an index, so the scene may not hold more gifts than the table.
    for (int i = 0; i < static_cast<int>(gifts.size()); ++i)
        gifts[i]->Init(i, kGifts[i].target);
    ShowGifts();
}

void TournamentRankDialog::ShowGifts() {
    const int items = TournamentController::GetItems();
    numItemText->SetText(Join(items));
    // An older tween would go on pulling at the slider; the new one starts from where the bar
    // stands.
    KillTweens(*sideEventSlider, Tweened::Value);
    ValueTo(*sideEventSlider, sideEventSlider->Value(), CalculateSliderValue(items), kBarGrows,
            [this](float value) { sideEventSlider->SetValue(value); })
        .With(Ease::OutQuad);
    const int step = Prefs::StepCollectSideTournament;
    for (int i = 0; i < static_cast<int>(gifts.size()); ++i)
        gifts[i]->SetState(i < step ? MonthGift::State::Taken
                           : TournamentController::CanClaimSideEventTournament(i)
                               ? MonthGift::State::Ready
                               : MonthGift::State::Ahead);
}

void TournamentRankDialog::OnGiftClick(int id) {
    // While a gift is ready, a click on whichever gift claims the next one in order, not the one
    // clicked.
    if (TournamentController::CanClaimSideEventTournament()) return ClaimGift();
    if (id < Prefs::StepCollectSideTournament) return;
    preview->ShowAbove(*gifts[id], std::array{kGifts[id].reward});
}

void TournamentRankDialog::ClaimGift() {
    preview->Close();
    const int step = TournamentController::TakeSideEvent();
    Sound::Play(Sound::Others::OpenGift);
    PunchScale(*gifts[step], 0.2f, 0.4f, 6);
    MonoUtils::MoveReward({.kind = kGifts[step].reward.kind,
                           .amount = kGifts[step].reward.amount,
                           .from = VirtualCurrencyFrom::EVENT_COMPLETED,
                           .valueType = VirtualCurrencyValueType::GAME,
                           .extension = "tournament"},
                          {.from = gifts[step]->WorldPosition()});
}

// By what is stored: in `onLeaving` the controller already answers for the new week.
void TournamentRankDialog::ClaimLeft() {
    // TakeSideEvent has to raise the stored step, or this loop would not end. With step 0, targets
    // 10 and 30, and 35 items, it claims twice.
    while (Prefs::StepCollectSideTournament < static_cast<int>(std::size(kGifts)) &&
           kGifts[Prefs::StepCollectSideTournament].target <= Prefs::NumItemTournament)
        ClaimGift();
}

void TournamentRankDialog::ShowRanking(const TournamentRanking& ranking) {
    waiting->Hide();
    noRanking->SetActive(!ranking.isRead);
    if (RealtimeDBController::IsOnline()) noRanking->SetKey("online_try_later");   // Refused.
    if (!ranking.isRead) return;
    // Read before it is overwritten below. Index 8 after 12 is a rise; -1 on either side means no
    // place and is none.
    const int before = Prefs::CurrentRankTournament;
    hasRisen_ = before >= 0 && ranking.rank >= 0 && ranking.rank < before;
    Prefs::CurrentRankTournament = ranking.rank;
    if (!Prefs::FirstOpenRankTournament)
        Analytics::ViewTournament(Prefs::NumItemTournament, ranking.rank + 1, ranking.total,
                                  Prefs::GroupTournament);
    Prefs::FirstOpenRankTournament = false;
    ShowRows(ranking);
}

// Fifty, or as many as it takes to the player's own one.
void TournamentRankDialog::ShowRows(const TournamentRanking& ranking) {
    constexpr int kTop = TournamentController::TOP_RANK;
    const std::string own = RealtimeDBController::Player().Store().Record().id;
    players_ = ranking.data;
    // Rank puts the player's row into each ranking it builds, so the search finds it.
    ownRow_ = static_cast<int>(std::ranges::find(players_, own, &UserModel::id) - players_.begin());
    // A copy, since the resize below may cut the row off.
    const UserModel user = players_[ownRow_];
    // Rank 72 shows 73 rows, rank 10 shows 50 and -1 also 50, as far as there are players.
    const int last = std::min(std::max(ranking.rank + 1, kTop), static_cast<int>(players_.size()));
    players_.resize(last);
    // With 60 others and no butterfly the player's row is at 60, beyond the cut, and comes back at
    // index 50.
    if (ownRow_ >= last) {   // Without a place.
        players_.push_back(user);
        ownRow_ = last;
    }
    for (auto& pin : {myUserTop, myUserBot})
        pin->Init(user, ranking.rank, true);
    // The player's row gets the real rank, which is -1 without a place, where its index would
    // claim one.
    scrollRect->fillRow = [this, rank = ranking.rank](Component& row, int index) {
        const bool isOwn = index == ownRow_;
        static_cast<TournamentRankItem&>(row).Init(players_[index], isOwn ? rank : index, isOwn);
    };
    scrollRect->SetCount(static_cast<int>(players_.size()));
    scrollRect->JumpTo(ownRow_, kScrolls);
    // The effect waits for the 0.5 seconds of scrolling and 0.1 more; RowAt can still give null,
    // so the row is checked.
    CallLater("Rise", kScrolls + kRises, [this] {
        Component* row = scrollRect->RowAt(ownRow_);
        if (row && hasRisen_) static_cast<TournamentRankItem*>(row)->PlayEffectUpRank();
    });
}

void TournamentRankDialog::OnFrame() {
    Dialog::OnFrame();
    if (ownRow_ < 0) return;
    const float place = scrollRect->PlaceOf(ownRow_), height = myUserTop->size.y;
    // A pin appears once more than half of the row has left the view on that side, which takes
    // rows to be as tall as the pin.
    myUserTop->SetActive(place < -height / 2);
    myUserBot->SetActive(place > scrollRect->Size().y - height / 2);
}

void TournamentRankDialog::ShowReward() {
    // Without coins there are only gifts of an earlier week to hand over, and the prize screen is
    // left out.
    if (result_->coins == 0) return ClaimEarlierGifts();
    rewardObject->Show();
    panel->alpha = 0;   // The ranking comes afterwards.
    rewardTitle->SetText(result_->isOfEarlierWeek ? DataMultiLanguage::Get("tournament_earlier")
                                                  : TournamentController::GetTournamentTitle());
    textRank->SetText(Join('#', result_->rank + 1));
    rewardText->SetText(Join(result_->coins));
    avatarReward->SetActive(result_->hasPortrait);
    if (result_->hasPortrait)
        avatarImage->SetTexture(AssetBundleController::instance->GetTournamentPortraitCurrent());
    Sound::Play(Sound::Others::SpinFinish);
    rewardObject->Find<Particles>("confetti")->Play();
}

void TournamentRankDialog::ClaimGold() {
    // A ticket of 0 means there is nothing to pay. The exchange below clears it with the payment,
    // so a second click, or Close after a click, pays nothing more.
    if (!result_ || result_->ticket == 0) return;
    MonoUtils::MoveGolds(std::exchange(result_->ticket, 0), {.from = rewardText->WorldPosition()});
    ClaimEarlierGifts();
    FadeTo(*rewardObject, 0, kLeaves).After(kLeaves).Then([this] { rewardObject->Hide(); });
    // The prize fades from 0.35 to 0.7 seconds, and the panel begins at 0.7, when it is gone.
    FadeTo(*panel, 1, kLeaves).After(2 * kLeaves);
}

void TournamentRankDialog::ClaimEarlierGifts() {
    // The list is emptied as it is taken, so a second call pays nothing.
    for (const int ticket : std::exchange(result_->gifts, {}))
        MonoUtils::MoveReward(ticket, {.from = rewardText->WorldPosition()});
}

// After the end nothing stays behind.
void TournamentRankDialog::Close() {
    if (IsShowing()) {
        // Covers a dialog that is closed before the prize was clicked.
        ClaimGold();
        TournamentController::Init();   // Its week may have been over for a second.
        if (TournamentController::GetTimeRemain() < 0) ClaimLeft();
    }
    Dialog::Close();
}

// Another week may have been left unpaid.
void TournamentRankDialog::OnDialogCompleteClosed() {
    // Only a dialog that had a result asks for the next one, and only where a HomeController
    // exists.
    if (result_ && HomeController::instance) HomeController::instance->AskForTournamentResult();
}

void TournamentRankDialog::InforRewardEventClick() {
    DialogController::instance->ShowDialog(DialogType::TournamentRewardDialog,
                                           DialogShow::OVER_CURRENT);
}
