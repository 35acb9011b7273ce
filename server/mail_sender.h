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

    struct Mail {
        std::string address;
        std::string code;
        std::string language;
    };

    explicit MailSender(Settings settings);
    ~MailSender() { End(); }

    // Takes some seconds, at most as many as a game waits; `done` runs once, on any thread.
    void Send(const std::string& network, Mail mail, Done done);
    void End();

private:
    using Answer = platform::DbAnswer<std::string>;

    Answer Deliver(const Mail& mail);
    Answer WriteFile(const Mail& mail) const;

    const Settings settings_;
    std::atomic<bool> isEnding_ = false;
    Workers workers_{8};   // They mostly wait for the mail server.
};
