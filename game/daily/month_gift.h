#pragma once

#include <optional>

#include "engine/ui/button.h"

class Label;

// A gift on the way of a month: ahead, ready to be taken, or open.
class MonthGift : public Button {
public:
    enum class State { Ahead, Ready, Taken };

    Ref<Component> glow;
    Ref<Picture> box;
    Ref<Component> noti;
    Ref<Label> target;   // Butterflies that lead to it.
    Ref<Component> taken;

    void Init(int step, int butterflies);   // Steps count from 0.
    void SetState(State state);

private:
    int step_ = 0;
    std::optional<State> state_;
};
