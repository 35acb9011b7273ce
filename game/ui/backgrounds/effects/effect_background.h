#pragma once

#include "engine/core/component.h"

// Something that lives in a landscape. Each is a layout, `snow_effect.ui`, whose name without its
// end stands in the list of `BackGroundController`. It keeps off the letters.
class EffectBackground : public Component {
public:
    void OnCreate() override;

    virtual void OnEffect(float time);    // Comes,
    virtual void OffEffect(float time);   // and leaves; it can come again.
};
