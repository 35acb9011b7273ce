#pragma once

#include <functional>
#include <string>
#include <string_view>

// A volume on its way, by the player's time: an ad that holds the game still doesn't hold it.
struct VolumeRamp {
    float from = 0, to = 0;
    double begin = 0, seconds = 0;
    bool runs = false;

    void Begin(float now, float wanted, float duration);
    void End() { runs = false; }
    float Now();   // Ends when it has arrived.
};

// One of the ways in which effects reach the player, with a volume of its own. Sounds are resource
// paths: `Audio::effects.Play("sounds/effects/hint")`.
class AudioChannel {
public:
    // A sound is read on a worker when it is first asked for, and then kept.
    void Play(std::string_view sound);
    void Stop();

    void SetVolume(float volume);   // 0 to 1; also of what sounds already.
    void FadeTo(float volume, float seconds);
    float Volume() const { return volume_; }
    void Mute(bool muted);   // Leaves the volume as it is.
    bool Muted() const { return muted_; }

    bool Playing() const;
    const std::string& Sound() const { return sound_; }   // The last one; empty when stopped.

private:
    friend class Audio;
    AudioChannel(int firstVoice, int voices) : firstVoice_(firstVoice), voices_(voices) {}

    void Step();
    void Apply() const;
    template <class Action>
    void ForVoices(Action action) const;

    int firstVoice_;   // Of the mixer's.
    int voices_;
    float volume_ = 1;
    VolumeRamp fade_;
    bool muted_ = false;
    std::string sound_;
    int stops_ = 0;   // What was asked for before the last stop isn't heard any more.
};

// One track at a time, again and again. It never begins or ends in mid-air: it sinks before it
// stops, pauses or gives way to another one, and rises when it comes.
class AudioMusic {
public:
    void Play(std::string_view sound, float volume = 1);
    void Stop();
    void Pause();   // Also what is played before `Resume`.
    void Resume();

    // A track that has been started plays, also where nobody can hear it.
    bool Playing() const { return !sound_.empty() && !paused_; }
    const std::string& Sound() const { return sound_; }   // The last one; empty when stopped.
    float Volume() const { return volume_; }

private:
    friend class Audio;

    void Follow();   // Brings what is heard to what was asked for.
    void Change();   // While nothing is heard.
    void Step();
    void Apply() const;

    std::string sound_;
    float volume_ = 1;   // Of the track that was asked for;
    float heard_ = 1;    // of the one that is heard.
    bool paused_ = false;
    int requests_ = 0;   // Only the last one counts.
    float level_ = 0;    // How far it has risen, 0 to 1.
    VolumeRamp ramp_;    // Down to nothing before a change, else up.
};

class Audio {
public:
    static AudioChannel effects;   // 16 at once; none is cut for one more.
    static AudioChannel dialog;    // The coming and going of dialogs.
    static AudioChannel longer;    // One at a time.
    static AudioMusic music;

    // Without a device, or before `Open`, all of this works but is silent.
    static void Open();
    static void Close();

    // While the game lies in the background. Takes 40 ms: no frame comes that could let it fade.
    static void Rest();
    static void Wake();

    static bool Exists(std::string_view sound);
    static void Load(std::string_view sound);   // Ahead of its first time. Not for music.

private:
    static void Step();   // Each frame.
    static void ApplyAll();
    static const int stepped_;
};
