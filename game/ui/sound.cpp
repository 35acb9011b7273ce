#include "game/ui/sound.h"

#include "engine/anim/tween.h"
#include "engine/audio/audio.h"
#include "engine/core/clock.h"
#include "engine/core/scenes.h"
#include "engine/core/world.h"
#include "engine/store/pref.h"

namespace {

constexpr Pref<bool> kEnabled{"sound_enabled", true};
constexpr float kFade = 0.5f;   // Seconds.
constexpr double kBetweenCoins = 0.045;
constexpr double kMostBehind = 0.25;   // A coin is heard when it lands, or not at all.

bool mutedBefore = false;   // When the last ad began.

// In this frame. Copies of one sound add up: whatever flies off together is heard as one.
std::vector<AudioClip> begun;
[[maybe_unused]] const int kFrameEnds = World::onFrameEnd.Connect([] { begun.clear(); });

[[maybe_unused]] const int kSceneStarts = Scenes::onLoaded.Connect([](int) {
    Sound::UpdateSetting();
    // A letter is heard as the finger reaches it, the first time too.
    for (AudioClip clip : Sound::leterSelect)
        Audio::Load(clip);
    for (AudioClip clip : Sound::leterDeselect)
        Audio::Load(clip);
});

// Coins land in handfuls. Each is heard by itself, the last ones a little later; those of a heap
// are heard as one.
void PlayCoin() {
    static size_t landed = 0;
    static double next = 0;
    const double now = Clock::RealTime();
    double wait = std::max(0.0, next - now);
    if (wait > kMostBehind + kBetweenCoins) wait = 0;   // The clock has begun anew.
    if (wait > kMostBehind) return;
    next = now + wait + kBetweenCoins;
    const AudioClip coin = Sound::coinLand[landed++ % Sound::coinLand.size()];
    if (wait == 0) return Sound::Play(coin);
    ValueTo(Scenes::Persistent(), 0, 1, static_cast<float>(wait), {}).InRealTime().Then([coin] {
        Sound::Play(coin);
    });
}

void Mute(bool muted) {
    Audio::effects.Mute(muted);
    Audio::longer.Mute(muted);
}

constexpr bool InOrder() {
    for (size_t i = 0; i < std::size(Sound::otherClips); ++i) {
        if (static_cast<size_t>(Sound::otherClips[i].moment) != i) return false;
    }
    return std::size(Sound::otherClips) == static_cast<size_t>(Sound::Others::PageSwipeRight) + 1;
}
static_assert(InOrder(), "a row for each moment, in the order of the enum");

}   // namespace

void Sound::PlayButton(Button button) {
    Play(buttonClips[static_cast<int>(button)]);
}

void Sound::Play(Others moment, float volume) {
    Audio::effects.SetVolume(volume);
    if (moment == Others::CoinMove) return PlayCoin();
    Play(otherClips[static_cast<int>(moment)].clip);
}

void Sound::Play(AudioClip clip) {
    if (std::ranges::find(begun, clip) != begun.end()) return;
    begun.push_back(clip);
    Audio::effects.Play(clip);
}

void Sound::StopSound() {
    begun.clear();
    Audio::effects.Stop();
}

void Sound::PlayDialogSound(AudioClip clip, float volume) {
    if (!IsEnabled()) return;
    Audio::dialog.SetVolume(volume);   // Ends the fade of a dialog that this one replaces.
    Audio::dialog.Play(clip);
}

void Sound::DialogSoundClose() {
    Audio::dialog.FadeTo(0, kFade);
}

void Sound::PlaySoundLooping(AudioClip clip, float volume) {
    Audio::longer.SetVolume(volume);
    if (!Audio::longer.Playing() || Audio::longer.Sound() != clip) Audio::longer.Play(clip);
}

void Sound::StopLooping() {
    Audio::longer.Stop();
}

bool Sound::IsEnabled() {
    return kEnabled;
}

void Sound::SetEnabled(bool enabled) {
    kEnabled = enabled;
    UpdateSetting();
}

void Sound::UpdateSetting() {
    mutedBefore = false;   // What the player has chosen since counts.
    Mute(!IsEnabled());
}

void Sound::SetMute(bool muted) {
    if (muted) mutedBefore = Audio::effects.Muted();
    Mute(muted || mutedBefore || !IsEnabled());
}
