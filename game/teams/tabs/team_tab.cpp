#include "game/teams/tabs/team_tab.h"

#include "game/teams/teams_dialog.h"

namespace {

constexpr float kTriesAgain = 2;   // Seconds.

}   // namespace

void TeamTab::EnterAgain() {
    After(kTriesAgain, [this] { Enter(); });
}

// The one that holds it: a hasty player may have opened another one meanwhile.
TeamsDialog& TeamTab::Host() const {
    Component* holder = Parent();
    while (!dynamic_cast<TeamsDialog*>(holder))
        holder = holder->Parent();
    return static_cast<TeamsDialog&>(*holder);
}
