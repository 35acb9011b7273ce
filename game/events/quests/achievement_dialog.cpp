/*
 * Shows the day's quests and the one-time ones on two tabs of a panel. OnStart fills both and
 * hooks up the tabs, the change of day and the countdown. Begin then waits for the dialog to
 * appear, may show the guide or swap the tab, and starts a Play routine for each active card.
 * RefreshQuestNewDay stops those routines through playing_ before the cards turn to new quests.
 * Tab changes rely on the two heights measured in OnStart.
 */
#include "game/events/quests/achievement_dialog.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "game/analytics/analytics_events.h"
#include "game/events/achievement_controller.h"
#include "game/events/quests/lifetime_quests.h"
#include "game/events/quests/quest_card.h"
#include "game/locale/time_text.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/state/prefs_quests.h"
#include "game/ui/mono_utils.h"
#include "game/ui/sound.h"

SCENE_CLASS(AchievementDialog, Dialog, dailyButton, lifetimeButton, dailyPanel, lifetimePanel,
            timeText, sliderAllTasks, progressAllTasks, timeLimitedFirefly, itemsDaily)

namespace {

using Quests = AchievementController;

constexpr float kAllTasks = 0.5f;   // Seconds, as are the next ones.
constexpr float kPaid = 0.9f;
constexpr float kBetweenCards = 0.1f;
constexpr float kBeforeLifetime = 0.6f;

constexpr float kSwipe = 50;
constexpr float kLifetimeFrom = 218;   // Of the first card's middle, below the panel's edge.
constexpr float kLifetimeStep = 218;
constexpr float kBelowLast = 134;

Ref<Dialog> OpenAbove(std::string_view layout) {
    auto& dialogs = *DialogController::instance;
    Dialog& dialog = dialogs.GetDialog(layout);
    dialogs.ShowDialog(dialog, DialogShow::OVER_CURRENT);
    return dialog;
}

}   // namespace

void AchievementDialog::OnStart() {
    Dialog::OnStart();
    panelHeight_ = panel->size.y;
    Analytics::ViewQuest();
    for (bool isDaily : {true, false}) {
        Listen((isDaily ? dailyButton : lifetimeButton)->changed, [this, isDaily](bool on) {
            if (on) MoveToPanel(isDaily);
        });
    }
    Listen(Quests::onDayEnds, [this] { ClaimAll(); });
    Listen(Quests::onNewDay, [this] { RefreshQuestNewDay(); });
    CallEvery("CountdownTime", 0, 1, [this] { CountdownTime(); });
    ShowDay();
    ShowLifetime();
    const auto kinds = Quests::GetTaskInProgress();
    for (size_t i = 0; i < itemsDaily.size(); ++i) {
        itemsDaily[i]->SetActive(i < kinds.size());
        if (i < kinds.size()) itemsDaily[i]->ShowQuest(kinds[i]);
    }
    Run(Begin());
}

// An automatic opening skips the guide and leaves its pref set, so a later one that isn't
// automatic still shows it.
Routine AchievementDialog::Begin() {
    co_await Seconds(ShowingSeconds());
    // Kept in a local, since the pref is cleared below and the second test needs the old answer.
    const bool isFirst = Prefs::FirstShowGuideOpenQuest;
    if (isFirst && !Prefs::IsAutoOpenQuest) {
        Prefs::FirstShowGuideOpenQuest = false;
        co_await Gone(OpenAbove("quest_guide"));
    }
    // Who has just read about the day's quests wants to see them.
    if (!isFirst && !Quests::CanClaimDailyQuest() && Quests::NumberItemIsClaim() > 0) {
        co_await Seconds(kBeforeLifetime);   // The day's quests are seen first.
        MoveToPanel(false);
    }
    for (auto& card : itemsDaily)
        if (card->ActiveSelf()) playing_.push_back(Run(Play(card)));
}

// Each round pays a single step, so a quest that has passed several pays them in turn, with the
// card growing in between. The routine ends when ClaimStep has nothing to give. Without a next
// quest the card turns to its own kind again.
Routine AchievementDialog::Play(Ref<QuestCard> card) {
    for (;;) {
        co_await card->Grow();
        const auto claim = Quests::ClaimStep(card->kind);
        if (!claim) co_return;
        card->OpenGift();
        Sound::Play(Sound::Others::OpenGift);
        MonoUtils::MoveReward(claim->ticket, {.from = card->gift->WorldPosition()});
        ShowDay();
        co_await Seconds(kPaid);
        if (claim->completesDay) {
            Sound::Play(Sound::Others::SpinFinish);
            co_await Gone(OpenAbove("quest_done"));
        }
        co_await card->Turn(claim->next.value_or(card->kind));
    }
}

// The count is capped at kStepsADay, so the text can't read above full. It changes at once, while
// the bar runs on from where it stands.
void AchievementDialog::ShowDay() {
    const int claims = std::min(Prefs::QuestClaimInDay.Get(), Quests::kStepsADay);
    ValueTo(*sliderAllTasks, sliderAllTasks->Value(), static_cast<float>(claims), kAllTasks,
            [this](float value) { sliderAllTasks->SetValue(value); });
    progressAllTasks->SetText(Join(claims, '/', Quests::kStepsADay));
}

