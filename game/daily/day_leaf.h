#pragma once

#include "engine/core/date_time.h"
#include "engine/draw/picture.h"

class Label;

// A leaf of the calendar: on it stands which day a button is about.
class DayLeaf : public Picture {
public:
    Ref<Label> monthText;
    Ref<Label> dayText;

    void SetDate(DateTime date);
};
