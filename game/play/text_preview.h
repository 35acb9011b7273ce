#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/routine.h"
#include "engine/core/texts.h"
#include "game/play/play_events.h"

class Label;
class Picture;
class Plate;

// The bubble over the wheel: the word being drawn, and by its motion how it fared. Notices about
// words come in its place.
class TextPreview : public Component {
public:
    static inline Ref<TextPreview> instance;

    Ref<Component> content;   // The bubble.
    Ref<Picture> background;
    Ref<Picture> backgroundEdge;
    Ref<Component> blockBoder;   // Holds the letters.
    Ref<Plate> contentNotify;
    Ref<Plate> numLetterForbiddenContent;

    void OnCreate() override;
    void OnStart() override;

    void SetText(const std::string& word);   // Upper case. An empty one hides the bubble.
    const std::string& GetText() const { return word_; }
    // After the delay this letter sets out for its square. Returns from where in the world; nothing
    // when it isn't there.
    std::optional<Vec2> SendLetter(int place, float delay);
    void FadeIn();   // A new word: ends whatever the last one has left.
    void FadeOut(bool isExtraWord, float time);

    void VibratePreviewText();   // "No."
    void AnimScaleContent();     // "You have it."
    // Stays until the next word, or until it has been read.
    void ShowNotify(const Text& message, bool isWordLength);
    void ShowForbiddenExtraWordNoti(const Text& message);

private:
    void Judged(const DrawnWord& drawn);
    Routine Notify(float delay);

    std::string word_;
    std::vector<Ref<Label>> letters_;
    RoutineId notifying_ = 0;
};
