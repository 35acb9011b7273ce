#include "engine/audio/audio.h"

#include <SDL2/SDL_mixer.h>

#include <mutex>
#include <set>

#include "engine/core/resources.h"
#include "engine/core/scenes.h"
#include "engine/core/worker.h"

namespace {

constexpr Log kLog{"Audio"};
constexpr int kRate = 44'100;
constexpr int kSamples = 1024;   // 23 ms: short enough for letters under a moving finger.
constexpr int kEffectVoices = 16;
constexpr int kDialogVoices = 4;
constexpr int kVoices = kEffectVoices + kDialogVoices + 1;

// Held while a file is read: the mixer's loaders share state, and need the mixer open.
std::mutex reading;
bool opened = false;

Mix_Music* track = nullptr;

struct Clip {
    Mix_Chunk* chunk = nullptr;   // None when the file is missing or damaged.
    bool read = false;
    std::vector<std::function<void(Mix_Chunk&)>> waiting;
};
std::unordered_map<std::string, Clip> clips;
std::set<std::string> told;   // Sounds whose fault has been logged.

// Reads a file on a worker, then calls `done` with the sound, or with null after logging why.
template <class Sound>
void Read(const std::string& path, Sound* (*load)(const char*), std::function<void(Sound*)> done) {
    struct Result {
        Sound* sound = nullptr;
        std::string error;
    };
    auto work = [path, load]() -> Result {
        auto file = Resources::Find(path, {".ogg"});
        if (!file) return {.error = "there is no such sound"};
        std::lock_guard lock(reading);
        if (!opened) return {};
        Sound* sound = load(file->c_str());
        return {sound, sound ? "" : Mix_GetError()};
    };
    Worker::Ask(std::move(work), [path, done = std::move(done)](const Result& result) {
        if (!result.error.empty() && told.insert(path).second) {
            kLog.Error(path, ": ", result.error);
        }
        done(result.sound);
    });
}

// Calls `use` with the sound: now, or as soon as it has been read.
void WithClip(const std::string& sound, std::function<void(Mix_Chunk&)> use) {
    auto [entry, added] = clips.try_emplace(sound);
    Clip& clip = entry->second;
    if (clip.read) {
        if (clip.chunk) use(*clip.chunk);
        return;
    }
    clip.waiting.push_back(std::move(use));
    if (!added) return;
    Read<Mix_Chunk>(sound, Mix_LoadWAV, [sound](Mix_Chunk* chunk) {
        Clip& found = clips[sound];
        found.chunk = chunk;
        found.read = true;
        for (auto& waiting : std::exchange(found.waiting, {})) {
            if (chunk) waiting(*chunk);
        }
    });
}

}   // namespace

AudioChannel Audio::effects(0, kEffectVoices);
AudioChannel Audio::dialog(kEffectVoices, kDialogVoices);
AudioChannel Audio::longer(kVoices - 1, 1);
AudioChannel Audio::music(0, 0);

void Audio::Open() {
    if (opened) return;
    if (Mix_OpenAudio(kRate, AUDIO_S16SYS, 2, kSamples) != 0) {
        kLog.Warn("no sound: ", Mix_GetError());
        return;
    }
    opened = true;
    Mix_Init(MIX_INIT_OGG);
    Mix_AllocateChannels(kVoices);
    for (AudioChannel* channel : {&effects, &dialog, &longer, &music}) {
        channel->ForVoices([&](int voice) { Mix_GroupChannel(voice, channel->firstVoice_); });
        channel->Apply();
    }
}

void Audio::Close() {
    std::lock_guard lock(reading);
    if (!std::exchange(opened, false)) return;
    Mix_HaltChannel(-1);
    Mix_FreeMusic(std::exchange(track, nullptr));
    for (auto& [sound, clip] : clips)
        Mix_FreeChunk(clip.chunk);
    clips.clear();
    Mix_CloseAudio();
    Mix_Quit();
}

bool Audio::Exists(std::string_view sound) {
    return Resources::Find(sound, {".ogg"}).has_value();
}

void Audio::Load(std::string_view sound) {
    if (opened) WithClip(std::string(sound), [](Mix_Chunk&) {});
}

template <class Action>
void AudioChannel::ForVoices(Action action) const {
    for (int voice = firstVoice_; voice < firstVoice_ + voices_; ++voice)
        action(voice);
}

void AudioChannel::Play(std::string_view sound) {
    sound_ = sound;
    if (!opened) return;
    if (IsMusic()) {
        PlayMusic();
        return;
    }
    WithClip(sound_, [this, stops = stops_](Mix_Chunk& chunk) {
        int voice = voices_ == 1 ? firstVoice_ : Mix_GroupAvailable(firstVoice_);
        if (stops != stops_ || voice < 0) return;
        Mix_PlayChannel(voice, &chunk, 0);
        if (paused_) Mix_Pause(voice);
    });
}

void AudioChannel::PlayMusic() {
    int request = ++stops_;
    Read<Mix_Music>(sound_, Mix_LoadMUS, [this, request](Mix_Music* music) {
        if (request != stops_) {
            Mix_FreeMusic(music);
            return;
        }
        Mix_FreeMusic(std::exchange(track, music));   // Ends the last one.
        if (!music) return;
        Mix_PlayMusic(music, -1);
        if (paused_) Mix_PauseMusic();
    });
}

void AudioChannel::Stop() {
    sound_.clear();
    ++stops_;
    if (!opened) return;
    if (IsMusic()) {
        Mix_HaltMusic();
    } else {
        Mix_HaltGroup(firstVoice_);
    }
}

void AudioChannel::Pause() {
    paused_ = true;
    if (!opened) return;
    if (IsMusic()) Mix_PauseMusic();
    ForVoices(Mix_Pause);
}

void AudioChannel::Resume() {
    paused_ = false;
    if (!opened) return;
    if (IsMusic()) Mix_ResumeMusic();
    ForVoices(Mix_Resume);
}

void AudioChannel::SetVolume(float volume) {
    KillTween(fade_);
    volume_ = std::clamp(volume, 0.0f, 1.0f);
    Apply();
}

void AudioChannel::FadeTo(float volume, float seconds) {
    KillTween(fade_);
    // By the player's time, whatever the game's does.
    fade_ = ValueTo(Scenes::Persistent(), volume_, volume, seconds,
                    [this](float now) {
                        volume_ = now;
                        Apply();
                    })
                .With(Ease::Linear)
                .InRealTime();
}

void AudioChannel::Mute(bool muted) {
    muted_ = muted;
    Apply();
}

bool AudioChannel::Playing() const {
    if (sound_.empty() || paused_) return false;
    if (IsMusic()) return true;
    bool any = false;
    if (opened) ForVoices([&any](int voice) { any |= Mix_Playing(voice) != 0; });
    return any;
}

void AudioChannel::Apply() const {
    if (!opened) return;
    int volume = muted_ ? 0 : static_cast<int>(std::lround(volume_ * MIX_MAX_VOLUME));
    if (IsMusic()) Mix_VolumeMusic(volume);
    ForVoices([volume](int voice) { Mix_Volume(voice, volume); });
}
