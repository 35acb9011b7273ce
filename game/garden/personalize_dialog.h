#pragma once

#include "engine/core/component.h"

class ButterflyFigure;
class TextField;

// Gives a large butterfly a name, over the collection.
class PersonalizeDialog : public Component {
public:
    Ref<Component> content;
    Ref<ButterflyFigure> butterflyAvatar;
    Ref<TextField> inputField;

    Signal<> onRenamed;

    void ShowDialog(int type, int garden);
    void Confirm();
    void Close();

private:
    int type_ = 0;
    int garden_ = 0;
};
