/*
 * Writes a date on a calendar leaf, as the month's name and the number of the day.
 */
#include "game/daily/day_leaf.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "game/daily/daily_challenge_controller.h"

SCENE_CLASS(DayLeaf, Picture, monthText, dayText)

void DayLeaf::SetDate(DateTime date) {
    monthText->SetText(DailyChallengeController::GetMonthName(date.Month()));
    dayText->SetText(Join(date.Day()));
}
