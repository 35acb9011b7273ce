/*
 * Stores an end time as text for three boosters and empties their earned stock once that time is
 * over. No clock runs in the background: the stock lapses when SecondsLeft is asked, be it by
 * CheckOffItem or by the label's repeated Tell. AddTimeAcornItem sets only the time; it leaves the
 * stock alone.
 */
#include "game/level_flow/boosters/acorn_master_controller.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/ui/plate.h"
#include "game/level_flow/boosters/booster.h"
#include "game/locale/data_multi_language.h"
#include "game/state/currency_kinds.h"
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
    // Boosters without a row in the table have no end time, so the call does nothing for them.
    if (timed == std::end(kTimed)) return;
    // Replaces the stored end and doesn't extend it: 30 minutes given while 50 are left leave 30.
    timed->setEnd(CUtils::ConvertDateTimeToString(Clock::Now().AddMinutes(minutes)));
}

double AcornMasterController::SecondsLeft(ItemName booster) {
    // The booster must have a row in kTimed, as the result is used without a check.
    const auto timed = std::ranges::find(kTimed, booster, &Timed::booster);
    const DateTime now = Clock::Now();
    // Text that can't be read as a time counts as now. That gives 0 seconds left, so the earned
    // ones lapse below.
    const double left =
        CUtils::ConvertStringToDateTime(timed->end()).value_or(now).SecondsSince(now);
    const Pref<int>& earned = Booster::Of(booster).earned;
    // Written only if there is something to take, so asking again after the end changes nothing.
    if (left <= 0 && earned > 0) earned = 0;
    return left;
}

void AcornMasterController::CheckOffItem() {
    for (const Timed& timed : kTimed)
        SecondsLeft(timed.booster);
}

std::string AcornMasterController::FomatTime_2(double seconds) {
    struct Unit {
        int seconds;
        std::string_view name;   // Of the text for one; an "s" more for several.
    };
    constexpr Unit kUnits[] = {
        {86'400, "booster_day"}, {3600, "booster_hour"}, {60, "booster_minute"}};
    // The largest unit that fits at least once wins, and the rest is dropped: 7300 seconds are 0
    // days, then 7300 / 3600 = 2, shown with "booster_hours".
    for (const Unit& unit : kUnits) {
        const int count = static_cast<int>(seconds) / unit.seconds;
        if (count > 0)
            return DataMultiLanguage::Get(count == 1 ? unit.name : Join(unit.name, 's'), count);
    }
    // Less than a minute is still told as one minute.
    return DataMultiLanguage::Get("booster_minute", 1);
}

void AcornMasterItemShowTime::ShowTimeByEvent(ItemName booster) {
    // Ends the repeated call of an earlier ShowTimeByEvent, which may have been for another
    // booster.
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
