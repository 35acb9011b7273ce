#include "engine/audio/audio.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <mutex>
#include <set>

#include "engine/core/clock.h"
#include "engine/core/resources.h"
#include "engine/core/worker.h"
#include "engine/core/world.h"

namespace {

constexpr Log kLog{"Audio"};
constexpr int kRate = 44'100;
// 12 ms: short enough for letters under a moving finger, and for a ramp of a few steps.
constexpr int kSamples = 512;
constexpr int kEffectVoices = 16;
constexpr int kDialogVoices = 4;
constexpr int kVoices = kEffectVoices + kDialogVoices + 1;
constexpr float kSinks = 0.04f;        // Seconds in which everything goes to rest.
constexpr float kMusicSinks = 0.12f;   // Fewer steps of a frame each would be heard as a tick.
constexpr float kRises = 0.5f;         // A track's first bar already holds the echo of its last.

// Held while a file is read: the mixer's loaders share state, and need the mixer open.
std::mutex reading;
bool opened = false;

std::shared_ptr<Mix_Music> track;    // The one that is heard.
std::shared_ptr<Mix_Music> wanted;   // The one that shall be.
float awake = 1;                     // Volume of everything, while the game goes to rest.

int MixerVolume(float volume) {
    return static_cast<int>(std::lround(volume * awake * MIX_MAX_VOLUME));
}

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

void VolumeRamp::Begin(float now, float wanted, float duration) {
    *this = {now, wanted, Clock::RealTime(), duration, true};
}

float VolumeRamp::Now() {
    const double passed = Clock::RealTime() - begin;
    runs = passed < seconds;
    return runs ? Lerp(from, to, static_cast<float>(passed / seconds)) : to;
}

const int Audio::stepped_ = World::onFrameEnd.Connect(Step);

AudioChannel Audio::effects(0, kEffectVoices);
AudioChannel Audio::dialog(kEffectVoices, kDialogVoices);
AudioChannel Audio::longer(kVoices - 1, 1);
AudioMusic Audio::music;

void Audio::Open() {
    if (opened) return;
    // Else an iPhone plays on while it is set to silent, and turns down what the player listens to.
    SDL_SetHint(SDL_HINT_AUDIO_CATEGORY, "AVAudioSessionCategoryAmbient");
    if (Mix_OpenAudio(kRate, AUDIO_S16SYS, 2, kSamples) != 0) {
        kLog.Warn("no sound: ", Mix_GetError());
        return;
    }
    opened = true;
    Mix_Init(MIX_INIT_OGG);
    Mix_AllocateChannels(kVoices);
    for (AudioChannel* channel : {&effects, &dialog, &longer}) {
        channel->ForVoices([&](int voice) { Mix_GroupChannel(voice, channel->firstVoice_); });
        channel->Apply();
    }
}

void Audio::Close() {
    std::lock_guard lock(reading);
    if (!std::exchange(opened, false)) return;
    Mix_HaltChannel(-1);
    for (AudioChannel* channel : {&effects, &dialog, &longer})
        channel->fade_.End();   // The clock may begin anew.
    music.ramp_.End();
    wanted.reset();
    track.reset();
    for (auto& [sound, clip] : clips)
        Mix_FreeChunk(clip.chunk);
    clips.clear();
    Mix_CloseAudio();
    Mix_Quit();
}

void Audio::Rest() {
    if (!opened) return;
    constexpr int kSteps = 4;
    for (int step = kSteps; step-- > 0;) {
        awake = static_cast<float>(step) / kSteps;
        ApplyAll();
        SDL_Delay(static_cast<Uint32>(kSinks * 1000 / kSteps));
    }
    Mix_Pause(-1);
    Mix_PauseMusic();
}

void Audio::Wake() {
    awake = 1;
    if (!opened) return;
    ApplyAll();
    Mix_Resume(-1);
    music.Follow();
}

void Audio::Step() {
    for (AudioChannel* channel : {&effects, &dialog, &longer})
        channel->Step();
    music.Step();
}

void Audio::ApplyAll() {
    for (const AudioChannel* channel : {&effects, &dialog, &longer})
        channel->Apply();
    music.Apply();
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
    WithClip(sound_, [this, stops = stops_](Mix_Chunk& chunk) {
        int voice = voices_ == 1 ? firstVoice_ : Mix_GroupAvailable(firstVoice_);
        if (stops == stops_ && voice >= 0) Mix_PlayChannel(voice, &chunk, 0);
    });
}

void AudioChannel::Stop() {
    sound_.clear();
    ++stops_;
    if (opened) Mix_HaltGroup(firstVoice_);
}

void AudioChannel::SetVolume(float volume) {
    fade_.End();
    volume_ = std::clamp(volume, 0.0f, 1.0f);
    Apply();
}

void AudioChannel::FadeTo(float volume, float seconds) {
    fade_.Begin(volume_, volume, seconds);
}

void AudioChannel::Step() {
    if (!fade_.runs) return;
    volume_ = fade_.Now();
    Apply();
}

void AudioChannel::Mute(bool muted) {
    muted_ = muted;
    Apply();
}

bool AudioChannel::Playing() const {
    bool any = false;
    if (opened) ForVoices([&any](int voice) { any |= Mix_Playing(voice) != 0; });
    return any && !sound_.empty();
}

void AudioChannel::Apply() const {
    if (!opened) return;
    ForVoices(
        [volume = MixerVolume(muted_ ? 0 : volume_)](int voice) { Mix_Volume(voice, volume); });
}

void AudioMusic::Play(std::string_view sound, float volume) {
    sound_ = sound;
    volume_ = volume;
    if (!opened) return;
    Read<Mix_Music>(sound_, Mix_LoadMUS, [this, request = ++requests_](Mix_Music* read) {
        std::shared_ptr<Mix_Music> music(read, Mix_FreeMusic);
        if (request != requests_) return;
        wanted = std::move(music);
        Follow();
    });
}

void AudioMusic::Stop() {
    sound_.clear();
    ++requests_;
    wanted.reset();
    Follow();
}

void AudioMusic::Pause() {
    paused_ = true;
    Follow();
}

void AudioMusic::Resume() {
    paused_ = false;
    Follow();
}

void AudioMusic::Follow() {
    if (!opened) return;
    const bool heard = track && !Mix_PausedMusic();
    if (!heard) {
        Change();
    } else if (track != wanted || paused_) {
        ramp_.Begin(level_, 0, kMusicSinks);
    } else {
        ramp_.Begin(level_, 1, kRises);
    }
}

void AudioMusic::Change() {
    ramp_.End();
    level_ = 0;
    heard_ = volume_;
    Apply();
    if (track != wanted) {
        track = wanted;   // Ends the last one.
        if (track) Mix_PlayMusic(track.get(), -1);
    }
    if (!track) return;
    if (paused_) return Mix_PauseMusic();
    Mix_ResumeMusic();
    ramp_.Begin(0, 1, kRises);
}

void AudioMusic::Step() {
    if (!ramp_.runs) return;
    level_ = ramp_.Now();
    Apply();
    if (!ramp_.runs && ramp_.to == 0) Change();
}

void AudioMusic::Apply() const {
    if (opened) Mix_VolumeMusic(MixerVolume(heard_ * level_));
}
