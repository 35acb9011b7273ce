#pragma once

#include "engine/ui/scroll_view.h"

// The chapters of one world as plain rows, for scenes without a road. Which world it is follows
// from its place among its siblings.
class WorldList : public ScrollView {
public:
    void OnStart() override;
};
