#include "game/ui/free_area.h"

#include "game/monetization/ads_controller.h"

Sides FreeArea::Taken() {
    return {.bottom = AdsController::BannerHeight()};
}
