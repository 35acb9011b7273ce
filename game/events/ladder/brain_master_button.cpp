/*
 * Turns the state of the word ladder into a button with a progress ring. Every change signal from
 * the ladder leads to a full redraw, and a button outside the win panel also redraws once a
 * second. On the win panel the words of the level are first held back from the ring, until
 * CountLevel releases them to be counted up.
 */
#include "game/events/ladder/brain_master_button.h"

#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/events/achievement_controller.h"
#include "game/events/ladder/brain_master.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/ui/colors.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(BrainMasterButton, Behaviour, isLevelEnd)

void BrainMasterButton::OnCreate() {
    Behaviour::OnCreate();
    Listen(static_cast<FeatureButton&>(Owner()).click, [] {
        DialogController::instance->ShowDialog(DialogType::BrainMaster,
                                               DialogShow::REPLACE_CURRENT);
    });
    Listen(BrainMaster::onChanged, [this] { Update(); });
    if (isLevelEnd) {
        gained_ = BrainMaster::WordsOfLevel();
    } else {
        Owner().Get<ProgressRing>()->timeLeft = AchievementController::SecondsToNextDay;
        CallEvery("CountTime", 1, 1, [this] { Update(); });   // The doubling ends.
    }
    Update();
}

void BrainMasterButton::Update() {
    auto& button = static_cast<FeatureButton&>(Owner());
    button.SetActive(BrainMaster::IsShown());
    const bool isDone = BrainMaster::Step() >= BrainMaster::kSteps;
    button.SetIcon(isDone ? "icons/check" : "icons/brain");
    button.icon->color = isDone ? Colors::Green : Color{};
    gained_ = std::min(gained_, BrainMaster::Words());   // A new day has taken them along.
    // With 12 words of which 5 are held back, the ring shows 7.
    Owner().Get<ProgressRing>()->Show(StateWith(BrainMaster::Words() - gained_));
}

void BrainMasterButton::CountLevel() {
    if (!Active() || gained_ == 0) return;
    // The exchange empties the held-back words, so a second call does nothing and later redraws
    // show the full count.
    Owner().Get<ProgressRing>()->Gain(std::exchange(gained_, 0), StateWith(BrainMaster::Words()));
}

ProgressRing::State BrainMasterButton::StateWith(int words) const {
    // A finished ladder has no further target to divide by, so the ring gets an empty state.
    if (BrainMaster::Step() >= BrainMaster::kSteps) return {};
    const int target = BrainMaster::CurrentTargetBrainMaster();
    std::string count;
    if (isLevelEnd)
        count = Join(std::max(words, 0), '/', target);
    else if (BrainMaster::SecondsOfDoubling() > 0)
        count = "2×";
    return {.share = static_cast<float>(words) / static_cast<float>(target),
            .gifts = BrainMaster::GetNumBrainMasterCanClaim(),
            .count = std::move(count)};
}
