/*
 * Builds one page for each picture or colour and brings the chosen one to the front. Flags, lists
 * and template have to be set before LoadListItem, which replaces the old pages, pads the row,
 * calls Init and sets the page at the end of the frame.
 */
#include "game/ui/lists/snap_scroll_rect_avata.h"

#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "engine/ui/box.h"

SCENE_CLASS(SnapScrollRectAvata, PageView, useSprite, useColor, itemTemplate)

namespace {

constexpr Log kLog{"SnapScrollRectAvata"};
constexpr float kGlide = 0.2f;   // Seconds to a page that is set.

}   // namespace

SnapScrollRectAvata::SnapScrollRectAvata() {
    speed = 300;
    turnSound = "sounds/effects/button";
    onPageChanged.Connect([](int page) { kLog.Info("UpdateIndicator: index=", page); });
}

void SnapScrollRectAvata::LoadListItem(int currentIndex) {
    // Colours give the number of pages only when pictures are off and there are colours.
    screens =
        static_cast<int>(useSprite || colorItems.empty() ? spriteItems.size() : colorItems.size());
    content->DestroyChildren();
    for (int i = 0; i < screens; ++i) {
        Component& item = content->Spawn(itemTemplate);
        item.name = Join("Item ", i);
        auto pictures = item.GetInChildren<Picture>();
        if (pictures.empty()) continue;
        Picture& shown = *pictures.front();
        if (useSprite) {
            shown.SetPicture(spriteItems[i]);
            // After SetPicture, as the size is that of the picture just set.
            shown.SetNativeSize();
        }
        if (useColor && i < static_cast<int>(colorItems.size())) shown.color = colorItems[i];
    }
    if (auto* row = content->Get<Row>(); row && row->Child(0)) {
        // Also the first and the last one can stand in the middle.
        float beside = (Size().x - row->Child(0)->Size().x) / 2;
        // In a view of 600 with pages of 200, both sides get 200; pages wider than the view get
        // none.
        row->padding.left = row->padding.right = std::max(0.0f, beside);
    }
    Init();
    Run(ShowWhenDrawn(currentIndex));
}

Routine SnapScrollRectAvata::ShowWhenDrawn(int page) {
    co_await EndOfFrame();
    SetPage(page);
}

void SnapScrollRectAvata::PutOnPage(float point) {
    // Only the horizontal position changes.
    GlideTo({point, ScrollPosition().y}, kGlide);
}
