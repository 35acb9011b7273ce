#pragma once

#include "engine/core/signal.h"
#include "game/state/prefs_guides.h"
#include "platform/services.h"

// Plans the reminders that the system shows while the game is away. There are none yet.
class NotificationControler {
public:
    static void Init(bool /*isNewUser*/) {}

    // The player wants reminders, and the system may show them.
    static bool IsAllowNotification() {
        return Prefs::IsAllowNotification && GetNotificationPermission();
    }
    static bool GetNotificationPermission() { return platform::services.notifications->Allowed(); }
    static void RequestNotification(bool /*needRequest*/) {}   // `OnNotificationToggle` follows.
    static void OpenSettings() { platform::services.notifications->OpenSettings(); }

    static inline Signal<bool> OnNotificationToggle;   // Found allowed, or denied.
};
