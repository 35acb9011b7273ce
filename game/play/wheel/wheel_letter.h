#pragma once

#include <string>

#include "engine/anim/tween.h"
#include "engine/core/component.h"
#include "engine/draw/texture.h"

class Label;

// A letter of the wheel, or several that are one piece. While it is part of the drawn word it lies
// on a ring in the player's colour. Such a piece always does, and is golden until it is drawn.
class WheelLetter : public Component {
public:
    Ref<Label> text;

    // Sizes are the wheel's own.
    void Begin(std::string_view letter, float fontSize, float ringRadius);
    void Mark(PicturePath thing);   // An event looks for it, and gives this for it; none: no more.
    // By the finger, or by the hand that shows a word. It stays until both have left it.
    enum class By { Finger, Hand };
    void Select(bool selected, By by = By::Finger);
    bool IsStarred() const { return golden_ != nullptr; }   // Several letters.
    void Shine(bool shines) { shines_ = shines; }           // It is what a guide speaks of.
    void ScaleLetter();   // Down to nothing: it goes with the level.

    void OnCreate() override;
    void Draw(Canvas& canvas) override;
    void DrawOver(Canvas& canvas) override;

private:
    bool Selected() const { return selected_[0] || selected_[1]; }
    void ShowRing(float presence);

    std::string letter_;
    float fontSize_ = 0;
    float ringRadius_ = 0;
    std::shared_ptr<Texture> thing_;   // Of an event.
    bool shines_ = false;
    bool selected_[2] = {};   // By each of them.
    float ring_ = 0;          // How far it is there.
    Tween leaving_;           // Of the ring.
    Color resting_;           // Of the letter.
    Color filled_;
    std::shared_ptr<Texture> shadow_;
    std::shared_ptr<Texture> face_;
    std::shared_ptr<Texture> edge_;     // Only on dark boards.
    std::shared_ptr<Texture> golden_;   // Only of several letters,
    std::shared_ptr<Texture> star_;     // which keep their star.
};
