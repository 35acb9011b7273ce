#include "game/level_flow/level_items.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/play/cell.h"
#include "game/play/word_region.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"

SCENE_CLASS(LevelItems, Component, beeButton, numbeeText, introRewardInCell, arrowRewardInCell)

namespace {

constexpr int kBeesFromLevel = 20;
constexpr int kBeeVideosAfterLevel = 36;
constexpr int kSquirrelLevels[] = {31, 32, 33};   // And each tenth one from 40 on.

}   // namespace

bool LevelItems::HasBee(int level) {
    const bool free = Prefs::TimeLimitedFirefly.Get() > Clock::Now();
    return (free || CurrencyController::GetBee() >= 1) && level >= kBeesFromLevel;
}

bool LevelItems::HasSquirrel(int level) {
    return Prefs::IsLastLevel() &&
           (std::ranges::find(kSquirrelLevels, level) != std::end(kSquirrelLevels) ||
            (level >= 40 && level % 10 == 0));
}

void LevelItems::SetNumBee(bool activeIcon, bool hasAnimation) {
    numbeeText->SetText(std::to_string(CurrencyController::GetBee()));
    KillTweens(*beeButton);
    beeButton->scale = {1, 1};
    beeButton->SetActive(activeIcon || hasAnimation);
    if (!hasAnimation) return;
    ScaleTo(*beeButton, 0, 0.3f).With(Ease::InBack).After(1).Then([this] { beeButton->Hide(); });
}

void LevelItems::CheckRewardEndlevelHasValueBee(int level) {
    IsEarnedBeeEndLevel = Prefs::IsLastLevel() && level > kBeeVideosAfterLevel &&
                          CUtils::GetLevelVideoRewardBee() == level;
}

void LevelItems::AddAcorn(int value) {
    CUtils::SetScoreThisLevel(CUtils::GetScoreThisLevel() + value);
}

void LevelItems::ShowReward5SInCell(Cell& cell) {
    cellHasReward_ = cell;
    After(0.3f, [this] {
        introRewardInCell->Hide();
        ChangingStateCell();
    });
}

void LevelItems::ShowIntroReward5S(Cell& cell) {
    cellHasReward_ = cell;
    After(0.5f, [this] {
        if (!cellHasReward_ || cellHasReward_->IsShown()) return;
        cellHasReward_->Raise(Layer::UI, 15);
        ChangingStateCell();
        introRewardInCell->Show();
        FadeTo(*introRewardInCell, 0, 0.25f).From();
        arrowRewardInCell->SetWorldPosition(cellHasReward_->WorldPosition() + Vec2{52, -52});
        MoveTo(*arrowRewardInCell, arrowRewardInCell->position + Vec2{10, -10}, 0.45f)
            .With(Ease::InOutSine)
            .Repeat(-1, true);
    });
}

void LevelItems::HideIntrolRewardInCell() {
    if (cellHasReward_) cellHasReward_->PutBack();
    introRewardInCell->Hide();
}

void LevelItems::ShowHintRewardInCell() {
    if (!cellHasReward_) return;
    cellHasReward_->ShowAnswer(0);
    HideIntrolRewardInCell();
    cellHasReward_->Board().CheckGameComplete();
}

void LevelItems::ChangingStateCell() {
    if (cellHasReward_ && !cellHasReward_->IsShown()) cellHasReward_->ToggleAdsInCell(false);
}
