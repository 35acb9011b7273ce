/*
 * Draws the ladder as a winding path of boxes and climbs it for the player. The boxes and links
 * are built once; afterwards their look is derived anew from the ladder's current step. A single
 * routine fills the bar of the current step, claims it when the words suffice and goes on to the
 * next, so claiming needs no tap. The day's end claims what is still reached without the show, and
 * a new day starts the routine afresh.
 */
#include "game/events/ladder/brain_master_dialog.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "engine/draw/picture.h"
#include "engine/ui/plate.h"
#include "engine/ui/slider.h"
#include "game/events/achievement_controller.h"
#include "game/events/ladder/brain_master.h"
#include "game/locale/data_multi_language.h"
#include "game/locale/time_text.h"
#include "game/shell/dialog_controller.h"
#include "game/state/prefs_events.h"
#include "game/ui/colors.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(BrainMasterDialog, Dialog, timeText, labelX2, ladder, confetti)

namespace {

constexpr Vec2 kApart{172, 168};
constexpr float kFirstRow = 783;   // Below the panel's upper edge.
constexpr float kLinkWidth = 20;
constexpr Color kWalked = Color::Hex(0xF6C65E);
constexpr Color kAhead = Color::Hex(0xE9D9BA);

constexpr float kFills = 0.8f;   // Seconds, as is the next one.
constexpr float kPaid = 0.9f;

constexpr int kGuideSeen = 2;   // 1: the win panel has opened the ladder for the first time.

// From below, there and back.
Vec2 PlaceOf(int step) {
    // Rows of three run left to right and back by turns. Step 2 has row 0, way 2 and column 1;
    // step 3 has row 1, way 0 and again column 1, so it stands straight above at x 172 and y -783
    // + 168 = -615. Step 9 is alone in row 3 and centred.
    const int row = step / 3, way = step % 3;
    const float column = row == 3 ? 0 : static_cast<float>(row % 2 ? 1 - way : way - 1);
    return {column * kApart.x, -kFirstRow + static_cast<float>(row) * kApart.y};
}

std::string_view PictureOf(const BrainMaster::Reward& reward) {
    return reward.doubles ? "ui/words_double" : MonoUtils::ChooseMaterial(reward.kind);
}

std::string AmountOf(const BrainMaster::Reward& reward) {
    return reward.doubles ? DataMultiLanguage::Get("brainMaster_minutes", reward.amount)
                          : Join(reward.amount);
}

}   // namespace

void BrainMasterDialog::OnStart() {
    Dialog::OnStart();
    CallEvery("CountTime", 0, 1, [this] { CountTime(); });
    Listen(AchievementController::onDayEnds, [this] {
        // Ends because a claim brings no tickets once the step isn't reached.
        while (ClaimStep())
            ;
    });
    Listen(AchievementController::onNewDay, [this] {
        // The old climb may be waiting halfway up yesterday's ladder; left running, it would claim
        // alongside the new one.
        Stop(climbing_);
        ShowSteps();
        climbing_ = Run(Climb());
    });
    Build();
    ShowSteps();
    climbing_ = Run(Climb());
}

void BrainMasterDialog::Build() {
    constexpr int kLast = BrainMaster::kSteps - 1;
    for (int step = 0; step < kLast; ++step) {
        const Vec2 from = PlaceOf(step);
        Vec2 to = PlaceOf(step + 1);
        if (step + 1 == kLast) to.x = from.x;   // The last one is wide.
        Picture& link = ladder->Add<Picture>("link");
        link.SetPicture({"ui/plain"});
        link.anchor = {0.5f, 1};
        link.position = (from + to) * 0.5f;
        // The added width lets links meet in full corners: two boxes side by side get 172 + 20 by
        // 20, two above each other 20 by 168 + 20.
        link.size = {std::abs(to.x - from.x) + kLinkWidth, std::abs(to.y - from.y) + kLinkWidth};
        links_.push_back(link);
    }
    for (int step = 0; step <= kLast; ++step) {
        Component& box = ladder->Spawn(step == kLast ? "ladder_top" : "ladder_step");
        box.anchor = {0.5f, 1};
        box.position = PlaceOf(step);
        boxes_.push_back(box);
        const auto rewards = BrainMaster::RewardsOf(step);
        if (step < kLast) {
            box.Find<Picture>("icon")->SetPicture({PictureOf(rewards.front())});
            box.Find<Label>("amount")->SetText(AmountOf(rewards.front()));
            continue;
        }
        for (const BrainMaster::Reward& reward : rewards) {
            Component& content = *box.Find("content");
            Picture& icon = content.Add<Picture>("icon");
            icon.SetPicture({PictureOf(reward)});
            icon.size = {54, 54};
            Label& amount = content.Add<Label>("amount");
            amount.fontSize = 36;
            amount.font = Label::Font::Black;
            amount.color = Colors::Ink;
            amount.SetText(AmountOf(reward));
        }
    }
}

