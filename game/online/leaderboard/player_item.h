#pragma once

#include "engine/core/component.h"
#include "game/online/user_model.h"

class Label;
class Picture;

// One player in the leaderboards.
class PlayerItem : public Component {
public:
    Ref<Picture> imageBGRender;
    Ref<Label> textRank;
    Ref<Picture> imageIconRank;
    Ref<Picture> avatar;
    Ref<Label> playerName;
    Ref<Label> teamName;
    Ref<Label> levelPlayer;   // The score.

    // `rank` counts from 1.
    void Init(const UserModel& user, int rank, const std::string& team = "");

    // How ranks are written: "7", "1.2K", "12K", "2.5M".
    static std::string FormatNumber(int number);
};
