#include "game/teams/teams_dialog.h"

#include "engine/core/scene_class.h"
#include "engine/ui/toggle.h"
#include "game/online/realtime_db_controller.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/home/home_controller.h"
#include "game/state/prefs_online.h"
#include "game/teams/tabs/team_tab.h"
#include "game/teams/team_client.h"

SCENE_CLASS(TeamsDialog, Dialog, objNonTeamHeader, objHasTeamHeader, buttons, tabs, LoadingOverlay,
            noInternetObject)
SCENE_CLASS(TeamGuide, Component, Leave)

namespace {

constexpr float kHeight = 924, kAt = -5;
constexpr float kHeightAboveButton = 800, kAtAboveButton = 57;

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
}

// Again, when a dialog above has closed: it may have changed something.
void TeamsDialog::Show(bool hasAnim) {
    Dialog::Show(hasAnim);
    if (isStarted_) Open(tab_);
}

void TeamsDialog::Open(Tab tab) {
    const bool hasTeam = TeamClient::Own().HasTeam();
    if (hasTeam != (tab >= Chat)) tab = hasTeam ? Chat : Join;
    const bool isNew = std::exchange(tab_, tab) != tab || !tabs[tab]->ActiveSelf();
    objHasTeamHeader->SetActive(hasTeam && isOnline_);
    objNonTeamHeader->SetActive(!hasTeam && isOnline_);
    for (int i = 0; i < kTabs; ++i) {
        buttons[i]->SetOn(i == tab);
        tabs[i]->SetActive(i == tab && isOnline_);
    }
    const bool isShort = tabs[tab]->hasMainButton;
    panel->size.y = isShort ? kHeightAboveButton : kHeight;
    panel->position.y = isShort ? kAtAboveButton : kAt;
    if (!isOnline_) return;
    if (isNew) LoadingOverlay->Show();
    isNew ? tabs[tab]->Enter() : tabs[tab]->Return();
    if (hasTeam) AskForProfile();
}

// Who first belongs to a team is asked once what others shall see.
void TeamsDialog::AskForProfile() {
    if (Prefs::IsShowProfileSettingOnFirstTeamDaily) return;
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
    Open(tab_);
}

void TeamsDialog::Close() {
    if (HomeController::instance) {
        HomeController::instance->InitBadgeTeam();
        HomeController::instance->CheckShowIconNumberUserPending();
    }
    Dialog::Close();
}
