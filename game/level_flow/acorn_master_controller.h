#pragma once

// Boosters that last for a set time. There are none yet.
class AcornMasterController {
public:
    static void CheckOffItem() {}   // Ends those whose time is over.
};
