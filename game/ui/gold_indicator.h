#pragma once

#include <vector>

#include "engine/core/component.h"

// Attached to the coin counter. It stands above the dialogs as long as somebody who needs it is
// seen, or something flies to it; then it is back where it was before, or gone again.
class GoldIndicator : public Behaviour {
public:
    static inline Ref<GoldIndicator> instance;

    void OnCreate() override;
    void OnFrame() override;

    void LiftFor(Component& owner, bool leadsToShop);
    bool Lift();    // For a flight. True: it is still coming in from the side.
    void Leave();   // With the board: from now on it is seen only for those who need it.
    void PulseCoin();

    static Vec2 CoinPosition();   // Where coins land, also on a screen without a counter.

private:
    struct Holder {
        Ref<Component> component;
        bool leadsToShop;
    };

    void SetLeadsToShop(bool leads);   // Its plus goes where it does nothing.
    void Lower();
    void SlideOut();

    std::vector<Holder> owners_;   // The last is on top.
    Ref<Component> coin_;
    Ref<Component> plus_;
    float plusRoom_ = 0;
    Vec2 place_;
    bool isUp_ = false;
    bool hasLeft_ = false;
    bool isLeaving_ = false;
};
