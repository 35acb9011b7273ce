#pragma once

#include <string>
#include <string_view>

#include "engine/anim/tween.h"

// One of the ways in which sounds reach the player, with a volume of its own. Sounds are resource
// paths: `Audio::effects.Play("sounds/effects/hint")`.
class AudioChannel {
public:
    // A sound is read on a worker when it is first asked for, and then kept.
    void Play(std::string_view sound);
    void Stop();
    void Pause();   // Also what is played before `Resume`.
    void Resume();

    void SetVolume(float volume);   // 0 to 1; also of what sounds already.
    void FadeTo(float volume, float seconds);
    float Volume() const { return volume_; }
    void Mute(bool muted);   // Leaves the volume as it is.
    bool Muted() const { return muted_; }

    bool Playing() const;   // Music that has been started plays, also where nobody can hear it.
    const std::string& Sound() const { return sound_; }   // The last one; empty when stopped.

private:
    friend class Audio;
    AudioChannel(int firstVoice, int voices) : firstVoice_(firstVoice), voices_(voices) {}

    bool IsMusic() const { return voices_ == 0; }
    void PlayMusic();
    void Apply() const;
    template <class Action>
    void ForVoices(Action action) const;

    int firstVoice_;   // Of the mixer's. Music has a stream of its own.
    int voices_;
    float volume_ = 1;
    Tween fade_;
    bool muted_ = false;
    bool paused_ = false;
    std::string sound_;
    int stops_ = 0;   // What was asked for before the last stop isn't heard any more.
};

class Audio {
public:
    static AudioChannel effects;   // 16 at once; none is cut for one more.
    static AudioChannel dialog;    // The coming and going of dialogs.
    static AudioChannel longer;    // One at a time.
    static AudioChannel music;     // One at a time, again and again.

    // Without a device, or before `Open`, all of this works but is silent.
    static void Open();
    static void Close();

    static bool Exists(std::string_view sound);
    static void Load(std::string_view sound);   // Ahead of its first time. Not for music.
};
