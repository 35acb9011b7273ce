/*
 * Lays out a sentence with a gap as separate child components, first with an empty groove and
 * later with a word on a band. SetSentence and Fill both go through Build, which destroys the old
 * children and makes the sentence anew from the stored text. Build works in three passes: it makes
 * and measures the parts, spreads them over lines by width, then places each line round the
 * component's centre.
 */
#include "game/trivia/gap_sentence.h"

#include <algorithm>
#include <ranges>

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/ui/colors.h"

SCENE_CLASS(GapSentence, Component, fontSize, lineHeight)

namespace {

constexpr Vec2 kGap{92, 50};
constexpr float kAroundWord = 10;   // Of the band.

}   // namespace

void GapSentence::SetSentence(std::string_view sentence) {
    sentence_ = sentence;
    Build("");
}

void GapSentence::Fill(std::string_view word) {
    Build(word);
}

void GapSentence::Build(std::string_view filled) {
    for (Component* part : Children())
        part->Destroy();

    struct Part {
        Component* component;
        float width;
        bool isJoined;   // To the one before: a full stop.
    };
    std::vector<Part> parts;
    const auto addText = [&](std::string_view text, Component& to) {
        Label& label = to.Add<Label>("word");
        label.font = Label::Font::Black;
        label.fontSize = fontSize;
        label.color = Colors::Ink;
        label.plain = true;
        label.SetText(std::string(text));
        return std::pair<Component*, float>{&label, label.PreferredWidth()};
    };
    for (auto piece : std::views::split(std::string_view(sentence_), ' ')) {
        std::string_view word(piece.begin(), piece.end());
        const size_t gap = word.find('_');
        if (gap == word.npos) {
            const auto [label, width] = addText(word, *this);
            parts.push_back({label, width, false});
            continue;
        }
        Picture& place = Add<Picture>("gap");
        place.SetPicture({filled.empty() ? "ui/groove" : "ui/band"});
        place.size = kGap;
        if (!filled.empty()) {
            // The band is as wide as its word plus 10 on either side. The lines are measured with
            // this width, so they may break elsewhere than they did with the empty gap.
            place.size.x = addText(filled, place).second + 2 * kAroundWord;
            PunchScale(place, 0.12f, 0.4f, 3);
        }
        parts.push_back({&place, place.size.x, false});
        // What follows the gap in the same piece becomes a part of its own: "_." gives the gap and
        // a joined ".".
        if (gap + 1 == word.size()) continue;
        const auto [label, width] = addText(word.substr(gap + 1), *this);
        parts.push_back({label, width, true});
    }

    const float blank = 0.27f * fontSize;
    std::vector<std::vector<Part>> lines(1);
    std::vector<float> widths(1);
    for (const Part& part : parts) {
        const float before = lines.back().empty() || part.isJoined ? 0 : blank;
        // A joined part never starts a line, even when it reaches past the width, so a full stop
        // stays with its gap.
        if (!part.isJoined && widths.back() + before + part.width > size.x) {
            lines.emplace_back();
            widths.push_back(0);
        }
        widths.back() += (lines.back().empty() ? 0 : before) + part.width;
        lines.back().push_back(part);
    }
    for (size_t i = 0; i < lines.size(); ++i) {
        float x = -widths[i] / 2;
        // Lines are stacked evenly about zero, the first one on top: two lines at a height of 54
        // lie at 27 and -27.
        const float y =
            lineHeight * (static_cast<float>(lines.size() - 1) / 2 - static_cast<float>(i));
        for (size_t k = 0; k < lines[i].size(); ++k) {
            const Part& part = lines[i][k];
            if (k > 0 && !part.isJoined) x += blank;
            part.component->position = {x + part.width / 2, y};
            x += part.width;
        }
    }
}
