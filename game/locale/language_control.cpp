/*
 * Keeps the language in force and the names, codes and flags that go with each id. At the
 * program's start it takes the language from the options or else from what is stored, and later
 * follows the configuration. Both paths end in SetLanguage, which also has the texts renewed.
 */
#include "game/locale/language_control.h"

#include "engine/core/texts.h"
#include "engine/program.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_play.h"
#include "platform/services.h"

namespace {

struct LanguageRow {
    std::string_view code;     // Of devices and of the program's options.
    std::string_view name;     // As its speakers call it.
    std::string_view device;   // As reports call it.
    std::string_view flag;
};

// The order must match the Language enum and the columns of the texts, since a row's position is
// its id: "de" stands at 2, which is Germany.
constexpr LanguageRow kLanguages[] = {
    {.code = "en", .name = "ENGLISH", .device = "english", .flag = "icons/flag_en"},
    {.code = "fr", .name = "FRANÇAIS", .device = "france", .flag = "icons/flag_fr"},
    {.code = "de", .name = "DEUTSCH", .device = "germany", .flag = "icons/flag_de"},
};

// Matches the whole code exactly: "de-AT" finds nothing.
const LanguageRow* FindCode(std::string_view code) {
    auto found = std::ranges::find(kLanguages, code, &LanguageRow::code);
    return found == std::end(kLanguages) ? nullptr : found;
}

void Start() {
    // A known code in the options replaces the stored choice; without one, or with an unknown one,
    // the stored choice stands.
    if (const LanguageRow* chosen = FindCode(Program::Options().language)) {
        CUtils::SetIDLanguage(static_cast<int>(chosen - kLanguages));
    }
    LanguageControl::instance.SetLanguage(CUtils::GetIDLanguage());
}

// These two exist only for their initializers, which connect the handlers.
[[maybe_unused]] const int kStarting = Program::onStart.Connect(Start);
[[maybe_unused]] const int kFollowing =
    ConfigController::onLanguage.Connect([](int id) { LanguageControl::instance.SetLanguage(id); });

}   // namespace

std::string_view LanguageControl::GetNameLanguage(int language) {
    return kLanguages[static_cast<int>(IdToLanguage(language))].name;
}

std::string_view LanguageControl::GetFlag(int language) {
    return kLanguages[static_cast<int>(IdToLanguage(language))].flag;
}

std::string_view LanguageControl::GetCode(int language) {
    return kLanguages[static_cast<int>(IdToLanguage(language))].code;
}

// Every index into the table passes through here, so it stays within 0 to 2.
LanguageControl::Language LanguageControl::IdToLanguage(int id) {
    return id == 1 || id == 2 ? static_cast<Language>(id) : Language::English;
}

std::string_view LanguageControl::GetLanguageDevice() {
    const LanguageRow* row = FindCode(platform::services.device->Language());
    return row ? row->device : "other";
}

// The language is put in force first, so that the checked id is what gets stored and what
// listeners find.
void LanguageControl::ChangeIdLanguage() {
    SetLanguage(static_cast<int>(TYPE));
    CUtils::SetIDLanguage(idLanguage);
    onChangeLanguage();
}

// The id is taken back from TYPE, so the two can't differ: 5 becomes English and 0. Texts are told
// last, when a lookup already gives the new language.
void LanguageControl::SetLanguage(int id) {
    TYPE = IdToLanguage(id);
    idLanguage = static_cast<int>(TYPE);
    Texts::onChanged();
}
