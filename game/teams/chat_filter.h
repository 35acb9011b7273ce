#pragma once

#include <string>

// Masks the blocked words of the game's language in what the player writes to others.
class ChatFilter {
public:
    // A word counts when it stands between blanks. Capitals and accents don't matter.
    static std::string FilterBlackList(const std::string& message);
};
