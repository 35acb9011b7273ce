#include "game/teams/tabs/team_tab.h"

#include "game/teams/teams_dialog.h"

namespace {

constexpr float kTriesAgain = 2;   // Seconds.

}   // namespace

void TeamTab::EnterAgain() {
    After(kTriesAgain, [this] { Enter(); });
}

TeamsDialog& TeamTab::Host() const {
    return *TeamsDialog::instance;
}
