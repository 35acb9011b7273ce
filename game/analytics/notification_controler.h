#pragma once

// Plans the reminders that the system shows. There are none yet.
class NotificationControler {
public:
    static void Init(bool /*isNewUser*/) {}
};
