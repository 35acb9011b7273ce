#pragma once

#include <string>

// Posts a line to the team's chat. Server, channel and token come from the settings.
class SlackMessageSender {
public:
    static void SendMessageToSlack(const std::string& text);
};
