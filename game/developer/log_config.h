#pragma once

#include <functional>

#include "engine/core/component.h"

class Label;
class TextField;

// The developers' panel: changes the player's state by what the features themselves call, so that
// counters, badges and saved boards agree. Nothing set here is reported as earned or bought.
class LogConfig : public Component {
public:
    Ref<Component> passCodePanel;
    Ref<TextField> codeIpf;
    Ref<Component> contentPanel;
    Ref<Component> controls;
    Ref<Label> logText;

    static void Show(Component& screen);   // Asks for the code once a run.

    void OnStart() override;
    void OkPassClick();
    void Leave();

private:
    void UpdateAllUI();
};

// One control: a name, and a number to set, a switch or just a button.
class LogConfigRow : public Component {
public:
    Ref<Label> label;
    Ref<TextField> field;

    std::function<bool(int)> set;   // False: it makes no sense, or can't be now.

    void OnStart() override;
    void SetClick();
};
