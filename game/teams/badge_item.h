#pragma once

#include <array>

#include "engine/core/component.h"
#include "game/teams/team_model.h"

class Picture;

// A team's badge: a ground, a figure on it and a sign, each in a colour of its own. Drawn as large
// as the component, 100 x 102 by itself.
class BadgeItem : public Component {
public:
    static constexpr int kFigures = 10, kSigns = 12, kColors = 12;
    static Color ColorOf(int number);

    Ref<Picture> ground;
    Ref<Picture> figure;
    Ref<Picture> edge;
    Ref<Picture> sign;
    Ref<Component> privateIcon;

    void Init(const AvataTeam& badge, bool isPrivate);   // Private: only by request.
};
