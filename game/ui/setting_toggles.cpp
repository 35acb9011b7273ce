/*
 * Three switches that share one pattern: at start each takes its position from the module it
 * controls, and when flipped it hands its new position back to that module.
 */
#include "game/ui/setting_toggles.h"

#include "engine/core/scene_class.h"
#include "game/ui/haptic_feedback.h"
#include "game/ui/music.h"
#include "game/ui/sound.h"

SCENE_CLASS(ButtonSoundToggle, TButton)
SCENE_CLASS(ButtonMusicToggle, TButton)
SCENE_CLASS(ButtonHapticFeedBackToggle, TButton)

void ButtonSoundToggle::OnStart() {
    TButton::OnStart();
    SetIsOn(Sound::IsEnabled());
}

void ButtonSoundToggle::OnSwitched() {
    UseHaptic();
    Sound::SetEnabled(IsOn());
}

void ButtonMusicToggle::OnStart() {
    TButton::OnStart();
    SetIsOn(Music::IsEnabled());
}

void ButtonMusicToggle::OnSwitched() {
    Music::SetEnabled(IsOn(), true);
    UseHaptic();
}

void ButtonHapticFeedBackToggle::OnStart() {
    TButton::OnStart();
    SetIsOn(iOSHapticFeedback::IsEnableHapticFeedBack());
}

// Switching on gives one pulse, switching off none.
void ButtonHapticFeedBackToggle::OnSwitched() {
    iOSHapticFeedback::SetEnabledHapticFeedback(IsOn());
    // Must follow the line above: the other way round, the pulse would go by the old choice.
    UseHaptic();
}
