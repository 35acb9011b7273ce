#pragma once

#include "game/shell/dialog.h"

class Picture;
class Plate;

// Hands something out: bees, unless a subclass says otherwise. It is the player's as soon as the
// dialog opens, however that closes.
class GiftDialog : public Dialog {
public:
    std::string says;       // A key of the tables, for `message`; {0} is the number of bees.
    Ref<Plate> count;       // Says it, too.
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
