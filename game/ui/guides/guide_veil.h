#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/texts.h"

class Button;
class Plate;

// Dims the screen but for what may be touched now, and says what it is for:
//     guide->AskFor(*button, Text::Key("toast_show_UnlockPowups"));
// When it closes, or goes with its scene, all that it has lifted is back exactly where it was.
class GuideVeil : public Component {
public:
    Ref<Component> glow;
    Ref<Plate> message;
    Ref<Component> hand;
    float pace = 0.3f;   // Seconds in which the veil comes; then the message, then the hand.
    Vec2 touches{0.3f, -0.2f};   // Where the hand does, in parts of what is meant.

    Signal<> touchedBeside;   // Anywhere but on what was lifted, once the message is there.

    void Lift(Component& part, int order = 1);   // Above the veil.
    void Shine(Component& part);                 // Lifts it: this is the one thing meant.
    void Touch(Component& part);                 // Here lies the hand.
    void Say(Text text);

    void Open();
    void AskFor(Button& button, Text text);   // All of it for one button, whose click ends it.
    void Unveil();   // All is seen again, but nothing can be touched until it closes.
    // It gives way to the next touch at once, and is gone a moment later.
    void Close();
    bool IsOpen() const { return ActiveSelf() && blocksTouches; }
    Component* Asked() const { return touched_.Get(); }   // What the hand lies on.

    void OnDisable() override;
    void Arrange() override;
    Touches TakenTouches() const override;
    void OnPress(const Pointer&) override;

protected:
    void PutAllBack();

private:
    std::vector<Ref<Component>> lifted_;
    Ref<Component> shining_;
    Ref<Component> touched_;
    double readFrom_ = 0;   // Game time.
    float beckoning_ = 0;   // How far the hand has drawn back.
};
