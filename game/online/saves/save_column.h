#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/texts.h"

class Label;
struct UserSavedGame;

// One of two saved games to choose from, with what it holds.
class SaveColumn : public Component {
public:
    Ref<Component> whenOff;
    Ref<Component> whenOn;
    Ref<Component> off;
    Ref<Component> on;
    Ref<Label> title;
    std::vector<Ref<Label>> values;

    void SetTitle(Text text);
    void Show(const UserSavedGame& save);
    void SetOn(bool isOn);

    Signal<> clicked;

    void OnClick(const Pointer&) override;
    Touches TakenTouches() const override { return Touches::Clicks; }
};
