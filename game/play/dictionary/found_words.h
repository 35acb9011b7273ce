#pragma once

#include <string>
#include <string_view>
#include <vector>

// Every word of the dictionary that the player has ever found, in the player's store. What one
// frame writes there stays together: a word is found when the jar has it, and not otherwise. The
// dictionary's own marks follow this list.
class FoundWords {
public:
    static void Add(int idLanguage, std::string_view word);
    static int Count(int idLanguage);   // Cheap, unlike `All`.
    static std::vector<std::string> All(int idLanguage);
};
