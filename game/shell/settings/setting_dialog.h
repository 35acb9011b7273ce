#pragma once

#include "game/shell/dialog.h"

class Box;
class Plate;

// What the player hears and sees, help, and the ways to the makers. In a level it also leads home.
// A button without an address to lead to is hidden.
class SettingDialog : public Dialog {
public:
    Ref<Plate> levelText;
    Ref<Label> userId;
    Ref<Label> version;
    Ref<Box> rows;

    Ref<Button> language;
    Ref<Button> music;
    Ref<Component> changeBackgroundButton;
    Ref<Component> home;
    Ref<Component> contactUs;
    Ref<Component> others;   // The row of the next three.
    Ref<Component> saveProgress;
    Ref<Component> levels;
    Ref<Component> privacyPolicy;

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void InitTextByLanguage() override;

    void OnshowDialogSelectLanguage();
    void OnMusicClick();
    void OnChangeBackgroundClick();
    void OnBackHome();
    void OnHowToPlayClick();
    void OnShowWordList();
    void ButtonReview();
    void ButtonFeedBack();
    void OnShowDialogSaveProgress();
    void OnBackWorldSelect();
    void OnPrivacyPolicyClick();
    void OnShareClick();
    void OnVersionClick();   // Leads developers to their panel, after many.

private:
    int versionTaps_ = 0;
};
