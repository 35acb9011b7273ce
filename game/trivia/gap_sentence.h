#pragma once

#include <string_view>

#include "engine/core/component.h"

// A sentence with a gap, centred in as many lines as it needs; later the word that lands there.
class GapSentence : public Component {
public:
    float fontSize = 40;
    float lineHeight = 54;

    void SetSentence(std::string_view sentence);   // A '_' marks the gap.
    void Fill(std::string_view word);

private:
    void Build(std::string_view word);

    std::string sentence_;
};
