/*
 * Both components adjust their owner once at the start, and only on tall screens; later changes of
 * the screen are not followed.
 */
#include "game/spare/tall_screens.h"

#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "game/ui/resolution_fixed3d.h"

SCENE_CLASS(CalculateScrollviewSize, Behaviour, offSetY, dialogCanvas)
SCENE_CLASS(RelativePosition, Behaviour, targetY)

void CalculateScrollviewSize::OnStart() {
    if (!ResolutionFixed3D::IsTall()) return;
    AfterFrames(1, [this] {
        Vec2 screen = Screen::Size();
        // The screen's upper left corner in the owner's own coordinates tells how much room is
        // taken above it.
        float above = std::abs(Owner().FromWorld({-screen.x / 2, screen.y / 2}).y);
        float whole = dialogCanvas ? dialogCanvas->Size().y : screen.y;
        Owner().size.y = whole - above - offSetY;
    });
}

void RelativePosition::OnStart() {
    if (!ResolutionFixed3D::IsTall()) return;
    // Screen pixels count from above, `targetY` from below: 200 on a screen 2400 high becomes
    // 2200.
    float fromAbove = Screen::Pixels().y - targetY;
    Owner().SetWorldPosition({Owner().WorldPosition().x, Screen::FromPixels({0, fromAbove}).y});
}
