/*
 * Reads the screen's insets anew at each use: WithinEdges makes them its owner's margins in each
 * frame, FreeArea::Taken adds the banner's height at the bottom.
 */
#include "game/ui/free_area.h"

#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "game/monetization/ads/ads_controller.h"

SCENE_CLASS(WithinEdges, Behaviour)

Sides FreeArea::Taken() {
    Sides taken = Screen::Insets();
    taken.bottom += AdsController::BannerHeight();
    return taken;
}

void WithinEdges::OnCreate() {
    Owner().margins = Screen::Insets();
}

void WithinEdges::OnFrame() {
    Owner().margins = Screen::Insets();
}
