/*
 * Builds the page of one month and moves the border between its coloured and plain picture. Init
 * lays one cell per day into a grid and passes their clicks on with the date; Select and PopTick
 * later find cells by that date. ShowSolved turns a number of solved days into the visible part of
 * the coloured picture. Init adds to the cells without removing old ones, so call it once per
 * page.
 */
#include "game/daily/daily_calendar.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/daily/daily_challenge_data.h"
#include "game/daily/daily_challenge_date_cell.h"
#include "game/state/const_tables.h"

SCENE_CLASS(DailyCalendar, Component, onImage, offImage, edge, days)

namespace {

constexpr float kDaysForAllColors = 20;
constexpr float kColorsGrow = 1;   // Seconds.

constexpr int kColumns = 7;
constexpr float kColumn = 75;   // From one to the next.
// Months that touch six weeks stand closer.
struct Rows {
    float apart;
    float square;
};
constexpr Rows kFive{74, 60};
constexpr Rows kSix{62, 56};

}   // namespace

// Those of the first year serve all that have none of their own.
std::string DailyCalendar::PictureOf(DateTime month) {
    const auto path = [&month](int year) {
        return Join("DailyChallenge/MonthlyImage/", year, '/', month.Month());
    };
    const std::string own = path(month.Year());
    return Texture::Exists(own) ? own : path(Const::DATE_START_DAILY_CHALLENGE.Year());
}

void DailyCalendar::Init(const DailyChallengeMonthData& month) {
    const DateTime first = DateTime::Of(month.y, month.moy, 1), today = Clock::Now().Date();
    const std::string picture = PictureOf(first);
    onImage->SetPicture(picture);
    offImage->SetPicture(picture);
    AfterFrames(2, [first] {   // This one has enough to do.
        Texture::Prepare({PictureOf(first.AddMonths(-1)), PictureOf(first.AddMonths(1))});
    });

    // DayOfWeek has Sunday as 0, which becomes 6 here, and Monday becomes 0.
    const int before = (first.DayOfWeek() + 6) % kColumns;   // Monday comes first.
    const int count = DaysInMonth(month.y, month.moy);
    // Five rows hold 35 places. A month of 30 days that starts on a Saturday needs 5 + 30 and just
    // fits; starting on a Sunday it needs 36 and gets the closer rows.
    const Rows& rows = before + count > 5 * kColumns ? kSix : kFive;
    for (int i = 0; i < count; ++i) {
        const DateTime date = first.AddDays(i);
        const DailyChallengeDayData* stored = month.Find(date);
        auto& cell = days->Spawn<DailyChallengeDateCell>("daily_challenge_date_cell");
        const int place = before + i;
        // Columns run from -3 to 3 around the middle, so Thursday stands at 0. Place 9 is column 2
        // of row 1: one column left of the middle, at -75, and one row down.
        cell.position = {static_cast<float>(place % kColumns - kColumns / 2) * kColumn,
                         static_cast<float>(-(place / kColumns)) * rows.apart};
        // The squares differ in size between the two layouts, so the cell is scaled from its own
        // width.
        cell.scale = Vec2{rows.square, rows.square} / cell.size.x;
        cell.touchSize = rows.apart;
        cell.Init(stored ? *stored : DailyChallengeDayData(date), today);
        Listen(cell.click, [this, date] { onDayClicked(date); });
        cells_.push_back(cell);
    }
}

void DailyCalendar::Select(DateTime day) {
    for (auto& cell : cells_)
        cell->Select(cell->Date() == day);
}

void DailyCalendar::PopTick(DateTime day) {
    for (auto& cell : cells_)
        if (cell->Date() == day) cell->PopTick();
}

void DailyCalendar::ShowSolved(float from, float to, float delay) {
    // Shows the old state at once, or the page would stand with other colours during the delay.
    ShowColors(from);
    After(delay, [this, from, to] {
        ValueTo(*this, from, to, kColorsGrow, [this](float solved) { ShowColors(solved); });
    });
}

void DailyCalendar::ShowColors(float solved) {
    // With 5 solved days the part is 0.25, and the edge stands a quarter of the width left of the
    // middle. From 20 on it stays 1, and the edge is hidden, as it is at 0.
    const float part = std::min(solved / kDaysForAllColors, 1.0f);
    onImage->amount = part;
    edge->SetActive(part > 0 && part < 1);
    edge->position.x = (part - 0.5f) * onImage->Size().x;
}
