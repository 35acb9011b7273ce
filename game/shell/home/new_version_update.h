#pragma once

#include "engine/core/component.h"

class Label;
class Picture;

// An old coin is worth five new ones: told once, at home, to players of the first versions. No
// dialog: it comes before all of them, and only its button closes it.
class NewVersionUpdate : public Component {
public:
    Ref<Picture> overlay;
    Ref<Component> content;
    Ref<Component> coins;   // Hidden from who has none, as is the next one.
    Ref<Component> message2;
    Ref<Label> textGold;

    void OnCreate() override;
    void OnStart() override;
    void Agree();

private:
    bool isAgree_ = false;
};
