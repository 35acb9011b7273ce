/*
 * Sends one text as a JSON post to the chat server, with server, token and channel read from the
 * platform settings at each call. Without a server nothing is sent. The outcome is only logged, so
 * callers can't wait for it or react to it.
 */
#include "game/spare/slack_message_sender.h"

#include "engine/net/http.h"
#include "engine/store/json.h"
#include "platform/settings.h"

namespace {

constexpr Log kLog{"Team chat"};

struct Message {
    std::string channel;
    std::string text;
    // The field names become the keys of the JSON body, so renaming one changes the request.
    JSON_FIELDS(channel, text)
};

}   // namespace

void SlackMessageSender::SendMessageToSlack(const std::string& text) {
    const std::string server = platform::Setting("teamChatServer");
    if (server.empty()) return;
    Http::Send({.url = server + "/api/chat.postMessage",
                .headers = {"Content-Type: application/json",
                            "Authorization: Bearer " + platform::Setting("teamChatToken")},
                .body = ToJson(Message{platform::Setting("teamChatChannel"), text})},
               [](const HttpAnswer& answer) {
                   if (answer.Ok())
                       kLog.Info("sent");
                   else
                       kLog.Error("not sent: ", answer.error);
               });
}