void BrainMasterDialog::ShowSteps() {
    const int now = BrainMaster::Step();
    for (int step = 0; step < BrainMaster::kSteps; ++step) {
        Component& box = *boxes_[step];
        const bool isDone = step < now, isLast = step == BrainMaster::kSteps - 1;
        if (!isLast) {
            box.Find<Picture>("box")->SetPicture({isDone        ? "ui/step_done"
                                                  : step == now ? "ui/step_now"
                                                                : "ui/step_open"});
            // There is one link fewer than boxes, so the last box must stay out of this branch.
            links_[step]->color = isDone ? kWalked : kAhead;
        }
        box.Find("glow")->SetActive(step == now);
        box.Find("content")->SetActive(!isDone);
        box.Find("check")->SetActive(isDone);
        box.Find("progress")->SetActive(step == now);
        if (step == now) box.Find<Slider>("bar")->SetValue(0);   // It fills from there.
    }
    int missing = 0;
    BrainMaster::GetNumBrainMasterCanClaim(&missing);
    message->SetText(now < BrainMaster::kSteps
                         ? Text(DataMultiLanguage::Get("brainMasterMessage", missing))
                         : Text::Key("brainMasterReset"));
}

Routine BrainMasterDialog::Climb() {
    co_await Seconds(ShowingSeconds());
    if (Prefs::FirstShowBrainMaster < kGuideSeen) {
        // Noted before the guide opens, so stopping the routine while it waits doesn't bring the
        // guide back.
        Prefs::FirstShowBrainMaster = kGuideSeen;
        auto& dialogs = *DialogController::instance;
        Dialog& guide = dialogs.GetDialog("brain_master_guide");
        dialogs.ShowDialog(guide, DialogShow::OVER_CURRENT);
        co_await Gone(guide);
    }
    while (BrainMaster::Step() < BrainMaster::kSteps) {
        Component& box = *boxes_[BrainMaster::Step()];
        auto& bar = *box.Find<Slider>("bar");
        const float share = static_cast<float>(BrainMaster::Words()) /
                            static_cast<float>(BrainMaster::CurrentTargetBrainMaster());
        // Words beyond the target would overfill the bar: 30 of 20 gives a share of 1.5, drawn as
        // 1.
        ValueTo(bar, 0, std::min(share, 1.0f), kFills,
                [&bar](float value) { bar.SetValue(value); });
        co_await Seconds(kFills);
        // Not reached: the bar stays at its share, and the climb is over until a new day starts
        // another.
        if (!ClaimStep()) co_return;
        Sound::Play(Sound::Others::Confetti);
        confetti->SetWorldPosition(box.WorldPosition());
        confetti->Play();
        // The reward may be doubled words, whose label would otherwise lag up to a second.
        CountTime();
        ShowSteps();
        PunchScale(box, 0.15f, 0.4f, 4);
        co_await Seconds(kPaid);
    }
}

bool BrainMasterDialog::ClaimStep() {
    // Read before the claim, which moves the ladder on; the rewards fly from the box just climbed.
    const int step = BrainMaster::Step();
    const std::vector<int> tickets = BrainMaster::Claim();
    for (int ticket : tickets)
        if (ticket) MonoUtils::MoveReward(ticket, {.from = boxes_[step]->WorldPosition()});
    // A ticket of 0 flies nothing, yet the step still counts as claimed.
    return !tickets.empty();
}

void BrainMasterDialog::CountTime() {
    timeText->SetText(TimeText::FormatTimeEndDefaut(AchievementController::SecondsToNextDay()));
    const int left = BrainMaster::SecondsOfDoubling();
    labelX2->SetActive(left > 0);
    // Whole minutes are rounded down, so 125 seconds read as 2; below 60 the seconds are shown.
    labelX2->SetText(left >= 60 ? DataMultiLanguage::Get("brainMaster_minutes", left / 60)
                                : DataMultiLanguage::Get("brainMaster_seconds", left));
}
