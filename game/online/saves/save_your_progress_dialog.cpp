/*
 * Leads the player through saving, restoring or signing out, one panel at a time, with
 * SetCurrentTab as the step between panels. Saving looks the address up first and turns to the
 * code when a game is already there; restoring goes from code to preview to a choice of side. The
 * address lives in email_, which has to be set before SendCode, KeepDevice or KeepCloud. Requests
 * answer later through callbacks wrapped in IfAlive, since these capture the dialog. Outcomes end
 * in ShowResult, and isSyncComplete_ makes Close reload the home scene.
 */
#include "game/online/saves/save_your_progress_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/clock.h"
#include "engine/core/letters.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/ui/button.h"
#include "engine/ui/text_field.h"
#include "game/analytics/analytics_settings.h"
#include "game/locale/data_multi_language.h"
#include "game/online/realtime_db_controller.h"
#include "game/online/saves/cloud_save.h"
#include "game/online/saves/mailer.h"
#include "game/online/saves/save_column.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_panel.h"
#include "game/shell/dialog_type.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_online.h"
#include "platform/services.h"

using platform::CodeAnswer;
using platform::DbAnswer;
using platform::DbFail;

SCENE_CLASS(SaveYourProgressDialog, Dialog, tabSignIn, tabSaveEmail, ifEmailInput, ifConfirmEmail,
            tabRestoreEmail, ifRestoreEmail, tabVerify, txtVerifyEmail, messageObj, ifVerifyEmail,
            btnResend, tabPreview, local, cloud, restoreButton, tabQuestion, questionTitle,
            questionMessage, questionWarning, questionConfirm, success, txtSuccessMessage,
            successCloud, failCloud, tabSignOut, signOutMessage, loading, Login, RestoreButtonClick,
            SaveEmailButtonClick, RestoreEmailButtonClick, VerifyButtonClick, ResendCodeButtonClick,
            OnRestoreButtonClick, SignOutClick, OnCancel, Close)

namespace {

constexpr float kAppear = 0.25f;   // Seconds.
constexpr float kSpin = 240;       // Degrees a second.
constexpr int kResendAfter = 60;   // Seconds.

struct Result {
    std::string_view title;
    std::string_view message;
    bool isGood;
};
// By `SyncProgressState`.
constexpr Result kResults[] = {
    {"saveprogress_save_success_title", "saveprogress_save_success_message_0", true},
    {"saveprogress_save_fail_no_internet_title", "saveprogress_save_no_internet", false},
    {"saveprogress_save_fail_title", "saveprogress_save_fail_message_0", false},
    {"saveprogress_restore_success_title", "saveprogress_restore_success_message_0", true},
    {"saveprogress_restore_fail_no_internet_title", "saveprogress_save_no_internet", false},
    {"saveprogress_restore_fail_title", "saveprogress_restore_fail_message_0", false},
    {"saveprogress_restore_fail_code_title", "saveprogress_restore_fail_code_message_0", false},
    {"saveprogress_restore_fail_title", "online_try_later", false},
};

// Clears the field as well, since a placeholder shows in an empty field only.
void Refuse(TextField& field, std::string_view why) {
    field.Clear();
    field.SetPlaceholder(Text::Key(why));
}

}   // namespace

void SaveYourProgressDialog::OnStart() {
    Dialog::OnStart();
    const std::string mail = Prefs::EmailUserLogin;
    signOutMessage->SetText(DataMultiLanguage::Get("saveprogress_sign_out_message_0", mail));
    tabSignIn->SetActive(mail.empty());
    tabSignOut->SetActive(!mail.empty());
    // The first panel is switched on without SetCurrentTab, so it has to be noted here for the
    // next change to hide it.
    currentTab_ = mail.empty() ? tabSignIn : tabSignOut;
    Listen(local->clicked, [this] { ChooseSide(false); });
    Listen(cloud->clicked, [this] { ChooseSide(true); });
}

void SaveYourProgressDialog::OnFrame() {
    Dialog::OnFrame();
    // Scaled by the frame time, so the speed doesn't depend on the frame rate: at 240 degrees a
    // second a full turn takes 1.5 seconds.
    if (loading->ActiveSelf()) loading->Child(0)->rotation -= kSpin * Clock::Delta();
}

void SaveYourProgressDialog::Close() {
    // Set before anything else, so that KeepCloud drops an answer that comes from here on and
    // writes nothing over the game that goes on.
    isClosing_ = true;
    ConfigController::instance.loginAndPlay = false;
    if (isSyncComplete_) {   // All that is open shows the former progress.
        ConfigController::instance.isUserSyncData = true;
        CUtils::LoadScene(Const::INDEX_SCENE_HOME);
    }
    Dialog::Close();
}

