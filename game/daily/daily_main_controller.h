#pragma once

#include "engine/core/date_time.h"
#include "game/level_flow/play_controller.h"

class DailyUIProcess;
class DailyWordRegion;

// The puzzle of one day. Every way out of it leads to the calendar.
class DailyMainController : public PlayController {
public:
    static inline Ref<DailyMainController> instance;

    Ref<DailyWordRegion> board;
    DateTime day;    // Its own: a calendar that opens over it may choose another one.
    int level = 0;   // In the folder of the player's language.

    static int LevelOf(DateTime date);
    void LoadCalendar() const;   // On the home screen, at this day.

    void OnCreate() override;
    void OnStart() override;
    int ReportedLevel() const override;   // Its day, counted from the first puzzle.
    void LeaveForHome(std::function<void(float seconds)> left) override;

protected:
    Routine BeginLevel() override;
    Routine EndLevel() override;
    void GoBack() override { LoadCalendar(); }

private:
    void NoteVisit() const;
};
