#pragma once

#include <vector>

#include "game/shell/dialog.h"

class Button;
class CollectedButterfly;
class Label;
class PersonalizeDialog;
class Slider;

// The album of one garden: its nine kinds, the prize for all of them, and whoever lives there.
class ButterflyCollectionDialog : public Dialog {
public:
    int idLoadGarden = 0;   // Set before it is shown.

    Ref<Component> prize;
    Ref<Component> giftImage;
    Ref<Label> rewardText;
    Ref<Component> objBtnLock;   // How many kinds count already.
    Ref<Slider> slider;
    Ref<Label> countText;
    Ref<Button> objBtnUnLock;
    std::vector<Ref<CollectedButterfly>> kinds;
    Ref<Component> myButter;
    Ref<Component> listButterInGardenParent;
    Ref<PersonalizeDialog> personalizeDialog;

    void OnStart() override;
    void OnFrame() override;
    void ClaimGold();

private:
    void Init();
    void ShowNextPrize();
    void ShowMyButter();
};
