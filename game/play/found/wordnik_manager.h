#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/store/json.h"

// One meaning, as the service tells it.
struct Definition {
    std::string text;   // May hold tags.
    std::string partOfSpeech;
    std::string attributionText;
    JSON_FIELDS(text, partOfSpeech, attributionText)
};

// The meanings of English words, from the game's own dictionary or the service that the settings
// name: `definitionsServer` and `definitionsKey`. What it has said is remembered until the scene
// ends.
class WordnikManager {
public:
    // Calls back with the text to show; empty when the word has none or nobody answers.
    static void WNDefinitions(const std::string& word, std::function<void(std::string)> done);

    static std::string FormatDataDefinitions(const std::vector<Definition>& definitions);
};
