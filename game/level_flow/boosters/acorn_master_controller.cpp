#include "game/level_flow/boosters/acorn_master_controller.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/level_flow/boosters/booster.h"
#include "game/state/cutils.h"
#include "game/state/cutils_quests.h"

SCENE_CLASS(AcornMasterItemShowTime, Behaviour)

namespace {

struct Timed {
    ItemName booster;
    std::string (*end)();
    void (*setEnd)(const std::string& time);
};
constexpr Timed kTimed[] = {
    {ItemName::HINT, CUtils::GetDateTimeAcornUsingHint, CUtils::SetDateTimeAcornUsingHint},
    {ItemName::PICK_UP, CUtils::GetDateTimeAcornUsingPickUp, CUtils::SetDateTimeAcornUsingPickUp},
    {ItemName::FLASH, CUtils::GetDateTimeAcornUsingPowUp, CUtils::SetDateTimeAcornUsingPowUp},
};

}   // namespace

void AcornMasterController::AddTimeAcornItem(ItemName booster, int minutes) {
    const auto timed = std::ranges::find(kTimed, booster, &Timed::booster);
    if (timed == std::end(kTimed)) return;
    timed->setEnd(CUtils::ConvertDateTimeToString(Clock::Now().AddMinutes(minutes)));
}

double AcornMasterController::SecondsLeft(ItemName booster) {
    const auto timed = std::ranges::find(kTimed, booster, &Timed::booster);
    const DateTime now = Clock::Now();
    const double left =
        CUtils::ConvertStringToDateTime(timed->end()).value_or(now).SecondsSince(now);
    const Pref<int>& earned = Booster::Of(booster).earned;
    if (left <= 0 && earned > 0) earned = 0;
    return left;
}

void AcornMasterController::CheckOffItem() {
    for (const Timed& timed : kTimed)
        SecondsLeft(timed.booster);
}

// In English whatever the language.
std::string AcornMasterController::FomatTime_2(double seconds) {
    struct Unit {
        int seconds;
        std::string_view name;
    };
    constexpr Unit kUnits[] = {{86'400, " day"}, {3600, " hour"}, {60, " min"}};
    for (const Unit& unit : kUnits) {
        const int count = static_cast<int>(seconds) / unit.seconds;
        if (count > 0) return Join(count, unit.name, count == 1 ? "" : "s");
    }
    return "1 min";
}

void AcornMasterItemShowTime::ShowTimeByEvent(ItemName booster) {
    CancelCalls("Tell");
    const bool any =
        Booster::Of(booster).earned > 0 && AcornMasterController::SecondsLeft(booster) > 0;
    Owner().SetActive(any);
    if (any) CallEvery("Tell", 0, 1, [this, booster] { Tell(booster); });
}

// The button hears of those that lapse, and hides this.
void AcornMasterItemShowTime::Tell(ItemName booster) {
    const double left = AcornMasterController::SecondsLeft(booster);
    if (left > 0) Owner().Get<Plate>()->SetText(AcornMasterController::FomatTime_2(left));
}
