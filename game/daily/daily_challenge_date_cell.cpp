/*
 * Dresses one calendar button by the record of its day and by today's date. `Init` settles colour,
 * face and marks; `Select` and `PopTick` only change what it has set up.
 */
#include "game/daily/daily_challenge_date_cell.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "game/daily/daily_challenge_data.h"
#include "game/ui/colors.h"

SCENE_CLASS(DailyChallengeDateCell, Button, playingImage, selectedFrame, tick)

namespace {

constexpr Color kSolved = Color::Hex(0xFFFFFF);
constexpr Color kOpen = Colors::Ink;
constexpr Color kToday = Colors::Green;
constexpr Color kToCome = Color::Hex(0xB9A98D);
constexpr float kBarsRoom = 9;   // The number moves up for the bar of a begun day.

constexpr float kBeforeTick = 0.5f;   // Seconds; the calendar has come.
constexpr float kTickPops = 0.5f;

}   // namespace

void DailyChallengeDateCell::Init(const DailyChallengeDayData& day, DateTime today) {
    date_ = day.Date();
    const bool isToCome = date_ > today;
    // Needs a '1' in the board of the present language. A stored board without one looks merely
    // open here, though the dialog already offers to continue it.
    const bool isBegun = !day.c && day.GetDataLevel().find('1') != std::string::npos;
    if (!isToCome) SetFace(day.c ? "ui/day_solved" : "ui/day_open");
    SetText(Join(date_.Day()));
    textColor = isToCome ? kToCome : day.c ? kSolved : date_ == today ? kToday : kOpen;
    interactable = !isToCome;
    // Added to the padding there is, so `Init` is to run once for a cell.
    if (isBegun) padding.bottom += kBarsRoom;
    playingImage->SetActive(isBegun);
    tick->SetActive(day.c);
}

void DailyChallengeDateCell::Select(bool chosen) {
    selectedFrame->SetActive(chosen);
}

void DailyChallengeDateCell::PopTick() {
    // Grows from nothing to the tick's own scale. `Init` must have shown the tick first, which it
    // does for a completed day.
    ScaleTo(*tick, 0, kTickPops).From().With(Ease::OutBack).After(kBeforeTick);
}
