#pragma once

#include <string>

#include "engine/core/to_text.h"

// Names and portraits of players. Nobody else is known yet.
class LeaderBoardController {
public:
    static std::string GetUserAvatar(int avatar) { return Join("avatars/avatar_", avatar); }
    static void GetListNameUser() {}
    // Portraits that were won or bought.
    static bool IsAvatarCollected(int avatar);
    static void AddAvatarCollected(int avatar);
};
