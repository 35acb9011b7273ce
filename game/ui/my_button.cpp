/*
 * Gives a button the click sound and lets a toggle report its switches. `OnStart` looks up the
 * button on the owner; `TButton` casts that same reference, so before then, or on a plain button,
 * it reads as off and can't be set.
 */
#include "game/ui/my_button.h"

#include "engine/core/scene_class.h"
#include "engine/ui/toggle.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/sound.h"

SCENE_CLASS(MyButton, Behaviour)
SCENE_CLASS(TButton, MyButton)

void MyButton::OnStart() {
    button = Owner().Get<Button>();
    if (button) Listen(button->click, [this] { OnButtonClick(); });
}

void MyButton::OnButtonClick() {
    Sound::PlayButton();
}

bool TButton::IsOn() const {
    auto* toggle = dynamic_cast<Toggle*>(button.Get());
    return toggle && toggle->On();
}

void TButton::SetIsOn(bool on) {
    if (auto* toggle = dynamic_cast<Toggle*>(button.Get())) toggle->SetOn(on);
}

void TButton::OnStart() {
    // Must come first: it fills `button`, which the cast below needs.
    MyButton::OnStart();
    if (auto* toggle = dynamic_cast<Toggle*>(button.Get())) {
        Listen(toggle->changed, [this](bool) { OnSwitched(); });
    }
}

void TButton::UseHaptic() {
    iOSHapticFeedback::Instance().UseHaptic();
}
