#pragma once

#include "game/ui/sound_table.h"

// Short sounds: `Sound::Play(Sound::Others::Hint)`, `Sound::Play(Sound::targetEnd)`. Silent while
// the player has sounds switched off.
class Sound : public SoundTable {
public:
    static void PlayButton(Button button = Button::Default);
    static void Play(Others moment, float volume = 1);   // The volume holds for what follows.
    static void Play(AudioClip clip);   // Once a frame, however often it is asked for.
    static void StopSound();            // Cuts whatever these three started.

    // The coming and going of dialogs.
    static void PlayDialogSound(AudioClip clip, float volume);
    static void DialogSoundClose();   // Fades it out.

    // One long sound. Asked for again while it plays, it goes on.
    static void PlaySoundLooping(AudioClip clip, float volume);
    static void StopLooping();

    static bool IsEnabled();
    static bool IsMuted() { return !IsEnabled(); }
    static void SetEnabled(bool enabled);
    static void UpdateSetting();   // Also runs whenever a scene starts.

    // True before a full-screen ad, false after it.
    static void SetMute(bool muted);
};
