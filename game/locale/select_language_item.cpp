#include "game/locale/select_language_item.h"

#include "engine/core/scene_class.h"
#include "engine/ui/toggle.h"
#include "game/locale/select_language_dialog.h"

SCENE_CLASS(SelectLanguageItem, Behaviour, typeLanguage)

namespace {

constexpr std::string_view kFlags[] = {"icons/flag_en", "icons/flag_fr", "icons/flag_de"};

}   // namespace

void SelectLanguageItem::OnCreate() {
    SetTypeLanguage(typeLanguage);
    Listen(SelectLanguageDialog::OnSelectLanguage,
           [this](LanguageControl::Language chosen) { ChangeLanguageAndColor(chosen); });
}

void SelectLanguageItem::SetTypeLanguage(LanguageControl::Language language) {
    typeLanguage = language;
    auto* row = Owner().Get<Button>();
    row->SetText(LanguageControl::GetNameLanguage(static_cast<int>(language)));
    row->SetSign(kFlags[static_cast<int>(language)]);
    ChangeLanguageAndColor(LanguageControl::instance.TYPE);
}

void SelectLanguageItem::ChangeLanguageAndColor(LanguageControl::Language chosen) {
    Owner().Get<Toggle>()->SetOn(chosen == typeLanguage);
}
