#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "engine/core/service.h"

// The player's session and calendar day: when they begin, and what they reset.
class DialogControllerNew : public Service<DialogControllerNew> {
public:
    // In this session.
    bool isDailyRewardShown = false;
    int NumLevelPassOnSession = 0;
    bool BigestSaleShowThisSesson = false;

    // Given, but they decide nothing: nobody asks for them.
    bool IsShowOneLetterWhenTwoDay = false;   // Back after two days, until a board comes.
    int NumRewardInDay = 10000;
    bool HasColectVipReward = false;
    bool HasSuperSaleShow = false;
    bool SuperSaleShowThisSesson = false;
    bool IsShowFeedBackQuest = false;
    static DateTime GetTimeEndDay();   // Of the UTC day.

    // The device may show another date: midnight has passed, or the player has travelled. For
    // whoever shows dates; home has begun the day by then.
    static inline Signal<> onNewDate;

    void OnCreate() override;
    void OnStart() override;
    void OnPause() override;
    void OnResume() override;

    // The day.
    void CheckComeBackReady();            // Of home: resets on a new day, and after some days away.
    bool CheckForNewDay(int periodDay);   // So many days have passed since the last one.
    void SetDateTimeShowDailyBonus();     // Today counts as begun.
    void ResetParametersForNewDay();
    void ResetParametersForNewSession();
    void ResetDailyData();
    void UpdateNumSpin();   // The day's free spins.

    // Saves the player's entries; delayed, a burst of changes costs two savings.
    void SaveData(bool maybeDelay);

    // The device's time, corrected by an internet clock.
    DateTime ExactDateTimeLocal() const;
    void GetInternetTimeLocal();

    void ShowDialogSomeThinkWrong();   // Stored data can't be read: offers the way home.
    void ShowDialogNewVersionUpdate();

private:
    void Tell(const std::string& what, std::function<void()> show);
    void TellThatNothingIsKept();
    void FollowDate();
    void CheckDateUTC();
    bool CheckTimeBackHome();
    void LoadHomeEndResetSession();
    void ResetAfterTwoDays();

    DateTime date_;                // As last seen.
    bool onSaveData_ = false;      // A delayed saving may follow.
    int64_t deltaTimeTicks_ = 0;   // Device time less internet time.
};
