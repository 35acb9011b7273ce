#pragma once

#include "game/analytics/analytics.h"

// The tournament and teams.
namespace FirebaseAnalyticsController {

void TournamentOpen();   // Once for each tournament.
void TournamentEnd();
void ViewTournament(int totalToken, int rank, int groupTokens, int groupId);
void CollectToken(int total);   // From boards,
void HarvestToken(int total);   // harvests
void KeyToken(int total);       // and gifts of keys.

// `joinType` 0 is open to anyone, `level` what it takes to join.
void OpenTeam();
void TeamCreated(const std::string& teamId, int joinType, int level);
void RequestJoin(const std::string& teamId, int joinType, int level);
void JoinSuccess(const std::string& teamId, int joinType, int level, int daysWaited);
void JoinFail(const std::string& teamId, int joinType, int level, int daysWaited);
void LeaveTeam(const std::string& teamId, int joinType, int level);
void RemoveTeam(const std::string& teamId, int joinType, int level, int daysLived);

void RequestHint(const std::string& teamId);
void GiveHint(const std::string& teamId);
void HintFullFilled(const std::string& teamId, int timeTaken);
// Tells how long the text is; what players write to each other goes to no service.
void SendChatMessage(const std::string& teamId, std::string_view text);

}   // namespace FirebaseAnalyticsController
