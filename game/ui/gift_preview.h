#pragma once

#include <span>

#include "engine/core/component.h"
#include "game/state/const_tables.h"

class Row;

// Shows what a gift holds, in a bubble above it. One serves all gifts of a screen:
//     preview->ShowAbove(*gift, kPrizes[step].rewards);
class GiftPreview : public Component {
public:
    Ref<Row> goods;
    Ref<Component> tail;

    // Takes the place of what it has shown before. Rewards without an amount are left out.
    void ShowAbove(const Component& gift, std::span<const Const::Reward> rewards);
    void Close();
    bool IsOpen() const { return isOpen_; }

    void Arrange() override;

private:
    bool isOpen_ = false;
};
