#pragma once

#include <optional>
#include <vector>

#include "game/online/world/world_protocol.h"
#include "platform/saved_games.h"

// Reads what the server for everybody says. Others wrote what stands in it, and the way may have
// changed it: what doesn't hold together counts as a failure, never as a success.
namespace server_answer {

bool ReadValue(const Json& answer, Json& value);
bool ReadValue(const Json& answer, bool& value);
bool ReadValue(const Json& answer, int64_t& value);
bool ReadValue(const Json& answer, std::string& value);
bool ReadValue(const Json& answer, platform::CodeAnswer& value);
bool ReadValue(const Json& answer, std::vector<platform::DbChild>& value);

// Of a `world_protocol::Answer`.
template <class T>
platform::DbAnswer<T> Read(const platform::DbAnswer<Json>& given) {
    platform::DbAnswer<T> answer{{}, given.fail, given.message};
    if (!given.Ok()) return answer;
    given.value["message"].Read(answer.message);
    if (!given.value["fail"].Read(answer.fail) ||
        (!ReadValue(given.value, answer.value) && answer.Ok()))
        answer = {{}, platform::DbFail::Io, "the server's answer makes no sense"};
    return answer;
}

std::optional<world_protocol::News> ReadNews(const platform::DbAnswer<Json>& given);

}   // namespace server_answer
