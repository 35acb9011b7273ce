/*
 * Unpacks an answer's value into the type that the caller expects, and tells by false or nullopt
 * when it doesn't fit. The Read template picks the overload by its T and turns a false into an Io
 * failure, unless the answer already reports one.
 */
#include "game/online/world/server_answer.h"

using platform::CodeAnswer;
using platform::DbChild;

bool server_answer::ReadValue(const Json& answer, Json& value) {
    return answer["value"].Read(value);
}
bool server_answer::ReadValue(const Json& answer, bool& value) {
    return answer["value"].Read(value);
}
bool server_answer::ReadValue(const Json& answer, int64_t& value) {
    return answer["value"].Read(value);
}
bool server_answer::ReadValue(const Json& answer, std::string& value) {
    return answer["value"].Read(value);
}

// A value beyond Expired, the last one, is refused, and the caller's stays untouched.
bool server_answer::ReadValue(const Json& answer, CodeAnswer& value) {
    CodeAnswer read{};
    const bool isKnown =
        answer["value"].Read(read) && read >= CodeAnswer::Right && read <= CodeAnswer::Expired;
    if (isKnown) value = read;
    return isKnown;
}

// One child without a key spoils the whole list; an empty list is fine.
bool server_answer::ReadValue(const Json& answer, std::vector<DbChild>& value) {
    std::vector<DbChild> children;
    const bool isWhole = answer["children"].Read(children) &&
                         std::ranges::none_of(children, &std::string::empty, &DbChild::key);
    if (isWhole) value = std::move(children);
    return isWhole;
}

// News without a since counts as none, even if its changes can be read.
std::optional<world_protocol::News> server_answer::ReadNews(const platform::DbAnswer<Json>& given) {
    world_protocol::News news;
    const bool isWhole = given.Ok() && given.value.Read(news) && !news.since.empty() &&
                         given.value["changes"].Read(news.changes);
    return isWhole ? std::optional(std::move(news)) : std::nullopt;
}
