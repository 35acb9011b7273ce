#pragma once

#include <optional>
#include <string>

#include "engine/store/json.h"

namespace server_question {

// What a game asks; for one of the two worlds, or it is none.
template <class T>
std::optional<T> Read(const std::string& body) {
    std::string error;   // Logs nothing: anybody may send anything.
    auto question = FromJson<T>(body, &error);
    if (question && question->root != "release" && question->root != "debug") question.reset();
    return question;
}

}   // namespace server_question
