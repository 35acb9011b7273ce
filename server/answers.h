#pragma once

#include <optional>
#include <string>

#include "game/online/world/save_vault.h"
#include "game/online/world/world_protocol.h"

// What games ask in `world_protocol`, and what the shared world says to it.
namespace answers {

// What a body asks, for one of the two worlds; or it asks nothing.
template <class T>
std::optional<T> Read(const std::string& body) {
    std::string error;   // Isn't logged: anybody may send anything.
    auto question = FromJson<T>(body, &error);
    if (question && question->root != "release" && question->root != "debug") question.reset();
    return question;
}

// `rows` counts what lists have read: few requests could else keep the database busy.
constexpr size_t kMostRows = 2000;
world_protocol::Answer Of(SharedWorld& world, const SharedWorld::Asker& asker,
                          const world_protocol::Call& call, size_t& rows);
world_protocol::Answer Of(SaveVault& vault, const world_protocol::SaveCall& call);

template <class T>
world_protocol::Answer Told(const platform::DbAnswer<T>& answer) {
    return {answer.fail, answer.message, answer.value, {}};
}

}   // namespace answers
