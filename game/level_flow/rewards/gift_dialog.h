#pragma once

#include "game/shell/dialog.h"

class Picture;

// Hands something out. It is the player's as soon as the dialog opens, however that closes:
//     GiftDialog { dialog: BeeRewardDialog  kind: BEE  amount: 5 ... }
class GiftDialog : public Dialog {
public:
    VirtualCurrencyNameType kind{};
    int amount = 0;
    VirtualCurrencyFrom from{};
    std::string says;       // A key of the tables, for `message`; {0} is the amount.
    bool flies = true;      // To the coin counter,
    Ref<Picture> posGold;   // from its picture.

    void OnCreate() override;
    void InitTextByLanguage() override;
    void Close() override;

protected:
    virtual int Owe();   // What it hands out: a ticket.

private:
    int ticket_ = 0;
};
