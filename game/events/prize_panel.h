#pragma once

#include "engine/core/component.h"
#include "engine/draw/texture.h"
#include "game/state/const_tables.h"

class Button;
class Label;
class Picture;

// A gift has been earned: the dialog that holds this steps back, the gift opens, and what it holds
// waits for a touch.
//     claimPanel->Open("ui/month_gift_1", {25, VirtualCurrencyNameType::COIN});
class PrizePanel : public Component {
public:
    Ref<Component> rays;
    Ref<Picture> box;
    Ref<Component> prize;
    Ref<Picture> thing;
    Ref<Label> amount;
    Ref<Button> claimButton;

    void Open(const std::string& closedBox, const Const::Reward& reward);
    void Open(const std::string& closedBox, PicturePath thing, const std::string& amount);
    void Leave();   // The dialog comes back.

private:
    Routine Unpack(std::string closedBox);
    void FadeDialog(float alpha);
};
