/*
 * Lets the player choose a portrait and a name. A click on a portrait only changes selected_ and
 * the marks; the OK button sends both values together through the player's client. The answer
 * arrives in Changed, which closes the dialog whether or not the change was stored.
 */
#include "game/online/profile/profile_setting_dialog.h"

#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text_field.h"
#include "game/online/leader_board_controller.h"
#include "game/online/profile/avatar_item.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/tournament_controller.h"
#include "game/state/prefs_online.h"
#include "game/ui/notify_controller.h"

SCENE_CLASS(ProfileSettingDialog, Dialog, textName, selectAvatar, avatarParentScrollView,
            ButtonOkClick)

namespace {

constexpr int kShortestName = 3;
constexpr float kToast = 2;   // Seconds.

}   // namespace

void ProfileSettingDialog::OnStart() {
    Dialog::OnStart();
    const UserModel& user = RealtimeDBController::Player().user;
    // Without an id the record hasn't been written yet, and its name isn't filled in.
    textName->SetText(user.id.empty() ? "PLAYER 123" : user.name);
    Prefs::IsShowProfileSettingFirst = true;
    // Those won come first: in tournaments, then in events.
    bool hasNew = false;
    for (int won : TournamentController::AvatarsWon()) {
        const bool isNew = TournamentController::RemoveNotiAvatarTournament(won);
        hasNew = hasNew || isNew;
        // Tournament portraits follow the 40 free ones: number 3 becomes 43, and ShowAvatar
        // subtracts the 40 again.
        AddAvatar(LeaderBoardController::kPortraits + won, isNew);
    }
    for (int id : LeaderBoardController::AvatarsCollected()) {
        // Must be asked before RemoveWeekdayEventNotify below, after which the portrait no longer
        // counts as new.
        const bool isNew = LeaderBoardController::IsWeekdayEventNew(id);
        hasNew = hasNew || isNew;
        AddAvatar(id, isNew);
        LeaderBoardController::RemoveWeekdayEventNotify(id);
    }
    for (int id = 0; id < LeaderBoardController::kPortraits; ++id)
        AddAvatar(id, false);
    // Comes after the items have been added, since it marks only those already in avatars_.
    SetSelected(user.avatar);
    // New portraits are among those won, at the beginning, so the list isn't scrolled away from
    // them.
    if (hasNew) return;
    // The chosen one is in sight.
    AfterFrames(1, [this] {
        for (const auto& avatar : avatars_)
            if (avatar->Id() == selected_) selectAvatar->ScrollTo(*avatar);
    });
}

void ProfileSettingDialog::AddAvatar(int id, bool isNew) {
    auto& avatar = avatarParentScrollView->Spawn<AvatarItem>("avatar_item");
    avatar.Init(id, isNew);
    avatar.clicked.Connect(*this, [this](int chosen) { SetSelected(chosen); });
    avatars_.push_back(avatar);
}

void ProfileSettingDialog::SetSelected(int id) {
    selected_ = id;
    // Goes through all items, which also takes the mark from the one chosen before.
    for (const auto& avatar : avatars_)
        avatar->CheckOnBgAvatar(avatar->Id() == id);
}

void ProfileSettingDialog::ButtonOkClick() {
    if (isSending_) return;
    // Trimmed before it is measured: " Al " counts as two letters and is refused.
    const std::string name(Letters::Trimmed(textName->GetText()));
    if (Letters::Length(name) < kShortestName)
        return NotifyController::Show(Text::Key("toast_change_profile_error"), kToast);
    // Set only once the name is accepted, so a refused one can be corrected. It isn't reset,
    // because the answer closes the dialog either way.
    isSending_ = true;
    RealtimeDBController::Player().ChangeUserProfile(selected_, name,
                                                     IfAlive([this](bool ok) { Changed(ok); }));
}

void ProfileSettingDialog::Changed(bool isStored) {
    if (!isStored) {
        NotifyController::Show(Text::Key("toast_change_profile_fail"), kToast);
    } else {
        // Success is announced the first time only; later the dialog just closes.
        if (!Prefs::IsShowProfileSettingOnFirstTeamDaily) {
            Prefs::IsShowProfileSettingOnFirstTeamDaily = true;
            NotifyController::Show(Text::Key("toast_change_profile_success"), kToast);
        }
    }
    Close();
}
