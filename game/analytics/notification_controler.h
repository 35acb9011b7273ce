#pragma once

#include <map>
#include <vector>

#include "engine/core/service.h"
#include "game/analytics/notification_model.h"

// Reminds the player of the game: plans all reminders when the game leaves, and takes them back
// when it returns. `notification_schedule.cpp` says which.
class NotificationControler : public Service<NotificationControler> {
public:
    static void Init(bool isNewUser);   // Once a run, from the loading scene.

    // The player wants reminders, and the system may show them.
    static bool IsAllowNotification();
    static bool GetNotificationPermission();
    // Looks whether the system allows them, or asks for it. `OnNotificationToggle` follows.
    static void RequestNotification(bool needRequest);
    // Those of the system; the player's answer counts on return. False: there are none.
    static bool OpenSettings();

    static inline Signal<bool> OnNotificationToggle;   // Found allowed, or denied.

    void OnPause() override;
    void OnResume() override;

private:
    void FindPermission();
    void AllowNotification();
    void DenyNotification();
    void FetchDeepLinkNotification();   // What has opened the game?

    void PushSchedule();
    void Push(const ReminderTexts& texts, const std::vector<DateTime>& times);
    void CancelNofitication(TypeNotify kind, bool hasSubShow);
    void CancelSchedule();

    NotificationModel model_;
    std::map<TypeNotify, std::vector<int>> sent_;   // Ids of what is planned.
    bool isInitialised_ = false;
    bool isCallPushSchedule_ = false;
    bool isBackFromSetting_ = false;
    bool isOpenStoreFromNoti_ = false;
};
