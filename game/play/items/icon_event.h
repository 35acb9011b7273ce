#pragma once

#include <string>

#include "engine/core/component.h"

class Plate;

// A counter at the edge of the play screen: it slides in when something has been collected, and out
// again. The component itself stands still: what is collected flies there.
class IconEvent : public Component {
public:
    enum class IconPosition { LEFT, RIGHT } iconPosition = IconPosition::RIGHT;
    bool autoHide = true;    // False: it stays.
    float timeShow = 1.5f;   // Seconds.
    std::string sign;        // The picture of what it counts.
    Ref<Plate> block;

    void OnCreate() override;
    void Arrange() override;

    void SetValue(int value);
    void Show();
    void Hide();
    bool IsShown() const { return isShown_; }

private:
    void Leave(float delay);
    float Aside() const;   // Where it waits, beyond the screen's edge.

    bool isShown_ = false;   // Also while it slides.
};
