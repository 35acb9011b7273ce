#pragma once

#include "engine/core/component.h"

class Picture;

// One portrait among those to choose from.
class AvatarItem : public Component {
public:
    Ref<Component> backgroundAvt;   // Round the chosen one.
    Ref<Component> chosen;
    Ref<Picture> imageAVT;
    Ref<Component> newLabel;

    void Init(int id, bool isNew);
    int Id() const { return id_; }
    void CheckOnBgAvatar(bool isOn);

    Signal<int> clicked;

    void OnClick(const Pointer&) override;
    Touches TakenTouches() const override { return Touches::Clicks; }

private:
    int id_ = 0;
};
