#pragma once

#include <functional>
#include <string>

#include "engine/core/date_time.h"

namespace platform {

struct Reminder {
    std::string title;
    std::string text;
    std::string largeIcon;
    std::string data;   // Comes back when the player taps it.
    DateTime at;        // Local time.
};

// Reminders that the system shows while the game is away.
class Notifications {
public:
    virtual ~Notifications() = default;

    virtual bool Allowed() const = 0;
    virtual void AskPermission(std::function<void(bool)> done) = 0;
    virtual void OpenSettings() = 0;
    virtual int Schedule(const Reminder& reminder) = 0;   // Its id.
    virtual void Cancel(int id) = 0;
    virtual void CancelAll() = 0;
    virtual std::string OpenedBy() const = 0;   // Data of the reminder that opened the game, or "".
};

Notifications& LocalNotifications();   // Shows none, and so is never allowed to.

}   // namespace platform
