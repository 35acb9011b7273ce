/*
 * Decides by level number which levels get bees or a squirrel, and keeps the small counters beside
 * the board. Things found are added to stored values at once, while their counters follow after a
 * delay, when the flight or the bubble is over. The kCounted table ties each badge to its counter
 * and its stored number, and the methods for event items look everything up there. A listener
 * connected at program start plans the next video that pays bees.
 */
#include "game/level_flow/level_items.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/analytics/analytics_online.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_harvest_controller.h"
#include "game/online/tournament_controller.h"
#include "game/play/board_model.h"
#include "game/play/items/icon_event.h"
#include "game/play/solved_level.h"
#include "game/state/const.h"
#include "game/state/currency_controller.h"
#include "game/state/cutils_offers.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_garden.h"
#include "game/state/prefs_online.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_quests.h"
#include "game/ui/resolution_fixed3d.h"

SCENE_CLASS(LevelItems, Component, beeButton, numbeeText, iconEventRight, iconEventLeftButterGarden,
            iconEventLeftButterflyTourmament)

namespace {

constexpr int kBeeVideosAfterLevel = 36;
constexpr float kWordLeaves = 0.5f;   // Seconds until the bubble gives room.
constexpr float kItemFlies = 0.5f;    // Seconds from its square to the counter.
constexpr int kFirstSquirrels = 3;    // On levels in a row; then one comes every ten levels.

// What events lay on squares, and how much of it this level has brought.
struct Counted {
    TypeCell badge;
    Ref<IconEvent> LevelItems::*counter;
    const Pref<int>& inLevel;
};
constexpr Counted kCounted[] = {
    {TypeCell::BUTTER_GARDEN, &LevelItems::iconEventLeftButterGarden, Prefs::NumTakeCocoonInLevel},
    {TypeCell::BUTTERFLY_TOURNAMENT, &LevelItems::iconEventLeftButterflyTourmament,
     Prefs::NumTakeButterflyTournamentInLevel},
};

// Each such video offers the next one three levels on.
[[maybe_unused]] const int kListening =
    SolvedLevel::onAdvanced.Connect([](Position level, bool newest) {
        // Index counts from 0 and level numbers from 1. After level 40, with index 39, the stored
        // number becomes 43. Replayed levels change nothing.
        if (newest && LevelItems::VideoPaysBees(level.Index() + 1))
            CUtils::SetLevelVideoRewardBee(level.Index() + 4);
    });

}   // namespace

void LevelItems::Arrange() {
    beeButton->position.x = ResolutionFixed3D::Column();
}

bool LevelItems::VideoPaysBees(int level) {
    // The stored number must match exactly, so a level passed without moving it on would end the
    // chain.
    return level > kBeeVideosAfterLevel && CUtils::GetLevelVideoRewardBee() == level;
}

bool LevelItems::HasBee(int level) {
    const bool free = Prefs::TimeLimitedFirefly.SecondsLeft() > 0;
    // While the time-limited offer runs, a player without bees has one, too; the starting level
    // holds for both.
    return (free || CurrencyController::GetBee() >= 1) && level >= Const::LEVEL_START_BEE;
}

bool LevelItems::HasSquirrel(int level) {
    const int since = level - Const::LEVEL_START_SQUIRREL;
    // The first three levels from the start have since at 0, 1 and 2. After those the level number
    // itself must be a multiple of the loop, not its distance from the start.
    return Prefs::IsLastLevel() && since >= 0 &&
           (since < kFirstSquirrels || level % Const::LEVEL_LOOP_SQUIRREL == 0);
}

void LevelItems::SetNumBee(bool activeIcon, bool hasAnimation) {
    numbeeText->SetText(std::to_string(CurrencyController::GetBee()));
    // An earlier call may have left a shrinking button that is about to hide; it is stopped and
    // set to full size first.
    KillTweens(*beeButton);
    beeButton->scale = {1, 1};
    // With an animation the button is shown even if activeIcon is false, since it needs to be seen
    // before it shrinks away.
    beeButton->SetActive(activeIcon || hasAnimation);
    if (!hasAnimation) return;
    ScaleTo(*beeButton, 0, 0.3f).With(Ease::InBack).After(1).Then([this] { beeButton->Hide(); });
}

void LevelItems::CheckRewardEndlevelHasValueBee(int level) {
    // Kept from the start of the level, because the listener above moves the stored number on when
    // the level is passed. Asked after that, VideoPaysBees would say no for this level.
    IsEarnedBeeEndLevel = Prefs::IsLastLevel() && VideoPaysBees(level);
}

void LevelItems::AddAcorn(int value) {
    CUtils::SetScoreThisLevel(CUtils::GetScoreThisLevel() + value);
    After(kWordLeaves, [this] {
        // Reads the stored sum when the bubble appears, so acorns added during the wait are in it.
        iconEventRight->SetValue(CUtils::GetScoreThisLevel());
        iconEventRight->Show();
    });
}

bool LevelItems::IsLeftPlaceTaken() const {
    return beeButton->ActiveSelf() || std::ranges::any_of(kCounted, [this](const Counted& kind) {
               return (this->*kind.counter)->IsShown();
           });
}

void LevelItems::ShowAcorn() {
    iconEventRight->autoHide = false;
    // Adding nothing still shows the bubble with the stored sum, after the usual delay.
    AddAcorn(0);
}

Component* LevelItems::ShowItemCounter(TypeCell badge) {
    auto kind = std::ranges::find(kCounted, badge, &Counted::badge);
    // The caller gets null before anything is hidden, so an unknown badge leaves the left place as
    // it was.
    if (kind == std::end(kCounted)) return nullptr;
    IconEvent& counter = *(this->*kind->counter);
    beeButton->Hide();
    for (const Counted& other : kCounted)   // They take turns.
        if (&other != &*kind) (this->*other.counter)->Hide();
    counter.SetValue(kind->inLevel);
    counter.Show();
    return &counter;
}

void LevelItems::AddItem(TypeCell badge) {
    auto kind = std::ranges::find(kCounted, badge, &Counted::badge);
    if (kind == std::end(kCounted)) return;
    if (badge == TypeCell::BUTTERFLY_TOURNAMENT) TournamentController::AddItem(1);
    ++kind->inLevel;
    if (badge == TypeCell::BUTTER_GARDEN) {
        ButterfliesGardenController::UpdateCocoonCollect(1);
    } else {
        // The table has two kinds, so what gets here is the tournament's. A third kind would need
        // its own branch.
        Analytics::CollectToken(Prefs::NumItemTournament - Prefs::NumKeyTournament -
                                ButterflyHarvestController::GetButterflyWordHarvested());
    }
    // kind points into a constant table, so it stays valid until the delayed call.
    After(kItemFlies, [this, kind] { (this->*kind->counter)->SetValue(kind->inLevel); });
}
