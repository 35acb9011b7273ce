#pragma once

#include <string>
#include <vector>

#include "engine/core/signal.h"

class Picture;

// Portraits of players: which there are, which were won, and which of those the player has seen.
class LeaderBoardController {
public:
    static constexpr int kPortraits = 40;   // That everybody may choose: 0 to 39.

    // The picture of a portrait's number. What isn't known, or not there yet, shows the first one.
    static std::string GetUserAvatar(int avatar);
    // Also those of tournaments, which the server has.
    static void ShowAvatar(Picture& picture, int avatar);
    static std::string GetWeekdayEventName(int avatar);   // "tuesday" for 205; "" for others.

    // Those of events, in the order won.
    static std::vector<int> AvatarsCollected();
    static bool IsAvatarCollected(int avatar);
    static void AddAvatarCollected(int avatar);
    static void NoteNewAvatar();   // One was won, and waits to be seen in the profile.
    static inline Signal<> onNewAvatar;
    static bool IsWeekdayEventNew(int avatar);
    static void RemoveWeekdayEventNotify(int avatar);
};
