#pragma once

#include <string>

// Masks blocked words in what the player writes to others: those of the game's language, and of the
// other ones what means nothing harmless anywhere.
class ChatFilter {
public:
    // Finds whole words. Capitals, accents and what stands around a word don't matter.
    static std::string FilterBlackList(const std::string& message);
};
