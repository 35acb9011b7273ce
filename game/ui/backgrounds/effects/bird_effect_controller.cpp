/*
 * Keeps birds in the air by a chain of timers: each round picks a flock, tints it, lets it fly and
 * sets the timer for the next round. `OnEnable` starts the chain, which doesn't begin when the
 * layout gives no flocks.
 */
#include "game/ui/backgrounds/effects/bird_effect_controller.h"

#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "game/play/play_mode.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/ui/backgrounds/back_ground_controller.h"
#include "game/ui/backgrounds/effects/flock.h"

SCENE_CLASS(BirdEffectController, EffectBackground, birdParticles)

namespace {

constexpr Color kPale = Color::Hex(0xE6EAFF, 0.6f);
constexpr Color kShade = Color::Hex(0x4F6486, 0.6f);

}   // namespace

void BirdEffectController::OnEnable() {
    StartFlock();
}

void BirdEffectController::StartFlock() {
    if (birdParticles.empty()) return;
    const bool isHome = Scenes::Current() == Const::INDEX_SCENE_HOME;
    const bool isFirstLevel = !isHome && ConfigController::GetLevelCurrent() == 0 &&
                              ConfigController::instance.playMode == PlayMode::MAIN;
    // Pale in the dark, else in the hills' blue.
    const bool isDark = !isHome && BackGroundController::ChapterTheme().Dark();
    // The first level of the main mode gets flock 0 each time instead of one by chance.
    const int index = isFirstLevel ? 0 : Random::Range(0, static_cast<int>(birdParticles.size()));
    birdParticles[index]->color = isDark ? kPale : kShade;
    birdParticles[index]->Fly();
    const float pause = isHome ? Random::Range(5.0f, 10.0f) : 0;
    // Waits for the whole flight first: at home, a flock of 12 seconds is followed by the next
    // after 17 to 22.
    After(birdParticles[index]->seconds + pause, [this] { StartFlock(); });
}
