#pragma once

#include "game/state/currency_controller.h"

// What lies in a box of the day's gift: drawn when it is shown, owed when it is opened.
class DailyGift {
public:
    static Grant Draw();
    static bool IsFree();   // Today's first box hasn't been opened.
    // The wallet's ticket. `isLeft`: the free one of a day that has ended meanwhile.
    static int Open(const Grant& gift, bool isFree, bool isLeft = false);
};
