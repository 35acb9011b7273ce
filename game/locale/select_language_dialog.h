#pragma once

#include "game/locale/language_control.h"
#include "game/shell/dialog.h"

// Lets the player choose the language: a new one on the loading screen, the others from the
// settings. A click on a row only shows the captions in that language; `Submit` puts it in force.
class SelectLanguageDialog : public Dialog {
public:
    using Language = LanguageControl::Language;

    static inline Signal<Language> OnSelectLanguage;   // The row to mark.

    Ref<Component> blockSelectLanguage;   // The usual rows and the way on,
    Ref<Component> blockOtherLanguage;    // and the list of all languages.
    Ref<Component> second;                // The row of the device's language.
    Ref<Component> third;                 // Of one that was chosen from the list.
    Ref<Button> other;                    // Leads to the list, and stands where `third` would.
    Ref<DialogPanel> others;
    Ref<Button> play;

    // On the loading screen: without a way out. `chosen` runs once, when the picker has gone.
    void ShowFirst(Component* titleGame, std::function<void()> chosen);

    void OnStart() override;
    void OnFrame() override;
    void Submit();
    void OnOther();
    void OnBack();

private:
    void OnRow(Language language, bool fromList);
    void TurnOnSelectLanguage(bool on);
    void TurnOnOther(bool on);
    void ShowThird(Language language);
    void SetText(Language language);
    bool IsFirst() const { return static_cast<bool>(chosen_); }

    std::function<void()> chosen_;
    Ref<Component> titleGame_;
    bool firstSubmit_ = false;
};
