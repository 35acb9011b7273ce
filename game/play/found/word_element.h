#pragma once

#include <string>

#include "engine/ui/button.h"

// A row of the word list. Only a handful exist; they show other words as the list moves.
class WordElement : public Button {
public:
    Ref<Label> numberText;
    Ref<Label> wordText;
    Ref<Component> highlight;   // The word looked for.
    Ref<Component> chevron;     // It has a meaning to show.

    void Load(int number, const std::string& word, bool isHighlighted);
    const std::string& Word() const { return word_; }

private:
    std::string word_;
};
