/*
 * Edits a copy of a team. Fill loads it, the buttons change its level, entry and badge and redraw
 * through Show, and Read returns it with the name and description from the text fields. What is
 * typed stays in the fields until Read, and Show doesn't touch them, so a button never undoes
 * typing.
 */
#include "game/teams/rows/team_form.h"

#include <algorithm>

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "engine/ui/text_field.h"
#include "game/teams/badge_item.h"
#include "game/teams/dialogs/select_badge_icon_team_dialog.h"
#include "game/ui/toast.h"

SCENE_CLASS(TeamForm, Component, badgeItem, ifdTeamNameValue, ifdTeamDesValue, txtLevelValue,
            txtTypeValue, btnBackLevel, btnNextLevel, NextLevelClick, BackLevelClick,
            BackOrNextTypeClick, OnShowEditBadge)

namespace {

// Has to stay in ascending order: the level buttons search it by bisection, and its two ends
// decide which of them show.
constexpr int kLevels[] = {0, 50, 75, 100, 150, 200, 300, 500, 750, 1000, 1500, 2000, 3000};

}   // namespace

void TeamForm::Fill(const TeamModel& team) {
    team_ = team;
    ifdTeamNameValue->SetText(team.name);
    ifdTeamDesValue->SetText(team.description);
    Show();
}

std::optional<TeamModel> TeamForm::Read() const {
    TeamModel team = team_;
    team.name = Letters::Trimmed(ifdTeamNameValue->GetText());
    team.description = Letters::Trimmed(ifdTeamDesValue->GetText());
    // Tested after trimming, so a name of nothing but spaces counts as missing.
    if (!team.name.empty()) return team;
    Toast::ShowMessage(Text::Key("toast_create_team_missing_name"));
    return std::nullopt;
}

void TeamForm::Show() {
    badgeItem->Init(team_.avata, false);
    txtLevelValue->SetText(Join(team_.requiredLevel));
    txtTypeValue->SetText(
        Text::Key(team_.joinType ? "join_team_type_request" : "join_team_type_anyone"));
    btnBackLevel->SetActive(team_.requiredLevel > kLevels[0]);
    btnNextLevel->SetActive(team_.requiredLevel < kLevels[std::size(kLevels) - 1]);
}

void TeamForm::NextLevelClick() {
    // The first step above the current level, which needn't be in the table itself: 100 and 120
    // both go to 150. At 3000 there is none, and the level stays.
    const auto next = std::ranges::upper_bound(kLevels, team_.requiredLevel);
    if (next != std::end(kLevels)) team_.requiredLevel = *next;
    Show();
}

void TeamForm::BackLevelClick() {
    // Finds the first step that isn't below the level, then takes the one before it: 100 goes to
    // 75, and 120 goes to 100. At 0 there is nothing before, and the level stays.
    const auto next = std::ranges::lower_bound(kLevels, team_.requiredLevel);
    if (next != kLevels) team_.requiredLevel = *std::prev(next);
    Show();
}

void TeamForm::BackOrNextTypeClick() {
    team_.joinType = !team_.joinType;
    Show();
}

void TeamForm::OnShowEditBadge() {
    SelectBadgeIconTeamDialog::Open(team_.avata, IfAlive([this](const AvataTeam& chosen) {
                                        team_.avata = chosen;
                                        Show();
                                    }));
}
