#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/online/world/save_vault.h"
#include "game/online/world/world_protocol.h"

// What games ask in `world_protocol`, and what the shared world says to it. Large texts are neither
// read into trees nor written from them: those take many times as much memory and time.
namespace answers {

// What a body asks, for one of the two worlds; or it asks nothing.
struct Calls {
    std::string root;
    std::vector<std::string_view> texts;   // Parts of the body.
};
std::optional<Calls> ReadCalls(std::string_view body);
std::optional<world_protocol::Listening> ReadListening(std::string_view body);
std::optional<world_protocol::SaveCall> ReadSaveCall(std::string_view body);

// Of one request, so far.
struct Taken {
    size_t bytes = 0;   // Of its answers.
    double price = 0;   // In calls for one small record.
    int denied = 0;     // Calls that the rules forbid.
};
// The text of a `world_protocol::Answer`.
std::string Of(SharedWorld& world, const SharedWorld::Asker& asker, std::string_view call,
               Taken& taken);
std::string Together(const std::vector<std::string>& answers);   // `world_protocol::Answers`
world_protocol::Answer Of(SaveVault& vault, const world_protocol::SaveCall& call);

template <class T>
world_protocol::Answer Told(const platform::DbAnswer<T>& answer) {
    return {answer.fail, answer.message, answer.value, {}};
}

}   // namespace answers
