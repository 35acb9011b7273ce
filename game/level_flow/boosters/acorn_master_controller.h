#pragma once

#include <string>

#include "engine/core/component.h"

enum class ItemName;
class Plate;

// Boosters that were earned for a set time: `Booster::earned`. All of a kind lapse together when
// its time is over.
class AcornMasterController {
public:
    static void AddTimeAcornItem(ItemName booster, int minutes);   // From now on.
    static double SecondsLeft(ItemName booster);   // When they are over, it takes what is left.
    static void CheckOffItem();                    // The same for all three.
    static std::string FomatTime_2(double seconds);
};

// How long they last, on a booster's button.
class AcornMasterItemShowTime : public Behaviour {
public:
    // Hides itself when there are none.
    void ShowTimeByEvent(ItemName booster);

private:
    void Tell(ItemName booster);
};
