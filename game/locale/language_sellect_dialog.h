#pragma once

#include "game/shell/dialog.h"

class Toggle;

// Another choice of the language, which asks before it changes anything: half-played levels end
// with the old one.
class LanguageSellectDialog : public Dialog {
public:
    std::vector<Ref<Toggle>> imagesChoose;   // One row for each language.
    Ref<Component> confirmGameObj;
    Ref<Label> textMessagerLaguage;

    void OnStart() override;
    void OnshowConfirm(int id);
    void OnYesButtonClick();
    void ClosePopupConfirm();

private:
    void DetectLanguage();
    void HideConfirm(std::function<void()> then);
    void OnLanguageSellect(int language);
    static void ClearDataProgressLevel();

    int idSelectLanguage_ = 0;   // Waits for the answer.
};
