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
        std::string_view name;   // A text.
        AudioClip clip;
    };
    // By type. Only the one that plays is in memory.
    static constexpr std::array<Track, 13> nameMusicVip = {{
        {"music_relax", "sounds/music/play"},
        {"music_blue_gold", "sounds/music/home"},
        {"music_fireplace", "sounds/music/fireplace"},
        {"music_foggy_stream", "sounds/music/foggy-stream"},
        {"music_garden_rain", "sounds/music/garden-rain"},
        {"music_mountain_lake", "sounds/music/mountain-lake"},
        {"music_mystic_fountain", "sounds/music/mystic-fountain"},
        {"music_rain_on_leaves", "sounds/music/rain-on-leaves"},
        {"music_summer_meadow", "sounds/music/summer-meadow"},
        {"music_thunderstorm", "sounds/music/thunderstorm"},
        {"music_tropical_beach", "sounds/music/tropical-beach"},
        {"music_wind_in_the_pines", "sounds/music/wind-in-the-pines"},
        {"music_woodland_lake", "sounds/music/woodland-lake"},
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
