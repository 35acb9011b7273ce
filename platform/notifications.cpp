#include "platform/notifications.h"

#include "engine/core/worker.h"

namespace platform {

namespace {

class NoNotifications : public Notifications {
public:
    bool Allowed() const override { return false; }
    void AskPermission(std::function<void(bool)> done) override {
        Worker::Post([done = std::move(done)] { done(false); });
    }
    void OpenSettings() override {}
    int Schedule(const Reminder&) override { return 0; }
    void Cancel(int) override {}
    void CancelAll() override {}
    std::string OpenedBy() const override { return ""; }
};

}   // namespace

Notifications& LocalNotifications() {
    static NoNotifications notifications;
    return notifications;
}

}   // namespace platform
