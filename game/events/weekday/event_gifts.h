#pragma once

#include <span>
#include <vector>

#include "engine/core/component.h"
#include "game/state/const_tables.h"

// All gifts of a day on one slip: taken, next, and to come.
class EventGifts : public Component {
public:
    void Show(std::span<const Const::EventStep> steps, int next);

private:
    std::vector<Ref<Component>> gifts_;
};
