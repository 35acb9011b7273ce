#pragma once

#include "engine/ui/plate.h"

// How many butterflies have been caught, of one for each answer. They are counted as they land.
class DailyUIProcess : public Plate {
public:
    static inline Ref<DailyUIProcess> instance;

    void OnCreate() override;
    void Begin(int caught, int answers);
    void CountOne();

private:
    void UpdateUI();

    int caught_ = 0;
    int answers_ = 0;
};
