/*
 * Keeps the game's notifications in step with the player's permission and with whether the game is
 * in front. Init loads the model, handles a notification that opened the game and settles the
 * permission. Each outcome ends in AllowNotification or DenyNotification, which update the
 * achievements and tell listeners through OnNotificationToggle. A pause schedules notifications
 * and a resume cancels them.
 */
#include "game/analytics/notification_controler.h"

#include <charconv>

#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "game/analytics/memory_manager.h"
#include "game/events/achievement_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils_quests.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_quests.h"
#include "platform/services.h"

SCENE_CLASS(NotificationControler, Component)

namespace {

constexpr Log kLog{"Notification"};

// Phone systems that ask the player for each game; older ones have a page of settings, and the
// oldest always allow it.
constexpr int kAsksFromAPI = 33;
constexpr int kSettingsFromAPI = 24;

platform::Notifications& System() {
    return *platform::services.notifications;
}

}   // namespace

void NotificationControler::Init(bool isNewUser) {
    // The exchange tests and sets the flag in one step, so a second call does nothing. Until it is
    // set, OnPause and OnResume do nothing either, as the model isn't loaded yet.
    if (!instance || std::exchange(instance->isInitialised_, true)) return;
    System().CancelAll();
    instance->model_ = NotificationModel::Load();
    instance->FetchDeepLinkNotification();
    RequestNotification(isNewUser);
}

bool NotificationControler::IsAllowNotification() {
    return Prefs::IsAllowNotification && GetNotificationPermission();
}

bool NotificationControler::GetNotificationPermission() {
    return System().Allowed();
}

void NotificationControler::RequestNotification(bool needRequest) {
    if (!instance) return;
    // An unknown level is 0 and takes the first branch, as allowed. With a request, 33 and above
    // shows the system's question, and 24 to 32 opens the settings for a returning player. A new
    // player on 24 to 32, or a call without a request, only has the present state read.
    const int level = MemoryManager::GetAPILevel();
    if (level < kSettingsFromAPI) {
        instance->AllowNotification();
    } else if (needRequest && level >= kAsksFromAPI) {
        System().AskPermission(instance->IfAlive([](bool allowed) {
            allowed ? instance->AllowNotification() : instance->DenyNotification();
        }));
    } else if (needRequest && !ConfigController::instance.isNewUser) {
        OpenSettings();
    } else {
        instance->FindPermission();
    }
}

bool NotificationControler::OpenSettings() {
    // The page of settings returns no answer here; the flag makes OnResume read the permission
    // when the player comes back.
    if (instance) instance->isBackFromSetting_ = true;
    return System().OpenSettings();
}

void NotificationControler::OnPause() {
    // Only the first pause schedules until a resume clears the flag, so pauses in a row don't
    // schedule twice.
    if (isInitialised_ && !std::exchange(isCallPushSchedule_, true)) PushSchedule();
}

void NotificationControler::OnResume() {
    if (!isInitialised_) return;
    model_.InitShow();
    CancelSchedule();
    isCallPushSchedule_ = false;
    if (std::exchange(isBackFromSetting_, false)) FindPermission();
    // A notification can also bring back a game that is already running, so Init alone would miss
    // it.
    FetchDeepLinkNotification();
}

void NotificationControler::FindPermission() {
    GetNotificationPermission() ? AllowNotification() : DenyNotification();
}

void NotificationControler::AllowNotification() {
    OnNotificationToggle(true);
    if (IsAllowNotification() && !CUtils::GetIsClaimAchievementNotification())
        AchievementController::UpdateNumAchievement();
    // Only a new player's own switch follows the system's answer; others keep what they chose.
    if (ConfigController::instance.isNewUser) Prefs::IsAllowNotification = true;
    auto& dialogs = DialogController::instance;
    if (dialogs) dialogs->CloseDialog(DialogType::Notification);
}

void NotificationControler::DenyNotification() {
    Prefs::IsNeedShowNotificationQuest = true;
    if (ConfigController::instance.isNewUser) Prefs::IsAllowNotification = false;
    AchievementController::UpdateNumAchievement();
    OnNotificationToggle(false);
}

void NotificationControler::FetchDeepLinkNotification() {
    const std::string data = System().OpenedBy();
    int number = 0;
    const char* end = data.data() + data.size();
    // The whole text must be a number: "3" passes and "3x" doesn't. An empty text or a number too
    // big for an int passes too but leaves number at 0, which the check below turns away.
    const bool isNumber = std::from_chars(data.data(), end, number).ptr == end;
    const auto kind = static_cast<TypeNotify>(number);
    if (!isNumber || number < 1 || EnumName(kind).empty()) return;
    kLog.Info("the game was opened by ", EnumName(kind));
    model_.AddClick(kind);
    model_.Save();
    // The exchange keeps the store from opening again for as long as the flag stays set.
    if (kind == TypeNotify::GAME_UPDATE && !std::exchange(isOpenStoreFromNoti_, true))
        platform::services.device->OpenUrl(Const::LINK_GAME_ANDROID());
}
