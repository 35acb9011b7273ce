/*
 * Breaks a text into words, one to a line, and sizes each by whether it holds a digit. At a
 * numberSize of 36, "2X VALUE" becomes 2X at 36 over VALUE at 25.92.
 */
#include "game/monetization/shop/offer_seal.h"

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"

SCENE_CLASS(OfferSeal, Picture, label, numberSize)

namespace {
constexpr float kWordSize = 0.72f;   // Of the number's.
}

void OfferSeal::SetText(const std::string& text) {
    std::string lines;
    for (size_t from = 0; from < text.size();) {
        // The last word has no separator after it, so the search result is cut back to the text's
        // end.
        const size_t to = std::min(text.find_first_of(" \n", from), text.size());
        const std::string word = text.substr(from, to - from);
        const bool hasNumber =
            std::ranges::any_of(word, [](char c) { return c >= '0' && c <= '9'; });
        const float size = numberSize * (hasNumber ? 1 : kWordSize);
        lines += Join(lines.empty() ? "" : "\n", "<size=", size, ">", word, "</size>");
        from = to + 1;
    }
    label->SetText(lines);
}
