#pragma once

#include "engine/core/component.h"
#include "engine/core/texts.h"

class Plate;

// Points at a button that is new, and says what it is for. The next touch ends it, also one on the
// button itself.
class HomeGuide : public Component {
public:
    Ref<Component> glow;
    Ref<Component> hand;
    Ref<Plate> message;

    void Point(Component& button, Text text);

    void OnFrame() override;
    void Arrange() override;

private:
    Ref<Component> button_;
};
