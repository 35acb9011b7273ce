#pragma once

#include "engine/core/component.h"

// Attached to the coin counter. While coins fly it stands above the dialogs; where a level's end
// has hidden it, it comes in from the side and leaves again.
class GoldIndicator : public Behaviour {
public:
    static inline Ref<GoldIndicator> instance;

    void OnCreate() override;

    bool Lift(bool needMove);   // True: it comes in from the side.
    void Lower();               // Only when it is up; not while it is still sliding in.
    void PulseCoin();

    static bool IsWinPanelOpen();   // The counter then comes only for its coins.
    static Vec2 CoinPosition();     // Where coins land, also on a screen without a counter.

private:
    Ref<Component> coin_;
    Vec2 place_;
    bool isUp_ = false;
    bool hasSlidIn_ = false;   // And slides out again.
    bool isLeaving_ = false;
};
