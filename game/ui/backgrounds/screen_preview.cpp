/*
 * Draws a texture into a small rounded area by taking its box on the full screen and shrinking
 * that.
 */
#include "game/ui/backgrounds/screen_preview.h"

#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/draw/outline.h"
#include "game/ui/backgrounds/backdrop.h"

SCENE_CLASS(ScreenPreview, Picture, centred)

void ScreenPreview::Draw(Canvas& canvas) {
    if (!GetTexture()) return;
    const Rect area = Area();
    const Vec2 screen = Screen::Size();
    const Rect box = Backdrop::BoxIn(Rect::Around({}, screen), *GetTexture(), centred);
    // The larger ratio fills the area: 100 by 100 for a 500 by 1000 screen gives 0.2.
    const float scale = std::max(area.width / screen.x, area.height / screen.y);
    const Vec2 middle = area.Middle() + box.Middle() * scale;
    Outline::Rounded(canvas, area, corner)
        .Fill(canvas, *GetTexture(), Rect::Around(middle, box.Size() * scale), color);
}
