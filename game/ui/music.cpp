/*
 * Plays the track that the player's stored choice points to, and stops it when music is switched
 * off. `Play` skips a track that is on already; otherwise `PlayNewMusic` checks the clip and then
 * the setting before it starts anything.
 */
#include "game/ui/music.h"

#include "engine/audio/audio.h"
#include "engine/core/enum_names.h"
#include "engine/store/pref.h"
#include "game/state/prefs_guides.h"

namespace {

constexpr Log kLog{"Music"};
constexpr Pref<bool> kEnabled{"music_enabled", true};
constexpr float kDefaultVolume = 0.5f;   // It leaves the most room for the player's letters.

Music::Type currentType = Music::Type::Default;

void PlayNewMusic(Music::Type type) {
    // Remembered before the checks, so also when the clip is missing or music is off. That is why
    // `Play` asks for an empty sound as well as for another type.
    currentType = type;
    const Music::Track& track = Music::nameMusicVip[static_cast<int>(type)];
    if (!Audio::Exists(track.clip)) {
        kLog.Error("Audio clip ", EnumName(type), " null");
        return Audio::music.Stop();
    }
    if (!Music::IsEnabled()) return Audio::music.Stop();
    Audio::music.Play(track.clip, type == Music::Type::Default ? kDefaultVolume : 1);
}

}   // namespace

void Music::PlayVipMussic() {
    int index = Prefs::IndexMusicItemVipSelected;
    // The stored index may not fit the table: with 13 tracks, 0 to 12 pass, while -1 or 13 fall
    // back to `Default`.
    bool known = index >= 0 && index < static_cast<int>(nameMusicVip.size());
    Play(known ? static_cast<Type>(index) : Type::Default);
}

void Music::Play(Type type) {
    if (type != currentType || Audio::music.Sound().empty()) PlayNewMusic(type);
}

void Music::Stop() {
    Audio::music.Stop();
}

bool Music::IsEnabled() {
    return kEnabled;
}

void Music::SetEnabled(bool enabled, bool updateMusic) {
    kEnabled = enabled;
    // Without `updateMusic` the setting is stored, but what is heard doesn't change yet.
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
