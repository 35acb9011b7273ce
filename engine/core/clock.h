#pragma once

#include <cstdint>

#include "engine/core/date_time.h"

// All time in the game comes from here. The frame loop moves it on; tests and the stage set it.
class Clock {
public:
    static double Time();       // Game time in seconds: stands still in the background.
    static float Delta();       // Game time of this frame.
    static double RealTime();   // Seconds since the start, whatever the game time does.
    static int64_t Frame();

    static DateTime Now();   // The device's local wall clock.
    static DateTime UtcNow();
    static DateTime ToLocal(DateTime utc);   // What the device's clock showed then.

    static float scale;   // Game seconds per real second.

    // For the frame loop.
    // One frame; counts at most 0.1 s of game time, or none.
    static void Step(double realSeconds, bool gameGoesOn = true);
    static void Reset();   // Follows the device's wall clock.
    static void SetVirtual(DateTime localNow, double utcOffsetHours = 1);
    static void SetNow(DateTime localNow);   // Moves the virtual wall clock.
    static void Travel(double hours);        // To another time zone, eastwards.
    static bool IsVirtual();
    static void Away(double seconds);   // Virtual time in the background.
};
