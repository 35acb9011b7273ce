#pragma once

#include "game/ui/sound_table.h"

// The one track that plays behind everything, chosen by the player. It goes on across scenes.
class Music {
public:
    enum class Type {
        Default,
        Default1,
        Default2,
        Vip1,
        Vip2,
        Vip3,
        Vip4,
        Vip5,
        Vip6,
        Vip7,
        Vip8,
        Vip9,
        Vip10
    };
    struct Track {
        std::string_view name;   // As the player reads it.
        AudioClip clip;
    };
    // By type. Only the one that plays is in memory.
    static constexpr std::array<Track, 13> nameMusicVip = {{
        {"Relax (Default)", "sounds/music/play"},
        {"Blue Gold", "sounds/music/home"},
        {"Fireplace", "sounds/music/fireplace"},
        {"Foggy Stream", "sounds/music/foggy-stream"},
        {"Garden Rain", "sounds/music/garden-rain"},
        {"Mountain Lake", "sounds/music/mountain-lake"},
        {"Mystic Fountain", "sounds/music/mystic-fountain"},
        {"Rain On Leaves", "sounds/music/rain-on-leaves"},
        {"Summer Meadow", "sounds/music/summer-meadow"},
        {"Thunderstorm", "sounds/music/thunderstorm"},
        {"Tropical Beach", "sounds/music/tropical-beach"},
        {"Wind-in-the-Pines", "sounds/music/wind-in-the-pines"},
        {"Woodland-lake", "sounds/music/woodland-lake"},
    }};

    static void PlayVipMussic();   // The track that the player chose.
    static void Play() { PlayVipMussic(); }
    static void Play(Type type);   // Does nothing while that one plays.
    static void Stop();

    static bool IsEnabled();
    static bool IsMuted() { return !IsEnabled(); }
    static void SetEnabled(bool enabled, bool updateMusic);
    static void UpdateSetting();

    // True before a full-screen ad, false after it.
    static void SetMute(bool muted);
};
