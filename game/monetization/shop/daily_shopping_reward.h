#pragma once

#include "engine/core/component.h"
#include "engine/core/date_time.h"

class Label;
class Particles;
class Picture;
class Scratch;
class Slider;

// The shop's free ticket of the day, the last entry of its list. When it has been rubbed open it
// pays, and counts down to midnight.
class DailyShoppingReward : public Component {
public:
    Ref<Component> ticket;
    Ref<Scratch> scratch;
    Ref<Component> window;   // Stays empty until the cover is touched: it may be seen through.
    Ref<Picture> prize;
    Ref<Label> goldText;
    Ref<Slider> scratchNoText;
    Ref<Label> timer;
    Ref<Particles> starEffect;

    // The rules. Today's ticket waits until it has been paid.
    static bool CanEarnStarShopNewDay();
    static int SetGoldEarn();   // Draws a prize, which waits for the next ticket.
    // The wallet's ticket; 0: that day's has been paid.
    static int EarnFreeStarShopNewDay(DateTime day);

    void OnStart() override;
    void CheckCanEarnStarShopNewDay();   // Shows the ticket, or when the next one comes.

private:
    void OnCompleteScratch();
    void CountDownTimer();
    void CountDownFrom(float fraction);
    Routine Tidy();

    DateTime day_;   // The ticket's: midnight may pass while it lies there.
};
