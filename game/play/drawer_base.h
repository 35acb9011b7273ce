#pragma once

#include "engine/core/component.h"
#include "game/play/mode_rules.h"

// The finger on the wheel: selects letters, draws the line through them, and hands the word to the
// board on release.
class DrawerBase : public Component {
public:
    static inline Ref<DrawerBase> current;   // Of the running scene, whatever its mode.

    virtual const ModeRules& Rules() const = 0;

    bool isTouch = false;   // Input is open. Board, guides, boosters and dialogs switch it.
    bool touch = false;     // The word being judged was drawn by hand, so a wrong one sounds.
    bool win = false;

    void CanelEffectHint();   // The hint lamp rests from now on.
};
