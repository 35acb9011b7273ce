#include "engine/audio/haptics.h"

#include <SDL2/SDL.h>

namespace {

constexpr float kStrength = 0.4f;
constexpr uint32_t kMilliseconds = 15;

// The phone's own motor; game pads that can shake are no phones.
SDL_Haptic* OpenMotor() {
    if (std::string_view(SDL_GetPlatform()) != "Android") return nullptr;
    if (SDL_InitSubSystem(SDL_INIT_HAPTIC) != 0 || SDL_NumHaptics() < 1) return nullptr;
    SDL_Haptic* motor = SDL_HapticOpen(0);
    return motor && SDL_HapticRumbleInit(motor) == 0 ? motor : nullptr;
}

}   // namespace

void Haptics::Tick() {
    ++ticks;
    static SDL_Haptic* const motor = OpenMotor();
    if (motor) SDL_HapticRumblePlay(motor, kStrength, kMilliseconds);
}
