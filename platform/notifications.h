#pragma once

#include <functional>
#include <map>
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
    virtual bool OpenSettings() = 0;                      // False where the system has none.
    virtual int Schedule(const Reminder& reminder) = 0;   // Its id.
    virtual void Cancel(int id) = 0;                      // Also when it is shown already.
    virtual void CancelAll() = 0;
    virtual std::string OpenedBy() const = 0;   // Data of the reminder that opened the game, or "".
};

// Shows none, but keeps the plan where a person can read it: in `reminders.json`. The switches are
// for tests and demonstrations.
class LocalReminders : public Notifications {
public:
    bool allowed = true;
    std::string openedBy;

    bool Allowed() const override { return allowed; }
    void AskPermission(std::function<void(bool)> done) override;
    bool OpenSettings() override { return false; }
    int Schedule(const Reminder& reminder) override;
    void Cancel(int id) override;
    void CancelAll() override;
    std::string OpenedBy() const override { return openedBy; }
    const std::map<int, Reminder>& Planned() const { return planned_; }   // By id.

private:
    void Write() const;

    std::map<int, Reminder> planned_;
};

LocalReminders& LocalNotifications();

}   // namespace platform
