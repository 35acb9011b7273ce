#include "game/analytics/analytics_user.h"

namespace FirebaseAnalyticsController {

void SetUserPropertyRemoveAds() {}
void SetUserPropertyMainLevel() {}
void SetUserPropertyReplay(bool /*replay*/) {}
void SetUserPropertyIdLanguage() {}
void SetUserPropertyHasChangeLanguage() {}

}   // namespace FirebaseAnalyticsController
