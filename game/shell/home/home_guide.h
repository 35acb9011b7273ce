#pragma once

#include "game/ui/guides/guide_veil.h"

// Points at a button that is new, and says what it is for. The next touch ends it, also one on the
// button itself.
class HomeGuide : public GuideVeil {
public:
    void Point(Button& button, Text text);

    void OnStart() override;
    void Arrange() override;
};
