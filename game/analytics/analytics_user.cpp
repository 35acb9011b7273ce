/*
 * Sends what is known of the player to the analytics service, one property at a time through Set,
 * which also logs it. SetUserProperties sends the starting set, and the single functions send one
 * value again after it has changed. The replay property is sent only by its own function.
 */
#include "game/analytics/analytics_user.h"

#include "game/analytics/analytics_ads.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/locale/language_control.h"
#include "game/online/realtime_db_controller.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_offers.h"
#include "game/state/prefs_guides.h"
#include "platform/services.h"

namespace FirebaseAnalyticsController {

namespace {

constexpr Log kLog{"Event FB"};

void Set(const std::string& name, const std::string& value) {
    kLog.Info("SetUserProperty: ", name, " = ", value);
    platform::services.analytics->UserProperty(name, value);
}

void SetUserPropertyABGroup() {
    // A new player's group was drawn just now; of others the shared database knows it.
    if (!ConfigController::instance.isNewUser && !RealtimeDBController::IsGroupResolved()) return;
    const int group = CUtils::GetGroupABTest();
    Set("test_group", group == 0 ? "A" : group == 1 ? "B" : "NONE");
}

// Connected while the program's globals are set up, so the property follows a removal of ads
// without a call from elsewhere. The constant exists only to make Connect run.
[[maybe_unused]] const int kRemovingAds = CUtils::onRemoveAds.Connect(SetUserPropertyRemoveAds);

}   // namespace

void SetUserProperties() {
    Set("sign_up_method", "device");
    SetUserPropertyRemoveAds();
    SetUserPropertyMainLevel();
    Set("install_version", CUtils::GetVerInstallApp());
    SetUserPropertyABGroup();
    SetUserPropertyIdLanguage();
    SetUserPropertyHasChangeLanguage();
    // Creates and stores the id if the player has none yet.
    Set("user_id", GameAnalyticsController::GetAfUserId());
}

void SetUserPropertyRemoveAds() {
    // The device is asked first: it is reported as removed_device even when the player has had the
    // ads removed too.
    Set("ad_group", IsDeviceWithoutAds()     ? "removed_device"
                    : CUtils::IsAdsRemoved() ? "no_ad"
                                             : "ad");
}
void SetUserPropertyMainLevel() {
    Set("main_level", Join(ConfigController::GetLevelMaxReached() + 1));
}
void SetUserPropertyReplay(bool replay) {
    Set("replay", replay ? "1" : "0");
}
void SetUserPropertyIdLanguage() {
    Set("id_language", Join(LanguageControl::instance.idLanguage));
}
void SetUserPropertyHasChangeLanguage() {
    Set("change_language", Prefs::HasChangeLanguage ? "1" : "0");
}

}   // namespace FirebaseAnalyticsController
