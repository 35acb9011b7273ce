#include "game/ui/music.h"

#include "engine/audio/audio.h"
#include "engine/core/enum_names.h"
#include "engine/core/scenes.h"
#include "engine/store/pref.h"
#include "game/state/prefs_guides.h"

namespace {

constexpr Log kLog{"Music"};
constexpr Pref<bool> kEnabled{"music_enabled", true};
constexpr const char* kStop = "StopMusic";
constexpr float kStopDelay = 0.05f;      // Seconds, in which the silence reaches the speaker.
constexpr float kRise = 0.5f;            // Seconds. A track's first bar holds the echo of its last.
constexpr float kDefaultVolume = 0.5f;   // It leaves the most room for the player's letters.

Music::Type currentType = Music::Type::Default;

void PlayNewMusic(Music::Type type) {
    Scenes::Persistent().CancelCalls(kStop);
    Audio::music.Stop();
    Audio::music.Mute(false);
    currentType = type;
    const Music::Track& track = Music::nameMusicVip[static_cast<int>(type)];
    if (!Audio::Exists(track.clip)) {
        kLog.Error("Audio clip ", EnumName(type), " null");
        return;
    }
    Audio::music.SetVolume(0);
    if (Music::IsEnabled()) Audio::music.Play(track.clip);
    Audio::music.FadeTo(type == Music::Type::Default ? kDefaultVolume : 1, kRise);
}

}   // namespace

void Music::PlayVipMussic() {
    int index = Prefs::IndexMusicItemVipSelected;
    bool known = index >= 0 && index < static_cast<int>(nameMusicVip.size());
    Play(known ? static_cast<Type>(index) : Type::Default);
}

void Music::Play(Type type) {
    bool stopping = Scenes::Persistent().HasCall(kStop);
    if (type != currentType || stopping || Audio::music.Sound().empty()) PlayNewMusic(type);
}

void Music::Stop() {
    Audio::music.SetVolume(0);
    Scenes::Persistent().CallLater(kStop, kStopDelay, [] { Audio::music.Stop(); });
}

bool Music::IsEnabled() {
    return kEnabled;
}

void Music::SetEnabled(bool enabled, bool updateMusic) {
    kEnabled = enabled;
    if (updateMusic) UpdateSetting();
}

void Music::UpdateSetting() {
    if (!IsEnabled()) {
        Stop();
        return;
    }
    PlayVipMussic();
}

void Music::SetMute(bool muted) {
    muted ? Audio::music.Pause() : Audio::music.Resume();
}
