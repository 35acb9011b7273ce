#pragma once

#include "game/shell/dialog.h"

// Sound, music, vibration and language, and the way home.
class SettingDialog : public Dialog {
public:
    Ref<Button> language;
    Ref<Component> home;

    void OnCreate() override;
    void InitTextByLanguage() override;
    void OnBackHome();
    void OnshowDialogSelectLanguage();
};
