#pragma once

#include <vector>

#include "engine/core/date_time.h"
#include "game/shell/dialog.h"

class Button;
class DailyCalendar;
class DayLeaf;
class GiftPreview;
class MonthGift;
class Slider;

// The calendar. The day that is chosen in it is `DailyChallengeController::IndexDayClick`.
class DailyChallengeDialog : public Dialog {
public:
    Ref<Button> previousButton;
    Ref<Button> nextButton;
    Ref<Component> calendarHolder;   // The month's page; while one is turned, both.

    Ref<Slider> sliderProgress;
    Ref<Label> currentItemText;   // Butterflies of the month.
    std::vector<Ref<MonthGift>> gifts;
    Ref<GiftPreview> preview;

    Ref<Button> playButton;
    Ref<Component> solvedTray;   // In its place when the day is solved.
    std::vector<Ref<DayLeaf>> dateLeaf;

    void OnStart() override;
    void Close() override;
    bool VideoRewarded(VideoRewardType kind) override;

    void OnPreviousClick() { Turn(-1); }
    void OnNextClick() { Turn(1); }
    void OnPlayClick();
    void OnGiftClick(int id);

    // A sideways swipe turns the page, any touch puts the preview away.
    Touches TakenTouches() const override { return Touches::DragsX; }
    void OnPress(const Pointer& pointer) override;
    void OnDragEnd(const Pointer& pointer) override;

    // Every gift has a quarter of the bar.
    static float CalculateSliderValue(float butterflies);

private:
    void FollowDate();
    void Turn(int months);
    DailyCalendar& AddPage();
    void SetButton();
    void CellClick(DateTime day);
    void ShowItems(float from, float to, float delay);
    void ShowGifts();
    void ClaimGift();
    void Play();

    DateTime today_;
    DateTime month_;   // Its first day.
    Ref<DailyCalendar> calendar_;
    float items_ = 0;   // Butterflies that the bar shows now.
};
