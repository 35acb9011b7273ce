#pragma once

#include "engine/core/component.h"
#include "game/locale/language_control.h"

// Attached to a row of the language picker, it shows a language, and whether that is the chosen
// one: `choice_row + SelectLanguageItem { typeLanguage: France }`.
class SelectLanguageItem : public Behaviour {
public:
    LanguageControl::Language typeLanguage{};

    void OnCreate() override;
    void SetTypeLanguage(LanguageControl::Language language);
    void ChangeLanguageAndColor(LanguageControl::Language chosen);
};