void SaveYourProgressDialog::Login() {
    if (!HasInternet()) return;
    ifEmailInput->Clear();
    ifConfirmEmail->Clear();
    SetCurrentTab(*tabSaveEmail);
}

void SaveYourProgressDialog::RestoreButtonClick() {
    if (HasInternet()) SetCurrentTab(*tabRestoreEmail);
}

void SaveYourProgressDialog::SaveEmailButtonClick() {
    // Both fields are compared in lower case, so a difference in capitals is no mismatch, and
    // email_ keeps the lower-case form.
    const std::string mail = Letters::Lower(ifEmailInput->GetText());
    if (!Mailer::IsAddress(mail)) return Refuse(*ifEmailInput, "saveprogress_invalid_email");
    if (Letters::Lower(ifConfirmEmail->GetText()) != mail)
        return Refuse(*ifConfirmEmail, "saveprogress_email_not_match");
    if (!HasInternet()) return;
    email_ = mail;
    ShowLoading(true);
    // Ends each way of saving, so it is the one to take the loading sign away. The connection is
    // asked again here because it may have gone since the click.
    const auto saved = [this](bool ok) {
        ShowLoading(false);
        SuccessStart(ok                                 ? SaveSuccess
                     : RealtimeDBController::IsOnline() ? SaveFailedError
                                                        : SaveFailedNoInternet);
    };
    // Failed ends as a failed save, No posts the game at once with the loading sign still on, and
    // Yes asks whether to go on with the code, so the game there isn't overwritten unasked.
    const auto found = [this, saved = IfAlive(saved)](CloudSave::Found answer) mutable {
        if (answer == CloudSave::Found::Failed) return saved(false);   // Nothing is written then.
        if (answer == CloudSave::Found::No) return CloudSave::PostUserSaveGame(email_, saved);
        ShowLoading(false);
        Ask(Text::Key("saveprogress_email_exist_title"),
            DataMultiLanguage::Get("saveprogress_email_exist_message_0", email_), false,
            Text::Key("saveprogress_email_exist_button"), [this] { SendCode(); });
        // Has to follow Ask, which sets asked_ to the panel open now, the one with the address
        // fields.
        asked_ = tabSignIn;   // Who says no begins anew.
    };
    CloudSave::CheckEmailIsOnServer(email_, IfAlive(found));
}

void SaveYourProgressDialog::RestoreEmailButtonClick() {
    const std::string mail = Letters::Lower(ifRestoreEmail->GetText());
    if (!Mailer::IsAddress(mail)) return Refuse(*ifRestoreEmail, "saveprogress_invalid_email");
    if (!HasInternet()) return;
    email_ = mail;
    SendCode();
}

// Serves the restore panel, the question about a known address and the resend button alike. It
// reads email_ and not a field, so the address must be stored before.
void SaveYourProgressDialog::SendCode() {
    ShowLoading(true);
    const auto sent = [this](const DbAnswer<std::string>& answer) {
        ShowLoading(false);
        if (!answer.Ok())
            return SuccessStart(RealtimeDBController::IsOnline() || currentTab_ == tabRestoreEmail
                                    ? RestoreFailedCodeNotSent
                                    : RestoreFailedNoInternet);
        // A value that isn't empty tells where the mail was put on this machine, and the message
        // then names that place.
        messageObj->SetText(answer.value.empty()
                                ? DataMultiLanguage::Get("saveprogress_verify_message_1")
                                : DataMultiLanguage::Get("saveprogress_outbox", answer.value));
        txtVerifyEmail->SetText(email_);
        ifVerifyEmail->Clear();
        // After a resend this panel is already open; showing it again would only replay its
        // animation.
        if (currentTab_ != tabVerify) SetCurrentTab(*tabVerify);
    };
    platform::services.saves->SendCode(email_, IfAlive(sent));
}

