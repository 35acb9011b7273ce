/*
 * Keeps one row of the picker in step with its language: name, flag and mark. The dialog assigns
 * languages by `SetTypeLanguage`, and its signal moves the mark in all listening rows at once.
 */
#include "game/locale/select_language_item.h"

#include "engine/core/scene_class.h"
#include "engine/ui/toggle.h"
#include "game/locale/select_language_dialog.h"

SCENE_CLASS(SelectLanguageItem, Behaviour, typeLanguage)

void SelectLanguageItem::OnCreate() {
    SetTypeLanguage(typeLanguage);
    Listen(SelectLanguageDialog::OnSelectLanguage,
           [this](LanguageControl::Language chosen) { ChangeLanguageAndColor(chosen); });
}

void SelectLanguageItem::SetTypeLanguage(LanguageControl::Language language) {
    typeLanguage = language;
    auto* row = Owner().Get<Button>();
    const int id = static_cast<int>(language);
    row->SetText(LanguageControl::GetNameLanguage(id));
    row->SetSign(LanguageControl::GetFlag(id));
    // A row may get another language while the picker is open, so its mark is compared anew with
    // the current choice.
    ChangeLanguageAndColor(LanguageControl::instance.TYPE);
}

void SelectLanguageItem::ChangeLanguageAndColor(LanguageControl::Language chosen) {
    Owner().Get<Toggle>()->SetOn(chosen == typeLanguage);
}
