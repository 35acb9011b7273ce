#pragma once

#include <string>
#include <vector>

#include "engine/core/signal.h"
#include "engine/store/pref.h"
#include "game/teams/team_logwork_model.h"

// What the player has written to the team and nobody has got yet. It outlives dialog and game:
// nothing that was typed is lost.
namespace TeamOutbox {

struct Line {
    TeamLogworkModel words;
    bool isOnWay;   // Else it wasn't sent, and waits for `SendAgain`.
};

inline constexpr Pref<std::string> Draft{"TeamChatDraft", ""};   // Still in the field.

std::vector<Line> Lines();   // To the team that the player is in, the oldest first.
void Send(const std::string& text);
void SendAgain(const std::string& id);
void Settle(const std::vector<TeamLogworkModel>& log);   // All this stands in the team's log.

inline Signal<const TeamLogworkModel&> onSent;   // As it stands there.
inline Signal<> onFailed;

}   // namespace TeamOutbox
