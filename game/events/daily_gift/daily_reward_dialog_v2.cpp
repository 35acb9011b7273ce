/*
 * Shows a set of gift boxes and opens them, one for free and the others for a video. Fill draws
 * the contents of a whole set in advance, ShowButtons brings each box in line with what is open,
 * free or on offer, and both the tap and the finished video end in Open. There the gift is owed
 * first and animated afterwards. Once all boxes are open, Fill starts over.
 */
#include "game/events/daily_gift/daily_reward_dialog_v2.h"

#include <algorithm>
#include <utility>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/events/daily_gift/daily_gift.h"
#include "game/monetization/ads/ads_controller.h"
#include "game/monetization/ads/rewarded_button.h"
#include "game/shell/dialog_panel.h"
#include "game/state/cutils_install.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(DailyRewardDialogV2, Dialog, dayElementV2s)

namespace {

constexpr float kNextSet = 2.2f;   // Seconds, as are the next ones.
constexpr float kComes = 0.3f;
constexpr float kBetween = 0.1f;
constexpr float kFades = 0.3f;
constexpr float kClosed = 0.45f;   // How much is seen of a gift that stays closed.
constexpr float kMessage = 36;     // Its height, in canvas units.

}   // namespace

void DailyRewardDialogV2::OnStart() {
    Dialog::OnStart();
    for (int i = 0; i < static_cast<int>(dayElementV2s.size()); ++i) {
        Listen(dayElementV2s[i]->Find<Button>("btnClaim")->click, [this, i] {
            // Asked again at the tap, since the free box may be gone by then.
            if (DailyGift::IsFree()) Open(i, true);
        });
    }
    // The day that the next free box belongs to: today while it is unopened, otherwise tomorrow.
    // Open compares it with the day that has begun by then.
    freeDay_ = CUtils::DayBegun.Get().AddDays(DailyGift::IsFree() ? 0 : 1);
    Fill();
    CallEvery("Videos", 1, 1, [this] { ShowButtons(); });   // They come and go.
}

void DailyRewardDialogV2::Fill() {
    gifts_.clear();
    isOpen_.assign(dayElementV2s.size(), false);
    for (size_t i = 0; i < dayElementV2s.size(); ++i) {
        Component& box = *dayElementV2s[i];
        // Drawn before any box is opened, so that VideoPays can tell what a video would bring.
        gifts_.push_back(DailyGift::Draw());
        auto& gift = *box.Find<Picture>("gift");
        // Also puts the closed picture back after a set that was opened; box 0 shows
        // "ui/day_gift_1".
        gift.SetPicture({Join("ui/day_gift_", i + 1)});
        ScaleTo(gift, 0, kComes).From().With(Ease::OutBack).After(kBetween * static_cast<float>(i));
    }
    ShowButtons();
}

void DailyRewardDialogV2::ShowButtons() {
    const bool isFree = DailyGift::IsFree();
    // Videos are offered only after the free box has been used.
    const bool hasVideo = !isFree && AdsController::IsVideoRewaredReady() &&
                          RewardedButton::IsOffered(VideoRewardType::DAILY_REWARD);
    for (size_t i = 0; i < dayElementV2s.size(); ++i) {
        Component& box = *dayElementV2s[i];
        box.Find("opened")->SetActive(isOpen_[i]);
        box.Find("tick")->SetActive(isOpen_[i]);
        box.Find("btnClaim")->SetActive(isFree && !isOpen_[i]);
        box.Find("video")->SetActive(hasVideo && !isOpen_[i]);
        const bool isClosed = !isOpen_[i] && !isFree && !hasVideo;   // For today.
        FadeTo(*box.Find("gift"), isClosed ? kClosed : 1, kFades);
    }
    message->SetActive(isFree || !hasVideo);
    message->SetKey(isFree ? "dailyReward_message" : "dailyReward_comebackEveryday");
    MakeRoom(message->ActiveSelf());
}

// Without a message the boxes move up, and the panel ends below them.
void DailyRewardDialogV2::MakeRoom(bool hasMessage) {
    // ShowButtons comes by each second, so nothing may move unless the message really appears or
    // goes. hasRoom_ starts as true because the scene is laid out with the message.
    if (std::exchange(hasRoom_, hasMessage) == hasMessage) return;
    const float more = hasMessage ? kMessage : -kMessage;
    // The new size and places are counted from the present ones, so tweens under way are ended
    // first; otherwise half-made moves would add up. When the message goes, `more` is -36: the
    // panel loses 36 units and each box gains 36 in y.
    KillTweens(*panel, Tweened::Size, true);
    SizeTo(*panel, panel->size + Vec2{0, more}, kFades);
    for (const Ref<Component>& box : dayElementV2s) {
        KillTweens(*box, Tweened::Y, true);
        MoveYTo(*box, box->position.y - more, kFades);
    }
}

// Finds the box by comparing its own video button with the one pressed last; -1 when none was
// pressed or it belongs elsewhere.
int DailyRewardDialogV2::Asked() const {
    for (size_t i = 0; i < dayElementV2s.size(); ++i) {
        if (RewardedButton::pressed &&
            dayElementV2s[i]->Find<Button>("video")->Get<RewardedButton>() ==
                RewardedButton::pressed.Get())
            return static_cast<int>(i);
    }
    return -1;
}

bool DailyRewardDialogV2::VideoRewarded(VideoRewardType) {
    const int box = Asked();
    // A box that is open already isn't paid a second time.
    if (box < 0 || isOpen_[box]) return false;
    Open(box, false);
    return true;
}

std::vector<Grant> DailyRewardDialogV2::VideoPays(VideoRewardType kind) const {
    const int box = Asked();
    if (kind != VideoRewardType::DAILY_REWARD || box < 0) return {};
    return {gifts_[box]};
}

void DailyRewardDialogV2::Open(int number, bool isFree) {
    const Grant& gift = gifts_[number];
    const DateTime today = CUtils::DayBegun;
    // Has to be worked out before freeDay_ moves on. If the free box of the 5th is opened on the
    // 6th, it counts as left over and freeDay_ becomes the 6th; the next free one is then today's,
    // and freeDay_ becomes the 7th.
    const bool isLeft = isFree && freeDay_ < today;   // Today's is still to come.
    if (isFree) freeDay_ = today.AddDays(isLeft ? 0 : 1);
    const int ticket = DailyGift::Open(gift, isFree, isLeft);
    isOpen_[number] = true;

    Component& box = *dayElementV2s[number];
    auto& picture = *box.Find<Picture>("gift");
    picture.SetPicture({Join("ui/day_gift_", number + 1, "_open")});
    PunchScale(picture, 0.25f, 0.5f, 5);
    Sound::Play(Sound::Others::OpenGift);
    box.Find<Label>("amount")->SetText(Join(gift.amount));
    box.Find<Picture>("kind")->SetPicture({MonoUtils::ChooseMaterial(gift.kind)});
    ShowButtons();
    MonoUtils::MoveReward(ticket, {.from = picture.WorldPosition()});
    // The pause lets the last gift be seen, and `gift` refers into gifts_, which Fill clears.
    if (std::ranges::find(isOpen_, false) == isOpen_.end()) After(kNextSet, [this] { Fill(); });
}
