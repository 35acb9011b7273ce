#pragma once

#include "engine/core/component.h"

// The player's own portrait, on a picture or as the icon of a button:
//     Picture imageAvatar + OwnPortrait { size: 98 98  mask: Ellipse }
class OwnPortrait : public Behaviour {
public:
    void OnStart() override;

private:
    void ShowPortrait();
};
