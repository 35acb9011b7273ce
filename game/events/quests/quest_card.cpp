/*
 * Draws one daily quest and animates its progress, gift, turn and preview. `ShowQuest` sets `kind`
 * and draws the bar at the progress last seen; `Grow` then reads `kind`, marks the progress as
 * seen and runs the bar up to it. Called the other way round, the bar would have nothing left to
 * grow.
 */
#include "game/events/quests/quest_card.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/slider.h"
#include "game/events/quests/daily_quest.h"
#include "game/locale/data_multi_language.h"
#include "game/state/cutils_quests.h"

SCENE_CLASS(QuestCard, Component, icon, title, bar, progressText, gift, glow, rewardText, tickIcon,
            preview, hint)

namespace {

constexpr float kGrows = 0.9f;   // Seconds, as are the next ones.
constexpr float kTurns = 0.18f;
constexpr float kPreview = 0.25f;

}   // namespace

void QuestCard::ShowQuest(QuestEventDaily newKind) {
    kind = newKind;
    // A `Grow` tween still running holds the former quest and would keep writing its numbers over
    // the new ones.
    KillTweens(*bar);
    const AchievementController::Quest quest = AchievementController::Get(kind);
    const DailyQuest& look = DailyQuest::Of(kind);
    icon->SetPicture({look.picture});
    icon->color = look.color;
    title->SetText(DataMultiLanguage::Get(look.title, quest.target));
    hint->SetKey(look.hint);
    rewardText->SetText(Join('x', quest.coins));
    gift->SetPicture({"ui/day_gift_1"});
    gift->SetActive(!quest.isUsedUp);
    tickIcon->SetActive(quest.isUsedUp);
    glow->Hide();
    bar->max = static_cast<float>(quest.target);
    ShowBar(static_cast<float>(quest.isUsedUp ? quest.target : quest.seen), quest);
}

void QuestCard::ShowBar(float value, const AchievementController::Quest& quest) {
    // The text takes whole steps while the bar moves smoothly: 4.7 of 5 reads 4/5 in amber, and 5
    // turns it green.
    const int shown = std::min(static_cast<int>(value), quest.target);
    bar->SetValue(value);
    static_cast<Picture&>(*bar->bar).SetPicture(
        {shown >= quest.target ? "ui/progress_green" : "ui/progress_amber"});
    progressText->SetText(Join(shown, '/', quest.target));
}

Routine QuestCard::Grow() {
    // Copied before `Seen` is called, so that `quest.seen` still holds the old value, where the
    // bar starts.
    const AchievementController::Quest quest = AchievementController::Get(kind);
    AchievementController::Seen(kind);
    // Progress may pass the target: 7 of 5 grows to 5 only.
    const int to = std::min(quest.progress, quest.target);
    if (quest.isUsedUp || quest.seen >= to) {
        ShowBar(static_cast<float>(to), quest);
        co_return;
    }
    // `ShowBar` cuts the value down to a whole number, so a float that ends at 2.9999 would read
    // 2; the small addition lifts it to 3.
    ValueTo(*bar, static_cast<float>(quest.seen), static_cast<float>(to), kGrows,
            [this, quest](float value) { ShowBar(value + 0.001f, quest); });
    co_await Seconds(kGrows);
}

void QuestCard::OpenGift() {
    gift->SetPicture({"ui/day_gift_1_open"});
    PunchScale(*gift, 0.3f, 0.4f, 5);
    glow->Show();
    FadeTo(*glow, 0, kPreview).From();
}

Routine QuestCard::Turn(QuestEventDaily newKind) {
    ScaleTo(*this, {1, 0}, kTurns).With(Ease::InQuad);
    co_await Seconds(kTurns);
    // Swapped while the card has no width, so the change of content isn't seen.
    ShowQuest(newKind);
    ScaleTo(*this, {1, 1}, kTurns).With(Ease::OutBack);
    co_await Seconds(kTurns);
}

void QuestCard::ShowPreview(bool shown) {
    // Asking again for the state it has must not start the animation anew.
    if (shown == preview->ActiveSelf()) return;
    KillTweens(*preview);
    if (shown) {
        preview->Show();
        // An animation killed halfway leaves a smaller scale, and the tween below needs the full
        // one to end at.
        preview->scale = {1, 1};
        ScaleTo(*preview, 0, kPreview).From().With(Ease::OutBack);
    } else {
        preview->Hide();
    }
}
