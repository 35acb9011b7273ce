#pragma once

#include "engine/core/component.h"

class Button;

// A world in the list. A touch opens its road, or closes it.
class TrelvanItem : public Component {
public:
    int wordID = 0;

    Ref<Button> title;
    Ref<Component> lockIcon;
    Ref<Component> chevron;

    void Show(int word, bool isActive);
    void OnButtonClick();
};
