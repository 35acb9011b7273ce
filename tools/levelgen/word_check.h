#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Tries the word lists of one language against each other and against the dictionary that the game
// will load: "EN", with words of so many letters. Writes what is wrong to the error output and
// returns how many faults there are.
int CheckWords(const std::filesystem::path& words, const std::string& language,
               std::string_view dictionary, int dictionaryLetters);
