#pragma once

#include "engine/core/service.h"
#include "game/daily/daily_challenge_data.h"

// The calendar of daily puzzles: what the player did on each day, and which gifts of each month are
// claimed. Every change is written in its own frame.
class DailyChallengeController : public Service<DailyChallengeController> {
public:
    static inline DateTime IndexDayClick;                     // The day that is played next.
    static inline std::optional<DateTime> IndexDayComplete;   // Solved just now: to be celebrated.
    static inline DateTime IndexDayVideo;                     // Missed; the running video opens it.

    static int GetDateIndex(DateTime date);       // Days since the first puzzle.
    static std::string GetMonthName(int month);   // Short, in the player's language.

    // Today's puzzle is solved, and its butterflies haven't been paid.
    static bool OwesForButterflies();

    void OnCreate() override;

    // What isn't stored yet is empty. Changes count once they are set.
    DailyChallengeDayData GetDayData(DateTime date) const;
    void SetDayData(const DailyChallengeDayData& day);
    DailyChallengeMonthData GetMonthData(int year, int month) const;
    void SetMonthData(const DailyChallengeMonthData& month);
    // The puzzle of this day is solved: all that follows from it, in one step.
    void CompleteDay(DateTime date);
    void UnlockDay();   // `IndexDayVideo`, for good.
    const DailyChallengeData& Data() const { return data_; }

    // The four gifts of a month, by its butterflies.
    int NumCanClaimGift(int year, int month) const;   // Reached, claimed ones included.
    bool CanClaimGiftDaily(int year, int month, int id = -1) const;   // -1: any.
    // Marks the next one as claimed. What it holds is owed from now on, by these tickets.
    std::vector<int> ClaimGift(int year, int month);

    void ReloadData();   // From the player's store.
    void SetData();      // The same after another device's data has been put there.

private:
    void VerifyData();
    void Write();

    DailyChallengeData data_;
};
