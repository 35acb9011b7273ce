/*
 * Gives a PageView its own speed, elasticity and sound for turning pages.
 */
#include "game/ui/lists/snap_scroll_rect_dictionary.h"

#include "engine/core/scene_class.h"

SCENE_CLASS(SnapScrollRectDictionary, PageView)

SnapScrollRectDictionary::SnapScrollRectDictionary() {
    speed = 10;
    elasticity = 1;
    turnSound = "sounds/effects/button";
}
