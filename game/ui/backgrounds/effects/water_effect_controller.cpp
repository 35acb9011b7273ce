/*
 * Redraws a band of the landscape picture as a grid. The mesh stays still while its texture
 * coordinates sway, which makes the picture ripple. OnEffect has to come first: it takes the
 * picture and starts the swell that scales the waves in Draw.
 */
#include "game/ui/backgrounds/effects/water_effect_controller.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/scene_class.h"
#include "engine/draw/canvas.h"
#include "game/ui/backgrounds/back_ground_controller.h"

SCENE_CLASS(WaterEffectController, EffectBackground, top, bottom, boat, magnitude)

namespace {

constexpr int kColumns = 16;
constexpr int kRows = 28;
constexpr float kBoat = 0.08f;   // How far it reaches, in parts of the picture's width.

const Backdrop& Landscape() {
    return *BackGroundController::instance->assetBundleController->mainBgSprRen;
}

}   // namespace

void WaterEffectController::OnEffect(float time) {
    picture_ = Landscape().GetTexture();
    // No fade is needed, as barely swollen water looks just like the landscape behind it.
    alpha = 1;
    constexpr float kLandscapeComes = 0.6f;
    ValueTo(*this, 0, 1, time, [this](float value) { swell_ = value; }).After(kLandscapeComes);
}

void WaterEffectController::Draw(Canvas& canvas) {
    if (swell_ <= 0 || !picture_) return;
    const Rect box = Landscape().BoxOf(*picture_);
    // Wrapped every hour, since a float loses the fine steps of a large time.
    const auto time = static_cast<float>(std::fmod(Clock::Time(), 3600));
    std::vector<Vertex> vertices;
    for (int row = 0; row <= kRows; ++row) {
        const float down = row / float{kRows};
        const float y = Lerp(top, bottom, down);
        // Nearer waves are larger; the water's edges stay where they are.
        const float ofRow = magnitude * swell_ * std::min(1.0f, 8 * down) *
                            std::min(1.0f, 8 * (1 - down)) * (0.4f + down);
        for (int column = 0; column <= kColumns; ++column) {
            const float x = column / float{kColumns};
            const float fromBoat = Distance({x, y}, boat);
            // Still within 0.08 of the boat, full from 0.16 on; at 0.12 the factor is 0.5.
            const float reach = ofRow * std::clamp(fromBoat / kBoat - 1, 0.0f, 1.0f);
            // The square crowds the crests together towards the top.
            const float wave = std::sin(time * 1.3f + (1 - down) * (1 - down) * 34 + x * 3);
            vertices.push_back({{box.x + x * box.width, box.y + y * box.height},
                                {},
                                {x + reach * wave, 1 - y + reach * 0.3f * wave}});
        }
    }
    canvas.Mesh(vertices, GridTriangles(kColumns, kRows), picture_.get());
}
