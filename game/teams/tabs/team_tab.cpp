#include "game/teams/tabs/team_tab.h"

#include "game/teams/teams_dialog.h"

TeamsDialog& TeamTab::Host() const {
    return *TeamsDialog::instance;
}
