#pragma once

#include "engine/core/component.h"

// Comes when it is shown: `Component panel + EffectShow { typeShow: SCALE  timeShow: 0.3 }`.
class EffectShow : public Behaviour {
public:
    enum class TypeShow { NONE, SCALE, FADE_ALPHA } typeShow = TypeShow::SCALE;
    float timeShow = 0.3f;
    Signal<> eventDone;

    void OnEnable() override;
};
