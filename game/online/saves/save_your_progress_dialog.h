#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/online/saves/user_saved_game.h"
#include "game/shell/dialog.h"
#include "platform/saved_games.h"

class SaveColumn;
class TextField;

// Saves the game under the player's mail address, and brings it back on another device. One
// question a panel.
class SaveYourProgressDialog : public Dialog {
public:
    enum SyncProgressState {
        SaveSuccess,
        SaveFailedNoInternet,
        SaveFailedError,
        RestoreSuccess,
        RestoreFailedNoInternet,
        RestoreFailedAccountNotFound,
        RestoreFailedCodeNotSent,
        RestoreFailedRefused
    };

    Ref<Component> tabSignIn;
    Ref<Component> tabSaveEmail;
    Ref<TextField> ifEmailInput;
    Ref<TextField> ifConfirmEmail;
    Ref<Component> tabRestoreEmail;
    Ref<TextField> ifRestoreEmail;
    Ref<Component> tabVerify;
    Ref<Label> txtVerifyEmail;
    Ref<Label> messageObj;   // Where the mail lies, when that is on this machine.
    Ref<TextField> ifVerifyEmail;
    Ref<Button> btnResend;
    Ref<Component> tabPreview;
    Ref<SaveColumn> local;
    Ref<SaveColumn> cloud;
    Ref<Button> restoreButton;
    Ref<DialogPanel> tabQuestion;
    Ref<Label> questionTitle;
    Ref<Label> questionMessage;
    Ref<Component> questionWarning;
    Ref<Button> questionConfirm;
    Ref<DialogPanel> success;
    Ref<Label> txtSuccessMessage;
    Ref<Component> successCloud;
    Ref<Component> failCloud;
    Ref<Component> tabSignOut;
    Ref<Label> signOutMessage;
    Ref<Component> loading;

    void OnStart() override;
    void OnFrame() override;
    void Close() override;

    void Login();
    void RestoreButtonClick();
    void SaveEmailButtonClick();
    void RestoreEmailButtonClick();
    void VerifyButtonClick();
    void ResendCodeButtonClick();
    void OnRestoreButtonClick();
    void SignOutClick();
    void OnCancel();   // A question.

private:
    void SetCurrentTab(Component& tab);
    void ShowLoading(bool isLoading);
    bool HasInternet();   // Else a dialog says so in place of this one.
    void SendCode();
    void ShowPreview(const UserSavedGame& save);
    void ChooseSide(bool isFromCloud);
    void Ask(Text title, Text message, bool isFinal, Text confirm, std::function<void()> confirmed);
    void KeepDevice();
    void KeepCloud();
    void SignOut();
    void SuccessStart(SyncProgressState state);
    void ShowResult(Text title, Text message, bool isGood);
    Routine CountDown();

    std::string email_;   // Lower case.
    UserSavedGame userSavedGame_;
    bool isSaveFromCloud_ = false;
    bool isSyncComplete_ = false;   // Closing begins anew at home.
    bool isClosing_ = false;
    Ref<Component> currentTab_;
    Ref<Component> asked_;   // The panel that a question came from.
};
