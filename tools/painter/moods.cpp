#include "tools/painter/moods.h"

namespace {

constexpr Mood kMoods[] = {
    {.name = "dawn",
     .dark = false,
     .sky = {0x7398CC, 0x7FA6D6, 0xB3C6E4, 0xE9D5DC, 0xFDDCC2, 0xFFD0A4},
     .glow = 0xFFE6BE,
     .body = Mood::Sun,
     .air = 0xA3B6D0,
     .mist = 0xF3DEC4,
     .light = {0x14304A, 0, 0, 0xA3B6D0, 0.55f},
     .fills = "123457"},
    {.name = "night",
     .dark = true,
     .sky = {0x0E1436, 0x141B45, 0x27306A, 0x4A4A8C, 0x7A639C, 0xA9789C},
     .glow = 0xC9CCFF,
     .body = Mood::Moon,
     .air = 0x4B4F92,
     .mist = 0x7D6BA4,
     .light = {0x2A3070, 0.45f, 0.4f, 0x4B4F92, 0.6f},
     .fills = "1234567"},
};

}   // namespace

const Mood& MoodFor(bool dark, int filledColour, int turn) {
    std::vector<const Mood*> fitting;
    for (const Mood& mood : kMoods) {
        if (mood.dark == dark && mood.fills.find(char('0' + filledColour)) != mood.fills.npos) {
            fitting.push_back(&mood);
        }
    }
    if (fitting.empty()) return kMoods[dark];
    return *fitting[turn % fitting.size()];
}
