#pragma once

// The small knock that a phone gives under the finger.
class Haptics {
public:
    static void Tick();   // Nothing where there is no motor.

    static inline int ticks = 0;   // So far, felt or not.
};
