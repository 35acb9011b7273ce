#pragma once

#include "game/garden/garden_panel.h"

class ButterflyFigure;
class TextField;

// Gives a large butterfly a name, over the collection.
class PersonalizeDialog : public GardenPanel {
public:
    Ref<ButterflyFigure> butterflyAvatar;
    Ref<TextField> inputField;

    Signal<> onRenamed;

    void ShowDialog(int type, int garden);
    void Confirm();
    void Close() override;

private:
    int type_ = 0;
    int garden_ = 0;
};
