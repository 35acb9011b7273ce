#pragma once

#include "game/shell/dialog.h"

class Label;

// Asks a former member back. The coins it names are those that every member gets each day.
class VipReSubDialog : public Dialog {
public:
    Ref<Label> goldText;

    void InitTextByLanguage() override;
    void GetNowClick();
};
