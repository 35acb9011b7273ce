#pragma once

#include <vector>

#include "game/garden/garden_panel.h"

class Button;
class ButterflyFigure;
class Label;
class Particles;

// Two butterflies that can become a larger one, over the garden. What a touch does is up to
// `merge`; this shows it.
class MergeDialog : public GardenPanel {
public:
    Ref<Label> message;
    Ref<Label> footer;
    std::vector<Ref<ButterflyFigure>> pair;
    std::vector<Ref<Component>> pairStars;
    Ref<Component> arrowMerge;
    Ref<ButterflyFigure> merged;
    Ref<Component> mergedStars;
    Ref<Particles> sparkles;
    Ref<Button> mergeButton;
    Ref<Button> mergeAllButton;

    Signal<bool> merge;   // Whether all of them.

    void ShowDialog(int garden, int type, int tier, bool hasMore);
    Routine Unite();         // Until the larger one is there.
    void Close() override;   // It has left.

    void MergeClick() { merge(false); }
    void MergeAllClick() { merge(true); }
};
