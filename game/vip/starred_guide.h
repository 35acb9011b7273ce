#pragma once

#include "game/ui/guides/guide_veil.h"

// On the very first puzzle of the packs: the golden piece belongs to every word. A hand draws one
// until the player does, or touches anything else.
class StarredGuide : public GuideVeil {
public:
    void Explain();
    void OnDisable() override;
};
