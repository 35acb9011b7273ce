#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/hosted_db.h"

// What a game and the server for everybody say to each other: JSON records, posted to the address
// that each names, with the game's token in the header `Authorization: Bearer`.
namespace world_protocol {

struct Call {
    std::string ask;    // "get", "list", "put", "replace" or "add".
    std::string path;   // "users/17"
    Json value;
    Json expected;   // What "replace" takes the place of.
    std::optional<platform::DbQuery> query;
    JSON_FIELDS(ask, path, value, expected, query)
};
struct Answer {
    platform::DbFail fail = platform::DbFail::None;
    std::string message;
    Json value;
    std::vector<platform::DbChild> children;   // Of a list.
    JSON_FIELDS(fail, message, value, children)
};

// To "/world": the calls are answered in their order.
struct Calls {
    static constexpr size_t kMost = 200;

    std::string root;
    std::vector<Call> calls;
    JSON_FIELDS(root, calls)
};
struct Answers {
    std::vector<Answer> answers;
    int64_t now = 0;   // By the server's clock: UTC ticks.
    JSON_FIELDS(answers, now)
};

// To "/news": answered once something changes at one of the nodes or just below it, at the latest
// after that many seconds.
struct Listening {
    std::string root;
    std::vector<std::string> paths;
    std::string since;   // From the last answer; "" begins, and is answered at once.
    int seconds = 0;
    JSON_FIELDS(root, paths, since, seconds)
};
struct News {
    std::string since;
    std::vector<std::string> changes;   // Paths: what stands there now is to be read.
    bool isGap = false;                 // There may have been others, too.
    JSON_FIELDS(since, changes, isGap)
};

// To "/saves". Answered by an `Answer`.
struct SaveCall {
    std::string root;
    std::string ask;   // "exists", "send", "redeem", "read", "take", "write" or "leave".
    std::string mail;
    std::string code;
    Json save;
    std::string language;   // Of the mail to send: "en", "fr" or "de".
    JSON_FIELDS(root, ask, mail, code, save, language)
};

}   // namespace world_protocol
