/*
 * Names the events of the tournament and of teams and packs their parameters, each function
 * sending at most one event. The callers supply the totals, ranks, ids and times, and nothing is
 * computed from them here. Team events share one builder, so that they describe a team in the same
 * way. The one piece of state is the stored flag that limits the start of a tournament to a single
 * report.
 */
#include "game/analytics/analytics_online.h"

#include "engine/core/letters.h"
#include "game/state/prefs_online.h"

namespace FirebaseAnalyticsController {

namespace {

// Any `joinType` other than 0 is reported as "by_request".
platform::Params Team(const std::string& teamId, int joinType, int level) {
    return {{"team_id", teamId},
            {"team_type", joinType == 0 ? "anyone" : "by_request"},
            {"team_level", level}};
}

// Adds one span of days under the name in `time`, so that joining and removing a team can share
// the rest.
platform::Params Team(const std::string& teamId, int joinType, int level, const char* time,
                      int days) {
    platform::Params params = Team(teamId, joinType, level);
    params.emplace_back(time, days);
    return params;
}

}   // namespace

void TournamentOpen() {
    // The flag is cleared before sending, so a further call does nothing until other code sets it
    // again.
    if (!Prefs::FirstPostTrackingTournament) return;
    Prefs::FirstPostTrackingTournament = false;
    // On the panel of a won level the next one counts.
    const int level = GetCurrentLevelName() + IsWinPanelOpen();
    // The bool counts as 0 or 1: with the panel of level 12 open this sends 13, otherwise 12.
    SendEvent("tournament_start", {{"puzzle_name", GetCurrentPuzzleName()}, {"level_name", level}});
}
void TournamentEnd() {
    SendPlayEvent("tournament_end");
}
// The first two numbers are the player's, the last two describe the group.
void ViewTournament(int totalToken, int rank, int groupTokens, int groupId) {
    SendPlayEvent("view_tournament_rank", {{"total_token", totalToken},
                                           {"rank", rank},
                                           {"token_table", groupTokens},
                                           {"id_table", groupId}});
}
void CollectToken(int total) {
    SendPlayEvent("collect_token", {{"total_token_cell", total}});
}
void HarvestToken(int total) {
    SendPlayEvent("harvest_token", {{"total_token_harvest", total}});
}
void KeyToken(int total) {
    SendPlayEvent("key_token", {{"total_token_key", total}});
}

void OpenTeam() {
    SendEvent("open_team");
}
void TeamCreated(const std::string& teamId, int joinType, int level) {
    SendEvent("team_created", Team(teamId, joinType, level));
}
void RequestJoin(const std::string& teamId, int joinType, int level) {
    SendEvent("request_join", Team(teamId, joinType, level));
}
// Success and failure carry the same parameters, so the waiting times of both can be compared.
void JoinSuccess(const std::string& teamId, int joinType, int level, int daysWaited) {
    SendEvent("join_success", Team(teamId, joinType, level, "request_time", daysWaited));
}
void JoinFail(const std::string& teamId, int joinType, int level, int daysWaited) {
    SendEvent("join_fail", Team(teamId, joinType, level, "request_time", daysWaited));
}
void LeaveTeam(const std::string& teamId, int joinType, int level) {
    SendEvent("leave_team", Team(teamId, joinType, level));
}
// The days go out as "lifetime", not as the "request_time" of the join events.
void RemoveTeam(const std::string& teamId, int joinType, int level, int daysLived) {
    SendEvent("remove_team", Team(teamId, joinType, level, "lifetime", daysLived));
}

void RequestHint(const std::string& teamId) {
    SendEvent("request_hint", {{"team_id", teamId}});
}
void GiveHint(const std::string& teamId) {
    SendEvent("give_hint", {{"team_id", teamId}});
}
void HintFullFilled(const std::string& teamId, int timeTaken) {
    SendEvent("hint_fullfilled", {{"team_id", teamId}, {"fullfill_time", timeTaken}});
}
// The text is used for its length alone and is not put into the parameters.
void SendChatMessage(const std::string& teamId, std::string_view text) {
    SendEvent("send_message", {{"team_id", teamId}, {"text_length", Letters::Length(text)}});
}

}   // namespace FirebaseAnalyticsController
