/*
 * Shows the stock of hints, or their price when there are none, and hands a click to the current
 * board. The numbers follow any booster change, while the button's visibility is only settled when
 * InitToastLock runs.
 */
#include "game/level_flow/booster_bar.h"

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/play/board_base.h"
#include "game/play/hint.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/prefs_boosters.h"

SCENE_CLASS(BoosterBar, Component, buttonHint, lampHint, numHint, numGoldHint, OnHintClick)

namespace {

constexpr int kHintFromLevel = 3;

}   // namespace

void BoosterBar::OnStart() {
    numGoldHint->SetAmount(Join(Const::HINT_COST));
    Listen(Prefs::onBoosterChanged,
           [this](const Prefs::BoosterChange&) { RefressNumBerAllItem(); });
    RefressNumBerAllItem();
    InitToastLock();
}

void BoosterBar::InitToastLock() {
    // With GetLevelMaxReached() at 2 this is 3 >= 3 and the button shows; at 1 it stays hidden.
    buttonHint->SetActive(ConfigController::GetLevelMaxReached() + 1 >= kHintFromLevel);
}

void BoosterBar::RefressNumBerAllItem() {
    const int hints = Prefs::numHint + Prefs::AcornNumHintEarn;
    numHint->SetText(std::to_string(hints));
    numHint->SetActive(hints > 0);
    numGoldHint->SetActive(hints <= 0);
}

void BoosterBar::OnHintClick() {
    if (BoardBase::current) BoardBase::current->HintClick();
}
