#pragma once

#include "game/analytics/analytics.h"

// What the service knows of the player: properties that go with all events. All are sent at the
// start; these change later.
namespace FirebaseAnalyticsController {

void SetUserProperties();

void SetUserPropertyRemoveAds();
void SetUserPropertyMainLevel();
void SetUserPropertyReplay(bool replay);
void SetUserPropertyIdLanguage();
void SetUserPropertyHasChangeLanguage();

}   // namespace FirebaseAnalyticsController
