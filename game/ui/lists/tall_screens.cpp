/*
 * Fits a height or a position once at the start, on screens more than 4% taller than the
 * reference; others keep their layout.
 */
#include "game/ui/lists/tall_screens.h"

#include "engine/core/scene_class.h"
#include "engine/core/screen.h"

SCENE_CLASS(CalculateScrollviewSize, Behaviour, offSetY, dialogCanvas)
SCENE_CLASS(RelativePosition, Behaviour, targetY)

namespace {

bool IsTall() {
    return Screen::Size().y > Screen::kReference.y * 1.04f;
}

}   // namespace

void CalculateScrollviewSize::OnStart() {
    if (!IsTall()) return;
    AfterFrames(1, [this] {
        Vec2 screen = Screen::Size();
        float above = std::abs(Owner().FromWorld({-screen.x / 2, screen.y / 2}).y);
        float whole = dialogCanvas ? dialogCanvas->Size().y : screen.y;
        // For a whole of 1600, 200 above and an offset of 50, the height is 1350.
        Owner().size.y = whole - above - offSetY;
    });
}

void RelativePosition::OnStart() {
    if (!IsTall()) return;
    // Counts from the opposite edge: of 2400 pixels, a target of 400 becomes 2000.
    float fromAbove = Screen::Pixels().y - targetY;
    Owner().SetWorldPosition({Owner().WorldPosition().x, Screen::FromPixels({0, fromAbove}).y});
}
