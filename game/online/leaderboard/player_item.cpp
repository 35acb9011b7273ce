/*
 * Fills one row of the leaderboard from a player's record, a rank and perhaps a team. The same row
 * is filled again and again with other data, so Init sets the parts that depend on rank, owner or
 * team in either case. The team is kept for the touch that opens its dialog.
 */
#include "game/online/leaderboard/player_item.h"

#include <cmath>

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "engine/ui/button.h"
#include "game/online/leader_board_controller.h"
#include "game/online/realtime_db_controller.h"
#include "game/teams/dialogs/team_info_dialog.h"
#include "game/ui/colors.h"
#include "game/ui/show_name.h"

SCENE_CLASS(PlayerItem, Component, buttonViewTeam, imageBGRender, textRank, imageIconRank, avatar,
            playerName, teamName, levelPlayer, OnViewTeamButtonClick)

namespace {

constexpr int kMedals = 3;
constexpr float kBesideScore = 34;   // Its distance from the edge, and what keeps the name off it.
constexpr float kNameBegins = 130;
constexpr float kNameAlone = 2, kNameAboveTeam = 18;
constexpr Color kOwn = Color::Hex(0x2B5492);

std::string WithOneDigit(int number, int unit, char letter) {
    // Rounded to tenths first, then split: 1234 with a unit of 1000 gives 12, written 1.2K, and
    // 2000 gives 20, written 2K without the zero.
    const int tenths = static_cast<int>(std::lround(number * 10.0 / unit));
    return tenths % 10 ? Join(tenths / 10, '.', std::abs(tenths % 10), letter)
                       : Join(tenths / 10, letter);
}

}   // namespace

void PlayerItem::Init(const UserModel& user, int rank, std::optional<TeamModel> team) {
    const bool isMine = user.id == RealtimeDBController::Player().user.id;
    const bool hasMedal = rank <= kMedals;
    textRank->SetActive(!hasMedal);
    textRank->SetText(FormatNumber(rank));
    imageIconRank->SetActive(hasMedal);
    if (hasMedal) imageIconRank->SetPicture(Join("icons/medal_", rank));
    // A medal's row goes before the own one; the player's own entry is then still told by the
    // colour of its text.
    imageBGRender->SetPicture(hasMedal ? Join("ui/row_", rank) : isMine ? "ui/row_own" : "ui/row");
    LeaderBoardController::ShowAvatar(*avatar, user.avatar);
    levelPlayer->SetText(Join(user.score));
    // The name gets what the score leaves, so the score's text must be set before: a row 600 wide
    // with a score of 80 leaves 600 - 130 - 34 - 80 = 356.
    playerName->size.x = Size().x - kNameBegins - kBesideScore - levelPlayer->PreferredWidth();
    ShowName(*playerName, user.name);
    playerName->position.y = team ? kNameAboveTeam : kNameAlone;
    ShowName(*teamName, team ? ShownName(team->name, "team") : "");
    buttonViewTeam->SetActive(team.has_value());
    for (auto& label : {textRank, playerName, levelPlayer})
        label->color = isMine ? kOwn : Colors::Ink;
    team_ = std::move(team);
}

void PlayerItem::OnViewTeamButtonClick() {
    // Needs a team: Init shows buttonViewTeam only when there is one.
    TeamInfoDialog::Open(*team_);
}

std::string PlayerItem::FormatNumber(int number) {
    if (number >= 1'000'000) return WithOneDigit(number, 1'000'000, 'M');
    // Cut, not rounded: 12,999 is 12K, and 999,999 stays 999K.
    if (number >= 10'000) return Join(number / 1000, 'K');
    if (number >= 1 && number < 1000) return Join(number);
    return WithOneDigit(number, 1000, 'K');
}