// Works in two requests: Redeem checks the code, and only a right one leads to Read, which fetches
// the save for the preview. Nothing is written to this device yet.
void SaveYourProgressDialog::VerifyButtonClick() {
    const std::string code = ifVerifyEmail->GetText();
    if (code.empty() || !HasInternet()) return;
    ShowLoading(true);
    const auto read = [this](const DbAnswer<Json>& answer) {
        ShowLoading(false);
        const auto save = UserSavedGame::From(answer.value);
        if (!answer.Ok()) {
            // HasInternet does two jobs here: offline it opens its own dialog and leaves this
            // panel as it is, online the result panel tells of the refusal.
            if (HasInternet()) SuccessStart(RestoreFailedRefused);
        } else if (!save) {
            // The request went well, but From refused the record, whether it was empty or held a
            // value out of range.
            SuccessStart(RestoreFailedAccountNotFound);
        } else {
            ShowPreview(*save);
        }
    };
    const auto redeemed = [this, read = IfAlive(read)](const DbAnswer<CodeAnswer>& answer) {
        // The loading sign stays on, as read takes it away when the second request is answered.
        if (answer.Ok() && answer.value == CodeAnswer::Right)
            return platform::services.saves->Read(email_, read);
        ShowLoading(false);
        if (!answer.Ok()) {
            if (HasInternet()) SuccessStart(RestoreFailedRefused);
            return;
        }
        // Right has returned above, so what isn't Wrong here is told as expired. The panel stays
        // open for another try.
        Refuse(*ifVerifyEmail, answer.value == CodeAnswer::Wrong ? "saveprogress_invalid_code"
                                                                 : "saveprogress_expred_code");
    };
    platform::services.saves->Redeem(email_, code, IfAlive(redeemed));
}

void SaveYourProgressDialog::ResendCodeButtonClick() {
    // The wait starts with the click and not with the answer, so the button can't be pressed again
    // while the request is under way.
    Run(CountDown());
    SendCode();
}

Routine SaveYourProgressDialog::CountDown() {
    btnResend->SetEnabled(false);
    // Shows "60s" down to "1s", a second each; at 0 the loop ends and the usual text comes back.
    for (int left = kResendAfter; left > 0; --left) {
        btnResend->SetText(Join(left, 's'));
        co_await Seconds(1);
    }
    btnResend->SetText(Text::Key("saveprogress_verify_resend_button"));
    btnResend->SetEnabled(true);
}

void SaveYourProgressDialog::ShowPreview(const UserSavedGame& save) {
    userSavedGame_ = save;
    local->Show(CloudSave::OfThisDevice());
    cloud->Show(save);
    local->SetOn(false);
    cloud->SetOn(false);
    // No side is chosen at first. ChooseSide enables the button, so isSaveFromCloud_ has been set
    // for this preview before OnRestoreButtonClick reads it.
    restoreButton->SetEnabled(false);
    SetCurrentTab(*tabPreview);
}

void SaveYourProgressDialog::ChooseSide(bool isFromCloud) {
    isSaveFromCloud_ = isFromCloud;
    local->SetOn(!isFromCloud);
    cloud->SetOn(isFromCloud);
    restoreButton->SetEnabled(true);
}

void SaveYourProgressDialog::OnRestoreButtonClick() {
    // The key names the side that gets overwritten, not the one chosen: choosing the cloud gives
    // "saveprogress_overwrite_to_local_title" and "saveprogress_overwrite_to_local_message_0".
    const std::string side =
        isSaveFromCloud_ ? "saveprogress_overwrite_to_local" : "saveprogress_overwrite_to_cloud";
    Ask(Text::Key(side + "_title"), Text::Key(side + "_message_0"), true,
        Text::Key("saveprogress_overwrite_button"),
        [this] { isSaveFromCloud_ ? KeepCloud() : KeepDevice(); });
}

void SaveYourProgressDialog::KeepDevice() {
    if (!HasInternet()) return;
    ShowLoading(true);
    // The address is passed on because the player isn't signed in with it yet; SuccessStart stores
    // it once the save went well.
    CloudSave::PostUserSaveGame(email_, IfAlive([this](bool ok) {
                                    ShowLoading(false);
                                    SuccessStart(ok ? SaveSuccess : SaveFailedError);
                                }));
}

// The save is read once more with the right to go on as its player, checked whole, and only then
// written to this device.
void SaveYourProgressDialog::KeepCloud() {
    if (!HasInternet()) return;
    ShowLoading(true);
    const auto taken = [this](const DbAnswer<Json>& answer) {
        if (isClosing_) return;   // Home would go on with the former progress.
        ShowLoading(false);
        const auto save = UserSavedGame::From(answer.value);
        // Both checks come before the first write, so a failed or refused answer leaves this
        // device's game as it was.
        if (!answer.Ok() || !save)
            return SuccessStart(RealtimeDBController::IsOnline() ? RestoreFailedRefused
                                                                 : RestoreFailedNoInternet);
        // Read before it is set to NONE below, as ABChange needs the former group.
        const ABTestGroup group = RealtimeDBController::GetABTestGroup();
        CloudSave::SyncDataFromServer(*save);   // Asks whether the former player was signed in.
        // Stores the new address in Prefs::EmailUserLogin, so it must come after
        // SyncDataFromServer, which still needs to know about the former player.
        SuccessStart(RestoreSuccess);
        // The group is kept in two places, and both are reset. The event is sent only if there was
        // a group to leave.
        CUtils::SetGroupABTest(static_cast<int>(ABTestGroup::NONE));
        RealtimeDBController::SetABTestGroup(ABTestGroup::NONE);
        if (group != ABTestGroup::NONE) Analytics::ABChange(ABTestGroup::NONE, group);
    };
    platform::services.saves->TakeOver(email_, IfAlive(taken));
}

