#pragma once

#include <functional>

#include "game/shell/dialog.h"
#include "game/teams/team_model.h"

class BadgeItem;
class SnapScrollRectAvata;

// Puts a badge together: a sign, a figure behind it and the ground, each in a colour.
class SelectBadgeIconTeamDialog : public Dialog {
public:
    Ref<BadgeItem> badgeItem;
    Ref<SnapScrollRectAvata> iconTop;
    Ref<SnapScrollRectAvata> colorTop;
    Ref<SnapScrollRectAvata> iconMiddle;
    Ref<SnapScrollRectAvata> colorMiddle;
    Ref<SnapScrollRectAvata> colorBadge;

    static void Open(const AvataTeam& badge, std::function<void(const AvataTeam&)> chosen);

    void OnStart() override;
    void DiceRandomClick();
    void OkClick();

private:
    void Follow(SnapScrollRectAvata& picker, int AvataTeam::*part);
    void SetUI(const AvataTeam& badge);

    static inline AvataTeam badge_;
    static inline std::function<void(const AvataTeam&)> chosen_;
};
