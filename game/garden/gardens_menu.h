#pragma once

#include "engine/core/component.h"

class Button;
class IconEvent;
class ItemStateHatch;

// The seven gardens in the profile, this week's first. One touch harvests all that are ripe.
class GardensMenu : public Component {
public:
    Ref<Component> cards;
    Ref<Button> selectAllButton;
    Ref<IconEvent> harvestLabel;

    void OnEnable() override;
    void OnStart() override;
    void OnHarvestAllClick();

private:
    void Fill();
    void ShowButton();
    Routine ShowHarvest(std::vector<std::pair<int, int>> harvested);   // Gardens and amounts.
    ItemStateHatch* CardOf(int garden) const;

    int total_ = 0;
};
