#pragma once

#include "game/shell/dialog.h"
#include "game/shell/dialog_controller_new.h"

// The start of the word-spelling game. Not built yet.
class WordSpellingHomeDialog : public Dialog {
public:
    static inline Ref<WordSpellingHomeDialog> instance;   // Set when one is made.

    void Init(WordSpellingDialogStatus /*status*/, bool /*isFirstLaunch*/) {}
};
