#pragma once

#include <vector>

#include "game/shell/dialog.h"

class Button;
class ButterflyControl;
class FeatureButton;
class GuideButterflyGardenDialog;
class HabitatDialog;
class HatchDialog;
class IconEvent;
class Label;
class MergeDialog;
class Particles;
class Picture;
class Plate;
class Slider;

// One garden and all that lives there. What waits (cocoons, pairs, a harvest) is offered one after
// the other; each touch stores at once what it does, the rest is only shown. One can leave at any
// time.
class ButterflyGardenCollectionDialog : public Dialog {
public:
    int idLoadGarden = -1;   // Set before it is shown; -1 is this week's.

    Ref<Picture> background;
    Ref<Picture> formerBackground;   // Of the habitat's last level, while the next one comes.
    Ref<Component> air;
    Ref<ButterflyControl> butterflyControl;
    Ref<Component> hud;
    Ref<Plate> nameText;
    Ref<Component> timeBlock;
    Ref<Label> txtTimeButterGarden;
    Ref<FeatureButton> buttonGarden;   // The habitat's.
    Ref<Component> upgradeGlow;
    Ref<Picture> imgBGFill;
    Ref<Component> cocoons;
    Ref<Picture> imgKen;
    Ref<Slider> slider;
    Ref<Label> txtVal;
    Ref<Button> playButton;
    Ref<Component> harvest;
    Ref<Button> btnHarvest;
    Ref<Picture> harvestIcon;   // What it brings.
    Ref<IconEvent> harvestCounter;
    Ref<Particles> pollen;

    Ref<HatchDialog> hatchDialog;
    Ref<MergeDialog> mergeDialog;
    Ref<HabitatDialog> habitatDialog;
    Ref<GuideButterflyGardenDialog> guideButterflyGardenDialog;

    void OnEnable() override;
    void OnStart() override;
    void OnFrame() override;
    void Arrange() override;
    void OnDialogCompleteClosed() override;

    void NextLevel();
    void UpgradeBg();
    void OpenButterCollection();
    void OnHarvestClick();
    void ShowGuide();

private:
    Routine Visit();
    Routine Hatch();
    Routine Merge();
    void OnHatch(bool all);
    void OnMerge(bool all);
    int FindPair() const;   // The kind of two that can merge, or -1.
    void OpenCollection();

    void ShowHabitat();
    void ShowCocoons();
    void ShowTime();
    void ShowHarvest();
    void FlyHarvest(int amount);
    void FollowFinger();
    bool IsCovered() const;   // By one of its panels.
    bool IsBusy() const;      // Or by another dialog.

    int hatching_ = -1;      // The kind in the cocoon that is shown,
    int merging_ = -1;       // or of the pair; -1 once it has been touched.
    bool visited_ = false;   // Nothing waits any more but the harvest.
    bool playsNext_ = false;
    float held_ = 0;   // Seconds that the finger has been down.
};
