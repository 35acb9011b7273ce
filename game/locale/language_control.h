#pragma once

#include <string>
#include <string_view>

#include "engine/core/signal.h"

// The language of the game. Every text and every level follows it.
class LanguageControl {
public:
    // The numbers are ids: columns of the texts, stored values. The names are folders of pictures.
    enum class Language { English, France, Germany };

    static LanguageControl instance;

    int idLanguage = 0;                  // In force.
    Language TYPE = Language::English;   // Being chosen; `ChangeIdLanguage` puts it in force.

    Language Current() const { return IdToLanguage(idLanguage); }
    static std::string_view GetNameLanguage(int language);   // "ENGLISH", "FRANÇAIS", "DEUTSCH"
    static std::string_view GetFlag(int language);           // Its picture.
    static std::string_view GetCode(int language);           // "en", "fr", "de"
    static Language IdToLanguage(int id);                    // English for an id that isn't known.
    static std::string_view GetLanguageDevice();   // "english", "france", "germany", "other"

    void ChangeIdLanguage();    // Stores it and tells everybody.
    void SetLanguage(int id);   // In force and chosen alike; neither stored nor told.

    static inline Signal<> onChangeLanguage;   // The player has chosen one.
};

inline LanguageControl LanguageControl::instance;
