#pragma once

#include <functional>
#include <string>
#include <vector>

// Every word of the dictionary that the player has ever found, in the player's store. What one
// frame writes there stays together: a word is found when the jar has it, and not otherwise. The
// dictionary's own marks follow this list.
class FoundWords {
public:
    static void Add(int idLanguage, const std::vector<std::string>& words);
    static int Count(int idLanguage);
    // After a start each block takes a millisecond to decipher: that is done beside the game.
    static void ReadAll(int idLanguage, std::function<void(std::vector<std::string>)> done);
};
