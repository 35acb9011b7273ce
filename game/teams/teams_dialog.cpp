/*
 * Shows one tab at a time, and the ways there lead through `Open`: a toggle, the start, a dialog
 * closed above, a joined team, a change of connection. `Open` corrects the wish to a tab that the
 * player may have, sets headers, toggles and tabs, fits the panel and calls the tab's `Enter` or
 * `Return`. Two repeated calls watch the connection and the join requests, while `OnFrame` watches
 * the keyboard.
 */
#include "game/teams/teams_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/core/screen.h"
#include "engine/draw/label.h"
#include "engine/input/keyboard.h"
#include "engine/ui/plate.h"
#include "engine/ui/toggle.h"
#include "game/online/realtime_db_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/state/prefs_online.h"
#include "game/teams/tabs/team_tab.h"
#include "game/teams/team_client.h"

SCENE_CLASS(TeamsDialog, Dialog, objNonTeamHeader, objHasTeamHeader, buttons, tabs, asking,
            LoadingOverlay, noInternetObject)
SCENE_CLASS(TeamGuide, Component, whom, Leave)

namespace {

constexpr float kHeight = 924, kAt = -5;
// Both shapes have their upper edge at 457, as -5 + 924 / 2 and 57 + 800 / 2 are the same. Only
// the lower edge differs, -467 or -343.
constexpr float kHeightAboveButton = 800, kAtAboveButton = 57;
constexpr float kAboveKeyboard = 16;

}   // namespace

void TeamsDialog::OnCreate() {
    Dialog::OnCreate();
    instance = this;
}

void TeamsDialog::OnStart() {
    Dialog::OnStart();
    for (int tab = 0; tab < kTabs; ++tab)
        Listen(buttons[tab]->changed, [this, tab](bool on) {
            if (on) Open(static_cast<Tab>(tab));
        });
    isStarted_ = true;
    Open(Chat);
    CallEvery("CheckInternetConnection", 0, 1, [this] { CheckInternetConnection(); });
    CallEvery("ShowAsking", 0, 1, [this] { ShowAsking(); });
}

// Again, when a dialog above has closed: it may have changed something.
void TeamsDialog::Show(bool hasAnim) {
    Dialog::Show(hasAnim);
    if (isStarted_) Open(tab_);
}

// Hidden, it does so when it is shown again.
void TeamsDialog::Follow() {
    if (isStarted_ && IsShowing()) Open(tab_);
}

void TeamsDialog::Open(Tab tab) {
    const bool hasTeam = TeamClient::Own().HasTeam();
    // The enum's order matters: tabs before `Chat` are for players without a team, the rest for
    // members. With a team `Create` becomes `Chat`, without one `World` becomes `Join`.
    if (hasTeam != (tab >= Chat)) tab = hasTeam ? Chat : Join;
    // An inactive tab counts as new too, as after a lost connection. This must be read before the
    // loop below activates it.
    const bool isNew = std::exchange(tab_, tab) != tab || !tabs[tab]->ActiveSelf();
    objHasTeamHeader->SetActive(hasTeam && isOnline_);
    objNonTeamHeader->SetActive(!hasTeam && isOnline_);
    for (int i = 0; i < kTabs; ++i) {
        buttons[i]->SetOn(i == tab);
        tabs[i]->SetActive(i == tab && isOnline_);
    }
    FitPanel();
    if (!isOnline_) return;
    // Comes before `Enter`, so that a `HideLoading` from within it isn't undone.
    if (isNew) LoadingOverlay->Show();
    isNew ? tabs[tab]->Enter() : tabs[tab]->Return();
    if (hasTeam) AskForProfile();
}

void TeamsDialog::ShowAsking() {
    const TeamClient& me = TeamClient::Own();
    const size_t count = me.IsOwner() ? me.Team()->userIdRequestJoin.size() : 0;
    asking->SetActive(count > 0);
    asking->SetText(std::to_string(count));
}

void TeamsDialog::OnFrame() {
    Dialog::OnFrame();
    const float height = Keyboard::Visible() ? Keyboard::Height() : 0;
    if (std::exchange(keyboard_, height) != height) FitPanel();
}

// It ends above the main button, or above the device's keyboard: what is typed stays in sight. So
// does a new team's form, whose fields stand at its upper end.
void TeamsDialog::FitPanel() {
    const bool isShort = tabs[tab_]->hasMainButton;
    const float height = isShort ? kHeightAboveButton : kHeight;
    const float upper = (isShort ? kAtAboveButton : kAt) + height / 2;
    float lower = upper - height;
    if (keyboard_ > 0 && tab_ != Create) {
        // The keyboard's upper edge, since pixels count from the top: on a screen 2000 high, a
        // keyboard of 800 begins at 1200.
        const Vec2 keyboard = Screen::FromPixels({0, Screen::Pixels().y - keyboard_});
        // The keyboard can only shorten the panel, never lengthen it.
        lower = std::max(lower, FromWorld(keyboard).y + kAboveKeyboard);
    }
    panel->size.y = upper - lower;
    panel->position.y = (upper + lower) / 2;
}

// Who first belongs to a team is asked once what others shall see.
void TeamsDialog::AskForProfile() {
    if (Prefs::IsShowProfileSettingOnFirstTeamDaily) return;
    // Set before the dialog opens, whose closing leads through `Show` and `Open` back here.
    Prefs::IsShowProfileSettingOnFirstTeamDaily = true;
    DialogController::instance->ShowDialog(DialogType::ProfileSettingDialog,
                                           DialogShow::OVER_CURRENT);
}

void TeamsDialog::HideLoading() {
    LoadingOverlay->Hide();
}

void TeamsDialog::CheckInternetConnection() {
    if (std::exchange(isOnline_, RealtimeDBController::IsOnline()) == isOnline_) return;
    noInternetObject->SetActive(!isOnline_);
    if (!isOnline_) HideLoading();
    // Offline, this hides tabs and headers; online again, it enters the tab as new.
    Open(tab_);
}

void TeamsDialog::Close() {
    onClose();
    Dialog::Close();
}

Text TeamGuide::WhomOneMeets() {
    return Text::Key(RealtimeDBController::HasNeighbours() ? "guide_team_message_garden"
                                                           : "guide_team_message_0");
}

void TeamGuide::OnStart() {
    whom->SetText(WhomOneMeets());
}