void AchievementDialog::CountdownTime() {
    timeText->SetText(TimeText::FormatTimeEndDefaut(Quests::SecondsToNextDay()));
    const int free = Quests::SecondsOfFreeBees();
    timeLimitedFirefly->SetActive(free > 0);
    // Put together digit by digit to keep the zeros: 754 seconds give 12:34, and 65 give 01:05.
    timeLimitedFirefly->SetText(Join(free / 600, free / 60 % 10, ':', free % 60 / 10, free % 10));
}

// Pays whatever is reached without waiting for bars or gifts. The inner loop relies on ClaimStep
// using up a step with every call.
void AchievementDialog::ClaimAll() {
    for (const auto& card : itemsDaily)
        while (const auto claim = Quests::ClaimStep(card->kind))
            MonoUtils::MoveReward(claim->ticket, {.from = card->gift->WorldPosition()});
}

void AchievementDialog::RefreshQuestNewDay() {
    for (RoutineId card : std::exchange(playing_, {}))   // Or yesterday's quests would come back.
        Stop(card);
    const auto kinds = Quests::GetTaskInProgress();
    for (size_t i = 0; i < std::min(kinds.size(), itemsDaily.size()); ++i) {
        QuestCard& card = *itemsDaily[i];
        // The cards turn one after another, at 0, 0.1, 0.2 seconds and so on. The kind is copied
        // because the local list is gone by then.
        card.After(kBetweenCards * static_cast<float>(i),
                   [&card, kind = kinds[i]] { card.Run(card.Turn(kind)); });
    }
    ShowDay();
}

void AchievementDialog::ShowLifetime() {
    for (Component* card : lifetimePanel->Children())
        card->Destroy();
    std::vector<const LifetimeQuest*> quests;
    for (const LifetimeQuest& quest : LifetimeQuest::All())
        if (quest.isPossible() || quest.isDone() || quest.isClaimed()) quests.push_back(&quest);
    // Claimed quests sink to the end; the stable partition keeps the table's order within both
    // groups.
    std::ranges::stable_partition(quests, [](auto* quest) { return !quest->isClaimed(); });
    float y = -kLifetimeFrom;
    for (const LifetimeQuest* quest : quests) {
        Component& card = lifetimePanel->Spawn("lifetime_card");
        card.anchor = {0.5f, 1};
        card.position.y = y;
        y -= kLifetimeStep;
        const bool isClaimed = quest->isClaimed(), isDone = quest->isDone();
        card.Find<Picture>("icon")->SetPicture({quest->picture});
        card.Find<Label>("title")->SetKey(quest->title);
        card.Find<Label>("reward")->SetText(Join(quest->coins));
        card.Find("tick")->SetActive(isClaimed);
        auto& go = *card.Find<Button>("doButton");
        go.SetActive(!isDone && !isClaimed);
        go.SetClick(*this, quest->go);
        auto& take = *card.Find<Button>("claimButton");
        take.SetActive(isDone && !isClaimed);
        take.SetClick(*this, [this, quest, &take] {
            MonoUtils::MoveReward(quest->Claim(), {.from = take.WorldPosition()});
            Quests::UpdateNumAchievement();
            // Last, because it destroys the card that holds the button. The quest pointer stays
            // good, as it points into a static table.
            ShowLifetime();
        });
    }
    // By now y is one step past the last card. With two cards at -218 and -436 it ends at -654, so
    // the height is 654 - 218 + 134 = 570, which is 134 below the last middle.
    lifetimeHeight_ = -y - kLifetimeStep + kBelowLast;
}

void AchievementDialog::MoveToPanel(bool isDaily) {
    Sound::Play(isDaily ? Sound::Others::PageSwipeLeft : Sound::Others::PageSwipeRight);
    dailyButton->SetOn(isDaily);
    lifetimeButton->SetOn(!isDaily);
    dailyPanel->SetActive(isDaily);
    lifetimePanel->SetActive(!isDaily);
    const float before = panel->size.y;
    panel->size.y = isDaily ? panelHeight_ : lifetimeHeight_;
    // A change of height acts on both edges, so the panel moves by half of it: from 900 to 570 it
    // goes up 165, and its top stays 450 above the old middle.
    panel->position.y += (before - panel->size.y) / 2;   // Its upper edge stays.
}

// A press toggles the preview of the card under it and closes the others.
void AchievementDialog::OnPress(const Pointer& pointer) {
    for (auto& card : itemsDaily)
        card->ShowPreview(card->Active() && card->Covers(pointer.position) &&
                          !card->preview->ActiveSelf());
}

void AchievementDialog::OnDragEnd(const Pointer& pointer) {
    const Vec2 way = pointer.position - pointer.start;
    // A swipe must go more than 50 sideways and further than up or down: (60, 20) counts, (60, 80)
    // doesn't.
    if (std::abs(way.x) <= std::max(kSwipe, std::abs(way.y))) return;
    if (dailyPanel->ActiveSelf() != (way.x > 0)) MoveToPanel(way.x > 0);
}

void AchievementDialog::Close() {
    Dialog::Close();
    Prefs::IsFirstTimeOpenQuest = false;
    Prefs::IsAutoOpenQuest = false;
    Quests::UpdateNumAchievement();
}
