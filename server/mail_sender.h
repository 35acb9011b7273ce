#pragma once

#include <atomic>
#include <string>

#include "platform/hosted_db.h"
#include "server/server_settings.h"
#include "server/workers.h"

// Mails codes through the account of the settings. Only under a seal, to a server that proves its
// name: no seal, no mail.
class MailSender {
public:
    using Settings = ServerSettings::Mail;
    // The value is where the mail lies, when it is a file.
    using Done = platform::DbDone<std::string>;

    explicit MailSender(Settings settings);
    ~MailSender() { End(); }

    // Takes some seconds; `done` runs once, on any thread.
    void Send(const std::string& address, const std::string& code, const std::string& language,
              Done done);
    void End();   // Once all are sent.

private:
    struct Mail {
        std::string address;
        std::string code;
        std::string language;
    };
    using Answer = platform::DbAnswer<std::string>;

    Answer Deliver(const Mail& mail) const;
    Answer WriteFile(const Mail& mail) const;

    const Settings settings_;
    std::atomic<bool> isEnding_ = false;
    Workers workers_{8};   // They mostly wait for the mail server.
};
