#pragma once

#include "engine/core/component.h"

// How far a run of questions has come: a part for each of them.
class RunBar : public Component {
public:
    void Show(int answered, int questions, bool isAsking);   // The one being asked breathes.
};