void SaveYourProgressDialog::SignOutClick() {
    Ask(Text::Key("saveprogress_sign_out_confirm_title"),
        Text::Key("saveprogress_sign_out_confirm_message_0"), false, Text::Key("common_continue"),
        [this] { SignOut(); });
}

void SaveYourProgressDialog::SignOut() {
    if (!HasInternet()) return;
    ShowLoading(true);
    CloudSave::SignOut(IfAlive([this](bool ok) {
        ShowLoading(false);
        // The game couldn't be saved, so the player is still signed in, and the result is worded
        // as a failed save.
        if (!ok)
            return SuccessStart(RealtimeDBController::IsOnline() ? SaveFailedError
                                                                 : SaveFailedNoInternet);
        // Signing out has no SyncProgressState of its own, and SuccessStart would store email_ as
        // the signed-in address. So the flag is set here and ShowResult is called directly.
        isSyncComplete_ = true;
        ShowResult(Text::Key("saveprogress_sign_out_success_title"),
                   Join(DataMultiLanguage::Get("saveprogress_sign_out_success_message_0"), "\n",
                        DataMultiLanguage::Get("saveprogress_sign_out_success_message_1")),
                   true);
    }));
}

void SaveYourProgressDialog::OnCancel() {
    // Goes back to the panel noted by Ask, or to the one its caller put there instead. Before the
    // first question there is none.
    if (asked_) SetCurrentTab(*asked_);
}

void SaveYourProgressDialog::SetCurrentTab(Component& tab) {
    // Done while the old panel is still shown, so that no hidden field keeps the focus.
    if (TextField::focused) TextField::focused->Unfocus();
    if (currentTab_) currentTab_->Hide();
    currentTab_ = tab;
    tab.Show();
    // Stops an animation still running from an earlier showing and sets the scale back, so that
    // the new one starts at 0.92 and ends at 1 and not at some size between.
    KillTweens(tab);
    tab.scale = {1, 1};
    ScaleTo(tab, 0.92f, kAppear).From().With(Ease::OutBack);
}

void SaveYourProgressDialog::ShowLoading(bool isLoading) {
    loading->SetActive(isLoading);
}

// Without it the player is told so, and finds all that was typed below.
bool SaveYourProgressDialog::HasInternet() {
    // Tells only how things stand now. The connection may go during a request, so the callbacks
    // ask again.
    if (RealtimeDBController::IsOnline()) return true;
    DialogController::instance->ShowDialog(DialogType::NoInternetConnectionDialog,
                                           DialogShow::OVER_CURRENT);
    return false;
}

void SaveYourProgressDialog::Ask(Text title, Text message, bool isFinal, Text confirm,
                                 std::function<void()> confirmed) {
    // Has to be noted before SetCurrentTab below makes the question itself the current panel.
    asked_ = currentTab_;
    questionTitle->SetText(std::move(title));
    questionMessage->SetText(std::move(message));
    questionWarning->SetActive(isFinal);
    questionConfirm->SetText(std::move(confirm));
    // One button serves all questions, so its action is set anew with each.
    questionConfirm->SetClick(*this, std::move(confirmed));
    SetCurrentTab(*tabQuestion);
}

void SaveYourProgressDialog::SuccessStart(SyncProgressState state) {
    // The state is the index into kResults, so enum and table must keep the same order:
    // RestoreSuccess is 3 and finds the fourth row. A new state needs a row at its own place.
    const Result& result = kResults[state];
    // Saving and restoring both leave the player signed in with email_. A failure changes neither
    // flag nor address.
    if (result.isGood) {
        isSyncComplete_ = true;
        Prefs::EmailUserLogin = email_;
    }
    ShowResult(Text::Key(result.title), Text::Key(result.message), result.isGood);
}

// The same panel tells of failures too; isGood picks the picture.
void SaveYourProgressDialog::ShowResult(Text title, Text message, bool isGood) {
    success->SetTitle(std::move(title));
    txtSuccessMessage->SetText(std::move(message));
    successCloud->SetActive(isGood);
    failCloud->SetActive(!isGood);
    SetCurrentTab(*success);
}
