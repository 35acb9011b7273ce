#pragma once

#include "engine/ui/button.h"

// Spends money. Whoever is still swiping when an offer opens doesn't buy: a finger that has been
// elsewhere is no tap, even where it ends on the price that it began on.
class PriceButton : public Button {
public:
    void OnPress(const Pointer& pointer) override;
    void OnFrame() override;

private:
    std::optional<Vec2> start_;   // Of the touch that may become a tap.
};
